// Loads the game's own files by their addresses, such as "Scene/Casino000/Prefab/Message/Notice.prefab", and
// keeps them until somebody unloads them. Few are loaded at a time, so that a change of scene does not hold
// up the frames.
//
//     ResourceManager::Load(url);  // ... and some frames later
//     if (ResourceManager::IsExist(url)) sprite->SetAtlas(ResourceManager::GetRes<Atlas>(url));
//
// A callback runs when the load has ended; `IsExist` and `GetRes` know of it from the next frame on.
#pragma once

#include <deque>
#include <set>

#include "app/resource/ResourceData.h"
#include "core/Dictionary.h"
#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"

namespace PjSystem {

class ResourceManager : public SingletonSceneObject<ResourceManager> {
public:
    static constexpr std::size_t MaximumLoadingCount = 4;

    // A resource that is there already calls back at once. Without a manager nothing ever does.
    static void Load(const std::string& url, EventBase::EventCB cbFunc = {});
    // The same for what will be needed later: one at a time, beside the others.
    static void LoadBehind(const std::string& url, EventBase::EventCB cbFunc = {});
    static void UnLoad(const std::string& url);

    static bool IsExist(const std::string& url);
    // Whether the resource is still to come; for an empty address, whether any is. LoadBehind does not count.
    static bool IsLoading(const std::string& url);
    // Whether the resource is there or has failed.
    static bool IsEnded(const std::string& url);

    static Ref<ResourceData> GetResData(const std::string& url);
    // Null when the resource is not loaded, or is of another kind.
    template <class T>
    static AssetHandle<T> GetRes(const std::string& url) {
        const auto data = GetResData(url);
        return data ? data->res<T>() : nullptr;
    }
    static AssetHandle<SoundClip> GetResAudioClip(const std::string& url) { return GetRes<SoundClip>(url); }
    // A copy of a loaded template, as a child of the locator.
    static ObjectRef CreateObject(const std::string& url, const ObjectRef& locator);

    static bool IsComplete() { return instance() && instance()->isComplete(); }
    bool isComplete() const override;
    static std::vector<std::string> GetListURL();  // of everything that is loaded

protected:
    void OnFinalize() override;
    void FrameUpdate() override;

private:
    struct Queue {
        std::size_t most;  // loads at a time
        std::deque<Ref<ResourceData>> waiting = {};
        Dictionary<std::string, Ref<ResourceData>> loading = {};

        Ref<ResourceData> Find(const std::string& url) const;
        Ref<ResourceData> Take(const std::string& url);
    };

    void Request(Queue& queue, const std::string& url, EventBase::EventCB callback);
    void Advance(Queue& queue);
    static void StartNext(Queue& queue);
    void Fail(const Ref<ResourceData>& data);

    Queue main_{MaximumLoadingCount};
    Queue behind_{1};
    Dictionary<std::string, Ref<ResourceData>> dicLoaded_;
    std::set<std::string> listLoadError_;  // addresses that could not be loaded
};

// Holds a routine up until the resource is there or has failed.
class ResourceLoadFinishYield : public WaitBase<ResourceLoadFinishYield> {
public:
    explicit ResourceLoadFinishYield(std::string url) : url_(std::move(url)) {}
    bool Holds() const { return ResourceManager::IsEnded(url_); }

private:
    std::string url_;
};

}  // namespace PjSystem
