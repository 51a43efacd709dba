// Text that comes from outside may ask for more than there is.
#include "engine/TextTree.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(TextTree, WritesAliasesOut) {
    // The alias stands for the whole list, so b gets two items of its own, and a number is still
    // kept as text.
    const TextNode tree = ParseTextTree("a: &a [1, 2]\nb: *a", "file");
    EXPECT_EQ(tree.Find("b")->items.at(1).text, "2");
}

TEST(TextTree, RefusesWhatHasNoEnd) {
    // Each of the nine further levels names the one before it eight times, so a short text would
    // grow to 10 * 8^9, over a thousand million items.
    std::string nested = "a0: &a0 [x, x, x, x, x, x, x, x, x, x]\n";
    for (int i = 1; i < 10; ++i) {
        nested +=
            fmt::format("a{0}: &a{0} [*a{1}, *a{1}, *a{1}, *a{1}, *a{1}, *a{1}, *a{1}, *a{1}]\n", i, i - 1);
    }
    // Here size is the trouble, not depth: 1001 aliases of one mebibyte each come to about a
    // gibibyte.
    std::string longTexts = "text: &text " + std::string(1 << 20, 'x') + "\nall: [*text";
    for (int i = 0; i < 1000; ++i) longTexts += ", *text";
    for (const std::string& text :
         {std::string("&a [*a]"), std::string("&a {b: *a}"), nested, longTexts + "]",
          std::string(200, '[') + std::string(200, ']'), std::string(100'000, '['),
          std::string("a: \"quoted\nb: lost\n"), std::string("a: 'quoted\nb: lost")}) {
        EXPECT_THROW(ParseTextTree(text, "file"), TextError) << text.substr(0, 20);
    }
}

}  // namespace
}  // namespace engine
