// One column of a machine: a ring of symbols that move down, leave the frame at the bottom and come in again
// at the top with another picture.
//
// Below the reel's object stand "symbol0", "symbol1" and so on from the top row down, one more than there are
// rows, and three marks: "rowBottom" in the bottom row, "outOfFrameBottom" a row below it, and
// "outOfFrameTop" as many rows above that as there are symbols. Their heights are whole numbers.
#pragma once

#include <functional>

#include "core/EnumUtil.h"
#include "core/SoundNames.h"
#include "slot/reels/SlotReachEffect.h"
#include "slot/reels/SlotSymbol.h"

namespace Kd521 {

class SlotReel {
public:
    MEMBER_ENUM(ReelSpinState, STOP,
                STARTING,      // gets faster
                SPIN,          // at full speed
                STOPPING,      // until the last symbol has come to its place, and a little further
                FIXING,        // back from there
                SYMBOLMOVING)  // each symbol falls by itself

    // The sprite of a symbol that comes in.
    using NameSource = std::function<std::string(std::int32_t reelNo, ReelSpinState state)>;
    using Rows = std::vector<std::int32_t>;

    struct Setting {
        std::int32_t reelNo = 0;
        ObjectRef reel;
        std::int32_t row = 0;
        float startAcceleration = 0;
        float maxSpinSpeed = 0;
        std::int32_t stopFrame = 1;  // hundredths of a second for the way back
        float overRun = 0;           // how far beyond its place, in rows: 0.1 to 0.5
        ObjectRef effectLayer;
        SlotBasicParam basic{nullptr};
        NameSource getSymbol;
        Ref<SlotReachEffect> reachEffect;
    };

    static constexpr const char* DEFAULT_STOP_SE = SEName::SpinStop02;

    explicit SlotReel(Setting setting);
    virtual ~SlotReel() = default;

    // --- motion ---
    void Update();  // on each frame
    void Start(float speedScale, const std::vector<std::string>& stopSEs = {});
    void Stop(bool isForceStop, const std::vector<std::string>& stopSEs);
    void ForceMaxSpeed();
    void AddSE(const std::string& sound);  // played when the reel stops; each sound once
    void AddSE(const std::vector<std::string>& sounds);

    ReelSpinState state() const { return state_; }
    const RefList<SlotSymbol>& symbols() const { return symbols_; }
    // How many symbols can be seen.
    std::int32_t symbolNum() const { return static_cast<std::int32_t>(symbols_.size()) - 1; }
    const std::vector<std::string>& stopSEs();
    const std::string& GetSymbolSpriteName(std::int32_t index) const;

    // --- symbols by their rows, from the top; the row after the last one is the symbol above the frame ---

    // Which symbol stands in a row changes with every stop. Before the first one it is as in the template.
    std::int32_t ConvertCellIndexToSymbolIndex(std::int32_t row) const;
    // All of these only once the reel has stopped, unless said otherwise.
    void SymbolAnimation(const Rows& rows);
    void SymbolAnimation(const Rows& rows, const ObjectRef& animationForm);
    void StopSymbolAnimation();  // always
    void SymbolChangeEffect(const Rows& rows);
    void SymbolChangeEffect(std::int32_t row);
    void StopSymbolChangeEffect();  // always
    void EndSymbolChangeEffect();   // always
    void ChangeSymbolSprites(const Rows& rows, const std::string& sprite);
    void ChangeSymbolSprite(std::int32_t row, const std::string& sprite);
    void CreateObjectOnSymbols(const Rows& rows, const ObjectRef& form);  // always
    void DeleteCreatedObjects();                                          // always

    // --- symbols that fall ---
    void SetMoveState() { SetState(ReelSpinState::SYMBOLMOVING); }
    void UpdateMoveStartPosition(const Rows& rows);
    // Each symbol falls by the number of rows that `moveNums` has for it; true when all have arrived.
    bool SymbolMove(const Rows& rows, Vec3 acceleration, double time, const Rows& moveNums);
    void CopySymbol(std::int32_t row, std::int32_t fromRow);
    // Puts the symbol where row `targetRow` would be; negative rows are above the frame. Row 1 is at the
    // reel's origin.
    void SetSymbol(std::int32_t row, std::int32_t targetRow, const std::string& sprite);
    void FixMovedSymbolPos();
    void StopSymbolMove() { SetState(ReelSpinState::STOP); }

protected:
    // Lets a symbol that has left the frame come in again.
    virtual void RefreshSymbol(SlotSymbol& symbol);

    // Moves a symbol that has left the frame to the top; false when it is still in the frame.
    bool ReturnToTop(SlotSymbol& symbol);
    std::string NextSymbolName() const { return setting_.getSymbol(setting_.reelNo, state_); }

    const Setting setting_;
    RefList<SlotSymbol> symbols_;

private:
    bool SetState(ReelSpinState state);
    void Accelerate();
    void Stopping();
    void Fixing();
    void Scroll();
    bool HasStopSymbol() const { return stopSymbolIndex_ >= 0; }
    std::size_t StopIndex() const { return static_cast<std::size_t>(stopSymbolIndex_); }
    bool IsResting() const { return state_ == ReelSpinState::STOP && HasStopSymbol(); }
    SlotSymbol& SymbolAt(std::int32_t row) const;

    ReelSpinState state_ = ReelSpinState::STOP;
    std::int32_t stopSymbolIndex_ = -1;  // of the symbol that comes to rest in the bottom row
    std::vector<std::string> stopSEs_;
    float deltaTime_ = 0;  // in hundredths of a second
    float speed_ = 0;      // units in a hundredth of a second, downwards
    float speedScale_ = 1;

    // Heights.
    std::int32_t bottom_ = 0;
    std::int32_t reelBottom_ = 0;
    std::int32_t stopLine_ = 0;
    Vec3 returnToTop_{0};
    Vec3 symbolDistance_{0};  // one row down
};

}  // namespace Kd521
