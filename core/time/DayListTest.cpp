/*
 * Tests that a date counts once, whatever the order, and that the oldest gives way when the list
 * is full.
 */
#include "core/time/DayList.h"
#include "engine/base/Json.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

using std::chrono::days;

TEST(DayList, CountsEachDateOnceInWhateverOrderAClockShowsThem) {
    const DateTime evening = *ParseDate("2026-12-23 23:59:59");
    DayList list;
    // One second after 23:59:59 is a new date, while 20 hours before it is 03:59:59 on the same
    // one.
    for (const auto& [moment, isNew] :
         {std::pair(evening, true), std::pair(evening + std::chrono::seconds{1}, true),
          std::pair(evening - std::chrono::hours{20}, false), std::pair(evening + days{365}, true),
          std::pair(DateTime(), true), std::pair(evening, false), std::pair(evening - days{1}, true)}) {
        EXPECT_EQ(list.Contains(moment), !isNew) << ToText(moment);
        EXPECT_EQ(list.Add(moment), isNew) << ToText(moment);
        // Each step goes on with a list that was written and read back, so storing is tested too.
        list = ParseJson<DayList>(ToJson(list).Write());
    }
}

TEST(DayList, KeepsTheLatest) {
    DayList list;
    // Days 0 to 400 are 401 dates, one more than fit: day 0 drops out.
    for (int day = 0; day < 401; ++day) list.Add(DateTime(days{day}));
    EXPECT_FALSE(list.Contains(DateTime(days{0})));
    EXPECT_TRUE(list.Contains(DateTime(days{1})));
    EXPECT_EQ(ToJson(list).AsArray().size(), 400u);
}

} // namespace
} // namespace torvane
