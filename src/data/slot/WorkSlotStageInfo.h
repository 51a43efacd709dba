// The slot play that the player is in or about to enter: the machine, the stage and its mission, what the
// server has dealt, and what is carried over while a bonus game takes the machine's place. The lobby and the
// mission windows set it before a machine opens:
//
//     Work::slotStageInfo()->StartFreePlayMode(slotID);
//     Work::slotStageInfo()->StartMissionPlayMode(stage, mission, entry, index);
//
// Its operations stand in three files: the play (WorkSlotStageInfo.cpp), the mission's count
// (src/slot/MissionInSlot.cpp), and the stage as the server knows it (StageProgress.cpp).
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/battle/ItemSymbolDataManager.h"
#include "data/event/WorkStageEvent.h"
#include "data/mission/StageInfoParam.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "data/slot/ChipOffsetHandler.h"
#include "data/slot/GameSlotDefine.h"
#include "data/slot/SlotMachineParam.h"
#include "data/slot/SlotResults.h"
#include "net/RequestCallback.h"

namespace Kd521 {

class BossBattleHandler;
class SlotSound;
class UIMissionSelectContent;

class WorkSlotStageInfo : public WorkBase {
public:
    using PLAY_MODE = GameSlotDefine::PLAY_MODE;

    static constexpr const char* defaultReelName = SlotResults::DEFAULT;
    static constexpr const char* freeSpinReelName = SlotResults::FREE_SPIN;
    static constexpr const char* comeBossReelName = SlotResults::COME_BOSS;

    void Init() override;

    // ---- The play

    void StartFreePlayMode(const std::string& slotID);
    void StartMissionPlayMode(const SlotStageParam& slotStageParam, const SlotStageMissionParam& missionParam,
                              const Ref<UIMissionSelectContent>& slotMissionContent, std::int32_t n);
    void StartMissionPlayMode(const SlotStageParam& slotStageParam, const std::string& missionText,
                              const std::string& missionIconName, std::int32_t n);
    PLAY_MODE curPlayMode() const { return curPlayMode_; }
    void set_curPlayMode(PLAY_MODE mode) { curPlayMode_ = mode; }
    bool isMissionPlayMode() const { return curPlayMode_ == PLAY_MODE::MISSION_PLAY; }
    bool isFreePlayMode() const { return curPlayMode_ == PLAY_MODE::FREE_PLAY; }
    std::string curSlotID() const;

    // Looked up when it is first needed. Once it is set to none, it is looked up anew.
    const SlotMachineParam& machine();
    void set_machine(SlotMachineParam machine) { machine_ = std::move(machine); }
    std::string bonusGamePath();

    // The reels that turn now, which are also the name of the queue that the next spin comes from.
    const char* curReelName() const;
    bool IsInFreeSpinReel() const;
    bool IsInComeBossReel() const;  // a boss is on its way
    bool IsInBossBattle() const;    // the boss is here
    Ref<BossBattleHandler> bossBattleHandler() const;

    const std::shared_ptr<SlotResults>& slotResults() const { return slotResults_; }
    const std::shared_ptr<ChipOffsetHandler>& chipOffsetHandler();
    const std::shared_ptr<ChipOffsetHandler>& GetNewChipOffsetHandler();
    // Made by the first machine.
    const std::shared_ptr<SlotSound>& sound() const { return sound_; }
    void set_sound(std::shared_ptr<SlotSound> sound) { sound_ = std::move(sound); }
    // As the last play update told it.
    const PuzzleProgressParam& serverPuzzleProgress() const { return serverPuzzleProgress_; }
    void set_serverPuzzleProgress(PuzzleProgressParam progress) {
        serverPuzzleProgress_ = std::move(progress);
    }

