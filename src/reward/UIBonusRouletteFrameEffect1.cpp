/*
 * Makes the sprites of the roulette's frame pulse together. The tween on the effect's own object
 * is switched off on creation and serves as a pattern; StartEffect copies its settings to a new
 * tween on every child sprite that belongs to the frame.
 */
#include "reward/UIBonusRouletteFrameEffect1.h"

#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBonusRouletteFrameEffect1)

namespace {

constexpr std::string_view ATLAS = "BonusRoulette";
constexpr std::string_view FRAME_SPRITES[] = {
    "base",    "base02",   "buttonBase",    "hitLightMark", "hitLightMarkInner",
    "lightOn", "line_Out", "roulette01Base"};

// Both the atlas and the sprite name must match, since another atlas may use a name such as "base"
// too. A sprite without an atlas is no part of the frame.
bool IsPartOfFrame(const Sprite& sprite) {
    return sprite.atlas() && sprite.atlas()->name() == ATLAS &&
           std::ranges::find(FRAME_SPRITES, sprite.sprite()) != std::end(FRAME_SPRITES);
}

}  // namespace

void UIBonusRouletteFrameEffect1::OnCreate() {
    if (const auto colours = GetComponent<ColorTween>()) colours->SetEnabled(false);
}

void UIBonusRouletteFrameEffect1::StartEffect() {
    const auto colours = GetComponent<ColorTween>();
    if (!colours) return;
    for (const auto& sprite : object().GetComponentsInChildren<Sprite>(true)) {
        if (!IsPartOfFrame(*sprite)) continue;
        // A new tween is added on every call, so starting the effect twice would leave two on one
        // sprite.
        const auto tween = sprite->object().AddComponent<ColorTween>();
        tween->SetFrom(colours->from());
        tween->SetTo(colours->to());
        tween->SetRepeat(colours->repeat());
        tween->SetDuration(colours->duration());
        tween->SetRealTime(colours->realTime());
        tween->PlayForward();
        tween->Rewind();
    }
}

}  // namespace Kd521
