/*
 * Turns the text tree of an animator's file into parameters, layers of states and clips, and stops
 * at the first fault it meets. Load finds the path, hands out the copy still in use if there is
 * one, and otherwise runs a Reader over the tree. The Reader turns names into indices and shared
 * clips as it goes, so parameters come before conditions, clips before the states that play them,
 * and a layer's state names before its transitions. KeyAt and ValueAt later rely on what the
 * Reader has checked, such as a track having at least one key.
 */
#include "engine/motion/AnimatorFile.h"

#include "engine/FieldReader.h"
#include "engine/Templates.h"
#include "engine/device/ResourcePath.h"

namespace engine {
namespace {

constexpr std::string_view END = "end";  // the one state that a file need not describe

}  // namespace

// --- curves ---

std::size_t MotionTrack::KeyAt(double time) const {
    // Walks back from the last key to the latest one that has begun, and stops at key 0 for a time
    // before them all. With keys at 0, 1 and 2, a time of 1.5 gives key 1. Of several keys at the
    // same time the last one wins. There must be a key, or size() - 1 wraps round; ReadKeys sees
    // to that.
    std::size_t key = keys.size() - 1;
    while (key > 0 && time < keys[key].time) --key;
    return key;
}

Vec4 MotionTrack::ValueAt(double time, bool asColor) const {
    const auto valueOf = [&](const Key& key) {
        return asColor && key.color ? Vec4(key.color->r, key.color->g, key.color->b, key.color->a)
                                    : key.value;
    };
    const std::size_t key = KeyAt(time);
    const Vec4 value = valueOf(keys[key]);
    // The value is held after the last key, before the first one and exactly on a key.
    if (key + 1 == keys.size() || time <= keys[key].time) return value;
    // The next key lies strictly later, or KeyAt would have chosen it, so the divisor is above 0.
    // Between keys at 1 and 2, a time of 1.25 gives a share of 0.25, which the curve then bends.
    const double share = (time - keys[key].time) / (keys[key + 1].time - keys[key].time);
    return glm::mix(value, valueOf(keys[key + 1]), ease.At(static_cast<float>(share)));
}

// Gives the index of the first state with this name. Transitions keep that index, so the states
// must hold their order once it has been handed out.
std::optional<std::size_t> MotionLayer::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &MotionState::name);
    return found == states.end() ? std::nullopt
                                 : std::optional(static_cast<std::size_t>(found - states.begin()));
}

// --- reading ---

class AnimatorFile::Reader {
public:
    // A FieldReader works on behalf of an object, and a file being read has none yet, so an object
    // made for the purpose takes both places. The animator's file_ must be set before this, as it
    // is passed on here.
    Reader(AnimatorFile& animator, const TextNode& text)
        : animator_(animator),
          nowhere_(World::current().CreateTemplate("")),
          top_(text, animator.file_, *nowhere_, *nowhere_) {}

    void Read() {
        if (top_.value.kind != TextNode::Kind::Map) top_.Fail("an animator's file is a map");
        // Conditions look up parameters by name and states look up clips, so both are read before
        // any layer.
        if (const TextNode* parameters = top_.value.Find("parameters")) ReadParameters(top_.At(*parameters));
        if (const TextNode* clips = top_.value.Find("clips")) {
            for (const TextField& clip : clips->fields) AddClip(top_.At(clip.value), clip.name);
        }
        // A misspelt part at the top is a fault, not something to pass over in silence.
        for (const TextField& field : top_.value.fields) {
            const bool known = field.name == "parameters" || field.name == "clips" ||
                               field.name == "layers" || field.name == "states" || field.name == "on";
            if (!known) top_.At(field.value).Fail("no such part of an animator: " + field.name);
        }
        // The top of the file is itself layer 0, so it needs states of its own even when `layers`
        // adds more.
        ReadLayer(top_);
        if (const TextNode* layers = top_.value.Find("layers")) {
            for (const TextNode& layer : layers->items) ReadLayer(top_.At(layer));
        }
    }

private:
    void ReadParameters(const FieldReader& reader) {
        using Kind = MotionParameter::Kind;
        static const std::map<std::string, Kind> KINDS{
            {"trigger", Kind::Trigger}, {"bool", Kind::Bool}, {"int", Kind::Int}, {"float", Kind::Float}};
        // Names are grouped by kind, as in { bool: [out], int: [level] }. The order in which they
        // are pushed gives the index that conditions store.
        for (const TextField& field : reader.value.fields) {
            const auto kind = KINDS.find(field.name);
            if (kind == KINDS.end())
                reader.At(field.value).Fail("a parameter is a trigger, bool, int or float");
            for (const TextNode& name : field.value.items) {
                animator_.parameters_.push_back({reader.At(name).Scalar(), kind->second});
            }
        }
    }

