/*
 * Splits an address into folder, name and ending, loads the resource below one of two roots, and
 * runs the callbacks that wait for it. LoadStart goes from STATE_LOADWAIT to STATE_LOADING and
 * starts LoadAsync, which ends in STATE_COMPLETE or STATE_ERROR. Unloading ends in STATE_NOP, from
 * which LoadStart does nothing, so a record is not loaded a second time.
 */
#include "app/resource/ResourceData.h"

#include "app/resource/FileListManager.h"
#include "app/resource/ResourcePath.h"

namespace PjSystem {
namespace {

ResourceFileType TypeOfExtension(std::string_view extension) {
    if (extension.starts_with('.')) extension.remove_prefix(1);
    if (extension.empty()) return ResourceFileType::DEFAULT;
    // The index of the matching row is cast to the enum, so the rows of EXT_TBL must keep the
    // order of ResourceFileType.
    const auto type = std::ranges::find_if(EXT_TBL, [&](const auto& endings) {
        return std::ranges::find(endings, extension) != std::end(endings);
    });
    return type == std::end(EXT_TBL) ? ResourceFileType::DEFAULT
                                     : static_cast<ResourceFileType>(type - EXT_TBL);
}

}  // namespace

ResourceData::ResourceData(std::string url) : urlOrg_(std::move(url)) {
    std::string path = urlOrg_;
    std::ranges::replace(path, '\\', '/');
    const std::filesystem::path file(path);
    // "Json\a.b.json" becomes "Json/a.b" with the ending ".json": only the last ending is cut off.
    urlResources_ = (file.parent_path() / file.stem()).string();
    fileExtension_ = file.extension().string();
    fileType_ = TypeOfExtension(fileExtension_);
}

void ResourceData::LoadStart() {
    if (!isLoadWait()) return;
    const bool isLocal = FileListManager::IsExistDownloadFileList(urlOrg_) && fileExtension_ != ".engine3d";
    loadType_ = isLocal ? LOAD_TYPE::TYPE_RESOURCE : LOAD_TYPE::TYPE_ASSETBUNDLE;
    // Set before LoadAsync, so that an UnLoad during the load sees STATE_LOADING and only sets
    // isDestroy_.
    state_.set_step(RES_DATA_STATE::STATE_LOADING);
    LoadAsync();
}

Task<void> ResourceData::LoadAsync() {
    const std::string_view root =
        loadType_ == LOAD_TYPE::TYPE_RESOURCE ? ResourcePath::LocalBundleRoot : ResourcePath::AssetBundleRoot;
    // The load never ends within the call that asked for it.
    row_ = co_await Asset::LoadAsync(std::string(root) + urlResources_, fileType_);
    if (isDestroy_) {
        Destroy();
    } else {
        state_.set_step(row_ ? RES_DATA_STATE::STATE_COMPLETE : RES_DATA_STATE::STATE_ERROR);
        ExecEvent();
    }
}

void ResourceData::UnLoad() {
    if (isLoading())
        isDestroy_ = true;
    else
        Destroy();
}

void ResourceData::Destroy() {
    row_ = {};
    isDestroy_ = false;
    state_.set_step(RES_DATA_STATE::STATE_NOP);
    ExecEvent();
}

// A callback that is added by another callback waits for the next call of this function.
void ResourceData::ExecEvent() {
    for (EventBase& event : std::exchange(listEvent_, {}))
        Guarded("a callback", urlOrg_, [&] { event.Exec(this); });
}

}  // namespace PjSystem
