/*
 * Turns the drags of a scroll widget into the index of the first row and its offset, and sends
 * both as events. A press stops what is moving, a move shifts the offset, and the release picks a
 * fling or a bounce, which onTick() then carries out. nStartPos belongs to row nStartIndex, so
 * updatePos() changes them together. setStartIndex() limits the index by sliderMaxNum, so
 * setMaxNum() has to come before it.
 */
#include "logic/ui/kit/ui_slide_com.h"

#include "logic/text/text.h"

#include <algorithm>
#include <cmath>

// A layout other than SLD_HORIZONTAL counts as vertical, both for the drag and for nSize.
uiSlideCom::uiSlideCom(uiPart& owner, widget scroll, int sliderShowNum, SLIDE_LAYOUT layout, double nItemSize, double nSpaceSize, double nLeadSize, bool bScrollView)
    : uiPart("ui_slide_com", owner, scroll), bScrollView(bScrollView), sliderShowNum(sliderShowNum), layout(layout == SLD_HORIZONTAL ? layout : SLD_VERTICAL),
      nItemSize(nItemSize), nSpaceSize(nSpaceSize), nLeadSize(nLeadSize), nSize(layout == SLD_HORIZONTAL ? scroll.originalWidth() : scroll.originalHeight()) {
    onEvent(&uiSlideCom::onTick);
    onTouch(TouchBegin, scroll, &uiSlideCom::onPress);
    onTouch(TouchMove, scroll, &uiSlideCom::onMove);
    onTouch(TouchEnd, scroll, &uiSlideCom::onRelease);
}

void uiSlideCom::onPress(const touch&) {
    if (!isVisible()) return;
    if (!bScrollView) sendEvent(SlideDownEvent{this});
    sliderEnable = sliderMoveEnable = extendMoveEnable = false;
}

void uiSlideCom::onMove(const touch& moved) {
    if (!isVisible() || (moved.x == 0 && moved.y == 0)) return;
    sliderMovePoint = layout == SLD_VERTICAL ? moved.y : moved.x;
    nStartPos += sliderMovePoint;
    // The time runs from the first move, not from the press, so holding still before a flick
    // doesn't spoil the fling.
    if (!sliderEnable) startTime = gHost->clock.processorSeconds();
    sliderEnable = true;
    updatePos();
}

void uiSlideCom::onRelease(const touch&) {
    if (!bScrollView) sendEvent(SlideUpEvent{this});
    mouseUp();
}

void uiSlideCom::mouseUp() {
    const double timeOut = (gHost->clock.processorSeconds() - startTime) * 1000;
    // A press without a move leaves sliderEnable false, so a plain tap ends here.
    if (!sliderEnable) return;
    sliderEnable = false;
    sliderMoveDirection = sliderMovePoint > 0 ? 1 : -1;
    // A fling takes a release 10 to 200 ms after the first move and a last move of more than 10.
    // If startFling() refuses, the bounce is tried.
    if (timeOut > 10 && timeOut < 200 && std::abs(sliderMovePoint) > 10 && startFling()) return;
    if (const auto target = bounceTarget()) {
        nRestPos = *target;
        fBounceDis = std::abs(nRestPos - nStartPos);
        // The speed follows from the distance, so a bounce takes the same time from anywhere: from
        // 70 back to 0 it is -200 a second for 0.35 s.
        fBounceSpeed = (nRestPos - nStartPos) / (bScrollView ? 0.5 : 0.35);
        print(text("-----------  nRestPos:", nRestPos, "   nStartPos:", nStartPos));
        extendMoveEnable = true;
    }
}

bool uiSlideCom::startFling() {
    // This is both the strength and the time left. A last move of 35 gives 0.5: the first tick
    // shifts by 30, each later one by about 2 less, until it is used up after 16 ticks.
    fMoveTime = std::max(std::abs(sliderMovePoint) / 70, bScrollView ? 0.5 : 0.1);
    const bool bAtEnd = sliderMoveDirection > 0 ? nStartPos > 0 : nStartIndex == sliderMaxNum - sliderShowNum;
    return sliderMoveEnable = !bAtEnd && sliderMaxNum >= sliderShowNum;
}

