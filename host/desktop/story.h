#pragma once
#include <string>
#include <vector>

// What a run without a display tells: the battle log in plain words, and at its end where the player stands.
class story {
public:
    void tell();                     // what is new since the last call
    void end();
    static bool isBattleUnderWay();  // one that was asked for and isn't paid yet

private:
    void tellLine(const std::string& strLine);

    std::vector<std::string> tSeen;
    int nWon = 0, nLost = 0;
};
