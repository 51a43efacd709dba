/*
 * Sends copies of a symbol picture towards a target and shrinks them on the way. Init sets the
 * scale and hides the form they are copied from, and CreateCollectedSymbols makes the copies with
 * their sizes and velocities. FrameUpdate then moves them until effectDuration_ has passed, and
 * removes them.
 */
#include "battle/CollectedSymbolHandler.h"

#include "data/Work.h"
#include "data/slot/SlotMachineParam.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "ui/dialog/ScreenManager.h"

namespace Kd521 {

REGISTER_COMPONENT(CollectedSymbolHandler)

void CollectedSymbolHandler::Init(Vec3 size, Vec3 position) {
    scale_ = size;
    object().SetPosition(position);
    if (collectedSymbolForm) InitAtlasAsync();
}

Task<void> CollectedSymbolHandler::InitAtlasAsync() {
    collectedSymbolForm->object().SetActive(false);
    // The wait also ends when Work goes away, so both it and this handler are tested again before
    // use.
    co_await Until([] { return !Work::instance() || Work::slot()->DefaultSymbolAtlas(); }).With(this);
    if (alive() && Work::instance()) collectedSymbolForm->SetAtlas(Work::slot()->DefaultSymbolAtlas());
}

void CollectedSymbolHandler::CreateCollectedSymbols(const CollectedSymbols& symbols) {
    if (!collectedSymbolForm) return;
    // Symbols still in flight from an earlier call are dropped.
    RemoveSymbols();
    const Vec3 end = moveEndLocator ? moveEndLocator->position() : Vec3(0);
    for (const auto& [position, symbol] : symbols) {
        const ObjectRef copy = World::current().Copy(collectedSymbolForm->object(), &object());
        const auto sprite = copy->GetComponent<Sprite>();
        // The form itself is hidden, so its copy has to be switched on.
        copy->SetActive(true);
        copy->SetPosition(position * scale_);
        sprite->SetSprite(symbol.sprite());
        sprite->SetNativeSize();
        // The first size is kept, and SetSize works from it each time, so cut fractions do not add
        // up. The velocity is the whole way to the target, per second.
        symbols_.push_back({sprite, sprite->size(), end - copy->position()});
        SetSize(symbols_.back(), 1);
    }
    canMoveSymbol_ = true;
    animTime_ = 0;
}

// Sizes are cut to whole units.
void CollectedSymbolHandler::SetSize(const Flying& flying, float share) const {
    flying.sprite->SetSize(
        {std::trunc(flying.size.x * scale_.x * share), std::trunc(flying.size.y * scale_.y * share)});
}

void CollectedSymbolHandler::RemoveSymbols() {
    for (const Flying& flying : std::exchange(symbols_, {})) {
        if (flying.sprite) flying.sprite->object().Destroy();
    }
}

void CollectedSymbolHandler::FrameUpdate() {
    if (!canMoveSymbol_) return;
    const float left = effectDuration_ - animTime_;
    // A new window mode can move the target, so the course is set anew from where each symbol is.
    // If the duration is 1 and 0.25 seconds are left, the remaining way is multiplied by 4. The
    // test of left prevents a division by zero.
    if (ScreenManager::isChangedWindowMode() && left > 0 && moveEndLocator) {
        for (Flying& flying : symbols_) {
            if (flying.sprite)
                flying.velocity = (moveEndLocator->position() - flying.sprite->object().position()) *
                                  (effectDuration_ / left);
        }
    }
    MoveSymbols();
}

void CollectedSymbolHandler::MoveSymbols() {
    const auto seconds = static_cast<float>(World::current().clock().deltaTime());
    for (const Flying& flying : symbols_) {
        if (!flying.sprite) continue;
        SceneObject& symbol = flying.sprite->object();
        symbol.SetPosition(symbol.position() + flying.velocity * seconds);
        // Uses the time before this step, so the first step still shows the full size.
        SetSize(flying, (effectDuration_ - animTime_) / effectDuration_);
    }
    animTime_ += seconds;
    // An empty list ends the flight at once.
    if (!symbols_.empty() && animTime_ < effectDuration_) return;
    canMoveSymbol_ = false;
    RemoveSymbols();
}

}  // namespace Kd521
