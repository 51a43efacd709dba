// The common widgets on one screen, for whoever draws, tunes or tests them:
//
//     ./play --scene WidgetGallery
//
// The gallery stands in for the parts of the game that drive the widgets: the wallet, a boss, a mission.
#pragma once

#include "core/MsgText.h"
#include "core/SceneObjects.h"
#include "data/battle/HPDataParam.h"
#include "engine/Fields.h"
#include "ui/widget/buttons/UISlideToggleButton.h"
#include "ui/widget/lists/UIPartsBase.h"
#include "ui/widget/lists/UISelectBox.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/widget/lists/UIViewHandler.h"
#include "ui/widget/numbers/Number.h"

namespace game {

using namespace Kd521;

class WidgetGallery : public SceneObjectBase {
protected:
    void OnCreate() override;
    void OnStart() override;
    void FrameUpdate() override;
    void OnRemove() override;

private:
    // The only text that is looked up.
    struct Texts : MsgText {
        Texts();
        ~Texts() override { EndCurrent(); }
        LangType::ID langType() const override { return LangType::ID::MSG_LANG_TYPE_ENG; }
    };

    void FillList();
    void BuildRow(const EventBase& event);

    // What its buttons do.
    void Count();    // to other numbers
    void Collect();  // a reward, with coins that fly to the counter
    void Hit();      // the boss
    void Play();     // on in the mission
    void StartTimes();
    void Fly();
    void Vanish();
    void Celebrate();

    template <class T>
    Ref<T> Find(std::string_view name) const {
        return SafeGetComponentInChildren<T>(&object(), name);
    }

    ObjectRef chipIcon_;
    Ref<Kd384varn::Number> chips_;
    Ref<Kd384varn::Number> gems_;
    Ref<UISimpleScrollView> list_;
    Ref<Kd384varn::Number> built_;
    Ref<SceneObject> row_;
    Ref<UISelectBox> box_;
    Ref<UIViewHandler> views_;
    Ref<UISlideToggleButton> gameHold_;

    std::unique_ptr<Texts> texts_;
    HPDataParam boss_;
    std::int32_t rowsBuilt_ = 0;
    std::int32_t gemsCollected_ = 0;
    std::int64_t chipsShown_ = -1;
    std::int64_t missionProgress_ = 0;

    TEMPLATE_FIELDS(WidgetGallery, chipIcon_, chips_, gems_, list_, built_, row_, box_, views_, gameHold_)
    TEMPLATE_OPERATIONS(WidgetGallery, Count, Collect, Hit, Play, StartTimes, Fly, Vanish, Celebrate)
};

}  // namespace game
