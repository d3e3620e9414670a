/*
 * Runs the request queue behind gNetwork against a canned server and checks what a player and an
 * asker notice, and in which order. Small request descriptions name a service, write their fields
 * and read the reply; the queue sends them one after another while answerAll lets time pass. The
 * witness turns windows, events and answers into words, and take() empties that list, so a
 * comparison covers only what came since the last one. Failures, duplicates, lost connections and
 * returns to login are played through, and blocking calls use the same descriptions.
 */
#include "logic/config.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/network/login.h"
#include "logic/text/result_codes.h"
#include "tests/state/somebody.h"

#include <stdexcept>

namespace {

// An operation that changes gold, so that a test sees whether its reply was read.
struct earnGold {
    static constexpr std::string_view service = "ZkMain.Earn";
    int nId = 0;
    void write(requestText& text) const { text.add("Id", nId); }
    std::int64_t read(const replyView& reply) const {
        // Listeners run inside read, before the asker is told. That is why "changed" comes ahead
        // of "answer won", and why a listener that throws spoils the answer.
        sendEvent(UpdatePlayerGoldChange{reply.number("Coin")});
        return reply.number("Coin");
    }
};
struct claimOf {
    static constexpr std::string_view service = "ZkMain.Claim";
    mailId id{};
    // Names the claim. A second one with the same id is dropped while the first is unanswered, and
    // its asker hears nothing.
    mailId once() const { return id; }
    void write(requestText& text) const { text.add("Id", id); }
    void read(const replyView&) const {}
};
struct sayWords {
    static constexpr std::string_view service = "ZkMain.Words";
    std::string strWords{};
    // The words go into the body unescaped. A text with & or a line break would change the body's
    // form, so such a request is refused with -1 and never sent.
    void write(requestText& text) const { text.add("Words", strWords); }
    void read(const replyView&) const {}
};

// What a player and the asker of a request notice, in order.
class witness final : public eventOwner {
public:
    witness() : eventOwner("witness") {
        onEvent<ShowWaitingWindow>([this](const auto& e) { note(e.bShow ? "wait" : "go on"); });
        onEvent<ShowSimpleNoticeWindow>([this](const auto& e) { note("notice " + e.strText.value_or("")); });
        // The whole event is kept besides its text, so that a test can press the dialog's buttons
        // later through onOk or onCancel.
        onEvent<ShowConfirmNoticeWindow>([this](const auto& e) { note("ask " + e.strContent), dialog = e; });
        onEvent<UpdatePlayerAttrData>([this](const auto&) { note("changed"); });
    }
    template <class Request> void send(Request request, std::string strName = "answer") {
        // The callback holds this, so the witness has to outlive the requests sent through it. A
        // failed answer is noted with its code, as in "first -1".
        gNetwork->send(std::move(request), [this, strName](const auto& answer) { note(strName + " " + (answer ? "won" : std::to_string(answer.nCode))); });
    }
    void note(std::string strWhat) { tNoted.push_back(std::move(strWhat)); }
    std::vector<std::string> take() { return std::exchange(tNoted, {}); }
    std::vector<std::string> takeAnswers() {       // without what anybody may show or change meanwhile
        // Notices, questions and answers stay in the list, in their order.
        std::erase_if(tNoted, [](const auto& str) { return str == "wait" || str == "go on" || str == "changed"; });
        return take();
    }

    ShowConfirmNoticeWindow dialog;

private:
    std::vector<std::string> tNoted;
};

class Requests : public testing::Test {
protected:
    // Members are constructed before this body runs, so these settings come after he is set up and
    // are not overwritten by it.
    Requests() {
        g->bWaitForServer = true;
        // In seconds. Short limits keep a stalled reply or a dead connection from holding up the
        // tests; those that measure the connection limit set their own.
        gNetwork->fIdleLimit = gNetwork->fConnectLimit = 0.15;
    }
    void answerAll() {
        // At most 1000 steps, so a queue that never becomes idle ends in a failed comparison and
        // not in an endless loop.
        for (int i = 0; i < 1000 && !gNetwork->isIdle(); ++i) he.one.pass(0.01);
    }
    somebody he;
    witness seen;
};

using words = std::vector<std::string>;

} // namespace

