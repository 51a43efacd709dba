/*
 * Keeps rows in a grid inside a scroll view and deactivates the cells that are out of the camera's
 * view. `AllocateGrid` creates inactive cells and stores a `Location` for each; when `ClipCells`
 * first finds such a cell in view, it activates it and runs its callback, at which the owner can
 * fill it. Removed rows leave the grid at once, but are mostly destroyed later, one per frame.
 * `Reflection` brings fillers, layout, end markers and scroll place in line with the rows. The
 * parts are looked up on first use, so the list works before its `OnStart`.
 */
#include "ui/widget/lists/UISimpleScrollView.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "core/CollisionLinker.h"
#include "core/GameConfig.h"
#include "engine/FieldReader.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Screen.h"
#include "ui/widget/lists/UIScrollViewSetting.h"
#include "ui/window/UIParts.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimpleScrollView)

void UISimpleScrollView::Location::Callback() {
    if (!onVisibleNow_) return;
    EventBase event("onVisibleNow");
    // `shared_from_this` needs a `Location` that a shared pointer owns, which is why
    // `AllocateGrid` makes them with `make_shared`.
    event.SetParam(PARAM_LOCATION, shared_from_this());
    onVisibleNow_(event);
}

// ---- What it consists of

const Ref<ScrollView>& UISimpleScrollView::scrollView() {
    // Like the other getters that return a reference, it keeps what it finds; an empty result is
    // looked up again at the next call.
    if (!scrollView_) scrollView_ = GetComponentInChildren<ScrollView>(true);
    return scrollView_;
}
const Ref<DragScroll>& UISimpleScrollView::dragScrollView() {
    if (!dragScrollView_) dragScrollView_ = GetComponentInChildren<DragScroll>(true);
    return dragScrollView_;
}
Ref<BoxCollider> UISimpleScrollView::dragScrollCollider() {
    // The call in the condition fills `dragScrollView_`, which is then used directly.
    return dragScrollView() ? dragScrollView_->GetComponent<BoxCollider>() : nullptr;
}
const Ref<ScrollBar>& UISimpleScrollView::scrollBar() {
    if (!scrollBar_) scrollBar_ = GetComponentInChildren<ScrollBar>(true);
    return scrollBar_;
}
const Ref<Grid>& UISimpleScrollView::grid() {
    if (!grid_) grid_ = GetComponentInChildren<Grid>(true);
    return grid_;
}
Ref<SpringMotion> UISimpleScrollView::springPanel() {
    return scrollView()->GetComponent<SpringMotion>();
}
const Ref<Widget>& UISimpleScrollView::pile() {
    if (!pile_) pile_ = SafeGetComponentInChildren<Widget>(&scrollView()->object(), PILE_NAME);
    return pile_;
}
const Ref<Widget>& UISimpleScrollView::anchor() {
    if (!anchor_) anchor_ = SafeGetComponentInChildren<Widget>(&scrollView()->object(), ANCHOR_NAME);
    return anchor_;
}
const ObjectRef& UISimpleScrollView::anchorRoot() {
    if (!anchorRoot_) anchorRoot_ = SafeFindChildren(&scrollView()->object(), CONTENT_ANCHOR);
    return anchorRoot_;
}
const Ref<Camera>& UISimpleScrollView::myCamera() {
    if (!myCamera_) myCamera_ = SafeGetComponentInChildren<Camera>(World::current().Find("UI Root"));
    return myCamera_;
}

// ---- Rows

const UISimpleScrollView::Locations& UISimpleScrollView::AllocateGrid(const std::vector<std::string>& ids,
                                                                      const EventBase::EventCB& callback) {
    // The result is a reference, so the empty case needs an object that outlives the call.
    // Otherwise the caller sees `locations_` itself, which also holds pending rows of earlier
    // calls and shrinks as rows come into view.
    static const Locations NONE;
    if (ids.empty()) return NONE;
    ResetMovement();  // the owner may call this before the list's own OnStart
    ObjectRef first, last;
    for (const std::string& id : ids) {
        // Starts inactive, because `ClipCells` runs the callback only for a cell whose state
        // changes to seen.
        last = AddCell(id, false);
        if (!first) first = last;
        locations_.emplace(last.key(), std::make_shared<Location>(last, id, callback));
    }
    // Has to come before `MarkEnds`, which reads the places that the grid gives to the new cells.
    Reflection();
    MarkEnds(first, last);
    for (const auto& marker : {pile(), anchor()}) marker->SetSize(grid()->cellSize());
    ResetScrollView();
    return locations_;
}

