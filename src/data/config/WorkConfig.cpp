/*
 * Holds the settings in memory, passes sound changes on to gameHooks and converts to and from the
 * server's record. Defaults come from the Init without arguments, and the server's answer then
 * overwrites them through the other one. Volumes go out through the setters only, so the default
 * Init changes the stored values without touching the sound. GetCurConfig gathers the values back
 * into a record for saving.
 */
#include "data/config/WorkConfig.h"

#include <algorithm>

#include "core/Culture.h"
#include "core/GameConfig.h"
#include "core/SoundNames.h"
#include "net/GameHooks.h"

namespace Kd521 {

void WorkConfig::Init() {
    InitLangType();
    volMaster_ = 100;
    isEnableBGM_ = isEnableSE_ = true;
    isEnablePushNotification = true;
    isAutoSkipBigWin = isAutoSkipBonusGame = isAutoSteal = false;
    enableBonusRouletteNotice = enablePieceStealNotice = enableTrapBreakNotice = true;
}

void WorkConfig::InitLangType() {
    const LangType::ID type = LangType::LOCALE_TO_ID(DeviceCulture().language);
    // A device language that the game does not know falls back to LANG_TYPE_DEFAULT.
    langType_ = type == LangType::ID::MSG_LANG_TYPE_NULL ? GameConfig::LANG_TYPE_DEFAULT : type;
}

void WorkConfig::Init(const UserConfigParam& configParam) {
    set_masterVolume(static_cast<float>(configParam.masterVolume()));
    const auto type = static_cast<LangType::ID>(configParam.lang());
    // A number without an enum name becomes none instead of an enum value that nothing matches.
    langType_ = EnumName(type).empty() ? std::nullopt : std::optional(type);
    set_isEnableBGM(configParam.isBGM());
    set_isEnableSE(configParam.isSE());
    isAutoSkipBigWin = configParam.skipBigWin();
    isAutoSkipBonusGame = configParam.skipBonus();
    isGraphicLow = configParam.graphicLow();
    isAutoSteal = configParam.skipSteal();
    enableBonusRouletteNotice = configParam.enableBonusRouletteNoticeServerValue();
    enablePieceStealNotice = configParam.enablePieceStealNoticeServerValue();
    enableTrapBreakNotice = configParam.enableTrapBreakNoticeServerValue();
}

UserConfigParam WorkConfig::GetCurConfig() const {
    UserConfigParam config;
    config.set_isSE(isEnableSE_);
    config.set_isBGM(isEnableBGM_);
    config.set_lang(static_cast<std::int32_t>(langType_.value_or(LangType::ID::MSG_LANG_TYPE_NULL)));
    // The cast drops the fraction: 72.9 is saved as 72.
    config.set_masterVolume(static_cast<std::int32_t>(volMaster_));
    config.set_skipBigWin(isAutoSkipBigWin);
    config.set_skipBonus(isAutoSkipBonusGame);
    config.set_skipSteal(isAutoSteal);
    config.set_graphicLow(isGraphicLow);
    // The record's fields say that a notice is off while the members here say that it is on, so
    // saving inverts again what Init inverted on reading.
    config.set_enableBonusRouletteNotice(!enableBonusRouletteNotice);
    config.set_enablePieceStealNotice(!enablePieceStealNotice);
    config.set_enableTrapBreakNotice(!enableTrapBreakNotice);
    return config;
}

void WorkConfig::set_masterVolume(float percent) {
    // 250 is kept as 100 and sent as 1; 75 is sent as 0.75.
    volMaster_ = std::clamp(percent, 0.0F, 100.0F);
    gameHooks.setVolume("Master", volMaster_ / 100);
}

void WorkConfig::set_isEnableBGM(bool isEnabled) {
    isEnableBGM_ = isEnabled;
    gameHooks.setVolume(BGMName::BGM, isEnabled ? 1 : 0);
}

void WorkConfig::set_isEnableSE(bool isEnabled) {
    isEnableSE_ = isEnabled;
    gameHooks.setVolume(SEName::SE, isEnabled ? 1 : 0);
}

}  // namespace Kd521
