/*
 * Checks a font name against the list of the one storage object; without such an object the answer
 * is empty.
 */
#include "ui/widget/pictures/FontStorage.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(FontStorage)

std::string FontStorage::GetFont(const std::string& fontName) {
    if (!instance()) return {};
    const auto& fonts = instance()->fontList;
    return std::ranges::find(fonts, fontName) == fonts.end() ? std::string() : fontName;
}

}  // namespace Kd521
