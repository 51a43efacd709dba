// The machines of free play as a row of cards in the hall, the open ones first. It is as wide as the screen,
// and scrolls when they need more room.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class UILobbySlotsRow : public SceneObjectBase {
protected:
    void OnStart() override;
    void AfterUpdate() override;  // the window can get another width

private:
    void AddCard(const std::string& slotID);
    void FitIntoScreen();

    Ref<ScrollView> view;
    Ref<Grid> row;
    ObjectRef card;  // copied for each machine

    TEMPLATE_FIELDS(UILobbySlotsRow, view, row, card)
};

}  // namespace Kd521
