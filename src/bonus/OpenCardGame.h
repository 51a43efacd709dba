// Most bonus games are of this kind: cards lie face down, each pick reveals the next score name, and the game
// ends with a losing card or when nothing is left to win. Chips add up, and multiplier cards multiply the
// sum.
//
// In the template of such a game "card00_locator", "card01_locator" and so on are the places of the cards,
// and one more object is the card that is copied to them. A BonusGameScoreBoard shows what has been won so
// far.
#pragma once

#include "bonus/BonusGame.h"
#include "bonus/OpenCardButton.h"
#include "core/Dictionary.h"
#include "core/rules/BonusGames.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class OpenCardGame : public BonusGame {
public:
    using CardList = RefList<OpenCardButton>;

    static constexpr const char* CARD = "card";  // names of places begin and end with these
    static constexpr const char* LOCATOR = "_locator";
    static constexpr const char* CARD_SHADOW = "s_black";
    static constexpr Vec3 CARD_SCALE{165.15F, 240, 0};

    void Init(PickCardsResultParam result, std::int64_t bet,
              std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) override;
    bool IsCanPlay() const override;

    void SetResult(PickCardsResultParam result) { pickResults_ = std::move(result); }
    const PickCardsParam& gameParam() const;

protected:
    void Setting() override;
    Routine AutoSelectCoroutine() override;
    void OnGameOver() override;
    Routine DisplayMegaBonus(std::int64_t resultChips) override;
    void ResultPerformance() override;
    std::int64_t GetResultChip() const override;
    void GameEnd() override;

    // ---- The cards

    virtual Vec3 cardSize() const { return CARD_SCALE; }  // of the area that can be touched
    // The places of the cards, looked up when first needed; empty when the template has none.
    virtual const RefList<SceneObject>& cardLocator() const;
    virtual std::string cardSamplePath() const { return {}; }  // the name of the card that is copied
    virtual const ObjectRef& cardSample() const;
    virtual const Dictionary<std::string, std::string>& spriteDic() { return spriteDic_; }  // by score name

    virtual void CreateAllCards();
    virtual Routine CardShakeCrc();
    void StartCardShake();
    void StopCardShake();

    // ---- A pick

    virtual void PickOneCard(const Ref<OpenCardButton>& card);
    virtual void SetCardImage(const Ref<OpenCardButton>& card, const std::string& scoreName);
    virtual std::string DequeueScoreName();  // the next one, which is taken off the list
    virtual void UpdateCardList(const Ref<OpenCardButton>& card);
    virtual void CheckGameOver(const std::string& scoreName);
    virtual bool IsGameOver(const std::string& scoreName);
    virtual void SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName, bool isSelected);
    virtual void UnusedCardTurnOver();

    virtual void SetEnableCardList(const CardList& cards, bool isEnable);
    virtual Ref<Sprite> GetCardShadow(const ObjectRef& card);

    // ---- For games derived from this one

    // The object `cardSamplePath` of the model, with what a card needs besides its pictures.
    template <class Card>
    ObjectRef FindCardSample() const {
        const ObjectRef sample = SafeFindChildren(thisModel(), cardSamplePath());
        if (!sample) return nullptr;
        sample->GetOrAddComponent<Card>();
        AddCollider(sample);
        return sample;
    }
    // Adds a collider of the size `cardSize`, unless the card has one.
    void AddCollider(const ObjectRef& card) const;
    // A copy of the sample at that place, which reports to this game.
    Ref<OpenCardButton> CreateCard(const ObjectRef& place);
    RefList<SceneObject> FindLocators(const ObjectRef& below, std::int32_t count) const;
    bool HasNextName() const;
    void ShowScore(const std::string& scoreName);
    // Chips and multiplier of the cards that were picked, as the score board shows them.
    virtual std::pair<std::int64_t, std::int64_t> GetScore() const;
    // Whether the prize of a card that was picked is won already, to be ticked off.
    virtual bool IsWon(const std::string&) const { return true; }

    // ---- What cards are worth

    PickCardDefineParam DefineOf(const std::string& scoreName) const;
    rules::BonusCard CardOf(const std::string& scoreName) const;
    PickCardType::ID TypeOf(const std::string& scoreName) const;
    void InitCardName();
    // The names of the best and of the poorest card that begin with `prefix`; empty without any.
    virtual std::string GetMaxName(const std::string& prefix) const;
    virtual std::string GetMinName(const std::string& prefix) const;
    static bool ContainsCard(const CardList& cards, const std::string& scoreName);

    RoutineHandle shakeCor_;
    CardList cardList_;        // in the order of their places
    CardList unUsedCardList_;  // not picked yet, in the same order
    CardList usedCardList_;    // in the order of picking
    std::int32_t pickCount_ = 0;
    mutable RefList<SceneObject> cardLocator_;
    mutable ObjectRef cardSample_;
    Dictionary<std::string, std::string> spriteDic_;

private:
    std::string FindName(const std::string& prefix, std::int32_t worst,
                         bool (*isBetter)(std::int32_t, std::int32_t)) const;

    mutable PickCardsParam gameParam_{nullptr};
};

}  // namespace Kd521
