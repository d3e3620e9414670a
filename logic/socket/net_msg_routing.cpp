#include "logic/module_table.h"
#include "logic/socket/network_process.h"

// Binary socket messages, as the app hands them over: whole, with their header. Nothing opens a socket in this version.
const hostModule net_msg_routing{
    .strName = "net_msg_routing",
    .init = [] { print("Initializes message routing...."); },
    .process_net_msg = [](std::string_view strPacket) { network_process->msg_type_filter(strPacket); },
};