    // --- what is carried across the bonus game ---
    std::function<void()> onBonusGameEnd;  // what the bonus game calls when it ends
    bool isReturnBonusGame = false;        // the slot scene opens again after a bonus game
    bool isBossWaiting = false;            // a boss was there when the bonus game began
    std::int64_t bonusWinChip = 0;
    // Under this name the wallet holds back what a bonus game will have won, when the server was told of its
    // spin before the game began.
    static constexpr const char* bonusWinBuffer = "BonusGame";
    bool isAutoSpin = false;
    bool isFastSpin = false;
    std::string scaleAttackID, scaleCollectID;
    std::int64_t totalChips = 0;  // in the scene, when the bonus game began or the mission ended
    std::int64_t curNomalBetPrice = 0;
    std::int32_t addedSpinNumSinceLastPlayUpdate = 0;  // finished, but not reported yet

    // --- the stage's event ---
    StageEventParam curStageEventParam() const;
    bool IsEventTutorialStage() const;
    bool IsEventFirstStage() const;

    // ---- The mission

    const SlotStageParam& stageParam() const { return stageParam_; }
    void SetSlotStageParam(SlotStageParam slotStageParam);
    // Forgets the missions of the stage: another stage begins.
    void SetNextStageDic() { counts_.clear(); }
    std::int32_t curMissionID() const { return curMissionID_; }  // its place in the stage
    void SetCurMissionNum(std::int32_t n) { curMissionID_ = n; }
    SlotStageMissionParam missionParam() const;  // the nearest one when there is none at that place
    const std::string& txtMission() const { return txtMission_; }
    void SetMissionText(std::string text) { txtMission_ = std::move(text); }
    const std::string& missionIconSpriteName() const { return missionIconSpriteName_; }
    void SetMissionIconName(std::string name) { missionIconSpriteName_ = std::move(name); }
    std::string rewardCard() const { return missionParam().rewardCard(); }
    JsonList<ItemPackageParam> itemPackageParam() const { return stageParam_.rewards(); }

    // --- what the mission asks for ---
    SlotMissionType::ID curMissionType() const;
    bool IsDestroyBossMission() const { return curMissionType() == SlotMissionType::ID::DESTROY_BOSS; }
    bool isFreeMaxBetMission() const { return isMissionPlayMode() && missionParam().isFree(); }
    bool isBonusStage() const { return isFreeMaxBetMission(); }
    std::string GetCurMissionTargetSymbol() const;
    ItemSymbolDataParam GetCurMissionItemSymbol() const;  // empty when the target symbol is worth no item
    bool IsItemSymbolCollectMission() const { return !GetCurMissionItemSymbol().IsNull(); }
    // The restriction that steers what counts; NULL_ in free play.
    SlotMissionRestrictType::ID curRestrictionType() const {
        return isMissionPlayMode() ? Count().restriction : SlotMissionRestrictType::ID::NULL_;
    }
    void UpdateCurMissionRestrictionType();

    // --- spins ---
    void AddCurSpinNum(FreeSpinState::ID freeSpinState);
    std::int32_t curSpinNum() const { return Count().spins; }
    void SetCurSpinNum(std::int32_t n) { Count().spins = n; }
    std::int64_t GetCurSpinNum(std::int32_t index) const { return Count(index).spins; }
    std::int32_t GetCurRestSpinNum() const;  // the limit; -1 without one
    bool isSpinRestrictionMission() const { return isMissionPlayMode() && GetCurRestSpinNum() >= 1; }
    std::int32_t curMaxSpinsLeft() const;  // the largest number without a limit, like the next
    std::int32_t curSpinsLeft() const;
    bool hasSpinsLeft() const { return curSpinsLeft() > 0; }
    std::string GetLimitText() const;

    // --- extensions bought with gems ---
    std::int32_t curSpinsLeftExtensionCount() const { return Count().spinsLeftExtensions; }
    void set_curSpinsLeftExtensionCount(std::int32_t count) { Count().spinsLeftExtensions = count; }
    std::int32_t curTotalExtendedSpinsLeft() const { return Count().extendedSpins; }
    void set_curTotalExtendedSpinsLeft(std::int32_t spins) { Count().extendedSpins = spins; }
    std::int32_t GetCurTotalExtendedSpinsLeft(std::int32_t index) const { return Count(index).extendedSpins; }
    std::int32_t curFreeSpinExtensionCount() const { return Count().freeSpinExtensions; }
    void set_curFreeSpinExtensionCount(std::int32_t count) { Count().freeSpinExtensions = count; }

