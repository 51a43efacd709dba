// What an animator's file says: its parameters, its states, and the clips that they play. docs/motion.md
// tells how such a file is written.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/TextTree.h"
#include "engine/motion/Curve.h"

namespace engine {

// What moves one property of one object.
struct MotionTrack {
    enum class Target : std::uint8_t { Position, Scale, Turn, Active, Alpha, Color, Field };
    struct Key {
        double time = 0;
        Vec4 value{0};
        std::int32_t numbers = 0;    // in the value; 0 for a text
        std::optional<Color> color;  // that a single value may mean
        TextNode text;
    };

    std::string node;  // its path below the animator; empty for the animator's own object
    Target target = Target::Field;
    std::string component, field;  // what a Field track sets
    std::vector<Key> keys;
    Curve ease;
    mutable bool missingTold = false;  // that there is nothing to move

    std::size_t KeyAt(double time) const;
    // The value between two keys. With `asColor`, a single value that can mean a colour counts as one.
    Vec4 ValueAt(double time, bool asColor) const;
};

struct MotionEvent {
    double time = 0;
    TextNode text;
};

struct MotionClip {
    std::string file;
    std::string name;
    double length = 0;  // seconds
    std::vector<MotionTrack> tracks;
    std::vector<MotionEvent> events;  // by time
};

struct MotionCondition {
    enum class Is : std::uint8_t { Less, AtMost, Equal, Not, AtLeast, Greater };
    std::size_t parameter = 0;
    Is is = Is::Not;
    float value = 0;
};

struct MotionTransition {
    std::size_t to = 0;
    std::optional<double> at;  // the normalised time at which it may happen
    std::vector<MotionCondition> conditions;
};

struct MotionState {
    std::string name;
    std::shared_ptr<const MotionClip> clip;
    double speed = 1;
    bool loop = false;
    bool whole = false;                         // begins to move when its pictures are there
    std::vector<MotionTransition> transitions;  // the first that may happen does
    std::vector<TextNode> enter, exit;          // operations
    std::vector<TextField> behaviours;          // their fields by type

    double length() const { return clip ? clip->length : 0; }
};

struct MotionLayer {
    std::vector<MotionState> states;
    std::vector<MotionTransition> fromAnywhere;

    std::optional<std::size_t> Find(std::string_view state) const;
};

struct MotionParameter {
    enum class Kind : std::uint8_t { Trigger, Bool, Int, Float };
    std::string name;
    Kind kind;
};

class AnimatorFile {
public:
    // A bare name is looked for in Animator/, then beside `besideFile`; anything else is a path below the
    // asset root. Throws a TextError when there is none, or when it has a fault.
    static std::shared_ptr<const AnimatorFile> Load(const std::string& address,
                                                    const std::string& besideFile = "");

    const std::string& file() const { return file_; }
    const std::vector<MotionParameter>& parameters() const { return parameters_; }
    const std::vector<MotionLayer>& layers() const { return layers_; }
    std::optional<std::size_t> FindParameter(std::string_view name) const;
    const MotionClip* FindClip(std::string_view name) const;
    bool HasEvent(std::string_view text) const;

private:
    class Reader;

    std::string file_;
    std::vector<MotionParameter> parameters_;
    std::vector<MotionLayer> layers_;
    std::vector<std::shared_ptr<const MotionClip>> clips_;  // in the order of the file
};

}  // namespace engine