// Where the list should come to rest, or nothing if it may stay where it is. With setOnlyOne() a
// single item of stride 500 in a view of 300 may rest anywhere from -200 to 0.
std::optional<double> uiSlideCom::bounceTarget() const {
    if (nStartIndex == 1 && nStartPos > 0) return 0;
    if (m_bOnlyOne) {
        print("-----------m_bOnlyOne");
        if (nStrideSize < nSize) return 0;
        if (nStartPos < nSize - nStrideSize) return nSize - nStrideSize;
        print("+++++++++++++++++++++++++++ return  +++++++++++++++++++");
        return {};
    }
    if (sliderMaxNum <= sliderShowNum && nStartPos < 0) return 0;
    if (bScrollView) return nStartIndex + sliderShowNum >= sliderMaxNum && nStartPos != 0 ? std::optional(nSize - (sliderShowNum + 1) * nStrideSize) : std::nullopt;
    if (nStartPos < -nItemSize) return endPos();
    return {};
}

void uiSlideCom::onTick(const Tick& tick) {
    if (sliderMoveEnable) {
        nStartPos += sliderMoveDirection * 60 * fMoveTime;
        fMoveTime -= 0.033;
        const auto stop = [this](double nPos) { nStartPos = nPos; sliderMoveEnable = false; };
        if (fMoveTime <= 0) sliderMoveEnable = false;
        // The same limits as in bounceTarget(), but a fling is set on the limit at once and ends
        // there without a bounce.
        if (nStartIndex == 1 && nStartPos > 0) stop(0);
        else if (m_bOnlyOne) {
            if (nStrideSize < nSize) stop(0);
            else if (nStartPos < nSize - nStrideSize) stop(nSize - nStrideSize);
        } else if (sliderMaxNum <= sliderShowNum && nStartPos < 0) stop(0);
        else if (nStartPos < -nItemSize && nStartIndex + sliderShowNum >= sliderMaxNum) stop(endPos());
        updatePos();
    }
    if (extendMoveEnable) {
        nStartPos += fBounceSpeed * seconds(tick.nPassed);
        fBounceDis -= std::abs(fBounceSpeed * seconds(tick.nPassed));
        if (fBounceDis <= 0) {
            // The last step may overshoot, so the target is set exactly.
            nStartPos = nRestPos;
            extendMoveEnable = false;
            if (!bScrollView) sendEvent(SlidePosBackDone{this, nStartPos});
        }
        if (bScrollView) sendEvent(SlideUpdatePos{this, nStartPos});
        else updatePos();
    }
}

// At most one row a call, so nobody has to bind rows twice.
void uiSlideCom::updatePos() {
    const int nOld = nStartIndex;
    // With a stride of 100, -120 becomes the next row at -20, which looks the same on the screen.
    // A jump to -250 leaves -150, and the next call takes the second row.
    if (nStartPos <= -nStrideSize && nStartIndex + sliderShowNum < sliderMaxNum) {
        ++nStartIndex;
        nStartPos += nStrideSize;
    } else if ((nStartPos > 0 || (bScrollView && nStartPos == 0)) && nStartIndex > 1) {
        --nStartIndex;
        nStartPos -= nStrideSize;
    }
    // The offset is sent before the index here, while setStartIndex() sends the index first.
    sendEvent(SlideUpdatePos{this, nStartPos});
    if (nStartIndex != nOld) sendEvent(SlideUpdateStartIndex{this, nStartIndex});
}

void uiSlideCom::setStartIndex(int nIndex, std::optional<double> nPos) {
    nStartIndex = std::max(nIndex, 1);
    // With 10 rows and 4 shown, index 9 becomes 6, and endPos() puts the end of row 10 at the end
    // of the view. A scroll view may go one row further, to 7. An index below 1 skips this and
    // gives row 1.
    if (nIndex >= 1 && nStartIndex + sliderShowNum > sliderMaxNum + bScrollView) {
        if (sliderShowNum < sliderMaxNum) {
            nStartIndex = sliderMaxNum - sliderShowNum + bScrollView;
            if (!bScrollView && (!nPos || *nPos <= 0)) {
                nPos = endPos();
                print(text("--------------- nStartPos:", *nPos));
            }
        } else {
            nStartIndex = 1;
        }
    }
    nStartPos = nPos.value_or(0);
    extendMoveEnable = false;
    startTime = gHost->clock.processorSeconds();
    // Acts as a drag that is released at once: mouseUp() goes on to the bounce check, and the time
    // since startTime is too short for a fling.
    sliderEnable = true;
    mouseUp();
    sendEvent(SlideUpdateStartIndex{this, nStartIndex});
    sendEvent(SlideUpdatePos{this, nStartPos});
}
