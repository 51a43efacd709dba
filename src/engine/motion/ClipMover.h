// Gives the objects below an animator, and the fields of their components, what the curves of a clip say.
#pragma once

#include "engine/SceneObject.h"
#include "engine/motion/AnimatorFile.h"

namespace engine {

class Field;

class ClipMover {
public:
    // Shows a moment of the clip, which is the same in all calls, on an object and what is below it. Only
    // what has changed since the last moment is written. False when something that a curve names is not
    // there, and `complains` about it if it never was.
    bool Show(const MotionClip& clip, double time, SceneObject& object, bool complains);

private:
    // What one curve moves, and the value that it has given last.
    struct Moved {
        Ref<Object> target;

        // How a field of a component is set: as numbers, or as a whole one, else from its text.
        const Field* field = nullptr;
        std::int32_t numbers = 0;
        bool isColor = false;
        bool isWhole = false;

        std::optional<std::size_t> key;
        Vec4 value{0};
    };
    friend void VisitObjects(ClipMover& mover, const ObjectVisitor& visitor) {
        for (Moved& moved : mover.moved_) VisitObjects(moved.target, visitor);
    }

    static void Seek(const MotionTrack& track, SceneObject& object, Moved& moved);
    static void SeekField(const MotionTrack& track, const SceneObject& node, Moved& moved);
    static void Move(const MotionTrack& track, const std::string& file, const Moved& moved);
    static void MoveField(const MotionTrack& track, const std::string& file, const Moved& moved);

    std::vector<Moved> moved_;  // in the order of the clip's curves
};

}  // namespace engine
