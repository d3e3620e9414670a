/*
 * Compares quickSortRange with a plain recursive version, element by element. The sort isn't
 * stable, so the order among equal keys depends on the exact steps, and a letter on each element
 * makes that order visible.
 */
#include "logic/data/quick_sort_range.h"

#include <gtest/gtest.h>
#include <random>
#include <string>
#include <vector>

namespace {

struct sorted { int nKey = 0; char c = 0; };

// The procedure as it was written down first, with copies and plain recursion.
void sortWithCopies(std::vector<sorted>& t, int nFirst, int nLast) {
    if (nFirst >= nLast) return;
    const auto pivot = t[nFirst];
    int i = nFirst, j = nLast;
    while (i < j) {
        while (i < j && t[j].nKey > pivot.nKey) --j;
        // The pivot's copy leaves a hole at i; each move fills one hole and opens another, until i
        // meets j.
        t[i] = t[j];
        while (i < j && !(t[i].nKey > pivot.nKey)) ++i;
        t[j] = t[i];
    }
    t[i] = pivot;
    sortWithCopies(t, nFirst, i - 1);
    sortWithCopies(t, j + 1, nLast);
}

std::string written(const std::vector<sorted>& t) {
    std::string str;
    for (const auto& [nKey, c] : t) str += std::to_string(nKey) + c + ' ';
    return str;
}

} // namespace

TEST(QuickSortRange, leavesEqualElementsWhereTheProcedureDoes) {
    const auto after = [](const sorted& element, const sorted& pivot) { return element.nKey > pivot.nKey; };
    // The first pass around 2a gives 1d 1b 2c 2a, the next around 1d swaps the first two.
    std::vector<sorted> tFour{{2, 'a'}, {1, 'b'}, {2, 'c'}, {1, 'd'}};
    quickSortRange(tFour, after);
    EXPECT_EQ(written(tFour), "1b 1d 2c 2a ");
    std::mt19937 random(1);
    for (int n = 0; n < 200; ++n) {
        std::vector<sorted> t(n % 40);
        // Eight keys for up to 39 elements make duplicates certain in the longer lists.
        for (std::size_t i = 0; i < t.size(); ++i) t[i] = {static_cast<int>(random() % 8), static_cast<char>('A' + i)};
        auto expected = t;
        sortWithCopies(expected, 0, static_cast<int>(t.size()) - 1);
        quickSortRange(t, after);
        ASSERT_EQ(written(t), written(expected));
    }
}