    // --- states ---

    void ReadLayer(const FieldReader& reader) {
        const TextNode* states = reader.value.Find("states");
        if (!states || states->fields.empty()) reader.Fail("there are no states");
        MotionLayer& layer = animator_.layers_.emplace_back();
        // All states get their names before any is read, so that a transition can lead to a state
        // further down, or back to its own.
        for (const TextField& state : states->fields) layer.states.emplace_back().name = state.name;
        // Added behind the described states, so that index i still means the same state in the
        // file and in the layer. With idle and open in the file, end becomes state 2. A file that
        // describes it itself keeps its own.
        if (!layer.Find(END)) layer.states.emplace_back().name = END;
        // ReadState holds a reference into layer.states, which therefore must not grow during this
        // loop.
        for (std::size_t i = 0; i < states->fields.size(); ++i) {
            ReadState(reader.At(states->fields[i].value), layer, layer.states[i]);
        }
        // These targets are looked up in this layer too, so they need its names but not the
        // contents of its states.
        if (const TextNode* on = reader.value.Find("on"))
            layer.fromAnywhere = ReadTransitions(reader.At(*on), layer);
    }

    void ReadState(const FieldReader& reader, const MotionLayer& layer, MotionState& state) {
        // Kept aside until all fields are read, because its place among the transitions must not
        // depend on where it stands in the file.
        std::optional<MotionTransition> then;
        for (const TextField& field : reader.value.fields) {
            const FieldReader part = reader.At(field.value);
            if (field.name == "clip") {
                state.clip = ReadClip(part, state.name);
            } else if (field.name == "then") {
                // Without an `at` of its own, it waits for normalised time 1, the end of the clip.
                then = ReadTarget(part, layer, 1);
            } else if (field.name == "on") {
                state.transitions = ReadTransitions(part, layer);
            } else if (field.name == "enter") {
                state.enter = ReadOperations(part);
            } else if (field.name == "exit") {
                state.exit = ReadOperations(part);
            } else if (field.name == "speed") {
                state.speed = part.Number();
                if (state.speed < 0) part.Fail("a speed is not below 0");
            } else if (field.name == "loop") {
                state.loop = part.Flag();
            } else if (field.name == "whole") {
                state.whole = part.Flag();
            } else if (field.name == "behaviours") {
                for (const TextNode& behaviour : field.value.items)
                    state.behaviours.push_back(ReadBehaviour(part.At(behaviour)));
            } else {
                part.Fail("no such part of a state: " + field.name);
            }
        }
        // Goes last, since the first transition that may happen is taken: those with conditions
        // from `on` have precedence over simply moving on.
        if (then) state.transitions.push_back(*then);
    }

    // A name, or a name with its fields, as components are written.
    static TextField ReadBehaviour(const FieldReader& reader) {
        // The bare form becomes a field with an empty value, so both forms leave here in the same
        // shape and the loop over fields has nothing to do for the bare one.
        const bool bare = reader.value.kind == TextNode::Kind::Scalar;
        if (!bare && reader.value.fields.size() != 1)
            reader.Fail("a behaviour is a name, or a name with its fields");
        TextField behaviour = bare ? TextField{reader.value.text, {}} : reader.value.fields[0];
        const TypeInfo* type = TypeInfo::Find(behaviour.name);
        // Climbs the base types until StateBehaviour turns up. An unknown name starts at null and
        // ends there as well, so one check covers both, and it also guards the use of
        // type->create.
        const TypeInfo* base = type;
        while (base && base->name != "StateBehaviour") base = base->base;
        if (!base || !type->create) reader.Fail("no such behaviour: " + behaviour.name);
        // Only the names of the fields are checked here; their values stay as text in the result.
        for (const TextField& field : behaviour.value.fields) {
            if (!type->FindField(field.name))
                reader.At(field.value).Fail(fmt::format("{} has no field {}", type->name, field.name));
        }
        return behaviour;
    }

