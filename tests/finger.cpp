// A restless finger touches whatever it meets, in every window, on any day and over midnight, while the server now and then
// fails, answers late, or loses an answer. Nothing may break, get stuck or be lost by it. "FINGER_SEED=7 ./test Finger.breaks" plays
// one run again, FINGER_SECONDS=3600 a longer one, and with FINGER_AT=ui_zhucheng/bt_gonghui it comes back to that button again and
// again.
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/network/mail.h"
#include "logic/network/partner.h"
#include "logic/network/shop.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "server/mail.h"
#include "server/partner.h"
#include "tests/kit/city_player.h"

#include <algorithm>
#include <cstdlib>
#include <random>
#include <thread>

namespace {

int setting(const char* strName, int nDefault) {
    const auto* str = std::getenv(strName);
    return str ? std::atoi(str) : nDefault;
}

// What three quick taps may ask three times: it only reads or sets something, or each of them is meant.
constexpr std::string_view tRepeatable[] = {
    "ZkAlliance.Boss", "ZkAlliance.Force", "ZkAlliance.Hurt", "ZkAlliance.Info", "ZkAlliance.Notice", "ZkAlliance.Rank", "ZkAlliance.Recommend", "ZkAlliance.Search",
    "ZkMain.Activity", "ZkMain.AutoLogin", "ZkMain.ChatUser", "ZkMain.Chk", "ZkMain.GemStoneUpgrade", "ZkMain.GetForging", "ZkMain.GetStore", "ZkMain.HangUp", "ZkMain.LeagueInfo",
    "ZkMain.LoadSkill", "ZkMain.MarketAutoRefresh", "ZkMain.Mirror", "ZkMain.Mount", "ZkMain.OccupationSetMain", "ZkMain.Partner", "ZkMain.PartnerBattle", "ZkMain.PartnerRest", "ZkMain.PartnerShow",
    "ZkMain.PartnerTask", "ZkMain.RaceInfo", "ZkMain.RaceRank", "ZkMain.Scuffle", "ZkMain.ScuffleRank", "ZkMain.Strengthen", "ZkMain.Training", "ZkMain.TurntableRank",
    "ZkMain.UnloadSkill", "ZkMain.UserConfig", "ZkMain.UserInfo", "ZkMain.Version", "ZkMain.Week", "ZkOther.MailInfo", "ZkOther.MailNumber", "ZkOther.MailWarData", "ZkOther.WarInfo",
    "ZkOther.WarTeamShow"};

// Of a fight whose answer was lost he hears at his next login.
constexpr std::string_view tFights[] = {"ZkMain.HangUpBoss", "ZkMain.League", "ZkMain.MirrorAttack", "ZkMain.RacePk", "ZkMain.ScufflePk"};

class restlessFinger {
public:
    restlessFinger(player& one, int nSeed) : one(one), random(static_cast<unsigned>(nSeed)) {}

    int draw(int nFrom, int nTo) { return std::uniform_int_distribution(nFrom, nTo)(random); }
    template <class List> const auto& any(const List& list) { return list[static_cast<std::size_t>(draw(0, static_cast<int>(std::size(list)) - 1))]; }

    void touch() {
        auto& tree = one.host.widgets;
        if (tree.input.bOpen) return one.type(any(std::vector<std::string>{"", "1", "7", "100000", "99999999999999999999", "-1", "云中鹤", "你好 <c ff0000>啊", "%s%n", std::string(300, 'x')}));
        std::vector<int> tTapped, tDragged;
        for (const int root : tree.family(-1).children)
            tree.each(root, true, [&](const element& e) {
                if (!tree.isShown(e.id)) return;
                const auto box = tree.onScreen(e.id);
                if (e.bWantsTaps && tree.hit(box.x + box.w / 2, box.y + box.h / 2) == e.id) tTapped.push_back(e.id);
                if (e.bWantsDrags) tDragged.push_back(e.id);
            });
        const auto* strAt = std::getenv("FINGER_AT");
        if (const int w = strAt ? tree.findPath(strAt) : -1; ++nTouches >= 40 && std::ranges::find(tTapped, w) != tTapped.end()) {
            nTouches = 0;
            tap(w, 1);
        } else if (!tDragged.empty() && draw(1, 6) == 1) {
            const int nDragged = any(tDragged);
            note(nDragged, " dragged");
            const auto box = tree.onScreen(nDragged);
            const double x = box.x + box.w / 2, y = box.y + box.h / 2, toX = x + draw(-300, 300), toY = y + draw(-500, 500);
            tree.press(x, y);
            tree.drag(toX, toY);
            one.host.clock.pass(0.1);
            tree.lift(toX, toY);
        } else if (!tTapped.empty()) {
            tap(any(tTapped), draw(1, 8) == 1 ? 3 : 1);
        }
    }

