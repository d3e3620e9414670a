/*
 * Presents careers either as a line of names or as badges with an icon and level pips. Names and
 * icons come from the job table, by the curJobType of an entry. uiJobItems passes the first two
 * entries to its badges and then places these by how many entries there are.
 */
#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/text/player_texts.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

inline std::string jobNames(const std::vector<jobEntry>& tJobs, std::string_view strBetween) {
    std::string strNames;
    // An entry without a table row is skipped, and the separator is added only once a name stands
    // before it, so a skipped first entry leaves no separator at the front.
    for (const auto& job : tJobs)
        if (const auto* pRow = data_manager->ItemData.getJobData(job.curJobType)) strNames += text(strNames.empty() ? "" : strBetween, pRow->name);
    return strNames;
}

// The badge of a career: its icon, and a pip for each of its levels.
class uiJobItem final : public uiPart {
public:
    uiJobItem(uiPart& owner, widget node) : uiPart("ui_job_item", owner, node) {}
    void setJobData(const jobEntry& job) const {
        child(strRoot).setVisible(true);
        // At level 3 the pips 1 to 3 show and 4 to 10 are hidden, which also clears what a higher
        // level left behind.
        for (int k = 1; k <= 10; ++k) child(text(strRoot, "/ui_zhiye_treenode_jndj/level", k)).setVisible(k <= job.curJobLevel);
        if (const auto* row = data_manager->ItemData.getJobData(job.curJobType)) child(text(strRoot, "/ui_zhiye_treenode_bt/Image_1")).setImage(row->icon);
    }
    void hide() const { child(strRoot).setVisible(false); }

private:
    static constexpr std::string_view strRoot = "ui_zhiye_treenode_gy";
};

// The badges of somebody's first two careers: one in the middle, or two side by side.
class uiJobItems {
public:
    struct places { double xOne, xLeft, xRight, y; };
    uiJobItems(uiPart& owner, widget first, widget second, const places& at) : tItems{{owner, first}, {owner, second}}, at(at) {}
    void show(const std::vector<jobEntry>& tJobs) const {
        for (std::size_t i = 0; i < 2; ++i) {
            if (i < tJobs.size()) tItems[i].setJobData(tJobs[i]);
            else tItems[i].hide();
        }
        // The first badge moves between xOne and xLeft, so its place is set again whenever there
        // is something to show. Without entries both are hidden and need no place.
        if (tJobs.size() == 1) tItems[0].mainWindow.setPos(at.xOne, at.y);
        if (tJobs.size() >= 2) tItems[0].mainWindow.setPos(at.xLeft, at.y), tItems[1].mainWindow.setPos(at.xRight, at.y);
    }

private:
    const uiJobItem tItems[2];
    const places at;
};
