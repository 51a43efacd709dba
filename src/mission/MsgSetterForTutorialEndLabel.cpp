/*
 * Puts the number of tutorial stages plus one into the label: 3 such stages give 4.
 */
#include "mission/MsgSetterForTutorialEndLabel.h"

#include "data/Work.h"
#include "data/mission/WorkTutorial.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(MsgSetterForTutorialEndLabel)

void MsgSetterForTutorialEndLabel::OnStart() {
    if (Work::instance()) SetNumParams({Work::tutorial()->tutorialStageCount() + 1});
}

}  // namespace Kd521
