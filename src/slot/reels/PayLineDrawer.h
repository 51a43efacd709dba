// Draws the winning pay lines over the reels, one after another, each from symbol to symbol in a light colour
// of its own.
#pragma once

#include "data/slot/GridRules.h"
#include "slot/reels/SlotLocatorHandler.h"

namespace engine {
class Panel;
}

namespace Kd521 {

class PayLineDrawer : public SceneObjectBase {
public:
    // Seconds to wait after each line, and after the last one.
    void SetTime(float paylineDrawInterval, float paylineToSymbolPerfoInterval);
    // Draws the lines whose indexes are in `completeList`, in that order. Earlier ones have to be removed
    // first.
    void DrawPayLine(const PayLineList& payLineList, const std::vector<std::int32_t>& completeList);
    bool isDrawEnd() const { return isDrawEnd_; }
    void RemoveAllPayLine();

    // --- drawn lines, in the order of drawing ---
    void HideAllPayLine();
    void ActivePayLine(std::int32_t index);

    // One line, with a row for each column.
    ObjectRef CreatePayLine(const std::vector<std::int32_t>& payLine, bool active,
                            const std::string& name = {});

    Vec3 GetSymbolPosition(std::int32_t column, std::int32_t row) const;
    Vec3 GetSymbolWorldPosition(std::int32_t column, std::int32_t row) const;

protected:
    void OnStart() override;

private:
    Routine DrawCoroutine();
    void AddSegment(const ObjectRef& line, Vec2 from, Vec2 to, const Color& color, bool active);

    std::string SPR_LINE = "SlotLine";
    std::string SPR_LINE_BG = "SlotLineBG";
    std::int32_t LENGTH_EXTRA = 5;  // by which the sprites are longer than a segment
    std::int32_t LENGTH_EXTRA_BG = 9;
    Ref<SlotLocatorHandler> slotLocatorHandler;
    ObjectRef paylineLocator;  // on which the lines lie
    ObjectRef paylineForm;     // one segment: from its origin to the right
    Ref<Panel> locatorPanel;
    float HSV_H_MIN = 0, HSV_H_MAX = 1;
    float HSV_S_MIN = 0.2F, HSV_S_MAX = 0.6F;
    float HSV_V_MIN = 0.9F, HSV_V_MAX = 1;

    float paylineDrawInterval_ = 0;
    float paylineToSymbolPerfoInterval_ = 0;
    SlotLocatorHandler::Getter symbolPositionGetter;
    PayLineList payLineList_;
    std::vector<std::int32_t> completeList_;
    RefList<SceneObject> createdPayLineList_;
    RoutineHandle drawCoroutine_;
    bool isDrawEnd_ = false;

    TEMPLATE_FIELDS(PayLineDrawer, SPR_LINE, SPR_LINE_BG, LENGTH_EXTRA, LENGTH_EXTRA_BG, slotLocatorHandler,
                    paylineLocator, paylineForm, locatorPanel, HSV_H_MIN, HSV_H_MAX, HSV_S_MIN, HSV_S_MAX,
                    HSV_V_MIN, HSV_V_MAX)
};

}  // namespace Kd521
