/*
 * Asks ResourceManager for each listed address and then checks in FrameUpdate whether any is still
 * to come, until none is.
 */
#include "app/resource/ResourceList.h"

#include "app/resource/ResourceManager.h"
#include "engine/FieldReader.h"

namespace PjSystem {

REGISTER_COMPONENT(ResourceList)

void ResourceList::Init() {
    state_.set_step(STATE::NOP);
    listURL_.clear();
}

void ResourceList::Load() {
    for (const std::string& url : listURL_) ResourceManager::Load(url);
    // An empty list goes straight to COMPLETE.
    state_.set_step(IsLoading() ? STATE::LOADING : STATE::COMPLETE);
}

std::int32_t ResourceList::numLoading() const {
    return static_cast<std::int32_t>(std::ranges::count_if(listURL_, std::not_fn(&ResourceManager::IsEnded)));
}

void ResourceList::OnStart() {
    // Init clears the addresses, so a list that is already loading or complete must not get there.
    if (!state_.IsStep(STATE::NOP)) return;
    Init();
    Load();
}

void ResourceList::FrameUpdate() {
    if (state_.IsStep(STATE::LOADING) && !IsLoading()) state_.set_step(STATE::COMPLETE);
}

}  // namespace PjSystem
