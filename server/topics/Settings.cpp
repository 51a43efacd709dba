/*
 * Keeps an account's settings as one JSON record in one table row, and finds message texts in the
 * language chosen there. AddSettings writes the first record, SaveConfig replaces it and GetConfig
 * returns it as stored. TextFor goes through LanguageOf to pick its message table. GetConfig
 * refuses an account without a row, while LanguageOf falls back to English.
 */
#include "server/topics/Settings.h"

#include "core/JsonText.h"
#include "core/LangType.h"

namespace server {
namespace {

constexpr std::int64_t ENGLISH = 2, FULL_VOLUME = 100;
// The highest index of the table, not its size: with 5 entries this is 4.
constexpr std::int64_t LAST_LANGUAGE = std::ssize(Kd521::LangType::IDX_TO_EXT_TBL) - 1;
// What can be on or off, and what it is for a new account.
constexpr std::pair<std::string_view, bool> SWITCHES[] = {
    {"isSE", true},
    {"isBGM", true},
    {"skipBonus", false},
    {"skipBigWin", false},
    {"skipSteal", false},
    {"graphicLow", false},
    {"bonusPushDisable", false},
    {"puzzlePushDisable", false},
    {"trapPushDisable", false},
};

// Replaces the whole row, so callers must pass a complete record: a key left out is lost.
void Store(Call& call, const JsonValue& settings) {
    call.world.database.Run("INSERT OR REPLACE INTO settings (account, record) VALUES (?, ?)",
                            call.account.id, PjSystem::WriteJson(settings));
}

JsonValue GetConfig(Call& call) {
    auto row = call.world.database.Query("SELECT record FROM settings WHERE account = ?", call.account.id);
    if (!row.Next()) throw Refusal{ErrorCode::DataNotFound};
    return PjSystem::ReadJson(row.Text(0)).value();
}

JsonValue SaveConfig(Call& call) {
    const Fields& sent = call.param;
    const JsonValue settings = Record({
        {"lang", std::clamp<std::int64_t>(sent.Int("lang"), 0, LAST_LANGUAGE)},
        {"masterVolume", std::clamp<std::int64_t>(sent.Int("masterVolume"), 0, FULL_VOLUME)},
    });
    // Only names listed in SWITCHES are copied, so other fields that the client sends are not
    // stored.
    for (const auto& [name, _] : SWITCHES) settings.entries()->Put(name, sent.Bool(name));
    Store(call, settings);
    return Record();
}

}  // namespace

void AddSettings(Call& call, std::int64_t language) {
    // Index 0 does not count as known here, though SaveConfig lets it through.
    const bool isKnown = language >= 1 && language <= LAST_LANGUAGE;
    const JsonValue settings = Record({
        {"lang", isKnown ? language : ENGLISH},
        {"masterVolume", FULL_VOLUME},
    });
    for (const auto& [name, isOn] : SWITCHES) settings.entries()->Put(name, isOn);
    Store(call, settings);
}

Kd521::LangType::ID LanguageOf(Call& call) {
    auto row = call.world.database.Query("SELECT record FROM settings WHERE account = ?", call.account.id);
    const std::int64_t chosen =
        row.Next() ? Fields(PjSystem::ReadJson(row.Text(0)).value()).Int("lang") : ENGLISH;
    // A stored 0 passes the clamp in SaveConfig and is read as English here.
    return static_cast<Kd521::LangType::ID>(chosen > 0 ? chosen : ENGLISH);
}

std::string TextFor(Call& call, std::string_view table, const std::string& message) {
    using enum Kd521::LangType::ID;
    for (const auto language : {LanguageOf(call), MSG_LANG_TYPE_ENG}) {  // some tables hold names only
        const std::string_view key = Kd521::LangType::ID_TO_EXT(language);
        for (const Fields& text :
             call.world.data.Rows(fmt::format("Message/MessageData_{}_{}", table, key))) {
            // A row that has the name but no text in this language is passed over, so the search
            // can go on to English.
            if (text.Text("name") == message && text.Has(JsonKey(key))) return text.Text(JsonKey(key));
        }
    }
    return {};
}

Topic SettingsTopic() {
    return {
        {
            {15, "GET_CONFIG", GetConfig},
            {16, "SAVE_CONFIG", SaveConfig, Operation::Is::Transaction},
        },
        {"CREATE TABLE IF NOT EXISTS settings (account INTEGER PRIMARY KEY REFERENCES account, record TEXT)"},
    };
}

}  // namespace server
