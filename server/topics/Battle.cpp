// Battles with bosses, in missions that ask for fallen ones. A boss waits behind reels of its own, which cost
// and pay nothing; from its coming on every spin strikes it, until it has fallen or runs away. It stays with
// the stage and the machine, so a player who leaves finds it again.
#include <algorithm>

#include "core/JsonText.h"
#include "core/rules/Battles.h"
#include "core/rules/Missions.h"
#include "server/Calendar.h"
#include "server/Wallet.h"
#include "server/play/Mission.h"
#include "server/play/Residents.h"

namespace server {
namespace {

using rules::MissionType;

// WaitForBoss asks for these reels until the boss has come, Fight tells their spins from strikes
// by this name, and Summon deals new results under it.
constexpr const char* COME_BOSS = "COME_BOSS";
constexpr std::size_t BOSS_RESULTS = 15;

// One row of the battle table, for an account, a stage and a machine. Handlers load it whole,
// change it and save it whole.
struct Battle {
    // Load compares it with the round of now; a saved battle of another round is dropped together
    // with its levels and isAuto.
    std::int64_t round = 0;  // of the event
    JsonValue boss = {};     // as clients know it, see src/data/battle/CurrentBossStatusParam.h
    // DrawBoss sets it back to false for each new boss, and Fight turns it on when a spin brings
    // the boss.
    bool isHere = false;
    bool isAuto = false;                    // every spin that waits for a boss summons one
    std::string attack = {}, collect = {};  // the levels that the player pays for

