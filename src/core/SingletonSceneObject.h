// A manager of which one lives at a time: the first that is created. Others take themselves away with their
// whole scene object.
//
//     class GlobalTimer : public SingletonSceneObject<GlobalTimer> { ... };
//     if (const auto& timer = GlobalTimer::instance()) ...  // none before a scene or some code has made one
#pragma once

#include "core/SceneObjectBase.h"

namespace PjSystem {

template <class T, class Kind = SceneObjectBase>
class SingletonSceneObject : public Kind {
public:
    static const Ref<T>& instance() { return instance_; }

    // Creation calls Initialize; removal and the end of the game call Destroyed.
    static void Initialize(const Ref<T>& candidate) {
        if (instance_ && instance_ != candidate) {
            candidate->object().DestroyNow();
        } else if (!instance_) {
            Destroyed(instance_);  // one that is about to be removed makes room first
            instance_ = candidate;
            Base(candidate).OnInitialize();
        }
    }
    static void Destroyed(const Ref<T>& candidate) {
        if (!instance_.wasSet() || instance_.get() != candidate.get()) return;
        const Ref<T> ended = candidate;  // which may be the very reference that is cleared here
        Base(ended).OnFinalize();
        instance_ = nullptr;
    }

protected:
    virtual void OnInitialize() {}  // once, on the one that becomes the instance
    virtual void OnFinalize() {}    // once, when it is removed or the game quits

    void OnCreate() override { Initialize(static_cast<T*>(this)); }
    void OnRemove() final { Destroyed(static_cast<T*>(this)); }
    void OnQuit() final { Destroyed(static_cast<T*>(this)); }

private:
    static SingletonSceneObject& Base(const Ref<T>& object) { return *object.get(); }

    inline static Ref<T> instance_;
};

}  // namespace PjSystem