    // The name of each field is the condition and its value the target, as in { "level >= 2": open
    // }. The order of the file is kept, and it decides which transition is tried first.
    std::vector<MotionTransition> ReadTransitions(const FieldReader& reader, const MotionLayer& layer) {
        std::vector<MotionTransition> transitions;
        for (const TextField& field : reader.value.fields) {
            const FieldReader part = reader.At(field.value);
            // Unlike `then`, such a transition has no time to wait for unless the file gives one.
            MotionTransition transition = ReadTarget(part, layer, std::nullopt);
            transition.conditions = ReadConditions(part, field.name);
            transitions.push_back(std::move(transition));
        }
        return transitions;
    }

    // "close", or { to: close, at: 0.5 }
    static MotionTransition ReadTarget(const FieldReader& reader, const MotionLayer& layer,
                                       std::optional<double> at) {
        // In the short form the value itself is the name. The state is sought in the given layer
        // alone, so a transition cannot lead into another one.
        const TextNode* to = reader.value.Find("to");
        const std::string& name = reader.At(to ? *to : reader.value).Scalar();
        const auto state = layer.Find(name);
        if (!state) reader.Fail("no such state: " + name);
        // A time in the file replaces the one that the caller passed in.
        if (const TextNode* time = reader.value.Find("at")) at = reader.At(*time).Number();
        return {*state, at, {}};
    }

    // "out", "not out", "level >= 2", several joined by "and"
    std::vector<MotionCondition> ReadConditions(const FieldReader& reader, std::string_view text) {
        constexpr std::string_view AND = " and ";
        std::vector<MotionCondition> conditions;
        // Cuts off one condition per round and leaves the rest in `text`. "out and level >= 2"
        // gives "out" here, and "level >= 2" is left for the call after the loop, which also
        // handles a text without any "and".
        for (std::size_t end = text.find(AND); end != std::string_view::npos; end = text.find(AND)) {
            conditions.push_back(ReadCondition(reader, text.substr(0, end)));
            text.remove_prefix(end + AND.size());
        }
        conditions.push_back(ReadCondition(reader, text));
        return conditions;
    }

    // A bare name keeps the defaults of MotionCondition, not equal to 0, and so asks whether the
    // parameter is set. "not out" turns that into equal to 0.
    MotionCondition ReadCondition(const FieldReader& reader, std::string_view text) {
        using Is = MotionCondition::Is;
        static constexpr std::pair<std::string_view, Is> SIGNS[] = {
            {" <= ", Is::AtMost}, {" >= ", Is::AtLeast}, {" != ", Is::Not},
            {" = ", Is::Equal},   {" < ", Is::Less},     {" > ", Is::Greater}};
        constexpr std::string_view NOT = "not ";
        MotionCondition condition;
        if (text.starts_with(NOT)) {
            condition.is = Is::Equal;
            text.remove_prefix(NOT.size());
        }
        // Each sign carries its spaces, so " < " cannot match inside " <= ". In "level >= 2" the
        // sign is found at 5 and is 4 long, so the number starts at 9 and the name is the first 5
        // characters.
        for (const auto& [sign, is] : SIGNS) {
            const std::size_t place = text.find(sign);
            if (place == std::string_view::npos) continue;
            // A copy of the node with its text replaced lets the usual number reading, with its
            // checks, work on a part of a field's name.
            TextNode number = reader.value;
            number.kind = TextNode::Kind::Scalar;
            number.text = text.substr(place + sign.size());
            condition.is = is;
            condition.value = static_cast<float>(reader.At(number).Number());
            text = text.substr(0, place);
            break;
        }
        // By now only the name is left in `text`, and it must match exactly, spaces included.
        const auto parameter = animator_.FindParameter(text);
        if (!parameter) reader.Fail(fmt::format("no such parameter: {}", text));
        condition.parameter = *parameter;
        return condition;
    }

    // --- operations ---

    static std::string_view WordOf(std::string_view text) {
        // The arguments go first, so that a dot in them does no harm: "wait 0.5" gives "wait".
        // Then what stands before the last dot goes, and "door.Open now" gives "Open". Without a
        // dot, rfind gives npos, and npos + 1 is 0, which keeps the whole word.
        text = text.substr(0, text.find(' '));
        return text.substr(text.rfind('.') + 1);
    }

    // Takes a list or a single text and returns a list either way. Only the operation's word is
    // checked; its arguments are left as they are.
    static std::vector<TextNode> ReadOperations(const FieldReader& reader) {
        std::vector<TextNode> operations = reader.value.items;
        if (reader.value.kind == TextNode::Kind::Scalar) operations.push_back(reader.value);
        for (const TextNode& operation : operations) {
            const std::string& text = reader.At(operation).Scalar();
            if (!IsOperation(WordOf(text))) reader.At(operation).Fail("no such operation: " + text);
        }
        return operations;
    }

