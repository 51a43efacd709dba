/*
 * Takes window records from loading to removal and shares one curtain among them. FrameUpdate
 * moves the records of listUI_ from LOAD over LOAD_WAIT to RUN, where OnLoadFinished builds the
 * window. Removal goes through DestroyUI_, which also gives up the window's claim to the curtain.
 * The claims are kept in listNeedFadeUI_ in the order they came; when the window above the curtain
 * goes, the curtain moves below the last one left, or fades out if there is none.
 */
#include "ui/window/UIManager.h"

#include "app/resource/ResourceManager.h"
#include "core/Collections.h"
#include "engine/FieldReader.h"
#include "ui/window/UIEventInvalidObj.h"

namespace Kd384 {

REGISTER_COMPONENT(UIManager)

constexpr std::int32_t UI_LAYER = 5;

// ---- Records

void UIParam::Load() const {
    for (const std::string& url : listURL_) ResourceManager::Load(url);
}

bool UIParam::IsLoadComplete() const {
    return std::ranges::all_of(listURL_, &ResourceManager::IsExist);
}

void UIParam::Destroy() {
    ui_ = nullptr;
    for (ObjectRef* const object : {&go_, &goUI_}) {
        if (*object) (*object)->Destroy();
        *object = nullptr;
    }
}

Ref<UIParam> UIManager::SearchUIParam(UIName::ID id) const {
    const auto found = std::ranges::find(listUI_, id, [](const auto& param) { return param->id_; });
    return found == listUI_.end() ? nullptr : *found;
}
Ref<UIParam> UIManager::SearchUIParam(std::int32_t innerID) const {
    const auto found = std::ranges::find(listUI_, innerID, [](const auto& param) { return param->innerID_; });
    return found == listUI_.end() ? nullptr : *found;
}

bool UIManager::IsExist(UIName::ID id) {
    if (!instance()) return false;
    return id == UIName::ID::NULL_ ? !instance()->listUI_.empty() : instance()->SearchUIParam(id).wasSet();
}
bool UIManager::IsExist(std::int32_t innerID) {
    return instance() && instance()->SearchUIParam(innerID);
}

Ref<UIBase> UIManager::GetUI(UIName::ID id) {
    const auto param = instance() ? instance()->SearchUIParam(id) : nullptr;
    return param ? param->ui_ : nullptr;
}
Ref<UIBase> UIManager::GetUI(std::int32_t innerID) {
    const auto param = instance() ? instance()->SearchUIParam(innerID) : nullptr;
    return param ? param->ui_ : nullptr;
}

// ---- Opening and closing

void UIManager::FrameUpdate() {
    RefList<UIParam> listDestroyUI;
    // Walks a copy, so that a change to listUI_ while a window is being built cannot upset the
    // loop.
    for (const auto& param : std::vector(listUI_)) {
        if (param->state_ == UIParam::STATE::LOAD) {
            param->Load();
            param->state_ = UIParam::STATE::LOAD_WAIT;
        } else if (param->state_ == UIParam::STATE::LOAD_WAIT) {
            // Leaving the loop here also puts off the removal of closed windows further down the
            // list.
            if (!param->IsLoadComplete()) break;  // the next ones have to wait for it
            OnLoadFinished(*param);
        } else if (param->ui_ && param->ui_->isDestroy()) {
            listDestroyUI.push_back(param);
        }
    }
    for (const auto& param : listDestroyUI) DestroyUI_(param);
}

namespace {

// The window component of this type, or of one derived from it.
Ref<UIBase> FindUI(const ObjectRef& object, const std::string& uiType) {
    for (const auto& ui : object->GetComponentsInChildren<UIBase>(true)) {
        // Climbs from the component's own type through its bases, so a template may carry a
        // subclass of the type that the record names.
        for (const TypeInfo* type = TypeInfo::Of(*ui); type; type = type->base) {
            if (type->name == uiType) return ui;
        }
    }
    return nullptr;
}

}  // namespace

void UIManager::OnLoadFinished(UIParam& param) {
    param.go_ =
        param.url_.empty() ? World::current().Create("") : ResourceManager::CreateObject(param.url_, nullptr);
    // Set even when no object could be created, so the record is not tried again and does not hold
    // up those behind it.
    param.state_ = UIParam::STATE::RUN;
    if (!param.go_) return;
    param.go_->SetLayer(UI_LAYER);
    // The extra object takes the window's place under the panel, with the template inactive inside
    // it. FindUI still finds a component in there, since it searches inactive children too;
    // otherwise the component is added to the outer object.
    if (param.isUseGoUI_) {
        param.goUI_ = World::current().Create(param.uiType_);
        SafeAddChild(param.goUI_, param.go_);
        param.go_->SetActive(false);
    }
    const ObjectRef& placed = param.isUseGoUI_ ? param.goUI_ : param.go_;
    param.ui_ = FindUI(placed, param.uiType_);
    if (!param.ui_) param.ui_ = Cast<UIBase>(placed->AddComponent(param.uiType_));
    if (param.ui_) {
        param.ui_->SetUIParam(&param);
        param.ui_->SetEnabled(true);
    }
    if (const ObjectRef panel = World::current().Find(param.panelName_)) placed->SetParent(panel.get());
    placed->SetIdentity();
}

void UIManager::DestroyUI(std::int32_t innerID) {
    const auto param = instance() ? instance()->SearchUIParam(innerID) : nullptr;
    if (param) instance()->DestroyUI_(param);
}

void UIManager::DestroyUI_(const Ref<UIParam>& param) {
    std::erase(listUI_, param);
    // A window that gave up the curtain earlier, as UIWindowBase does when it starts to close, has
    // no claim left, and this call does nothing.
    DestroyUIFade(param);
    param->Destroy();
}

// Each round passes a copy of the last reference, because DestroyUI_ erases that element from
// listUI_ and goes on using its argument.
void UIManager::OnFinalize() {
    while (!listUI_.empty()) DestroyUI_(Ref(listUI_.back()));
}

// ---- The curtain

void UIManager::CreateUIFade(const Ref<UIParam>& param) {
    if (!uiFade_) {
        const ObjectRef curtain = World::current().Create("UIFade");
        curtain->SetLayer(UI_LAYER);
        uiFade_ = curtain->AddComponent<UIEventInvalidObj>();
        uiFade_->SetEventInvalid(true);
        uiFade_->onClick.Add({this, &UIManager::OnClickUIFade});
    }
    // Only the first claim starts a fade. For a later one the curtain just moves and keeps its
    // alpha.
    if (listNeedFadeUI_.empty()) uiFade_->SetFade(UI_FADE_ALPHA_START, UI_FADE_ALPHA_END, UI_FADE_FRAME);
    // The curtain may be claimed again while it fades out. Without this, the end of the fade would
    // destroy it below the new window.
    uiFade_->onFadeFinished.Remove({this, &UIManager::OnDestroyUIFade});
    SafeAddChild(World::current().Find(param->panelName_), &uiFade_->object());
    // One below the lowest depth of the window: with depthMin_ 100 and depthFix_ 20 the curtain
    // gets 119.
    uiFade_->SetDepth(param->depthMin_ + param->depthFix_ - 1);
    if (!Contains(listNeedFadeUI_, param)) listNeedFadeUI_.push_back(param);
    uiParamExecFade_ = param;
}

void UIManager::DestroyUIFade(const Ref<UIParam>& param) {
    if (!instance()) return;
    UIManager& manager = *instance();
    // The test itself drops the claim. With claims of A and then B, the curtain is below B:
    // closing A first only removes its entry, while closing B first brings the curtain back below
    // A.
    if (!manager.uiFade_ || std::erase(manager.listNeedFadeUI_, param) == 0 ||
        manager.uiParamExecFade_ != param)
        return;
    if (!manager.listNeedFadeUI_.empty()) return manager.CreateUIFade(Ref(manager.listNeedFadeUI_.back()));
    // The opening fade backwards, from 0.8 to 0.01. The curtain exists until it ends, so
    // CreateUIFade can still take it over.
    manager.uiFade_->SetFade(UI_FADE_ALPHA_END, UI_FADE_ALPHA_START, UI_FADE_FRAME);
    manager.uiFade_->onFadeFinished.AddOnce({&manager, &UIManager::OnDestroyUIFade});
}

void UIManager::OnDestroyUIFade() {
    uiFade_->onClick.Remove({this, &UIManager::OnClickUIFade});
    uiFade_->object().Destroy();
    uiFade_ = nullptr;
}

void UIManager::OnClickUIFade() {
    // A curtain that is fading out still takes clicks, although the list is empty by then.
    if (listNeedFadeUI_.empty() || !listNeedFadeUI_.back()->onClickFadeCB_) return;
    EventBase(BTN_UI_FADE_EVENT_NAME, listNeedFadeUI_.back()->onClickFadeCB_).Exec(uiFade_);
}

}  // namespace Kd384
