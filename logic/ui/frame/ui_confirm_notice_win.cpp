#include "logic/events/ui.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// The general question: a title, a text, OK and Cancel, and an action for each answer. One question at a time; the next one
// takes the place of the one before.
class uiConfirmNoticeWin final : public uiWindow {
public:
    uiConfirmNoticeWin() : uiWindow("uiConfirmNoticeWin", "ui_teshutishi.csd") {
        onEvent(&uiConfirmNoticeWin::onQuestion);
        onClick(child("Button_1"), [this] { if (question.onOk) answer(question.onOk); });
        onClick(child("Button_2"), &uiConfirmNoticeWin::onCancel);
        onClick(mainWindow, &uiConfirmNoticeWin::onCancel);
    }

private:
    void onQuestion(const ShowConfirmNoticeWindow& asked) {
        question = asked;
        child("text").setText(question.strTitle);
        child("text_content").setRichText(question.strContent);
        setVisible(true);
    }
    void onCancel() { answer(question.onCancel); }

    // The action may ask the next question, which then stays.
    void answer(action onAnswer) {
        const auto close = closing();
        onAnswer();
        close();
    }

    ShowConfirmNoticeWindow question;
};

} // namespace

void addConfirmNoticeWin(classTable& tClasses) { tClasses.add<uiConfirmNoticeWin>(); }
