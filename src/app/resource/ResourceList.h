// Resources that are loaded together, as a change of scene does, with their number for the loading bar.
#pragma once

#include <string>
#include <vector>

#include "core/EnumUtil.h"
#include "core/SceneObjectBase.h"
#include "core/Step.h"

namespace PjSystem {

class ResourceList : public SceneObjectBase {
public:
    MEMBER_ENUM(STATE, NOP, LOADING, COMPLETE)

    void Init();
    void CreateList(std::vector<std::string> urls) { listURL_ = std::move(urls); }
    void Load();

    // Resources that are still to come. Failed ones do not count: they have been reported.
    std::int32_t numLoading() const;
    std::int32_t maxLoading() const { return static_cast<std::int32_t>(listURL_.size()); }
    bool IsLoading() const { return numLoading() > 0; }
    bool isComplete() const override { return state_.IsStep(STATE::COMPLETE); }

protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    Step<STATE> state_;
    std::vector<std::string> listURL_;
};

}  // namespace PjSystem
