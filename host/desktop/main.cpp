#include "host/desktop/desktop_host.h"
#include "logic/program.h"

#include <cstdio>

int main() {
    desktopHost host({});
    program game(host.host, settingsFor(GPLATFORM_WINDOW));
    for (int i = 0; i < 100; ++i) host.step(0.01);
}