TEST_F(Requests, speakTheServersDialect) {
    gNetwork->strSession = "a=b";
    gNetwork->call(sayWords{"你好 %20"});
    // The session comes last and only if there is one: bodies sent without it end at _View=Json.
    // Neither the space nor the % nor the = inside the session is escaped.
    const std::string strBody = "_Service=ZkMain.Words&Words=你好 %20&_View=Json&_GJS=a=b";
    EXPECT_EQ(he.server.takeRequest(), strBody);
    std::string strHeader = he.server.getHeader();
    const auto nAgent = strHeader.find("user-agent: ");
    ASSERT_NE(nAgent, strHeader.npos);
    // Cuts out the user-agent line with its line end, hence the + 2, so that the rest can be
    // compared exactly. The remaining text has no \r\n after the port because getHeader leaves it
    // off.
    strHeader.erase(nAgent, strHeader.find("\r\n", nAgent) + 2 - nAgent);
    EXPECT_EQ(strHeader, "POST /Proxy.php HTTP/1.0\r\nte: trailers\r\nconnection: close, TE\r\ncontent-type: application/octet-stream\r\ncontent-length: " + std::to_string(strBody.size()) +
                             "\r\nhost: 127.0.0.1\r\nport: " + std::to_string(he.server.nPort));
    EXPECT_TRUE(he.one.host.hasPrinted("ZkMain.Words"));
    EXPECT_FALSE(he.one.host.hasPrinted("a=b")) << "the session is a secret";
}

TEST_F(Requests, areAnsweredAfterEverythingElse) {
    // Code and Coin come as strings here and still count as numbers: 1'000'000 gold and 5 make
    // 1'000'005.
    he.server.setAnswer([](const std::string&) { return R"({"Code":"0","Coin":"5"})"; });
    seen.send(earnGold{});
    EXPECT_TRUE(seen.take().empty()) << "never inside the call";
    answerAll();
    // "go on" is noted even though no "wait" came before it.
    EXPECT_EQ(seen.take(), (words{"go on", "changed", "answer won"}));
    EXPECT_EQ(he.record().userGold, 1'000'005);
}

TEST_F(Requests, areAnsweredOnceWhateverComes) {
    // tShown is what appears between "go on" and the answer. The asker gets -1 unless the reply
    // carries a code that can be handed on.
    struct fault { cannedReply reply; words tShown; int nCode = -1; };
    // A failed transfer shows its status or -1, and a body without a readable Code shows the
    // general notice, but an empty body and Code -1 show nothing. The last row holds 2^32, which
    // would become 0, a success, if it were cut to 32 bits; the notice shows it in full while the
    // asker gets -1.
    const fault tFaults[] = {
        {cannedReply::status(500), {"notice 网络延迟！nMsgCode:500"}},
        {cannedReply::reset(), {"notice 网络延迟！nMsgCode:-1"}},
        {cannedReply::stall(), {"notice 网络延迟！nMsgCode:-1"}},
        {cannedReply::stall({"HTTP/1.1 200 OK\r\n\r\n{\"Code\":0,"}), {"notice 操作失败"}},
        {cannedReply::inPieces({"HTTP/1.1 200 OK\r\nContent-Length: 900\r\n\r\n{\"Code\":0,\"Coin\":5"}), {"notice 操作失败"}},
        {"{}", {"notice 操作失败"}}, {"[]", {"notice 操作失败"}}, {"<html>", {"notice 操作失败"}}, {R"({"Code":null,"Coin":5})", {"notice 操作失败"}}, {R"({"Code":"x"})", {"notice 操作失败"}},
        {"", {}}, {R"({"Code":-1})", {}},
        {R"({"Code":3003})", {}, 3003},
        {R"({"Code":3006})", {"ask 请重新登陆"}, 3006},
        {R"({"Code":3020})", {"ask 您的账号已在其他设备登录！\\n重新登陆？"}, 3020},
        {R"({"Code":2004})", {"notice " + std::string(getNetCodeStr(CODE_OLD_VERSION))}, 2004},
        {R"({"Code":424242})", {"notice 操作失败(424242)"}, 424242},   // without a text of its own
        {R"({"Code":4294967296,"Coin":5})", {"notice 操作失败(4294967296)"}},
    };
    for (const auto& fault : tFaults) {
        he.server.setAnswer([=](const std::string&) { return fault.reply; });
        seen.send(earnGold{});
        answerAll();
        words tExpected{"go on"};
        tExpected.insert(tExpected.end(), fault.tShown.begin(), fault.tShown.end());
        tExpected.push_back("answer " + std::to_string(fault.nCode));
        EXPECT_EQ(seen.take(), tExpected) << (fault.reply.tPieces.empty() ? "nothing" : fault.reply.tPieces.front());
    }
    // Several of these replies carry "Coin":5, so unchanged gold proves that read was not run for
    // them.
    EXPECT_EQ(he.record().userGold, 1'000'000);
}

