/*
 * Shows the login bonus and pays it out on the screen when the player collects. `UpdateInit` finds
 * the parts by name and `SetReward` fills them from the account's bonus. `OnClickCollect` releases
 * VIP points and gems at once, while `CollectChipsAsync` releases the chips a little later, when
 * the coins are on their way, then lets a rank-up window have its turn and closes. All three
 * releases go by `WINDOW_NAME`, so they touch only what is held back for this window.
 */
#include "reward/UIVipLoginBonusWindow.h"

#include "app/sound/SoundManager.h"
#include "core/MathUtil.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "store/UIChipsLabel.h"
#include "store/UIVipRankUp.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIVipLoginBonusWindow)

Task<void> UIVipLoginBonusWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UIVipLoginBonusWindow>(WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 0},
                                              onClose);
}

// ---- What it shows

void UIVipLoginBonusWindow::UpdateInit() {
    // The layout must contain these four: they are used later without a check, unlike the header
    // and the text labels.
    collectButton = SafeGetComponent<Button>(Find("Button"));
    totalChipNumber = SafeGetComponent<Number>(Find("TotalChipLabel"));
    totalGemNumber = SafeGetComponent<Number>(Find("TotalGemLabel"));
    totalVipNumber = SafeGetComponent<Number>(Find("TotalVipLabel"));
    collectButton->SetDeleTemproaryTriggerEvent({this, &UIVipLoginBonusWindow::OnClickCollect});
    if (const auto header = SafeGetComponent<UIChipsLabel>(Find("chips"))) header->Init();
    SetReward();
    UIBoardBase::UpdateInit();
}

void UIVipLoginBonusWindow::SetText(const char* name, const std::string& text) const {
    if (const auto label = SafeGetComponent<Label>(Find(name))) label->SetText(text);
}

void UIVipLoginBonusWindow::SetReward() {
    const LoginBonusDataParam bonus = Work::account()->loginBonus();
    // Without a bonus the labels, the icons and the totals stay as the layout has them.
    if (!bonus) return;
    SetText("BaseChipLabel", MsgManager::ToCommaSeparatedStr(bonus.baseChip()));
    SetText("BonusChipLabel", MsgManager::ToCommaSeparatedStr(bonus.bonusChip()));
    for (const auto& [number, total] : {std::pair(totalChipNumber, bonus.totalChip()),
                                        {totalGemNumber, bonus.totalGem()},
                                        {totalVipNumber, bonus.totalVip()}}) {
        number->set_isChip(true);
        number->InitText(total);
    }
    // The total without the held-back points gives the rank from before this bonus, so the icon
    // does not run ahead of what the player has collected.
    const auto rank = VIPDataManager::GetRankParam(Work::vipPoint()->TotalSubtractedBuffer());
    UISpriteUtil::ChangeSprite(SafeGetComponent<Sprite>(Find("VipIcon")), rank.iconName(),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
    ShowNextRank(bonus);
}

void UIVipLoginBonusWindow::ShowNextRank(const LoginBonusDataParam& bonus) {
    const auto& vip = Work::expVip();
    // At the top rank there is no `level() + 1` to look up, so the whole explanation is hidden.
    if (vip->isLevelMax()) return SafeSetActive(Find("Explain"), false);
    const VIPRankParamData next = VIPDataManager::GetRankParam(vip->level() + 1);
    UISpriteUtil::ChangeSprite(SafeGetComponent<Sprite>(Find("NextVipIcon")), next.iconName(),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
    // `loginBonus` is a percentage of the base chips: at 100 the share is 1, and 1,000 base chips
    // give a label of 1,000.
    SetText("NextChipLabel", MsgManager::ToCommaSeparatedStr(
                                 MathUtil::LerpDecimal(0, bonus.baseChip(), next.loginBonus() / 100)));
}

// ---- Collecting

void UIVipLoginBonusWindow::OnClickCollect() {
    Work::account()->ClearLoginBonus();
    Work::vipPoint()->ReleaseActingBuffer(WINDOW_NAME);
    // Has to follow the release above: only then does the total include the new points, and the
    // rank-up check in `CollectChipsAsync` comes after this.
    Work::expVip()->SetExp(Work::vipPoint()->TotalSubtractedBuffer());
    totalVipNumber->SetChips(0, COLLECT_TIME);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    totalGemNumber->SetChips(0, COLLECT_TIME);
    // Not awaited, so the countdown to the next 0:00:00 below appears while the chips are still
    // flying.
    CollectChipsAsync();

    SafeSetActive(Find("AvailableIn"), true);
    if (const auto timer = SafeGetComponent<UITimerLabelForEndTime>(Find("Time")))
        timer->StartTimer(TimeUtil::GetNextDateTime(0, 0, 0).ticks());
}

Task<void> UIVipLoginBonusWindow::CollectChipsAsync() {
    // A second click would release, count down and close all over again.
    collectButton->Disable(true);
    SoundManager::Play(SEName::Collect01);
    totalChipNumber->SetChips(0, COLLECT_TIME);
    UICoinFactoryEffect::CreateUIWorldPos(WINDOW_NAME, COLLECT_TIME, Find("TotalChipsIcon"),
                                          SafeFindChildren(Find("chips"), "s_icon_coin"), {});
    // 200 / 1000.0 is 0.2 seconds; with a whole 1000 the division would give 0. Only the longer
    // wait below is tied to the window, and what follows this one needs just `Work::chip()`, which
    // is checked.
    co_await RealSeconds(CountUpDelay / 1000.0);
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    // 1.2 seconds more make 1.4 since the click, so the totals, which take 0.8, have run down
    // before anything else opens.
    co_await RealSeconds(CountUpDuration / 1000.0).With(this);
    co_await UIVipRankUp::CreateUIIfNeededAsync();
    // The window may have gone while the rank-up was on the screen.
    if (alive()) Close();
}

void UIVipLoginBonusWindow::UpdateClose() {
    // The out animation plays only when the board manager has a parameter under this name; the
    // base class closes the window in either case.
    if (BoardManager::GetMessageParam(WINDOW_NAME)) {
        BoardManager::ReplaceMask(&object());
        EnableWithSetBool(GetAnimator(&object()), "out", true);
    }
    UIBoardBase::UpdateClose();
}

}  // namespace Kd521
