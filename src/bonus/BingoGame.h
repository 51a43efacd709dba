// Bingo: each press stops the roulette on a ball, and a ball that is on the sheet strikes its cell. The
// server has drawn how many lines there will be, and with them the prize; numbers and balls are drawn here to
// fit.
#pragma once

#include "bonus/BingoSheet.h"
#include "bonus/BonusGame.h"
#include "bonus/BonusGameRewardTable.h"
#include "bonus/OpenCardButton.h"
#include "core/SoundNames.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

struct BingoGameConstant {
    static constexpr const char* LeftMessageID = "MSG_ID_GAME_BONUSGAME_LEFT";
    static constexpr const char* LineMessageID = "MSG_ID_GAME_BONUSGAME_LINE";
    static constexpr const char* LinesMessageID = "MSG_ID_GAME_BONUSGAME_LINES";
    static constexpr Color HitColor = Color::Rgb(0xB46565, 128.0F / 255);
    static constexpr Color MissColor = Color::Rgb(0x808080, 128.0F / 255);
};

// Stops the roulette, and can be pressed again for the next ball.
class BingoButton : public OpenCardButton {
public:
    void ResetButton() { isUsed_ = false; }

protected:
    std::string turnSoundName() const override { return SEName::Click01; }
    void OnTurnOver(const std::string& scoreName, bool isSelected) override;
    void OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names) override;
};

// Numbers that run until one is drawn. Its animator has the states "nt", "click" and "miss".
class BingoRoulette : public SceneObjectBase {
public:
    void SetupValue(std::int32_t min, std::int32_t max, std::vector<std::int32_t> sheetValues);
    void SetValueRange(std::int32_t min, std::int32_t max);
    void SetBingoSheetValueList(std::vector<std::int32_t> values) {
        bingoSheetValueList_ = std::move(values);
    }

    void StartRoulette();
    void StopRoulette(std::int32_t value);
    void SetValue(std::int32_t value);  // in the colour of a hit when it is on the sheet
    void PlayBingoStartAnimation();
    void PlayMissAnimation(Callback<> callback) { StartRoutine(MissAnimationCoroutine(std::move(callback))); }
    Routine MissAnimationCoroutine(Callback<> callback);

private:
    Routine RouletteCoroutine();

    Ref<Label> valueLabel;
    Ref<Sprite> bg;
    Color hitColor = BingoGameConstant::HitColor;
    Color missColor = BingoGameConstant::MissColor;
    std::int32_t minValue_ = 1;
    std::int32_t maxValue_ = 10;
    std::vector<std::int32_t> bingoSheetValueList_;
    std::vector<std::int32_t> consumedValueList_;  // balls that were shown
    RoutineHandle rouletteCoroutine_;

    TEMPLATE_FIELDS(BingoRoulette, valueLabel, bg, hitColor, missColor)
};

// How many balls are left.
class BingoLeftLabel : public SceneObjectBase {
public:
    using PickValues = std::shared_ptr<const std::vector<std::int32_t>>;
    void SetPickValueList(PickValues values) { pickValueList_ = std::move(values); }

protected:
    void FrameUpdate() override;

private:
    PickValues pickValueList_;
    std::optional<std::size_t> shown_;
};

// A row for each number of lines. Seven cannot be made, so the last row stands for eight.
class BingoRewardTable : public BonusGameRewardTable {
public:
    void SetCursor(std::int32_t lineCount);

protected:
    void CreateRewardTable() override;
};

class BingoGame : public BonusGame {
public:
    void Init(PickCardsResultParam result, std::int64_t bet,
              std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) override;
    // Fills the sheet with new numbers that lead to this result.
    void SetResult(PickCardsResultParam result, Callback<> callback);
    std::int32_t bingoLineCount() const { return bingoSheet_->GetBingoCount(); }

protected:
    void GameStart() override;
    Routine AutoSelectCoroutine() override;
    void Setting() override;
    std::int64_t GetResultChip() const override;
    void GameEnd() override;

    virtual std::int32_t DequeueValue();
    virtual void CheckGameOver();
    virtual bool IsGameOver() { return resultValueList_->empty(); }

    void PickOneBall(const Ref<OpenCardButton>& button);
    void OnStopRoulette(const std::string& scoreName);

    std::int32_t freeCellCount_ = 3;
    std::int32_t minCellValue_ = 1;
    std::int32_t maxCellValue_ = 15;
    Ref<BingoSheet> bingoSheet_;
    Ref<BingoRoulette> roulette_;
    ObjectRef bingoEffect_;  // the banner that celebrates a line
    Ref<BingoButton> rouletteButton_;
    ObjectRef hand;  // points at the button while a ball can be drawn
    PickCardsParam gameParam_{nullptr};
    std::shared_ptr<std::vector<std::int32_t>> resultValueList_ =
        std::make_shared<std::vector<std::int32_t>>();

private:
    Routine SetUpSheet(PickCardsResultParam result, Callback<> callback);
    void StartGame();
    void WaitForPick();
    Routine StrikeCoroutine(std::int32_t value);
    Routine BingoCoroutine();
    ObjectRef ShowOnCell(const char* effect, const Ref<BingoCell>& cell);
    std::int32_t WantedLines() const;

    TEMPLATE_FIELDS(BingoGame, freeCellCount_, minCellValue_, maxCellValue_, bingoSheet_, roulette_,
                    bingoEffect_, rouletteButton_, hand)
};

}  // namespace Kd521
