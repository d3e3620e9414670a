#include "logic/ui/kit/pooled_list.h"

#include "logic/text/split_string.h"
#include "logic/text/text.h"

// Rows of one kind are named alike and end in a number that counts on: youjian001, youjian002, ...
std::string numberedName(std::string_view strFirst, int nAdd) {
    const auto nStem = strFirst.find_last_not_of("0123456789") + 1;
    const auto strNumber = std::to_string(toNumber<int>(strFirst.substr(nStem)).value_or(0) + nAdd);
    const auto nDigits = strFirst.size() - nStem;
    return text(strFirst.substr(0, nStem), std::string(nDigits - std::min(nDigits, strNumber.size()), '0'), strNumber);
}

cellPool::cellPool(uiPart& owner, const listShape& shape)
    : uiPart("pooledList", owner, owner.child(shape.strScroll)), shape(shape), none(shape.strNone.empty() ? widget() : owner.child(shape.strNone)),
      slideCom(*this, mainWindow, shape.nShown, shape.layout, [&] {
          for (int k = 0; k < shape.nPool; ++k) tNodes.push_back(child(shape.cellName(k)));
          if (shape.nItemSize > 0) return shape.nItemSize;
          return shape.layout == SLD_VERTICAL ? tNodes[0].height() : tNodes[0].width();
      }(), shape.nGap, shape.nLead) {
    onEvent(&cellPool::updateItemPos);
    onEvent(&cellPool::updateItemIndex);
}

// Up to nShown lines lie in the view whole. More of them scroll, over cells for one line more, which together fill the view.
void cellPool::checkFit(int nLines) const {
    if (!uiManager::onMisfit) return;
    const bool bScrolls = nLines > shape.nShown;
    const int nWhole = std::min(nLines, shape.nShown), nCellLines = shape.nPool / shape.nColumns;
    const double nView = shape.layout == SLD_VERTICAL ? mainWindow.height() : mainWindow.width();
    const auto extent = [&](int n) { return shape.nLead + n * slideCom.stride() - shape.nGap; };
    if (nCellLines < nWhole + bScrolls) uiManager::onMisfit(mainWindow, text("needs cells for ", nWhole + bScrolls, " lines"));
    if (extent(nWhole) > nView) uiManager::onMisfit(mainWindow, text("is too small: ", nWhole, " lines need ", extent(nWhole)));
    if (bScrolls && extent(nWhole + 1) < nView) uiManager::onMisfit(mainWindow, text("is too large: its cells only fill ", extent(nWhole + 1)));
}

void cellPool::show(int nItems, std::optional<int> nFirstLine, binder newBind) {
    const bool bStays = bind && !nFirstLine;
    bind = std::make_shared<const binder>(std::move(newBind));
    const int nLines = (nItems + shape.nColumns - 1) / shape.nColumns;
    checkFit(nLines);
    if (!shape.strNone.empty()) none.setVisible(nItems == 0);
    // It only has to move when its last lines are gone.
    const bool bShorter = nLines < slideCom.maxNum();
    slideCom.setMaxNum(nLines);
    if (bStays && (!bShorter || firstLine() + shape.nShown <= nLines)) refresh();
    else slideCom.setStartIndex(nFirstLine.value_or(firstLine()));
}

// A bind may show another list in this one; the older round then stops.
void cellPool::refresh() {
    const auto round = bind;
    for (int k = 0; k < shape.nPool && round && round == bind && !isReleased(); ++k) (*round)(k, (firstLine() - 1) * shape.nColumns + k);
}

void cellPool::updateItemIndex(const SlideUpdateStartIndex& moved) {
    if (moved.pCom == &slideCom) refresh();
}

void cellPool::updateItemPos(const SlideUpdatePos& moved) {
    if (moved.pCom != &slideCom) return;
    for (int k = 0; k < shape.nPool; ++k) {
        const double nPos = moved.nPos + shape.nLead + k / shape.nColumns * slideCom.stride();
        if (shape.layout == SLD_VERTICAL) tNodes[k].setPos(tNodes[k].x(), nPos);
        else tNodes[k].setPos(nPos, tNodes[k].y());
    }
}
