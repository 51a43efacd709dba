// Lets copies of an object fly one after another to where they are counted:
//
//     effect_->StartEffect({}, {}, {}, [this](const ObjectRef& gem) { counter_->Add(1); }, {});
#pragma once

#include "ui/widget/motion/CurveMover.h"
#include "ui/widget/motion/UIObjectSpawner.h"

namespace Kd521 {

class UICurveMoveEffect : public SceneObjectBase {
public:
    using OnObject = Callback<ObjectRef>;

    // `onLastReach` gets the copy that completes the spawner's `maxCount`.
    void StartEffect(OnObject onSpawn, Callback<> onSpawnEnd, OnObject onFirstReach, OnObject onReach,
                     OnObject onLastReach);
    // Lets the copies fly from one place in the world to another.
    void Fly(Vec2 start, Vec2 end);
    void StartEffectRandomSprite(OnObject onSpawn, Callback<> onSpawnEnd, OnObject onFirstReach,
                                 OnObject onReach, OnObject onLastReach) {
        StartEffect(std::move(onSpawn), std::move(onSpawnEnd), std::move(onFirstReach), std::move(onReach),
                    std::move(onLastReach));
    }

    const Ref<UIObjectSpawner>& spawner() const { return spawner_; }

protected:
    void OnStart() override { spawner_->set_original(&moveObj_->object()); }

private:
    static Task<void> DestroyLater(ObjectRef copy, float seconds);

    Ref<CurveMover> moveObj_;  // what is copied
    Ref<UIObjectSpawner> spawner_;
    bool destroyOnReach_ = true;
    float destroyDelay_ = 0;  // seconds of real time

    TEMPLATE_FIELDS(UICurveMoveEffect, moveObj_, spawner_, destroyOnReach_, destroyDelay_)
};

}  // namespace Kd521
