// The reels of a machine, as one: the component on the root of its reel template, which stands in the scene
// as "Slot".
//
//     panel->Init(reelName, machine, {}, blackList, false);            // once
//     panel->StartSpin(grid, isFast, reachStart, reachEnd);            // ... and it spins while IsSpinning()
//
// It decides nothing. The reels stop on the grid that they are given, one after another, and run on as long
// as there is none. Machines that reveal something afterwards derive from it; docs/machines.md tells how
// their templates are written.
//
// A grid is a list of symbol ids, row by row from the top, and a cell is a place in it. Every column is a
// reel.
#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "core/SceneObjectBase.h"
#include "core/SoundNames.h"
#include "data/slot/GridRules.h"
#include "data/slot/SlotMachineParamHandler.h"
#include "data/slot/SlotPanelState.h"
#include "data/slot/SpinResultUtil.h"
#include "engine/Fields.h"
#include "slot/reels/SlotReachEffect.h"
#include "slot/reels/SlotReel.h"

namespace Kd521 {

class SlotPanel : public SceneObjectBase {
public:
    using SpriteNames = SlotMachineParamHandler::SpriteNames;
    using RowLists = std::vector<std::vector<std::int32_t>>;  // for each column some of its rows
    using ReelList = std::vector<std::unique_ptr<SlotReel>>;

    static constexpr std::int32_t NO_REACH = GridRules::NO_REACH;

    // --- the machine ---

    // The names of symbols that no hidden cell may show are the black list; the emphasis list has no meaning
    // yet.
    virtual void Init(const std::string& reelName, const SlotMachineParam& machine,
                      const std::vector<std::string>& emphasisList,
                      const std::vector<std::string>& symbolChangeBlackList, bool playSymbolChange);
    // To another set of reels of the same shape, such as that of free spins.
    void ChangeReel(const std::string& reelName);
    // Shows a whole grid at rest. A grid of another size changes nothing.
    void SetSymbols(const SlotGrid& symbols);

    // --- a spin ---

    // Between the two columns of the reach the reels stop slowly. A reveal changes the given cells once all
    // rest.
    void StartSpin(std::optional<SlotGrid> symbols, bool isFast = false,
                   std::int32_t reachStartReelNum = NO_REACH, std::int32_t reachEndReelNum = NO_REACH,
                   bool playSymbolChange = false, CellList changeSymbols = {});
    // Gives a result to reels that spin already.
    void SetSpinResultInSpining(std::optional<SlotGrid> symbols, std::int32_t reachStartReelNum,
                                std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols,
                                const std::string& facebookID, bool useDummyFBIcon);
    // The reels stop as fast as they can, on this grid or the one they have. Without a grid they spin on.
    void StopSpin(std::optional<SlotGrid> symbols = {});
    // The player wants the reels to stop, but they have to wait for the server.
    bool isClickedStop_ = false;

    SlotPanelState::ID state() const { return state_; }
    bool IsSpinning() const { return state_ != SlotPanelState::ID::STOP; }

    // --- presentation, once they rest ---

    // The win animations of these cells; players' pictures only count on battle machines.
    virtual void SymbolAnimation(const CellList& cells, bool useFacebookIcon);
    virtual void SymbolAnimationForBossBattle(const CellList& cells, bool useFacebookIcon, bool useDummyIcon);
    void StopSymbolAnimation();
    float GetAnimLength(std::int32_t cell);  // in seconds, of the animation that has started there

    virtual void SymbolChangeEffect(const CellList& cells);
    void SymbolChangeEffect(std::int32_t cell);
    virtual void StopSymbolChangeEffect();  // hides the effects
    virtual void EndSymbolChangeEffect();   // removes the effects
    void ChangeSymbolSprites(const CellList& cells, const std::string& sprite);
    void ChangeSymbolSprite(std::int32_t cell, const std::string& sprite);

    // --- its parts, made when they are first needed ---

    // Names of sprites that wait to be shown, for each column from the bottom up.
    class SymbolQueues {
    public:
        explicit SymbolQueues(std::int32_t column) : queues_(static_cast<std::size_t>(column)) {}

        void AddSymbols(const SpriteNames& grid);  // behind those that wait already
        std::optional<std::string> GetSpriteName(std::int32_t column);
        std::int32_t GetRestCount(std::int32_t column) const;
        void Clear();

