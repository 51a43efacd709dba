#include "bonus/OpenCardGame.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(OpenCardGame)

const PickCardsParam& OpenCardGame::gameParam() const {
    if (gameParam_) return gameParam_;
    const MiniGameParam game = minigame();
    const JsonConverter param = game ? game.param() : nullptr;
    gameParam_ = param ? param.ToSubClass<PickCardsParam>() : PickCardsParam();
    return gameParam_;
}

void OpenCardGame::SetEnableCardList(const CardList& cards, bool isEnable) {
    for (const auto& card : cards) card->set_canUse(isEnable);
}

Ref<Sprite> OpenCardGame::GetCardShadow(const ObjectRef& card) {
    return SafeGetComponentInChildren<Sprite>(card, CARD_SHADOW);
}

bool OpenCardGame::ContainsCard(const CardList& cards, const std::string& scoreName) {
    return std::ranges::any_of(cards, [&](const auto& card) { return card->scoreName() == scoreName; });
}

}  // namespace Kd521