TEST_F(Requests, bearAHeaderInPieces) {
    // The cuts fall inside the status code, inside the blank line that ends the header, and inside
    // the JSON.
    he.server.setAnswer([](const std::string&) { return cannedReply::inPieces({"HTTP/1.1 20", "0 OK\r\nServer: x\r\n\r", "\n{\"Code\":0,", "\"Coin\":5}"}); });
    seen.send(earnGold{});
    answerAll();
    EXPECT_EQ(seen.take().back(), "answer won");
}

TEST_F(Requests, areAnsweredWhenReadersFail) {
    listener breaker;
    // This exception leaves read, so the asker hears "nothing" although the Code is 0. The asker
    // then throws as well, and still the next request is sent and answered.
    breaker.onEvent<UpdatePlayerAttrData>([](const auto&) { throw std::runtime_error("the reader broke"); });
    he.server.setAnswer([](const std::string&) { return R"({"Code":0,"Coin":5})"; });
    gNetwork->send(earnGold{}, [&](const auto& answer) {
        seen.note(answer ? "won" : "nothing");
        throw std::runtime_error("the asker broke");
    });
    seen.send(sayWords{}, "next");
    answerAll();
    EXPECT_EQ(seen.take(), (words{"go on", "changed", "nothing", "go on", "next won"}));
}

// Two windows may want the same thing; only requests that nobody waits for can be dropped.
TEST_F(Requests, waitInLine) {
    gNetwork->send(earnGold{1});
    // Nobody hears of these, so equal ones can be merged. Of the three earnGold{1} two reach the
    // server, which puts earnGold{2} at index 2 and the words at index 3.
    for (const int nId : {1, 1, 2}) gNetwork->send(earnGold{nId});
    gNetwork->send(sayWords{"1"});
    // Equal to each other and to one already queued, yet both are sent, because each has an asker
    // who must get an answer.
    seen.send(earnGold{2}, "a");
    seen.send(earnGold{2}, "b");
    seen.send(sayWords{"a&b"}, "refused");
    EXPECT_EQ(gNetwork->getWaiting(), 6u);
    answerAll();
    const auto tSent = he.server.takeRequests();
    ASSERT_EQ(tSent.size(), 6u);
    EXPECT_EQ(tSent[2], "_Service=ZkMain.Earn&Id=2&_View=Json");
    EXPECT_EQ(tSent[3], "_Service=ZkMain.Words&Words=1&_View=Json");
    EXPECT_EQ(seen.takeAnswers(), (words{"a won", "b won", "refused -1"}));
}

TEST_F(Requests, dontOvertakeEachOther) {
    for (const auto* strName : {"first", "second"}) seen.send(earnGold{}, strName);
    he.one.pass(0.02);                              // between the first answer and the second start
    // The line is free at this moment but "second" is still queued. A request that started at once
    // on a free line would overtake it.
    seen.send(earnGold{}, "third");
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), (words{"first won", "second won", "third won"}));
}

TEST_F(Requests, thatClaimAreSentOnce) {
    const auto claim = [&](int nId, std::string strName) { seen.send(claimOf{mailId{nId}}, std::move(strName)); };
    claim(1, "a tap"), claim(1, "another"), claim(2, "another mail");
    answerAll();
    // Once the first claim is answered its id is free again, so this one is sent.
    claim(1, "later");
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), (words{"a tap won", "another mail won", "later won"}));

    // A claim from before the return to login is answered with -1 and must not swallow the same
    // claim made after it. Within the new login the rule holds again, so the second tap is
    // dropped.
    claim(1, "an earlier login");
    showLogin();
    claim(1, "this login");
    he.one.pass(0.01);
    EXPECT_EQ(seen.takeAnswers(), (words{"an earlier login -1"}));
    claim(1, "its second tap");
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), (words{"this login won"}));
}