ObjectRef UISimpleScrollView::AddCell(const std::string& name, bool active) {
    const ObjectRef cell = AddInGrid(name);
    cell->SetActive(active);
    // Drops the fraction, so a cell size of 200.5 gives a widget of 200.
    cell->AddComponent<Widget>()->SetSize(glm::trunc(grid()->cellSize()));
    return cell;
}

ObjectRef UISimpleScrollView::AddInGrid(const ObjectRef& form) {
    return AddCopy(*form, &grid()->object());
}

ObjectRef UISimpleScrollView::AddInGrid(const std::string& name) {
    const ObjectRef content = World::current().Create(name, &grid()->object());
    content->SetLayer(grid()->object().layer());
    return content;
}

// Finds the root for content that the grid must not arrange, and creates it below the panel's
// content at the first request. Null when there is no such panel or the root cannot be made.
Ref<Widget> UISimpleScrollView::GetNoGridFromPanelID(std::int32_t panelID) {
    const auto panel = FindUIPart<parts::Panel>(&object(), panelID);
    if (!panel) return nullptr;
    if (const ObjectRef root = SafeFindChildren(&panel->object(), NOGRID_NAME))
        return root->GetComponent<Widget>();
    const auto root = SafeCreateSceneObjectAndAddComponent<Widget>(
        SafeFindChildren(&panel->object(), CONTENT_NAME), NOGRID_NAME);
    if (root) root->SetSize({2, 2});  // it takes no room of its own
    return root;
}

ObjectRef UISimpleScrollView::AddInNoGrid(const ObjectRef& content, std::int32_t panelID) {
    // Without a root the content keeps its old parent and is still returned.
    if (const auto root = GetNoGridFromPanelID(panelID)) content->SetParent(&root->object());
    return content;
}

std::vector<ObjectRef> UISimpleScrollView::GetContents() {
    return grid()->object().children();
}
std::int32_t UISimpleScrollView::contentsCount() {
    return static_cast<std::int32_t>(grid()->object().childCount());
}

std::int32_t UISimpleScrollView::GetIndex(const ObjectRef& content) {
    return IsRow(content) ? static_cast<std::int32_t>(content->siblingIndex()) : -1;
}

ObjectRef UISimpleScrollView::GetContent(std::int32_t index) {
    // Only negative indices are caught here, such as the -1 that `GetIndex` gives for something
    // that is not a row.
    return index < 0 ? nullptr : grid()->object().child(static_cast<std::size_t>(index));
}

// Takes a row out of the grid's children without destroying it, so counts, indices and layout do
// without it from now on.
void UISimpleScrollView::MoveOut(const ObjectRef& content) {
    content->SetActive(false);
    content->SetParent(grid()->object().parent());
}

void UISimpleScrollView::DestroyLater(const ObjectRef& content) {
    // Forgets the pending callback first, so that a row removed before it was seen never reports
    // itself. `FrameUpdate` destroys the object later.
    locations_.erase(content.key());
    MoveOut(content);
    destroyList_.push_back(content);
}

bool UISimpleScrollView::RemoveContent(const ObjectRef& content, bool reflect) {
    if (!IsRow(content)) return false;
    RemoveContents({content}, reflect);
    return true;
}

bool UISimpleScrollView::RemoveContent(std::int32_t index, bool reflect) {
    return RemoveContent(GetContent(index), reflect);
}

