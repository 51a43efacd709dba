// The times of a frame, copied once so that everything in it reads the same, and named timers.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/DateTime.h"
#include "core/SingletonSceneObject.h"

namespace PjSystem {

class SubTimer {
public:
    explicit SubTimer(std::string name) : name_(std::move(name)) {}
    void Init() { *this = SubTimer(name_); }  // all but the name

    const std::string& name() const { return name_; }
    float time() const { return time_; }
    float deltaTime() const { return deltaTime_; }
    float timeScale() const { return timeScale_; }
    void set_timeScale(float scale) { timeScale_ = scale; }
    bool isSyncTime() const { return isSyncTime_; }
    void set_isSyncTime(bool follows) { isSyncTime_ = follows; }  // follows game time instead of real time

    void SetTime(float time) { time_ = resetTime_ = time; }
    void ResetTime() { time_ = resetTime_; }  // back to what SetTime has set
    void Update(float scaled, float unscaled) {
        deltaTime_ = timeScale_ * (isSyncTime_ ? scaled : unscaled);
        time_ += deltaTime_;
    }

private:
    std::string name_;
    float deltaTime_ = 0;
    float time_ = 0;
    float timeScale_ = 1;
    float resetTime_ = 0;
    bool isSyncTime_ = false;
};

// All values are 0 while there is no GlobalTimer.
class GlobalTimer : public SingletonSceneObject<GlobalTimer> {
public:
    static float deltaTime() { return Get(&GlobalTimer::deltaTime_); }
    static float time() { return Get(&GlobalTimer::time_); }
    static float timeScale() { return Get(&GlobalTimer::timeScale_); }
    static float timeSinceLevelLoad() { return Get(&GlobalTimer::timeSinceLevelLoad_); }
    static float unscaledDeltaTime() { return Get(&GlobalTimer::unscaledDeltaTime_); }
    static float unscaledTime() { return Get(&GlobalTimer::unscaledTime_); }
    static float realTime() { return Get(&GlobalTimer::realTime_); }
    static std::int32_t frameCount() { return Get(&GlobalTimer::frameCount_); }
    static std::int32_t frameCountPrev() { return Get(&GlobalTimer::frameCountPrev_); }
    static std::int32_t renderedFrameCount() { return Get(&GlobalTimer::renderedFrameCount_); }
    static std::int32_t renderedFrameCountPrev() { return Get(&GlobalTimer::renderedFrameCountPrev_); }
    static std::int32_t renderedDropFrameCount() { return Get(&GlobalTimer::renderedDropFrameCount_); }
    static float renderedDropDeltaTime() { return Get(&GlobalTimer::renderedDropDeltaTime_); }
    static float fpsUpdate() { return Get(&GlobalTimer::fpsUpdate_); }
    static float fpsRender() { return Get(&GlobalTimer::fpsRender_); }

    static void InitEngineTime();

    // The timer of that name, made when there is none yet.
    static std::shared_ptr<SubTimer> CreateSubTimer(std::string_view name);
    static std::shared_ptr<SubTimer> GetSubTimer(std::string_view name);
    static void DestroySubTimer(std::string_view name);

protected:
    void OnInitialize() override { InitEngineTime(); }
    void OnFinalize() override { listSubTimer_.clear(); }
    void FrameUpdate() override;

private:
    template <class T>
    static T Get(T GlobalTimer::* field) {
        return instance() ? instance().get()->*field : T{};
    }

    float deltaTime_ = 0;
    float time_ = 0;
    float timeScale_ = 1;
    float timeSinceLevelLoad_ = 0;
    float unscaledDeltaTime_ = 0;
    float unscaledTime_ = 0;
    float realTime_ = 0;
    std::int32_t frameCount_ = 0;
    std::int32_t frameCountPrev_ = 0;
    std::int32_t renderedFrameCount_ = 0;
    std::int32_t renderedFrameCountPrev_ = 0;
    std::int32_t renderedDropFrameCount_ = 0;  // frames since the last one that was drawn
    float renderedDropDeltaTime_ = 0;
    float fpsUpdate_ = 0;
    float fpsRender_ = 0;
    std::vector<std::shared_ptr<SubTimer>> listSubTimer_;

    const void* activeScene_ = nullptr;
    double activeSceneSince_ = 0;
};

// The device's UTC ticks for requests. A scene carries it; without one the ticks are 0.
class GameTime : public SingletonSceneObject<GameTime> {
public:
    static std::int64_t ticks() { return instance() ? instance().get()->ticksUTC_ : 0; }
    static DateTime now() { return DateTime(ticks()); }
    static std::int64_t unixTime();

protected:
    void OnInitialize() override;
    void FrameUpdate() override;

private:
    DateTime startTime_;  // local
    std::int64_t ticksUTC_ = 0;
};

}  // namespace PjSystem
