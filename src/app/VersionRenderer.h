// Shows which version of the game this is: "Ver.2.9.1.31".
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Canvas.h"

namespace Kd521 {

class VersionRenderer : public SceneObjectBase {
protected:
    void Reset() override { text_ = GetComponent<CanvasText>(); }
    void OnStart() override;

private:
    Ref<CanvasText> text_;

    TEMPLATE_FIELDS(VersionRenderer, text_)
};

}  // namespace Kd521
