#pragma once
#include <deque>

#include "logic/ui/kit/ui_slide_com.h"

std::string numberedName(std::string_view strFirst, int nAdd);

// Where a list lies in its layout. Its cells are named alike: strFirst, then the numbers that follow it.
struct listShape {
    std::string_view strScroll;
    std::string_view strFirst;
    int nPool;                // cells: one line more than the view shows whole; a strip of it tells that the list goes on
    int nShown;               // lines that the view shows whole
    int nColumns = 1;         // cells a line
    double nGap = 0;          // between two lines
    double nLead = 0;         // before the first line
    double nItemSize = 0;     // extent of a line; 0: that of the first cell
    SLIDE_LAYOUT layout = SLD_VERTICAL;
    int nNamed = 0;           // after so many cells the names count on from strThen: "ProjectNode_6_0" after "ProjectNode_6"
    std::string_view strThen{};
    std::string_view strNone{};   // what says that there is nothing to show
    std::string cellName(int k) const { return nNamed > 0 && k >= nNamed ? numberedName(strThen, k - nNamed) : numberedName(strFirst, k); }
};

// What all lists share: places the cells and says which item each of them shows.
class cellPool : public uiPart {
public:
    int firstLine() const { return slideCom.startIndex(); }
    void refresh();  // binds the cells once more, in place

protected:
    using binder = std::function<void(int nCell, int nItem)>;
    cellPool(uiPart& owner, const listShape& shape);
    void show(int nItems, std::optional<int> nFirstLine, binder newBind);   // without a line: where it is

    std::vector<widget> tNodes;

private:
    void checkFit(int nLines) const;
    void updateItemPos(const SlideUpdatePos& moved);
    void updateItemIndex(const SlideUpdateStartIndex& moved);

    const listShape shape;
    const widget none;
    uiSlideCom slideCom;
    std::shared_ptr<const binder> bind;
};

// The ids of records, for a list to show.
template <class Range, class Id>
auto idsOf(const Range& tRecords, Id id) {
    std::vector<std::remove_cvref_t<std::invoke_result_t<Id, decltype(*tRecords.begin())>>> tIds;
    for (const auto& record : tRecords) tIds.push_back(std::invoke(id, record));
    return tIds;
}

// A list of any length over a fixed pool of cells:
//     pooledList<uiMailItemWindow> mails{*this, {.strScroll = "ScrollView_1", .strFirst = "youjian001", .nPool = 7, .nShown = 5}};
//     mails.show(mailIds, &uiMailItemWindow::updateData);
// Give it ids, not records: a cell is bound anew whenever it scrolls into view.
template <class Cell>
class pooledList final : public cellPool {
public:
    pooledList(uiPart& owner, const listShape& shape) : cellPool(owner, shape) {
        for (const auto node : tNodes) tCells.emplace_back(*this, node).setVisible(false);
    }

    // A cell is shown first, so its bind may hide it; cells past the end are hidden, or emptied by pastEnd.
    template <class Item, class Bind>
    void show(std::vector<Item> tItems, Bind bindCell, int nFirstLine = 1) {
        bindAll(std::move(tItems), std::move(bindCell), nFirstLine);
    }
    // The same list after a change, for answers and events: it stays where it is, also under a finger.
    template <class Item, class Bind>
    void update(std::vector<Item> tItems, Bind bindCell) {
        bindAll(std::move(tItems), std::move(bindCell), {});
    }

    std::function<void(Cell&)> pastEnd;
    std::deque<Cell> tCells;

private:
    template <class Item, class Bind> void bindAll(std::vector<Item> tItems, Bind bindCell, std::optional<int> nFirstLine) {
        const int nItems = int(tItems.size());
        cellPool::show(nItems, nFirstLine, [this, tItems = std::move(tItems), bindCell = std::move(bindCell)](int nCell, int nItem) {
            auto& cell = tCells[nCell];
            const bool bItem = nItem < int(tItems.size());
            cell.setVisible(bItem || pastEnd);
            if (bItem) std::invoke(bindCell, cell, tItems[nItem]);
            else if (pastEnd) pastEnd(cell);
        });
    }
};