    private:
        std::vector<std::deque<std::string>> queues_;
    };

    const SlotMachineParam& param() const { return param_; }
    const std::string& reelName() const { return reelName_; }
    ReelList& reels();
    SlotMachineParamHandler& paramHandler();
    SymbolQueues& dummySymbolQueues();  // to spin past
    SymbolQueues& stopSymbolQueues();   // to stop on
    float stopWaitMax() const;          // seconds until a long spin is reported

protected:
    using SoundsByColumn = SlotMachineParamHandler::SoundsByColumn;
    using ReelState = SlotReel::ReelSpinState;

    static constexpr const char* REEL_TRANS = "s_slotReelFlame_0";  // and the number of the reel, from 1
    static constexpr const char* REACH_SE1 = SEName::Reach01;
    static constexpr const char* REACH_SE2 = SEName::Reach02;
    static constexpr float STOP_WAIT_MAX = 20;

    // --- what panels of single machines replace ---

    virtual std::string symbolChangeClipName() const;
    virtual ReelList InitReels();
    SlotReel::Setting ReelSetting(std::int32_t reel);  // for InitReels
    virtual Routine SpiningCoroutine();
    virtual Routine ConfirmStopConditionCoroutine();
    virtual void StopSpin(const SpriteNames& symbols);
    virtual void SymbolChange();              // on each frame until the reveal has begun
    virtual Routine SymbolChangeCoroutine();  // to the wild symbol
    // The sprite of a symbol that comes in at the top.
    virtual std::string GetSymbolName(std::int32_t reelNumber, ReelState state);
    virtual void SetSymbolChangeEffectTime();
    virtual void SetFacebookIcon(const std::string& facebookID, bool useDummyFBIcon) {}

    // --- what those panels use ---

    // False, and nothing happens, when the present state does not lead to that one.
    bool SetState(SlotPanelState::ID state);
    void ForceSpining();  // at full speed at once
    // Sets the cells that are going to change, instead of those that the spin has begun with.
    void SetReveal(bool playSymbolChange, CellList cells);
    void StartSymbolChangeCoroutine();
    Routine ChangeSymbolsCoroutine(std::string sprite);  // under the effect that has begun
    void EndSymbolChange();

    // The next symbol of the grid, from the bottom up. None for a reel that is not about to stop, and beyond
    // the grid.
    std::optional<std::string> TakeStopSymbol(std::int32_t reelNumber, ReelState state);
    // Whether the cell of the symbol that has just been taken is to change afterwards.
    bool IsHiddenStopCell(std::int32_t reelNumber) {
        return canCurPlaySymbolChange_ && IsChangeSymbol(StopCell(reelNumber));
    }
    std::int32_t StopCell(std::int32_t reelNumber) {
        return reelNumber + column_ * stopSymbolQueues().GetRestCount(reelNumber);
    }
    std::string GetDummySymbol(std::int32_t reelNumber);
    // What a hidden cell shows: its symbol, or another one if that may not be seen there.
    std::string HideInBlackList(std::int32_t reelNumber, const std::string& name);
    // A symbol that may be seen in a hidden cell and differs from all that the reel to the left shows; for
    // the first reel, from all on which the second one stops.
    std::string GetStrangeSymbol(std::int32_t reelNumber);
    bool IsWild(const std::string& sprite);

    void SetReachEffect(std::int32_t reel);
    void RemoveReachEffect(std::int32_t reel);
    // Sends the long-spin log when it is time, once.
    void ConfirmSendLongSpinLog(double time, bool& isSent, const std::string& cause);
    const ObjectRef& effectLayer();  // the scene's object "SlotEffects", on which effects lie
    bool IsChangeSymbol(std::int32_t cell) const {
        return std::ranges::find(changeSymbolList_, cell) != changeSymbolList_.end();
    }
    // Gives each reel its rows of these cells, columns in the order in which they first occur.
    void EachReelOf(const CellList& cells, const auto& action) {
        for (const auto& [column, rows] :
             SpinResultUtil::ConvertValidSymbolListtoDictionary(cells, column_, row_)) {
            action(*reels().at(static_cast<std::size_t>(column)), rows);
        }
    }

