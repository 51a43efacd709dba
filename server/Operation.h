// What the game server can be asked. Each subject of the game has a file in server/topics/ with its
// operations.
#pragma once

#include <cstdint>
#include <string>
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

// What all operations share. One call at a time works with it.
struct World {
    Database& database;
    Accounts& accounts;
    MasterData& data;
    engine::Random& random;  // for the luck of the game; keys and tokens never come from it
    std::string address;     // "http://127.0.0.1:8888"
    std::string notice;      // shown to every player; empty for none
    Term maintenance;        // the next one, or the one that is running
    std::string next_spins;  // results to deal before any others, a JSON list
};

struct Call {
    World& world;
    std::int32_t code;
    std::int64_t now;  // Unix milliseconds
    Fields param;
    Fields credentials;  // social and guest tokens
    Account account;     // who asks; changes are stored with the answer
};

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

struct Topic {
    std::vector<Operation> operations;
    std::vector<std::string> tables = {};  // SQL that creates its tables when they are missing
};

// All of them; a new topic gets its line here and in Operation.cpp.
std::vector<Topic> AllTopics();

Topic AccountTopic();
Topic ClientLogTopic();
Topic DebugTopic();
Topic FlagTopic();
Topic LobbyTopic();
Topic MasterDataTopic();
Topic NoticeTopic();
Topic PlayTopic();
Topic SettingsTopic();

}  // namespace server
