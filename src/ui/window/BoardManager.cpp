/*
 * Loads, opens, stacks and closes boards, with a record for each name in dic_. LoadStart fetches
 * the resource; CreateBoard_ then creates the board, gives its panels their places and, for a
 * masked one, locks the input below and puts the mask behind it, on layer BOARD also stopping game
 * time. CloseBoard goes the other way: the mask passes to the next masked board, or time and input
 * come back. activeList_ is a separate order, whose last living entry is the one that buttons
 * react for. FrameUpdate deals with masked boards that vanished without closing.
 */
#include "ui/window/BoardManager.h"

#include "app/resource/ResourceLoader.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/Collections.h"
#include "core/KeyInput.h"
#include "core/SortingLayerName.h"
#include "core/WidgetExtension.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/motion/ParticleSystem.h"
#include "net/GameHooks.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/Base_Varn.h"
#include "ui/window/BoardBase.h"
#include "ui/window/ControlManager.h"
#include "ui/window/TimeScale.h"
#include "ui/window/WindowMaskManager.h"

namespace Kd384varn {

// Clears what must not outlast a scene: the mask goes when the old scene closes, the active list
// and the UI in the top layer when the new one opens.
ANSWER_HOOKS(Boards) {
    gameHooks.sceneClosed = [] { WindowMaskManager::ForceRemove(); };
    gameHooks.sceneOpened = [] {
        BoardManager::ActiveListClear();
        if (const auto& control = ControlManager::instance()) control->RemoveAllUIInTopLayer();
    };
}

namespace {

constexpr std::int32_t PLACES_FOR_MASK = 2;  // below each masked board
constexpr std::int32_t PANEL_DEPTH = 10000;  // of a board at place 0

bool IsAtSlot() {
    return Work::slot() && Work::slot()->HasSlotHandler();
}

// Reads the places from the board's root panel, so SetUpPanels has to have numbered the panels
// before. A root at depth 10003 and order 3 puts the mask at 10001 and 1.
void PlaceMaskBehind(const BoardManager::MessagePara& record) {
    const auto panel = record.obj->GetComponent<Panel>();
    WindowMaskManager::SetMaskDepth(panel->depth() - PLACES_FOR_MASK,
                                    panel->sortingOrder() - PLACES_FOR_MASK);
    WindowMaskManager::SetDark(record.isMaskDark);
}

// Resets the WINDOW flag, under which CreateBoard_ and the hook setTimeScale stop time. The queue
// of BoardBase holds time under a flag of its own.
void ResumeTime() {
    TimeScale::TimeScaleReset(1, TimeScale::TIME_SCALE_FLAG::WINDOW);
}

void Tag(const ObjectRef& object, const char* tag) {
    for (const auto& button : object->GetComponentsInChildren<Button>(true)) button->object().SetTag(tag);
}

}  // namespace

// The error windows of the connection stop game time by these hooks, too. They do not let it go on while an
// open board holds it.
void BoardManager::OnInitialize() {
    gameHooks.setTimeScale = [](float scale) {
        if (scale < 1)
            TimeScale::SetTimeScale(scale, TimeScale::TIME_SCALE_FLAG::WINDOW);
        else
            ResumeTime();
    };
    // GetSortedKeysByDepth yields masked boards, so together with the layer this finds the boards
    // for which CreateBoard_ stops time. One that is closing no longer counts.
    gameHooks.isTimeHeldByWindow = [] {
        return instance() && std::ranges::any_of(instance()->GetSortedKeysByDepth(), [](const auto& record) {
                   return record->targetLayer == WIDGETLAYER::BOARD && !record->isDestroyNow;
               });
    };
}

// ---- Loading

std::string BoardManager::GetLoadPath(const std::string& name, bool isGeneric,
                                      const std::string& parentDirectory) {
    // The path depends on the name, the flag and the directory, so LoadStart and CreateBoard_ need
    // the same three for a board, or the loaded resource is not found. The directory is joined to
    // the name without a separator.
    const auto scene = isGeneric                        ? Rododivi_Name_Type::ID::SLOT_000
                       : GlobalValueManager::instance() ? GlobalValueManager::instance()->GetSceneID()
                                                        : Rododivi_Name_Type::ID::NONE;
    return ResourceLoader::GetSceneFullPath(std::string(Rododivi_Name_Type::ID_TO_FILE(scene)),
                                            (parentDirectory.empty() ? ROOT_PATH : parentDirectory) + name,
                                            ResourceLoadType::PREFAB);
}

// Tells whether a load was started. When it was not, the callback has already received false;
// otherwise it gets the result once the load has ended.
bool BoardManager::LoadStart(const std::string& name, bool isGeneric, Callback<bool> callback,
                             bool isAllocate, const std::string& parentDirectory) {
    if (!instance() || (GetMessageParam(name) && !GetMessageParam(name)->isNull())) {
        callback(false);
        return false;
    }
    Ref<MessagePara> placeholder;
    if (isAllocate) {
        placeholder = NewObject<MessagePara>();
        placeholder->isAllocate = true;
        // The placeholder takes the place of an older, null record of this name. CreateMessage_
        // knows it by isAllocate and puts the real record there instead.
        instance()->dic_[name] = placeholder;
    }
    instance()->StartRoutine(
        instance()->Load(GetLoadPath(name, isGeneric, parentDirectory), placeholder, std::move(callback)));
    return true;
}

// The parameters are taken by value because the routine goes on after LoadStart has returned. The
// callback comes last, so after a failed load it finds the placeholder already released.
Routine BoardManager::Load(std::string path, Ref<MessagePara> placeholder, Callback<bool> callback) {
    ResourceManager::Load(path);
    while (!ResourceManager::IsEnded(path)) co_await NextFrame();
    const bool isLoaded = ResourceManager::IsExist(path);
    // A record that went on loading for ever would keep the board from being opened later.
    if (!isLoaded && placeholder) placeholder->isAllocate = false;
    callback(isLoaded);
}

// ---- Opening

std::string BoardManager::CreateBoard_(const std::string& name, const BoardOptions& options) {
    // Nothing is loaded here: unless the resource is already there, the result is an empty name.
    const auto& manager = instance();
    if (!manager || !ResourceManager::IsExist(GetLoadPath(name, options.allUse, options.parentDirectory)))
        return {};

    // Asked before the board is created, because afterwards it could count itself: a reused record
    // with depth 3 from its last use would push it to 4.
    const std::int32_t order = manager->CalcFrontDepth(1);
    const std::string registered = manager->CreateMessage_(name, options);
    if (registered.empty()) return {};
    const auto record = GetMessageParam(registered);
    // A reused record may still carry this from its last closing, and LeaveMask would then pass
    // the open board over.
    record->isDestroyNow = false;
    record->isUseMask = !options.maskName.empty();
    record->isMaskDark = options.isMaskDark;
    // A mask alone does not stop time: masked boards on other layers leave the game running.
    if (record->isUseMask && options.layer == WIDGETLAYER::BOARD) {
        TimeScale::SetTimeScale(0, TimeScale::TIME_SCALE_FLAG::WINDOW);
    }
    // A negative nestingPanelNo leaves the template's panels as they are.
    if (options.nestingPanelNo >= 0) manager->SetUpPanels(*record, options, order);
    if (record->isUseMask) {
        // FrameUpdate watches this reference: if the object goes while it is still set, the board
        // did not close in order. ReplaceMask clears it on a regular close.
        record->holder_ = record->obj;
        ControlManager::DisableTop();
        WindowMaskManager::CreateMask(options.maskCollider);
        if (record->isUsePanel() && WindowMaskManager::IsActive()) ReplaceMask();
    }
    return registered;
}

// Numbers the board's panels upwards from its place. For a first board, order is 1; a mask raises
// it to 3, so that root and two nested panels get 3, 4 and 5. With nestingPanelNo 2, the recorded
// depth is 5 and the next board starts at 6. The number must cover the nested panels, or the next
// board's places overlap with them.
void BoardManager::SetUpPanels(MessagePara& record, const BoardOptions& options, std::int32_t order) {
    const ObjectRef& board = record.obj;
    if (record.isUseMask) order += PLACES_FOR_MASK;
    record.depth = order + options.nestingPanelNo;

    auto panels = board->GetComponentsInChildren<Panel>(true);
    auto root = board->GetComponent<Panel>();
    // The board's own panel is taken out of the sorting and put first, so it lies behind its
    // nested panels whatever depth the template gave it. The others keep their order among
    // themselves.
    if (root)
        std::erase(panels, root);
    else
        root = board->AddComponent<Panel>();
    std::ranges::stable_sort(panels, {}, [](const auto& panel) { return panel->depth(); });
    panels.insert(panels.begin(), root);

    const std::string layer(SortingLayerName::Window);
    std::int32_t last = order;
    for (const auto& panel : panels) {
        panel->SetDepth(last + PANEL_DEPTH);
        panel->SetSortingOrder(last++);
        panel->SetSortingLayer(layer);
    }
    if (!record.isUseMask) return;

    record.maskRoot_ = World::current().Create("maskRoot", board.get());
    record.maskRoot_->SetIdentity();
    PlaceMaskBehind(record);
    for (const auto& particles : board->GetComponentsInChildren<ParticleSystem>(true)) {
        particles->SetSortingLayer(layer);
        // last is by now one past the front panel. With panels at 3, 4 and 5, foreground particles
        // get 6, others 4, just in front of the root.
        particles->SetSortingOrder(options.foregroundParticle ? last : order + 1);
    }
}

// Gives the name under which the board is registered, empty on failure. An unknown name or a
// placeholder gets a new record. A unique board is refused while it is open and not closing;
// otherwise its record is used again. Any other board gets a record under a numbered name.
std::string BoardManager::CreateMessage_(const std::string& name, const BoardOptions& options,
                                         const ObjectRef& parent) {
    std::string registered = name;
    Ref<MessagePara> record = GetMessageParam(name);
    if (record && !record->isAllocate) {
        if (options.isUnique) {
            if (record->obj && !record->isDestroyNow) return {};
        } else {
            // Takes the first free key: name_1, then name_2. A closed board's key still counts as
            // taken, because its record stays in dic_.
            for (int number = 1; dic_.contains(registered); ++number)
                registered = fmt::format("{}_{}", name, number);
            record = nullptr;
        }
    } else {
        record = nullptr;
    }
    if (!record) record = dic_[registered] = NewObject<MessagePara>();

    const ObjectRef& place = parent ? parent : uiRoot();
    if (!place) return {};
    // The resource goes by the plain name; a number belongs to the record alone.
    const std::string path = GetLoadPath(name, options.allUse, options.parentDirectory);
    record->obj = ResourceLoader::CreateSceneObject(path, place, name, options.pos);
    if (!record->obj) return {};

    const ObjectRef& board = record->obj;
    record->targetLayer = options.layer;
    // Boards go on moving while they hold game time.
    if (board->clock() == SceneObject::ClockKind::AsAbove) board->SetClock(SceneObject::ClockKind::Real);
    board->SetTag("uiBase");
    if (options.isDefaultTag) Tag(board, "Untagged");
    if (options.layer == WIDGETLAYER::BOARD && !board->GetComponentInParent<BoardChild>(true)) {
        board->AddComponent<BoardChild>()->InActiveList();
    }
    // Comes after the entry in the active list, because SetDepth counts the entries: the first
    // board lies 100 above its layer's value, the second 200.
    SetDepth(board, options.layer);
    return registered;
}

// Parts get no record in dic_, so CloseBoard and IsOpen do not know them; the returned reference
// is the caller's hold on them.
ObjectRef BoardManager::CreateBoardParts(const std::string& name, const ObjectRef& parent, bool allUse,
                                         const std::string& path, bool isUI) {
    if (!instance()) return nullptr;
    const std::string scene =
        allUse ? std::string(Rododivi_Name_Type::ID_TO_FILE(Rododivi_Name_Type::ID::SLOT_000))
               : SceneTransitionManager::GetNowSceneName();
    const ObjectRef part = ResourceLoader::CreateSceneObject(ROOT_PATH + path, parent, name, Vec3(0), scene,
                                                             ResourceLoadType::PREFAB);
    if (part && isUI) Tag(part, ControlManager::BUTTON_TAG);
    instance()->SetDepth(part, isUI ? WIDGETLAYER::UI : WIDGETLAYER::BOARD);
    return part;
}

// Gives widgets the layer's value as an offset. On layer BOARD, each entry of the active list adds
// 100, so a later board lies in front of an earlier one as long as its widgets keep within 100
// depths.
void BoardManager::SetDepth(const ObjectRef& object, WIDGETLAYER layer) {
    constexpr std::int32_t DEPTHS_OF_A_BOARD = 100;
    std::int32_t offset = static_cast<std::int32_t>(layer);
    if (layer == WIDGETLAYER::BOARD)
        offset += DEPTHS_OF_A_BOARD * static_cast<std::int32_t>(activeList_.size());
    AdjustWidgetDepth(object, offset);
}

// ---- Closing

void BoardManager::CloseBoard(const std::string& name) {
    const auto record = GetMessageParam(name);
    if (!record) return;
    // Has to come before the deletion, which empties obj: ReplaceMask recognises the board by that
    // reference.
    if (record->isUseMask) ReplaceMask(record->obj);
    instance()->DeleteMessage(name);
}

// The record stays behind without an object. A masked board deleted by this alone still has its
// holder_ set, so FrameUpdate gives back what it held.
void BoardManager::DeleteMessage(const std::string& name) {
    const auto record = GetMessageParam(name);
    if (!record || !record->obj) return;
    record->obj->Destroy();
    record->obj = nullptr;
}

// A board that was destroyed without having closed, by whomever, gives back what it held.
void BoardManager::FrameUpdate() {
    bool isLeftBehind = false;
    for (const auto& [name, record] : dic_) {
        // Skips boards that hold nothing and those whose object still lives; what remains was set
        // and has since been destroyed.
        if (!record->holder_.wasSet() || record->holder_) continue;
        record->holder_ = nullptr;
        isLeftBehind = true;
    }
    // LeaveMask runs just when a board was lost, and once even if several went in the same frame.
    // If another board takes the mask, time and input stay held for it.
    if (!isLeftBehind || LeaveMask()) return;
    ResumeTime();
    RestoreInput();
}

bool BoardManager::LeaveMask() {
    if (instance()) {
        const auto records = instance()->GetSortedKeysByDepth();
        // The records come front-most first, so the first one that is not closing is the next to
        // be masked.
        const auto next =
            std::ranges::find(records, false, [](const auto& record) { return record->isDestroyNow; });
        if (next != records.end()) {
            instance()->StartRoutine(instance()->MoveMask(*next));
            return true;
        }
    }
    // Base_Varn is offered the mask before it is removed. The result is false either way, so the
    // callers let time and input go on.
    if (!Base_Varn::TakeMask()) WindowMaskManager::RemoveMask();
    return false;
}

void BoardManager::ReplaceMask(const ObjectRef& board) {
    if (!instance()) return;
    // Cleared here, so that FrameUpdate does not treat the coming destruction as a loss.
    for (const auto& [name, record] : instance()->dic_) {
        if (record->holder_ == board) record->holder_ = nullptr;
    }
    if (WindowMaskManager::IsActive()) {
        for (const auto& record : instance()->GetSortedKeysByDepth()) {
            // The closing board still has its object and would be found as the front-most; this
            // mark makes LeaveMask pass over it.
            if (record->obj == board) record->isDestroyNow = true;
        }
        if (LeaveMask()) return;
    }
    ResumeTime();  // first, because a slot machine's buttons depend on game time
    RestoreInput();
}

// Counts masked boards from the front, closing ones included; the index must not be negative. With
// boards at depths 8 and 3, 0 means the one at 8, 1 the one at 3, and 2 gives up the mask and lets
// time and input go on. Without an active mask, just the input is restored.
void BoardManager::ReplaceMask(std::int32_t selectIdx) {
    if (!instance()) return;
    if (WindowMaskManager::IsActive()) {
        const auto records = instance()->GetSortedKeysByDepth();
        if (selectIdx < std::ssize(records)) {
            instance()->StartRoutine(instance()->MoveMask(records[static_cast<std::size_t>(selectIdx)]));
            return;
        }
        ResumeTime();
        if (!Base_Varn::TakeMask()) WindowMaskManager::RemoveMask();
    }
    RestoreInput();
}

// Keeps its own reference to the record, as the entry in dic_ may change during the frame it
// waits.
Routine BoardManager::MoveMask(Ref<MessagePara> record) {
    co_await NextFrame();
    // A board that has begun to close meanwhile gets no mask any more.
    if (record->isNull() || record->isDestroyNow) co_return;
    // A new mask is placed, too: it would stand where the last one was, perhaps in front of this board.
    PlaceMaskBehind(*record);
    WindowMaskManager::CreateMask();
}

// At a slot machine the input may stay locked after this, since AllControlCheck asks for the time
// scale and the queue first; elsewhere it is released at once.
void BoardManager::RestoreInput() {
    if (IsAtSlot())
        AllControlCheck();
    else
        ControlManager::EnableTop();
}

// ---- Questions

Ref<BoardManager::MessagePara> BoardManager::GetMessageParam(const std::string& name) {
    // A record does not mean an open board: closed ones and placeholders are found, too.
    if (!instance()) return nullptr;
    const auto found = instance()->dic_.find(name);
    return found == instance()->dic_.end() ? nullptr : found->second;
}

// Still true while a board is closing, until its object is deleted or let go.
bool BoardManager::IsOpen(const std::string& name) {
    const auto record = GetMessageParam(name);
    return record && record->obj;
}

bool BoardManager::IsClose(const std::string& name) {
    const auto record = GetMessageParam(name);
    return !record || record->isNull();
}

std::int32_t BoardManager::GetOpeningWindowCount() {
    if (!instance()) return 0;
    return static_cast<std::int32_t>(
        std::ranges::count_if(instance()->dic_, [](const auto& entry) { return !entry.second->isNull(); }));
}

bool BoardManager::IsNothingOpen(std::span<const WIDGETLAYER> layers) {
    return !instance() || std::ranges::none_of(instance()->dic_, [&](const auto& entry) {
        return !entry.second->isNull() && Contains(layers, entry.second->targetLayer);
    });
}

// Boards on layer UI do not count as windows here. Without a manager the answer is false.
bool BoardManager::ExistOpeningWindow() {
    static constexpr WIDGETLAYER WINDOWS[] = {
        WIDGETLAYER::BOARD, WIDGETLAYER::FRONT,  WIDGETLAYER::LAYER_300,  WIDGETLAYER::LAYER_400,
        WIDGETLAYER::MASK,  WIDGETLAYER::WINDOW, WIDGETLAYER::PERFORMANCE};
    return !IsNothingOpen(WINDOWS);
}

const ObjectRef& BoardManager::uiRoot() {
    if (!uiRoot_) uiRoot_ = World::current().Find("UI Root");
    return uiRoot_;
}

// Gives the place after the front-most board: depths 3 and 5 lead to 6. defaultDepth is the least
// result, and the one when nothing is open.
std::int32_t BoardManager::CalcFrontDepth(std::int32_t defaultDepth) const {
    std::int32_t front = defaultDepth;
    for (const auto& [name, record] : dic_) {
        if (!record->isNull()) front = std::max(front, record->depth + 1);
    }
    return front;
}

// Front-most first, and limited to masked boards with panels that still have their object. Closing
// ones are included, so callers that do not want them check isDestroyNow.
std::vector<Ref<BoardManager::MessagePara>> BoardManager::GetSortedKeysByDepth() const {
    std::vector<Ref<MessagePara>> records;
    for (const auto& [name, record] : dic_) {
        if (record->obj && record->isUsePanel() && record->isUseMask) records.push_back(record);
    }
    std::ranges::stable_sort(records, std::greater(), [](const auto& record) { return record->depth; });
    return records;
}

void BoardManager::AnimatorParameter(const std::string& name, const std::string& trigger) {
    const auto record = GetMessageParam(name);
    if (record) EnableWithSetTrigger(GetAnimator(record->obj), trigger);
}

// ---- What can be touched

void BoardManager::AllBoardToDisable() {
    if (!instance()) return;
    const ObjectRef self = &instance()->object();
    if (Contains(instance()->activeList_, self)) return;
    // As last entry, the manager's own object makes ActiveListCheck fail for the boards before it.
    // It is entered once, however often this is called, so a single AllBoardToEnable undoes it. A
    // board opened later goes behind it and does react.
    instance()->activeList_.push_back(self);
    ControlManager::DisableTop();
}

// Releases the top layer just when the entry was there, so a call without a preceding
// AllBoardToDisable does not undo another lock.
void BoardManager::AllBoardToEnable() {
    if (instance() && std::erase(instance()->activeList_, ObjectRef(&instance()->object())) > 0)
        ControlManager::EnableTop();
}

void BoardManager::ActiveListClear() {
    if (instance()) instance()->activeList_.clear();
}

void BoardManager::AllControlCheck() {
    const bool isValid = IsButtonValid();
    if (isValid)
        ControlManager::EnableTop();
    else
        ControlManager::DisableTop();
    KeyInput::SetValid(isValid);
}

bool BoardManager::IsButtonValid() {
    // A queue that is missing or no BoardGame counts as not playing. The time scale has to be back
    // at 1 by then, so callers resume time before they ask.
    const auto queue = Cast<BoardGame>(BoardBase::instance());
    return IsAtSlot() && World::current().clock().timeScale() >= 1 && !(queue && queue->isPlaying());
}

// Removes closed boards from the list, too: a scene can stay for days.
void BoardManager::InActiveList(const ObjectRef& object) {
    std::erase_if(activeList_, [](const ObjectRef& board) { return !board; });
    activeList_.push_back(object);
}

bool BoardManager::ActiveListCheck(const ObjectRef& object) {
    // Destroyed boards go first; otherwise a closed front board would stay last and keep the one
    // behind it from reacting.
    std::erase_if(activeList_, [](const ObjectRef& board) { return !board; });
    return !activeList_.empty() && activeList_.back() == object;
}

}  // namespace Kd384varn
