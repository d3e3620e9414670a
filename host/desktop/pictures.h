#pragma once
#include "host/desktop/text.h"

#include <map>

// The game names pictures that have no file here. layouts/pictures.txt says what stands for one: a word, the frame of a
// quality, or a sign on a plate. A name that is itself a Chinese character is its own sign, as in the tables of sample data.
struct picture {
    enum look { plate, word, frame } eLook = plate;
    std::string strSign;
    colour ink{0, 0, 0, 0};   // transparent: one that follows from the name
};

class pictureList {
public:
    explicit pictureList(const std::string& strFile);
    picture find(const std::string& strName) const;

private:
    std::map<std::string, picture> tPictures;
};
