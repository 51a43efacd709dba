// Makes copies of an object one after another, below its own: coins, sparkles, collected symbols.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class UIObjectSpawner : public SceneObjectBase {
public:
    using OnSpawn = Callback<ObjectRef, std::int32_t>;  // the copy and its number, from 0

    // Makes copies until the time is over or there are enough, and then calls `onEnd`. Until then further
    // calls are ignored.
    void StartSpawn(OnSpawn onSpawn = {}, Callback<> onEnd = {});
    void StopSpawn() { StopRoutine(spawnCor_); }

    virtual void Spawn(const OnSpawn& onSpawn, std::int32_t spawnIdx);  // one copy

    std::int32_t maxCount() const { return maxCount_; }
    void set_maxCount(std::int32_t count) { maxCount_ = count; }
    float interval() const { return interval_; }  // seconds from one copy to the next
    void set_interval(float seconds) { interval_ = seconds; }
    float duration() const { return duration_; }  // seconds in which copies are made
    void set_duration(float seconds) { duration_ = seconds; }
    // From now on makes exactly so many copies, evenly over the duration: several in a frame, if need be.
    void SetCount(std::int32_t count) {
        maxCount_ = count;
        interval_ = duration_ / static_cast<float>(std::max(count, 1));
        isEven_ = true;
        doLoop_ = true;  // the duration would end before the last copy
    }
    void set_original(const ObjectRef& original) { original_ = original; }

protected:
    void OnDeactivate() override { StopSpawn(); }

    virtual void Activate(const ObjectRef& copy) const { copy->SetActive(true); }

private:
    Routine SpawnInTurn(OnSpawn onSpawn, Callback<> onEnd);

    float delay_ = 0;        // seconds before the first copy
    float interval_ = 0.5F;  // seconds from one copy to the next; at 0 there is one in each frame
    float duration_ = 5;     // seconds in which copies are made, counted from the start
    bool doLoop_ = false;    // without regard to the duration
    bool isEven_ = false;    // makes up for copies that are late
    std::int32_t maxCount_ = 10000;
    bool ignoreTimeScale_ = true;
    Ref<SceneObject> original_;
    bool setActiveOnSpawn_ = true;
    RoutineHandle spawnCor_;

    TEMPLATE_FIELDS(UIObjectSpawner, delay_, interval_, duration_, doLoop_, maxCount_, ignoreTimeScale_,
                    original_, setActiveOnSpawn_)
};

// Each copy shows any picture of its atlas.
class UIRandomSpriteSpawner : public UIObjectSpawner {
protected:
    void Activate(const ObjectRef& copy) const override;

private:
    bool canOverlap_ = true;  // the picture that the original shows may come, too

    TEMPLATE_FIELDS(UIRandomSpriteSpawner, canOverlap_)
};

}  // namespace Kd521
