// Sprites that show the item of a stage event, or its bosses, in place of what their template has. Only the
// event's own machines show them; others keep their sprites.
#pragma once

#include "data/event/StageEventParam.h"
#include "engine/Task.h"
#include "event/EventClientConfigContent.h"

namespace Kd521 {

class AbstractUIEventItemIcon : public AbstractUIEventClientConfigContent {
protected:
    using Sprites = std::vector<Ref<Sprite>>;

    void OnStart() override;
    void InitClientConfig();
    void SetClientConfigContent() override;

    virtual void ResetIcon() = 0;  // finds the sprites
    virtual void SetEventItemIcon();
    virtual void SetSmallEventItemIcon();

    RefList<Sprite> icons_;

private:
    Task<void> ShowAsync(std::string address, std::string spriteName);

    ReferenceEventTermType::ID eventTermType_ = ReferenceEventTermType::ID::VALID_TERM_ONLY;
    bool useSmallIconAtlas_ = false;  // which all events share
    std::int32_t load_ = 0;           // number of the newest load: only that one may show its picture

    TEMPLATE_FIELDS(AbstractUIEventItemIcon, eventTermType_, useSmallIconAtlas_)
};

// Changes the sprite on its own object.
class UIEventItemIcon : public AbstractUIEventItemIcon {
protected:
    void ResetIcon() override;
};

// Changes all sprites on its object and below it.
class UIEventItemIcons : public AbstractUIEventItemIcon {
protected:
    void ResetIcon() override;
};

// Gives all sprites on its object and below it the atlas of the event's bosses; which boss they show is in
// the template.
class UIEventBossIcons : public AbstractUIEventClientConfigContent {
protected:
    void OnStart() override;
    void SetClientConfigContent() override;

private:
    Task<void> ShowAsync(std::string address);
};

// An object beside the reels, there only in missions for the event's item. Once hidden it stays hidden.
class DieIfNotRelatedEventItemMission : public SceneObjectBase {
protected:
    void OnStart() override { FrameUpdate(); }
    void FrameUpdate() override;
};

}  // namespace Kd521
