/*
 * Checks the small functions that other code leans on: splitting and escaping texts, reckoning
 * with time and guild ids, asking what the player owns, and describing chests, figures, skills and
 * items. Most cases sit at an edge, such as an empty text, the last second of a day, an unknown id
 * or one coin too few. The checks of the player build on each other: each changes the shared
 * data_manager a little further, so their order matters.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/player.h"
#include "logic/game.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_helpers.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/figures.h"
#include "logic/ui/shared/looks.h"
#include "tests/kit/player.h"

#include <algorithm>

TEST(Helpers, splitTextsAtEverySeparator) {
    using pieces = std::vector<std::string_view>;
    // Each separator ends a piece, so n of them give n + 1 pieces, empty ones included. An empty
    // text therefore gives one empty piece and not an empty list.
    EXPECT_EQ(splitString("a,,b", ','), (pieces{"a", "", "b"}));
    EXPECT_EQ(splitString("a|", '|'), (pieces{"a", ""}));
    EXPECT_EQ(splitString("", ','), pieces{""});
    EXPECT_EQ(splitStringNested("a_b|c_d", '|', '_'), (std::vector<pieces>{{"a", "b"}, {"c", "d"}}));
    // The whole text must be a number; a leading 7 is not enough.
    EXPECT_EQ(toNumber<int>("7x"), std::nullopt);
    // The signs that open markup, and the backslash, become their full-width twins, so the text
    // can no longer act as markup. The braces stay as they are.
    EXPECT_EQ(plainText("#{&C{255 0 0}C&boo\\n}#"), "＃{＆C{255 0 0}C＆boo＼n}＃");
}

TEST(Helpers, countTimeInLocalDays) {
    player one;
    const auto nMidnight = toInter({2026, 3, 8, 0, 0, 0});                           // a Sunday
    // The first second of the day, the next and the last all lead back to the same midnight. One
    // more, 86400, already opens the next day.
    for (const int nSecond : {0, 1, 86399}) EXPECT_EQ(dayStampOf(nMidnight + nSecond), nMidnight);
    EXPECT_EQ(dayStampOf(nMidnight + 86400), nMidnight + 86400);
    // The week runs from Monday as 1 to Sunday as 7, not from 0.
    EXPECT_EQ(weekDayOf(nMidnight), 7);
    EXPECT_EQ(weekDayOf(nMidnight + 86400), 1);
    EXPECT_EQ(toDatetimeInter2String(nMidnight + 9 * 3600 + 7 * 60 + 3), "2026-3-8 9:7:3");
    // 90000.9 seconds are 25 hours and a fraction. The whole day is dropped, which leaves 1 hour,
    // and the fraction is cut off.
    EXPECT_EQ(toDatetimeInter2String2(90'000.9), "01:00:00");                        // without the days
    // Here the day stays in the hours: 90061 = 25 * 3600 + 61.
    EXPECT_EQ(toClock(90'061), "25:01:01");
    const auto passed = toDatetime(90'061.5);
    EXPECT_EQ(std::tuple(passed.nDay, passed.nHour, passed.nMinute, passed.nSecond), std::tuple(1, 1, 1, 1.5));
    EXPECT_EQ(toDatetimeFromString("2026-3-8 9:07:3"), (datetime{2026, 3, 8, 9, 7, 3}));
    // A text that lacks a part or has a wrong one gives an empty datetime, not a half-filled one.
    for (const auto* strOther : {"2026-3-8", "2026-3-8 9:7 x", ""}) EXPECT_EQ(toDatetimeFromString(strOther), datetime()) << strOther;
}

TEST(Helpers, guildIdsKeepTheirBits) {
    // The short id fills the lower 48 bits and 300 stands above them. This one has its top bits
    // set, so a number cut to 32 bits on the way would show. As a constexpr it also has to be
    // computed without overflow.
    constexpr auto nFull = fullGangId(0xffff'ffff'fff1, 300);
    EXPECT_EQ(nFull, 300 * (std::int64_t{1} << 48) + 0xffff'ffff'fff1);
    EXPECT_EQ(shortGangId(nFull), 0xffff'ffff'fff1);
    // Zero stays zero whatever the second number is, so it can still be told from a real id.
    EXPECT_EQ(fullGangId(0, 300), 0);
}

TEST(Checks, knowWhatThePlayerHas) {
    player one;
    // Without player data even an amount of 0 is not enough, while level 0 passes.
    EXPECT_FALSE(isGoldEnough(0) || isMoneyEnough(0) || isVipEnough(0) || checkBagHint() || checkCareerHint() || checkEquipHint());   // before a login
    EXPECT_TRUE(isLevelOk(0));
    EXPECT_EQ(checkBagFreeSpace(), 0);

    UserInfo hero;
    hero.userLevel = 10, hero.bagSize = 3, hero.userGold = 100;
    data_manager->PlayerAttrData.addPlayerData(hero);
    EXPECT_TRUE(isGoldEnough(100) && !isGoldEnough(101));
    changeGold(-30);
    // 100 - 30 leaves 70, so 71 is one too many.
    EXPECT_FALSE(isGoldEnough(71));

    changPropNumber(5601, 2);
    // Taking 3 from 2 is refused as a whole: the count stays 2 and neither falls to 0 nor below.
    changPropNumber(5601, -3);                                                       // more than there is
    EXPECT_EQ(getItemCount(5601), 2);
    EXPECT_EQ(getItemCount(-1), 0);
    const auto find = [](int nSerial, int nGoodsId) { data_manager->EquipData.addData(dropEquip{.EquipmentId = equipId{nSerial}, .GoodsId = nGoodsId}); };
    find(5, 61100010);
    EXPECT_FALSE(checkEquipHint()) << "no page has a place for a mount";
    // The mount must go before the bag is checked, or three pieces would lie there too early.
    data_manager->EquipData.removeData(equipId{5});
    find(1, 60101010), find(2, 60101010);
    EXPECT_EQ(getItemCount(60101010), 2);
    EXPECT_TRUE(checkAssignEquipHint(ESPT_HAT) && checkEquipHint());
    EXPECT_FALSE(checkAssignEquipHint(ESPT_RING) || checkBagHint());
    // The third piece reaches the bagSize of 3, and the hint that was off with two goes on.
    find(3, 60105010);
    EXPECT_TRUE(checkBagHint());
    // Pieces 1 and 2, which turned the hat hint on, are still there; this record alone turns it
    // off.
    data_manager->EquipData.addData(equipRecord{{.EquipmentId = equipId{4}, .GoodsId = 60101050}, {}, EEAT_BODY});
    EXPECT_FALSE(checkAssignEquipHint(ESPT_HAT));                                    // the better one is far above the player's level
}

TEST(Looks, tellTheStoryOfAChest) {
    player one;
    const std::string strBox = "#{&C{187 182 175}C&银宝箱}#", strKey = "#{&C{187 182 175}C&银钥匙}#", strFound = "发现：" + strBox + "*1";
    EXPECT_EQ(getBoxString({.BoxId = 4002}), strFound + " 没有：" + strKey + " , " + strBox + " 未开启");
    // Type 2 needs only a Number, while type 3 takes its name from GoodsId.
    EXPECT_EQ(getBoxString({.BoxId = 4002, .Flag = 1, .Type = 2, .Number = 30}), strFound + " 用：" + strKey + " 打开获得了 钻石*30");
    EXPECT_EQ(getBoxString({.BoxId = 4002, .Flag = 1, .Type = 3, .Number = 2, .GoodsId = 5601}), strFound + " 用：" + strKey + " 打开获得了 桃心*2");
    // An unknown Flag leaves only the part that tells of the find, and an unknown box below gives
    // no text at all.
    EXPECT_EQ(getBoxString({.BoxId = 4002, .Flag = 7}), strFound);
    EXPECT_EQ(getBoxString({.BoxId = 4004}), "");
    EXPECT_EQ(getItemColorStrWithQuality(6), "217 47 51");
    // Quality 6 is the last with a colour of its own; beyond it the text falls back to white.
    EXPECT_EQ(getItemColorStrWithQuality(7), "255 255 255");
}

// The off hand shows a piece only beside a main hand of the same kind.
TEST(Looks, dressAFigureInWhatIsWorn) {
    player one;
    const auto has = [](const std::vector<std::string>& tUnits, std::string_view strUnit) { return std::ranges::count(tUnits, strUnit) == 1; };
    constexpr std::string_view strEmptyHand = "js_ntr1_hone_1_0_0";
    const auto bare = avatarUnits(3, {});
    EXPECT_TRUE(has(bare, getSuitPartName(3, ESPT_HAND_MAIN)) && has(bare, getSuitPartName(3, ESPT_HAND_VICE)));
    EXPECT_EQ(bare.size(), 8u);                                                      // neither necklace, ring nor mount
    EXPECT_TRUE(getSuitPartName(3, ESPT_HAND_VICE).ends_with("shield_3_0_0"));

    const auto strSword = data_manager->ItemData.getEquipData(60501011)->metarialKeyName, strShield = data_manager->ItemData.getEquipData(60601011)->metarialKeyName;
    const auto same = avatarUnits(2, {{60501011, 4}, {60601011, 2}});
    // A unit's name ends in the second number of its pair, here 4 and 2.
    EXPECT_TRUE(has(same, "js_ntr1_" + strSword + "_4") && has(same, "js_ntr1_" + strShield + "_2"));
    EXPECT_EQ(same.front(), strEmptyHand);
    const auto other = avatarUnits(2, {{60501011, 4}, {60601012, 2}});
    // The shield is left out, yet the figure still has eight units, so its place does not stay
    // empty.
    EXPECT_EQ(other.size(), 8u);
    EXPECT_EQ(std::ranges::count_if(other, [](const auto& str) { return str.find("shield") != str.npos; }), 0);
    EXPECT_EQ(getSuitPartByName(getSuitPartName(5, ESPT_SHOES)), ESPT_SHOES);
    // The empty hand belongs to no part and gives 0, while real names lead back to their part.
    EXPECT_EQ(getSuitPartByName(strEmptyHand), 0);
}

TEST(BattleHelpers, knowTheTenPlaces) {
    player one;
    EXPECT_EQ(getActorPos({11}), (point3{-2.35, -1.8, 0}));
    EXPECT_EQ(getActorPos({25}), (point3{2.35, -2.6, -1.0}));
    // The tens name the side, 1 or 2, and the units the place, 1 to 5. 16 and 10 miss the place,
    // 30 and 0 the side, and a negative number has no place either.
    for (const int nOrder : {16, 30, 10, 0, -11}) EXPECT_EQ(getActorPos({nOrder}), std::nullopt) << nOrder;
    EXPECT_EQ(getSkillName(0), "普通攻击");
    // An unknown skill shows its number in place of a name.
    EXPECT_EQ(getSkillName(999'999), "#{&C{39 110 255}C&999999}#");
    EXPECT_EQ(getActionsWithType(0)[2], 2);
}

TEST(Access, describesAnItemInANotice) {
    player one;
    EXPECT_FALSE(isBattleWindow());
    showItemInfo(EIT_GOODS, 5601);
    // The label holds a backslash and an n as two characters, not a line break.
    EXPECT_EQ(one.text("ui_tips_small/Image_1/text_1"), "道具: 桃心\\n描述: 赠送给佣兵，提升亲密度");
    showItemInfo(EIT_GOODS, 1);
    showItemInfo(EIT_MONEY, 5601);
    // Only the beginning is compared: after an unknown goods id and a kind that does not fit, the
    // label still shows a notice about goods.
    EXPECT_TRUE(one.text("ui_tips_small/Image_1/text_1").starts_with("道具"));
    showItemInfo(EIT_UNGET_EQUIP, 60501011);
    EXPECT_EQ(one.text("ui_tips_small/Image_1/text_1"), "装备名: 林间长剑\\n装备等级: Lv.10\\n装备品质: 白色\\n装备类型: 武器\\n出售价格: 36");
}
