#pragma once
#include <cstdint>

// The words of the messaging service. A command's parameters go into numbered slots of its packet; what comes back has its
// parameters in the order that stands behind it. Ids are the service's own ones, all others are texts or numbers in decimal;
// a result of 0 is success.

enum CmdChannel { IM_LOGIN = 1, IM_CHAT = 4, IM_CLOUND, IM_CHANNEL };
enum yv_net { yv_net_disconnect, yv_net_connect };

enum yayaCommand {
    IM_THIRD_LOGIN_REQ = 0x11002,                    // answered by itself, a notice for each peer with unread messages, and the channels
    IM_THIRD_LOGIN_RESP,                             // result, id, nickname
    IM_LOGOUT_REQ,
    IM_NET_STATE_NOTIFY = 0x11016,                   // state

    IM_CHAT_FRIEND_TEXT_REQ = 0x14000,
    IM_CHATT_FRIEND_RESP = 0x14003,                  // result, message, type, id, flag, index id, text, extension
    IM_CHAT_FRIEND_NOTIFY,                           // sender id, name, send time, type, text, attachment, extension

    IM_CLOUDMSG_NOTIFY = 0x15002,                    // source, peer id, first index, last index, time, unread
    IM_CLOUDMSG_LIMIT_REQ,
    IM_CLOUDMSG_LIMIT_RESP,                          // result, message, source, id, index, limit
    IM_CLOUDMSG_LIMIT_NOTIFY,                        // sender id, name, send time, type, text, extension

    IM_CHANNEL_LOGIN_RESP = 0x16001,                 // result, message, channel text
    IM_CHANNEL_TEXTMSG_REQ,
    IM_CHANNEL_SENDMSG_RESP,                         // result, message, type, channel text, text, extension, channel
    IM_CHANNEL_MESSAGE_NOTIFY,                       // sender id, text, nickname, extension, channel, channel text
    IM_CHANNEL_HISTORY_MSG_REQ,
    IM_CHANNEL_HISTORY_MSG_RESP                      // index, time, sender id, text, nickname, extension, channel, channel text
};

// The slots of the commands.
struct x11002 { static constexpr int tt = 1, pgameServiceID = 2, wildCard = 3, readstatus = 4; };   // wildCard: once for each channel
struct x14000 { static constexpr int userid = 1, data = 2, ext = 3, flag = 4; };
struct x15003 { static constexpr int source = 1, id = 2, index = 3, limit = 4; };                   // index 0 stands for the newest, a limit below 0 reaches back
struct x16002 { static constexpr int textMsg = 1, wildCard = 2, expand = 3; };
struct x16005 { static constexpr int index = 1, count = 2, wildcard = 3; };

inline constexpr char CLOUDMSG_FRIEND[] = "P2P";     // the source of stored private messages
inline constexpr int nHisLogMaxCount = 15;           // messages that one pull of a channel's history asks for
