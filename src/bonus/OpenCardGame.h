// Most bonus games are of this kind: cards lie face down, each pick reveals the next score name, and the game
// ends with a losing card or when nothing is left to win. Chips add up, and multiplier cards multiply the
// sum.
//
// In the template of such a game "card00_locator", "card01_locator" and so on are the places of the cards,
// and one more object is the card that is copied to them.
#pragma once

#include "bonus/BonusGame.h"
#include "bonus/OpenCardButton.h"
#include "core/Dictionary.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// Not open yet: no cards are laid out.
class OpenCardGame : public BonusGame {
public:
    using CardList = engine::RefList<OpenCardButton>;

    static constexpr const char* CARD = "card";  // names of places begin and end with these
    static constexpr const char* LOCATOR = "_locator";
    static constexpr const char* CARD_SHADOW = "s_black";
    static constexpr Vec3 CARD_SCALE{165.15F, 240, 0};

    void SetResult(PickCardsResultParam result) { pickResults_ = std::move(result); }
    const PickCardsParam& gameParam() const;

protected:
    // ---- The cards

    virtual Vec3 cardSize() const { return CARD_SCALE; }  // that can be touched
    // Found when they are first needed.
    virtual const engine::RefList<SceneObject>& cardLocator() const { return cardLocator_; }
    virtual std::string cardSamplePath() const { return {}; }  // the name of the card that is copied
    virtual const ObjectRef& cardSample() const { return cardSample_; }
    virtual const Dictionary<std::string, std::string>& spriteDic() { return spriteDic_; }  // by score name

    virtual void CreateAllCards() {}
    virtual Routine CardShakeCrc() { return {}; }
    void StartCardShake() {}
    void StopCardShake() {}

    // ---- A pick

    virtual void PickOneCard(const Ref<OpenCardButton>& card) {}
    virtual void SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName) {}
    virtual std::string DequeueScoreName() { return {}; }  // the next one, which is taken off the list
    virtual void UpdateCardList(const Ref<OpenCardButton>& card) {}
    virtual void CheckGameOver(const std::string& scoreName) {}
    virtual bool IsGameOver(const std::string& scoreName) { return true; }
    virtual void SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                              bool isSelected) {}
    virtual void UnusedCardTurnOver() {}

    virtual void SetEnableCardList(const CardList& cards, bool isEnable);
    virtual Ref<Sprite> GetCardShadow(const ObjectRef& card);

    // ---- What cards are worth

    void InitCardName() {}
    // Of the best and of the poorest card whose name begins so; empty without any.
    virtual std::string GetMaxName(const std::string& prefix) const { return {}; }
    virtual std::string GetMinName(const std::string& prefix) const { return {}; }
    static bool ContainsCard(const CardList& cards, const std::string& scoreName);

    RoutineHandle shakeCor_;
    CardList cardList_;        // in the order of their places, like the next
    CardList unUsedCardList_;  // not picked yet
    CardList usedCardList_;    // in the order of picking
    std::int32_t pickCount_ = 0;
    mutable engine::RefList<SceneObject> cardLocator_;
    mutable ObjectRef cardSample_;
    Dictionary<std::string, std::string> spriteDic_;

private:
    mutable PickCardsParam gameParam_{nullptr};

    TEMPLATE_FIELDS(OpenCardGame)
};

}  // namespace Kd521