    // --- progress ---
    void AddProgressNum(std::int64_t baseProgress);
    std::int64_t CurProgressNum() const { return Count().progress; }
    void SetProgressNum(std::int64_t n) { Count().progress = n; }
    std::int64_t threshold() const { return Count().threshold; }
    std::int64_t GetLastSpinProgressScale() const;
    void CalcCurProgressPercent();
    void UpdateCurProgressPercent();    // bars move on from the percent before
    void UpdateInitProgressPrercent();  // bars stand still
    float CurProgressPercent() const { return Count().percent; }
    float GetCurPercent(std::int32_t index) const { return Count(index).percent; }
    float prePercent() const { return preProgressPercent_; }
    bool IsCompletedMission() const { return CurProgressPercent() >= 100; }
    void OnMissionFailed();

    // --- what multiplies collected symbols ---
    std::int64_t SpecialEffectPercent() const;  // by the player's cards of the event; 100 without any
    double GetSpecialEffectScale() const;
    std::int64_t GetSymbolCountCalcSpecialEffect(std::int64_t count) const;
    std::int64_t GetAttackScale() const;
    std::int32_t GetAttackScaleWithFreeSpin() const;
    void AddEventItemAfterAttack(std::int64_t count);

    // ---- The stage, as the server knows it

    using StageInfoCallback = std::function<void(GetStageInfoResponseParam)>;

    // Asks behind the waiting overlay. The callback gets none when the server has no such stage.
    void GetStageInfoParamFromServer(const std::string& stageID, StageInfoCallback onApplyResponse,
                                     Callback<> onError = {});
    void OnGetStageInfo(const GameResponseParam& response, const std::string& stageID,
                        const StageInfoCallback& onApplyResponse);
    void AddStageInfo(const std::string& stageID, const GetStageInfoResponseParam& stageInfo);
    GetStageInfoResponseParam GetStageInfoParamFromCache(const std::string& stageID) const;
    static void SetSververStageProgress(const std::string& stageID,
                                        const GetStageInfoResponseParam& stageInfo);
    // To be called after a cleared mission. An empty progress means that the stage is over.
    void SetUserMissionProgress(const TypedJsonDictionary<UserMissionProgressParam>& progress,
                                const std::string& stageID);
    // Goes on where the player left this mission.
    void SetCachedProgressToProperty(const std::string& stageID, const std::string& slotID);

private:
    struct MissionCount {
        std::int64_t progress = 0;
        std::int64_t threshold = 0;
        float percent = 0;
        std::int32_t spins = 0;
        std::int32_t spinsLeftExtensions = 0;
        std::int32_t extendedSpins = 0;
        std::int32_t freeSpinExtensions = 0;
        SlotMissionRestrictType::ID restriction = SlotMissionRestrictType::ID::NULL_;
    };
    MissionCount& Count() { return counts_[curMissionID_]; }
    MissionCount Count() const { return Count(curMissionID_); }
    MissionCount Count(std::int32_t index) const;
    std::size_t MissionPosition() const;

    PLAY_MODE curPlayMode_ = PLAY_MODE::NONE;
    std::string freeSlotID_;
    SlotMachineParam machine_{nullptr};
    std::shared_ptr<SlotResults> slotResults_ = std::make_shared<SlotResults>();
    std::shared_ptr<ChipOffsetHandler> chipOffsetHandler_;
    std::shared_ptr<SlotSound> sound_;
    PuzzleProgressParam serverPuzzleProgress_{nullptr};

    SlotStageParam stageParam_;
    std::int32_t curMissionID_ = 0;
    std::string txtMission_;
    std::string missionIconSpriteName_;
    Dictionary<std::int32_t, MissionCount> counts_;  // by the missions' places in the stage
    float preProgressPercent_ = 0;

    Dictionary<std::string, GetStageInfoResponseParam> stageInfoDic_;  // by stage
};

}  // namespace Kd521
