// Operations by which the text files of animators, buttons and templates play sounds.
#include "app/sound/SoundManager.h"
#include "engine/FieldReader.h"
#include "engine/motion/StateBehaviour.h"

namespace Kd521 {

REGISTER_OPERATION(PlaySound, [](SceneObject&, const std::string& soundID) { SoundManager::Play(soundID); })

// The same as a component, whose operation other code can find.
class SoundPlayerInAnimation : public Component {
public:
    void PlaySound(const std::string& soundID) { SoundManager::Play(soundID); }

    TEMPLATE_OPERATIONS(SoundPlayerInAnimation, PlaySound)
};
REGISTER_COMPONENT(SoundPlayerInAnimation)

// Plays a sound at the beginning and one at the end of an animator's state.
class PlaySEForAnim : public StateBehaviour {
public:
    void OnStateEnter(Animator&) override { SoundManager::Play(startSE); }
    void OnStateExit(Animator&) override { SoundManager::Play(endSE); }

private:
    std::string startSE;
    std::string endSE;

    TEMPLATE_FIELDS(PlaySEForAnim, startSE, endSE)
};
REGISTER_COMPONENT(PlaySEForAnim)

}  // namespace Kd521