void UISimpleScrollView::RemoveContents(const std::vector<ObjectRef>& contents, bool reflect) {
    // The bar's value and the places of list and rows are read before any row leaves, since the
    // steps below change them.
    const float place = scrollBar()->value();
    const Vec3 listPlace = grid()->object().worldPosition();
    const std::vector<SeenRow> rows = reflect ? SeenRows() : std::vector<SeenRow>();
    for (const ObjectRef& content : contents) {
        // Asked for each entry in turn, because `DestroyLater` takes rows out of the grid while
        // the loop runs.
        if (IsRow(content)) DestroyLater(content);
    }
    ResetAnchor();
    scrollBar()->SetValue(place);
    if (!reflect) return;
    Reflection();
    // Rows of a list that was scrolled are somewhere else altogether.
    if (glm::distance(listPlace, grid()->object().worldPosition()) < 0.001F) CloseUp(rows);
}

std::vector<UISimpleScrollView::SeenRow> UISimpleScrollView::SeenRows() {
    std::vector<SeenRow> rows;
    for (const ObjectRef& cell : GetContents()) {
        // Takes the cell's first child rather than the cell: the grid places the cell, while the
        // child can glide inside it. Inactive and empty cells have nothing to show.
        const ObjectRef row = cell->active() ? cell->child(0) : nullptr;
        if (row) rows.push_back({row, row->worldPosition()});
    }
    return rows;
}

// Lets rows glide from their old place to the one the grid has just given them. If a cell moved up
// by 200, its child starts at 200 below the cell's centre and glides to 0, given equal scale.
void UISimpleScrollView::CloseUp(const std::vector<SeenRow>& rows) {
    constexpr float SECONDS = 0.2F;
    for (const auto& [row, place] : rows) {
        // Rows that were just removed were noted as well; their cells have left the grid, so they
        // do not glide.
        if (!IsRow(row->parent())) continue;
        const auto glide = StartTween<PositionTween>(*row, Vec3(0), SECONDS);
        glide->SetCurve(Ease::EaseOut);
        glide->SetFrom(row->parent()->ToLocal(place));
        glide->Rewind();
    }
}

void UISimpleScrollView::RemoveContents() {
    for (const ObjectRef& content : GetContents()) {
        locations_.erase(content.key());
        content->Destroy();
    }
    // Fillers are rows too and went with the others. The list has to be empty before `Reflection`,
    // whose `Filling` would otherwise take dead ones from it.
    fillObjects_.clear();
    ResetAnchor();
    Reflection();
}

void UISimpleScrollView::SetHideFlag(const ObjectRef& content, bool hide) {
    const bool isHidden = std::ranges::count(hideList_, content) > 0;
    if (hide && !isHidden) {
        MoveOut(content);
        hideList_.push_back(content);
    } else if (!hide && isHidden) {
        // `MoveOut` left the row inactive, and it stays so here; `ClipCells` activates it once it
        // stands in view.
        content->SetParent(&grid()->object());
        std::erase(hideList_, content);
    }
    grid()->RepositionLater();
}

// ---- Each frame

void UISimpleScrollView::FrameUpdate() {
    // One object per frame spreads the cost: 30 removed rows are gone after 30 frames.
    if (!destroyList_.empty()) {
        const ObjectRef content = destroyList_.front();
        destroyList_.pop_front();
        content->Destroy();
    }
    ClipCells();
}

