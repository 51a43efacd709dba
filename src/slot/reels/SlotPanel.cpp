// A spin from its start to the last reel that stops. What happens afterwards stands in SlotPanelReveals.cpp.
#include "slot/reels/SlotPanel.h"

#include "app/sound/SoundManager.h"
#include "core/Collections.h"
#include "core/SoundNames.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "slot/WorkSlotServerConnector.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanel)

using State = SlotPanelState::ID;

// ---- Queues

void SlotPanel::SymbolQueues::AddSymbols(const SpriteNames& grid) {
    // Walking the grid backwards puts the bottom row at the front of each queue. With 5 columns
    // and 15 cells, queue 0 receives cells 10, 5 and 0 in that order, which is the order in which
    // the symbols enter at the top.
    for (std::size_t cell = grid.size(); cell-- > 0;) queues_[cell % queues_.size()].push_back(grid[cell]);
}

std::optional<std::string> SlotPanel::SymbolQueues::GetSpriteName(std::int32_t column) {
    auto& queue = queues_.at(static_cast<std::size_t>(column));
    if (queue.empty()) return {};
    std::string name = std::move(queue.front());
    queue.pop_front();
    return name;
}

std::int32_t SlotPanel::SymbolQueues::GetRestCount(std::int32_t column) const {
    return static_cast<std::int32_t>(queues_.at(static_cast<std::size_t>(column)).size());
}

void SlotPanel::SymbolQueues::Clear() {
    for (auto& queue : queues_) queue.clear();
}

// ---- The machine

void SlotPanel::OnStart() {
    // Only fills the cache, so that later callers need no search of the scene if the object is
    // found now.
    effectLayer();
}

void SlotPanel::Init(const std::string& reelName, const SlotMachineParam& machine,
                     const std::vector<std::string>& emphasisList,
                     const std::vector<std::string>& symbolChangeBlackList, bool playSymbolChange) {
    // The new machine has to be in place and the old handler gone before ReelSchema is called,
    // because paramHandler() builds its handler from param_ on first use.
    param_ = machine;
    paramHandler_ = nullptr;
    const SlotReelSchemaParam schema = ReelSchema(reelName);
    if (!schema)
        throw ArgumentError(fmt::format("the machine {} has no reels {}", machine.slotID(), reelName));
    reelName_ = reelName;
    row_ = schema.row();
    column_ = schema.column();
    paramHandler().ChangeReel(reelName);
    if (!symbolChangeBlackList.empty()) paramHandler().InitSymbolChangeBlackList(symbolChangeBlackList);
    if (playSymbolChange) SetSymbolChangeEffectTime();
    isBroken_ = false;
}

// None when the machine has no such reels.
SlotReelSchemaParam SlotPanel::ReelSchema(const std::string& reelName) {
    const SlotReelParam reel = paramHandler().GetReel(reelName);
    return reel ? reel.schema() : nullptr;
}

// Reels that are unknown or have another shape are ignored without an error, since the reels and
// queues made so far are sized for the present rows and columns.
void SlotPanel::ChangeReel(const std::string& reelName) {
    const SlotReelSchemaParam schema = ReelSchema(reelName);
    if (!schema || schema.column() != column_ || schema.row() != row_) return;
    reelName_ = reelName;
    // Symbols of the old set that still wait would otherwise spin past on the new one.
    dummySymbolQueues().Clear();
    paramHandler().ChangeReel(reelName);
}

SlotMachineParamHandler& SlotPanel::paramHandler() {
    if (!paramHandler_) paramHandler_ = std::make_unique<SlotMachineParamHandler>(param_);
    return *paramHandler_;
}

SlotPanel::SymbolQueues& SlotPanel::dummySymbolQueues() {
    // The number of queues is fixed at the first use, so Init has to set column_ before that.
    if (!dummySymbolQueues_) dummySymbolQueues_.emplace(column_);
    return *dummySymbolQueues_;
}
SlotPanel::SymbolQueues& SlotPanel::stopSymbolQueues() {
    if (!stopSymbolQueues_) stopSymbolQueues_.emplace(column_);
    return *stopSymbolQueues_;
}

const ObjectRef& SlotPanel::effectLayer() {
    // A search that finds nothing is repeated on the next call.
    if (!effectLayer_) effectLayer_ = World::current().Find("SlotEffects");
    return effectLayer_;
}

