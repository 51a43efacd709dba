// Tells beside the gift box what is in it: cards that the player does not have yet, gems and chips take turns
// each second.
#pragma once

#include "core/SceneObjects.h"
#include "data/event/StageEventParam.h"
#include "ui/widget/lists/UIViewHandler.h"

namespace Kd521 {

class UIGiftNoticePopUp : public SceneObjectBase {
protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    void Update();  // finds what there is to tell, once all have had their turn
    void UpdateCards();
    void UpdateKind(const char* name, const ObjectRef& form, bool isThere);
    void Sort();
    bool WantsCard(const std::string& cardID) const;
    ObjectRef Add(const std::string& name, const ObjectRef& form);
    void Remove(const std::string& name);

    Ref<UIViewHandler> viewHandler_;
    ObjectRef cardForm_, gemForm_, chipForm_, copyRoot_, windowRoot_;

    std::string eventID_;
    std::vector<std::string> names_;  // of the views, in their order; that of a card is its id
    float time_ = 0;
    std::size_t count_ = 0;

    TEMPLATE_FIELDS(UIGiftNoticePopUp, viewHandler_, cardForm_, gemForm_, chipForm_, copyRoot_, windowRoot_)
};

}  // namespace Kd521
