// A list of any length. Its owner gives a text for each row and builds the row when it is first seen:
//
//     list_->RemoveContents();
//     list_->AllocateGrid(ids, [this](const EventBase& event) {
//         const auto cell = UISimpleScrollView::Location::ToLocation(event);
//         Fill(AddCopy(*row_, cell->location()), cell->id);
//     });
//
// Until then there is an empty, hidden cell in its place. A row that was built stays, and is hidden while it
// is not seen.
//
// Below the list's object stand a `ScrollView` with its `Panel`, a `Grid`, a `ScrollBar`, a `DragScroll` with
// its collider, and below the scroll view two plain widgets, "pile" and "anchor", in an object "anchor_root":
// they lie on the first and the last cell, so that the list is as long as if all of them were shown. The
// direction, the cells' size and the area, if a text leaves them out, are those of the scroll view, the grid
// and the panel.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>

#include "core/EventBase.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class UISimpleScrollView : public SceneObjectBase {
public:
    // A cell that has not been seen yet.
    class Location : public std::enable_shared_from_this<Location> {
    public:
        static constexpr const char* PARAM_LOCATION = "PARAM_KEY_LOCATION";

        Location(ObjectRef object, std::string contentID, EventBase::EventCB callback)
            : id(std::move(contentID)), locObject_(std::move(object)), onVisibleNow_(std::move(callback)) {}

        std::string id;  // the owner's name for the row
        const ObjectRef& location() const { return locObject_; }
        std::int64_t innerID() const { return locObject_.key(); }
        bool isNull() const { return !locObject_; }

        void Callback();  // tells the owner that the cell is seen now
        // The cell from the event that `Callback` sends; none from any other event.
        static std::shared_ptr<Location> ToLocation(const EventBase& event) {
            return event.GetParam<std::shared_ptr<Location>>(PARAM_LOCATION);
        }

    private:
        ObjectRef locObject_;
        EventBase::EventCB onVisibleNow_;
    };
    using Locations = std::map<std::int64_t, std::shared_ptr<Location>>;  // by the ids of their objects

    static constexpr const char* PILE_NAME = "pile";
    static constexpr const char* ANCHOR_NAME = "anchor";
    static constexpr const char* CONTENT_ANCHOR = "anchor_root";
    static constexpr const char* NOGRID_NAME = "noGrid_root";
    static constexpr const char* CONTENT_NAME = "contents";

    void Init();  // forgets what the template says of the layout

    // --- rows ---
    // Adds a cell for each id, in their order, and goes to the start. Gives all cells that have not been seen
    // yet.
    const Locations& AllocateGrid(const std::vector<std::string>& ids, const EventBase::EventCB& callback);

    void RemoveContents();
    // With `reflect` the other rows close up and the list goes back to its start. Where they need not be
    // scrolled for that they glide, so that the player sees which one has gone. False for what is no row.
    void RemoveContents(const std::vector<ObjectRef>& contents, bool reflect);
    bool RemoveContent(const ObjectRef& content, bool reflect);
    bool RemoveContent(std::int32_t index, bool reflect);

    // Takes a row out of the list for a while, or puts it back at the end.
    void SetHideFlag(const ObjectRef& content, bool hide);

    // Rows without an id, which are shown at once.
    ObjectRef AddInGrid(const ObjectRef& form);
    ObjectRef AddInGrid(const std::string& name);
    template <class T>
    Ref<T> AddInGrid() {
        return AddInGrid(std::string())->template AddComponent<T>();
    }

    // The widget for what lies free in a page. It stands below the child "contents" of the PartPanel with
    // this number. None without such a panel.
    Ref<Widget> GetNoGridFromPanelID(std::int32_t panelID);
    ObjectRef AddInNoGrid(const ObjectRef& content, std::int32_t panelID);

    std::vector<ObjectRef> GetContents();
    std::int32_t contentsCount();
    std::int32_t GetIndex(const ObjectRef& content);  // -1 when it is no row
    ObjectRef GetContent(std::int32_t index);
    ObjectRef GetContentLast() { return GetContent(contentsCount() - 1); }

    // --- scrolling ---
    void DragWith(const ObjectRef& part);  // of a row, such as its button: drags on it move the list
    void SetScroll(std::int32_t index);
    void SetScroll(float factor);  // from 0 at the start to 1 at the end
    void CancelMovement();
    bool IsInScreen(Vec3 position);  // of a cell in the world

    // --- layout ---
    void Reflection();  // lays out anew and goes to the start
    void ResetScrollView();
    void ResetMovement();
    void ResizeDraggablePanel();
    void ResetAnchor();
    void Filling();  // empty cells complete the only line of a short list
    void RemoveFillObjects(bool refill);

    ScrollDirection type();
    void set_type(ScrollDirection type) { scrollType = type; }
    std::int32_t gridCellCount() const { return cellCount; }
    void set_gridCellCount(std::int32_t count) { cellCount = count; }
    Vec2 gridCelSize();
    void set_gridCelSize(Vec2 size) { cellSize = size; }
    Vec4 dragScrollViewRect();  // the middle of the seen part, its width and height
    void set_dragScrollViewRect(Vec4 rect) { draggableRect = rect; }

    // --- what it consists of ---
    const Ref<ScrollView>& scrollView();
    Ref<Panel> scrollPanel() { return scrollView()->panel(); }
    const Ref<DragScroll>& dragScrollView();
    Ref<BoxCollider> dragScrollCollider();
    const Ref<ScrollBar>& scrollBar();
    const Ref<Grid>& grid();
    Ref<SpringMotion> springPanel();
    const Ref<Widget>& pile();
    const Ref<Widget>& anchor();
    const ObjectRef& anchorRoot();
    const Ref<Camera>& myCamera();

protected:
    void OnStart() override;
    void FrameUpdate() override;
    void OnRemove() override { locations_.clear(); }

private:
    struct SeenRow {
        ObjectRef row;
        Vec3 place;  // in the world
    };

    void ClipCells();
    bool IsSeen(Vec2 place);
    bool IsRow(const ObjectRef& content) { return content && content->parent() == &grid()->object(); }
    ObjectRef AddCell(const std::string& name, bool active);
    void DestroyLater(const ObjectRef& content);
    std::vector<SeenRow> SeenRows();
    void CloseUp(const std::vector<SeenRow>& rows);
    void MoveOut(const ObjectRef& content);
    void MarkEnds(const ObjectRef& first, const ObjectRef& last);

    bool enableOverrideSetting = true;  // the wheel moves the list by half a step, and nothing lets it swing
    std::optional<ScrollDirection> scrollType;
    std::int32_t cellCount = 1;  // in a line across the direction of scrolling
    std::optional<Vec2> cellSize;
    std::optional<Vec4> draggableRect;

    Locations locations_;
    RefList<SceneObject> hideList_;
    Traced<std::deque<ObjectRef>> destroyList_;
    Traced<std::deque<ObjectRef>> fillObjects_;
    std::uint64_t clippedAt_ = 0;  // the stamp of the world after the last look at all cells

    Ref<ScrollView> scrollView_;
    Ref<DragScroll> dragScrollView_;
    Ref<ScrollBar> scrollBar_;
    Ref<Grid> grid_;
    Ref<Widget> pile_;
    Ref<Widget> anchor_;
    ObjectRef anchorRoot_;
    Ref<Camera> myCamera_;

    TEMPLATE_FIELDS(UISimpleScrollView, enableOverrideSetting, scrollType, cellCount, cellSize, draggableRect)
};

}  // namespace Kd521
