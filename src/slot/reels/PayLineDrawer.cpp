/*
 * A routine builds the winning lines one at a time, each as a parent object with a stretched
 * segment between neighbouring cells. OnStart has to run first, since it fetches the position
 * getter of the current machine. The list of created lines is shared: the routine fills it, hiding
 * and showing work on it, and RemoveAllPayLine empties it. That call also resets isDrawEnd_, so it
 * belongs before each new DrawPayLine.
 */
#include "slot/reels/PayLineDrawer.h"

#include "core/ColorUtil.h"
#include "core/MathUtil.h"
#include "core/SortingLayerName.h"
#include "data/Work.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

REGISTER_COMPONENT(PayLineDrawer)

void PayLineDrawer::OnStart() {
    const auto machine = SlotMachineDataManager::GetSlotMachineParam(Work::slotStageInfo()->curSlotID());
    symbolPositionGetter = slotLocatorHandler->GetSymbolPositionGetter(machine);
}

void PayLineDrawer::SetTime(float paylineDrawInterval, float paylineToSymbolPerfoInterval) {
    paylineDrawInterval_ = paylineDrawInterval;
    paylineToSymbolPerfoInterval_ = paylineToSymbolPerfoInterval;
}

void PayLineDrawer::DrawPayLine(const PayLineList& payLineList,
                                const std::vector<std::int32_t>& completeList) {
    // Copied because the routine goes on reading both lists over many frames, when the caller's
    // own may be gone.
    payLineList_ = payLineList;
    completeList_ = completeList;
    createdPayLineList_.clear();
    drawCoroutine_ = StartRoutine(DrawCoroutine());
}

Routine PayLineDrawer::DrawCoroutine() {
    locatorPanel->SetSortingLayer(std::string(SortingLayerName::SlotFront));
    for (const std::int32_t index : completeList_) {
        createdPayLineList_.push_back(CreatePayLine(payLineList_.at(static_cast<std::size_t>(index)), true));
        co_await GameSeconds(paylineDrawInterval_);
    }
    co_await GameSeconds(paylineToSymbolPerfoInterval_);
    isDrawEnd_ = true;
    locatorPanel->SetSortingLayer(std::string(SortingLayerName::Payline));
}

void PayLineDrawer::RemoveAllPayLine() {
    // Stopped first, or the routine would go on adding lines to the emptied list.
    StopRoutine(drawCoroutine_);
    std::ranges::for_each(createdPayLineList_, &SafeDestroy);
    createdPayLineList_.clear();
    isDrawEnd_ = false;
}

void PayLineDrawer::HideAllPayLine() {
    for (const auto& line : createdPayLineList_) SafeSetActive(line, false);
}

void PayLineDrawer::ActivePayLine(std::int32_t index) {
    if (index < 0 || index >= std::ssize(createdPayLineList_)) return;
    SafeSetActive(createdPayLineList_[static_cast<std::size_t>(index)], true);
}

// ---- One line

ObjectRef PayLineDrawer::CreatePayLine(const std::vector<std::int32_t>& payLine, bool active,
                                       const std::string& name) {
    const ObjectRef line = World::current().Create(name.empty() ? "payline" : name, paylineLocator.get());
    line->SetIdentity();

    Random& random = *Game::current().devices().random;
    const float hue = random.Range(HSV_H_MIN, HSV_H_MAX);
    const float saturation = random.Range(HSV_S_MIN, HSV_S_MAX);
    const float value = random.Range(HSV_V_MIN, HSV_V_MAX);
    const Color color = ColorUtil::HSVToRGB(hue, saturation, value);

    std::vector<Vec2> points;
    for (const std::int32_t row : payLine) {
        // The number of points so far is the column: rows {0, 1, 2} give the cells (0, 0), (1, 1)
        // and (2, 2).
        points.emplace_back(GetSymbolPosition(static_cast<std::int32_t>(points.size()), row));
    }
    for (std::size_t i = 1; i < points.size(); ++i) AddSegment(line, points[i - 1], points[i], color, active);
    return line;
}

void PayLineDrawer::AddSegment(const ObjectRef& line, Vec2 from, Vec2 to, const Color& color, bool active) {
    const ObjectRef segment = World::current().Copy(*paylineForm, line.get());
    segment->SetActive(active);
    segment->SetPosition({from, 0});
    const float angle = ExtraCalculation::VecToVecAngle2D({1, 0}, to - from);
    // The sign comes from the direction: a segment that falls, as from (0, 0) to (100, -100),
    // turns by the negated angle.
    segment->SetRotation(to.y < from.y ? -angle : angle);

    // Cut to whole units: from (0, 0) to (100, 100) it is 141.4, so 141, and the default extras
    // make the sprites 146 and 150 wide.
    const auto length = static_cast<std::int32_t>(glm::length(to - from));
    const auto sprite = SafeGetComponentInChildren<Sprite>(segment, SPR_LINE);
    sprite->SetWidth(static_cast<float>(length + LENGTH_EXTRA));
    sprite->SetColor(color);
    SafeGetComponentInChildren<Sprite>(segment, SPR_LINE_BG)
        ->SetWidth(static_cast<float>(length + LENGTH_EXTRA_BG));
}

Vec3 PayLineDrawer::GetSymbolPosition(std::int32_t column, std::int32_t row) const {
    return symbolPositionGetter->GetSymbolLocalPosition(column, row);
}
Vec3 PayLineDrawer::GetSymbolWorldPosition(std::int32_t column, std::int32_t row) const {
    return symbolPositionGetter->GetSymbolPosition(column, row);
}

}  // namespace Kd521
