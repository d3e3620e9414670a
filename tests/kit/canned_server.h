#pragma once
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

// What a canned server does with one request: the body of a reply, or worse.
struct cannedReply {
    cannedReply(std::string strBody) : tPieces{"HTTP/1.1 200 OK\r\n\r\n" + std::move(strBody)} {}
    cannedReply(const char* strBody) : cannedReply(std::string(strBody)) {}

    static cannedReply status(int nStatus) { return inPieces({"HTTP/1.1 " + std::to_string(nStatus) + " No\r\n\r\nsorry"}); }
    static cannedReply inPieces(std::vector<std::string> tPieces) { return {std::move(tPieces), closed}; }   // the whole answer, header and all
    static cannedReply stall(std::vector<std::string> tPieces = {}) { return {std::move(tPieces), held}; }   // then silence, until the client gives up
    static cannedReply reset(std::vector<std::string> tPieces = {}) { return {std::move(tPieces), broken}; }

    std::vector<std::string> tPieces;    // a little apart
    enum end { closed, held, broken } eEnd = closed;

private:
    cannedReply(std::vector<std::string> tPieces, end eEnd) : tPieces(std::move(tPieces)), eEnd(eEnd) {}
};

// A game server on loopback that answers what the test says. Make it before the player, so that it outlives the game:
//     cannedServer server;
//     player one;
//     server.serve();
//     server.setAnswer([](const std::string&) { return R"({"Code":0,"Prop":[{"GoodsId":5001,"Number":3}]})"; });
class cannedServer {
public:
    cannedServer();
    ~cannedServer();
    void serve() const;                        // makes it the only server of the running game

    // In a thread of the server's; every request is a success until the test says otherwise.
    void setAnswer(std::function<cannedReply(const std::string& strRequest)> answer);
    std::vector<std::string> takeRequests();   // their texts, since the last call
    std::string takeRequest();                 // the last of them
    std::string getHeader();                   // that came with it

    int nPort = 0;

private:
    void listen();
    void talk(int nConnection);

    int nSocket;
    std::mutex lock;
    std::function<cannedReply(const std::string&)> answer = [](const std::string&) { return R"({"Code":0})"; };
    std::vector<std::string> tRequests;
    std::string strHeader;
    std::vector<int> tOpen;
    std::vector<std::thread> tTalkers;
    std::thread listener;                      // the last, so that it finds all others made
};

// A port where a connection is never made: the queue is full and nobody accepts.
class deafPort {
public:
    deafPort();
    ~deafPort();
    int nPort = 0;

private:
    std::vector<int> tSockets;
};

// Makes the server list of the running game name one server, and chooses it.
void serveAt(int nPort);
