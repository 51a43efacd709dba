// One built-in resource: where it comes from, how far its load is, and who wants to know of it.
#pragma once

#include <string>
#include <vector>

#include "app/resource/Asset.h"
#include "core/EventBase.h"
#include "core/Step.h"

namespace PjSystem {

// Callbacks find the record as the target of their event:
//
//     ResourceManager::Load(url, [](const EventBase& event) {
//         const auto data = Cast<ResourceData>(event.target);
//         if (!data->isError()) Show(data->res<Atlas>());
//     });
class ResourceData : public Object {
public:
    MEMBER_ENUM(RES_DATA_STATE, STATE_NOP, STATE_LOADWAIT, STATE_LOADING, STATE_COMPLETE, STATE_ERROR)
    MEMBER_ENUM(LOAD_TYPE, TYPE_RESOURCE, TYPE_ASSETBUNDLE)

    explicit ResourceData(std::string url);

    const std::string& urlOrg() const { return urlOrg_; }  // as it was asked for
    // Below the root folder, without ending.
    const std::string& urlResources() const { return urlResources_; }
    const std::string& fileExtension() const { return fileExtension_; }
    ResourceFileType fileType() const { return fileType_; }
    LOAD_TYPE loadType() const { return loadType_; }

    bool isLoadWait() const { return state_.IsStep(RES_DATA_STATE::STATE_LOADWAIT); }
    bool isLoading() const { return state_.IsStep(RES_DATA_STATE::STATE_LOADING); }
    bool isComplete() const { return state_.IsStep(RES_DATA_STATE::STATE_COMPLETE); }
    bool isError() const { return state_.IsStep(RES_DATA_STATE::STATE_ERROR); }

    // Null before the load has ended, after a failed load, and for a resource of another kind.
    template <class T>
    AssetHandle<T> res() const {
        return row_.As<T>();
    }

    // --- for the manager ---
    void LoadStart();
    // Lets go of the resource and calls back those who still wait for it. A running load ends first.
    void UnLoad();
    void AddEvent(EventBase event) { listEvent_.push_back(std::move(event)); }
    void ExecEvent();  // runs each waiting callback once

private:
    Task<void> LoadAsync();
    void Destroy();

    std::string urlOrg_;
    std::string urlResources_;
    std::string fileExtension_;
    ResourceFileType fileType_;
    LOAD_TYPE loadType_ = LOAD_TYPE::TYPE_RESOURCE;
    Step<RES_DATA_STATE> state_{RES_DATA_STATE::STATE_LOADWAIT};
    std::vector<EventBase> listEvent_;
    Asset row_;
    bool isDestroy_ = false;  // unload as soon as the running load has ended
};

}  // namespace PjSystem