SlotPanel::ReelList& SlotPanel::reels() {
    // Before Init column_ is 0 and this InitReels yields an empty list, so a later call tries
    // again.
    if (reels_.empty()) reels_ = InitReels();
    return reels_;
}

SlotPanel::ReelList SlotPanel::InitReels() {
    ReelList reels;
    for (std::int32_t i = 0; i < column_; ++i) reels.push_back(std::make_unique<SlotReel>(ReelSetting(i)));
    return reels;
}

// The children are numbered from 1, so reel 0 looks for "s_slotReelFlame_01". The getSymbol
// callback holds this panel by pointer, which works because the panel owns its reels. reachEffects
// needs an entry for each reel, though the entry may be empty.
SlotReel::Setting SlotPanel::ReelSetting(std::int32_t reel) {
    return {
        .reelNo = reel,
        .reel = SafeFindChildren(&object(), fmt::format("{}{}", REEL_TRANS, reel + 1)),
        .row = row_,
        .startAcceleration = startAcceleration,
        .maxSpinSpeed = maxSpinSpeed,
        .stopFrame = stopFrame,
        .overRun = overRun,
        .effectLayer = effectLayer(),
        .basic = param_.basic(),
        .getSymbol = [this](std::int32_t reelNo, ReelState state) { return GetSymbolName(reelNo, state); },
        .reachEffect = reachEffects.at(static_cast<std::size_t>(reel))};
}

void SlotPanel::SetSymbols(const SlotGrid& symbols) {
    if (std::ssize(symbols) != row_ * column_) return;
    const SpriteNames names = paramHandler().GetReelPanel(symbols);
    for (std::size_t cell = 0; cell < names.size(); ++cell) {
        const auto column = static_cast<std::size_t>(column_);
        // With 5 columns, cell 7 is row 1 of reel 2. The reel itself knows which of its symbols
        // stands in that row.
        SlotReel& reel = *reels().at(cell % column);
        const std::int32_t index =
            reel.ConvertCellIndexToSymbolIndex(static_cast<std::int32_t>(cell / column));
        reel.symbols().at(static_cast<std::size_t>(index))->ChangeSprite(names[cell]);
    }
}

// ---- The start

void SlotPanel::StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                          std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols) {
    // Start intervals, the time at full speed and ordinary stop intervals are divided by this
    // scale, so a fast spin with scale 2 waits half as long.
    speedScale_ = isFast ? fastSpeed_ : 1;
    isClickedStop_ = false;
    isBroken_ = false;
    SetResult(std::move(symbols), reachStartReelNum, reachEndReelNum, playSymbolChange,
              std::move(changeSymbols));
    EndSymbolChangeEffect();
    Work::slot()->PlaySpinStartSE();
    Work::slot()->PlaySpinLoopSE(1);
    SetState(State::START);
}

void SlotPanel::SetSpinResultInSpining(std::optional<SlotGrid> symbols, std::int32_t reachStartReelNum,
                                       std::int32_t reachEndReelNum, bool playSymbolChange,
                                       CellList changeSymbols, const std::string& facebookID,
                                       bool useDummyFBIcon) {
    // This fills stopSymbols_, for which ConfirmStopConditionCoroutine waits. It also puts back
    // the normal stop interval and clears the forced stop.
    SetResult(std::move(symbols), reachStartReelNum, reachEndReelNum, playSymbolChange,
              std::move(changeSymbols));
    SetFacebookIcon(facebookID, useDummyFBIcon);
}

void SlotPanel::SetResult(std::optional<SlotGrid> symbols, std::int32_t reachStartReelNum,
                          std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols) {
    reachStartReelNum_ = reachStartReelNum;
    reachEndReelNum_ = reachEndReelNum;
    // A reach needs at least one reel after its start to show the effect on. With 5 reels, a reach
    // from 2 to 4 plays it, while one that starts at reel 4 does not.
    playReachEffect_ = reachStartReelNum >= 0 && reachStartReelNum != reachEndReelNum &&
                       reachStartReelNum < std::ssize(reels()) - 1;
    isEndReachEffect_ = false;
    isForceStop_ = false;
    canCurPlaySymbolChange_ = playSymbolChange;
    changeSymbolList_ = std::move(changeSymbols);
    stopSymbols_ = std::move(symbols);
    // Reads the member, because the parameter has just been moved from.
    stopSEs_ = SoundsOf(stopSymbols_);
    // StopSpin sets this interval to 0 for a forced stop, so each result has to restore it.
    tmpStopInterval_ = stopSpinInterval;
}

