// The player's settings. The server keeps them; whoever changes one decides when to save them all.
#pragma once

#include <optional>

#include "core/LangType.h"
#include "core/WorkBase.h"
#include "data/config/UserConfigParam.h"

namespace Kd521 {

class WorkConfig : public WorkBase {
public:
    void Init() override;  // what holds until the server has answered
    void Init(const UserConfigParam& configParam);
    UserConfigParam GetCurConfig() const;

    // --- settings; sound follows at once ---
    // None for a language that the game does not know.
    std::optional<LangType::ID> langType() const { return langType_; }
    void set_langType(std::optional<LangType::ID> type) { langType_ = type; }
    bool IsSameLangType(LangType::ID type) const { return langType_ == type; }
    float masterVolume() const { return volMaster_; }  // in percent
    void set_masterVolume(float percent);
    bool isEnableBGM() const { return isEnableBGM_; }
    void set_isEnableBGM(bool isEnabled);
    bool isEnableSE() const { return isEnableSE_; }
    void set_isEnableSE(bool isEnabled);

    bool isAutoSkipBigWin = false;
    bool isAutoSkipBonusGame = false;
    bool isAutoSteal = false;  // in the piece puzzle
    bool isGraphicLow = false;
    bool isEnablePushNotification = true;  // neither saved nor read so far
    bool enableBonusRouletteNotice = true;
    bool enablePieceStealNotice = true;
    bool enableTrapBreakNotice = true;

    // --- what the open settings window has changed ---
    bool canSaveConfig = false;
    std::optional<LangType::ID> tempLangType;
    bool tempGraphicLowSetting = false;

private:
    void InitLangType();

    std::optional<LangType::ID> langType_;
    float volMaster_ = 100;
    bool isEnableBGM_ = true;
    bool isEnableSE_ = true;
};

}  // namespace Kd521