    std::int64_t Of(const char* key) const { return Fields(boss).Int(key); }
    // Const because it changes the record behind boss and not the member itself. Strike and
    // DescribeRival rely on that, as they get a const Battle.
    void Set(const char* key, JsonValue value) const { boss.entries()->Put(key, std::move(value)); }
};

// ---- The stage

Fields MissionRow(Call& call, const Play& play) {
    if (play.stage.empty()) return {};
    const Fields stage = FindStage(call.world.data, play.stage);
    const auto& missions = stage.Items("missions");
    const auto index = static_cast<std::size_t>(play.mission);
    // A mission number beyond the list gives empty Fields instead of reading past the end: with 3
    // missions, index 3 finds none. A negative number becomes huge by the cast and finds none
    // either.
    return index < missions.size() ? Fields(missions[index]).Inner("mission") : Fields();
}

// Looks at the mission that the play is in at the moment of the call, so the answer can change
// while the stage and the machine stay the same.
bool Asks(Call& call, const Play& play, MissionType type) {
    return static_cast<MissionType>(MissionRow(call, play).Int("type")) == type;
}

// Where the player learns to attack with all strength, that costs nothing.
bool IsTutorial(Call& call, const Play& play) {
    return FindStage(call.world.data, play.stage).Text("tutoParam") == "TUTO_SCALE_ATTACK";
}

std::string EventOf(Call& call, const Play& play) {
    return play.stage.empty() ? "" : FindStage(call.world.data, play.stage).Text("eventID");
}

// Without a round the number is 0, which is stored and compared like that of a real round.
std::int64_t RoundOf(Call& call, const Play& play) {
    const auto round = FindRound(call.world.data, EventOf(call, play), call.now);
    return round ? round->number : 0;
}

// The event's item: attacks break it loose, and bosses leave it.
std::string ItemOf(Call& call, const std::string& event) {
    return call.world.data.Find("stageEvent/stageEventData", "eventID", event).Text("itemID");
}

// ---- Bosses

std::int64_t Within(const Fields& row, const char* least, const char* most, std::int64_t part,
                    std::int64_t whole) {
    // A table whose maximum lies below its minimum counts as having no range: the result is then
    // the minimum.
    const std::int64_t low = row.Int(least), high = std::max(row.Int(most), low);
    // Goes up in a straight line, rounded down by the integer division: from 100 to 200, part 1 of
    // 3 gives 100 + 100 * 1 / 3 = 133. A boss with a single level asks for part 0 of 0; the
    // divisor of at least 1 then leaves the minimum.
    return low + (high - low) * part / std::max<std::int64_t>(whole, 1);
}

// Lets the boss stand for a resident whose puzzle pieces can be won. Now and then it stands for nobody: the
// client makes up a name and a face.
void DescribeRival(Call& call, const Battle& battle) {
    constexpr std::int32_t NOBODY_OF = 6;
    const bool isOrdered = !call.world.nextBoss.id.empty();
    // Set before the returns below, so a boss that stands for nobody has its pieces too. Range
    // leaves out its upper bound: 1 to 8 for a drawn boss.
    battle.Set("puzzleNum", isOrdered ? 1 : call.world.random.Range(1, 9));
    // One value of six, 0, means nobody. An ordered boss skips this draw and goes on to a
    // resident.
    if (!isOrdered && call.world.random.Range(0, NOBODY_OF) == 0) return;
    const auto& residents = ResidentsOf(call.world);
    const auto count = static_cast<std::int32_t>(residents.size());
    const auto& resident = residents[static_cast<std::size_t>(call.world.random.Range(0, count))];
    const auto rival = call.world.accounts.Find(resident.account);
    // If the resident's account is not found, the boss stays without a name, just like one that
    // stands for nobody.
    if (!rival) return;
    battle.Set("facebookID", rival->socialID);
    battle.Set("name", rival->name);
    battle.Set("searchID", rival->searchID);
}

// Draws one of the event's bosses that come to this machine, unless a test has asked for one.
Fields DrawRow(Call& call, const Play& play) {
    const std::string& ordered = call.world.nextBoss.id;
    // An ordered boss comes whatever its item, machine or weight; the filters below do not apply
    // to it.
    if (!ordered.empty()) return call.world.data.Find("battle/bossData", "bossID", ordered);
    // Each row is kept with the sum of the weights up to and including its own.
    std::vector<std::pair<std::int32_t, Fields>> rows;
    std::int32_t total = 0;
    const std::string item = ItemOf(call, EventOf(call, play));
    for (const Fields& row : call.world.data.Rows("battle/bossData")) {
        // Bosses belong to an event through the item they leave, not through the event's id.
        if (row.Text("rewardItemID") != item) continue;
        // A row without a machine fits all of them.
        if (!row.Text("slotID").empty() && row.Text("slotID") != play.slot) continue;
        total += static_cast<std::int32_t>(row.Int("weight"));
        rows.emplace_back(total, row);
    }
    // Must come before the draw: with no fitting row there would be nothing to draw from, and the
    // search below would have no entry to return.
    if (total <= 0) throw engine::ArgumentError("no boss comes to " + play.slot);
    const std::int32_t drawn = call.world.random.Range(0, total);
    // Weights 3, 0 and 2 give the sums 3, 3 and 5: a draw of 0 to 2 takes the first row, 3 or 4
    // the third, and the row of weight 0 is passed over. The last sum is the total itself, so an
    // entry is found for every draw.
    return std::ranges::find_if(rows, [&](const auto& entry) { return drawn < entry.first; })->second;
}

// The stronger a boss, the more it leaves. One that was summoned leaves twice as much.
void DrawBoss(Call& call, const Play& play, Battle& battle, bool isSummoned) {
    constexpr std::int32_t RIVAL = 6;
    const Fields row = DrawRow(call, play);
    engine::Random& random = call.world.random;
    const std::int64_t levels = std::max<std::int64_t>(row.Int("maxLevel"), 1);
    const std::int64_t level = random.Range(1, static_cast<std::int32_t>(levels) + 1);
    // Level 1 has the least HP and the highest level the most. With 1000 to 5000 HP and 5 levels,
    // level 2 has 1000 + 4000 * 1 / 4 = 2000.
    const std::int64_t hp = Within(row, "HPMin", "HPMax", level - 1, levels - 1);
    // May be negative if the table has the two the wrong way round; the limit below then takes no
    // extra spins. Otherwise both ends can be drawn: 10 to 15 gives 10 plus 0 to 5.
    const std::int64_t spins = row.Int("spinCountMax") - row.Int("spinCountMin");
    // The new boss has to be brought by the waiting reels first, also when the one before was
    // already here.
    battle.isHere = false;
    // A new record takes the place of the old one instead of changing it, because Fight has just
    // handed the old one to spin.goneBoss for the answer.
    battle.boss = Record({
        {"bossID", row.Text("bossID")},
        {"level", level},
        {"maxHP", hp},
        {"hp", hp},
        {"rewardNum",
         Within(row, "rewardNumMin", "rewardNumMax", level - 1, levels - 1) * (isSummoned ? 2 : 1)},
        {"spinLimit", row.Int("spinCountMin") +
                          random.Range(0, static_cast<std::int32_t>(std::max<std::int64_t>(spins, 0)) + 1)},
        {"spinCount", 0},
        {"puzzleGroupID", row.Text("puzzleGroupID")},
        {"isReroll", isSummoned},
        {"grade", row.Int("grade")},
    });
    // Replaces just the HP and the number of spins. The level and the reward stay as drawn above.
    if (const OrderedBoss& ordered = call.world.nextBoss; !ordered.id.empty()) {
        battle.Set("maxHP", ordered.hp);
        battle.Set("hp", ordered.hp);
        battle.Set("spinLimit", ordered.spins);
    }
    if (row.Int("grade") == RIVAL) DescribeRival(call, battle);
}

// ---- What is remembered

std::optional<Battle> Find(Call& call, const Play& play) {
    auto row = call.world.database.Query(
        R"(SELECT round, boss, is_here, is_auto, attack, collect FROM battle
           WHERE account = ? AND stage = ? AND slot = ?)",
        call.account.id, play.stage, play.slot);
    if (!row.Next()) return std::nullopt;
    // Columns are read by their position in the SELECT above, so both have to change together.
    return Battle{row.Int(0),      PjSystem::ReadJson(row.Text(1)).value(),
                  row.Int(2) != 0, row.Int(3) != 0,
                  row.Text(4),     row.Text(5)};
}

// Replaces the whole row. Callers therefore start from Load, or the levels, the round and isAuto
// of the saved battle would be lost.
void Save(Call& call, const Play& play, const Battle& battle) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO battle (account, stage, slot, round, boss, is_here, is_auto, attack,
           collect) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?))",
        call.account.id, play.stage, play.slot, battle.round, PjSystem::WriteJson(battle.boss),
        std::int64_t{battle.isHere}, std::int64_t{battle.isAuto}, battle.attack, battle.collect);
}

