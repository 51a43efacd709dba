/*
 * Plays one state for each layer of a loaded file and turns the time that passes into poses,
 * transitions and notices. AnimationUpdate runs Step layer by layer: it advances the time, poses,
 * tells the events passed and then looks for a due transition, whose target is posed and told in
 * the same step. Enter begins a state and gives its place a new visit number. Notices may destroy
 * the animator, replace its file or play another state, so the steps compare that number through
 * Stands before they go on.
 */
#include "engine/motion/Animator.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"

namespace engine {

template <>
struct ValueReader<std::shared_ptr<const AnimatorFile>> {
    // A missing or faulty file leaves the animator without motion; the template is read all the same.
    static void Read(FieldReader& reader, std::shared_ptr<const AnimatorFile>& value) {
        try {
            value = AnimatorFile::Load(reader.Scalar(), reader.file);
        } catch (const TextError& error) {
            LogError(fmt::format("{}:{}: {}", reader.file, reader.value.line, error.what()));
        }
    }
};

REGISTER_COMPONENT(StateBehaviour)
REGISTER_COMPONENT(Animator)

namespace {

// Sums of frames may fall short of a length by this much.
constexpr double ROUNDING = 1e-9;

}  // namespace

// --- its file ---

void Animator::SetController(const std::string& address) {
    // Everything that belongs to the old file goes before the new one is loaded. If loading fails,
    // the controller stays null and the animator stands without motion.
    controller_ = nullptr;
    // The list is taken out of the member first, so the loop runs over one that nothing called by
    // Destroy can change.
    for (const auto& behaviour : std::exchange(behaviours_, {})) behaviour->Destroy();
    behaviourStates_.clear();
    madeBehaviours_ = false;
    StartOver();
    numbers_.clear();
    try {
        controller_ = AnimatorFile::Load(address);
    } catch (const TextError& error) {
        LogError(error.what());
    }
    if (active()) OnActivate();
}

const std::vector<MotionParameter>& Animator::parameters() const {
    static const std::vector<MotionParameter> none;
    return controller_ ? controller_->parameters() : none;
}

double Animator::ClipLength(std::string_view clip) const {
    const MotionClip* found = controller_ ? controller_->FindClip(clip) : nullptr;
    return found ? found->length : 0;
}

// --- parameters ---

void Animator::SetNumber(std::string_view name, double value) {
    const auto parameter = controller_ ? controller_->FindParameter(name) : std::nullopt;
    if (!parameter) return;
    rests_ = false;
    // A parameter may be set before Begin has sized the list. Begin resizes to the same length, so
    // the value set here survives.
    numbers_.resize(controller_->parameters().size());
    numbers_[*parameter] = value;
}

double Animator::Number(std::string_view name) const {
    const auto parameter = controller_ ? controller_->FindParameter(name) : std::nullopt;
    // A known parameter that has not been given a place in the list yet reads as 0, like an
    // unknown one.
    return parameter && *parameter < numbers_.size() ? numbers_[*parameter] : 0;
}

bool Animator::Holds(const MotionCondition& condition) const {
    using Is = MotionCondition::Is;
    const double number = condition.parameter < numbers_.size() ? numbers_[condition.parameter] : 0;
    switch (condition.is) {
        case Is::Less:
            return number < condition.value;
        case Is::AtMost:
            return number <= condition.value;
        case Is::Equal:
            return number == condition.value;
        case Is::Not:
            return number != condition.value;
        case Is::AtLeast:
            return number >= condition.value;
        default:
            return number > condition.value;
    }
}

// --- where it stands ---

void Animator::Begin() {
    // Places exist from here until StartOver, so repeated calls do nothing. That lets OnCreate,
    // OnActivate, Play and PlaceAt call it in whatever order they come.
    if (!controller_ || !places_.empty()) return;
    numbers_.resize(controller_->parameters().size());
    places_.resize(controller_->layers().size());
    // Each layer begins in the first state of its list, at time 0 and normal speed.
    for (std::size_t layer = 0; layer < places_.size(); ++layer) Enter(layer, 0, 0, 1);
    MakeBehaviours();
}

// Empties the places, so that the next Begin enters the first states again. Parameters go back to
// 0, and flows still waiting are released with a false result.
void Animator::StartOver() {
    places_.clear();
    std::ranges::fill(numbers_, 0);
    for (const auto& awaited : std::exchange(awaited_, {})) {
        if (const auto one = awaited.lock()) one->inVain = true;
    }
}

const Animator::Place* Animator::PlaceAt(std::int32_t layer) const {
    if (object().active()) const_cast<Animator*>(this)->Begin();  // `OnCreate` may still be to come
    // A negative layer turns into a huge index here and fails the range check below.
    const auto index = static_cast<std::size_t>(layer);
    return index < places_.size() ? &places_[index] : nullptr;
}

// Needs a controller and a layer that has a place; nothing is checked here. PlaceAt is the checked
// way in.
const MotionState& Animator::StateAt(std::size_t layer) const {
    return controller_->layers()[layer].states[places_[layer].state];
}

bool Animator::Stands(std::size_t layer, std::int64_t visit) const {
    // Visit numbers come from a counter that StartOver leaves alone, so even the same state begun
    // anew, or a place made anew, does not match an old number.
    return active() && layer < places_.size() && places_[layer].visit == visit;
}

const std::string& Animator::state(std::int32_t layer) const {
    static const std::string none;
    return PlaceAt(layer) ? StateAt(static_cast<std::size_t>(layer)).name : none;
}

double Animator::normalizedTime(std::int32_t layer) const {
    const Place* place = PlaceAt(layer);
    if (!place) return 0;
    const double length = StateAt(static_cast<std::size_t>(layer)).length();
    // The seconds are not wrapped in a loop: 3 seconds into a loop of 2 give 1.5.
    return length > 0 ? place->seconds / length : 1;
}

double Animator::length(std::int32_t layer) const {
    const Place* place = PlaceAt(layer);
    if (!place) return 0;
    const MotionState& state = StateAt(static_cast<std::size_t>(layer));
    const double speed = speed_ * place->speed * state.speed;
    // A state of 4 seconds at a total speed of 2 takes 2 seconds. At speed 0 it would take
    // forever, so the unscaled length is given instead.
    return speed > 0 ? state.length() / speed : state.length();
}

bool Animator::Play(std::string_view state, std::int32_t layer, double time, double speed) {
    if (!controller_ || !alive()) return false;
    const auto index = static_cast<std::size_t>(layer);
    const auto found =
        index < controller_->layers().size() ? controller_->layers()[index].Find(state) : std::nullopt;
    if (!found) {
        LogWarning(fmt::format("{} has no state {}", controller_->file(), state));
        return false;
    }
    // The places must exist before one is entered. On a fresh animator this enters the first
    // states, and the next line replaces the one of this layer.
    Begin();
    // Normalised time becomes seconds of the state: 0.5 in a state of 4 seconds begins at 2. A
    // negative speed counts as 0.
    Enter(index, *found, time * controller_->layers()[index].states[*found].length(), std::max(speed, 0.0));
    if (active()) Pose(index);
    return true;
}

void Animator::Enter(std::size_t layer, std::size_t state, double seconds, double speed) {
    rests_ = false;
    Place& place = places_[layer];
    // Leaving a state answers those who wait for its end, unless reaching the end has done so
    // already. A visit of 0 marks a fresh place that has no state to leave.
    if (place.visit > 0 && !place.ended) Answer(false, StateAt(layer).name);
    // Outlives the reset below, because the exit of this state is still to be told. If A was told
    // and B and then C are played before the next step, the notices are the exit of A and the
    // entry of C; B gets none.
    const auto told = place.told;
    place = {};
    place.state = state;
    place.visit = ++visits_;
    place.begunIn = CurrentFrameTime().frame;
    // With all three equal, events before the starting point count as told, and no moment of a
    // loop counts as passed.
    place.seconds = place.before = place.toldTo = seconds;
    place.speed = speed;
    place.told = told;
}

// --- its steps ---

void Animator::OnActivate() {
    if (!controller_) return;
    Begin();
    // Whatever is drawn before the first step shows the first pose already.
    for (std::size_t layer = 0; layer < places_.size(); ++layer) {
        // A state that has not been told yet may have been entered long before the activation; its
        // time counts from the frame after this one.
        if (!places_[layer].begun) places_[layer].begunIn = CurrentFrameTime().frame;
        Pose(layer);
    }
}

void Animator::OnDeactivate() {
    // Switching off just the component keeps the places. They go when the object itself is
    // inactive, unless the place is to be kept.
    if (!object().active() && !keepsPlace_) StartOver();
}

void Animator::AnimationUpdate() {
    if (!controller_) return;
    rests_ = true;  // until a parameter is set or a state played, in here or later
    const Clock& clock = World::current().clock();
    const double delta = object().usesRealTime() ? clock.unscaledDeltaTime() : clock.deltaTime();
    // Holding the old file keeps it alive during the steps, and the comparison ends the loop when
    // a notice has set another one. The size is read anew each time because the places may be
    // gone.
    const auto held = controller_;
    for (std::size_t layer = 0; layer < places_.size() && active() && controller_ == held; ++layer) {
        Step(layer, delta * std::max(speed_, 0.F));
    }
    // Anything that cleared the flag during the steps wins. Otherwise it stays true if there are
    // places and every layer is still.
    rests_ = rests_ && !places_.empty();
    for (std::size_t layer = 0; rests_ && layer < places_.size(); ++layer) rests_ = IsStill(layer);
}

// Whether all further steps would be like the last one. Most animators are those of buttons that nobody
// touches.
bool Animator::IsStill(std::size_t layer) const {
    const MotionState& state = StateAt(layer);
    const Place& place = places_[layer];
    const bool isShown = !state.clip || state.clip->tracks.empty() || place.shown;
    // A behaviour on the present state expects its OnStateUpdate at each step, so such a layer
    // does not rest.
    const bool isWatched = std::ranges::count(behaviourStates_, std::pair(layer, place.state)) > 0;
    return place.begun && state.length() == 0 && isShown && !isWatched;
}

// Where somebody looks, other threads draw what is new. What comes whole waits for them in its first pose,
// though not for long.
bool Animator::AwaitsPictures(std::size_t layer) {
    constexpr std::int32_t PATIENCE = 6;  // frames
    Place& place = places_[layer];
    // The counter comes last, so it grows just in frames that really wait. Values 0 to 5 wait; at
    // 6 the state goes on even if the screen is not complete.
    return StateAt(layer).whole && place.seconds == 0 && !Screen::isComplete() && place.awaited++ < PATIENCE;
}

// Whatever is told in here may destroy the animator or play another state; then that state's turn is the next
// step.
void Animator::Step(std::size_t layer, double seconds) {
    Place& place = places_[layer];
    const std::int64_t visit = place.visit;
    place.before = place.seconds;
    // In the frame in which a state was entered no time is added, so it shows its starting pose
    // first.
    if (place.begunIn != CurrentFrameTime().frame && !AwaitsPictures(layer))
        place.seconds += seconds * place.speed * StateAt(layer).speed;

    Pose(layer);
    if (!Stands(layer, visit)) return;
    // A state's first step tells its beginning and its first events. Ways out of it are looked for
    // from the next step on.
    if (!places_[layer].begun) return TellChange(layer);
    if (!TellEvents(layer)) return;
    for (std::size_t i = 0; i < behaviours_.size(); ++i) {
        if (behaviourStates_[i] != std::pair(layer, places_[layer].state)) continue;
        Guarded("the animator", object().name(), [&] { behaviours_[i]->OnStateUpdate(*this); });
        if (!Stands(layer, visit)) return;
    }
    if (!LeaveIfDue(layer)) return;
    // The transition has given the place a new visit. The pose may run foreign code too, so the
    // new number is checked before the change is told.
    const std::int64_t next = places_[layer].visit;
    Pose(layer);
    if (Stands(layer, next)) TellChange(layer);
}

bool Animator::LeaveIfDue(std::size_t layer) {
    const MotionLayer& states = controller_->layers()[layer];
    const std::size_t state = places_[layer].state;
    // Takes the transition if it is due. Callers stop at the first success, so transitions from
    // anywhere go before the state's own, and within a list the earlier one wins.
    const auto leave = [&](const MotionTransition& transition) {
        const auto beyond = SecondsBeyond(transition, layer);
        if (!beyond) return false;
        for (const auto& condition : transition.conditions) {
            // The change uses the trigger up; left set, it could fire the next transition as well.
            if (parameters()[condition.parameter].kind == MotionParameter::Kind::Trigger)
                numbers_[condition.parameter] = 0;
        }
        // The time past the due moment is carried over. If 0.05 seconds were left and the new
        // state has speed 2, it begins at 0.1 of its clip. A speed given to Play ends here.
        Enter(layer, transition.to, *beyond * states.states[transition.to].speed, 1);
        places_[layer].toldTo = 0;  // the events since its beginning are still to be told
        return true;
    };
    for (const auto& transition : states.fromAnywhere) {
        // Without a trigger, a transition into the present state would restart it at each step for
        // as long as its conditions hold.
        if ((transition.to != state || UsesTrigger(transition)) && leave(transition)) return true;
    }
    return std::ranges::any_of(states.states[state].transitions, leave);
}

bool Animator::UsesTrigger(const MotionTransition& transition) const {
    return std::ranges::any_of(transition.conditions, [&](const MotionCondition& condition) {
        return parameters()[condition.parameter].kind == MotionParameter::Kind::Trigger;
    });
}

// How long ago the transition was due; none when it is not.
std::optional<double> Animator::SecondsBeyond(const MotionTransition& transition, std::size_t layer) const {
    if (!std::ranges::all_of(transition.conditions, [&](const auto& condition) { return Holds(condition); }))
        return {};
    const Place& place = places_[layer];
    const MotionState& state = StateAt(layer);
    const double length = state.length();
    // No moment is set, or the state has no length to measure it by: the transition is due now,
    // with no time to carry over.
    if (!transition.at || length == 0) return 0;

    double due = *transition.at * length;
    if (state.loop) {  // each pass has such a moment
        // Due when a moment lies between the last step and this one. With length 2 and the moment
        // at 0.5, due is 1; going from 2.9 to 3.1 raises the passes from 0 to 1, so due becomes 3
        // and 0.1 is left over. A moment passed while the conditions failed does not count later.
        const double passes = std::floor((place.seconds - due + ROUNDING) / length);
        if (passes <= std::floor((place.before - due + ROUNDING) / length)) return {};
        due += passes * length;
    }
    if (place.seconds < due - ROUNDING) return {};
    const double speed = place.speed * state.speed;
    // Turns clip seconds back into playing time, which the new state scales by its own speed. The
    // maximum absorbs a moment reached within the rounding; speed 0 must not divide.
    return speed > 0 ? std::max(place.seconds - due, 0.0) / speed : 0;
}

// --- notices ---

const PartKind Animator::Notices::KIND{nullptr,
                                       [](void* part) { static_cast<Notices*>(part)->lists_.clear(); }, true};

// Makes an empty list for a new name, which Run does not. References into a std::map stay valid
// when others are added, so a returned list can be kept while more names come.
CallbackList<>& Animator::Notices::operator[](std::string_view name) {
    const auto entry = lists_.find(name);
    return entry != lists_.end() ? entry->second : lists_[std::string(name)];
}

void Animator::Notices::Run(std::string_view name) {
    const auto entry = lists_.find(name);
    if (entry != lists_.end()) entry->second.Run();
}

void Animator::TellChange(std::size_t layer) {
    const std::int64_t visit = places_[layer].visit;
    // Cleared before anybody is told, so that a notice which plays another state does not bring
    // the same exit again.
    if (const auto told = std::exchange(places_[layer].told, std::nullopt)) {
        TellState(layer, *told, false);
        if (!Stands(layer, visit)) return;
    }
    places_[layer].begun = true;
    rests_ = false;  // the next step looks for a way on
    // Set before the entry is told: if a notice plays another state at once, Enter carries this on
    // and the exit still follows.
    places_[layer].told = places_[layer].state;
    TellState(layer, places_[layer].state, true);
    if (Stands(layer, visit)) TellEvents(layer);
}

// Everybody hears of it, even if one of them ends the animator.
void Animator::TellState(std::size_t layer, std::size_t state, bool entering) {
    // Keeps the state and its texts alive for the whole round, even if one of those told sets
    // another file.
    const auto held = controller_;
    const MotionState& told = held->layers()[layer].states[state];
    for (std::size_t i = 0; i < behaviours_.size(); ++i) {
        if (behaviourStates_[i] != std::pair(layer, state)) continue;
        // A reference of its own, because the list may be emptied during the call.
        const auto behaviour = behaviours_[i];
        Guarded("the animator", object().name(),
                [&] { entering ? behaviour->OnStateEnter(*this) : behaviour->OnStateExit(*this); });
    }
    (entering ? entered_ : left_).Run(told.name);
    for (const TextNode& operation : entering ? told.enter : told.exit) Call(operation, true);
}

bool Animator::TellEvents(std::size_t layer) {
    Place& place = places_[layer];
    const std::int64_t visit = place.visit;
    const auto held = controller_;
    const MotionState& state = StateAt(layer);
    const double length = state.length();
    const double to = place.seconds + ROUNDING;
    // The window runs from the last end up to, but not including, the new one, so neighbouring
    // steps neither repeat nor miss an event. It is moved on before anything is told.
    double from = std::exchange(place.toldTo, to);
    if (state.clip && !state.clip->events.empty()) {
        const bool loops = state.loop && length > 0;
        // With length 1, a window from 0.5 to 3.7 shrinks to begin at 2.7.
        if (loops) from = std::max(from, to - length);  // a long frame tells each event once
        const double lastPass = loops ? std::floor(to / length) : 0;
        // Begins one pass early for events at the very end of the clip. With length 2 and a window
        // from 4, the event at 2 belongs to pass 1, since 2 + 2 is 4, though 4 / 2 points to pass
        // 2.
        for (double pass = loops ? std::max(std::floor(from / length) - 1, 0.0) : 0; pass <= lastPass;
             ++pass) {
            for (const MotionEvent& event : state.clip->events) {
                const double time = event.time + pass * length;
                if (time < from || time >= to) continue;
                const std::string& text = event.text.text;
                // A text with a space or a dot is bound as an operation; a plain word is merely
                // looked up. Callbacks and waits get the full text in both cases.
                Call(event.text, text.find_first_of(" .") != std::string::npos);
                events_.Run(text);
                Answer(true, text);
                if (!Stands(layer, visit)) return false;
            }
        }
    }
    // Once for each visit. A state without length ends in its first step, while a loop answers
    // such waits when it is left.
    if (!state.loop && !places_[layer].ended && to >= length) {
        places_[layer].ended = true;
        Answer(false, state.name);
    }
    return true;
}

void Animator::Call(const TextNode& operation, bool needed) {
    // A copy, since an earlier notice may have left the animator without a file and the operation
    // itself may replace it.
    const std::string file = controller_ ? controller_->file() : "";
    Guarded("the animator", object().name(), [&] {
        const FieldReader reader(operation, file, object(), object().top());
        (needed ? reader.BindOperation(operation.text) : reader.FindOperation(operation.text))();
    });
}

// --- waits ---

AnimatorWait Animator::Event(std::string text) {
    return {*this, true, std::move(text)};
}
AnimatorWait Animator::StateEnd(std::string state) {
    return {*this, false, std::move(state)};
}

void Animator::Await(const std::shared_ptr<Awaited>& awaited) {
    const auto hasState = [&](const MotionLayer& layer) { return layer.Find(awaited->name).has_value(); };
    // What the file does not contain can't come, so the wait ends at once instead of hanging.
    if (!controller_ || !(awaited->isEvent ? controller_->HasEvent(awaited->name)
                                           : std::ranges::any_of(controller_->layers(), hasState))) {
        LogWarning(fmt::format("the animator of {} will never come to {}", object().name(), awaited->name));
        awaited->inVain = true;
        return;
    }
    for (std::size_t layer = 0; !awaited->isEvent && layer < places_.size(); ++layer) {
        // A state that already stands at its end counts as come. Events are not remembered: one
        // told before the wait began does not count.
        if (places_[layer].ended && StateAt(layer).name == awaited->name) awaited->came = true;
    }
    // The animator holds waits weakly, so those of abandoned flows are swept out whenever a new
    // one arrives.
    std::erase_if(awaited_, [](const auto& one) { return one.expired(); });
    awaited_.push_back(awaited);
}

// Sets flags and resumes nobody; the wait reads them in Holds.
void Animator::Answer(bool isEvent, std::string_view name) {
    for (const auto& awaited : awaited_) {
        const auto one = awaited.lock();
        if (one && one->isEvent == isEvent && one->name == name) one->came = true;
    }
}

// --- poses and behaviours ---

void Animator::Pose(std::size_t layer) {
    Place& place = places_[layer];
    const MotionState& state = StateAt(layer);
    const auto clip = state.clip;
    if (!clip || clip->tracks.empty()) return;
    const bool loops = state.loop && clip->length > 0;
    // At 5 seconds, a clip of 2 shows 1 in a loop and otherwise stays at its last pose, 2.
    const double time =
        loops ? std::fmod(place.seconds, clip->length) : std::min(place.seconds, clip->length);
    if (time == place.shown) return;

    // A curve can switch the animator's own object off; then its places are gone.
    const std::int64_t visit = place.visit;
    // Moved out of the place so that it survives if the places vanish during Show. It goes back
    // only if the same visit still stands.
    ClipMover mover = std::move(place.mover);
    const bool complete = mover.Show(*clip, time, object(), place.begun);
    if (layer >= places_.size() || places_[layer].visit != visit) return;
    places_[layer].mover = std::move(mover);
    // An incomplete pose is not recorded, so the next call shows it again even at the same time.
    if (complete) places_[layer].shown = time;
}

void Animator::MakeBehaviours() {
    // The flag is set before the work, so a nested call returns at once. Without a file it stays
    // unset, and a later call can still make them.
    if (!controller_ || std::exchange(madeBehaviours_, true)) return;
    const auto held = controller_;
    for (std::size_t layer = 0; layer < held->layers().size(); ++layer) {
        const auto& states = held->layers()[layer].states;
        for (std::size_t state = 0; state < states.size(); ++state) {
            for (const TextField& text : states[state].behaviours) {
                const auto behaviour = Cast<StateBehaviour>(object().AddComponent(text.name));
                if (!behaviour) continue;
                behaviour->LeaveOutOfCopies();
                FieldReader(text.value, held->file(), object(), object().top())
                    .Fill(*behaviour, [](const Error& error) { LogError(error.what()); });
                // Both lists grow together, as the same index must give a behaviour and its layer
                // and state. It is filled before it is listed, so no notice reaches it half read.
                behaviours_.push_back(behaviour);
                behaviourStates_.emplace_back(layer, state);
            }
        }
    }
}

}  // namespace engine
