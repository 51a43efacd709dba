/*
 * Brings the opponent's picture onto the reels of a battle. StartSpin starts the spin through the
 * base class and then hands over the player's ID, from which either a random substitute picture or
 * the photo is prepared. The reels hold their stop until the photo exists or a time limit is
 * reached, and the win animation picks the form that fits the picture.
 */
#include "slot/reels/SlotPanelTarget.h"

#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "slot/reels/SlotReelTarget.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelTarget)

void SlotPanelTarget::StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                                std::int32_t reachEndReelNum, bool playSymbolChange, CellList changeSymbols,
                                const std::string& facebookID, bool useDummyFBIcon) {
    StartSpin(std::move(symbols), isFast, reachStartReelNum, reachEndReelNum, playSymbolChange,
              std::move(changeSymbols));
    SetFacebookIcon(facebookID, useDummyFBIcon);
}

SlotPanel::ReelList SlotPanelTarget::InitReels() {
    ReelList reels;
    for (std::int32_t i = 0; i < column_; ++i) {
        // The reels share one substitute sprite, the same that UpdateDummyTargetAnim redraws for a
        // spin.
        reels.push_back(
            std::make_unique<SlotReelTarget>(ReelSetting(i), dummyTargetSprite, battleEventSymbolAtlas_));
    }
    return reels;
}

void SlotPanelTarget::SetFacebookIcon(const std::string& facebookID, bool useDummyFBIcon) {
    // Outside such a battle the former ID stays. It does no harm, as the wait for the photo makes
    // the same check again.
    if (!Work::slot()->IsInComeBossReel()) return;
    facebookID_ = facebookID;
    if (useDummyFBIcon)
        UpdateDummyTargetAnim();
    else
        UpdateTargetAnimForm();
}

// Draws the picture of a player without a photo, and notes it for the other views of the battle.
void SlotPanelTarget::UpdateDummyTargetAnim() {
    if (!dummyTargetSprite) return;
    // The random picture has to be chosen before its name is read below, so that the other views
    // show the same one.
    UISpriteUtil::SetRandomSpriteName(dummyTargetSprite, true);
    auto boss = Work::slotStageInfo()->slotResults()->bossStatusHead();
    if (boss) boss.set_dummySpriteName(dummyTargetSprite->sprite());
}

void SlotPanelTarget::UpdateTargetAnimForm() {
    if (facebookIconForm)
        facebookIconForm->Init(facebookID_, SlotSymbolTarget::ICON_SIZE, SlotSymbolTarget::ICON_SIZE, 0);
}

Routine SlotPanelTarget::ConfirmStopConditionCoroutine() {
    // The base conditions come first, so the time limit covers just the extra wait for the photo.
    co_await SlotPanel::ConfirmStopConditionCoroutine();
    constexpr double LONGEST_WAIT = 10;
    double time = 0;
    bool isSent = false;
    const auto isWanted = [this] { return Work::slot()->IsInComeBossReel() && !facebookID_.empty(); };
    // The conditions are checked again in each frame, so the wait also ends when the battle reel
    // ends or the ID is emptied.
    while (isWanted() && facebookIconForm && !facebookIconForm->isCreatedPic()) {
        time += World::current().clock().deltaTime();
        ConfirmSendLongSpinLog(time, isSent, "Facebook アイコン取得");
        // A photo that doesn't arrive must not keep the reels spinning: after ten seconds they may
        // stop without it.
        if (time >= LONGEST_WAIT) co_return;
        co_await NextFrame();
    }
}

void SlotPanelTarget::SymbolAnimationForBossBattle(const CellList& cells, bool useFacebookIcon,
                                                   bool useDummyIcon) {
    if (state() != SlotPanelState::ID::STOP) return;
    // The choice between the two forms counts only if an icon is wanted. Otherwise the symbols
    // play their usual animation.
    const ObjectRef& form = useDummyIcon ? dummyTargetSymbolAnimForm_ : targetSymbolAnimForm_;
    EachReelOf(cells, [&](SlotReel& reel, const SlotReel::Rows& rows) {
        if (useFacebookIcon)
            reel.SymbolAnimation(rows, form);
        else
            reel.SymbolAnimation(rows);
    });
}

}  // namespace Kd521