// The next round of an event begins with a boss of its own.
Battle Load(Call& call, const Play& play) {
    const std::int64_t round = RoundOf(call, play);
    if (auto known = Find(call, play); known && known->round == round) return *known;
    // Nothing is written here: a boss drawn for a new round lasts only if the caller saves the
    // battle.
    Battle battle{.round = round};
    if (Asks(call, play, MissionType::DESTROY_BOSS))
        DrawBoss(call, play, battle, false);
    else
        battle.boss = Record();
    return battle;
}

// ---- Spins

const char* WaitForBoss(Call& call, const Play& play) {
    // No name means that this topic wants no special reels for the next spin.
    if (!Asks(call, play, MissionType::DESTROY_BOSS)) return nullptr;
    // Uses Find, not Load, so that merely asking for the reels draws no boss. No saved battle, or
    // one of an earlier round, counts as a boss that has not come.
    const auto battle = Find(call, play);
    const bool isHere = battle && battle->isHere && battle->round == RoundOf(call, play);
    return isHere ? nullptr : COME_BOSS;
}

// Cards add up and do not multiply: owned cards of 20 and 30 make 100 + 20 + 30 = 150 percent.
std::int64_t CardPercent(Call& call, const std::string& event) {
    std::int64_t percent = 100;
    for (const Fields& row : call.world.data.Rows("stageEvent/stageEventSpecialCard")) {
        if (row.Text("eventID") == event && OwnsCard(call, row.Text("cardID"))) percent += row.Int("num");
    }
    return percent;
}

