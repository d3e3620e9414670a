#pragma once
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

// Pans a large widget inside a smaller one, as a map under a finger: free while the finger is down, back inside the view
// on the tick after.
class uiTouchCom final : public uiPart {
public:
    uiTouchCom(uiPart& owner, widget view, widget content, double x, double y)
        : uiPart("uiTouchCom", owner, content), PosX(x), PosY(y),
          widthLimit(std::max(content.originalWidth() - view.originalWidth(), 0.0)), heightLimit(std::max(content.originalHeight() - view.originalHeight(), 0.0)) {
        content.setPos(x, y);
        onEvent(&uiTouchCom::onTick);
        onTouch(TouchBegin, content, [this] {
            print(text("x:", PosX, "  y:", PosY));
            print("mouseDown");
            countLimit = false;
        });
        onTouch(TouchMove, content, [this](const touch& moved) {
            print(text("x:", moved.x, "  y:", moved.y));
            print("mouseMove");
            PosX += moved.x, PosY += moved.y;
        });
        onTouch(TouchEnd, content, [this] {
            print("mouseUp");
            countLimit = true;
        });
    }

private:
    void onTick(const Tick&) {
        if (countLimit) PosX = std::clamp(PosX, -widthLimit, 0.0), PosY = std::clamp(PosY, -heightLimit, 0.0);
        mainWindow.setPos(PosX, PosY);
    }

    double PosX, PosY;
    const double widthLimit, heightLimit;   // how far the content may go
    bool countLimit = true;                 // no finger is down
};