    // Who never hears what became of something is asked for a new login. Sooner or later he does as he is told.
    void loseAnAnswer() {
        if (!tDeeds.empty()) one.server.addFault({.eKind = serverFault::lost, .strOperation = any(tDeeds)});
    }
    bool loginIfAsked(bool bMust = false) {
        if (!one.sees("ui_teshutishi") || one.text("ui_teshutishi/text_content") != "连接超时，重新登陆？") return false;
        if (!bMust && draw(1, 3) > 1) {
            strTrace += "\nand went on without a login";
            one.tap("ui_teshutishi/Button_2");
            return true;
        }
        strTrace += "\nand logged in again";
        one.tap("ui_teshutishi/Button_1");
        one.pass(0.1);
        if (one.sees("ui_tips_small")) one.takeNotice();
        one.tap("ui_denglu/Button_2");
        one.pass(1);
        return true;
    }

    // What it did last.
    std::string getTrace() const { return strTrace.substr(strTrace.find('\n', strTrace.size() - std::min<std::size_t>(strTrace.size(), 3000))); }

private:
    void tap(int w, int nTimes) {
        note(w, nTimes > 1 ? " impatiently" : "");
        one.server.takeRequests();
        for (int n = nTimes; n > 0; --n) one.host.widgets.tap(w);
        if (nTimes > 1) expectNothingTwice();
    }
    // What pays, claims, joins or sends something is asked once.
    void expectNothingTwice() {
        one.pass(0.3);
        auto tAsked = one.server.takeRequests();
        std::erase_if(tAsked, [&](const auto& str) {
            const auto nAt = str.find("Zk");
            const auto strOperation = str.substr(nAt, str.find('&', nAt) - nAt);
            if (std::ranges::find(tRepeatable, strOperation) != std::end(tRepeatable)) return true;
            if (std::ranges::find(tFights, strOperation) == std::end(tFights)) tDeeds.push_back(strOperation);
            return false;
        });
        std::ranges::sort(tAsked);
        if (const auto it = std::ranges::adjacent_find(tAsked); it != tAsked.end()) ADD_FAILURE() << *it << " went out twice; he touched" << getTrace();
    }
    void note(int w, const char* strHow) { strTrace += ::text("\n", one.host.clock.now(), " ", one.host.widgets.path(w), strHow); }

