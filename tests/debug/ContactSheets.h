// With WINDOWS=FOLDER in the environment the pictures that are taken are laid out there, nine on a sheet.
#pragma once

#include <map>

#include "core/Names.h"
#include "engine/art/Bitmap.h"
#include "engine/ui/Screen.h"

namespace Kd521 {

class ContactSheets {
public:
    void Take(Screen& screen, const std::string& series);

private:
    struct Series {
        Bitmap sheet;
        int count = 0;
    };
    std::map<std::string, Series> series_;
};

}  // namespace Kd521