// Thousands of hidden cells are looked at without working out where each of them stands in the world.
void UISimpleScrollView::ClipCells() {
    // While the world's stamp is the same as at the last pass, the cells need no new look.
    if (World::current().stamp() == clippedAt_ || !myCamera()) return;
    const SceneObject& cells = grid()->object();
    // Leads from the grid's space through the world to the camera's. It is worked out once, so
    // each cell costs one multiplication.
    const Mat4 toCamera = glm::affineInverse(myCamera()->object().worldMatrix()) * cells.worldMatrix();
    const auto isSeen = [&](const SceneObject& cell) {
        return IsSeen(Vec2(toCamera * Vec4(cell.position(), 1)));
    };
    // Changes are collected first, since activating cells and running callbacks could alter the
    // children during the walk.
    std::vector<ObjectRef> changed;
    cells.EachChild([&](SceneObject& cell) {
        if (isSeen(cell) != cell.activeSelf()) changed.emplace_back(&cell);
    });
    // Taken before the changes are applied, so that anything below that moves the stamp leads to
    // another pass.
    clippedAt_ = World::current().stamp();

    for (const ObjectRef& cell : changed) {
        // The callback for an earlier row may have removed or moved this one.
        if (!cell || cell->parent() != &cells) continue;
        // Worked out afresh, because an earlier callback may have scrolled the list since the
        // walk.
        const bool seen = IsInScreen(cell->worldPosition());
        cell->SetActive(seen);
        const auto pending = seen ? locations_.find(cell.key()) : locations_.end();
        if (pending == locations_.end()) continue;
        // The copy keeps the `Location` alive if its callback removes the row. For the same reason
        // the entry is erased by key afterwards and not through `pending`, which may no longer be
        // valid.
        const std::shared_ptr<Location> location = pending->second;
        location->Callback();
        locations_.erase(cell.key());
    }
}

bool UISimpleScrollView::IsInScreen(Vec3 position) {
    return myCamera() && IsSeen(Vec2(myCamera()->object().ToLocal(position)));
}

bool UISimpleScrollView::IsSeen(Vec2 place) {
    const float width = Screen::exists() ? Screen::current().canvas().x : 0;
    // A canvas wider than the configured screen widens the view; without a screen the configured
    // width counts.
    const Vec2 half{std::max<float>(width / 2, GameConfig::SCREEN_WIDTH / 2), GameConfig::SCREEN_HEIGHT / 2};
    // Half a cell is added on each side, as `place` is the cell's centre: a cell 200 high counts
    // as seen until its centre is 100 beyond the edge.
    const Vec2 reach = half + grid()->cellSize() / 2.F;
    return std::abs(place.x) < reach.x && std::abs(place.y) < reach.y;
}

// ---- Scrolling

void UISimpleScrollView::DragWith(const ObjectRef& part) {
    CollisionLinker::Add(part, &dragScrollView()->object(), dragScrollCollider());
}

void UISimpleScrollView::CancelMovement() {
    scrollView()->Stop();
}

void UISimpleScrollView::SetScroll(float factor) {
    // A movement still under way would carry the list on from the place that is set next.
    CancelMovement();
    scrollBar()->SetValue(factor);
}

// Turns a row index into a bar value, the share of the hidden length that lies before the row.
// With 10 rows of 200, one per line, and 800 in view, 1200 are hidden, so index 3 gives 600 / 1200
// = 0.5. The first row, or a list that fits, gives 0.
void UISimpleScrollView::SetScroll(std::int32_t index) {
    const glm::length_t axis = scrollView()->movesHorizontally() ? 0 : 1;
    const float cell = grid()->cellSize()[axis], seen = dragScrollViewRect()[axis + 2];
    const float hidden = cell * static_cast<float>(contentsCount()) - seen;
    const float way = cell * static_cast<float>(index);
    SetScroll(way > 0 && hidden > 0 ? way / hidden : 0.F);
}

// ---- Layout

void UISimpleScrollView::Init() {
    // Only stores these values; `ResetScrollView` applies them to the parts.
    draggableRect = Vec4(0);
    scrollType = ScrollDirection::Vertical;
    cellCount = 1;
    cellSize = Vec2(200);
}

ScrollDirection UISimpleScrollView::type() {
    return scrollType.value_or(scrollView()->direction());
}
Vec2 UISimpleScrollView::gridCelSize() {
    return cellSize.value_or(grid()->cellSize());
}
Vec4 UISimpleScrollView::dragScrollViewRect() {
    // Holds the centre in x and y and the size in z and w, which is why `SetScroll` reads the
    // length at `axis + 2`.
    return draggableRect ? *draggableRect : Vec4(scrollPanel()->clipCenter(), scrollPanel()->clipSize());
}

void UISimpleScrollView::OnStart() {
    if (enableOverrideSetting) {
        scrollView()->object().AddComponent<UIScrollViewSetting>();
        ResetScrollView();
    } else {
        // Without the override a stored rectangle is dropped, so that the panel's own clip region
        // is used.
        draggableRect.reset();
    }
}

