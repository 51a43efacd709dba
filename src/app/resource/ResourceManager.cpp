/*
 * Takes addresses through two queues, main_ and behind_, into dicLoaded_. Request calls back at
 * once, joins a record that is already queued, or queues one; StartNext starts loads up to the
 * queue's limit; Advance, run from FrameUpdate, moves ended records out and fills the free places.
 * Without an instance the static functions do nothing, or answer with null, false or an empty
 * list.
 */
#include "app/resource/ResourceManager.h"

#include "app/resource/FileListManager.h"
#include "net/GameConnectionManager.h"

namespace PjSystem {

// ---- Queues

Ref<ResourceData> ResourceManager::Queue::Find(const std::string& url) const {
    if (const auto found = loading.find(url); found != loading.end()) return found->second;
    const auto found = std::ranges::find(waiting, url, [](const auto& data) { return data->urlOrg(); });
    return found == waiting.end() ? nullptr : *found;
}

Ref<ResourceData> ResourceManager::Queue::Take(const std::string& url) {
    const auto data = Find(url);
    loading.erase(url);
    std::erase(waiting, data);
    return data;
}

void ResourceManager::Request(Queue& queue, const std::string& url, EventBase::EventCB callback) {
    EventBase event("RESOURCE_DATA", std::move(callback));
    if (const auto loaded = GetResData(url)) return event.Exec(loaded);

    for (const Queue* other : {&main_, &queue}) {
        if (const auto known = other->Find(url)) return known->AddEvent(std::move(event));
    }

    // What loads behind and is needed now becomes an ordinary load.
    auto data = behind_.Take(url);
    if (!data) data = NewObject<ResourceData>(url);
    data->AddEvent(std::move(event));
    // A record taken from behind_ may have started already. It then goes straight into loading,
    // even beyond the limit, and StartNext starts nothing until the count is below the limit
    // again.
    if (data->isLoadWait())
        queue.waiting.push_back(data);
    else
        queue.loading.try_emplace(url, data);
    StartNext(queue);
}

void ResourceManager::StartNext(Queue& queue) {
    // LoadStart picks the root by the file list, so nothing starts before that list is complete.
    // Until then requests wait, and Advance tries again.
    while (!queue.waiting.empty() && queue.loading.size() < queue.most && FileListManager::IsComplete()) {
        const auto data = queue.waiting.front();
        queue.waiting.pop_front();
        queue.loading.try_emplace(data->urlOrg(), data);
        data->LoadStart();
    }
}

void ResourceManager::FrameUpdate() {
    Advance(main_);
    Advance(behind_);
}

void ResourceManager::Advance(Queue& queue) {
    // Callbacks can change the queue, so the loop runs over a copy. When erase finds nothing, the
    // record has been taken out meanwhile and must not get into dicLoaded_.
    for (const auto& [url, data] : Dictionary(queue.loading)) {
        if ((!data->isComplete() && !data->isError()) || queue.loading.erase(url) == 0) continue;
        if (data->isComplete())
            dicLoaded_.try_emplace(url, data);
        else if (&queue == &main_)
            Fail(data);
        // LoadAsync has run the callbacks known when the load ended; this reaches those added
        // between then and now.
        data->ExecEvent();
    }
    StartNext(queue);
}

// A picture or sound that has failed counts as loaded: the game goes on without it.
void ResourceManager::Fail(const Ref<ResourceData>& data) {
    const std::string& url = data->urlOrg();
    LogWarning("cannot be loaded: " + url);
    if (data->fileType() == ResourceFileType::TEX2D || data->fileType() == ResourceFileType::AUDIO) {
        // From here on IsExist is true for the address, while GetRes still gives null.
        dicLoaded_.try_emplace(url, data);
    } else if (listLoadError_.insert(url).second && GameConnectionManager::instance()) {
        // The address is in listLoadError_ by now, with or without a connection, and a second
        // failure is not sent again.
        JsonConverter log;
        log.Add("path", url);
        GameConnectionManager::SendClientLog(ClientLogCode::ID::FILE_LOAD_ERROR, log);
    }
}

void ResourceManager::OnFinalize() {
    const auto unload = [](const Ref<ResourceData>& data) { data->UnLoad(); };
    // Each container is emptied before its records are unloaded, as UnLoad can run callbacks that
    // reach back into the manager.
    std::ranges::for_each(std::exchange(main_.waiting, {}), unload);
    std::ranges::for_each(std::exchange(main_.loading, {}), unload,
                          &std::pair<std::string, Ref<ResourceData>>::second);
    std::ranges::for_each(std::exchange(dicLoaded_, {}), unload,
                          &std::pair<std::string, Ref<ResourceData>>::second);
    listLoadError_.clear();
}

// ---- What others ask

void ResourceManager::Load(const std::string& url, EventBase::EventCB cbFunc) {
    if (instance()) instance()->Request(instance()->main_, url, std::move(cbFunc));
}

void ResourceManager::LoadBehind(const std::string& url, EventBase::EventCB cbFunc) {
    if (instance()) instance()->Request(instance()->behind_, url, std::move(cbFunc));
}

void ResourceManager::UnLoad(const std::string& url) {
    if (!instance()) return;
    auto data = GetResData(url);
    if (data)
        instance()->dicLoaded_.erase(url);
    else
        data = instance()->main_.Take(url);
    // A running load leaves main_ at once but ends before its record lets go, so a new Load of the
    // address gets another record.
    if (data) data->UnLoad();
}

bool ResourceManager::IsExist(const std::string& url) {
    return GetResData(url).wasSet();
}

bool ResourceManager::IsLoading(const std::string& url) {
    if (!instance()) return false;
    const Queue& queue = instance()->main_;
    return url.empty() ? !queue.waiting.empty() || !queue.loading.empty() : queue.Find(url).wasSet();
}

bool ResourceManager::IsEnded(const std::string& url) {
    // An address that failed before does not count as ended while main_ tries it again.
    return IsExist(url) || (instance() && instance()->listLoadError_.contains(url) && !IsLoading(url));
}

Ref<ResourceData> ResourceManager::GetResData(const std::string& url) {
    if (!instance()) return nullptr;
    const auto& loaded = instance()->dicLoaded_;
    const auto found = loaded.find(url);
    return found == loaded.end() ? nullptr : found->second;
}

ObjectRef ResourceManager::CreateObject(const std::string& url, const ObjectRef& locator) {
    const auto source = GetRes<SceneObject>(url);
    return source ? AddCopy(*source, locator) : nullptr;
}

bool ResourceManager::isComplete() const {
    return FileListManager::IsComplete();
}

std::vector<std::string> ResourceManager::GetListURL() {
    std::vector<std::string> urls;
    if (!instance()) return urls;
    for (const auto& [url, data] : instance()->dicLoaded_) urls.push_back(url);
    return urls;
}

}  // namespace PjSystem
