/*
 * Turns the query text of a web address into a GameURLParam, where enableGuest is false unless its
 * value is exactly "1".
 */
#include "net/GameURL.h"

#include <ranges>

namespace Kd521 {

GameURLParam GameURLParam::FromQuery(std::string_view query) {
    GameURLParam param;
    param.set_enableGuest(false);
    for (const auto part : std::views::split(query, '&')) {
        const std::string_view piece(part.begin(), part.end());
        const auto equals = piece.find('=');
        if (equals == std::string_view::npos) continue;
        const std::string_view key = piece.substr(0, equals);
        // The value stops at a second equals sign: "a=b=c" gives "b". Without one, substr cuts the
        // oversized count to the text.
        const std::string_view value = piece.substr(equals + 1, piece.find('=', equals + 1) - equals - 1);
        if (key == "enableGuest")
            param.set_enableGuest(value == "1");
        else
            param.Add(key, value);
    }
    return param;
}

}  // namespace Kd521
