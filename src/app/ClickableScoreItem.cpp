/*
 * Moves the clickable items of the loading mini game and times the effects of clicks. Setup gives
 * an item its game, look, lane and speed, then FrameUpdate lets it fall and turn until it is
 * clicked or drops below the bottom. Either way the item reports to its game once and lets go of
 * it. An effect does the same when its time is up.
 */
#include "app/ClickableScoreItem.h"

#include "app/LoadingMiniGame.h"
#include "core/GlobalTimer.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"

namespace Kd384 {

REGISTER_COMPONENT(ClickableScoreItem)
REGISTER_COMPONENT(ClickEffectItem)

void ClickableScoreItem::Reset() {
    image_ = GetComponentInChildren<CanvasImage>(true);
    button_ = GetComponentInChildren<CanvasButton>(true);
    label_ = GetComponentInChildren<CanvasText>(true);
    if (label_) worth_ = &label_->object();
}

void ClickableScoreItem::Setup(LoadingMiniGame& game, std::int32_t i, std::int32_t n,
                               const LoadingMiniGameSettings::Item& item) {
    constexpr std::int32_t WIDTH = 1100, MARGIN = 25, LOWEST = 500, HIGHEST = 600, FASTEST_TURN = 100;
    constexpr float ALPHA = 0.8F;
    Random& random = *Game::current().devices().random;
    const LoadingMiniGameSettings& settings = game.settings();
    game_ = &game;
    item_ = item;
    mps_ = settings.DrawSpeed(random);
    image_->SetAtlas(settings.atlas);
    image_->SetSprite(settings.DrawPetal(random));
    label_->SetText(MsgManager::ToCommaSeparatedStr(item.Point));
    worth_->SetActive(!item.IsBlank());

    object().SetActive(true);
    // Each of the n items has a lane of its own. With n = 4 a lane is 275 wide, so item 0 starts
    // at -550 and, less the margins, draws x from -525 to -300. n must not be 0.
    const std::int32_t lane = WIDTH / n, left = i * lane - WIDTH / 2;
    const std::int32_t x = random.Range(left + MARGIN, left + lane - MARGIN);
    object().SetPosition({x, random.Range(LOWEST, HIGHEST), 0});
    const auto draw = [&](std::int32_t low, std::int32_t high) {
        // Separate declarators draw x, y and z in this order; as arguments of Vec3 their order
        // would be unspecified.
        const std::int32_t x = random.Range(low, high), y = random.Range(low, high),
                           z = random.Range(low, high);
        return Vec3(x, y, z);
    };
    object().SetAngles(draw(0, 360));
    angularVelocity_ = draw(-FASTEST_TURN, FASTEST_TURN);
    image_->SetAlpha(0);
    image_->FadeTo(ALPHA, random.Range(2.F, 4.F), true);
    // An item that fell without a click still holds its old listener, which would otherwise stay
    // beside the new one.
    button_->onClick().Clear();
    button_->onClick().AddOnce({this, &ClickableScoreItem::OnClick});
}

void ClickableScoreItem::OnClick() {
    // game_ is emptied before the call, so a further click or the fall reports nothing, and a
    // Setup from within the call keeps the game it sets.
    if (game_) std::exchange(game_, nullptr)->OnScoreDestroyed(true, this, false);
}

void ClickableScoreItem::FrameUpdate() {
    constexpr float BOTTOM = -600;
    // At a speed of 200, an item that starts at 500 gets here after about 5.5 seconds.
    if (object().position().y < BOTTOM) {
        if (game_) std::exchange(game_, nullptr)->OnScoreDestroyed(false, this, false);
        return;
    }
    const float time = GlobalTimer::unscaledDeltaTime();
    object().SetPosition(object().position() - Vec3(0, mps_ * time, 0));
    object().SetAngles(object().angles() + angularVelocity_ * time);
    // The whole object has just been turned, so the number and the button are set upright again in
    // each frame.
    for (SceneObject* upright : {worth_.get(), &button_->object()}) upright->SetWorldAngles(Vec3(0));
}

void ClickEffectItem::Setup(LoadingMiniGame& game, Vec3 worldPosition) {
    game_ = &game;
    timer_ = 0;
    object().SetActive(true);
    object().SetWorldPosition(worldPosition);
}

void ClickEffectItem::FrameUpdate() {
    timer_ += GlobalTimer::unscaledDeltaTime();
    // The timer runs on after the limit, but the emptied game_ keeps the end from being told
    // twice.
    if (timer_ >= TIME_LIMIT && game_) std::exchange(game_, nullptr)->OnEffectEnded(this);
}

}  // namespace Kd384
