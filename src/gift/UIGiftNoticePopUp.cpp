/*
 * Keeps one view for each thing worth announcing from the gift box and shows them in turn.
 * FrameUpdate counts real time and calls Update at the start of a round, which adds and removes
 * views to match the gifts and then sorts the names. names_ and the view handler must stay in
 * step, so both change together in Add and Remove.
 */
#include "gift/UIGiftNoticePopUp.h"

#include "app/scene/SceneTransitionManager.h"
#include "core/Collections.h"
#include "core/GlobalTimer.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/WorkGift.h"
#include "data/reward/CardDataManager.h"
#include "data/reward/SpecialCardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "reward/UICollectionCardImage.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGiftNoticePopUp)

namespace {

constexpr const char* VIEW_NAME_GEM = "gem";
constexpr const char* VIEW_NAME_CHIP = "chip";

bool IsInHall() {
    return SceneTransitionManager::GetNowSceneName() == "CasinoLobby";
}

}  // namespace

void UIGiftNoticePopUp::OnStart() {
    if (!Work::instance()) return;
    // Read once at the start; WantsCard and Sort rely on it from then on.
    eventID_ = Work::stageEvent()->GetValidParam().eventID();
    Update();
}

void UIGiftNoticePopUp::FrameUpdate() {
    constexpr float EACH = 1;  // seconds of real time
    if (!Work::instance()) return;
    windowRoot_->SetActive(!names_.empty());
    // Unscaled, so the turns keep their pace when game time is slowed or paused.
    time_ += GlobalTimer::unscaledDeltaTime();
    if (time_ < EACH) return;
    time_ = 0;
    // With three names, counts 0, 3 and 6 refresh the list. The test for empty comes first because
    // the remainder by 0 is undefined.
    if (names_.empty() || count_ % names_.size() == 0) Update();
    // Tested again, since Update may just have removed the last name.
    if (!names_.empty()) viewHandler_->EnableView(viewHandler_->GetView(names_[count_ % names_.size()]));
    ++count_;
}

void UIGiftNoticePopUp::Update() {
    if (Work::gift()->isUpdateReceivedGiftParams()) return;
    UpdateCards();
    // Gems and chips are announced in the lobby scene only; elsewhere just cards of the current
    // event can remain.
    UpdateKind(VIEW_NAME_GEM, gemForm_, IsInHall() && Work::gift()->ContainsGem());
    UpdateKind(VIEW_NAME_CHIP, chipForm_, IsInHall() && Work::gift()->ContainsChip());
    Sort();
}

// A card is worth a notice if it is known, not owned yet and among the gifts, and outside the
// lobby only if it belongs to the event.
bool UIGiftNoticePopUp::WantsCard(const std::string& cardID) const {
    const CardDataParam card = CardDataManager::GetCard(cardID);
    const bool isOfEvent = Contains(SpecialCardDataManager::GetSpecialCardIDsFromEventID(eventID_), cardID);
    return !card.isEmpty() && !card.IsOwned() && (IsInHall() || isOfEvent) &&
           Work::gift()->ContainsCard(cardID);
}

void UIGiftNoticePopUp::UpdateCards() {
    // Goes through a copy, because Remove erases from names_ during the loop.
    for (const std::string& name : std::vector(names_)) {
        if (name != VIEW_NAME_GEM && name != VIEW_NAME_CHIP && !WantsCard(name)) Remove(name);
    }
    for (const std::string& cardID : Work::gift()->GetCardGiftList()) {
        // The first test also keeps a card that was sent twice from getting two views.
        if (Contains(names_, cardID) || !WantsCard(cardID)) continue;
        const ObjectRef notice = Add(cardID, cardForm_);
        if (const auto image = SafeGetComponentInChildren<UICollectionCardImage>(notice, true))
            image->SetCard(CardDataManager::GetCard(cardID));
    }
}

void UIGiftNoticePopUp::UpdateKind(const char* name, const ObjectRef& form, bool isThere) {
    if (isThere == Contains(names_, std::string(name))) return;
    if (isThere)
        Add(name, form);
    else
        Remove(name);
}

// Cards of the event in the event's order, then other cards as they came, then gems, then chips.
void UIGiftNoticePopUp::Sort() {
    std::vector<std::string> order = SpecialCardDataManager::GetSpecialCardIDsFromEventID(eventID_);
    for (std::string& cardID : Work::gift()->GetCardGiftList()) order.push_back(std::move(cardID));
    order.insert(order.end(), {VIEW_NAME_GEM, VIEW_NAME_CHIP});
    // Each name is ranked by its first place in order, so an event card that is also in the gift
    // list keeps its event place. With order e1, e2, c9, e1, gem, chip, the names chip, c9, e2
    // become e2, c9, chip.
    std::ranges::stable_sort(names_, {},
                             [&](const std::string& name) { return std::ranges::find(order, name); });
}

ObjectRef UIGiftNoticePopUp::Add(const std::string& name, const ObjectRef& form) {
    if (!form) return nullptr;
    const ObjectRef notice = AddCopy(*form, copyRoot_);
    // The copy bears the name under which GetView finds it later, both for showing and for
    // removing.
    notice->SetName(name);
    notice->SetActive(true);
    viewHandler_->AddView(notice->GetComponent<UIView>());
    names_.push_back(name);
    return notice;
}

void UIGiftNoticePopUp::Remove(const std::string& name) {
    const auto view = viewHandler_->GetView(name);
    // Taken out of the handler before it is destroyed, so that the handler does not keep a dead
    // view.
    viewHandler_->RemoveView(view);
    if (view) view->object().Destroy();
    std::erase(names_, name);
}

}  // namespace Kd521