    // --- clips ---

    std::shared_ptr<const MotionClip> ReadClip(const FieldReader& reader, const std::string& stateName) {
        // A clip written out inside a state is named after the state and joins the others in
        // clips_, so states read later can play it by that name.
        if (reader.value.kind == TextNode::Kind::Map) return AddClip(reader, stateName);
        const auto found = std::ranges::find(animator_.clips_, reader.Scalar(), &MotionClip::name);
        if (found == animator_.clips_.end()) reader.Fail("no such clip: " + reader.Scalar());
        // States that name the same clip share it.
        return *found;
    }

    // Builds a clip from its map and adds it to clips_ once it has been read completely. What is
    // not one of the reserved names is taken for a track of the animator's own object.
    std::shared_ptr<const MotionClip> AddClip(const FieldReader& reader, const std::string& name) {
        const auto clip = std::make_shared<MotionClip>();
        clip->file = animator_.file_;
        clip->name = name;
        // Read ahead of the loop, wherever it stands in the map, because events and tracks measure
        // their times against it. Without one the length is 0, which leaves room for values at
        // time 0 alone.
        if (const TextNode* length = reader.value.Find("length")) clip->length = reader.At(*length).Number();
        if (clip->length < 0) reader.Fail("a length is not below 0");
        for (const TextField& field : reader.value.fields) {
            const FieldReader part = reader.At(field.value);
            // Already read above; the empty branch keeps it from being taken for a track.
            if (field.name == "length") {
            } else if (field.name == "name") {
                clip->name = part.Scalar();
            } else if (field.name == "events") {
                ReadEvents(part, *clip);
            } else if (field.name == "nodes") {
                // Two levels: the path of a node, then the tracks of that node.
                for (const TextField& node : field.value.fields) {
                    for (const TextField& track : node.value.fields) {
                        clip->tracks.push_back(
                            ReadTrack(reader.At(track.value), *clip, node.name, track.name));
                    }
                }
            } else {
                clip->tracks.push_back(ReadTrack(part, *clip, "", field.name));
            }
        }
        animator_.clips_.push_back(clip);
        return clip;
    }

    // The time is the name of a field, so it is put into a copy of the node to be read as a
    // number. Both ends count as inside: with a length of 2, times 0 and 2 are allowed.
    static double ReadTime(const FieldReader& reader, const MotionClip& clip, const std::string& text) {
        TextNode number = reader.value;
        number.kind = TextNode::Kind::Scalar;
        number.text = text;
        const double time = reader.At(number).Number();
        if (time < 0 || time > clip.length)
            reader.Fail(fmt::format("{} lies outside the clip's length", text));
        return time;
    }

    static void ReadEvents(const FieldReader& reader, MotionClip& clip) {
        for (const TextField& field : reader.value.fields) {
            const FieldReader part = reader.At(field.value);
            const double time = ReadTime(part, clip, field.name);
            // One time may have a single event or a list of them; both go through the same loop.
            std::vector<TextNode> texts = field.value.items;
            if (field.value.kind == TextNode::Kind::Scalar) texts.push_back(field.value);
            for (const TextNode& text : texts) {
                // A single word need not be an operation: it can be what code waits for.
                const std::string& event = reader.At(text).Scalar();
                if (event.find_first_of(" .") != std::string::npos && !IsOperation(WordOf(event))) {
                    reader.At(text).Fail("no such operation: " + event);
                }
                clip.events.push_back({time, text});
            }
        }
        // A stable sort, so that events at the same time keep their order in the file.
        std::ranges::stable_sort(clip.events, {}, &MotionEvent::time);
    }

