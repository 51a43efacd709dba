// Gives the first tip the picture of these days: that of the running stage event, else the one that the
// game's parameters name.
#pragma once

#include "app/scene/TipViewer.h"
#include "engine/Task.h"

namespace Kd521 {

class LoadingBG : public SceneObjectBase {
public:
    static constexpr const char* BG_PATH_BASE = "Texture/Loading/$$_NAME_$$.png";

    static std::string GetStageEventLoadingBG();  // none when no event is shown

protected:
    void FrameUpdate() override;

private:
    void Load(const std::string& name);
    Task<void> DownloadAsync(std::string address);

    Ref<TipViewer> viewer_;
    bool isInited_ = false;

    TEMPLATE_FIELDS(LoadingBG, viewer_)
};

}  // namespace Kd521
