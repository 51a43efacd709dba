// What the game server can be asked. Each subject of the game has a file in server/topics/ with its
// operations.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/Random.h"
#include "server/Account.h"
#include "server/Database.h"
#include "server/MasterData.h"
#include "server/Record.h"
#include "server/Refusal.h"

namespace server {

// A span of time in Unix milliseconds; an end of 0 is open.
struct Term {
    std::int64_t start = 0;
    std::int64_t end = 0;
};

struct Call;

// Gives the result, or throws a Refusal.
using Handler = JsonValue (*)(Call&);

struct Operation {
    // Who may ask: players who are logged in, everybody, or a developer while debug operations are switched
    // on.
    enum class For { Players, Everybody, Developers };
    // Whether a call carries a transaction id, by which a repeated one gets the first answer again.
    enum class Is { Plain, Transaction };

    std::int32_t code;
    std::string name;
    Handler handler;
    Is is = Is::Plain;
    For whom = For::Players;
};

struct Play;        // server/play/Play.h
struct PlayedSpin;  // the same
struct Resident;    // server/play/Residents.h

struct Topic {
    std::vector<Operation> operations;
    std::vector<std::string> tables = {};  // SQL that creates its tables when they are missing

    // What a feature adds to the answers that many share. Each hook writes its own keys only. They run in the
    // order of AllTopics(), within the transaction of the call; wallets, "user" and the play are written
    // after them, as they left them.
    struct Hooks {
        void (*user)(Call&, JsonValue& user) = nullptr;
        // At the first login of a day.
        void (*newDay)(Call&, JsonValue& login) = nullptr;
        // Before gifts are listed: adds what is due by now.
        void (*due)(Call&) = nullptr;
        void (*login)(Call&, JsonValue& login) = nullptr;
        // When the lobby has shown what greets the player.
        void (*arrived)(Call&) = nullptr;

        void (*start)(Call&, Play&, JsonValue& answer) = nullptr;
        // Draws what belongs to a new spin.
        void (*dealt)(Call&, Play&, JsonValue& result) = nullptr;
        // The reels of the next spin if they are not the usual ones: such a spin costs and pays nothing.
        const char* (*reels)(Call&, const Play&) = nullptr;
        // May add to the spin's win, and to the gems that it costs.
        void (*spin)(Call&, Play&, PlayedSpin&) = nullptr;
        // Counts the spins of a report.
        void (*count)(Call&, Play&, const std::vector<PlayedSpin>&) = nullptr;
        // Adds to the answer. The last report of a program that was killed comes with the next login and gets
        // none: so whatever is told only once belongs here, and waits for somebody who hears it.
        void (*update)(Call&, Play&, const std::vector<PlayedSpin>&, JsonValue& answer) = nullptr;
        void (*end)(Call&, Play&, JsonValue& answer) = nullptr;
    } hooks = {};
};

// A boss as a test asks for it.
struct OrderedBoss {
    std::string id = {};  // of a row of battle/bossData; empty for whatever chance brings
    std::int64_t hp = 0;
    std::int64_t spins = 0;  // after which it runs away
};

// What all operations share. One call at a time works with it.
struct World {
    Database& database;
    Accounts& accounts;
    MasterData& data;
    engine::Random& random;           // for the luck of the game; keys and tokens never come from it
    std::string address;              // "http://127.0.0.1:8888"
    std::string notice;               // shown to every player; empty for none
    Term maintenance;                 // the next one, or the one that is running
    std::string nextSpins;            // results to deal before any others, a JSON list
    std::vector<Topic::Hooks> hooks;  // of all topics, in their order
    // Ask ResidentsOf() for them.
    std::shared_ptr<std::vector<Resident>> residents = nullptr;
    OrderedBoss nextBoss = {};                // every boss that is drawn, if a test has ordered one
    std::set<std::string> openMachines = {};  // that a test has opened to everybody
};

struct Call {
    World& world;
    std::int32_t code;
    std::int64_t now;  // Unix milliseconds
    Fields param;
    Fields credentials;  // social and guest tokens
    Account account;     // who asks; changes are stored with the answer
};

// Runs one hook of every topic that has it, such as &Topic::Hooks::user.
template <class... Params>
void RunHooks(Call& call, void (*Topic::Hooks::*hook)(Call&, Params...),
              std::type_identity_t<Params>... args) {
    for (const Topic::Hooks& topic : call.world.hooks) {
        if (topic.*hook) (topic.*hook)(call, args...);
    }
}

// Runs a step that may fail, such as over a slip in a table: then all that it did is undone, the log tells
// why, and the answer is false.
bool RunApart(Call& call, const std::function<void()>& step);

// Runs the hooks of a player's visit, each with RunApart(): the fault of one topic keeps nobody out.
template <class... Params>
void RunHooksApart(Call& call, void (*Topic::Hooks::*hook)(Call&, Params...),
                   std::type_identity_t<Params>... args) {
    for (const Topic::Hooks& topic : call.world.hooks) {
        if (topic.*hook) RunApart(call, [&] { (topic.*hook)(call, args...); });
    }
}

// Runs a hook of a play with RunApart(), as in {.update = Apart<RankHats>}: nobody stops playing over a slip
// in the prizes for hats.
template <auto HOOK>
void Apart(Call& call, Play& play, auto&... rest) {
    RunApart(call, [&] { HOOK(call, play, rest...); });
}

// Rows as the tables have them under "rewards": "id", "category", "num".
using RewardItems = std::vector<JsonValue>;

// The one way to give something: chips, gems, VIP points, items, cards.
void Credit(Call& call, const RewardItems& rewards);
void Credit(Call& call, std::int64_t category, const std::string& id, std::int64_t count);
// Credits what a gift brings: its chips grow with the player's VIP rank.
void CreditGift(Call& call, std::int64_t category, const std::string& id, std::int64_t count);

// Where gifts come from, as clients number it: "senderType".
constexpr std::int64_t FROM_PLAYER = 1, FROM_GAME = 2, FROM_POST = 3, FROM_OWN_POST = 4, FROM_RANKING = 5,
                       FROM_RANKING_WITHOUT_CHIPS = 6;

// Something to be collected: in the gift box for thirty days, a card for ever, or announced by the lobby.
void AddGift(Call& call, std::int64_t account, const JsonValue& gift);
// Puts a gift from the game itself into the player's gift box. The message tells what for.
void GiveByGame(Call& call, std::int64_t category, const std::string& id, std::int64_t count,
                const std::string& message);
// Puts a card into the gift box, unless the player has it already.
void GiveCard(Call& call, const std::string& card, std::int64_t count, const std::string& message);
bool OwnsCard(Call& call, const std::string& id);
// Whether the player owns the card or may collect it from the gift box.
bool HasCard(Call& call, const std::string& card);

// All topics, in the order in which their hooks run: what changes a spin comes before what counts it. A new
// topic gets its two lines in Operation.cpp.
std::vector<Topic> AllTopics();

}  // namespace server
