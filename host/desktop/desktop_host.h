#pragma once
#include "host/desktop/host_stage.h"
#include "host/desktop/host_widgets.h"
#include "host/desktop/messaging.h"
#include "host/table_files.h"

#include <atomic>
#include <memory>

// One clock for the game, its server and the tests. It only moves when the host steps.
class desktopClock final : public hostClock {
public:
    double now() override { return fNow; }
    double processorSeconds() override { return fRunning; }
    void set(double fTime) { fNow = fTime; }
    void pass(double fSeconds) { fNow = fNow + fSeconds, fRunning += fSeconds; }

private:
    std::atomic<double> fNow = 0;   // the server reads it from its own thread
    double fRunning = 0;
};

// Where the logic's own trace goes: to standard error, into "printed", or nowhere.
enum class traceTo { console, memory, nowhere };

struct desktopSettings {
    std::string strPackage = ".";        // data/ and layouts/
    std::string strWritable;             // settings and downloads
    std::string strServerList{};         // "servers_list.txt", in place of any file
    std::string strDrafts{};             // where first layouts are drafted, if anywhere
    std::uint32_t nSeed = 0;             // 0: from the clock
    traceTo eTrace = traceTo::console;
    double fTime = 0;                    // 0: now
    int nPlatform = GPLATFORM_WINDOW;
};

// Stands in for the app's native part: widgets, figures, files and timers, and a memory of what the logic asked for.
class desktopHost {
public:
    explicit desktopHost(desktopSettings settings);
    ~desktopHost();

    void step(double fSeconds);                        // lets time pass, and calls the logic as the app would
    void later(std::function<void()> call);            // an answer that comes in the next step
    bool isRestarting() const;                         // the logic wants to start anew

    // What the logic has printed, and what it told sound and shell, as "operation argument argument".
    std::vector<std::string> printed, asked;
    std::vector<std::string> sent;                     // the bytes of each message over the socket
    bool hasPrinted(std::string_view strPart) const;

    class desktopPlatform* pPlatform = nullptr;        // answers what the logic asks the platform, if there is one

    const desktopSettings settings;
    stage scene{640, 960};   // before the widgets, which take its size
    widgetTree widgets;
    desktopClock clock;
    messagingService messaging{*this};

private:
    struct services;
    std::unique_ptr<services> all;

public:
    const hostServices& host;
};
