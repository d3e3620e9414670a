#pragma once
#include "logic/ui/kit/pooled_list.h"

// All attributes of the hero, as the server works them out. The list slides in beside him, and out again.
class uiMoreInfo final : public uiWindow {
public:
    explicit uiMoreInfo(widget node);
    void setVisible(bool bShow) override;
    bool isVisible() const override { return bIn; }

private:
    struct line final : uiPart {
        line(uiPart& owner, widget node) : uiPart("line", owner, node) {}
        void setText(const std::string& strText) { mainWindow.setRichText(strText); }
    };
    void anysiUserInfo();

    bool bIn = false;
    pooledList<line> lines{*this, {.strScroll = "ScrollView_1", .strFirst = "Text_1", .nPool = 12, .nShown = 11, .nGap = 10, .nLead = 10, .nItemSize = 27}};
};
