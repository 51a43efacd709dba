/*
 * Runs presentations that use one component again and again. CreateModel puts a model under the UI
 * root, with a panel and a mask if wanted; Init completes it and may start a timer; Uninit gives
 * up the mask and stops the routines; Finish destroys the model and lets the game go on. The root,
 * the models that need the mask and the list of presentations are shared by all of them. The rest
 * builds buttons, titles and effects from templates.
 */
#include "ui/window/Base_Varn.h"

#include "app/resource/ResourceLoader.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardBase.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"
#include "ui/window/FullScreenButtonGenerator.h"
#include "ui/window/WindowMaskManager.h"

namespace Kd384varn {

REGISTER_COMPONENT(UIBoardBase_Varn)

// ---- All presentations

const ObjectRef& Base_Varn::uiRoot() {
    // Kept between calls and searched for again when there is none or it has been destroyed.
    if (!uiRoot_) uiRoot_ = World::current().Find(UI_ROOT_NAME);
    return uiRoot_;
}

void Base_Varn::CreateModel(const std::string& path, bool isCreateMask, bool isAddPanel) {
    if (!uiRoot()) return;
    thisModel_ = ResourceLoader::CreateSceneObject(path, uiRoot());
    // After a failed load thisModel_ is null, so IsCanCreate still allows another try, and no mask
    // is made that nobody would take away.
    if (!thisModel_) return;
    if (isAddPanel) AddMissPanel(thisModel_);
    if (isCreateMask) {
        CreateMask();
        masked_.push_back(thisModel_);
    }
}

void Base_Varn::AddMissPanel(const ObjectRef& object) const {
    // A panel that the template already has is used again, but its layer, order and depth are
    // overwritten.
    const auto panel = object->GetOrAddComponent<Panel>();
    panel->SetSortingLayer(panelLayer());
    panel->SetSortingOrder(1);
    panel->SetDepth(10000);
}

void Base_Varn::CreateMask() {
    // The depth 9900 lies below the 10000 that AddMissPanel gives to the model's panel.
    WindowMaskManager::SetMaskDepth(9900, -10);
    WindowMaskManager::SetDark(true);
    WindowMaskManager::CreateMask();
}

void Base_Varn::LeaveMask() {
    // The model leaves the list first, so that a TakeMask from here on no longer counts it.
    std::erase(masked_, thisModel_);
    BoardManager::LeaveMask();
}

bool Base_Varn::TakeMask() {
    // Models that were destroyed without LeaveMask go first, or they would bring the mask back
    // with nothing to show on it.
    std::erase_if(masked_, [](const ObjectRef& model) { return !model; });
    if (masked_.empty()) return false;
    CreateMask();
    return true;
}

void Base_Varn::DestroyThisModel() {
    if (thisModel_) thisModel_->Destroy();
    // With the reference cleared, IsCanCreate is true at once and the component is free for the
    // next model.
    thisModel_ = nullptr;
}

void Base_Varn::AddList(const Ref<Base_Varn>& presentation) {
    RemoveList(presentation);
    // A presentation that is added twice stands in the list once.
    const bool isListed = std::ranges::find(baseObjList_, presentation) != baseObjList_.end();
    if (presentation && !isListed) baseObjList_.push_back(presentation);
}

void Base_Varn::RemoveList(const Ref<Base_Varn>& presentation) {
    if (!presentation) std::erase(baseObjList_, presentation);
}

// ---- Panels of older parts

void UIBase_Varn::Init() {
    FindMyButtonAddToControlList();
    SetCallback();
    AddMissingPartSprict();
    SetButtonState();
    // Set last, so isInitFinish() turns true only when the callbacks and button states are in
    // place.
    isInitFinish_ = true;
}

void UIBase_Varn::FindMyButtonAddToControlList() {
    // Searches below this component's own object, not below thisModel().
    for (const auto& button : object().GetComponentsInChildren<Button>(true)) button->AddToControlList();
}

// ---- Presentations that play and end

void UIBoardBase_Varn::Init() {
    // Without a model nothing is added and no timer starts.
    if (!IsCanPlay()) return;
    AddMissingPartSprict();
    AutoSkip();
}

void UIBoardBase_Varn::Uninit() {
    LeaveMask();
    // This also ends a waiting SkipAfter, which could otherwise end the next model shown by this
    // component. The model itself stays until Finish.
    if (IsCanPlay()) StopAllRoutines();
}

void UIBoardBase_Varn::AutoSkip() {
    // The default of -1 and also 0 mean no timer; 3 ends the presentation after three seconds.
    if (autoSkipTime_() > 0) AutoSkip(autoSkipTime_());
}
void UIBoardBase_Varn::AutoSkip(float time) {
    // A further call does not replace an earlier timer: both run, and the shorter one comes to
    // Uninit first.
    StartRoutine(SkipAfter(time));
}

Routine UIBoardBase_Varn::SkipAfter(float time) {
    co_await RealSeconds(time);
    Uninit();
}

void UIBoardBase_Varn::Finish(bool isInList, Callback<> callback) {
    // Comes before the model is destroyed, since LeaveMask finds the entry in the list by
    // thisModel_.
    LeaveMask();
    if (!thisModel()) return;
    // Destroyed before the queue and the callback run, because either may start the next
    // presentation on this component, and IsCanCreate must be true by then.
    DestroyThisModel();
    // The queue goes on only in a slot that has a handler, and only while the current board is a
    // BoardGame.
    if (isInList && Work::slot() && Work::slot()->HasSlotHandler()) {
        if (const auto queue = Cast<BoardGame>(BoardBase::instance())) queue->PlayingFinish();
    }
    callback();
}

// ---- Their parts

const Ref<Button>& UIBoardBase_Varn::fullScreenBtn() {
    // Built on first use and again when the earlier button is gone. While there is no model the
    // result is null, and the next call tries again.
    if (!fullScreenBtn_) fullScreenBtn_ = CreateFullScreenButton();
    return fullScreenBtn_;
}

Ref<Button> UIBoardBase_Varn::CreateFullScreenButton() {
    return IsCanPlay() ? FullScreenButtonGenerator::CreateFullScreenButton(thisModel()) : nullptr;
}

namespace {

ObjectRef CreatePart(const std::string& path, const ObjectRef& parent, Vec3 position = Vec3(0)) {
    return ResourceLoader::CreateSceneObject(Base_Varn::BASE_PATH + path, parent, {}, position);
}

// The part must exist; a part without a label keeps its look.
void SetText(const ObjectRef& part, const std::string& text) {
    if (const auto label = part->GetComponentInChildren<Label>(true)) label->SetText(text);
}

template <class T>
Ref<T> CreateButton(const std::string& path, const ObjectRef& parent, Callback<> temEvent, Callback<> event) {
    const auto button = SafeGetComponentInChildren<T>(CreatePart(path, parent), true);
    // Null when the part could not be made or holds no T, so callers test the result before they
    // use it.
    if (!button) return nullptr;
    button->SetDeleTriggerEvent(std::move(event));
    button->SetDeleTemproaryTriggerEvent(std::move(temEvent));
    return button;
}

Ref<Button_2D> CreateShiningButton(const std::string& path, const ObjectRef& parent,
                                   const std::string& message, Callback<> temEvent, Callback<> event) {
    const auto button = CreateButton<Button_2D>(path, parent, std::move(temEvent), std::move(event));
    if (!button) return nullptr;
    button->Shine(true);
    button->Text(message);
    return button;
}

}  // namespace

void UIBoardBase_Varn::CreateWindowTitle(const std::string& title, Callback<> event, Vec3 position) {
    if (!thisModel() || !animator()) return;
    // Hangs below the animator's object and not directly below the model, so the title moves along
    // with that object.
    const ObjectRef frame = CreatePart(WINDOW_TWO_ROOT_PATH, &animator()->object(), position);
    if (!frame) return;
    SetText(frame, title);
    if (const auto button = frame->GetComponentInChildren<Button>(true))
        button->SetDeleTemproaryTriggerEvent(std::move(event));
}

Ref<Button_2D> UIBoardBase_Varn::CreateButton044(const ObjectRef& parent, const std::string& message,
                                                 Callback<> temEvent, Callback<> event) {
    return CreateShiningButton(BUTTON_000_044_PATH, parent, message, std::move(temEvent), std::move(event));
}
Ref<Button_2D> UIBoardBase_Varn::CreateButtonGreen250x75(const ObjectRef& parent, const std::string& message,
                                                         Callback<> temEvent, Callback<> event) {
    return CreateShiningButton(BUTTON_GREEN250x75_PATH, parent, message, std::move(temEvent),
                               std::move(event));
}
Ref<Button_2D> UIBoardBase_Varn::CreateButtonGreen400x75(const ObjectRef& parent, const std::string& message,
                                                         Callback<> temEvent, Callback<> event) {
    return CreateShiningButton(BUTTON_GREEN400x75_PATH, parent, message, std::move(temEvent),
                               std::move(event));
}
Ref<Button> UIBoardBase_Varn::CreateCloseBtn(const ObjectRef& parent, Callback<> temEvent, Callback<> event) {
    // Goes to CreateButton directly, as this button neither shines nor gets a text.
    return CreateButton<Button>(BUTTON_CLOSE_PATH, parent, std::move(temEvent), std::move(event));
}

ObjectRef UIBoardBase_Varn::CreateBackParticleEffect00(const ObjectRef& parent) {
    return CreatePart("Casino000/Prefab/PartEffect/Usually/pr_000_012.prefab", parent);
}
ObjectRef UIBoardBase_Varn::CreateBackParticleEffect01(const ObjectRef& parent,
                                                       const std::string& animaName) {
    const ObjectRef effect = CreatePart("Casino000/Prefab/PartEffect/Usually/pr_000_015.prefab", parent);
    // An empty name sends no trigger, and the effect stays as its template starts it.
    if (!animaName.empty()) EnableWithSetTrigger(GetAnimator(effect), animaName);
    return effect;
}
ObjectRef UIBoardBase_Varn::CreateBackParticleEffect02(const ObjectRef& parent) {
    return CreatePart("Casino000/Prefab/PartEffect/Usually/pr_000_016.prefab", parent);
}
ObjectRef UIBoardBase_Varn::CreateBackParticleEffect03(const ObjectRef& parent) {
    return CreatePart("Casino000/Prefab/PartEffect/Usually/ef_000_010.prefab", parent);
}

}  // namespace Kd384varn
