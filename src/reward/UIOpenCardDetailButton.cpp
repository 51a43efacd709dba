/*
 * Looks the card up at each click, so a changed cardID counts at once; a null card opens nothing.
 */
#include "reward/UIOpenCardDetailButton.h"

#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "reward/UICardDetailWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIOpenCardDetailButton)

void UIOpenCardDetailButton::OnClickButton() {
    const CardDataParam card = CardDataManager::GetCard(cardID);
    if (!card.IsNull()) UICardDetailWindow::CreateUI(card, onClose);
}

}  // namespace Kd521
