// Days and times in UTC as a language writes them. MsgText has both for the language that the player reads.
#pragma once

#include <string>

#include "core/DateTime.h"
#include "core/LangType.h"

namespace Kd521 {

std::string DayText(const DateTime& date, LangType::ID language);  // never torn in two lines
std::string TimeText(const DateTime& date, LangType::ID language);

// None for English, whose days and times the game writes by itself.
const char* LocaleOf(LangType::ID language);

}  // namespace Kd521