// The factor of a level of attack or collecting; 1 without a level, or if the table has lost it.
std::int64_t ScaleOf(const Fields& level) {
    return level ? level.Int("scale") : 1;
}

std::int32_t DamageOf(Call& call, const PlayedSpin& spin, const std::string& event, std::int64_t scale) {
    const Fields symbol = call.world.data.Find("Item/ItemSymbolData", "itemID", ItemOf(call, event));
    // Free spins have a factor of their own: with a baseScale of 2 and a freeSpinScale of 5, three
    // symbols are worth 6 items in a paid spin and 30 in a free one.
    const std::int64_t worth = symbol.Int("baseScale") * (spin.isFree ? symbol.Int("freeSpinScale") : 1);
    const std::int64_t items = spin.machine.CountSymbols(spin.grid, symbol.Text("symbolID")) * worth;
    return rules::Damage(items, scale, CardPercent(call, event));
}

void Strike(Call& call, const Play& play, const Battle& battle, PlayedSpin& spin) {
    const std::string event = EventOf(call, play);
    const Fields level = call.world.data.Find("battle/scaleAttackData", "scaleAttackID", battle.attack);
    // Free spins and the tutorial strike with the chosen level's full factor, but are not charged
    // for it.
    const bool isPaid = !battle.attack.empty() && !spin.isFree && !IsTutorial(call, play);
    // Only noted with the spin here; the account's gems are not touched in this method.
    if (isPaid) spin.gems += level.Int("gem");

    const std::int32_t damage = DamageOf(call, spin, event, ScaleOf(level));
    // Stopping at 0 is what lets the defeat be tested with == 0 below.
    battle.Set("hp", std::max<std::int64_t>(battle.Of("hp") - damage, 0));
    battle.Set("spinCount", battle.Of("spinCount") + 1);
    spin.defeatsBoss = battle.Of("hp") == 0;
    // The whole damage counts, even beyond what the boss had left: with 50 HP, a damage of 80 and
    // a reward of 10, the player gets 90 items.
    spin.items = damage + (spin.defeatsBoss ? battle.Of("rewardNum") : 0);
    Credit(call, ITEM, ItemOf(call, event), spin.items);
}

// For missions that ask for symbols which are worth an item: the player gets the items, and the mission
// counts as many.
void Collect(Call& call, const Play& play, PlayedSpin& spin) {
    const auto& symbols = MissionRow(call, play).Inner("param").Items("symbols");
    // The first symbol of the mission decides which item is collected and what it is worth; the
    // count below takes in all the symbols.
    const Fields item = symbols.empty()
                            ? Fields()
                            : call.world.data.Find("Item/ItemSymbolData", "symbolID", symbols.front().text());
    // A mission without symbols, or with one that is worth no item, ends here before anything is
    // charged or credited.
    if (!item) return;

    // Just the collecting level is needed, so without a saved battle the spin counts as one
    // without a level.
    const Battle known = Find(call, play).value_or(Battle());
    const Fields level = call.world.data.Find("Item/scaleCollectData", "scaleCollectID", known.collect);
    if (!known.collect.empty() && !spin.isFree && !IsTutorial(call, play)) spin.gems += level.Int("gem");
    std::int64_t count = 0;
    for (const JsonValue& symbol : symbols) count += spin.machine.CountSymbols(spin.grid, symbol.text());
    const std::int64_t worth = item.Int("baseScale") * (spin.isFree ? item.Int("freeSpinScale") : 1);
    // Cards raise the amount first, then the level multiplies the result.
    spin.collected = rules::WithCards(count * worth, CardPercent(call, EventOf(call, play))) * ScaleOf(level);
    spin.items = *spin.collected;
    Credit(call, ITEM, item.Text("itemID"), spin.items);
}

