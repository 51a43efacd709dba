#include "bonus/OpenCardButton.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(OpenCardButton)

const ObjectRef& OpenCardButton::cardBackObj() {
    if (!cardBackObj_) cardBackObj_ = SafeFindChildren(&object(), CARD_BACK);
    return cardBackObj_;
}
const ObjectRef& OpenCardButton::cardNumberObj() {
    if (!cardNumberObj_) cardNumberObj_ = SafeFindChildren(&object(), CARD_NUMBER);
    return cardNumberObj_;
}

void OpenCardButton::TurnOver(const std::string& scoreName, bool isSelected, const ScoreNames& names) {
    isUsed_ = true;
    scoreName_ = scoreName;
    OnTurnOver(scoreName, isSelected);
    if (isSelected) OnTurnEnd(scoreName, isSelected, names);
}

void OpenCardButton::OnTurnOver(const std::string& scoreName, bool isSelected) {
    onTurnOverEvent_(this, scoreName, isSelected);
}
void OpenCardButton::OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names) {
    onTurnEndEvent_(scoreName, isSelected, names);
}

void OpenCardButton::OnRemove() {
    onPressEvent_ = {};
    onTurnOverEvent_ = {};
    checkCanPlayBonusGameEvent_ = {};
    onTurnEndEvent_ = {};
}

}  // namespace Kd521
