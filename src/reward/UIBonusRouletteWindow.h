// The bonus roulette: two rings that turn until the player stops them, the chips that they bring, and the
// offer of another spin for gems. The server has drawn both pieces and paid before the rings move; the chips
// are held back until they are collected.
//
//     UIBonusRouletteWindow::CreateUI({this, &Lobby::OnRouletteClosed});
#pragma once

#include "data/reward/BonusRouletteDataManager.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "net/ClientLogs.h"
#include "reward/BonusRouletteLogs.h"
#include "ui/window/UICommonWindow.h"

namespace Kd384varn {
class Number;
}

namespace Kd521 {

class UIBonusRouletteRespinButton;
class UIGemsLabel;

class UIBonusRouletteWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "BonusRoulette";  // also names the held-back chips

    MEMBER_ENUM(STATE, SETUP, WAIT_STOP_BTN_PUSH, OUTER_SPIN, INNER_SPIN, COUNT_UP_BASE, COUNT_UP_VIP,
                COUNT_UP_TOTAL, COLLECT_BTN_POPUP, END)

    static void CreateUI(Callback<> onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }
    STATE state() const { return rltState.step(); }

    static float GetUnsignAngle(float angle) { return angle < 0 ? angle + DEGREE_360_F : angle; }

protected:
    void OnStart() override;
    void OnRemove() override;
    void UpdateInit() override;
    void UpdateStay() override;
    void UpdateClose() override;

private:
    static constexpr float COUNTUP_TIMELIMIT = 1;  // seconds, like all times here
    static constexpr float CHIP_COLLECT_DURATION = 1.2F;
    static constexpr float WAIT_FOR_SENDLOG = 30;
    static constexpr std::int32_t INIT_STOP_BTN_LOCK = 2;
    static constexpr float SPIN_WAIT_SEC = 0.5F;
    static constexpr float BACK_TOTAL_ANGLE = -8;
    static constexpr float DEGREE_360_F = 360;
    static constexpr std::int32_t DEGREE_360_I = 360;
    static constexpr float STOP_RANGE = 0.4F;  // of a piece
    static constexpr float LIGHT_ANGULAR_ACC = 15;

    // --- one spin, from the request to its chips ---
    void ReadySpin();
    void OnSuccessCollectBonus(const BonusRouletteResponse& response);
    void OnFailureCollectBonus(const BonusRouletteResponse& response);
    void OnErrorCollectBonus();
    void StartSpin(BonusRouletteResponse response, ClientLogCode::ID clientLogCode);
    void TellOfError(ClientLogCode::ID clientLogCode);
    void InitScoreValue();
    void SetupPiece(bool isRespin);
    void SetupStopButton();
    void OnClickStopButton();
    void CountUpVip();
    void CountUpTotal();
    void PopUpCollectButton();
    static VIPRankParamData GetVipParam();
    static bool IsPressed();
    void StepForward() {
        rltState.set_step(static_cast<STATE>(static_cast<std::int32_t>(rltState.step()) + 1));
    }

    // --- collecting, and another spin ---
    void OnClickCollectButton();
    void OnClickShareCheckButton();
    void CollectChips(const Callback<>& afterCollect);
    Task<void> OnCollectChipsAsync();
    void OfferRespin();
    void BeforeRespinRequest();
    void AfterRespinRequest(BonusRouletteResponse response);
    void StartRespin(const BonusRouletteResponse& response);
    void OpenGemStore();

    // --- the rings, in UIBonusRouletteSpin.cpp ---
    struct Ring {
        ObjectRef locRoulette;
        ObjectRef locEffect;
        float angleOfPiece;
        bool isClockwise;
        STATE stopState;  // in which it may stop
    };
    Routine SpinProc(Ring ring, std::string resultLocName, std::string UIBonusRouletteWindow::* spinProcFlow);
    Routine LightSpinProc();
    void OnRingStopped(const Ring& ring);
    Routine CountUpReward();
    Routine CountUpScale();
    void ShowBaseBonus();
    void StopPieceBlinkEffect();

    // --- reports ---
    void InitSpinLogParams();
    void SendCanNotPlayLog();
    void SendSpinningBonusRouletteLongTimeLog();
    SpinningBonusRouletteLongTimeLogParam GetSpinningBonusRouletteLongTimeLog() const;

    // --- parts ---
    ObjectRef locOuterFrame_, locOuterEffect_, locInnerFrame_, locInnerEffect_, locLight_, locFinishEffect_,
        locCollectBtn_;
    Ref<Button> btnCollect_, btnRltStop_, shareCheckBtn_;
    Ref<Label> labelBaseBonus_, labelVIPBonus_, labelTotalBonus_;
    Ref<UIBonusRouletteRespinButton> respinBtn_;
    Ref<UIGemsLabel> gemLabel_;
    Ref<Kd384varn::Number> chipLabel_;
    Ref<Sprite> shareCheckSpr_;
    Ref<ScaleTween> closeTween_, respinTween_;
    ObjectRef shareUI_;
    ObjectRef gemBuyRoot;

    // --- the spin ---
    const std::string rouletteID_ = "LOGIN_RLT_DAILY";
    Step<STATE> rltState;
    BonusRouletteResponse curSpinResponse_{nullptr};
    bool isRespin_ = false;
    bool canStartRespin = false;
    std::int32_t stopBtnLock_ = INIT_STOP_BTN_LOCK;  // rings that are not at full speed yet
    std::int64_t scaleResult_ = 0, rewardResult_ = 0;
    float time_ = 0;  // of the counts for VIP bonus and total
    std::int64_t bonusReward_ = 0;
    float bonusScale_ = 1;
    std::int64_t vipBonus_ = 0;  // percent
    std::int64_t totalReward_ = 0;
    std::int64_t totalChips_ = 0;

    // --- for reports; times are ticks ---
    std::int64_t serverTime_ = 0, clientTime_ = 0, necessaryTime_ = 0, elapsedTime_ = 0;
    bool isChangedStopButtonEnable_ = false, hasClickedStop_ = false, isRouletteStopped_ = false;
    bool hasClickedCollect_ = false, hasSentPlayLog_ = false;
    std::int64_t clickStop100NanoTicks_ = 0;
    float spinTime_ = 0;  // in seconds
    ClientLogEntries bonusRoulettePlayLogList_;
    std::string outerSpinProcFlow_, innerSpinProcFlow_;

    TEMPLATE_FIELDS(UIBonusRouletteWindow, locOuterFrame_, locOuterEffect_, locInnerFrame_, locInnerEffect_,
                    locLight_, locFinishEffect_, locCollectBtn_, btnCollect_, btnRltStop_, shareCheckBtn_,
                    labelBaseBonus_, labelVIPBonus_, labelTotalBonus_, respinBtn_, gemLabel_, chipLabel_,
                    shareCheckSpr_, closeTween_, respinTween_, shareUI_, gemBuyRoot)
    TEMPLATE_OPERATIONS(UIBonusRouletteWindow, OpenGemStore)
};

}  // namespace Kd521
