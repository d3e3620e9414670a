/*
 * Lists the player's detailed attributes as lines of coloured text. anysiUserInfo gathers the
 * player, the hero and the career words, builds the lines in a local vector and hands them over in
 * one go. It runs once in the constructor and again at each change reported for the current actor.
 * If the player or the hero is missing it returns early, and what was shown stays.
 */
#include "logic/ui/equip/ui_more_info_window.h"

#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/text/text.h"

#include <cmath>

namespace {

// Rates are fractions. What is whole stays whole: 0.29 x 100 is a little less than 29.
std::string percentText(double fRate) { return text(static_cast<std::int64_t>(fRate * 100 + 1e-6), "%"); }
// Keeps one decimal: 0.025 becomes 25 tenths and reads 2.5%. It rounds where percentText cuts, so
// 0.0567 gives 5.7% here and 5% there.
std::string finePercentText(double fRate) {
    const auto nTenths = std::llround(fRate * 1000);
    return text(nTenths / 10, ".", nTenths % 10, "%");
}

struct careerWords { std::string strNames, strMain = "暂无"; };
careerWords careersOf(const UserInfo& player) {
    constexpr std::array<std::string_view, 5> tMain{"暂无", "力量", "智力", "敏捷", "体质"};
    careerWords words;
    // The first job with a row gives the main attribute, and later ones just add their names after
    // a slash. A job without a row is left out.
    for (const auto& job : player.jobDatas) {
        const auto* row = data_manager->ItemData.getJobData(job.curJobType);
        if (!row) continue;
        if (words.strNames.empty()) words.strMain = nameAt(tMain, row->main);
        words.strNames += text(words.strNames.empty() ? "" : "/", row->name);
    }
    return words;
}

} // namespace

uiMoreInfo::uiMoreInfo(widget node) : uiWindow("uiMoreInfo", node) {
    onEvent<UpdatePlayerInfoChange>([this](const auto& changed) {
        if (changed.nActorId == getActorId()) anysiUserInfo();
    });
    anysiUserInfo();
}

void uiMoreInfo::setVisible(bool bShow) {
    bIn = bShow;
    // Made visible before the animation, so that it can be seen coming in. On the way out the base
    // is not called: frames 40 to 50 play first, and bHideAtEnd hides the window after them.
    if (bShow) uiWindow::setVisible(true);
    mainWindow.playAnimation({.bHideAtEnd = !bShow, .bChildren = true}, bShow ? frameRange{0, 40} : frameRange{40, 50});
}

void uiMoreInfo::anysiUserInfo() {
    const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
    const auto* hero = data_manager->PlayerInfoManager.getMainPlayerInfo();
    if (!player || !hero) return;
    const auto* race = data_manager->CreateData.get_data(player->raceId);
    const auto careers = careersOf(*player);
    // The small addend keeps whole results whole: 200 at a rate of 0.15 gives 230, though the
    // product comes out just below it before the cut.
    const auto attack = [&](std::int64_t n) { return static_cast<std::int64_t>(static_cast<double>(n) * (1 + hero->dmgAddRate) + 1e-6); };

    std::vector<std::string> tLines;
    const auto add = [&](std::string_view strName, const auto& value) { tLines.push_back(text(strName, " ", richColour("0 116 22", value))); };
    // Adds two lines, a blank one to set the group apart and then the heading.
    const auto title = [&](std::string_view strTitle) { add("", ""), add(text("#{&C{44 22 148}C&&S{26}S&", strTitle, "}#"), ""); };
    const auto rate = [&](std::string_view strName, double fRate, auto toText) { add(richColour("51 71 170", strName, ":"), toText(fRate)); };
    add("等级:", text("Lv.", player->userLevel));
    add("种族:", race ? race->sName : "");
    add("职业:", careers.strNames);
    add("主属性:", careers.strMain);
    title("高级属性：");
    add("伤害(对同等级普通怪物)：", "");
    add("", text(attack(hero->attackDown), "-", attack(hero->attackUp)));
    add("命中值:", hero->hitVal);
    add("闪避值:", hero->dodgeVal);
    add("暴击值:", hero->critVal);
    add("韧性值:", hero->toughVal);
    add("护甲值:", hero->armorVal);
    add("破甲值:", hero->sunderVal);
    add("格挡值:", hero->blockVal);
    title("进阶属性：");
    rate("免伤率", hero->dmgAvoidRate, percentText);
    rate("暴击率", hero->critRate, percentText);
    // The colon stays outside the coloured label here, so the line goes through add and not
    // through rate.
    add(text(richColour("51 71 170", "暴击强度"), ":"), percentText(hero->critStrength));
    rate("格挡率", hero->blockRate, percentText);
    rate("格挡强度", hero->blockStrength, percentText);
    rate("吸血率", hero->suckBloodRate, percentText);
    rate("反伤率", hero->dmgReverseRate, percentText);
    rate("异常状态抗率", hero->combatRate, percentText);
    rate("回合恢复率", hero->recoveryHPRate, finePercentText);
    rate("伤害加成率", hero->dmgAddRate, percentText);
    rate("金币加成率", hero->goldAddRate, percentText);
    rate("经验加成率", hero->expAddRate, percentText);
    rate("装备掉率", hero->equipDropRate, percentText);
    // The vector is moved from, so nothing may be added or read after this.
    lines.show(std::move(tLines), &line::setText);
}
