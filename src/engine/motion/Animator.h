// Plays the states of its file: moves what is on and below its object, and tells of what happens on the way.
//
//   coin_->Play("HEADS");
//   co_await coin_->Event("Landed");
//   coin_->OnExit("out").AddOnce({this, &CoinToss::OnGone});
#pragma once

#include "engine/motion/ClipMover.h"
#include "engine/motion/StateBehaviour.h"

namespace engine {

class AnimatorWait;

class Animator : public Component {
public:
    // --- its file; without one nothing ever happens ---
    void SetController(const std::string& address);
    const std::vector<MotionParameter>& parameters() const;
    bool HasParameter(std::string_view name) const { return controller_ && controller_->FindParameter(name); }
    // In seconds, 0 for an unknown clip. Animators of templates tell it, too.
    double ClipLength(std::string_view clip) const;

    // --- parameters; unknown names are ignored ---
    // A trigger stays set until a change of state uses it. Setting a bool to true fires a trigger, and a
    // trigger sets a bool.
    void SetTrigger(std::string_view name) { SetNumber(name, 1); }
    void ResetTrigger(std::string_view name) { SetNumber(name, 0); }
    void SetBool(std::string_view name, bool value) { SetNumber(name, value ? 1 : 0); }
    void SetInt(std::string_view name, std::int32_t value) { SetNumber(name, value); }
    void SetFloat(std::string_view name, double value) { SetNumber(name, value); }
    double Number(std::string_view name) const;

    // --- states ---
    // Begins a state anew, from a normalised time, at a speed that holds until the state is left. `state`
    // gives it at once; its notices come at the animator's next step. False for an unknown state.
    bool Play(std::string_view state, std::int32_t layer = 0, double time = 0, double speed = 1);

    const std::string& state(std::int32_t layer = 0) const;
    bool IsIn(std::string_view state, std::int32_t layer = 0) const { return this->state(layer) == state; }
    // 0 at the beginning and 1 at the end; counts on from there, in loops too. A state without length is at 1
    // at once.
    double normalizedTime(std::int32_t layer = 0) const;
    // How many seconds the present state takes, or one pass of a loop.
    double length(std::int32_t layer = 0) const;

    double speed() const { return speed_; }
    void SetSpeed(double speed) { speed_ = static_cast<float>(std::max(speed, 0.0)); }

    // Whether it goes on where it stood when its object is switched on again, instead of starting over.
    void SetKeepsPlace(bool keeps) { keepsPlace_ = keeps; }

    // --- notices ---
    CallbackList<>& OnEnter(std::string_view state) { return entered_[state]; }
    CallbackList<>& OnExit(std::string_view state) { return left_[state]; }
    // `text` is that of an event in a clip.
    CallbackList<>& OnEvent(std::string_view text) { return events_[text]; }

    // --- waits ---
    // The result is false when nothing is left to wait for: the animator has died or starts over, or knows no
    // such event or state.
    AnimatorWait Event(std::string text);
    // Until the state has been left or stands at its end. A state that has not begun yet is waited for.
    AnimatorWait StateEnd(std::string state);

    // --- behaviours of its states, in the order of its file ---
    template <class T>
    Ref<T> Behaviour() {
        const auto all = Behaviours<T>();
        return all.empty() ? Ref<T>() : all.front();
    }
    template <class T>
    std::vector<Ref<T>> Behaviours();

protected:
    void OnCreate() override { Begin(); }
    void OnActivate() override;
    void OnDeactivate() override;
    void AnimationUpdate() override;

private:
    friend class AnimatorWait;

    // Callbacks by name.
    class Notices {
    public:
        Notices() { memory::Tell(this, KIND); }
        CallbackList<>& operator[](std::string_view name);
        void Run(std::string_view name);

    private:
        static const PartKind KIND;
        std::map<std::string, CallbackList<>, std::less<>> lists_;
    };

    // Where one layer of the file stands.
    struct Place {
        std::size_t state = 0;
        std::int64_t visit = 0;    // differs for each time a state begins
        std::int64_t begunIn = 0;  // the frame; time counts from the next one on
        std::int32_t awaited = 0;  // frames for its pictures
        double seconds = 0;        // of its clip
        double before = 0;         // the same a step ago
        double toldTo = 0;         // events up to here have been told
        std::optional<double> shown;
        double speed = 1;
        bool begun = false;  // the state's beginning has been told
        bool ended = false;
        std::optional<std::size_t> told;  // the state whose beginning has been told, and its end not yet
        ClipMover mover;
    };
    friend void VisitObjects(Place& place, const ObjectVisitor& visitor) {
        VisitObjects(place.mover, visitor);
    }

    // What a flow waits for.
    struct Awaited {
        bool isEvent;
        std::string name;
        bool came = false;
        bool inVain = false;
    };

    void SetNumber(std::string_view name, double value);

    void Begin();
    void StartOver();
    const Place* PlaceAt(std::int32_t layer) const;
    const MotionState& StateAt(std::size_t layer) const;
    // False once a notice has destroyed the animator, switched it off, or played another state.
    bool Stands(std::size_t layer, std::int64_t visit) const;

    void Enter(std::size_t layer, std::size_t state, double seconds, double speed);
    void Step(std::size_t layer, double seconds);
    bool AwaitsPictures(std::size_t layer);
    bool IsStill(std::size_t layer) const;
    bool LeaveIfDue(std::size_t layer);
    std::optional<double> SecondsBeyond(const MotionTransition& transition, std::size_t layer) const;
    bool Holds(const MotionCondition& condition) const;
    bool UsesTrigger(const MotionTransition& transition) const;

    void TellChange(std::size_t layer);
    bool TellEvents(std::size_t layer);
    void TellState(std::size_t layer, std::size_t state, bool entering);
    void Call(const TextNode& operation, bool needed);

    void Pose(std::size_t layer);
    void MakeBehaviours();
    void Await(const std::shared_ptr<Awaited>& awaited);
    void Answer(bool isEvent, std::string_view name);

    std::shared_ptr<const AnimatorFile> controller_;
    float speed_ = 1;
    bool keepsPlace_ = false;

    std::vector<double> numbers_;        // of the parameters
    Traced<std::vector<Place>> places_;  // one for each layer of the file; none before it begins
    std::int64_t visits_ = 0;
    Notices entered_, left_, events_;
    std::vector<std::weak_ptr<Awaited>> awaited_;
    RefList<StateBehaviour> behaviours_;
    std::vector<std::pair<std::size_t, std::size_t>> behaviourStates_;  // layer and state of each
    bool madeBehaviours_ = false;

    TEMPLATE_FIELDS(Animator, controller_, speed_, keepsPlace_)
};

class AnimatorWait : public WaitBase<AnimatorWait> {
public:
    AnimatorWait(Animator& animator, bool isEvent, std::string name)
        : animator_(&animator), awaited_(new Animator::Awaited{isEvent, std::move(name)}) {}
    void Begin() { animator_->Await(awaited_); }
    bool Holds() const { return awaited_->came || awaited_->inVain || !animator_; }
    bool await_resume() const {
        WaitBase::await_resume();
        return awaited_->came;
    }

private:
    Ref<Animator> animator_;
    std::shared_ptr<Animator::Awaited> awaited_;
};

template <class T>
std::vector<Ref<T>> Animator::Behaviours() {
    MakeBehaviours();
    std::vector<Ref<T>> found;
    for (const auto& behaviour : behaviours_) {
        if (T* one = dynamic_cast<T*>(behaviour.get())) found.emplace_back(one);
    }
    return found;
}

}  // namespace engine