void UISimpleScrollView::ResetScrollView() {
    if (enableOverrideSetting) scrollView()->SetDragEffect(DragEffect::None);
    // Comes first because it sets the direction, by which the next lines give the bar to one axis
    // and none to the other.
    ResetMovement();
    scrollView()->SetHorizontalBar(scrollView()->direction() == ScrollDirection::Horizontal ? scrollBar()
                                                                                            : nullptr);
    scrollView()->SetVerticalBar(scrollView()->direction() == ScrollDirection::Vertical ? scrollBar()
                                                                                        : nullptr);
    ResizeDraggablePanel();
    // The markers take their positions from rows below the grid, so their root has to stand where
    // the grid stands.
    anchorRoot()->SetPosition(grid()->object().position());
    scrollView()->ResetPosition();
}

void UISimpleScrollView::ResetMovement() {
    const bool sideways = type() == ScrollDirection::Horizontal;
    // Other directions leave grid, view and bar as they are.
    if (!sideways && type() != ScrollDirection::Vertical) return;
    const Pivot pivot = sideways ? Pivot::Left : Pivot::Top;
    // The lines of cells run across the scroll direction, and `cellCount` is the number in each
    // line.
    grid()->SetArrangement(sideways ? GridArrangement::Vertical : GridArrangement::Horizontal);
    grid()->SetCellSize(gridCelSize());
    grid()->SetCellsPerLine(cellCount);
    grid()->SetPivot(pivot);
    // Follows the setters, so that the cells are placed by the new values.
    grid()->Reposition();
    scrollView()->SetDirection(type());
    scrollView()->SetContentPivot(pivot);
    scrollBar()->SetDirection(sideways ? FillDirection::LeftToRight : FillDirection::TopToBottom);
}

void UISimpleScrollView::ResizeDraggablePanel() {
    const Vec4 rect = dragScrollViewRect();
    scrollPanel()->SetClipRegion({rect.x, rect.y}, {rect.z, rect.w});
}

// The order matters: fillers change the number of cells, the grid then places them, the markers
// copy those places, and only then is the scroll view reset and its bar updated.
void UISimpleScrollView::Reflection() {
    Filling();
    grid()->Reposition();
    ResetAnchor();
    scrollView()->ResetPosition();
    scrollView()->UpdateBars();
}

void UISimpleScrollView::ResetAnchor() {
    MarkEnds(GetContent(0), GetContentLast());
}

void UISimpleScrollView::MarkEnds(const ObjectRef& first, const ObjectRef& last) {
    // Without rows both markers go back to the origin.
    pile()->object().SetPosition(first ? first->position() : Vec3(0));
    anchor()->object().SetPosition(last ? last->position() : Vec3(0));
}

// Keeps the list at `cellCount` cells or more, unless it is empty. With 3 rows and a `cellCount`
// of 5 it adds 2 fillers; when another row arrives, the count of 6 makes the oldest filler go. A
// `cellCount` of 1 adds none.
void UISimpleScrollView::Filling() {
    while (true) {
        const std::int32_t count = contentsCount();
        if (count >= 1 && count < cellCount) {
            fillObjects_.push_back(AddCell("", true));
        } else if (count > cellCount && !fillObjects_.empty()) {
            const ObjectRef oldest = fillObjects_.front();
            fillObjects_.pop_front();
            // Passes false because a removal that reflects would call `Filling` again from within.
            // The row leaves the grid at once, so the next round counts without it.
            if (!RemoveContent(oldest, false)) oldest->Destroy();
        } else {
            return;
        }
    }
}

void UISimpleScrollView::RemoveFillObjects(bool refill) {
    // The member is emptied before the fillers are destroyed, so `Filling` below starts with no
    // old ones.
    for (const ObjectRef& filler : std::exchange(fillObjects_, {})) filler->Destroy();
    ResetAnchor();
    if (!refill) return;
    Filling();
    scrollView()->ResetPosition();
    scrollView()->UpdateBars();
}

}  // namespace Kd521
