// The player's settings as the server keeps them.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class UserConfigParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::int32_t, lang)  // a LangType
    JSON_LOOSE(bool, isSE)
    JSON_LOOSE(bool, isBGM)
    JSON_LOOSE(std::int32_t, masterVolume)  // in percent
    JSON_LOOSE(bool, skipBonus)
    JSON_LOOSE(bool, skipBigWin)
    JSON_FIELD(bool, skipSteal)
    JSON_FIELD(bool, graphicLow)

    // Despite their names these say that a notice is switched off.
    JSON_FIELD(bool, enableBonusRouletteNotice, "bonusPushDisable")
    JSON_FIELD(bool, enablePieceStealNotice, "puzzlePushDisable")
    JSON_FIELD(bool, enableTrapBreakNotice, "trapPushDisable")

    // These say that a notice is switched on.
    bool enableBonusRouletteNoticeServerValue() const { return !enableBonusRouletteNotice(); }
    bool enablePieceStealNoticeServerValue() const { return !enablePieceStealNotice(); }
    bool enableTrapBreakNoticeServerValue() const { return !enableTrapBreakNotice(); }
};

}  // namespace Kd521
