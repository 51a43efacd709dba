/*
 * Builds the text tables in the player's language and then lays the English texts behind them. A
 * first load and a reload take the same path, but a reload also deletes the cached texts of other
 * languages first and saves the caches at the end.
 */
#include "data/MsgManager.h"

#include "core/GameConfig.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/player/LocalDataManager.h"

namespace Kd521 {

namespace {

using Language = LangType::ID;

constexpr std::int32_t TABLES = 7;

// The list of files counts from 1 and the tables from 0, hence the `+ 1`. Each listed name must
// contain the placeholder: without it `find` gives `npos` and `replace` throws.
std::string PathOf(std::int32_t index, Language language) {
    constexpr std::string_view PLACEHOLDER = "$$LANG_TYPE$$";
    std::string path(MsgType::IDX_TO_FILE(index + 1));
    return path.replace(path.find(PLACEHOLDER), PLACEHOLDER.size(), LangType::ID_TO_EXT(language));
}

// English stays, since it fills the gaps of every language. There are no Japanese texts to delete.
void DeleteNotUserLangCache(Language userLanguage) {
    for (const auto& member : EnumMembers<Language>()) {
        const Language language{member.value};
        // Relies on the order of the enum: whatever is declared up to English is skipped, so a
        // language inserted before it would keep its cached files.
        if (language <= Language::MSG_LANG_TYPE_ENG || language == userLanguage) continue;
        for (std::int32_t i = 0; i < TABLES; ++i) LocalDataManager::RemoveJsonText(PathOf(i, language));
    }
}

}  // namespace

void MsgManager::OnInitialize() {
    ParamDataManagerBase::OnInitialize();
    BecomeCurrent();
}
void MsgManager::OnFinalize() {
    EndCurrent();
}

// The mark has to be set before the load starts, since `CreateAllDicAsync` reads it. It stays set
// for later loads.
void MsgManager::Reload() {
    isReload_ = true;
    ParamDataManagerBase::Reload();
}

// Without settings, or with a language that has no texts, the default language is used.
Language MsgManager::langType() const {
    const auto type = Work::config() ? Work::config()->langType() : std::nullopt;
    const bool hasTexts =
        type && *type != Language::MSG_LANG_TYPE_NULL && *type != Language::MSG_LANG_TYPE_JPN;
    return hasTexts ? *type : GameConfig::LANG_TYPE_DEFAULT;
}

Task<void> MsgManager::CreateAllDicAsync() {
    // Taken once, so that a change of the settings during the load cannot mix two languages in the
    // tables.
    const Language language = langType();
    if (isReload_) DeleteNotUserLangCache(language);
    for (std::int32_t i = 0; i < TABLES; ++i) {
        co_await LoadFileAsync(PathOf(i, language), [this, i](const JsonValue& json) {
            MsgText::CreateDic(i, CastJsonList<MsgData>(json));
        });
    }
    // Comes after the player's language, whose texts must be there before gaps can be filled. For
    // English itself the loop does not run.
    for (std::int32_t i = 0; i < TABLES && language != Language::MSG_LANG_TYPE_ENG; ++i) {
        co_await LoadFileAsync(PathOf(i, Language::MSG_LANG_TYPE_ENG), [this, i](const JsonValue& json) {
            AddEnglishMessage(i, CastJsonList<MsgData>(json));
        });
    }
    if (isReload_) LocalDataManager::SaveJsonCaches();
}

}  // namespace Kd521
