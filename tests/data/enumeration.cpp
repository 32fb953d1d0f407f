/*
 * Checks with a small enum that a value survives being stored and fetched, and that a word in the
 * wrong case throws an Error naming the enum.
 */
#include "data/enumeration.h"

#include <gmock/gmock.h>

#include "base/Error.h"

namespace {

enum class Range { TARGET, THREE_D };
constexpr auto enumData(Range) {
    return EnumData{"XEnumRange", "db_range_", "TARGET", "3D"};
}

TEST(Enumeration, KnowsOnlyItsExactWords) {
    EXPECT_EQ(fetchEnum<Range>(stored(Range::THREE_D)), Range::THREE_D);
    EXPECT_THAT([] { fetchEnum<Range>("3d"); },
                testing::ThrowsMessage<Error>("enum not in list of available values for XEnumRange: 3d"));
}

}  // namespace
