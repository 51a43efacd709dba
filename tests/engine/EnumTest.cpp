/*
 * Checks the lookups between values and names of enums made by ENUM and MEMBER_ENUM, with gaps,
 * negative values, aliases and values outside the list.
 */
#include "engine/Enum.h"

#include <gtest/gtest.h>

namespace {

// SECOND follows FIRST and so is -4. NULL_ goes by the name "NULL", without its underscore.
ENUM(Sparse, LAST = 900, FIRST = -5, SECOND, /* a remark */ NULL_ = 0, BIT = 1 << 4, ALSO_BIT = 0x10, )

struct Holder {
    MEMBER_ENUM(ID, NULL_, STRING, INT)
};

TEST(Enum, KnowsNamesAndValues) {
    const struct {
        Sparse value;
        const char* name;
    } rows[] = {
        {Sparse::LAST, "LAST"},  {Sparse::FIRST, "FIRST"}, {Sparse::SECOND, "SECOND"},
        {Sparse::NULL_, "NULL"}, {Sparse::BIT, "BIT"},     {Sparse::ALSO_BIT, "BIT"},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(engine::EnumName(row.value), row.name);
        EXPECT_EQ(engine::EnumFromName<Sparse>(row.name), row.value);
    }
    // BIT and ALSO_BIT are both 16. Either name leads to that value, the value gives back the
    // first name, and the member list counts both.
    EXPECT_EQ(engine::EnumFromName<Sparse>("ALSO_BIT"), Sparse::BIT);
    EXPECT_EQ(engine::EnumFromName<Sparse>("last"), std::nullopt);
    EXPECT_EQ(engine::EnumMembers<Sparse>().size(), 6u);
    EXPECT_EQ(engine::EnumText(Holder::ID::INT), "INT");
}

TEST(Enum, HoldsValuesThatAreNoMembers) {
    // The members are 0 to 2, so 3 is just past the end.
    EXPECT_EQ(engine::EnumName(static_cast<Holder::ID>(3)), "");
    EXPECT_EQ(engine::EnumText(static_cast<Holder::ID>(-7)), "-7");
}

}  // namespace
