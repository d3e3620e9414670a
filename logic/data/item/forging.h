#pragma once

// The forge: what is the same for the player's window and for the server.

inline constexpr int refreshDefaultNumber = 5;           // free refreshes a day