// Runs for each settled spin. Symbol missions collect and need no boss; boss missions either wait
// for one or strike it, and save the outcome for TellBoss and the next spin.
void Fight(Call& call, Play& play, PlayedSpin& spin) {
    if (Asks(call, play, MissionType::SYMBOL)) return Collect(call, play, spin);
    if (!Asks(call, play, MissionType::DESTROY_BOSS)) return;
    Battle battle = Load(call, play);
    if (spin.reels == COME_BOSS) {
        // A spin on the waiting reels neither strikes nor counts towards the spin limit, even if
        // it brings the boss.
        battle.isHere = spin.machine.BringsBoss(spin.result.Inner("counters").Int("BOSS"));
    } else {
        Strike(call, play, battle, spin);
        // Tested after Strike has counted this spin: with a limit of 10, a boss that survives the
        // tenth strike runs away at once.
        if (spin.defeatsBoss || battle.Of("spinCount") >= battle.Of("spinLimit")) {
            // Has to be kept before DrawBoss puts the next one in its place.
            spin.goneBoss = battle.boss;
            DrawBoss(call, play, battle, false);
        }
    }
    Save(call, play, battle);
}

// ---- Answers

void StartBattle(Call& call, Play& play, JsonValue& answer) {
    if (play.stage.empty()) return;
    Battle battle = Load(call, play);
    const Fields inherited = Fields(answer).Inner("inheritSlotPlayParams");
    // With inherited parameters the player goes on with the saved levels, and the answer says
    // which. Without them the play begins with no level, so no spin is charged for a forgotten
    // choice.
    if (inherited) {
        inherited.record().entries()->Put("scaleAttackID", battle.attack);
        inherited.record().entries()->Put("scaleCollectID", battle.collect);
    } else {
        battle.attack.clear();
        battle.collect.clear();
    }
    if (Asks(call, play, MissionType::DESTROY_BOSS)) {
        answer.entries()->Put("bossStatus", battle.boss);
        answer.entries()->Put("autoSummon", battle.isAuto ? 1 : 0);
    }
    // Keeps a boss that Load may just have drawn; otherwise the first spin could meet another one
    // than the client was told of.
    Save(call, play, battle);
}

void TellBoss(Call& call, Play& play, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    if (!Asks(call, play, MissionType::DESTROY_BOSS)) return;
    // Fight has already saved, so this is the boss after all the spins, possibly a newly drawn
    // one.
    const Battle battle = Load(call, play);
    answer.entries()->Put("bossStatus", battle.boss);
    const JsonValue history = Fields(answer).Inner("history").record();
    for (const PlayedSpin& spin : spins) {
        if (spin.goneBoss.IsNone()) continue;
        // Only a fallen boss is reported as such; the new one is announced below also when the old
        // one ran away.
        if (spin.defeatsBoss) history.entries()->Put("bossReset", spin.goneBoss);
        history.entries()->Put("newBoss", battle.boss);
    }
}

// ---- How hard the player strikes, how quickly items are collected. Each spin pays for it, not the choice

JsonValue ChangeAttack(Call& call) {
    const Play play = OpenPlay(call);
    const std::string& level = call.param.Text("scaleAttackID");
    Battle battle = Load(call, play);
    // An empty id is a valid choice and turns the stronger attack off.
    const bool isKnown =
        level.empty() || call.world.data.Find("battle/scaleAttackData", "scaleAttackID", level);
    if (isKnown) battle.attack = level;
    Save(call, play, battle);
    // An unknown level is not refused, unlike in ChangeCollect: the old one stays, and the client
    // learns of it through isSuccess and the id sent back.
    return Record({
        {"scaleAttackID", battle.attack},
        {"isSuccess", isKnown},
        {"balance", BalanceRecord(call.account)},
    });
}

