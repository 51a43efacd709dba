// Lets a fire roar as long as it burns.
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"

namespace Kd521 {

// Plays one sound at half pitch when the object starts and waits 2 game seconds. If the object is
// still alive then, the sound stops with a fade of 0.3 and its pitch returns to 1.
class FireParticleEffect : public SceneObjectBase {
protected:
    void OnStart() override { RoarAsync(); }

private:
    Task<void> RoarAsync() {
        constexpr float DEEP = 0.5F, FADE = 0.3F;
        constexpr double BURNS = 2;
        SoundManager::Play(SEName::Horses01);
        SoundManager::Pitch(SEName::Horses01, DEEP);
        co_await GameSeconds(BURNS);
        if (!alive()) co_return;
        SoundManager::Stop(SEName::Horses01, FADE);
        SoundManager::Pitch(SEName::Horses01, 1);
    }
};
REGISTER_COMPONENT(FireParticleEffect)

}  // namespace Kd521