    // --- symbols that vanish, and those above that fall into the gaps ---

    void SetMoveSymbolLists(const CellList& vanishing);
    RowLists GetChangeSymbolReelIndexList() const;
    RowLists GetSymbolMoveNumList() const;  // by how many rows the symbol falls that ends in a row
    void SetMoveState();
    void CopyUpperSymbol(std::int32_t column);
    void UpdateMoveStartPosition(std::int32_t column);
    // True when all symbols have arrived.
    bool SymbolMove(Vec3 acceleration, double time, const RowLists& moveNums);
    void StopSymbolMove();

    void OnStart() override;
    void FrameUpdate() override;
    void OnRemove() override;

    SlotMachineParam param_{nullptr};
    std::string reelName_;
    std::int32_t row_ = 0;
    std::int32_t column_ = 0;
    std::optional<SlotGrid> stopSymbols_;
    std::optional<SoundsByColumn> stopSEs_;
    bool canCurPlaySymbolChange_ = false;
    CellList changeSymbolList_;
    float changeEffectTime_ = 0;  // seconds
    RoutineHandle spinCoroutine_;
    RoutineHandle changeCoroutine_;

    // --- how they move; times in seconds, divided by the speed of the spin unless said otherwise ---
    float startAcceleration = 0.2F;
    float maxSpinSpeed = 25;
    float startSpinInterval = 0;
    float stopSpinInterval = 0.4F;
    float maxSpeedTime = 0.1F;    // at full speed, at least
    std::int32_t stopFrame = 35;  // in hundredths of a second, whatever the speed
    float overRun = 0.1F;
    RefList<SlotReachEffect> reachEffects;  // for each reel
    float fastSpeed_ = 2;
    float reachIntervalTime_ = 2;  // whatever the speed
    bool playReachIntervalInForceStop_ = false;
    bool waitAfterBingo_ = false;

private:
    std::string NextStopSymbol(std::int32_t column);
    // Any symbol that suits. Should the machine have none, the last one drawn.
    std::string DrawDummySymbol(std::int32_t reelNumber,
                                const std::function<bool(const std::string&)>& suits);

    // A result, for a spin that begins or is under way.
    void SetResult(std::optional<SlotGrid> symbols, std::int32_t reachStartReelNum,
                   std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols);

    std::optional<SoundsByColumn> SoundsOf(const std::optional<SlotGrid>& symbols);

    // What each state does in a frame.
    void UpdateState();
    void Starting();
    void Spin();
    void DecrlarationStart();
    void Stopping();
    void Report(const std::exception_ptr& exception);

    Routine StartCoroutine();
    Routine StopCoroutine();
    float StopInterval(std::int32_t reel) const;  // until the next reel stops, in seconds
    void ForceStart();
    void ForceSpin();
    void StopLoops();

    bool AreAllReels(ReelState state);
    bool IsReelFixing(std::int32_t reel);
    Task<void> StartReachAsync();
    void EndReach();

    SlotReelSchemaParam ReelSchema(const std::string& reelName);

    SlotPanelState::ID state_ = SlotPanelState::ID::STOP;
    ReelList reels_;
    std::unique_ptr<SlotMachineParamHandler> paramHandler_;
    std::optional<SymbolQueues> dummySymbolQueues_;
    std::optional<SymbolQueues> stopSymbolQueues_;
    ObjectRef effectLayer_;
    RowLists moveSymbolLists_;
    RoutineHandle startCoroutine_;

    float speedScale_ = 2;
    float tmpStopInterval_ = 0;
    std::int32_t reachStartReelNum_ = NO_REACH;
    std::int32_t reachEndReelNum_ = NO_REACH;
    bool playReachEffect_ = false;
    bool isEndReachEffect_ = false;
    bool isForceStop_ = false;
    bool isBroken_ = false;        // by an exception, until the next spin
    bool isDrawReported_ = false;  // that no symbol suits a hidden cell

    TEMPLATE_FIELDS(SlotPanel, startAcceleration, maxSpinSpeed, startSpinInterval, stopSpinInterval,
                    maxSpeedTime, stopFrame, overRun, reachEffects, fastSpeed_, reachIntervalTime_,
                    playReachIntervalInForceStop_, waitAfterBingo_)
};

}  // namespace Kd521
