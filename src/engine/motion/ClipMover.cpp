/*
 * Puts an object, and what lies below it, into the pose that a clip has at a given time. Show goes
 * through the tracks: Seek finds what a track moves and how its field takes values, the track
 * supplies the value, and Move writes it. The result of the search and the last key and value are
 * kept in moved_, one entry per track, so a search is repeated only while there is no target, and
 * an unchanged value is not written again.
 */
#include "engine/motion/ClipMover.h"

#include "engine/FieldReader.h"
#include "engine/ui/Widget.h"

namespace engine {

// Returns false when at least one track had nothing to move; the other tracks are moved all the
// same.
bool ClipMover::Show(const MotionClip& clip, double time, SceneObject& object, bool complains) {
    bool complete = true;
    // An entry belongs to its track by index alone, and resizing keeps the entries that are
    // already there.
    moved_.resize(clip.tracks.size());
    for (std::size_t i = 0; i < clip.tracks.size(); ++i) {
        const MotionTrack& track = clip.tracks[i];
        Moved& moved = moved_[i];
        // What is missing may be added soon, and what was there may have been destroyed.
        if (!moved.target) Seek(track, object, moved);
        if (!moved.target) {
            complete = false;
            // Warns only about a track that this mover has never moved, and once per track for all
            // who share the clip, as the flag lies in the track. The exchange stands last so that
            // the flag is set only when the warning is really given.
            if (complains && !moved.key && !std::exchange(track.missingTold, true)) {
                LogWarning(fmt::format("{}:{}: nothing to move below {}", clip.file, track.keys[0].text.line,
                                       object.name()));
            }
            continue;
        }
        const std::size_t key = track.KeyAt(time);
        // Texts cannot be blended. They get a constant value, so that only a change of key counts
        // as a change.
        const bool glides = track.target != MotionTrack::Target::Field || moved.isWhole || moved.numbers > 0;
        const Vec4 value = glides ? track.ValueAt(time, moved.isColor) : Vec4(0);
        if (moved.key == key && moved.value == value) continue;  // what others have done to it since stays
        // Both are stored before Move, which takes them from `moved`.
        moved.key = key;
        moved.value = value;
        Guarded("the animator", object.name(), [&] { Move(track, clip.file, moved); });
    }
    return complete;
}

// Finds the node, then the part of it that the track's kind needs. If either is missing, the
// target stays empty and Show searches again next time.
void ClipMover::Seek(const MotionTrack& track, SceneObject& object, Moved& moved) {
    using Target = MotionTrack::Target;
    const Ref<SceneObject> node =
        track.node.empty() ? Ref<SceneObject>(&object) : object.FindPath(track.node);
    if (node && track.target == Target::Alpha) {
        moved.target = node->GetComponent<Visual>();
    } else if (node && track.target == Target::Color) {
        moved.target = node->GetComponent<Widget>();
    } else if (node && track.target == Target::Field) {
        SeekField(track, *node, moved);
    } else {
        moved.target = node;
    }
}

void ClipMover::SeekField(const MotionTrack& track, const SceneObject& node, Moved& moved) {
    const TypeInfo* wanted = TypeInfo::Find(track.component);
    for (const auto& component : node.components()) {
        // Climbs the base types, so a track that names a base type also moves a component derived
        // from it. The first match on the node is taken.
        const TypeInfo* type = TypeInfo::Of(*component.get());
        while (type && type != wanted) type = type->base;
        if (!type || !component) continue;
        moved.target = component;
        moved.field = type->FindField(track.field);  // none for "enabled"
        const MotionTrack::Key& first = track.keys[0];
        if (!moved.field) return;
        // A value counts as a colour only if the field has a fourth number to take it.
        moved.isColor = first.color && first.numbers <= 1 && moved.field->Number(*component, 3);
        if (moved.isColor)
            moved.numbers = 4;
        else if (first.numbers > 0 && moved.field->Number(*component, 0))
            moved.numbers = first.numbers;
        else
            moved.isWhole = first.numbers == 1 && moved.field->SetWhole(*component, first.value.x);
        return;
    }
}

void ClipMover::Move(const MotionTrack& track, const std::string& file, const Moved& moved) {
    using Target = MotionTrack::Target;
    const Vec4& value = moved.value;
    // The count is the same for all keys of a track, so the current key can speak for a blended
    // value too.
    const std::int32_t numbers = track.keys[*moved.key].numbers;
    if (track.target == Target::Field) return MoveField(track, file, moved);
    if (track.target == Target::Alpha) return static_cast<Visual&>(*moved.target).SetAlpha(value.x);
    if (track.target == Target::Color) {
        return static_cast<Widget&>(*moved.target).SetColor({value.x, value.y, value.z, value.w});
    }
    auto& node = static_cast<SceneObject&>(*moved.target);
    if (track.target == Target::Position) {
        // Two numbers leave the node's depth as it is.
        node.SetPosition({value.x, value.y, numbers > 2 ? value.z : node.position().z});
    } else if (track.target == Target::Scale) {
        // One number scales all axes alike; two leave z at 1.
        node.SetScale(numbers == 1 ? Vec3(value.x) : Vec3(value.x, value.y, numbers > 2 ? value.z : 1));
    } else if (track.target == Target::Turn) {
        // One number turns about z and keeps the other angles; a list sets all three, with z at 0
        // if it has only two.
        node.SetAngles(numbers == 1 ? Vec3(node.angles().x, node.angles().y, value.x) : Vec3(value));
    } else {
        // Takes the key's own value, not the blended one: halfway from 1 to 0 the blend is 0.5,
        // but the node stays active until the second key begins.
        node.SetActive(track.keys[*moved.key].value.x != 0);
    }
}

void ClipMover::MoveField(const MotionTrack& track, const std::string& file, const Moved& moved) {
    auto& component = static_cast<Component&>(*moved.target);
    FieldReader reader(track.keys[*moved.key].text, file, component.object(), component.object().top());
    // No field means `enabled`, which is read from the text and needs none of the writing below.
    if (!moved.field) return component.SetEnabled(reader.Flag());
    for (std::int32_t i = 0; i < moved.numbers; ++i) {
        // A track may have more numbers than the field; the surplus is passed over.
        if (float* number = moved.field->Number(component, i)) *number = moved.value[i];
    }
    if (moved.isWhole)
        moved.field->SetWhole(component, moved.value.x);
    else if (moved.numbers == 0)
        moved.field->Read(component, reader);
    // Comes after the writes, so that the new values are in place when it is called.
    TemplateAccess::FieldsWritten(component);
}

}  // namespace engine
