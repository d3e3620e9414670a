#pragma once
#include "logic/text/joined_text.h"

// The texts inside a player's record. A day stamp is the local midnight of its day, in seconds.

struct jobEntry {
    int curJobType = 0, curJobLevel = 0;
    int maxJobPoints = 0;                        // what a wash gives back for it
    static constexpr auto fields = std::tuple(&jobEntry::curJobType, &jobEntry::curJobLevel, &jobEntry::maxJobPoints);
    bool operator==(const jobEntry&) const = default;
};
inline auto splitJobData(std::string_view strText) { return readJoined<std::vector<jobEntry>>(strText, ",:"); }
inline std::string joinJobData(const std::vector<jobEntry>& tJobs) { return writeJoined(tJobs, ",:"); }

// Something that is counted by day. It holds for its own day only.
struct dayCounter {
    std::int64_t dayTime = 0;
    int number = 0;
    static constexpr auto fields = std::tuple(&dayCounter::dayTime, &dayCounter::number);
    bool operator==(const dayCounter&) const = default;
};
inline dayCounter splitDayCounter(std::string_view strText) { return readJoined<dayCounter>(strText, ":"); }
inline std::string joinDayCounter(const dayCounter& counter) { return writeJoined(counter, ":"); }

// Boss challenges: left, and bought on that day.
struct dekaronCounter {
    std::int64_t dayTime = 0;
    int number = 0, buy = 0;
    static constexpr auto fields = std::tuple(&dekaronCounter::dayTime, &dekaronCounter::number, &dekaronCounter::buy);
    bool operator==(const dekaronCounter&) const = default;
};
inline dekaronCounter splitDekaronData(std::string_view strText) { return readJoined<dekaronCounter>(strText, ":"); }
inline std::string joinDekaronData(const dekaronCounter& counter) { return writeJoined(counter, ":"); }

// The last arena challenge.
struct raceAttack {
    double time = 0, duration = 0;
    static constexpr auto fields = std::tuple(&raceAttack::time, &raceAttack::duration);
    bool operator==(const raceAttack&) const = default;
};
inline raceAttack splitRaceAttackData(std::string_view strText) { return readJoined<raceAttack>(strText, ":"); }
inline std::string joinRaceAttackData(const raceAttack& last) { return writeJoined(last, ":"); }

// The star-tear lottery. First the time of the last free draw, then the day's paid draws.
struct lotteryEntry {
    std::int64_t receiveTamp = 0;
    int buyCount = 0;
    static constexpr auto fields = std::tuple(&lotteryEntry::receiveTamp, &lotteryEntry::buyCount);
    bool operator==(const lotteryEntry&) const = default;
};
inline auto splitLotteryData(std::string_view strText) { return readJoined<std::vector<lotteryEntry>>(strText, ",:"); }
inline std::string joinLotteryData(const std::vector<lotteryEntry>& tEntries) { return writeJoined(tEntries, ",:"); }

// The last task done of each kind; sign-ins and online time also name its day.
enum ETaskFlag { ETF_UP_LEVEL = 1, ETF_OPEN_SERVER, ETF_SIGN_LOGIN, ETF_FIGHT_BOSS, ETF_RECHARGE, ETF_ONLINE, ETF_LEAGUE };
struct doneTask {
    int nId = 0;
    std::int64_t nDay = 0;
    static constexpr auto fields = std::tuple(&doneTask::nId, &doneTask::nDay);
    bool operator==(const doneTask&) const = default;
};
using doneTasks = std::array<doneTask, ETF_LEAGUE>;   // a kind's place is its flag less one
inline doneTasks splitTaskData(std::string_view strText) { return readJoined<doneTasks>(strText, ",:"); }
inline std::string joinTaskData(const doneTasks& tTasks) { return writeJoined(tTasks, ",:"); }
