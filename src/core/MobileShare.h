// Passes a text on to another app.
#pragma once

#include "core/Names.h"
#include "engine/Game.h"
#include "engine/device/ShareSheet.h"

namespace Kd521 {

class MobileShare {
public:
    static void OpenShareApp(const std::string& subject, const std::string& text, const std::string& title) {
        Game::current().devices().share->Open({subject, text, title});
    }
};

}  // namespace Kd521
