/*
 * Holds the scenes with their trees and decides when the hooks of components run. Changes of place
 * or activity set the flags of a tree first; then OnCreate runs for the whole batch before
 * OnActivate, while OnStart waits in starting_ for RunStarts. Three rounds call the frame hooks of
 * running, started components that override them. Destruction has two steps: Kill only marks, and
 * FinishFrame later removes what is in doomed_, with hooks and notices. Hooks can call back into
 * the world, hence the copied lists, the loops by index and the flags set ahead of calls.
 */
#include "engine/World.h"

#include <cstring>

#include "engine/Fields.h"

namespace engine {
namespace {

World* currentWorld_ = nullptr;

// Which function stands behind a virtual hook, read from the object's table as the C++ ABI lays it out.
// Thousands of widgets have no use for most hooks; those are not called at all.
const void* Implementation(const Component& component, void (Component::*hook)()) {
    // The hook must be virtual: its pointer then starts with the byte offset in the table plus
    // one. With entries of 8 bytes, the one at offset 24 reads 25, and 25 & ~1 gives 24 again.
    std::ptrdiff_t entry = 0;
    std::memcpy(&entry, &hook, sizeof(entry));
    const char* const table = *reinterpret_cast<const char* const*>(&component);
    constexpr std::ptrdiff_t IS_VIRTUAL = 1;  // a mark that ARM processors keep elsewhere
    return *reinterpret_cast<const void* const*>(table + (entry & ~IS_VIRTUAL));
}

// Overrides nothing, so its table shows the base class's own hooks to compare with.
class BareComponent final : public Component {};

bool Overrides(const Component& component, void (Component::*hook)()) {
    static const BareComponent bare;
    return Implementation(component, hook) != Implementation(bare, hook);
}

}  // namespace

World::World(Clock& clock) : clock_(clock) {
    if (currentWorld_) throw StateError("a world exists already");
    currentWorld_ = this;
    flows_ = std::make_unique<FlowLoop>();
    // RunUpdates, RunAnimations and RunAfterUpdates pick the rounds by their positions 0, 1 and 2,
    // so this order is fixed.
    rounds_.push_back({&Component::FrameUpdate, "FrameUpdate", {}, {}});
    rounds_.push_back({&Component::AnimationUpdate, "AnimationUpdate", {}, {}});
    rounds_.push_back({&Component::AfterUpdate, "AfterUpdate", {}, {}});
    // It comes first in scenes_, so Find meets its objects before those of other scenes.
    keptScene_ = &AddScene("kept");
    activeScene_ = &AddScene("main");
}

World::~World() {
    for (std::size_t i = 0; i < scenes_.size(); ++i) {
        while (!scenes_[i]->roots_.empty()) {
            const Ref<SceneObject> root = scenes_[i]->roots_.back();
            // Marks the whole tree dead before its removal hooks run. Remove then takes it out of
            // roots_, which lets the loop come to an end.
            Kill(*root.get());
            Remove(*root.get());
        }
    }
    FinishFrame();
    flows_.reset();
    starting_.clear();
    rounds_.clear();
    memory::Sweep(true);
    // Cleared last, as each hook that runs above opens a CreatorScope, and that needs
    // World::current().
    currentWorld_ = nullptr;
}

World& World::current() {
    if (!currentWorld_) throw StateError("there is no world");
    return *currentWorld_;
}

bool World::exists() {
    return currentWorld_ != nullptr;
}

FrameTime CurrentFrameTime() {
    const Clock& clock = World::current().clock();
    return {clock.frameCount(), clock.time(), clock.unscaledTime()};
}
double UnscaledNow() {
    return World::current().clock().unscaledTime();
}

Subscription WatchEachFrame(Object& owner, std::function<void()> look) {
    return World::current().flows().AddWatch(std::move(look)).EndWith(owner);
}

// --- scenes ---

Scene& World::AddScene(std::string name) {
    return *scenes_.emplace_back(std::unique_ptr<Scene>(new Scene(std::move(name))));
}

void World::RemoveScene(Scene& scene) {
    if (&scene == keptScene_ || scene.closing_) return;
    // Set before anything is destroyed, so that SceneForNew no longer picks this scene. The scene
    // itself stays until FinishFrame finds it without roots.
    scene.closing_ = true;
    for (const auto& root : std::vector(scene.roots_)) root->Destroy();
    if (activeScene_ != &scene) return;
    const auto next = std::ranges::find_if(
        scenes_, [&](const auto& other) { return other.get() != keptScene_ && !other->closing_; });
    activeScene_ = next == scenes_.end() ? &AddScene("main") : next->get();
}

Scene* World::FindScene(std::string_view name) const {
    for (const auto& scene : scenes_) {
        if (scene->name_ == name && !scene->closing_ && scene.get() != keptScene_) return scene.get();
    }
    return nullptr;
}

std::vector<Scene*> World::scenes() const {
    std::vector<Scene*> open;
    for (const auto& scene : scenes_) {
        if (!scene->closing_) open.push_back(scene.get());
    }
    return open;
}

Scene& World::SceneForNew() const {
    return creatorScene_ && !creatorScene_->closing_ ? *creatorScene_ : *activeScene_;
}

// The former scene is saved before Enter changes it and comes back in the destructor, so hooks can
// nest. A creator that is null or no component changes nothing.
World::CreatorScope::CreatorScope(const Object* creator) : before_(World::current().creatorScene_) {
    if (const auto* component = dynamic_cast<const Component*>(creator)) Enter(component->object().scene());
}
World::CreatorScope::CreatorScope(const Component& creator) : before_(World::current().creatorScene_) {
    Enter(creator.object().scene());
}
World::CreatorScope::~CreatorScope() {
    World::current().creatorScene_ = before_;
}

void World::CreatorScope::Enter(Scene* scene) {
    // Surviving scene changes is a mark of single objects; what they create does not inherit it.
    World& world = World::current();
    if (scene) world.creatorScene_ = scene == world.keptScene_ ? nullptr : scene;
}

// --- making objects ---

Ref<SceneObject> World::CreateTemplate(std::string name, SceneObject* parent) {
    // Links the object by hand and not through MoveTo, so it gets no scene and no hook runs.
    const Ref<SceneObject> object(NewObject<SceneObject>());
    object->name_ = std::move(name);
    if (parent) {
        object->layer_ = parent->layer_;
        object->parent_ = parent;
        parent->children_.push_back(object);
    }
    return object;
}

Ref<SceneObject> World::Create(std::string name, SceneObject* parent) {
    const Ref<SceneObject> object = CreateTemplate(std::move(name));
    MoveTo(*object, parent, &SceneForNew());
    return object;
}

Ref<SceneObject> World::CopyTemplate(const SceneObject& source, SceneObject* parent) {
    std::vector<const SceneObject*> objects;
    std::vector<const Component*> components;
    const Ref<SceneObject> copy = TemplateAccess::CopyTree(source, objects, components);
    // Fields are copied only once the whole tree has been copied, and twins are forgotten only
    // after the last field; the three steps must stay apart.
    for (const Component* component : components) TemplateAccess::CopyFields(*component);
    for (const SceneObject* object : objects) TemplateAccess::ForgetTwin(*object);
    for (const Component* component : components) TemplateAccess::ForgetTwin(*component);
    if (parent) {
        copy->parent_ = parent;
        parent->children_.push_back(copy);
    }
    return copy;
}

Ref<SceneObject> World::Copy(const SceneObject& source, SceneObject* parent, Placing placing) {
    const Ref<SceneObject> copy = CopyTemplate(source);
    if (placing == Placing::UiChild) {
        // Done before MoveTo, whose creation hooks then already see the final placing and layer.
        copy->SetIdentity();
        if (parent) copy->SetLayer(parent->layer());
    }
    MoveTo(*copy, parent, &SceneForNew());
    return copy;
}

Scene& World::OpenScene(const SceneObject& source) {
    Scene& scene = AddScene(source.name());
    const Ref<SceneObject> copy = CopyTemplate(source);
    // The top node's copy is only a wrapper: its children become the roots, and it is dropped with
    // its own components. All roots are linked to the scene before RefreshActivity runs the first
    // hook, so hooks meet a complete scene.
    scene.roots_ = std::exchange(copy->children_, {});
    for (const auto& root : scene.roots_) {
        root->parent_ = nullptr;
        root->MarkMoved();
        root->Walk([&](SceneObject& object) {
            object.scene_ = &scene;
            return true;
        });
    }
    RefreshActivity(std::vector(scene.roots_));
    return scene;
}

// --- look-ups ---

Ref<SceneObject> World::Find(std::string_view name) const {
    Ref<SceneObject> found;
    for (const auto& scene : scenes_) {
        for (std::size_t i = 0; i < scene->roots_.size() && !found.wasSet(); ++i) {
            const SceneObject& root = *scene->roots_[i].get();
            // Nothing below an inactive object is active, so the whole tree can be skipped.
            if (!root.active()) continue;
            root.Walk([&](SceneObject& object) {
                if (found.wasSet() || !object.active()) return false;
                if (object.name() == name) found = &object;
                return !found.wasSet();
            });
        }
    }
    return found;
}

std::vector<Ref<SceneObject>> World::FindByTag(std::string_view tag) const {
    std::vector<Ref<SceneObject>> found;
    for (const auto& scene : scenes_) {
        for (const auto& root : scene->roots_) {
            if (!root) continue;
            root->Walk([&](SceneObject& object) {
                if (!object.active()) return false;
                if (object.tag() == tag) found.emplace_back(&object);
                return true;
            });
        }
    }
    return found;
}

// --- hooks ---

void World::RunHook(Component& component, void (Component::*hook)(), std::string_view name) {
    const CreatorScope scope(component);
    Guarded(name, component.object().name(), [&] { (component.*hook)(); });
}

void World::JoinRounds(Component& component) {
    for (Round& round : rounds_) {
        // Goes to joining and not to members, since a round may be running over its members right
        // now. It is merged in when that round next begins.
        if (Overrides(component, round.hook)) round.joining.emplace_back(&component);
    }
}

void World::RunRound(Round& round) {
    auto& members = round.members;
    if (!round.joining.empty()) {
        const auto older = members.size();
        members.insert(members.end(), round.joining.begin(), round.joining.end());
        round.joining.clear();
        const auto middle = members.begin() + static_cast<std::ptrdiff_t>(older);
        std::sort(middle, members.end());
        // Needed only when a newcomer sorts before the last older member. With 1 3 5 and the
        // sorted newcomers 4 6, 4 < 5 calls for a merge to 1 3 4 5 6; with 6 7 the list is in
        // order as it stands.
        if (older > 0 && *middle < *(middle - 1)) std::inplace_merge(members.begin(), middle, members.end());
    }
    const bool isAnimation = round.hook == &Component::AnimationUpdate;
    bool someDied = false;
    for (std::size_t i = 0; i < members.size(); ++i) {
        Component& component = *members[i].get();
        if (!component.alive()) {
            someDied = true;
        } else if (component.running_ && component.started_ && !(component.rests_ && isAnimation)) {
            RunHook(component, round.hook, round.name);
        }
    }
    // The dead are erased after the loop, so no index shifts while hooks run.
    if (someDied) std::erase_if(members, [](const auto& component) { return !component; });
}

void World::RunStarts() {
    for (std::size_t i = 0; i < starting_.size(); ++i) {  // a start may activate more
        // A copy, as the hook can make starting_ grow and so move its elements.
        const Ref<Component> component = starting_[i];
        // An inactive component leaves the list unstarted, and RefreshRunning queues it again when
        // it next runs. One switched off and on before its start is listed twice; started_ stops
        // the second entry.
        if (!component || !component->active() || component->started_) continue;
        component->started_ = true;
        RunHook(*component, &Component::OnStart, "OnStart");
    }
    starting_.clear();
}

void World::RunUpdates() {
    RunRound(rounds_[0]);
}
void World::RunAnimations() {
    RunRound(rounds_[1]);
}
void World::RunAfterUpdates() {
    RunRound(rounds_[2]);
}

void World::Quit() {
    // Set before the hooks, so an OnQuit that calls Quit returns at once.
    if (std::exchange(hasQuit_, true)) return;
    for (const auto& component : FindComponents<Component>())
        RunHook(*component.get(), &Component::OnQuit, "OnQuit");
}

// --- activity ---

std::vector<Ref<Component>> World::SwitchActivity(SceneObject& object) {
    // A root counts as active only inside a scene, so switching on a tree outside of all scenes
    // activates nothing.
    const bool above = object.parent_ ? object.parent_->active_ : object.scene_ != nullptr;
    const bool active = object.activeSelf_ && above;
    std::vector<Ref<Component>> changed;
    if (active == object.active_) return changed;
    Touch();
    // Only flags change here; the caller runs the hooks from the returned list. When A is switched
    // on and has the children B, itself on, and C, itself off, then A and B change, while C and
    // all below it are left out.
    object.Walk([&](SceneObject& below) {
        const bool now = active && below.activeSelf_;
        if (now == below.active_) return false;
        below.active_ = now;
        for (const auto& component : below.components_) {
            if (component) changed.push_back(component);
        }
        return true;
    });
    return changed;
}

void World::RefreshActivity(SceneObject& object) {
    const Ref<SceneObject> one(&object);
    RefreshActivity({&one, 1});
}

void World::RefreshActivity(std::span<const Ref<SceneObject>> objects) {
    std::vector<Ref<Component>> activated;
    for (const auto& object : objects) {
        for (auto& component : SwitchActivity(*object)) {
            // Asked anew, since a hook of an earlier component in this loop may have switched the
            // object again.
            if (component->object().active_) {
                activated.push_back(std::move(component));
                continue;
            }
            // Comes before RefreshRunning, so routines end ahead of OnDeactivate. A disabled
            // component gets no such hook, but its routines end too.
            if (component->routines_ > 0) flows_->StopAllOf(*component.get());
            RefreshRunning(*component.get());
        }
    }
    CreateAndActivate(activated);
}

void World::CreateAndActivate(const std::vector<Ref<Component>>& components) {
    // Two passes, so that OnActivate can count on the others of the batch having had their
    // OnCreate. As created_ is set before the hook, a nested call does not create a component
    // twice.
    for (const auto& component : components) {
        if (!component || component->created_) continue;
        component->created_ = true;
        JoinRounds(*component.get());
        RunHook(*component.get(), &Component::OnCreate, "OnCreate");
    }
    for (const auto& component : components) {
        if (component) RefreshRunning(*component.get());
    }
}

// Acts only on a change, so it can be called whenever one of the three conditions may have
// changed. With running_ set before the hook, a nested call sees the new state. OnStart is queued
// only until it has run once; later activations bring OnActivate alone.
void World::RefreshRunning(Component& component) {
    const bool running = component.enabled_ && component.created_ && component.object().active_;
    if (running == component.running_) return;
    component.running_ = running;
    Touch();
    if (running) {
        if (!component.started_) starting_.emplace_back(&component);
        RunHook(component, &Component::OnActivate, "OnActivate");
    } else {
        RunHook(component, &Component::OnDeactivate, "OnDeactivate");
    }
}

// --- the tree ---

void World::Move(const SceneObject& object) {
    // With more moves everything is placed anew. Where nothing is drawn, nobody ever takes them.
    constexpr std::size_t MOST = 200;
    ++moves_;
    // An object whose place nobody has asked for since its last move is still known as moved. Templates are
    // in no scene, and the dead are no longer seen, though their last hooks may move them.
    if (!object.worldValid_ || !object.scene_ || !object.alive()) return;
    // With 200 moves in the list the next one calls Touch instead, as does the move of an inactive
    // object.
    if (object.active_ && moved_.size() < MOST)
        moved_.push_back(&object);
    else
        Touch();
}

void World::MoveTo(SceneObject& object, SceneObject* parent, Scene* scene) {
    Touch();
    // The list that the object leaves may hold the last other Ref to it.
    const Ref<SceneObject> held(&object);
    auto* from = object.parent_  ? &object.parent_->children_
                 : object.scene_ ? &object.scene_->roots_
                                 : nullptr;
    if (from) std::erase_if(*from, [&](const auto& child) { return child.get() == &object; });

    object.parent_ = parent;
    // The parent's scene wins over the given one. Without a parent, scene must not be null.
    if (parent) scene = parent->scene_;
    (parent ? parent->children_ : scene->roots_).push_back(held);
    // The whole tree gets its scene before RefreshActivity, which derives a root's activity from
    // it and runs hooks that may ask for it.
    object.Walk([&](SceneObject& below) {
        below.scene_ = scene;
        return true;
    });
    object.MarkMoved();
    RefreshActivity(object);
    if (parent && !parent->alive()) doomed_.push_back(held);  // a dying parent takes it along
}

// Runs no hook, so a tree is marked dead as a whole before its removal hooks begin. A child that
// is dead already is passed over with all below it.
void World::Kill(SceneObject& tree) {
    Touch();
    std::vector<SceneObject*> open{&tree};
    while (!open.empty()) {
        SceneObject& object = *open.back();
        open.pop_back();
        object.alive_ = false;
        for (const auto& component : object.components_) component.get()->alive_ = false;
        for (const auto& child : object.children_) {
            if (child) open.push_back(child.get());
        }
    }
}

void World::TellDestroyed(Object& object) {
    if (!object.ties_) return;
    // The list is taken out first, so each notice is told once, and one that is added meanwhile
    // does not disturb the loop.
    for (const auto& told : std::exchange(object.ties_->destroyed, {}))
        Guarded("a notice of a destruction", told);
}

void World::Remove(Component& component) {
    // Set first, so a hook that leads back here does nothing. Below, OnDeactivate goes only to a
    // running component and OnRemove only to a created one.
    if (std::exchange(component.removed_, true)) return;
    const Ref<Component> held(&component);
    if (component.routines_ > 0) flows_->StopAllOf(component);
    if (component.running_) {
        component.running_ = false;
        RunHook(component, &Component::OnDeactivate, "OnDeactivate");
    }
    if (component.created_) RunHook(component, &Component::OnRemove, "OnRemove");
}

void World::Remove(SceneObject& tree) {
    if (tree.removed_) return;
    const Ref<SceneObject> held(&tree);
    // Works in stages over lists gathered up front: first the hooks of all components while the
    // tree is still linked, then the notices, and only then are the links cut and the parts
    // buried. A removal hook can therefore still reach its parent and children, though they are
    // marked dead.
    std::vector<Ref<SceneObject>> objects;
    tree.Walk([&](SceneObject& object) {
        // An object that is being removed already, whose hook has made this call, is left alone.
        if (std::exchange(object.removed_, true)) return false;
        object.alive_ = false;  // also what was added to the dead
        for (const auto& component : object.components_) component.get()->alive_ = false;
        objects.emplace_back(&object);
        return true;
    });
    std::vector<Ref<Component>> components;
    for (const auto& object : objects) {
        components.insert(components.end(), object.get()->components_.begin(),
                          object.get()->components_.end());
    }
    for (const auto& component : components) Remove(*component.get());
    for (const auto& component : components) TellDestroyed(*component.get());
    for (const auto& object : objects) TellDestroyed(*object.get());

    // Only the top of the tree has to leave a list that lives on; the lists below it are cleared
    // as a whole.
    auto* siblings = tree.parent_ ? &tree.parent_->children_ : tree.scene_ ? &tree.scene_->roots_ : nullptr;
    if (siblings) std::erase_if(*siblings, [&](const auto& child) { return child.get() == &tree; });
    for (const auto& object : objects) {
        object.get()->children_.clear();
        object.get()->components_.clear();
        object.get()->parent_ = nullptr;
        object.get()->scene_ = nullptr;
        object.get()->active_ = false;
        memory::Bury(*object.get());
    }
    for (const auto& component : components) memory::Bury(*component.get());
}

void World::FinishFrame() {
    for (std::size_t i = 0; i < doomed_.size(); ++i) {  // removal hooks may destroy more
        const Ref<Object> doomed = doomed_[i];
        if (auto* object = dynamic_cast<SceneObject*>(doomed.get())) {
            // Does nothing when the object is gone already, as when a parent and its child were
            // both doomed and the parent came first.
            Remove(*object);
        } else if (auto* component = dynamic_cast<Component*>(doomed.get());
                   component && !component->removed_) {
            // A component that goes alone must also leave its object's list. One that went with
            // its object has removed_ set and does not get here.
            Remove(*component);
            TellDestroyed(*component);
            auto& components = component->object().components_;
            std::erase_if(components, [&](const auto& other) { return other.get() == component; });
            memory::Bury(*component);
        }
    }
    doomed_.clear();
    // A closing scene waits for its last root to go, since objects point to their scene until
    // Remove clears that.
    std::erase_if(scenes_, [](const auto& scene) { return scene->closing_ && scene->roots_.empty(); });
    memory::Sweep();
}

}  // namespace engine
