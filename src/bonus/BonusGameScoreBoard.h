// What a bonus game with cards has won so far: the chips, what multiplies them, and the sum. Beside it a list
// of prizes, in which those that were found are ticked off.
//
// A prize is an object below the board's neighbour "prizes", named after its score name, with a "label" and a
// "check".
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "ui/widget/numbers/Number.h"

namespace Kd521 {

class BonusGameScoreBoard : public SceneObjectBase {
public:
    // Call it when a card has been opened. The amounts count up to the new ones. Without a score name no
    // prize is ticked off: the card has won nothing yet.
    void Show(const std::string& scoreName, std::int64_t chips, std::int64_t multiplier, std::int64_t win);

protected:
    void OnStart() override;      // writes what each prize is worth
    void FrameUpdate() override;  // counts on to what has been won meanwhile

private:
    ObjectRef prizes_;
    Ref<Number> chips_;
    Ref<Label> multiplier_;
    Ref<Number> win_;
    std::int64_t wonChips_ = 0, wonSum_ = 0;
    std::int64_t countedChips_ = 0, countedSum_ = 0;

    TEMPLATE_FIELDS(BonusGameScoreBoard, prizes_, chips_, multiplier_, win_)
};

}  // namespace Kd521
