// The language of the player's device and how it writes numbers. Only texts that the player reads follow it;
// data never does.
#pragma once

#include <string>

#include "core/Names.h"

namespace PjSystem {

struct Culture {
    std::string group;     // between groups of three digits
    std::string decimal;   // before the fraction
    std::string language;  // by its English name
};

const Culture& DeviceCulture();

// Any name of the kind "de_CH"; the empty one means the device's own again.
void SetDeviceCulture(const std::string& locale);

// Digits in groups, with the sign in front.
std::string GroupedText(std::int64_t number);

}  // namespace PjSystem
