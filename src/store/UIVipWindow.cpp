/*
 * Lists the VIP ranks in columns and animates a gauge towards the next rank. UpdateInit copies
 * columnForm_ for each rank, marks the player's own column and scrolls to it, and then starts the
 * gauge. SlideFloatWindow can be called again with points still to come; it replaces the running
 * routine, which is held in vipSlider. ExecSlideFloatWindow reads the player's state from
 * Work::expVip() and draws one step per frame.
 */
#include "store/UIVipWindow.h"

#include "data/Work.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIVipWindow)

Task<void> UIVipWindow::CreateUI(Callback<> onClose) {
    if (!BoardManager::IsClose(WINDOW_NAME)) co_return;
    co_await OpenAsync<UIVipWindow>(WINDOW_NAME, {.foregroundParticle = true, .nestingPanelNo = 0}, onClose);
}

void UIVipWindow::UpdateInit() {
    CreateRankList();
    // A negative number passes the early return in SlideFloatWindow. With 0 the call would equal
    // the initial nowVipExp and the gauge would not be drawn.
    SlideFloatWindow(-1);
    UICommonWindow::UpdateInit();
}

// ---- The ranks

void UIVipWindow::CreateRankList() {
    ObjectRef own;
    const auto ranks = VIPDataManager::GetRankParamList();
    for (std::int32_t i = 0; i < std::ssize(ranks); ++i) {
        const ObjectRef column = ShowCopy(*columnForm_, &columns_->object());
        column->SetName(std::to_string(i));
        // The columns begin at -400, -240 and -80, each 160 further to the right.
        column->SetPosition({DEFAULT_VIP_POS + PLACEMENT_INTERVAL * static_cast<float>(i), 0, 0});
        FillColumn(column, ranks[static_cast<std::size_t>(i)]);
        // The position in the rank list is compared with the player's level, so the list has to be
        // in order of level, beginning with 0.
        const bool isOwn = i == Work::expVip()->level();
        SafeSetActive(column->FindBelow("you_frame"), isOwn);
        if (isOwn) own = column;
    }
    // Before scrolling, because ScrollTo measures where the own column really stands.
    columns_->Reposition();
    ScrollTo(own);
    // The form goes last, since each column is copied from it.
    columnForm_->Destroy();
}

void UIVipWindow::FillColumn(const ObjectRef& column, const VIPRankParamData& rank) const {
    const auto write = [&](const char* name, const std::string& text) {
        if (const auto label = SafeGetComponentInChildren<Label>(column, name)) label->SetText(text);
    };
    write("vip_name_label", rank.name());
    write("giftbonus_label", "+" + ToText(rank.giftBonus()) + "%");
    write("roulettebonus_label", "+" + ToText(rank.loginBonus()) + "%");
    UISpriteUtil::ChangeSprite(SafeGetComponentInChildren<Sprite>(column, "vip_icon"), rank.iconName(),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
}

// The own column comes to the middle, as far as there are others beside it.
void UIVipWindow::ScrollTo(const ObjectRef& column) const {
    if (!scrollView_) return;
    scrollView_->ResetPosition();
    if (column) {
        const float middle = scrollView_->panel()->clipRegion().center().x;
        const Vec3 place = scrollView_->object().ToLocal(column->worldPosition());
        // Moves the content by the distance from the column to the middle: with the middle at 0
        // and the column at 240, by -240.
        scrollView_->MoveBy({middle - place.x, 0});
    }
    // Pulls the content back when the first or last columns would leave an empty space beside
    // them.
    scrollView_->RestrictWithinBounds(true, true, false);
    scrollView_->UpdateBars();
}

// ---- The way to the next rank

void UIVipWindow::SlideFloatWindow(std::int32_t addedPoints) {
    if (addedPoints >= 0 && addedPoints == nowVipExp) return;
    // Two routines at once would both write to the gauge and the label.
    StopRoutine(vipSlider);
    vipSlider = StartRoutine(ExecSlideFloatWindow(std::max(0, addedPoints)));
}

// The gauge fills for each rank that is gained, and then up to where the player is.
Routine UIVipWindow::ExecSlideFloatWindow(std::int32_t addedPoints) {
    constexpr float SPEED = 3;
    const WorkExpVip& vip = *Work::expVip();
    const std::int64_t total = SaturatedSum(vip.exp(), addedPoints);
    std::int32_t level = vip.level();
    const auto nextOf = [&vip](std::int32_t ofLevel) {
        // At the highest level the threshold stays that of levelMax, so no rank beyond it is asked
        // for.
        return vip.GetExp(std::min(ofLevel + 1, vip.levelMax()));
    };

    // The target is fixed at the start. Going from level 2 to 4, the gauge fills completely for 2
    // and for 3, and the part below then draws level 4.
    for (const std::int32_t target = vip.GetLevel(total); level < target; ++level) {
        DrawEmblems(level);
        const std::int64_t next = nextOf(level);
        // At a speed of 3 a filling takes about a third of a second, in unscaled time, so a
        // changed time scale does not affect it.
        for (float share = 0; share < 1; share += UnscaledDeltaTime() * SPEED) {
            ShowProgress(share, static_cast<std::int64_t>(static_cast<double>(next) * share), next);
            co_await NextFrame();
        }
    }
    DrawEmblems(level);
    const std::int64_t next = nextOf(level);
    const auto shareOf = [next](std::int64_t points) {
        // Guards the division when the threshold is 0; the gauge then stays empty.
        return next == 0 ? 0 : static_cast<float>(static_cast<double>(points) / static_cast<double>(next));
    };
    // With 400 points, 100 added and a threshold of 1000, the gauge moves from 0.4 to 0.5.
    const float from = shareOf(total - addedPoints), to = shareOf(total);
    for (float share = 0; share < 1; share += UnscaledDeltaTime() * SPEED) {
        ShowProgress(from + (to - from) * share,
                     static_cast<std::int64_t>(static_cast<double>(total) * share), next);
        co_await NextFrame();
    }
    // The loop stops without having drawn a share of exactly 1, so the final values are set here.
    ShowProgress(to, total, next);
    // Set after the last frame, so a routine that was stopped midway leaves the old value and the
    // same points can be shown again.
    nowVipExp = addedPoints;
}

void UIVipWindow::ShowProgress(float share, std::int64_t points, std::int64_t next) const {
    if (vipExpSlider_) vipExpSlider_->SetValue(std::clamp(share, 0.0F, 1.0F));
    if (progressLabel_) progressLabel_->SetText(fmt::format("{}/{}", points, next));
}

void UIVipWindow::DrawEmblems(std::int32_t level) const {
    const auto draw = [](const Ref<Sprite>& emblem, std::int32_t rank) {
        UISpriteUtil::ChangeSprite(emblem, VIPDataManager::GetRankParam(rank).iconName(),
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
    };
    draw(vipIconLeft_, level);
    draw(vipIconRight_, level + 1);
}

}  // namespace Kd521