JsonValue ChangeCollect(Call& call) {
    const Play play = OpenPlay(call);
    const std::string& level = call.param.Text("scaleCollectID");
    if (!level.empty() && !call.world.data.Find("Item/scaleCollectData", "scaleCollectID", level))
        throw Refusal{ErrorCode::InvalidRequest};
    Battle battle = Load(call, play);
    battle.collect = level;
    Save(call, play, battle);
    return Record();
}

// ---- Summoning

// The boss of before runs away, and the new one comes with the next spin.
JsonValue Summon(Call& call, Play& play, Battle& battle, bool isFree) {
    // Comes before the payment, so a request in the wrong mission costs nothing.
    if (!Asks(call, play, MissionType::DESTROY_BOSS)) throw Refusal{ErrorCode::InvalidRequest};
    // Nobody pays for a boss that does not count any more.
    const bool isOver = !IsOpen(call.world.data, EventOf(call, play), call.now);
    // The order matters, since PayGems takes the gems: a free summons does not reach it, and
    // neither does one for an event that is over.
    if (!isFree && (isOver || !PayGems(call.account, call.world.data.Parameter("REROLL_BOSS_GEMS"))))
        throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};  // the client tells the player
    DrawBoss(call, play, battle, true);
    // Results that were dealt for the boss of before are dropped before new ones are dealt.
    play.bossResults.clear();
    const JsonValue results =
        Deal(call, FindMachine(call.world.data, play.slot), play, COME_BOSS, BOSS_RESULTS);
    // The play and the battle are stored apart, so both have to be saved, or the dealt results and
    // the boss would not match.
    SavePlay(call, play);
    Save(call, play, battle);
    return Record({
        {"addedResults", Record({{"spinResults", Record({{COME_BOSS, Record({{"results", results}})}})}})},
        {"bossStatus", battle.boss},
        {"freeChips", call.account.freeChips},
        {"purchasedChips", call.account.purchasedChips},
        {"number", play.number},
    });
}

JsonValue SummonOnce(Call& call) {
    Play play = OpenPlay(call);
    Battle battle = Load(call, play);
    return Summon(call, play, battle, false);
}

// Summoning costs nothing during free spins.
JsonValue SummonWithSpin(Call& call) {
    Play play = OpenPlay(call);
    Battle battle = Load(call, play);
    // The flag can only be turned on here: a request without "enable" leaves it as it was, and
    // StopSummoning turns it off.
    battle.isAuto = battle.isAuto || call.param.Bool("enable");
    return Summon(call, play, battle, play.freeSpins > 0);
}

JsonValue StopSummoning(Call& call) {
    const Play play = OpenPlay(call);
    Battle battle = Load(call, play);
    battle.isAuto = false;
    Save(call, play, battle);
    return Record();
}

JsonValue GetBossStatus(Call& call) {
    return Record({{"boss", Load(call, OpenPlay(call)).boss}});
}

}  // namespace

// Besides its requests, the topic hooks into a play: StartBattle prepares the battle, WaitForBoss
// picks the reels, Fight settles each spin, and TellBoss reports what Fight left in the spins and
// in the table.
Topic BattleTopic() {
    using enum Operation::Is;
    return {
        {
            {63, "UPDATE_SCALE_ATTACK", ChangeAttack},
            {67, "UPDATE_SCALE_COLLECT", ChangeCollect, Transaction},
            {73, "REROLL_BOSS", SummonOnce, Transaction},
            {77, "GET_BOSS_STATUS", GetBossStatus},
            {88, "REROLL_BOSS_WITH_FLAG", SummonWithSpin, Transaction},
            {89, "DISABLE_AUTO_SUMMON", StopSummoning, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS battle (account INTEGER REFERENCES account, stage TEXT, slot TEXT,
            round INTEGER, boss TEXT, is_here INTEGER, is_auto INTEGER, attack TEXT, collect TEXT,
            PRIMARY KEY (account, stage, slot)) WITHOUT ROWID)"},
        {.start = StartBattle, .reels = WaitForBoss, .spin = Fight, .update = TellBoss},
    };
}

}  // namespace server
