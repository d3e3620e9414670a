#include "logic/module_table.h"

// Binary socket messages. Nothing opens a socket in this version.
const hostModule net_msg_routing{
    .strName = "net_msg_routing",
    .init = [] { print("Initializes message routing...."); },
    .process_net_msg = [](std::string_view) {},
};
