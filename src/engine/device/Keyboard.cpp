/*
 * Plays the phone's keyboard through the service desk: Open returns an entry that is still
 * visible, and the desk's answer later fills in the same entry, which the caller watches.
 */
#include "engine/device/Keyboard.h"

namespace engine {
namespace {

const std::vector<std::string> WORDS = {"Done", "Cancelled", "LostFocus"};

std::string FirstCharacters(const std::string& text, std::int32_t limit) {
    std::int32_t count = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // In UTF-8 the bytes after a character's first look like 10xxxxxx and are not counted.
        // With a limit of 2, "né!" is cut at "!", its third character but fourth byte.
        const bool begins = (static_cast<unsigned char>(text[i]) & 0xC0) != 0x80;
        if (begins && ++count > limit) return text.substr(0, i);
    }
    return text;
}

}  // namespace

LocalKeyboard::LocalKeyboard(ServiceDesk& desk) : desk_(desk) {
    desk_.Open("keyboard", WORDS);
}

std::shared_ptr<const Keyboard::Entry> LocalKeyboard::Open(const Request& request) {
    auto entry = std::make_shared<Entry>(Status::Visible, request.text);
    desk_.Ask({"keyboard", request.placeholder, WORDS, request.text, request.limit},
              [entry, limit = request.limit](const std::string& answer) {
                  // "Done Bob" sets the text to "Bob", "Done " empties it, and a bare "Done"
                  // leaves it as it was.
                  const auto space = answer.find(' ');
                  if (space != std::string::npos) entry->text = answer.substr(space + 1);
                  if (limit > 0) entry->text = FirstCharacters(entry->text, limit);
                  entry->status = EnumFromName<Status>(answer.substr(0, space)).value_or(Status::Cancelled);
              });
    return entry;
}

}  // namespace engine
