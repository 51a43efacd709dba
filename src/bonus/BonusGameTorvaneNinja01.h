// Three ninjas hide behind cards. Each pick throws a star; the first ninja that is hit pays. Those who are
// worth more run away after some misses. The server has drawn who is caught; the misses before are drawn
// here.
#pragma once

#include "bonus/OpenCardGame.h"

namespace Kd521 {

// A card with a ninja, who shows up at times, and a hand that points at it while it can be picked.
class OpenCardButtonTorvaneNinja01 : public OpenCardButton {
public:
    using OpenCardButton::SetImage;
    void SetImage(const std::string& spriteName, const std::string& objectName) override;
    void PlayParticleEffect(const ObjectRef& smokeForm);

protected:
    void FrameUpdate() override;

private:
    ObjectRef hand_;
};

class BonusGameTorvaneNinja01 : public OpenCardGame {
public:
    static constexpr const char* PATH_CARDSAMPLE = "card_form";
    static constexpr std::int32_t NORMAL03_WRONG_MAX = 2;  // misses after which that ninja runs away
    static constexpr std::int32_t NORMAL02_WRONG_MAX = 5;
    // This ninja never runs away: it is caught before there are so many misses.
    static constexpr std::int32_t NORMAL01_WRONG_MAX = 5;
    static constexpr const char* NORMAL01 = "NORMAL01";
    static constexpr const char* NORMAL02 = "NORMAL02";
    static constexpr const char* NORMAL03 = "NORMAL03";
    static constexpr const char* HAZURE = "HAZURE";

    void Init(PickCardsResultParam result, std::int64_t bet,
              std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) override;

protected:
    using Names = std::vector<std::string>;

    std::string panelLayer() const override { return std::string(SortingLayerName::MapIcon); }
    Routine AutoSelectCoroutine() override;
    void Setting() override;
    void SetMultiFront(const PickCardDefineParam& define, const Ref<OpenCardButton>& button,
                       bool isSelected) override;
    void SetCardFrontState(const Ref<OpenCardButton>& button, const std::string& text,
                           const std::string& soundID, bool backActive, bool textActive,
                           bool isValid) override;
    Routine DisplayGameResult(std::int64_t resultChips) override;
    void ResultPerformance() override {}
    bool IsAwesome() const override { return ContainsCard(usedCardList_, maxScoreName_); }
    bool IsGreat() const override { return ContainsCard(usedCardList_, NORMAL02); }
    bool IsGood() const override { return false; }

    const RefList<SceneObject>& cardLocator() const override;
    std::string cardSamplePath() const override { return PATH_CARDSAMPLE; }
    const ObjectRef& cardSample() const override;
    void CreateAllCards() override;
    void PickOneCard(const Ref<OpenCardButton>& card) override;
    bool IsGameOver(const std::string& scoreName) override;
    void UnusedCardTurnOver() override;

    // ---- What the cards hide

    void CreateResultList();
    static std::int32_t GetWrongMaxNum(const std::string& scoreName);
    static Names GetNotFoundNinjaList(std::int32_t misses, const std::string& scoreName);
    static std::int32_t GetLeftNinjaNum(std::int32_t picks);
    static std::vector<std::int32_t> CreateShuffleResult(std::int32_t min, std::int32_t max);

    // ---- Ninjas and stars

    Routine AppearNinjaEffectCoroutine(Callback<> callback);
    Routine GoAwayNinjaEffectCoroutine(ObjectRef card, std::string scoreName);
    void ThrowStar(Vec3 cardPosition, const Ref<OpenCardButton>& card, const std::string& scoreName);
    Routine ThrowStarCoroutine(ObjectRef star, Vec3 target, Ref<OpenCardButton> card, std::string scoreName);
    void OnTurnEnd(const std::string& scoreName);
    Routine MissLabelInActiveCoroutine(ObjectRef label);

    ObjectRef throwingStar_;
    ObjectRef tesrik_;             // who throws
    float throwStarSpeed_ = 1500;  // units a second
    float ninjaGoAwaySpeed_ = 400;

private:
    void ShowNinja(const ObjectRef& card, const std::string& scoreName) const;
    void PlaySmoke(const Ref<OpenCardButton>& card) const;

    TEMPLATE_FIELDS(BonusGameTorvaneNinja01, throwingStar_, tesrik_, throwStarSpeed_, ninjaGoAwaySpeed_)
};

}  // namespace Kd521