    static MotionTrack ReadTrack(const FieldReader& reader, const MotionClip& clip, const std::string& node,
                                 const std::string& name) {
        using Target = MotionTrack::Target;
        static const std::map<std::string, Target> SHORT{{"at", Target::Position}, {"scale", Target::Scale},
                                                         {"turn", Target::Turn},   {"active", Target::Active},
                                                         {"alpha", Target::Alpha}, {"color", Target::Color},
                                                         {"colour", Target::Color}};
        MotionTrack track;
        track.node = node;
        // The short names are tried first; any other name has to be Component.field.
        if (const auto known = SHORT.find(name); known != SHORT.end()) {
            track.target = known->second;
        } else {
            const std::size_t dot = name.find('.');
            if (dot == std::string::npos)
                reader.Fail("neither a part of a clip nor Component.field: " + name);
            // Splits at the first dot, so a further dot would belong to the field's name.
            track.component = name.substr(0, dot);
            track.field = name.substr(dot + 1);
            const TypeInfo* type = TypeInfo::Find(track.component);
            if (!type) reader.Fail("no such component: " + track.component);
            // `enabled` is let through without a look at the type's fields, since ClipMover
            // switches the component itself for it.
            if (track.field != "enabled" && !type->FindField(track.field)) {
                reader.Fail(fmt::format("{} has no field {}", track.component, track.field));
            }
        }
        ReadKeys(reader, clip, track);
        return track;
    }

    // One value, a list of values spread evenly over the clip, or a map from times to values.
    static void ReadKeys(const FieldReader& reader, const MotionClip& clip, MotionTrack& track) {
        const TextNode& value = reader.value;
        // A single value is one key at time 0, which KeyAt then finds for every time.
        if (value.kind == TextNode::Kind::Scalar) {
            track.keys.push_back(ReadKey(reader, track, 0));
        } else if (value.kind == TextNode::Kind::List) {
            // The first value falls on 0 and the last on the end: five values in a clip of 2
            // seconds are 0.5 apart, at 0, 0.5, 1, 1.5 and 2. One value alone gets step 0, which
            // avoids dividing by 0. As each item is a key, a value of several numbers needs a list
            // of its own inside this one.
            const double step =
                value.items.size() > 1 ? clip.length / static_cast<double>(value.items.size() - 1) : 0;
            for (const TextNode& item : value.items) {
                // The number of keys so far is the index of the item being read.
                track.keys.push_back(
                    ReadKey(reader.At(item), track, step * static_cast<double>(track.keys.size())));
            }
        } else {
            for (const TextField& field : value.fields) {
                FieldReader part = reader.At(field.value);
                if (field.name == "ease")
                    track.ease.ReadFrom(part);
                else
                    track.keys.push_back(ReadKey(part, track, ReadTime(part, clip, field.name)));
            }
            // KeyAt needs the keys in order of time, and the file may give them in any order.
            std::ranges::stable_sort(track.keys, {}, &MotionTrack::Key::time);
        }
        // Must come before the max and min below, which need at least one key.
        if (track.keys.empty()) reader.Fail("there are no values");
        // With length 0 all keys would lie at time 0, and all but the last would never show.
        if (track.keys.size() > 1 && clip.length == 0) reader.Fail("the clip has no length");
        // Single values are texts as soon as one of them is no number.
        const auto numbers = [](const MotionTrack::Key& key) { return key.numbers; };
        // "5" next to "auto" gives counts of 1 and 0; both become 0, so that "5" is treated as a
        // text as well. A text beside a value of several numbers is not evened out and fails in
        // the next loop.
        if (std::ranges::max(track.keys, {}, numbers).numbers <= 1 &&
            std::ranges::min(track.keys, {}, numbers).numbers == 0) {
            for (auto& key : track.keys) key.numbers = 0;
        }
        // ClipMover decides from the first key how a field is written, so the others must have the
        // same count.
        for (const auto& key : track.keys) {
            if (key.numbers != track.keys[0].numbers) reader.Fail("all values are of one kind");
        }
    }

