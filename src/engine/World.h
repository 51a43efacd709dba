// Every scene object of the running game: its scenes, and the hooks of one frame.
#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Clock.h"
#include "engine/FlowLoop.h"
#include "engine/SceneObject.h"
#include "engine/Wait.h"

namespace engine {

// A set of trees that come and go together.
class Scene {
public:
    const std::string& name() const { return name_; }
    const std::vector<Ref<SceneObject>>& roots() const { return roots_; }

private:
    friend class SceneObject;
    friend class World;
    explicit Scene(std::string name) : name_(std::move(name)) {}

    std::string name_;
    std::vector<Ref<SceneObject>> roots_;
    bool closing_ = false;
};

class World {
public:
    explicit World(Clock& clock);
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // The world of the running game. Objects, waits and scenes need one.
    static World& current();
    static bool exists();

    // --- scenes ---
    Scene& AddScene(std::string name);
    void RemoveScene(Scene& scene);                 // destroys what is in it, as `SceneObject::Destroy` does
    Scene* FindScene(std::string_view name) const;  // the first one of that name
    std::vector<Scene*> scenes() const;
    Scene& activeScene() const { return *activeScene_; }
    void SetActiveScene(Scene& scene) { activeScene_ = &scene; }

    // --- making objects ---
    // An object without a parent belongs to the scene of whoever creates it.
    Ref<SceneObject> Create(std::string name, SceneObject* parent = nullptr);

    enum class Placing {
        UiChild,    // the parent's layer, no transform of its own
        KeepLocal,  // the template's own local transform and layer
    };
    // Copies a template or a live object with everything below it.
    Ref<SceneObject> Copy(const SceneObject& source, SceneObject* parent = nullptr,
                          Placing placing = Placing::KeepLocal);

    // A tree to copy from: it is in no scene and none of its hooks run.
    Ref<SceneObject> CreateTemplate(std::string name, SceneObject* parent = nullptr);
    Ref<SceneObject> CopyTemplate(const SceneObject& source, SceneObject* parent = nullptr);

    // A new scene with copies of everything below the template.
    Scene& OpenScene(const SceneObject& source);

    // --- look-ups over all scenes, among active objects ---
    Ref<SceneObject> Find(std::string_view name) const;
    std::vector<Ref<SceneObject>> FindByTag(std::string_view tag) const;
    template <class T>
    Ref<T> FindComponent() const;
    template <class T>
    std::vector<Ref<T>> FindComponents() const;

    // --- a frame, phase by phase ---
    void RunStarts();
    void RunUpdates();
    void RunAnimations();
    void RunAfterUpdates();
    void FinishFrame();  // removal hooks and memory of what was destroyed
    void Quit();         // tells the components of all active objects, once

    FlowLoop& flows() { return *flows_; }
    Clock& clock() { return clock_; }

    // Differs as soon as anything in the tree has been added, removed, moved, switched or reordered.
    std::uint64_t stamp() const { return stamp_ + moves_; }
    // The same, but for moves.
    std::uint64_t shapeStamp() const { return stamp_; }
    void Touch() { ++stamp_; }
    void Move(const SceneObject& object);
    // What has moved since the last call is on or below these; valid as long as `shapeStamp` is the same.
    std::vector<const SceneObject*> TakeMoved() { return std::exchange(moved_, {}); }

    // While the scope lives, what is created without a parent joins the scene of its creator.
    class CreatorScope {
    public:
        explicit CreatorScope(const Object* creator);
        explicit CreatorScope(const Component& creator);
        ~CreatorScope();
        CreatorScope(const CreatorScope&) = delete;
        CreatorScope& operator=(const CreatorScope&) = delete;

    private:
        void Enter(Scene* scene);
        Scene* before_;
    };

private:
    friend class Component;
    friend class SceneObject;

    // A hook that runs each frame: who has it, in order of creation, and who joins before its next round.
    struct Round {
        void (Component::*hook)();
        std::string_view name;
        std::vector<Ref<Component>> members;
        std::vector<Ref<Component>> joining;
    };

    Scene& SceneForNew() const;
    void RunHook(Component& component, void (Component::*hook)(), std::string_view name);
    void RunRound(Round& round);
    void JoinRounds(Component& component);

    // Works out what is active from these objects down, then runs the hooks of the components that this
    // changes.
    void RefreshActivity(std::span<const Ref<SceneObject>> objects);
    void RefreshActivity(SceneObject& object);
    std::vector<Ref<Component>> SwitchActivity(SceneObject& object);
    void CreateAndActivate(const std::vector<Ref<Component>>& components);
    void RefreshRunning(Component& component);

    void MoveTo(SceneObject& object, SceneObject* parent, Scene* scene);
    void Kill(SceneObject& tree);    // alive no more; hooks still to come
    void Remove(SceneObject& tree);  // removal hooks, then out of the tree
    void Remove(Component& component);
    static void TellDestroyed(Object& object);

    Clock& clock_;
    std::unique_ptr<FlowLoop> flows_;
    std::vector<std::unique_ptr<Scene>> scenes_;
    Scene* activeScene_ = nullptr;
    Scene* keptScene_ = nullptr;  // survives scene changes
    Scene* creatorScene_ = nullptr;
    std::vector<Ref<Component>> starting_;
    std::vector<Round> rounds_;  // updates, animations, late updates
    std::vector<Ref<Object>> doomed_;
    std::uint64_t stamp_ = 1;
    std::uint64_t moves_ = 0;
    std::vector<const SceneObject*> moved_;
    bool hasQuit_ = false;
};

template <class T>
Ref<T> World::FindComponent() const {
    for (Scene* scene : scenes()) {
        for (const Ref<SceneObject>& root : std::vector(scene->roots())) {
            if (!root) continue;
            if (auto found = root->GetComponentInChildren<T>()) return found;
        }
    }
    return {};
}

template <class T>
std::vector<Ref<T>> World::FindComponents() const {
    std::vector<Ref<T>> all;
    for (Scene* scene : scenes()) {
        for (const Ref<SceneObject>& root : std::vector(scene->roots())) {
            if (!root) continue;
            const auto found = root->GetComponentsInChildren<T>();
            all.insert(all.end(), found.begin(), found.end());
        }
    }
    return all;
}

}  // namespace engine
