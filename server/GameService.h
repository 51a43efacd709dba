// Answers the calls of the game's clients: one after another, each in a transaction of its own.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ServerSettings.h"
#include "server/AssetBucket.h"
#include "server/Envelope.h"
#include "server/Faults.h"
#include "server/Operation.h"

namespace server {

struct GameOptions {
    PjSystem::ServerSettings settings;
    std::filesystem::path data = "server/data";      // the master-data tables
    std::filesystem::path assets = "server/assets";  // what clients download
    std::filesystem::path storage;                   // the file that remembers the players
    std::function<std::int64_t()> clock;             // Unix milliseconds; asked by the server's own threads
    std::optional<std::int32_t> seed;                // for the luck of the game
    bool allowsDebug = false;                        // answers debug operations
    std::vector<Topic> topics = AllTopics();
};

// All members can be called from any thread.
class GameService {
public:
    struct Reply {
        std::int32_t status = 200;
        std::string body = {};
        bool isCut = false;  // the connection breaks in place of an answer
    };

    GameService(GameOptions options, std::string address);

    // Answers a posted form.
    Reply Post(std::string_view form);
    // Answers for a master-data table, such as "game/gameParam".
    Reply Get(const std::string& table);
    // Answers for a downloaded asset, such as "Sound/BGM/BGM_EVENT01.yaml", or for the catalogue of all.
    Reply GetAsset(const std::string& file);
    // The news that players who have come far are told now, in English.
    std::string News();
    // Ends all waiting, so that the server can stop.
    void Stop();

    // Lets calls of an operation fail, see Faults.h. Throws an ArgumentError for unknown names.
    void Fail(const std::string& operation, std::string_view kind, std::int32_t every = 0);
    // Results to deal before any others: a JSON list.
    void DealSpins(std::string results);
    // Every boss that is drawn from now on is this one. A rival has a single piece, which the player always
    // wins.
    void SendBoss(OrderedBoss boss);
    // Opens a machine to all players, however far they have come.
    void OpenMachine(const std::string& slot);
    void Announce(std::string notice);
    // During that term every call is refused.
    void AnnounceMaintenance(Term term);

    // Changes what the player who was served last owns: "stage" and the other keys of SetOwned() in
    // topics/Debug.h. The client hears of it with the next record of the player. Throws an ArgumentError for
    // anything else.
    void Set(const std::string& key, std::int64_t value);

    // The wallets of the player who was served last, as one line of JSON.
    std::string User();
    // The client reports of a request code as JSON, the oldest first.
    std::vector<std::string> Logs(std::int32_t code);

private:
    using Lock = std::unique_lock<std::mutex>;

    void AddOperation(const Operation& operation);
    Reply Answer(Envelope& envelope, Lock& lock);
    Account Identify(Envelope& envelope);
    const Operation& FindOperation(std::int32_t code) const;
    std::optional<Reply> ApplyFault(const Fault& fault, Lock& lock);
    std::optional<Reply> FailFile(const std::string& bucket);
    JsonValue Run(const Operation& operation, const Fields& param, const Envelope& envelope,
                  const Account& identified);
    JsonValue RunAll(const Envelope& envelope, const Account& account);
    std::string RunOnce(const Operation& operation, const Fields& param, const Envelope& envelope,
                        const Account& account);

    const GameOptions options_;
    std::mutex mutex_;
    std::condition_variable stopped_;
    bool isStopped_ = false;

    Database database_;
    Accounts accounts_;
    Bucket bucket_;
    AssetBucket assets_;
    MasterData data_;
    engine::Random random_;
    World world_;
    std::map<std::int32_t, Operation> operations_;
    Faults faults_;
    std::int64_t lastPlayer_ = 0;
};

}  // namespace server
