// Pairs: a card that has been opened before wins when the same one comes again. The game ends with enough
// pairs or with the last card, which counts as a pair whatever it is.
#pragma once

#include "bonus/OpenCardGame.h"

namespace Kd521 {

class ConcentrationButton : public OpenCardButton {};

class ConcentrationGame : public OpenCardGame {
public:
    // The same entry of the machine's record as OpenCardGame::gameParam, with what only pairs need.
    const ConcentrationParam& gameParam() const;

protected:
    void ResultPerformance() override;
    std::int64_t GetResultChip() const override;
    std::pair<std::int64_t, std::int64_t> GetScore() const override;
    bool IsWon(const std::string& scoreName) const override;

    const ObjectRef& cardSample() const override;
    void CreateAllCards() override;
    void PickOneCard(const Ref<OpenCardButton>& card) override;
    bool IsGameOver(const std::string& scoreName) override;
    void SetCardFront(const Ref<OpenCardButton>& card, const std::string& scoreName,
                      bool isSelected) override;

    // The card that was picked last has this name: adds the pairs that it completes.
    virtual void UpdatePairNameList(const std::string& scoreName);
    void SetPairValidAnim(const OpenCardButton::ScoreNames& pairs);
    bool HasPair(const std::string& scoreName) const;

    std::int64_t multi_ = 1;
    std::vector<std::string> usedPairNameList_;  // in the order in which they were made

private:
    std::int64_t PairPercent() const;

    mutable ConcentrationParam gameParam_{nullptr};
};

}  // namespace Kd521
