// What a spin shows: the scene's object "PayLine" looks at each result once and keeps what is worth
// presenting until the next one. The controller asks it; the pay lines are drawn by its drawer.
#pragma once

#include <memory>

#include "core/SceneObjectBase.h"
#include "data/slot/SlotStates.h"
#include "data/slot/SpinResultAnalyzer.h"
#include "engine/Fields.h"
#include "slot/reels/PayLineDrawer.h"

namespace Kd521 {

class SpinResultHandler : public SceneObjectBase {
public:
    // Times in seconds. The lines lie over the reels, wherever the machine has put them.
    void Init(float paylineDrawInterval, float paylineToSymbolPerfoInterval, Vec3 size, Vec3 position);

    // Looks at the grid of that number. A result without grids changes nothing.
    void CreateResult(FreeSpinState::ID freeSpinState, const SlotSpinResultParam& result,
                      std::int32_t gridNumber);
    void UpdateScaleAttack();  // the player attacks with another strength

    // --- the reels that turned ---
    const SlotReelParam& reelParam() const { return reelParam_; }
    const std::string& preReelName() const { return preReelName_; }
    std::int32_t curRow() const { return row_; }
    std::int32_t curColumn() const { return column_; }

    // --- the outcome; lists of cells unless said otherwise ---
    // The indexes of the pay lines that have won.
    const std::vector<std::int32_t>& completePayLineList() const { return completePayLineList_; }
    const CellList& freeSpinSymbolList() const { return freeSpinSymbolList_; }
    const CellList& bonusSymbolList() const { return bonusSymbolList_; }
    const CellList& bossSymbolList() const { return bossSymbolList_; }
    const CellList& collectedWildList() const { return collectedWildList_; }
    const CellList& mostCollectedSymbolList() const { return mostCollectedSymbolList_; }
    const CellList& mostCollectedSpriteNameList() const { return mostCollectedSpriteNameList_; }
    const std::string& mostCollectedSymbolDefine() const { return analyzer_->mostCollectSymbolDefine(); }
    const std::string& mostCollectedSpriteName() const { return analyzer_->mostCollectSpriteName(); }
    const SymbolsByCell& collectedSymbolDic() const { return collectedSymbolDic_; }
    const SymbolsByCell& collectedAttackSymbolDic() const { return collectedAttackSymbolDic_; }
    std::int32_t collectedAttackSymbolNumWithSpecialEffect() const { return attackSymbolNum_; }
    bool isOnlyTargetSymbol() const { return isOnlyTargetSymbol_; }
    bool isOnlyTrapSymbol() const { return isOnlyTrapSymbol_; }
    bool canStartMiniGame() const { return canStartMiniGame_; }
    bool canStartBossBattle() const { return canStartBossBattle_; }
    bool canStart5ofaKind() const { return canStart5ofaKind_; }
    std::int32_t reachStartReelNum() const { return reachStartReelNum_; }
    std::int32_t reachEndReelNum() const { return reachEndReelNum_; }
    std::int32_t payout() const { return payout_; }  // the server's, in percent of the bet
    std::int32_t freeSpinSymbolNum() const { return freeSpinSymbolNum_; }
    // Free spins won by the last result.
    std::int32_t GetFreeSpinNum(std::int32_t count) const {
        return analyzer_->GetFreeSpinNum(freeSpinSymbolNum_);
    }

    // --- pay lines on the screen ---
    void DrawPayLine(const SlotGrid& grid) { drawer_->DrawPayLine(payLineList_, completePayLineList_); }
    void RemoveAllPayLine();
    void SetRemovedPayline(bool isRemoved) { removedPayline_ = isRemoved; }
    bool IsDrawEnd() const { return drawer_->isDrawEnd(); }
    void HideAllPayLine() { drawer_->HideAllPayLine(); }
    void ActivePayLine(std::int32_t index) { drawer_->ActivePayLine(index); }

    // --- where cells are ---
    std::int32_t GetColumnIndex(std::int32_t cell) const { return cell % column_; }
    std::int32_t GetRowIndex(std::int32_t cell) const { return cell / column_; }
    Vec3 GetSymbolPosition(std::int32_t cell) const {
        return drawer_->GetSymbolPosition(GetColumnIndex(cell), GetRowIndex(cell));
    }
    Vec3 GetSymbolWorldPosition(std::int32_t cell) const {
        return drawer_->GetSymbolWorldPosition(GetColumnIndex(cell), GetRowIndex(cell));
    }

protected:
    void OnStart() override;

private:
    void SelectReel(const std::string& reelName);

    Ref<PayLineDrawer> drawer_;

    SlotMachineParam machine_;
    std::unique_ptr<SpinResultAnalyzer> analyzer_;
    SlotReelParam reelParam_;
    std::string preReelName_;
    PayLineList payLineList_;
    std::int32_t row_ = 0;
    std::int32_t column_ = 0;
    SlotGrid preResultSymbols_;
    FreeSpinState::ID preFreestate_ = FreeSpinState::ID::NORMAL;

    std::vector<std::int32_t> completePayLineList_;
    CellList freeSpinSymbolList_, bonusSymbolList_, bossSymbolList_;
    CellList collectedWildList_, mostCollectedSymbolList_, mostCollectedSpriteNameList_;
    SymbolsByCell collectedSymbolDic_, collectedAttackSymbolDic_;
    std::int32_t attackSymbolNum_ = 0;
    std::int32_t freeSpinSymbolNum_ = 0;
    std::int32_t payout_ = 0;
    std::int32_t reachStartReelNum_ = SpinResultAnalyzer::NO_REACH;
    std::int32_t reachEndReelNum_ = SpinResultAnalyzer::NO_REACH;
    bool removedPayline_ = false;
    bool isOnlyTargetSymbol_ = false;
    bool isOnlyTrapSymbol_ = false;
    bool canStartMiniGame_ = false;
    bool canStartBossBattle_ = false;
    bool canStart5ofaKind_ = false;

    TEMPLATE_FIELDS(SpinResultHandler, drawer_)
};

}  // namespace Kd521
