#pragma once
#include "logic/enum.h"
#include "logic/events/equip.h"
#include "logic/events/event_owner.h"
#include "logic/text/gains.h"

#include <map>
#include <unordered_map>

class itemData;

struct equipScores {
    std::int64_t equipScore = 0;
    std::int64_t nRealMinValue = 0, nRealMaxValue = 0;           // of the main attribute, with its strengthening
};

// A piece that the player owns. The container adds the scores and what every screen wants from the equipment table.
struct equipRecord : dropEquip, equipScores {
    EEquipArrayType nType = EEAT_BAG;
    int nActorId = 0;                                            // who wears it: 0 the hero, 1 to 5 a partner; 0 in the bag

    int Position = 0, Level = 0, SuitId = 0, nWeaponType = 0;
    std::string MetarialKeyName{};                               // its look on the avatar, "0" for none
    bool IsGodlyEquip() const { return !GodlyData.empty(); }
};
// Valid until the next change of the container: keep ids.
using equipList = std::vector<const equipRecord*>;

// Every piece of equipment that the player owns: what he and his partners wear, and the bag.
class equip_data final : public eventOwner {
public:
    equip_data();
    void clear();

    void addData(const dropEquip& found);                        // into the bag
    void addData(equipRecord record);                            // replaces the piece of the same id, and what was worn in its place
    void removeData(equipId id);
    void sortBagEquipByScore();

    const equipRecord* getDataWithId(equipId id) const;          // none for an unknown id
    const equipRecord* getWorn(int nPosition, int nActorId = 0) const;
    const equipRecord* getBodySuitData(int nActorId, int nSuitId, int nSuitIndex) const;
    equipList getDataArray(EEquipArrayType eType) const;         // the worn pieces of all actors by place, or the bag in its order
    int getBagCount() const { return static_cast<int>(tBag.size()); }
    int getEquipCount(int nGoodsId) const;                       // in the bag
    std::string getBelongInfo(const equipRecord& piece) const;   // whose it is

    // ---- For choosing. The best come first, unless it says otherwise.
    equipList getDatasWithPos(int nPosition, std::optional<EEquipArrayType> eType = {}, int nActorId = 0) const;
    equipList getBagDatasWithPos(int nPosition) const;           // those that the player may soon wear
    bool hasBetter(int nPosition, int nActorId = 0) const;       // than what he wears there
    bool hasBetter() const;                                      // anywhere on his page, which has no place for a mount; worked out when a piece or his level has changed
    equipList getBagEquipDataWithPosAndType(equipId without, int nPosition, bool bGodly, int nMinQuality) const;
    equipList getInheritEquipDataWithPosAndType(equipId without, int nPosition, bool bGodly, int nMinQuality) const;
    equipList getSwallowEquipDataWithPosAndType(equipId without, bool bGodly, int nMinQuality) const;

    // The bag as its page lists it: godly pieces first, then from orange to white.
    enum bagFilter { filterNone, filterPosition, filterQuality };
    equipList getBagData(bagFilter eFilter = filterNone, int nValue = 0) const;

    // What may be melted: white first, lowest level first.
    equipList getAllMeltingData() const;                         // without suits: those only automatic melting may take
    equipList getAutoMeltingData() const;

private:
    std::unordered_map<equipId, equipRecord> tAll;
    std::map<std::pair<int, int>, equipId> tBody;                // by actor and position
    std::vector<equipId> tBag;
    mutable std::optional<std::pair<int, bool>> better;          // at this level of the player
};

// Also for pieces that nobody owns yet.
equipScores countEquipScore(const dropEquip& piece);
equipScores countEquipScore(const itemData& items, const dropEquip& piece);