std::optional<SlotPanel::SoundsByColumn> SlotPanel::SoundsOf(const std::optional<SlotGrid>& symbols) {
    return symbols ? std::optional(paramHandler().GetStopSEs(*symbols)) : std::nullopt;
}

// ---- Frames

bool SlotPanel::SetState(State state) {
    // States advance one at a time in the order of their enum values, so that order is part of the
    // logic. The exception is STOP, which can be reached directly from STOPPING and from both
    // symbol change states. Callers use the result to make sure that a step is taken only once.
    const bool isNext = static_cast<std::int32_t>(state) == static_cast<std::int32_t>(state_) + 1;
    const bool canRest =
        state_ == State::STOPPING || state_ == State::SYMBOL_CHANGE || state_ == State::SYMBOL_CHANGING;
    if (!isNext && !(canRest && state == State::STOP)) return false;
    state_ = state;
    return true;
}

void SlotPanel::FrameUpdate() {
    // After an exception the panel stands still until StartSpin or Init clears isBroken_, instead
    // of failing again on every frame.
    if (!Work::instance() || !param_ || isBroken_) return;
    try {
        // The state step comes first and therefore judges the reels as the previous frame left
        // them.
        UpdateState();
        for (const auto& reel : reels()) reel->Update();
    } catch (...) {
        // Set before the report, so that the panel stays halted even if reporting throws as well.
        isBroken_ = true;
        Report(std::current_exception());
    }
}

void SlotPanel::UpdateState() {
    switch (state_) {
        case State::START:
            return Starting();
        case State::SPIN:
            return Spin();
        case State::DECELERATION:
            return DecrlarationStart();
        case State::STOPPING:
            return Stopping();
        case State::SYMBOL_CHANGE:
            return SymbolChange();
        // STARTING and SPINING land here because nothing is polled in them: their coroutine or a
        // forced stop leads on to the next state.
        default:
            return;
    }
}

// The controller tells the player and the server.
void SlotPanel::Report(const std::exception_ptr& exception) {
    // Without a handler there is no one to show the error window, so the exception is only logged.
    const auto handler = Work::slot()->slotHandler();
    if (!handler) return LogException(exception, "SlotPanel");
    const auto [level, text, trace] = Describe(exception);
    LogError("SlotPanel: " + text);
    handler->DisplayErrorWindowException("SlotPanel", text, trace);
    handler->SetErrorMachineState();
}

void SlotPanel::Starting() {
    if (SetState(State::STARTING)) startCoroutine_ = StartRoutine(StartCoroutine());
}

Routine SlotPanel::StartCoroutine() {
    for (const auto& reel : reels()) {
        reel->Start(speedScale_);
        co_await GameSeconds(startSpinInterval / speedScale_);
    }
    startCoroutine_ = nullptr;
    SetState(State::SPIN);
}

bool SlotPanel::AreAllReels(ReelState state) {
    return std::ranges::all_of(reels(), [&](const auto& reel) { return reel->state() == state; });
}

void SlotPanel::Spin() {
    // The state changes before the routine starts, so the next frame cannot start a second one.
    if (AreAllReels(ReelState::SPIN) && SetState(State::SPINING))
        spinCoroutine_ = StartRoutine(SpiningCoroutine());
}

// ---- At full speed

Routine SlotPanel::SpiningCoroutine() {
    co_await GameSeconds(maxSpeedTime / speedScale_);
    co_await ConfirmStopConditionCoroutine();
    // Cleared before StopSpin is called, which stops the routine behind this handle and would
    // otherwise stop the very coroutine that is running.
    spinCoroutine_ = nullptr;
    // A click made while the result was missing is honoured here, as a forced stop without
    // intervals.
    if (isClickedStop_) co_return StopSpin();
    if (!stopSEs_) stopSEs_ = SoundsOf(stopSymbols_);
    // The grid exists at this point because ConfirmStopConditionCoroutine returns only once
    // stopSymbols_ is set. An override has to keep to that.
    StopSpin(paramHandler().GetReelPanel(*stopSymbols_));
}

