// A ranking as a list, with the player's own row repeated in a place of its own.
#pragma once

#include "core/EventBase.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/event/RankingRecords.h"
#include "engine/Fields.h"
#include "ui/widget/lists/UISimpleScrollView.h"

namespace Kd521 {

class UIScoreTopNScrollView : public SceneObjectBase {
public:
    using Entrants = JsonList<ScoreRankingUserParam>;

    // A sort order moves the panels of the rows; -1 leaves them.
    void SetDataList(const Entrants& list, bool isEventGroupRanking, std::int32_t sortOrder = -1);
    void RemoveContents() { uiScrollView->RemoveContents(); }

    // A row from its template. Drags that begin on its buttons scroll the list.
    static ObjectRef CopyRow(const ObjectRef& form, const ObjectRef& place,
                             const Ref<UISimpleScrollView>& list);

protected:
    void OnCreate() override;

private:
    ObjectRef CreateRow(const ObjectRef& place, const ScoreRankingUserParam& entrant) const;
    void OnVisible(const EventBase& event);

    ObjectRef templateContent;  // a row
    Ref<UISimpleScrollView> uiScrollView;
    ObjectRef ownDataLocator;  // where the own row stands; may be none

    ObjectRef ownRow_;
    Entrants entrants_;
    bool isEventGroupRanking_ = false;
    std::int32_t sortOrder_ = -1;

    TEMPLATE_FIELDS(UIScoreTopNScrollView, templateContent, uiScrollView, ownDataLocator)
};

}  // namespace Kd521
