// Names for opponents who are no real players.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Names.h"
#include "engine/Enum.h"

namespace Kd521 {

class DummyUserName {
public:
    // Which part of a name is wanted.
    MEMBER_ENUM(NameType, NULL_, FULL_NAME, FIRST_NAME, MIDDLE_NAME, LAST_NAME)

    static std::string GetDummyUserName(NameType nameType);  // a random name
    static std::string GetDummyUserName(std::int32_t index, NameType nameType);
    static std::string GetFirstName(std::string_view fullName);

    static constexpr std::string_view userNameList[] = {
        "Nora Winter",   "Felix Moreau", "Ines Duarte", "Oskar Lind",  "Maya Rosen",
        "Hugo Blanc",    "Lena Hart",    "Theo Marsh",  "Amira Saleh", "Jonah Pike",
        "Sofia Conti",   "Emil Novak",   "Clara Wells", "Ravi Menon",  "Ella Frost",
        "Marco Bellini", "Yuki Tanabe",  "Dora Kallas", "Liam Quinn",  "Paula Ortega"};
};

}  // namespace Kd521
