// The bonus game of a machine: the server draws how it ends before the player sees it begin.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/rules/BonusGames.h"
#include "engine/Random.h"
#include "server/Record.h"

namespace server {

class BonusGame {
public:
    using Names = std::vector<std::string>;  // score names, in the order in which the picks reveal them

    // From the "miniGame" of a machine's record; throws an ArgumentError that names what is wrong with it.
    BonusGame(const Fields& record, const std::string& machine);

    Names Draw(engine::Random& random) const;
    std::int64_t Win(const Names& results, std::int64_t bet) const {
        return rules::BonusWin(rules_, results, bet);
    }

private:
    rules::BonusRules rules_;
    Fields param_;
    Names (*draw_)(const rules::BonusRules&, const Fields& param, engine::Random&) = nullptr;
};

}  // namespace server
