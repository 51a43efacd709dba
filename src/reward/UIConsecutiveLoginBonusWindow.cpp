/*
 * Shows the login calendar, lets the player collect today's gifts and then closes by itself.
 * CreateUI opens the window, hands it the bonus and fills the days that OnCreate has found. A
 * click on the button starts the effects, releases the amounts held back, clears the bonus from
 * the account and starts the closing task. The zero-based login count ties these together: it sets
 * the frames of the days and picks the one that gets the effect and the stamp.
 */
#include "reward/UIConsecutiveLoginBonusWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "store/UIVipRankUp.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConsecutiveLoginBonusWindow)

void UIConsecutiveLoginBonusWindow::CreateUI(const ConsecutiveLoginBonusParam& bonus, Callback<> onClose) {
    const auto window =
        UICommonWindow::CreateUI<UIConsecutiveLoginBonusWindow>(WINDOW_NAME, {}, std::move(onClose));
    if (!window) return;
    window->consecutiveLoginBonusParam = bonus;
    window->consecutiveLoginCount = bonus ? bonus.bonusIndex() : 0;
    window->InitContents();
    window->collectButton->SetDeleTemproaryTriggerEvent(
        {window, &UIConsecutiveLoginBonusWindow::OnClickCollect});
}

void UIConsecutiveLoginBonusWindow::OnCreate() {
    UICommonWindow::OnCreate();
    const ObjectRef list = SafeFindChildren(&object(), "BonusList");
    for (std::int32_t day = 1; day <= MaxDayCount; ++day) {
        // The names count from 1 and the list from 0, so Day1 becomes contents[0]. A place that is
        // not found is skipped, and the days after it move up by one.
        const ObjectRef place = SafeFindChildren(list, "Day" + std::to_string(day));
        if (place) contents.push_back(place->GetOrAddComponent<UIConsecutiveLoginBonusDailyContent>());
    }
    collectButton = SafeGetComponent<Button_Box>(SafeFindChildren(&object(), "Button"));
}

void UIConsecutiveLoginBonusWindow::InitContents() {
    if (!consecutiveLoginBonusParam || !consecutiveLoginBonusParam.bonusList()) return;
    std::int32_t index = 0;
    for (const ConsecutiveLoginBonusDailyParam day : consecutiveLoginBonusParam.bonusList()) {
        // Days beyond the places in the window are not drawn.
        if (index >= std::ssize(contents)) return;
        contents[static_cast<std::size_t>(index)]->InitContent(day, consecutiveLoginCount, index);
        ++index;
    }
}

Ref<UIConsecutiveLoginBonusDailyContent> UIConsecutiveLoginBonusWindow::Today() const {
    // With seven places, 0 to 6 are valid. A count of 7 gives null, and the callers then leave out
    // the effect and the stamp.
    const bool isInCalendar = consecutiveLoginCount >= 0 && consecutiveLoginCount < std::ssize(contents);
    return isInCalendar ? contents[static_cast<std::size_t>(consecutiveLoginCount)] : nullptr;
}

void UIConsecutiveLoginBonusWindow::OnClickCollect() {
    // Disabled first, so that one press releases the amounts and starts the closing task once.
    collectButton->Disable(true);
    if (const auto today = Today())
        today->PlayCollectEffect(WINDOW_NAME, headerChipIconTransform, headerGemIconTransform);
    // The name must be the one under which the gifts were held back.
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    Work::vipPoint()->ReleaseActingBuffer(WINDOW_NAME);
    SoundManager::Play(SEName::Collect01);
    Work::expVip()->SetExp(Work::vipPoint()->TotalSubtractedBuffer());
    Work::account()->ClearConsecutiveLoginBonus();
    CloseLaterAsync();
}

Task<void> UIConsecutiveLoginBonusWindow::CloseLaterAsync() {
    constexpr double COLLECTING = 1.1, AFTER_THE_STAMP = 0.2;
    // This wait of 1.1 seconds outlasts the collect effect of 0.5 seconds, so the rank-up check
    // and the stamp come after it.
    co_await RealSeconds(COLLECTING).With(this);
    co_await UIVipRankUp::CreateUIIfNeededAsync();
    if (const auto today = Today(); today && alive()) co_await today->PlayStampAnimationAsync();
    co_await RealSeconds(AFTER_THE_STAMP).With(this);
    Close();
}

}  // namespace Kd521
