#pragma once
#include <optional>

#include "logic/ui/kit/ui_window.h"

enum SLIDE_LAYOUT { SLD_VERTICAL = 1, SLD_HORIZONTAL = 2 };

// The scroller behind every list: takes the drags of a scroll widget, flings and bounces, and tells which row comes
// first and where it lies. It moves no widget.
class uiSlideCom : public uiPart {
public:
    uiSlideCom(uiPart& owner, widget scroll, int sliderShowNum, SLIDE_LAYOUT layout, double nItemSize, double nSpaceSize, double nLeadSize = 0, bool bScrollView = false);

    void setMaxNum(int n) { sliderMaxNum = n; }
    void setStartIndex(int nIndex, std::optional<double> nStartPos = {});
    void setStartPos(double n) { nStartPos = n; sendEvent(SlideUpdatePos{this, nStartPos}); }
    void setItemSize(double n) { nItemSize = n; nStrideSize = n + nSpaceSize; }
    void setOnlyOne() { m_bOnlyOne = true; }

    int maxNum() const { return sliderMaxNum; }
    int startIndex() const { return nStartIndex; }
    double stride() const { return nStrideSize; }
    double startPos() const { return nStartPos; }
    bool isMoving() const { return sliderMoveEnable || extendMoveEnable; }

private:
    void onPress(const touch&);
    void onMove(const touch& moved);
    void onRelease(const touch&);
    void onTick(const Tick& tick);
    void mouseUp();
    void updatePos();
    bool startFling();
    std::optional<double> bounceTarget() const;
    double endPos() const { return nSize - (nLeadSize + sliderShowNum * nStrideSize + nItemSize); }

    const bool bScrollView;
    const int sliderShowNum;
    const SLIDE_LAYOUT layout;
    double nItemSize;
    const double nSpaceSize, nLeadSize;
    double nStrideSize = nItemSize + nSpaceSize;
    const double nSize;
    int sliderMaxNum = 1;
    int nStartIndex = 1;
    double nStartPos = 0;
    bool m_bOnlyOne = false;

    bool sliderEnable = true;  // a drag is under way
    double startTime = 0;
    double sliderMovePoint = 0;
    int sliderMoveDirection = 1;
    bool sliderMoveEnable = false;  // a fling is running
    double fMoveTime = 0;
    bool extendMoveEnable = false;  // a bounce is running
    double nRestPos = 0, fBounceSpeed = 0, fBounceDis = 0;
};

// A scroller that flings harder and bounces more slowly, and whose last row may come first. No window uses it yet.
class uiSlideComForScrollView final : public uiSlideCom {
public:
    uiSlideComForScrollView(uiPart& owner, widget scroll, int sliderShowNum, SLIDE_LAYOUT layout, double nItemSize, double nSpaceSize)
        : uiSlideCom(owner, scroll, sliderShowNum, layout, nItemSize, nSpaceSize, 0, true) {}
};
