// The layers on which panels and particles are drawn, the first at the back.
#pragma once

#include <string_view>

#include "core/Names.h"

namespace Kd521 {

// Gives code a checked name for each layer's text: a misspelt constant does not compile, a
// misspelt text does. The two are spelt independently, as with RankingBackGround and "rankingBG",
// so search for both when a layer changes. The views point at literals and stay valid for the
// whole run.
struct SortingLayerName {
    static constexpr std::string_view Default = "Default";
    static constexpr std::string_view MapIcon = "mapIcon";
    static constexpr std::string_view Back = "back";
    static constexpr std::string_view Slot = "slot";
    static constexpr std::string_view SlotSymbol = "slotSymbol";
    // The text begins with a capital, as do "Default" and "FlyText"; the others begin with a small
    // letter.
    static constexpr std::string_view BGFront = "BGFront";
    static constexpr std::string_view Payline = "payline";
    static constexpr std::string_view PaylineNumber = "paylineNumber";
    static constexpr std::string_view SlotBoss = "slotBoss";
    static constexpr std::string_view SlotPerformance = "slotPerformance";
    static constexpr std::string_view SlotEffect = "slotEffect";
    static constexpr std::string_view SlotMessage = "slotMessage";
    // The f is small here, unlike the second word in "slotBoss" or "slotEffect", so "slotFront" is
    // a different string.
    static constexpr std::string_view SlotFront = "slotfront";
    static constexpr std::string_view Rododivi = "rododivi";
    // Not the foremost layer: twenty more follow it in ALL.
    static constexpr std::string_view Front = "front";
    static constexpr std::string_view UI = "ui";
    static constexpr std::string_view UI2 = "ui2";
    static constexpr std::string_view CollectedSymbol = "collectedSymbol";
    static constexpr std::string_view FlyText = "FlyText";
    // Stands before RankingContent in ALL, so that the content is drawn over it.
    static constexpr std::string_view RankingBackGround = "rankingBG";
    static constexpr std::string_view RankingContent = "rankingContent";
    static constexpr std::string_view Mask = "mask";
    static constexpr std::string_view MiniGame = "miniGame";
    // Comes before IngamePopUp in ALL and so lies behind it, whereas Particle comes after it and
    // lies in front.
    static constexpr std::string_view PopUpParticle = "popUpParticle";
    static constexpr std::string_view Performance = "performance";
    static constexpr std::string_view IngamePopUp = "ingamePopUp";
    static constexpr std::string_view Particle = "particle";
    static constexpr std::string_view Window = "window";
    static constexpr std::string_view WindowHeader = "windowHeader";
    static constexpr std::string_view Message = "message";
    static constexpr std::string_view GameWaku = "gameWaku";
    // Covers everything up to GameWaku; Front3D, Error and Debug come later in ALL and stay
    // visible above it.
    static constexpr std::string_view TransitionFade = "transitionFade";
    static constexpr std::string_view Front3D = "front3D";
    static constexpr std::string_view Error = "error";
    static constexpr std::string_view Debug = "debug";

    // The position in this array decides what covers what, not the order of the constants above.
    // Window has index 27 and WindowHeader 28, so headers are drawn over windows. A new layer
    // needs a constant and an entry here: nothing ties the two together, and a constant that is
    // left out still compiles but is not declared with the rest.
    static constexpr std::string_view ALL[] = {Default,
                                               MapIcon,
                                               Back,
                                               Slot,
                                               SlotSymbol,
                                               BGFront,
                                               Payline,
                                               PaylineNumber,
                                               SlotBoss,
                                               SlotPerformance,
                                               SlotEffect,
                                               SlotMessage,
                                               SlotFront,
                                               Rododivi,
                                               Front,
                                               UI,
                                               UI2,
                                               CollectedSymbol,
                                               FlyText,
                                               RankingBackGround,
                                               RankingContent,
                                               Mask,
                                               MiniGame,
                                               PopUpParticle,
                                               Performance,
                                               IngamePopUp,
                                               Particle,
                                               Window,
                                               WindowHeader,
                                               Message,
                                               GameWaku,
                                               TransitionFade,
                                               Front3D,
                                               Error,
                                               Debug};
};

}  // namespace Kd521
