/*
 * Runs a reel as a state machine over a ring of symbols. Start speeds it up and Update moves it on
 * each frame; after Stop, the next symbol to come in at the top becomes the stop symbol, sinks a
 * little below the bottom row, and is drawn back into place. Its index, stopSymbolIndex_, ties the
 * parts together: ReturnToTop sets it, Stopping and Fixing measure by it, and the row methods
 * count from it. Start clears it, so methods that require a stop symbol do nothing until the next
 * stop.
 */
#include "slot/reels/SlotReel.h"

#include "app/sound/SoundManager.h"
#include "core/Collections.h"

namespace Kd521 {
namespace {

constexpr float DELTA_COEFFICIENT = 100;       // frames count in hundredths of a second
constexpr float MAX_SPEED_COEFFICIENT = 0.9F;  // most rows in one update, so no two symbols leave at once
// Scroll aims the stop symbol exactly at the stop line; a float remainder just above it still
// counts as arrival.
constexpr float ROUNDING = 0.01F;
constexpr float LEAST_OVERRUN = 0.1F, MOST_OVERRUN = 0.5F;

// The height of one of the marks that tell how large the reel is.
std::int32_t HeightOf(const ObjectRef& reel, const char* name) {
    const ObjectRef mark = SafeFindChildren(reel, name);
    if (!mark) throw ArgumentError(fmt::format("the reel {} has no {}", reel ? reel->name() : "", name));
    return static_cast<std::int32_t>(mark->position().y);
}

}  // namespace

SlotReel::SlotReel(Setting setting) : setting_(std::move(setting)) {
    for (std::int32_t i = 0; i <= setting_.row; ++i) {
        const ObjectRef symbol = SafeFindChildren(setting_.reel, fmt::format("symbol{}", i));
        if (!symbol) continue;
        symbols_.emplace_back(NewObject<SlotSymbol>(symbol, setting_.effectLayer, setting_.basic));
        symbols_.back()->ChangeSprite(NextSymbolName());
    }

    bottom_ = HeightOf(setting_.reel, "outOfFrameBottom");
    reelBottom_ = HeightOf(setting_.reel, "rowBottom");
    // Example for three visible rows: marks at -100 (rowBottom), -200 (outOfFrameBottom) and 200
    // (outOfFrameTop) give a row step of -100 and a jump of 400 back to the top. An overRun of
    // 0.25 puts the stop line at -125.
    returnToTop_.y = static_cast<float>(HeightOf(setting_.reel, "outOfFrameTop") - bottom_);
    symbolDistance_.y = static_cast<float>(bottom_ - reelBottom_);
    // A value outside the range is not moved to the nearer limit: 0 becomes 0.5 as well.
    const bool isInRange = setting_.overRun >= LEAST_OVERRUN && setting_.overRun <= MOST_OVERRUN;
    const float overRun = isInRange ? setting_.overRun : MOST_OVERRUN;
    stopLine_ = reelBottom_ + static_cast<std::int32_t>(overRun * symbolDistance_.y);
}

// ---- Motion

bool SlotReel::SetState(ReelSpinState state) {
    using enum ReelSpinState;
    // The order of the enumerators is part of the logic, since a step to the following one is
    // accepted. A refused change leaves the state as it was.
    const bool isNext = static_cast<std::int32_t>(state) == static_cast<std::int32_t>(state_) + 1;
    const bool isOther = (state_ == FIXING && state == STOP) || (state_ == STOP && state == SYMBOLMOVING) ||
                         (state_ == SYMBOLMOVING && state == STOP);
    if (!isNext && !isOther) return false;
    state_ = state;
    return true;
}

void SlotReel::Start(float speedScale, const std::vector<std::string>& stopSEs) {
    // Only a reel in STOP gets past this, so a second call during a spin cannot clear the stop
    // symbol or the sounds.
    if (!SetState(ReelSpinState::STARTING)) return;
    stopSEs_.clear();
    if (!stopSEs.empty()) AddSE(stopSEs);
    stopSymbolIndex_ = -1;
    speedScale_ = speedScale;
    for (const auto& symbol : symbols_) symbol->EndAnimation();
}

void SlotReel::Stop(bool isForceStop, const std::vector<std::string>& stopSEs) {
    // Accepted only from SPIN. A reel that is still accelerating needs ForceMaxSpeed first.
    SetState(ReelSpinState::STOPPING);
    if (!isForceStop) AddSE(stopSEs);
}

void SlotReel::ForceMaxSpeed() {
    if (state_ != ReelSpinState::STARTING) return;
    speed_ = setting_.maxSpinSpeed;
    SetState(ReelSpinState::SPIN);
}

const std::vector<std::string>& SlotReel::stopSEs() {
    // Reading an empty list fills it with the default. AddSE reads through here too, so adding "a"
    // to an empty list gives the default and then "a".
    if (stopSEs_.empty()) stopSEs_.push_back(DEFAULT_STOP_SE);
    return stopSEs_;
}

void SlotReel::AddSE(const std::string& sound) {
    if (!Contains(stopSEs(), sound)) stopSEs_.push_back(sound);
}
void SlotReel::AddSE(const std::vector<std::string>& sounds) {
    for (const std::string& sound : sounds) AddSE(sound);
}

void SlotReel::Update() {
    // A frame of 0.02 seconds counts as 2, so a speed of 30 asks for a way of 60 units.
    deltaTime_ = static_cast<float>(World::current().clock().deltaTime()) * DELTA_COEFFICIENT;
    switch (state_) {
        case ReelSpinState::STARTING:
            Accelerate();
            break;
        case ReelSpinState::STOPPING:
            Stopping();
            break;
        case ReelSpinState::FIXING:
            Fixing();
            break;
        case ReelSpinState::SYMBOLMOVING:
            // Here SymbolMove sets the positions. Even at speed 0, Scroll would lift a symbol at
            // or below the frame's lower edge to the top and give it a new picture.
            return;
        default:
            break;
    }
    Scroll();
}

void SlotReel::Accelerate() {
    speed_ += setting_.startAcceleration * deltaTime_ * speedScale_;
    if (speed_ > setting_.maxSpinSpeed) ForceMaxSpeed();
}

void SlotReel::Stopping() {
    // Until a symbol has come in after Stop there is nothing to measure, and the reel runs on at
    // its speed.
    if (!HasStopSymbol()) return;
    const float height = symbols_[StopIndex()]->localPosition().y;
    if (height > static_cast<float>(stopLine_) + ROUNDING) return;
    // The negative speed moves the symbols up. With the bottom row at -100, the symbol at -125 and
    // stopFrame 5, it is -5: 25 units in five hundredths of a second. The lower limit of 1
    // prevents a division by zero.
    speed_ =
        -(static_cast<float>(reelBottom_) - height) / static_cast<float>(std::max(setting_.stopFrame, 1));
    if (setting_.reachEffect) setting_.reachEffect->RemoveReachEffect();
    SetState(ReelSpinState::FIXING);
    for (const std::string& sound : stopSEs()) SoundManager::Play(sound);
}

void SlotReel::Fixing() {
    if (symbols_[StopIndex()]->localPosition().y < static_cast<float>(reelBottom_)) return;
    SetState(ReelSpinState::STOP);
    speed_ = 0;
    // The last step back may go past the row, so all symbols are set to exact heights.
    FixMovedSymbolPos();
}

void SlotReel::Scroll() {
    // With rows 100 apart, a way of 120 is cut to 90. Only downward ways are limited; the negative
    // way during FIXING passes unchanged.
    float way = std::min(speed_ * deltaTime_, std::abs(symbolDistance_.y) * MAX_SPEED_COEFFICIENT);
    // A long frame must not carry the last symbol out of the reel again.
    if (state_ == ReelSpinState::STOPPING && HasStopSymbol()) {
        // From -60 with the stop line at -125, at most 65 remain, so the symbol lands on the line
        // however long the frame was.
        way = std::min(way, symbols_[StopIndex()]->localPosition().y - static_cast<float>(stopLine_));
    }
    for (const auto& symbol : symbols_) {
        symbol->set_localPosition(symbol->localPosition() - Vec3(0, way, 0));
        RefreshSymbol(*symbol);
    }
}

void SlotReel::RefreshSymbol(SlotSymbol& symbol) {
    if (ReturnToTop(symbol)) symbol.ChangeSprite(NextSymbolName());
}

bool SlotReel::ReturnToTop(SlotSymbol& symbol) {
    if (symbol.localPosition().y > static_cast<float>(bottom_)) return false;
    // The first symbol to come in after Stop will rest in the bottom row, and those after it fill
    // the rows above. The index is set before RefreshSymbol asks for the picture and is then kept
    // until the next Start.
    if (state_ == ReelSpinState::STOPPING && !HasStopSymbol()) {
        const auto found = std::ranges::find(symbols_, &symbol, [](const auto& one) { return one.get(); });
        stopSymbolIndex_ = static_cast<std::int32_t>(found - symbols_.begin());
    }
    // Adding a fixed jump, rather than setting a fixed height, keeps how far the symbol had passed
    // the edge, and so the even spacing.
    symbol.set_localPosition(symbol.localPosition() + returnToTop_);
    return true;
}

// ---- Symbols by their rows

const std::string& SlotReel::GetSymbolSpriteName(std::int32_t index) const {
    return symbols_.at(static_cast<std::size_t>(index))->spriteName();
}

std::int32_t SlotReel::ConvertCellIndexToSymbolIndex(std::int32_t row) const {
    const std::int32_t count = static_cast<std::int32_t>(symbols_.size());
    // Without a stop symbol, count - 2 makes each index equal to its row.
    const std::int32_t bottomSymbol = HasStopSymbol() ? stopSymbolIndex_ : count - 2;
    // With four symbols and stop symbol 1, row 0 gives -1 and wraps to 3, row 2 gives the stop
    // symbol itself, and row 3, above the frame, gives 2.
    const std::int32_t index = row + bottomSymbol - (count - 1) + 1;
    return index < 0 ? index + count : index >= count ? index - count : index;
}

SlotSymbol& SlotReel::SymbolAt(std::int32_t row) const {
    return *symbols_.at(static_cast<std::size_t>(ConvertCellIndexToSymbolIndex(row)));
}

void SlotReel::SymbolAnimation(const Rows& rows) {
    if (!IsResting()) return;
    for (const std::int32_t row : rows) SymbolAt(row).StartAnimation();
}
void SlotReel::SymbolAnimation(const Rows& rows, const ObjectRef& animationForm) {
    if (!IsResting()) return;
    for (const std::int32_t row : rows) SymbolAt(row).StartAnimation(animationForm);
}
void SlotReel::StopSymbolAnimation() {
    for (const auto& symbol : symbols_) symbol->StopAnimation();
}

void SlotReel::SymbolChangeEffect(const Rows& rows) {
    for (const std::int32_t row : rows) SymbolChangeEffect(row);
}
void SlotReel::SymbolChangeEffect(std::int32_t row) {
    // Unlike win animations and sprite changes, this is also allowed while symbols fall.
    const bool isStill = state_ == ReelSpinState::STOP || state_ == ReelSpinState::SYMBOLMOVING;
    if (isStill && HasStopSymbol() && row >= 0) SymbolAt(row).StartChangeEffect();
}
void SlotReel::StopSymbolChangeEffect() {
    for (const auto& symbol : symbols_) symbol->StopChangeEffect();
}
void SlotReel::EndSymbolChangeEffect() {
    for (const auto& symbol : symbols_) symbol->EndChangeEffect();
}

void SlotReel::ChangeSymbolSprites(const Rows& rows, const std::string& sprite) {
    for (const std::int32_t row : rows) ChangeSymbolSprite(row, sprite);
}
void SlotReel::ChangeSymbolSprite(std::int32_t row, const std::string& sprite) {
    // Row -1 would otherwise wrap round to the symbol above the frame.
    if (IsResting() && row >= 0) SymbolAt(row).ChangeSprite(sprite);
}

void SlotReel::CreateObjectOnSymbols(const Rows& rows, const ObjectRef& form) {
    for (const std::int32_t row : rows) SymbolAt(row).CreateObjectOnSymbol(form);
}
void SlotReel::DeleteCreatedObjects() {
    for (const auto& symbol : symbols_) symbol->DeleteCreatedObjects();
}

// ---- Symbols that fall

void SlotReel::UpdateMoveStartPosition(const Rows& rows) {
    if (!HasStopSymbol()) return;
    for (const std::int32_t row : rows) SymbolAt(row).UpdateMoveStartPosition();
}

bool SlotReel::SymbolMove(const Rows& rows, Vec3 acceleration, double time, const Rows& moveNums) {
    // Reports arrival at once, so a caller that repeats this until it is true does not wait for a
    // reel that has no stop symbol.
    if (!HasStopSymbol()) return true;
    bool haveArrived = true;
    for (const std::int32_t row : rows) {
        // Indexed by the row itself, not by its place in `rows`: for rows {2} the entry
        // moveNums[2] must exist, or at() throws.
        const auto moveNum = static_cast<float>(moveNums.at(static_cast<std::size_t>(row)));
        // The &= has no short circuit, so the remaining symbols still move when an earlier one has
        // not arrived.
        haveArrived &= SymbolAt(row).SymbolMove(acceleration, time, symbolDistance_ * moveNum);
    }
    return haveArrived;
}

void SlotReel::CopySymbol(std::int32_t row, std::int32_t fromRow) {
    // A row equal to symbolNum() passes, as it names the symbol above the frame.
    if (row == fromRow || row < 0 || fromRow < 0 || row > symbolNum() || fromRow > symbolNum()) return;
    const SlotSymbol& from = SymbolAt(fromRow);
    SymbolAt(row).ChangeSprite(from.spriteName());
    SymbolAt(row).set_localPosition(from.localPosition());
}

void SlotReel::SetSymbol(std::int32_t row, std::int32_t targetRow, const std::string& sprite) {
    if (row < 0 || row == targetRow || row > symbolNum() || targetRow > symbolNum()) return;
    SymbolAt(row).ChangeSprite(sprite);
    // With a row step of -100, target row 1 is height 0 and target row -1 is height 200.
    SymbolAt(row).set_localPosition(symbolDistance_ * static_cast<float>(targetRow - 1));
}

void SlotReel::FixMovedSymbolPos() {
    if (!HasStopSymbol()) return;
    const Vec3 rowBottom(0, reelBottom_, 0);
    for (std::size_t i = 0; i < symbols_.size(); ++i) {
        // Goes round the ring from the stop symbol. With four symbols, a step of -100 and stop
        // symbol 1, symbol 1 gets -100; symbols 2, 3 and 0 would get -200, -300 and -400, and the
        // jump of 400 takes them to 200, 100 and 0.
        Vec3 position = rowBottom + symbolDistance_ * static_cast<float>(i);
        if (position.y <= static_cast<float>(bottom_)) position += returnToTop_;
        symbols_[(StopIndex() + i) % symbols_.size()]->set_localPosition(position);
    }
}

}  // namespace Kd521
