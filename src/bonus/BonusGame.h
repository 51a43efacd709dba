// The base of all bonus games. The server has drawn how the game ends before it begins: a list of score
// names, which the player reveals pick by pick. At the end the won chips are counted into the play that the
// game interrupts, and the player goes back to the machine.
//
// The template of a machine's game carries the game's class on its root, and an animator whose trigger "Out"
// lets the game leave the screen. The game is over when that animator leaves the state with a DeleNotify1.
//
//     class BonusGameCoinToss : public OpenCardGame {
//         std::string cardSamplePath() const override { return "card_form"; }
//         bool IsAwesome() const override { return ContainsCard(usedCardList_, maxScoreName_); }
//     };
#pragma once

#include "core/SortingLayerName.h"
#include "core/SoundNames.h"
#include "data/bonus/MiniGameParam.h"
#include "data/bonus/PickCardsParam.h"
#include "data/slot/ChipOffsetHandler.h"
#include "engine/ui/Label.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class OpenCardButton;

class BonusGame : public Base_Varn {
public:
    MEMBER_ENUM(MINI_GAME_FLOW, READY, PLAY, RESULT)
    MEMBER_ENUM(EFFECT_FLOW, START, GAME_PLAY, DISPLAY_MESSAGE, UNUSED_CARD_OPEN, DISPLAY_SCORE, END)
    MEMBER_ENUM(BONUS_RESULT_MESSAGE, FINISH, GOOD, GREAT, AWESOME, NONE)

    static constexpr const char* SE_ATARI = SEName::Atari01;
    static constexpr const char* SE_HAZURE = SEName::Hazure01;
    static constexpr const char* ANIM_VALID = "VALID";  // triggers of a card
    static constexpr const char* ANIM_GRAY = "GREYOUT";
    static constexpr const char* CARD_NAME_WRONG = "WRONG";
    static constexpr const char* CARD_NAME_NORMAL = "NORMAL";
    static constexpr const char* CARD_NAME_MULTI = "MULTI";
    static constexpr std::int32_t NOMAL_DIGIT = 4;       // digits of an amount on a card
    static constexpr std::int64_t REWARD_DIV = 100;      // the values of cards are percent of the bet
    static constexpr const char* CHECKBOX = "CheckBox";  // objects of the box for automatic play
    static constexpr const char* CHECKBOX_CHECK = "check";
    static constexpr const char* CHECKBOX_RECT = "rect";
    static constexpr const char* CHECKBOX_LABEL = "appeal_label";

    // A row of the legend that says what a card is worth.
    class ScoreDescriptionItem {
    public:
        ScoreDescriptionItem(std::string spriteName, Ref<Label> label, std::string scoreName)
            : spriteName_(std::move(spriteName)),
              label_(std::move(label)),
              scoreName_(std::move(scoreName)) {}

        const std::string& spriteName() const { return spriteName_; }
        const std::string& scoreName() const { return scoreName_; }
        void SetScore(const PickCardsParam& param, std::int64_t bet);

    private:
        std::string spriteName_;
        Ref<Label> label_;
        std::string scoreName_;
    };

    // The finish event runs once the game has left the screen.
    virtual void Init(PickCardsResultParam result, std::int64_t bet,
                      std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent);

    const PickCardsResultParam& pickResults() const { return pickResults_; }  // what is still to be revealed
    MINI_GAME_FLOW gameFlow() const { return gameFlow_; }
    EFFECT_FLOW effectFlow() const { return effectFlow_; }
    bool canOpenCard() const { return gameFlow_ == MINI_GAME_FLOW::PLAY; }
    bool CanPlayBonusGame() const { return canOpenCard(); }
    static MiniGameParam minigame();  // of the machine; none when it has no game

    void SetBet(std::int64_t bet) { bet_ = bet; }
    void SetChipOffsetHandler(std::shared_ptr<ChipOffsetHandler> handler) {
        chipOffsetHandler_ = std::move(handler);
    }
    void SetFinishEvent(Callback<> event) { finishEvent_ = std::move(event); }

protected:
    std::string panelLayer() const override { return std::string(SortingLayerName::MiniGame); }
    void OnStart() override;
    void OnRemove() override { finishEvent_ = {}; }

    // ---- The start

    virtual void GameStart();               // starts the automatic player, if wanted
    virtual Routine AutoSelectCoroutine();  // who picks in place of the player
    virtual void Setting();
    virtual Routine BonusGameStartEffectCoroutine(Callback<> callback);  // waits until the game has opened
    // For a game that cannot be played: its win is counted, and the player goes back to the machine.
    void GiveUp(const PickCardsResultParam& result);

    // ---- Faces of cards

    virtual void SetMultiFront(const PickCardDefineParam& define, const Ref<OpenCardButton>& button,
                               bool isSelected);
    virtual void SetNumberFront(const PickCardDefineParam& define, const Ref<OpenCardButton>& button,
                                bool isSelected);
    virtual void SetWrongFront(const Ref<OpenCardButton>& button);
    virtual void SetCardFrontState(const Ref<OpenCardButton>& button, const std::string& text,
                                   const std::string& soundID, bool backActive, bool textActive,
                                   bool isValid);

    // ---- The end, in the order in which it happens

    virtual void OnGameOver();
    virtual Routine DisplayGameResult(std::int64_t resultChips);
    void DisplayGrade(std::int64_t resultChips);  // and then what has been won
    virtual Routine DisplayMegaBonus(std::int64_t resultChips);
    virtual void ResultPerformance() {}
    virtual std::int64_t GetResultChip() const { return 0; }
    // The best grade whose function below says yes.
    virtual BONUS_RESULT_MESSAGE GetResultMessage() const;
    virtual bool IsAwesome() const { return false; }
    virtual bool IsGreat() const { return false; }
    virtual bool IsGood() const { return false; }
    virtual void GameEnd();  // games that override it call it first, then LeaveScreen
    // Plays the way out, then removes the game and runs the finish event, or the other way round.
    void LeaveScreen(bool isFinishedFirst = false);

    // ---- The box that lets the next game play by itself

    virtual Routine CreateAutoPlayCheckBoxCor();
    virtual void CreateAutoPlayCheckBox(const std::string& box, const std::string& check,
                                        const std::string& rect, const std::string& label);
    virtual void SetAutoSkip(bool isAutoSkip);

    // ---- Seconds

    float RESULT_WAIT_TIME = 1;     // from the last pick to the result
    float GAMEOVER_WAIT_TIME = 1;   // from the result to the grade
    float RESULT_PERFORM_TIME = 3;  // for the cards that nobody has picked
    float SHAKE_INTERVAL_TIME = 1.5F;

    // ---- The game

    PickCardsResultParam pickResults_{nullptr};
    EFFECT_FLOW effectFlow_ = EFFECT_FLOW::START;
    MINI_GAME_FLOW gameFlow_ = MINI_GAME_FLOW::READY;
    Callback<> finishEvent_;
    std::shared_ptr<ChipOffsetHandler> chipOffsetHandler_;
    std::int64_t resultWinChips_ = 0;
    std::int64_t bet_ = 0;
    BONUS_RESULT_MESSAGE bonusResultMessage_ = BONUS_RESULT_MESSAGE::FINISH;
    bool initAutoSkip_ = false;  // whether this game plays by itself
    std::string maxScoreName_;   // the best and the poorest card that wins chips
    std::string minScoreName_;
    std::string maxMultiName_;  // the same of cards that multiply chips
    std::string minMultiName_;
    RoutineHandle autoSkipCoroutine_;

private:
    Routine GoBack(std::int64_t chips);
};

}  // namespace Kd521
