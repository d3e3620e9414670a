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
    : uiPart("pooledList", owner, owner.child(shape.strScroll)), shape(shape),
      slideCom(*this, mainWindow, shape.nShown, shape.layout, [&] {
          for (int k = 0; k < shape.nPool; ++k) tNodes.push_back(child(numberedName(shape.strFirst, k)));
          if (shape.nItemSize > 0) return shape.nItemSize;
          return shape.layout == SLD_VERTICAL ? tNodes[0].height() : tNodes[0].width();
      }(), shape.nGap) {
    onEvent(&cellPool::updateItemPos);
    onEvent(&cellPool::updateItemIndex);
}

void cellPool::show(int nItems, int nFirstLine, binder newBind) {
    bind = std::make_shared<const binder>(std::move(newBind));
    slideCom.setMaxNum((nItems + shape.nColumns - 1) / shape.nColumns);
    slideCom.setStartIndex(nFirstLine);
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
