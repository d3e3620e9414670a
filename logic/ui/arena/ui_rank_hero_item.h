/*
 * Fills a ladder card from one rankPlayer row and keeps a copy of it, since a tap on the figure
 * comes later and needs the user id and the npc mark. Derived cards add their own controls and
 * read the same copy.
 */
#pragma once
#include "logic/data/battle/actor_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/chat.h"
#include "logic/events/ui.h"
#include "logic/network/read_rank.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_figure.h"
#include "logic/ui/shared/ui_job_item.h"

// A fighter of a ladder on a card: his place, who he is and what he wears. A tap on the figure opens his profile.
class uiRankHeroItem : public uiPart {
public:
    uiRankHeroItem(uiPart& owner, widget node) : uiPart("ui_rank_hero_item", owner, node) {
        onClick(child("touch_chakan"), &uiRankHeroItem::onCheckOthers);
    }
    void setPlayerData(const rankPlayer& row) {
        playerData = row;
        setVisible(true);
        const bool bPodium = row.rank >= 1 && row.rank <= 3;
        // Places 1 to 3 get a picture, so place 1 gives 17 + 1 and "ui_jjc_018", and place 3 gives
        // "ui_jjc_020". Lower places get text, and a place of 0 or less gets neither.
        child("Image_rank").showImage(bPodium ? std::optional(text("ui_jjc_0", 17 + row.rank)) : std::nullopt);
        child("text_rank").showText(row.rank > 3 ? std::optional(text(row.rank, "名")) : std::nullopt);
        child("text_zhanli").setText(text("战力：", row.fightVal));
        child("text_name").setText(row.userName);
        child("text_job").setText(jobNames(row.jobDatas, "/"));
        // NPCs take their figure from ActorData and wear no equipment, while players are looked up
        // in CreateData and dressed. If the id is found in neither case, the figure stays as it
        // was.
        if (row.npc == 1) {
            if (const auto* pActor = data_manager->ActorData.get_data(row.raceId)) figure.show(pActor->actor_file, pActor->scale);
        } else if (const auto* pRace = data_manager->CreateData.get_data(row.raceId)) {
            figure.show(pRace->actor_file, pRace->battleScale).dress(row.raceId, row.equipsInfo, outfit::listed);
        }
    }

protected:
    rankPlayer playerData;

private:
    void onCheckOthers() {
        if (playerData.npc != 0) return showSimpleNotice("我是NPC，请勿查看！");
        sendEvent(CheckOthersInfo{playerData.userId});
    }

    uiFigure figure{child("image_black"), -0.5};
};