    static MotionTrack::Key ReadKey(const FieldReader& reader, const MotionTrack& track, double time) {
        using Target = MotionTrack::Target;
        MotionTrack::Key key;
        key.time = time;
        // The text is kept beside the numbers, because ClipMover reads a field that has no numbers
        // to blend from it.
        key.text = reader.value;
        // Fills the value from x onwards and leaves the rest at 0; the count tells later whether z
        // was given.
        const auto take = [&](const std::vector<double>& numbers) {
            for (std::size_t i = 0; i < numbers.size(); ++i)
                key.value[static_cast<int>(i)] = static_cast<float>(numbers[i]);
            key.numbers = static_cast<std::int32_t>(numbers.size());
        };
        const bool list = reader.value.kind == TextNode::Kind::List;
        switch (track.target) {
            case Target::Position:
                take(reader.Numbers(2, 3));
                break;
            case Target::Scale:
            case Target::Turn:
                // One number or a list of two or three. The count of 1 is kept, since ClipMover
                // treats it differently for scale and for turn.
                take(list ? reader.Numbers(2, 3) : std::vector{reader.Number()});
                break;
            case Target::Alpha:
                take({reader.Number()});
                break;
            case Target::Active:
                // Stored as 1 or 0, so that it is a number like the others.
                take({reader.Flag() ? 1.0 : 0.0});
                break;
            case Target::Color: {
                FieldReader part = reader;
                Color color;
                ReadValue(part, color);
                key.value = {color.r, color.g, color.b, color.a};
                key.numbers = 4;
                break;
            }
            case Target::Field:
                if (list) {
                    take(reader.Numbers(2, 4));
                } else {
                    const std::string& text = reader.Scalar();
                    double number = 0;
                    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
                    // The whole text has to be a number: "3px" yields 3 but stops short of the
                    // end, so it stays a text with a count of 0.
                    if (error == std::errc() && end == text.data() + text.size()) take({number});
                    // Tried whether or not the text was a number, as the type of the field that
                    // decides between them is not looked at until ClipMover finds the component.
                    key.color = Color::FromHex(text);
                }
                break;
        }
        return key;
    }

    AnimatorFile& animator_;
    // Must stay declared before top_, which is built from it.
    Ref<SceneObject> nowhere_;
    FieldReader top_;
};

// --- the whole ---

namespace {

// Tries the possible names in order and leaves the one that was found in `name`. For "swing"
// beside "Doors/gate.yaml" these are "Animator/swing.yaml" and "Doors/swing.yaml".
std::optional<std::filesystem::path> FindFile(const std::string& address, const std::string& besideFile,
                                              std::string& name) {
    const auto& root = Templates::current().root();
    std::vector<std::string> names;
    if (address.contains('/')) {
        names.push_back(address + ".yaml");
    } else {
        names.push_back("Animator/" + address + ".yaml");
        // Without a slash in besideFile, rfind gives npos, and npos + 1 is 0, so the name is then
        // looked for directly below the root.
        names.push_back(besideFile.substr(0, besideFile.rfind('/') + 1) + address + ".yaml");
    }
    for (const auto& one : names) {
        name = one;
        // The file that asks is passed over, so a name equal to its own does not lead back to it.
        if (auto path = FindResource(root, one); path && one != besideFile) return path;
    }
    return std::nullopt;
}

}  // namespace

std::shared_ptr<const AnimatorFile> AnimatorFile::Load(const std::string& address,
                                                       const std::string& besideFile) {
    // Files are held by their animators, and these by their templates, not by this map.
    static auto* held = new std::map<std::filesystem::path, std::weak_ptr<const AnimatorFile>>;
    std::string name;
    const auto path = FindFile(address, besideFile, name);
    if (!path) throw TextError("there is no animator file " + address);
    // Keyed by the path that was found, so different addresses that lead to one file share one
    // animator. A new entry starts out empty, just like one whose animator is gone, and both lead
    // to reading the file.
    auto& kept = (*held)[*path];
    if (auto known = kept.lock()) return known;

    const auto animator = std::make_shared<AnimatorFile>();
    // Set before the Reader is made, which passes it to its FieldReader and to each clip.
    animator->file_ = name;
    const TextNode text = ReadTextTree(*path, name);
    Reader(*animator, text).Read();
    // Only an animator that was read to its end is remembered. If Read throws, the entry stays
    // empty and the next call tries the file again.
    kept = animator;
    return animator;
}

// The index is the place in parameters_. Should a name occur twice, the first one is found.
std::optional<std::size_t> AnimatorFile::FindParameter(std::string_view name) const {
    const auto found = std::ranges::find(parameters_, name, &MotionParameter::name);
    return found == parameters_.end() ? std::nullopt
                                      : std::optional(static_cast<std::size_t>(found - parameters_.begin()));
}

// The clip still belongs to this animator, so the pointer is good for as long as the animator is
// held. Clips from `clips` come before those written inside states and win when names are equal.
const MotionClip* AnimatorFile::FindClip(std::string_view name) const {
    const auto found = std::ranges::find(clips_, name, &MotionClip::name);
    return found == clips_.end() ? nullptr : found->get();
}

// Compares the whole text of an event, arguments included, in the clips of all layers.
bool AnimatorFile::HasEvent(std::string_view text) const {
    return std::ranges::any_of(clips_, [&](const auto& clip) {
        return std::ranges::any_of(clip->events,
                                   [&](const MotionEvent& event) { return event.text.text == text; });
    });
}

}  // namespace engine
