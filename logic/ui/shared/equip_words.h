#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/ui/kit/ui_window.h"

#include <array>

struct equipRow;

// What a piece of equipment is called and what it does, wherever it is shown.

std::string mainAttrWords(const attrEntry& min, const attrEntry& max);                  // "攻击 20 - 35"
std::string godlyLine(int nGodlyId, int nLevel);                                        // "攻击加成 + 2.5%" and a line break; empty for an unknown one
std::string godlyWords(const std::vector<godlyEntry>& tGodly, std::string_view strIndent = {});   // a line each, all but the first indented
void showSuitInfo(int nSuitId);                                                         // its pieces and bonuses, as the current actor wears them

// The words on the card of a piece: "text_name" in the colour of its quality, "text_type", "text_pos", "text_attr", "text_score",
// and "text_godly" for a godly piece. The layout lays them out.
//     uiEquipWords words{*this, child("card")};
//     words.show(row, countEquipScore(offer), offer.GodlyData);
class uiEquipWords final : public uiPart {
public:
    uiEquipWords(uiPart& owner, widget node) : uiPart("uiEquipWords", owner, node) {}
    void show(const equipRow& row, const equipScores& scores, const std::vector<godlyEntry>& tGodly, std::string_view strIndent = {}) const;

private:
    widget txtName = child("text_name"), txtType = child("text_type"), txtPos = child("text_pos"), txtAttr = child("text_attr"), txtScore = child("text_score"), txtGodly = child("text_godly");
};

// The primary ones of its extra attributes, one after the other in tOrder: "text_extra_1" to "text_extra_4", beside their pictures
// "image_extra_1" to "image_extra_4".
class uiExtraAttrs final : public uiPart {
public:
    uiExtraAttrs(uiPart& owner, widget node);
    void show(const std::vector<attrEntry>& tAttrs, const std::array<int, 4>& tOrder) const;

private:
    struct line { widget txtValue, imgAttr; };
    std::array<line, 4> tLines;
};
