#pragma once
#include "logic/ui/kit/ui_window.h"

// A label that the player fills in with the device's text input. A tap on it opens that, or a tap on strBox where a layout has a
// box around the label:
//     textInput hearts{*this, "Text_5", 9, true, "Image_2"};
class textInput final : public uiPart {
public:
    textInput(uiPart& owner, std::string_view strName, int nMaxLength, bool bDigits = false, std::string_view strBox = {})
        : uiPart("textInput", owner, owner.child(strName)), nMaxLength(nMaxLength), bDigits(bDigits) {
        onClick(strBox.empty() ? mainWindow : owner.child(strBox), &textInput::onTap);
        onEvent(&textInput::onTick);
    }

    const std::string& text() const { return strText; }
    void setText(std::string str) {
        strText = std::move(str);
        mainWindow.setText(strText);
    }
    std::function<void()> changed;
    bool bKeepsLabel = false;                         // the label tells something of its own until another text was typed

private:
    void onTap() {
        if (g_uimgr->isInputFieldVisible()) return;   // the device has only one
        if (!bKeepsLabel) mainWindow.setText(strText);   // a hint makes room
        g_uimgr->showInputField(strText, nMaxLength, false, false, bDigits);
        bWaiting = true;
    }
    void onTick(const Tick&) {
        if (!bWaiting || !g_uimgr->isEndInput()) return;
        bWaiting = false;
        setText(g_uimgr->getEditBoxString());
        if (changed) changed();
    }

    std::string strText;
    const int nMaxLength;
    const bool bDigits;
    bool bWaiting = false;
};
