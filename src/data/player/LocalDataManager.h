// What the device remembers: who plays here, what the server is still to be told, and the master data that it
// has loaded before.
//
// Entries of the storage, each enciphered with a key of this device. Accounts and master data are read when
// they are first needed and written by the Save functions. Their records are handed out live: a change counts
// before it is saved.
#pragma once

#include "core/JsonConverter.h"
#include "data/player/UserAccountType.h"
#include "engine/device/Storage.h"

namespace Kd521 {

// A guest's account that was made or opened on this device.
class GuestAccountParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, server)  // its address when the account was opened last
    JSON_FIELD(std::string, token)   // a secret
};

class LocalDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, guestUserToken)      // opens the guest's account; a secret
    JSON_LIST(GuestAccountParam, guestAccounts)  // the one that was opened last comes last
    // Stored as its number.
    UserAccountType::ID accountType() const {
        return SafeGetObjectEnum("accountType", UserAccountType::ID::NULL_);
    }
    void set_accountType(UserAccountType::ID value) { Add("accountType", value); }
    JSON_FIELD(std::int64_t, connectToFacebookInfoLastDisplayTime)  // UTC ticks
    JSON_FIELD(std::string, searchID)  // for reports before a login; nothing in the game writes it
};

// The version of a master-data file; only compared.
class JsonIndexParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, hash)
};

class JsonTextParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, text)
};

class LocalDataManager {
public:
    using JsonIndexes = TypedJsonDictionary<JsonIndexParam>;
    using JsonTexts = TypedJsonDictionary<JsonTextParam>;

    // To be called at start-up. What was read before is forgotten.
    static void Use(Storage& storage, std::string hashKey);

    // --- the account ---
    static LocalDataParam GetLocalDataParam();
    // When the device has no room, the player is told, and saving is tried again until it succeeds.
    static void SaveLocalData();
    // Older tokens are kept, too: a server that does not know the newest one may know one of them.
    static void SetGuestUserToken(const std::string& token, const std::string& server);
    // The tokens in the order in which they are to be tried on that server.
    static std::vector<std::string> GetGuestUserTokens(const std::string& server);
    // The game may run twice on a device. Looks for accounts that the other run has stored, and tells whether
    // one has come since the last time.
    static bool FindGuestAccounts();
    static bool HasLocalGuestUserToken() { return !GetLocalDataParam().guestUserToken().empty(); }
    static bool IsFirstPlay() { return GetLocalDataParam().accountType() == UserAccountType::ID::NULL_; }

    // --- the running play ---
    // How many spins of this play the player has seen, and whether the next one has already shown a bonus
    // game. The next login tells it, and the server settles the spins that were never reported, as the
    // program was killed or nothing came through.
    static void KeepReport(const std::string& playID, std::int32_t spins, bool hasSeenBonusGame);
    static JsonConverter LastReport();  // empty when there was none

    // --- master data by table path ("Json/game/gameParam"); an unknown path gives an empty record ---
    static const JsonIndexes& GetJsonIndexes();
    static JsonIndexParam GetJsonIndexParam(const std::string& name);
    static void SetJsonIndexParam(const std::string& key, const JsonIndexParam& param);
    static void RemoveJsonIndex(const std::string& key);

    static const JsonTexts& GetJsonTextsCache();
    static JsonTextParam GetJsonTextParam(const std::string& name);
    static void SetJsonTextParam(const std::string& key, const JsonTextParam& param);
    static void RemoveJsonText(const std::string& key);

    // Saves both caches so that no old text is taken for a newer one, whenever the game is killed.
    static void SaveJsonCaches();
    static void SaveJsonIndexesCache();
    static bool SaveJsonTextCache();  // false when the texts are not safely stored
    static void ClearJsonTextCache();
};

}  // namespace Kd521