Routine SlotPanel::ConfirmStopConditionCoroutine() {
    // Both loops add to the same time and share isSent, so the threshold counts the whole wait and
    // at most one log goes out, with the cause that holds at that moment.
    double time = 0;
    bool isSent = false;
    const auto pass = [&time] { time += World::current().clock().deltaTime(); };
    for (; !stopSymbols_; pass()) {
        ConfirmSendLongSpinLog(time, isSent, "停止シンボルなし");
        co_await NextFrame();
    }
    const auto results = Work::slotStageInfo()->slotResults();
    for (; results->IsDefaultSpinResultsEmpty() || results->IsFreeSpinResultsEmpty(); pass()) {
        ConfirmSendLongSpinLog(time, isSent, "ストックなし");
        co_await NextFrame();
    }
    while (Work::slot()->IsUsingDummyComeBossReel()) co_await NextFrame();
    while (Work::slotServerConnector()->IsConnecting()) co_await NextFrame();
    while (Work::slot()->IsLoadingBossAtlas()) co_await NextFrame();
    co_await NextFrame();
}

void SlotPanel::ConfirmSendLongSpinLog(double time, bool& isSent, const std::string& cause) {
    // During PLAY_UPDATE nothing is marked as sent, so the log can still follow on a later frame.
    if (isSent || time < stopWaitMax() || GameConnectionManager::GetCurrentConnectionStr() == "PLAY_UPDATE")
        return;
    isSent = true;
    if (!Work::slot()->HasSlotHandler()) return;
    JsonConverter log;
    log.Add("cause", cause);
    Work::slot()->slotHandler()->SendClientLog(ClientLogCode::ID::SPINNING_REEL_LONG_TIME, log);
}

float SlotPanel::stopWaitMax() const {
    // The constant is the starting value, which game data under this key can replace.
    float seconds = STOP_WAIT_MAX;
    GameDataManager::GetValueOrDefault("LONG_TIME_SPIN_LOG_THRESHOLD", seconds);
    return seconds;
}

// ---- The stop

void SlotPanel::StopSpin(std::optional<SlotGrid> symbols) {
    tmpStopInterval_ = 0;
    isForceStop_ = true;
    // Normally a forced stop drops the reach altogether. With playReachIntervalInForceStop_ the
    // long reach intervals remain and only the ordinary ones shrink to 0.
    if (!playReachIntervalInForceStop_) {
        reachStartReelNum_ = reachEndReelNum_ = NO_REACH;
        playReachEffect_ = false;
        isEndReachEffect_ = true;
    }
    if (symbols) stopSymbols_ = symbols;
    if (!stopSymbols_) return;
    const SpriteNames names = paramHandler().GetReelPanel(*stopSymbols_);
    if (state_ == State::DECELERATION) {  // the old grid is queued already
        // AddSymbols appends, so without Clear the reels would still stop on the old grid.
        stopSymbolQueues().Clear();
        stopSymbolQueues().AddSymbols(names);
        return;
    }
    if (!stopSEs_) stopSEs_ = SoundsOf(symbols);
    StopSpin(names);
}

void SlotPanel::StopSpin(const SpriteNames& symbols) {
    ForceSpining();
    // Asked before anything is queued: a second stop while the reels are already stopping is
    // refused here and leaves no extra grid behind.
    if (!SetState(State::DECELERATION)) return;
    stopSymbolQueues().AddSymbols(symbols);
    // A stop from outside can come while SpiningCoroutine still waits. Left running, it would
    // later try to stop the reels by itself.
    StopRoutine(spinCoroutine_);
    spinCoroutine_ = nullptr;
}

void SlotPanel::ForceSpining() {
    // These are separate tests on purpose, since each step leads to the state that the next one
    // checks. A panel in START thus passes through STARTING and SPIN to SPINING in a single call.
    if (state_ == State::START) SetState(State::STARTING);
    if (state_ == State::STARTING) ForceStart();
    if (state_ == State::SPIN) ForceSpin();
}

void SlotPanel::ForceStart() {
    for (const auto& reel : reels()) reel->Start(speedScale_);
    // The routine would otherwise go on and start the remaining reels again.
    StopRoutine(startCoroutine_);
    startCoroutine_ = nullptr;
    SetState(State::SPIN);
}

void SlotPanel::ForceSpin() {
    for (const auto& reel : reels()) reel->ForceMaxSpeed();
    // SpiningCoroutine is not started on this path, so neither the minimum time at full speed nor
    // its waits for the server apply.
    SetState(State::SPINING);
}

