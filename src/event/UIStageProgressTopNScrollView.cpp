/*
 * Fills a scroll list with the rows of a ranking. SetDataList keeps the entrants and gives the
 * list one cell for each, named by its place, and OnVisible turns that name back into the place
 * and fills a copy of the template row. The entrant passed to SetOwnData goes to a separate form,
 * which stays hidden until then.
 */
#include "event/UIStageProgressTopNScrollView.h"

#include "core/Numbers.h"
#include "engine/FieldReader.h"
#include "event/UIScoreTopNScrollView.h"
#include "event/UIUserContent.h"

namespace Kd521 {

REGISTER_COMPONENT(UIStageProgressTopNScrollView)

void UIStageProgressTopNScrollView::OnCreate() {
    if (templateContent) templateContent->SetActive(false);
    if (ownDataForm) ownDataForm->object().SetActive(false);
}

void UIStageProgressTopNScrollView::StopLoadingAnimation() {
    if (loadingAnimation) loadingAnimation->object().Destroy();
}

void UIStageProgressTopNScrollView::SetOwnData(const StageProgressRankingUserParam& entrant) {
    if (!ownDataForm) return;
    ownDataForm->object().SetActive(true);
    ownDataForm->InitUserContentAsync(entrant, false);
}

void UIStageProgressTopNScrollView::SetDataList(const Entrants& list) {
    StopLoadingAnimation();
    uiScrollView->RemoveContents();
    // Kept before the grid is allocated, because OnVisible looks the entrants up here by their
    // place.
    entrants_ = list;
    std::vector<std::string> cells;
    for (std::size_t i = 0; i < list.size(); ++i) cells.push_back(std::to_string(i));
    uiScrollView->AllocateGrid(cells, [self = Ref(this)](const EventBase& event) { self->OnVisible(event); });
}

void UIStageProgressTopNScrollView::OnVisible(const EventBase& event) {
    const auto cell = UISimpleScrollView::Location::ToLocation(event);
    std::size_t place = 0;
    // A cell that names no place in the present list gets no row: with 3 entrants the name "3"
    // ends here.
    if (ParseInteger(cell->id, place) != Parsed::Ok || place >= entrants_.size()) return;
    const ObjectRef row = UIScoreTopNScrollView::CopyRow(templateContent, cell->location(), uiScrollView);
    row->GetComponent<UIUserContent>()->InitUserContentAsync(entrants_[place], false);
}

}  // namespace Kd521
