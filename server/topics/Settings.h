// The player's settings.
#pragma once

#include "core/LangType.h"
#include "server/Operation.h"

namespace server {

// Stores the settings of a new account; `language` is that of its device.
void AddSettings(Call& call, std::int64_t language);

Kd521::LangType::ID LanguageOf(Call& call);

// A message as the player reads it, from a table such as "card"; empty when there is none.
std::string TextFor(Call& call, std::string_view table, const std::string& message);

}  // namespace server