void SlotPanel::DecrlarationStart() {
    if (SetState(State::STOPPING)) StartRoutine(StopCoroutine());
}

Routine SlotPanel::StopCoroutine() {
    for (std::int32_t i = 0; i < std::ssize(reels()); ++i) {
        // A column without an entry stops without sounds.
        const auto sounds = stopSEs_ ? GetValueOrDefault(*stopSEs_, i) : std::vector<std::string>();
        reels()[static_cast<std::size_t>(i)]->Stop(isForceStop_, sounds);

        // A forced stop shortens even a wait that has begun.
        const double begin = World::current().clock().time();
        // The interval is worked out anew at each check, which is how a change by StopSpin reaches
        // a wait under way. The small tolerance keeps a rounding error in the clock difference
        // from costing another frame.
        co_await Until([this, i, begin] {
            constexpr double ROUNDING = 1e-9;
            return World::current().clock().time() - begin >= StopInterval(i) - ROUNDING;
        });
    }
}

// With a reach from 1 to 3, the waits after reels 1 and 2 take reachIntervalTime_, and those after
// reel 0 and from reel 3 on take the ordinary interval, 0.4 s or 0.2 s in a fast spin by default.
// waitAfterBingo_ makes the waits from reel 3 on long too. If the end is negative or lies before
// the start, the reach runs through to the last reel.
float SlotPanel::StopInterval(std::int32_t reel) const {
    const bool isBeforeEnd =
        reel < reachEndReelNum_ || reachEndReelNum_ < 0 || reachEndReelNum_ < reachStartReelNum_;
    const bool isReach =
        reachStartReelNum_ >= 0 && reel >= reachStartReelNum_ && (isBeforeEnd || waitAfterBingo_);
    return isReach ? reachIntervalTime_ : tmpStopInterval_ / speedScale_;
}

void SlotPanel::Stopping() {
    // FIXING is the moment at which a reel settles, before it counts as stopped. The flags that
    // StartReachAsync and EndReach set keep each from running again while the reel stays in that
    // state.
    if (playReachEffect_ && IsReelFixing(reachStartReelNum_)) StartReachAsync();
    if (!isEndReachEffect_ && reachStartReelNum_ < reachEndReelNum_ && IsReelFixing(reachEndReelNum_))
        EndReach();

    if (!AreAllReels(ReelState::STOP)) return;
    // EndReach is skipped for a reach without a later end, so its sound may still be playing and
    // is stopped here.
    StopLoops();
    Work::slot()->StopSpinLoopSE(0);
    SetState(canCurPlaySymbolChange_ ? State::SYMBOL_CHANGE : State::STOP);
}

void SlotPanel::StopLoops() {
    constexpr float FADE = 0.1F;
    SoundManager::Stop(REACH_SE2, FADE);
    SoundManager::Stop(SEName::Spin02, FADE);
}

// The player can leave while the reels turn.
void SlotPanel::OnRemove() {
    if (IsSpinning()) StopLoops();
}

// ---- Reach

bool SlotPanel::IsReelFixing(std::int32_t reel) {
    return reel >= 0 && reel < std::ssize(reels()) &&
           reels()[static_cast<std::size_t>(reel)]->state() == ReelState::FIXING;
}

Task<void> SlotPanel::StartReachAsync() {
    // Cleared before the first wait, or Stopping would start the reach again on the next frame.
    playReachEffect_ = false;
    for (std::int32_t i = reachStartReelNum_ + 1; i < std::ssize(reels()); ++i) SetReachEffect(i);

    constexpr double PAUSE = 0.1;
    // Checked after each pause, because the panel may be gone or the reels at rest by then. A
    // sound started that late would miss StopLoops and play on.
    const auto isOver = [this] { return !alive() || state_ != State::STOPPING; };
    co_await GameSeconds(PAUSE);
    if (isOver()) co_return;
    SoundManager::Play(REACH_SE1);
    co_await GameSeconds(PAUSE);
    if (isOver()) co_return;
    Work::slot()->StopSpinLoopSE(0);
    SoundManager::Play(REACH_SE2);
}

void SlotPanel::EndReach() {
    // With 5 reels and a reach that ends at reel 3, only reel 4 loses its effect here.
    for (std::int32_t i = reachEndReelNum_ + 1; i < std::ssize(reels()); ++i) RemoveReachEffect(i);
    isEndReachEffect_ = true;
    constexpr float FADE = 0.1F;
    SoundManager::Stop(REACH_SE2, FADE);
    // StartReachAsync has silenced the spin loop, but the reels after the end still turn.
    Work::slot()->PlaySpinLoopSE(0);
}

