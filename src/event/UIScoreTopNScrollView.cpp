/*
 * Fills a scrolling list with entrants, building each row when its cell comes into view, and
 * repeats the player's row in a separate place. SetDataList keeps the entrants and the display
 * options, because the list calls OnVisible later and hands back just a cell's id, from which the
 * entrant is looked up. Both kinds of row come from the same template through CreateRow.
 */
#include "event/UIScoreTopNScrollView.h"

#include "core/Numbers.h"
#include "core/SortOrder.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "event/UIUserContent.h"
#include "ui/window/Button.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScoreTopNScrollView)

void UIScoreTopNScrollView::OnCreate() {
    if (ownDataLocator) ownDataLocator->SetActive(false);
}

// Cells are known by their place: entrants can share a rank.
void UIScoreTopNScrollView::SetDataList(const Entrants& list, bool isEventGroupRanking,
                                        std::int32_t sortOrder) {
    RemoveContents();
    entrants_ = list;
    isEventGroupRanking_ = isEventGroupRanking;
    sortOrder_ = sortOrder;
    // The ids are the indexes as text, "0", "1", "2", which OnVisible turns back into a place in
    // entrants_.
    std::vector<std::string> cells;
    for (std::size_t i = 0; i < list.size(); ++i) cells.push_back(std::to_string(i));
    SafeSetActive(uiScrollView->scrollBar(), !list.empty());
    uiScrollView->AllocateGrid(cells, [self = Ref(this)](const EventBase& event) { self->OnVisible(event); });

    if (!ownDataLocator) return;
    // Hidden until the player is found, so a list without the player leaves no empty frame.
    ownDataLocator->SetActive(false);
    if (ownRow_) ownRow_->DestroyNow();  // of the list before
    for (const ScoreRankingUserParam entrant : list) {
        if (entrant.searchID() != Work::userInfo()->searchID()) continue;
        ownRow_ = CreateRow(ownDataLocator, entrant);
        // The first match ends the search, so there is one own row at most.
        return ownDataLocator->SetActive(true);
    }
}

void UIScoreTopNScrollView::OnVisible(const EventBase& event) {
    const auto cell = UISimpleScrollView::Location::ToLocation(event);
    std::size_t place = 0;
    // An id that is no number, or that lies beyond the present list, gets no row.
    if (ParseInteger(cell->id, place) != Parsed::Ok || place >= entrants_.size()) return;
    const ObjectRef row = CreateRow(cell->location(), entrants_[place]);
    const auto panels = row->GetComponent<SortOrderAdcuster>();
    if (panels && sortOrder_ != -1) panels->AddSortOrder(sortOrder_);
}

ObjectRef UIScoreTopNScrollView::CopyRow(const ObjectRef& form, const ObjectRef& place,
                                         const Ref<UISimpleScrollView>& list) {
    const ObjectRef row = ShowCopy(*form, place);
    for (const auto& button : row->GetComponentsInChildren<Button>(true)) list->DragWith(&button->object());
    return row;
}

ObjectRef UIScoreTopNScrollView::CreateRow(const ObjectRef& place,
                                           const ScoreRankingUserParam& entrant) const {
    const ObjectRef row = CopyRow(templateContent, place, uiScrollView);
    // The size of the whole ranking, not the number of rows in view.
    const auto count = static_cast<std::int32_t>(entrants_.size());
    row->GetComponent<UIUserContent>()->InitUserContentAsync(entrant, isEventGroupRanking_, count);
    return row;
}

}  // namespace Kd521
