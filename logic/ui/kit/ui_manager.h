#pragma once
#include "logic/events/event_owner.h"
#include "logic/ui/kit/widget.h"

#include <array>

struct touch {
    widget target;
    double x = 0, y = 0;   // for TouchMove: the way since the last report
    int key = 0;
};
enum touchEventType { TouchBegin, TouchEnd, TouchMove, TouchEnter, TouchLeave, TouchClick, touchKinds };

// The way of layouts and touches between the windows and the host. It knows in which scene each was registered, so that a
// scene that ends leaves nothing behind.
class uiManager {
public:
    using touchListener = std::function<void(const touch&)>;

    widget createWindowFactory(const eventOwner& owner, std::string_view strLayout, widget parent = {});
    void releaseWindowFactory(const eventOwner& owner);               // all its top-level layouts
    void releaseWindowFactory(widget root);
    void releaseAllWindow(std::string_view strLastScene);

    void addTouchEventListener(int eKind, widget target, touchListener callFun, const eventOwner* pOwner);
    void removeTouchEventListener(int eKind, widget target);
    void uiTouch(touchEventType eKind, const touch& at);
    void checkUiListener(std::string_view strScene);

    void forget(const eventOwner& owner);                             // its listeners and its layouts
    std::size_t count(const eventOwner& owner) const;                 // of its listeners and layouts
    static inline std::function<void(int eKind, widget)> onListen;    // for the tools that check layouts
    static inline std::function<void(widget list, const std::string& strWhy)> onMisfit;

private:
    struct windowRecord {
        const eventOwner* pOwner;
        std::string_view strClassName, strSceneName;
        widget root;
    };
    struct touchRecord {
        const eventOwner* pOwner;
        std::string_view strClassName, strSceneName;
        touchListener callFun;
    };
    std::vector<windowRecord> windowsTable;
    std::array<std::map<widget, touchRecord>, touchKinds> touchEventTables;
};