void SlotPanel::SetReachEffect(std::int32_t reel) {
    // An empty entry means that this reel has no effect.
    if (const auto& effect = reachEffects.at(static_cast<std::size_t>(reel))) effect->CreateReachEffect();
}
void SlotPanel::RemoveReachEffect(std::int32_t reel) {
    if (const auto& effect = reachEffects.at(static_cast<std::size_t>(reel))) effect->RemoveReachEffect();
}

// ---- Symbols that come in

std::string SlotPanel::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    // The symbol has to be taken before IsHiddenStopCell is asked, which derives the cell from the
    // number left in the queue. With 5 columns and 3 rows, the first symbol taken for reel 1
    // leaves 2, which gives cell 1 + 5 * 2 = 11, in the bottom row. Once the grid is used up,
    // dummy symbols follow.
    const auto name = TakeStopSymbol(reelNumber, state);
    if (!name) return GetDummySymbol(reelNumber);
    return IsHiddenStopCell(reelNumber) ? HideInBlackList(reelNumber, *name) : *name;
}

std::optional<std::string> SlotPanel::TakeStopSymbol(std::int32_t reelNumber, ReelState state) {
    // Reels in other states leave the queue untouched, so the grid is kept until they stop.
    return state == ReelState::STOPPING ? stopSymbolQueues().GetSpriteName(reelNumber) : std::nullopt;
}

std::string SlotPanel::GetDummySymbol(std::int32_t reelNumber) {
    if (dummySymbolQueues().GetRestCount(reelNumber) == 0)
        dummySymbolQueues().AddSymbols(paramHandler().GetReelPanel());
    return dummySymbolQueues().GetSpriteName(reelNumber).value_or("");
}

std::string SlotPanel::HideInBlackList(std::int32_t reelNumber, const std::string& name) {
    const auto suits = [this](const std::string& sprite) { return !paramHandler().InBlackList(sprite); };
    return suits(name) ? name : DrawDummySymbol(reelNumber, suits);
}

std::string SlotPanel::GetStrangeSymbol(std::int32_t reelNumber) {
    SpriteNames seen;
    // The left neighbour is read as it looks now. The first reel has none, so it avoids the second
    // column of the result instead, with 5 columns cells 1, 6 and 11. Without a result only the
    // black list counts.
    if (reelNumber > 0) {
        const SlotReel& neighbour = *reels().at(static_cast<std::size_t>(reelNumber) - 1);
        for (std::int32_t row = 0; row < row_; ++row) {
            seen.push_back(neighbour.GetSymbolSpriteName(neighbour.ConvertCellIndexToSymbolIndex(row)));
        }
    } else if (stopSymbols_) {
        const SpriteNames result = paramHandler().GetReelPanel(*stopSymbols_);
        for (std::size_t cell = 1; cell < result.size(); cell += static_cast<std::size_t>(column_))
            seen.push_back(result[cell]);
    }
    return DrawDummySymbol(reelNumber, [&](const std::string& sprite) {
        return !paramHandler().InBlackList(sprite) && std::ranges::find(seen, sprite) == seen.end();
    });
}

bool SlotPanel::IsWild(const std::string& sprite) {
    const SlotSymbolDefineParam symbol = paramHandler().GetDefinedSymbolbySprite(sprite);
    return symbol && !symbol.wild().empty();
}

// Each draw uses up a symbol from the reel's dummy queue, which refills itself. The limit keeps a
// machine on which no symbol suits from looping forever, and in that case the last one drawn is
// shown.
std::string SlotPanel::DrawDummySymbol(std::int32_t reelNumber,
                                       const std::function<bool(const std::string&)>& suits) {
    constexpr std::int32_t MOST_DRAWS = 200;
    std::string name;
    for (std::int32_t i = 0; i < MOST_DRAWS; ++i) {
        name = GetDummySymbol(reelNumber);
        if (suits(name)) return name;
    }
    // The exchange sets the flag within the test, so further failures stay silent instead of
    // filling the log.
    if (!std::exchange(isDrawReported_, true)) {
        LogWarning(fmt::format("{} has no symbol for a hidden cell of reel {}", param_.slotID(), reelNumber));
    }
    return name;
}

}  // namespace Kd521
