#include "core/CommonMessageID.h"

#include <array>

#include "core/MsgText.h"

namespace Kd521 {

const std::string& FrequentlyUsedWords::FREQUENTLY_USED_WORKS(ID id) {
    static std::array<std::string, std::size(FREQUENTLY_USED_IDS)> words;
    std::string& word = words.at(static_cast<std::size_t>(id));
    if (word.empty()) {  // also when it was asked for before the tables were there
        word = MsgText::GetText(FREQUENTLY_USED_IDS[static_cast<std::size_t>(id)], MsgType::ID::MSG_TYPE_GAME);
    }
    return word;
}

}  // namespace Kd521
