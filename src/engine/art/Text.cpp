/*
 * Hands out laid-out texts and splits texts into characters. LayOut tries a number first and sends
 * other texts to one LayoutCache, which is made at first use and lives as long as the program.
 * That cache and the counter in FindFontsAhead change without a lock, so calls must not overlap.
 */
#include "engine/art/Text.h"

#include <unordered_map>

#include <unicode/brkiter.h>

#include "engine/art/Number.h"
#include "engine/art/Paragraph.h"

namespace engine {
namespace {

struct Layout {
    TextStyle style;
    std::shared_ptr<const Text> text;
    std::uint64_t used;
};

// Layouts by their text. One text rarely has more than a few styles.
class LayoutCache {
public:
    std::shared_ptr<const Text> Get(std::string_view text, const TextStyle& style) {
        std::vector<Layout>& layouts = layouts_[std::string(text)];
        auto found = std::find_if(layouts.begin(), layouts.end(),
                                  [&](const Layout& layout) { return layout.style == style; });
        if (found == layouts.end()) {
            // An addition may move the whole list, so `found` is looked up anew afterwards.
            layouts.push_back({style, std::make_shared<Paragraph>(text, style), 0});
            found = layouts.end() - 1;
            ++count_;
        }
        found->used = ++now_;
        // Copied before the dropping, which shifts or frees what `found` points to. Callers can
        // keep a layout that the cache has dropped.
        auto laidOut = found->text;
        if (count_ > KEPT) DropOlderHalf();
        return laidOut;
    }

private:
    static constexpr std::size_t KEPT = 1000;

    // With 1001 layouts `middle` is the 501st oldest use: the 500 before it go and 501 stay. No
    // two uses are equal, so the layout just asked for, being the newest, stays.
    void DropOlderHalf() {
        std::vector<std::uint64_t> uses;
        for (const auto& [text, layouts] : layouts_) {
            for (const Layout& layout : layouts) uses.push_back(layout.used);
        }
        const auto middle = uses.begin() + static_cast<std::ptrdiff_t>(uses.size() / 2);
        std::nth_element(uses.begin(), middle, uses.end());
        for (auto& [text, layouts] : layouts_) {
            count_ -= std::erase_if(layouts, [&](const Layout& layout) { return layout.used < *middle; });
        }
        // A text without layouts would stay as a key that `count_` does not see.
        std::erase_if(layouts_, [](const auto& entry) { return entry.second.empty(); });
    }

    std::unordered_map<std::string, std::vector<Layout>> layouts_;
    std::size_t count_ = 0;
    // Counts calls of Get, not time.
    std::uint64_t now_ = 0;
};

LayoutCache& Cache() {
    static LayoutCache cache;
    return cache;
}

}  // namespace

std::shared_ptr<const Text> LayOut(std::string_view text, const TextStyle& style) {
    if (auto number = Number::TryLayOut(text, style)) return number;
    return Cache().Get(text, style);
}

// Positions are in bytes: "a" followed by a letter of two bytes gives 0, 1, 3. An empty text gives
// just 0, and so does a failure of ICU.
std::vector<std::size_t> CharacterStarts(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    UText utf8 = UTEXT_INITIALIZER;
    utext_openUTF8(&utf8, text.data(), static_cast<std::int64_t>(text.size()), &status);
    const std::unique_ptr<icu::BreakIterator> characters(
        icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
    std::vector<std::size_t> starts;
    if (U_SUCCESS(status)) {
        characters->setText(&utf8, status);
        for (std::int32_t at = characters->first(); at != icu::BreakIterator::DONE; at = characters->next()) {
            starts.push_back(static_cast<std::size_t>(at));
        }
    }
    utext_close(&utf8);
    if (starts.empty()) starts.push_back(0);
    return starts;
}

void FindFontsAhead() {
    static constexpr const char* LETTERS[] = {"하", "星", "ゆ", "ใ", "क", "ম", "க",
                                              "س",  "נ",  "ა",  "Ա", "Δ", "Ж"};
    // One letter a call; after the thirteenth, calls do nothing. The paragraph bypasses the cache
    // and is discarded at once.
    static std::size_t next = 0;
    if (next < std::size(LETTERS)) Paragraph(LETTERS[next++], {});
}

}  // namespace engine