TEST_F(Requests, startTwoStepsAfterTheLastReply) {
    // The step is counted before pass runs, so a callback sees the number of the step it runs in.
    // The first answer comes in step 1, and the second request starts two steps later and is
    // answered in step 3.
    int nStep = 0, nFirst = 0, nSecond = 0;
    gNetwork->send(earnGold{1}, [&](const auto&) { nFirst = nStep; });
    gNetwork->send(earnGold{2}, [&](const auto&) { nSecond = nStep; });
    while (nStep < 10) ++nStep, he.one.pass(0.01);
    EXPECT_EQ(nFirst, 1);
    EXPECT_EQ(nSecond, 3);
}

TEST_F(Requests, askOnceWhenTheConnectionTimesOut) {
    // Kept alive for the whole test, so that the connection hangs and is not refused.
    const deafPort deaf;
    serveAt(deaf.nPort);
    // Lets pass return while the connection is still pending; the test needs that to see the
    // moments before the limit.
    g->bWaitForServer = false;
    gNetwork->fConnectLimit = 0.5;
    const auto begin = std::chrono::steady_clock::now();
    seen.send(earnGold{}, "first");
    he.one.pass(0.01);
    const auto tAtOnce = seen.take();
    const bool bAtOnce = std::chrono::steady_clock::now() - begin < 20ms;     // not on a machine that is busy with others
    EXPECT_TRUE(!bAtOnce || tAtOnce.empty()) << "a good line takes as long";
    std::this_thread::sleep_for(50ms);
    he.one.pass(0.01);
    EXPECT_EQ(seen.take(), (words{"wait"}));
    // With the 50 ms before, this makes at least 550 ms, which is past the limit of 0.5 seconds.
    std::this_thread::sleep_for(500ms);
    he.one.pass(0.01);
    EXPECT_EQ(seen.take(), (words{"go on", "ask 连接超时，重新登陆？", "first -1"}));
    // While the question is open a request fails with -1 and asks nothing more. Answering the
    // question, here by onCancel, lets requests through again.
    seen.send(earnGold{}, "meanwhile");
    answerAll();
    EXPECT_EQ(seen.take(), (words{"go on", "meanwhile -1"})) << "without a further dialog";
    seen.dialog.onCancel();
    he.server.serve();
    g->bWaitForServer = true;
    seen.send(earnGold{}, "afterwards");
    answerAll();
    EXPECT_EQ(seen.take().back(), "afterwards won");
}

TEST_F(Requests, askAlsoWhenNobodyListens) {
    // The temporary deafPort is gone at the end of this statement, so nobody listens on its port
    // and the connection is refused.
    serveAt(deafPort().nPort);
    seen.send(earnGold{});
    answerAll();
    EXPECT_EQ(seen.take(), (words{"go on", "ask 连接超时，重新登陆？", "answer -1"}));
    seen.dialog.onOk();
    EXPECT_FALSE(gGame->bNetTimeout);
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData(), nullptr) << "back at the login";
}

// What was asked before a return to login neither changes the next player nor troubles him; whoever asked still hears of it.
TEST_F(Requests, belongToTheirLogin) {
    he.server.setAnswer([](const std::string&) { return R"({"Code":0,"Coin":5})"; });
    // The first reply must still be under way when showLogin is called.
    g->bWaitForServer = false;
    for (const auto* strName : {"flying", "waiting", "waiting too"}) seen.send(earnGold{}, strName);   // the first is on its way at once
    showLogin();
    data_manager->PlayerAttrData.addPlayerData({.userName = "another", .userGold = 100});
    seen.send(earnGold{}, "another");
    g->bWaitForServer = true;
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), (words{"flying -1", "waiting -1", "waiting too -1", "another won"}));
    // The new player's 100 gold and 5 from his own request. A reply from the earlier login would
    // have added another 5.
    EXPECT_EQ(he.record().userGold, 105);
}

