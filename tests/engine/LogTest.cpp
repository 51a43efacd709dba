#include "engine/Log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace engine {

// Only functions that other sources know have a name in the program.
[[gnu::noinline]] void SpillTheTea() {
    throw StateError("the cup is full");
}

TEST(Log, NamesTheFunctionsInWhichSomethingFailed) {
    try {
        SpillTheTea();
        FAIL();
    } catch (const Error& error) {
        EXPECT_THAT(error.trace(), testing::HasSubstr("engine::SpillTheTea\n"));
    }
}

}  // namespace engine