    player& one;
    std::mt19937 random;
    std::string strTrace;
    int nTouches = 0;                        // since it was last at FINGER_AT
    std::vector<std::string> tDeeds;         // operations that it has asked, and that may be asked once
};

std::vector<std::string> belongings() {
    const auto& info = *data_manager->PlayerAttrData.getMainPlayerData();
    std::vector<std::string> t{text("gold ", info.userGold), text("diamonds ", info.userMoney), text("honour ", info.honorVal), text("level ", info.userLevel), text("career points ", info.jobPoint), text("experience ", info.userExp), text("guild ", info.gangId)};
    for (const auto& stack : data_manager->PropData.getData()) t.push_back(text("goods ", stack.GoodsId, " x", stack.Number));
    for (const auto eType : {EEAT_BODY, EEAT_BAG})
        for (const auto* p : data_manager->EquipData.getDataArray(eType)) t.push_back(text("piece ", static_cast<std::int64_t>(p->EquipmentId), " +", p->StrengthLevel, eType == EEAT_BODY ? text(" worn by ", p->nActorId) : ""));
    std::ranges::sort(t);
    return t;
}

void makeRich(gameWorld& world, playerRecord& his) {
    world.grant("30000_5001_9000|30000_1101_99|30000_2001_9|30000_3001_9|30000_3002_9|30000_3003_9|30000_7001_3|30000_7501_50|30000_7601_5|40000_60501051_1|40000_60101050_1|40000_60501061_1|40000_60101060_3|40000_60701010_9|30000_5102_40|30000_5103_9|30000_4501_9|30000_5601_99");
    auto& info = his.info;
    info.userLevel = 50, info.vipLevel = 8, info.userGold = 5'000'000, info.userMoney = 20'000, info.honorVal = 9000, info.jobPoint = 39, info.bagSize = 60;
    info.chargeMoney = 700, info.dayPayment = info.festivalPayment = 100, info.dayConsume = 500;   // the activities pay
    his.trials.league.maxId = 1009;
}

// What a new account lacks, and windows need to be worth a touch: a line for each feature, called every minute or so.
void fillUp(player& one, restlessFinger& finger) {
    one.server.change([&](gameWorld& world, playerRecord& his) {
        sendMail(world, his, static_cast<MailType>(finger.draw(MAIL_TYPE_RACEFAIL, MAIL_TYPE_LUANDOU)), "信", splitRewardList("10000_1002_500|30000_5001_3"));
        askForHelp(world, his);
        his.task = {};                       // the partners have new ones
        his.gang.nLeft = 0;                  // back into a guild, where he is somebody and can spend something
        if (auto* pGang = gangOf(world, his)) {
            pGang->info.gangGold += 2000;
            contribute(world, his, 500);
            for (auto& member : pGang->info.memberDatas)
                if (member.memberId == his.info.userId && member.memberTitle == EMT_MEMBER) member.memberTitle = EMT_VICE_LEADER;
        }
    });
    one.host.messaging.say({101, "北境客"}, "1", "你好 #{&C{1 2 3}C&");
    one.host.messaging.whisper({102, "南山老人"}, gGame->nUserId, std::string(50, 'x'));
}

void wander(int nSeed) {
    SCOPED_TRACE(text("FINGER_SEED=", nSeed));
    // The second one begins on a Saturday, when the wheel turns, and every third shortly before midnight.
    const auto nBegin = toInter({2026, 1, 1 + nSeed % 28, nSeed % 3 ? 6 : 23, nSeed % 3 ? 0 : 57});
    cityPlayer he([&](gameWorld& world, playerRecord& his) { if (nSeed % 3) makeRich(world, his); }, desktopSettings{.fTime = static_cast<double>(nBegin)});
    auto& one = he.one;
    one.host.messaging.fAnswerTime = 0.5;
    restlessFinger finger(one, nSeed);
    constexpr double fShortLimit = 1;        // seconds of ours until a request has failed
    const double fPatience = std::exchange(gNetwork->fIdleLimit, fShortLimit);
    const double fEnd = one.host.clock.now() + setting("FINGER_SECONDS", 300);
    double fLateUntil = 0;
    while (one.host.clock.now() < fEnd) {
        if (nSeed % 2 && finger.draw(1, 30) == 1) {
            const auto eKind = static_cast<serverFault::kind>(finger.draw(serverFault::stall, serverFault::status));
            one.server.addFault({.eKind = eKind, .nCode = eKind == serverFault::status ? 500 : -1});
        }
        if (finger.draw(1, 60) == 1) finger.loseAnAnswer();
        if (finger.draw(1, 60) == 1) {
            one.server.addFault({.eKind = serverFault::late});
            g->bWaitForServer = false;       // the game goes on meanwhile, and waits until it comes
            gNetwork->fIdleLimit = 5;
            fLateUntil = one.host.clock.now() + 5;
        }
        if (!g->bWaitForServer) {
            std::this_thread::sleep_for(2ms);
            if (one.host.clock.now() > fLateUntil && gNetwork->isIdle()) {
                one.server.clearFaults();    // nobody has met it
                g->bWaitForServer = true;
                gNetwork->fIdleLimit = fShortLimit;
            }
        }
        if (finger.loginIfAsked()) continue;
        if (finger.draw(1, 60) == 1) fillUp(one, finger);
        finger.touch();
        one.pass(finger.draw(1, 4) == 1 ? finger.draw(1, 300) / 100.0 : 0.05);
    }
    one.server.clearFaults();
    one.pass(3);                             // an answer may still be late, by the game's clock
    g->bWaitForServer = true;
    one.waitForAnswers();
    gNetwork->send(onBuyGold{});             // whoever went on without a login is asked again
    one.waitForAnswers();
    finger.loginIfAsked(true);
    gNetwork->fIdleLimit = fPatience;
    if (!data_manager->PlayerAttrData.getMainPlayerData() || !getBattleLogic()) return;   // it has just left the game

    // What he has topped up comes when the client asks for it.
    for (int nTicks = 0; !data_manager->ChargeOrderManager.getOrders().empty() && nTicks < 60'000; ++nTicks) one.pass(0.01);
    // What was won is paid when a fight has been shown, so this waits for the end of one.
    for (const bool bUnderWay : {true, false}) {
        int nTicks = 0;
        while (getBattleLogic()->isBattleUnderWay() != bUnderWay && ++nTicks < 60'000) one.pass(0.01);
        EXPECT_LT(nTicks, 60'000) << "the fights have stopped; he touched" << finger.getTrace();
    }
    const auto tHere = belongings();
    std::vector<int> tPartners;              // what they wear comes with their records
    for (int nId = 1; nId <= 5; ++nId)
        if (data_manager->BuddyData.getData(nId)) tPartners.push_back(nId);
    // The server has just seen him, and pays for no absence; nor for one before, while a request found no answer for long.
    he.ask(onMailNumber{});
    one.server.change([](playerRecord& his) { his.nSlept = 0; });
    he.loginAgain();
    for (const int nId : tPartners) he.ask(getPartnerData{nId});
    EXPECT_EQ(tHere, belongings()) << "he owns something else after a fresh login; he touched" << finger.getTrace();
}

} // namespace

struct Finger : testing::TestWithParam<int> {};
// A run that is asked for takes the place of the first: the names stay those that "./test" has listed.
TEST_P(Finger, breaksNothing) {
    if (std::getenv("FINGER_SEED") && GetParam() > 1) GTEST_SKIP() << "another run was asked for";
    wander(setting("FINGER_SEED", GetParam()));
}
INSTANTIATE_TEST_SUITE_P(, Finger, testing::Range(1, 7), testing::PrintToStringParamName());