TEST_F(Requests, returnToLoginOnlyWhenTheReplyIsRead) {
    listener out;
    bool bOut = false;
    // The flag is set before showLogin runs, so a change event that follows from it does not call
    // it again.
    out.onEvent<UpdatePlayerAttrData>([&](const auto&) { if (!std::exchange(bOut, true)) showLogin(); });
    he.server.setAnswer([](const std::string&) { return R"({"Code":0,"Coin":5})"; });
    // The listener asked for the login inside read, but the player's data has to last until the
    // asker has been called. It is gone only afterwards.
    gNetwork->send(earnGold{}, [&](const auto& answer) { seen.note(answer && data_manager->PlayerAttrData.getMainPlayerData() ? "still there" : "gone"); });
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), words{"still there"});
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData(), nullptr);
}

TEST_F(Requests, thatBlockUseTheSameDescriptions) {
    he.server.setAnswer([](const std::string&) { return R"({"Code":0,"Coin":5})"; });
    // A blocking call hands back what read returned.
    EXPECT_EQ(*gNetwork->call(earnGold{}), 5);
    EXPECT_EQ(he.record().userGold, 1'000'005);
    EXPECT_FALSE(gNetwork->call(sayWords{"a\nb"}));

    he.server.setAnswer([](const std::string&) { return cannedReply::status(500); });
    EXPECT_EQ(gNetwork->call(earnGold{}).nCode, -1);
    he.server.setAnswer([](const std::string&) { return cannedReply::stall(); });
    EXPECT_EQ(gNetwork->call(earnGold{}).nCode, -1) << "a silent server holds the program for a while only";
    serveAt(deafPort().nPort);
    // Long enough to notice if a refusal were treated like a connection that takes its time.
    gNetwork->fConnectLimit = 60;
    EXPECT_EQ(gNetwork->call(earnGold{}).nCode, -1) << "a refused connection not even that";
    // Blocking calls show a notice with nCode, where the queue writes nMsgCode. They neither note
    // "go on" nor ask about the connection, and the refused words leave no trace here.
    EXPECT_EQ(seen.take(), (words{"changed", "notice 网络延迟！nCode:500", "notice 网络延迟！nCode:-1", "notice 网络延迟！nCode:-1"}));
}

// A blocking request may come in the middle of another's answer.
TEST_F(Requests, mayAskFromAnAnswer) {
    gNetwork->send(earnGold{1}, [&](const auto&) {
        // Queued from inside an answer, so it goes behind "second". The blocking call below
        // finishes before either of them.
        seen.send(earnGold{3}, "third");
        seen.note(gNetwork->call(earnGold{9}) ? "at once" : "not");
    });
    seen.send(earnGold{2}, "second");
    answerAll();
    EXPECT_EQ(seen.takeAnswers(), (words{"at once", "second won", "third won"}));
}

// Another question takes the place of the one about the connection, which then holds nothing back.
TEST_F(Requests, goOnWhenTheQuestionIsReplaced) {
    serveAt(deafPort().nPort);
    seen.send(earnGold{}, "lost");
    answerAll();
    EXPECT_TRUE(gGame->bNetTimeout);
    he.server.serve();
    // The 3020 in this reply raises the other question while bNetTimeout is still set.
    he.call(earnGold{}, R"({"Code":3020})");
    he.one.tap("ui_teshutishi/Button_2");
    EXPECT_FALSE(he.one.sees("ui_teshutishi"));
    he.server.setAnswer([](const std::string&) { return R"({"Code":0})"; });
    seen.send(earnGold{}, "afterwards");
    answerAll();
    EXPECT_EQ(seen.take().back(), "afterwards won");
}

TEST_F(Requests, bearADeeplyNestedReply) {
    // A parser that calls itself for every level could run out of stack at 100'000 levels. Coin is
    // no number here, and the request still counts as won.
    he.server.setAnswer([](const std::string&) { return R"({"Code":0,"Coin":)" + std::string(100'000, '[') + std::string(100'000, ']') + "}"; });
    seen.send(earnGold{});
    answerAll();
    EXPECT_EQ(seen.take().back(), "answer won");
}
