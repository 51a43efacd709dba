#include "core/Luck.h"

#include "core/Names.h"
#include "engine/Game.h"
#include "engine/Log.h"
#include "engine/Random.h"

namespace PjSystem {

std::int64_t DrawBelow(std::int64_t end) {
    if (end <= 0) throw ArgumentError(fmt::format("nothing to draw below {}", end));
    static Random alone;  // for tables and rules that are used without a game
    Random& random = Game::exists() ? *Game::current().devices().random : alone;
    const std::uint64_t upper = random.Next(), number = upper << 32 | random.Next();
    return static_cast<std::int64_t>(
        static_cast<unsigned __int128>(number) * static_cast<std::uint64_t>(end) >> 64);
}

}  // namespace PjSystem
