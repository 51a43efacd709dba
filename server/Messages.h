// The texts that players read, written by language and subject. server/messages/eng/slot.yaml:
//
//     game:                        # the table in which the client looks for them
//       MSG_ID_GAME_BTN_SPIN: Spin
//
// English has every message; what another language lacks is shown in English.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "server/PublishedFolder.h"

namespace server {

// The paths of all tables in all languages, such as "Message/MessageData_game_eng".
std::vector<std::string> MessagePaths();

// The tables of a language by path. Throws an Error that names the files where a message is written twice, or
// one that English does not have.
std::map<std::string, std::string> MessageTables(const PublishedFolder::Files& texts,
                                                 std::string_view language);

}  // namespace server
