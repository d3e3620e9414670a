#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/network/guild.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/shared/access.h"

namespace {

// Where an officer writes the guild's notice. The line shows the one that holds; the input starts from what was typed last.
class uiGonghuiNotice final : public uiWindow {
public:
    uiGonghuiNotice() : uiWindow("uiGonghuiNotice", "ui_gonghui_gonggao.csd") {
        onClick({"bt_confirm"}, &uiGonghuiNotice::onConfirm);
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        notice.bKeepsLabel = true;
    }

private:
    void onShow() override {
        if (const auto* pGang = data_manager->GangAttrData.getGangData()) notice.mainWindow.setText(pGang->gangNotice);
    }
    void onConfirm() {
        if (!notice.text().empty()) send(onGonghuiNotice{notice.text()}, [](const auto& saved) { showSimpleNotice(saved ? "公告设置成功！" : "公告设置失败！"); });
        setVisible(false);
    }

    textInput notice{*this, "input_notice", 20};
};

} // namespace

void addGonghuiNotice(classTable& tClasses) { tClasses.add<uiGonghuiNotice>(); }
