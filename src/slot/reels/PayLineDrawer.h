// Draws the winning pay lines over the reels. So far nothing is drawn, and each drawing ends at once.
#pragma once

#include <vector>

#include "core/SceneObjectBase.h"
#include "engine/Geometry.h"

namespace Kd521 {

class PayLineDrawer : public PjSystem::SceneObjectBase {
public:
    void SetTime(float paylineDrawInterval, float paylineToSymbolPerfoInterval) {}  // in seconds
    void DrawPayLine(const std::vector<std::vector<std::int32_t>>& payLineList,
                     const std::vector<std::int32_t>& completeList) {
        isDrawEnd_ = true;
    }
    bool isDrawEnd() const { return isDrawEnd_; }
    void RemoveAllPayLine() { isDrawEnd_ = false; }
    void HideAllPayLine() {}
    void ActivePayLine(std::int32_t index) {}

    engine::Vec3 GetSymbolPosition(std::int32_t column, std::int32_t row) const { return engine::Vec3(0); }
    engine::Vec3 GetSymbolWorldPosition(std::int32_t column, std::int32_t row) const { return engine::Vec3(0); }

private:
    bool isDrawEnd_ = false;
};

}  // namespace Kd521
