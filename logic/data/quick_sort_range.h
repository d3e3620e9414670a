#pragma once
#include <iterator>
#include <utility>

// Sorts every list whose order the player sees. Elements that the ordering calls equal end up where this very procedure
// leaves them, so it can't be exchanged for another one. after(element, pivot): the element belongs behind the pivot.
template <class List, class After> void quickSortRange(List& tList, std::ptrdiff_t nFirst, std::ptrdiff_t nLast, const After& after) {
    while (nFirst < nLast) {
        auto i = nFirst, j = nLast;
        auto pivot = std::move(tList[i]);
        while (i < j) {
            while (i < j && after(tList[j], pivot)) --j;
            if (i < j) tList[i] = std::move(tList[j]);
            while (i < j && !after(tList[i], pivot)) ++i;
            if (i < j) tList[j] = std::move(tList[i]);
        }
        tList[i] = std::move(pivot);
        quickSortRange(tList, nFirst, i - 1, after);
        nFirst = i + 1;
    }
}
template <class List, class After> void quickSortRange(List& tList, const After& after) { quickSortRange(tList, 0, std::ssize(tList) - 1, after); }
