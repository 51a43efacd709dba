// What takes the colours and pictures of a stage event. Left alone, a component follows the event that is
// shown; a look that somebody hands it wins:
//
//     label_->SetClientConfig(StageEventClientConfigDataManager::GetStageEventClientConfigParam(eventID));
#pragma once

#include "core/SceneObjectBase.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "engine/Fields.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

class IEventClientConfigContent {
public:
    virtual ~IEventClientConfigContent() = default;
    virtual void SetClientConfig(const StageEventClientConfigParam& clientConfigParam) = 0;
};

class AbstractUIEventClientConfigContent : public SceneObjectBase, public IEventClientConfigContent {
public:
    // A config that is null or empty changes nothing.
    void SetClientConfig(const StageEventClientConfigParam& clientConfigParam) override;

protected:
    virtual void SetClientConfigContent() = 0;  // shows the look
    void FollowShownEvent();                    // unless a look was handed over

    StageEventClientConfigParam clientConfigParam_{nullptr};
};

class UIEventColorBoard : public AbstractUIEventClientConfigContent {
protected:
    void OnStart() override;
    void SetClientConfigContent() override;
};

// The button's sprites come in pairs, "…On" and "…Off"; the table may name either.
class UIEventColorButton : public AbstractUIEventClientConfigContent {
protected:
    void OnStart() override;
    void SetClientConfigContent() override;
};

class UIEventColorLabel : public AbstractUIEventClientConfigContent {
protected:
    void OnStart() override;
    void SetClientConfigContent() override;
};

// Shows the title of the event.
class UIEventTitleLabel : public SceneObjectBase {
protected:
    void OnStart() override;
};

// Dresses a machine on the map of an event. Any of its parts may be missing.
class UISlotClientConfigSetter : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    using Particle = Ref<ParticleSystem>;
    static void SetParticleColor(const Particle& particle, const Color& one, const Color& other);

    Ref<Sprite> gaugeSprite_;
    Particle gaugeParticle_, battleAttackParticle_, battleRewardParticle_, battleItemParticle_,
        collectItemParticle_;

    TEMPLATE_FIELDS(UISlotClientConfigSetter, gaugeSprite_, gaugeParticle_, battleAttackParticle_,
                    battleRewardParticle_, battleItemParticle_, collectItemParticle_)
};

}  // namespace Kd521
