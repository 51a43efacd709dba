/*
 * Takes the engine clock's values once per frame and derives from them the time since the scene
 * changed, the progress of the named timers and two frame rates. The timers live in a list of the
 * single GlobalTimer and are shared with whoever asked for them; without that instance there are
 * none. GameTime separately keeps the device's UTC ticks, read at initialisation and again in each
 * frame.
 */
#include "core/GlobalTimer.h"

#include <algorithm>

#include "core/GameConfig.h"
#include "core/LocalTime.h"
#include "core/TimeUtil.h"
#include "engine/FieldReader.h"
#include "engine/World.h"

namespace PjSystem {

REGISTER_COMPONENT(GlobalTimer)
REGISTER_COMPONENT(GameTime)

void GlobalTimer::InitEngineTime() {
    World::current().clock().SetTimeScale(GameConfig::INIT_TIME_SCALE);
}

void GlobalTimer::FrameUpdate() {
    const Clock& clock = World::current().clock();
    // The address serves only to notice a change and is never followed. It starts as null, so the
    // first frame also sets the starting time.
    if (const void* const scene = &World::current().activeScene(); scene != activeScene_) {
        activeScene_ = scene;
        activeSceneSince_ = clock.time();
    }
    deltaTime_ = static_cast<float>(clock.deltaTime());
    time_ = static_cast<float>(clock.time());
    timeScale_ = static_cast<float>(clock.timeScale());
    // Subtracted as doubles and narrowed afterwards, so a long running time does not cost
    // precision.
    timeSinceLevelLoad_ = static_cast<float>(clock.time() - activeSceneSince_);
    unscaledDeltaTime_ = static_cast<float>(clock.unscaledDeltaTime());
    unscaledTime_ = realTime_ = static_cast<float>(clock.unscaledTime());
    frameCountPrev_ = std::exchange(frameCount_, clock.frameCount());
    renderedFrameCountPrev_ = std::exchange(renderedFrameCount_, clock.drawnFrameCount());

    // Comes after the deltas are refreshed; earlier, the timers would advance by the previous
    // frame's length.
    for (const auto& timer : listSubTimer_) timer->Update(deltaTime_, unscaledDeltaTime_);

    const auto rate = [](std::int32_t frames, float seconds) {
        return seconds == 0 ? 0 : static_cast<float>(frames) / seconds;
    };
    fpsUpdate_ = rate(1, unscaledDeltaTime_);
    // Undrawn frames gather their count and time until the next drawn one. Two undrawn frames and
    // a drawn one of 0.02 s each give (1 + 2) / 0.06 = 50; in between the rate is 0.
    if (renderedFrameCount_ > renderedFrameCountPrev_) {
        fpsRender_ = rate(renderedFrameCount_ - renderedFrameCountPrev_ + renderedDropFrameCount_,
                          unscaledDeltaTime_ + renderedDropDeltaTime_);
        renderedDropFrameCount_ = 0;
        renderedDropDeltaTime_ = 0;
    } else {
        fpsRender_ = 0;
        ++renderedDropFrameCount_;
        renderedDropDeltaTime_ += unscaledDeltaTime_;
    }
}

std::shared_ptr<SubTimer> GlobalTimer::GetSubTimer(std::string_view name) {
    if (!instance()) return nullptr;
    const auto& timers = instance()->listSubTimer_;
    const auto found = std::ranges::find_if(timers, [&](const auto& timer) { return timer->name() == name; });
    return found == timers.end() ? nullptr : *found;
}

std::shared_ptr<SubTimer> GlobalTimer::CreateSubTimer(std::string_view name) {
    // A known timer is returned as it stands, with its time and scale, not reset.
    if (auto known = GetSubTimer(name)) return known;
    if (!instance()) return nullptr;
    return instance()->listSubTimer_.emplace_back(std::make_shared<SubTimer>(std::string(name)));
}

void GlobalTimer::DestroySubTimer(std::string_view name) {
    // Only the list's share is dropped. Whoever still holds the timer can read it, but it no
    // longer advances.
    if (const auto timer = GetSubTimer(name)) std::erase(instance()->listSubTimer_, timer);
}

std::int64_t GameTime::unixTime() {
    return TimeUtil::ToUnixTime(ticks());
}

void GameTime::OnInitialize() {
    // Read here too, so that ticks() is already right before the first FrameUpdate.
    ticksUTC_ = TimeUtil::utcTicks();
    startTime_ = ToLocalTime(ticksUTC_);
}

void GameTime::FrameUpdate() {
    ticksUTC_ = TimeUtil::utcTicks();
}

}  // namespace PjSystem
