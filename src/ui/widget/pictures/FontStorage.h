// Not used by the game so far. The fonts that texts can ask for by name.
#pragma once

#include <string>
#include <vector>

#include "core/SingletonSceneObject.h"
#include "engine/Fields.h"

namespace Kd521 {

class FontStorage : public SingletonSceneObject<FontStorage> {
public:
    // The font's name as labels take it. Empty for a font that is not in the list.
    static std::string GetFont(const std::string& fontName);

private:
    std::vector<std::string> fontList;

    TEMPLATE_FIELDS(FontStorage, fontList)
};

}  // namespace Kd521
