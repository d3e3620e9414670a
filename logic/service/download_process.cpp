/*
 * An empty function: a tick passed to it changes nothing.
 */
#include "logic/service/download_process.h"

void downloadprocess(tickTime) {}
