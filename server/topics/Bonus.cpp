// Bonus games that a spin can win. How one ends is drawn with the spin, waits with it in the play, and is
// paid when the spin is settled.
#include "core/Numbers.h"
#include "server/play/Play.h"

namespace server {
namespace {

constexpr const char* RESULTS = "bonus";  // the score names, in the spin's own record

void DrawBonus(Call& call, Play& play, JsonValue& result) {
    const Fields spin(result);
    const std::int64_t symbols = spin.Inner("counters").Int("BONUS");
    if (symbols == 0 || spin.Has(RESULTS)) return;
    const Machine machine = FindMachine(call.world.data, play.slot);
    const BonusGame* const game = machine.WonBonus(symbols);
    if (!game) return;
    const BonusGame::Names names = game->Draw(call.world.random);
    result.entries()->Put(RESULTS, List({names.begin(), names.end()}));
}

JsonValue ResultsOf(const std::vector<JsonValue>& spins) {
    std::vector<JsonValue> games;
    for (const JsonValue& spin : spins) {
        if (Fields(spin).Has(RESULTS))
            games.push_back(Record({{"results", List(Fields(spin).Items(RESULTS))}}));
    }
    return List(std::move(games));
}

// Names the bonus results of all spins that the player has not reported, also when the play was interrupted.
void NameAll(Call&, Play& play, JsonValue& answer) {
    Fields(answer).Inner("results").record().entries()->Put("bonusResults", ResultsOf(play.normalResults));
}

void NameNew(Call&, Play&, const std::vector<PlayedSpin>&, JsonValue& answer) {
    const Fields added = Fields(answer).Inner("addedResults");
    const Fields dealt = added.Inner("spinResults").Inner("DEFAULT");
    added.record().entries()->Put("bonusResults", ResultsOf(dealt.Items("results")));
}

void PayBonus(Call&, Play&, PlayedSpin& spin) {
    spin.bonusWin = BonusWin(spin.machine, spin.result, spin.bet);
    if (spin.bonusWin) spin.win = PjSystem::SaturatedSum(spin.win, *spin.bonusWin);
}

}  // namespace

std::optional<std::int64_t> BonusWin(const Machine& machine, const Fields& result, const Bet& bet) {
    const BonusGame* const game = machine.WonBonus(result.Inner("counters").Int("BONUS"));
    if (!game || !result.Has(RESULTS)) return std::nullopt;
    BonusGame::Names names;
    for (const JsonValue& name : result.Items(RESULTS)) names.push_back(name.text());
    return game->Win(names, bet.price);
}

Topic BonusTopic() {
    return {{}, {}, {.start = NameAll, .dealt = DrawBonus, .spin = PayBonus, .update = NameNew}};
}

}  // namespace server
