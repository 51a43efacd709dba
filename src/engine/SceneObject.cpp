/*
 * Carries out changes to scene objects: their place in the tree, their transforms, their
 * components and their end. Local position, angles and scale are the source. The setters only mark
 * cached world matrices as stale, from the changed object downwards, and RefreshWorld rebuilds one
 * from the parent's matrix. Changes to the tree, activity and destruction go through the current
 * World, which must therefore exist. Destruction has two steps, death and removal, so the lists of
 * children can still hold dead objects, and code that counts or searches has to pass over them.
 */
#include "engine/SceneObject.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/Fields.h"
#include "engine/World.h"

namespace engine {
namespace {

// Brings an angle into the range from 0 up to, but without, 360: -90 becomes 270 and 725 becomes
// 5.
float InOneTurn(float degrees) {
    degrees = std::fmod(degrees, 360.F);
    if (degrees < 0) degrees += 360;
    return degrees >= 360 ? 0 : degrees;  // a tiny negative angle rounds up to a whole turn
}

Vec3 InOneTurn(Vec3 degrees) {
    return {InOneTurn(degrees.x), InOneTurn(degrees.y), InOneTurn(degrees.z)};
}

// Turns about z first, then about x, then about y.
Mat4 Rotation(Vec3 degrees) {
    Mat4 matrix(1);
    // Each call multiplies on the right, and the rightmost factor meets a vector first, so the
    // calls stand in reverse order of the turns.
    if (degrees.y != 0) matrix = glm::rotate(matrix, glm::radians(degrees.y), Vec3(0, 1, 0));
    if (degrees.x != 0) matrix = glm::rotate(matrix, glm::radians(degrees.x), Vec3(1, 0, 0));
    if (degrees.z != 0) matrix = glm::rotate(matrix, glm::radians(degrees.z), Vec3(0, 0, 1));
    return matrix;
}

// Column lengths carry no sign, so a mirrored matrix is told by its negative determinant and the
// minus always goes to x. A scale of (1, -1, 1) comes back as (-1, 1, 1), and AnglesOf then finds
// the half turn about z that makes up for it.
Vec3 ScaleOf(const Mat4& matrix) {
    const Vec3 x(matrix[0]), y(matrix[1]), z(matrix[2]);
    const float mirrored = glm::dot(glm::cross(x, y), z) < 0 ? -1.F : 1.F;
    return {glm::length(x) * mirrored, glm::length(y), glm::length(z)};
}

// Undoes Rotation after dividing each column by its scale. `scale` must be the one that ScaleOf
// gave for the same matrix, or the one known to be in it.
Vec3 AnglesOf(const Mat4& matrix, Vec3 scale) {
    const auto at = [&](int row, int column) {
        // A column scaled to zero has lost its direction; that of the identity stands in and
        // avoids a division by zero.
        return scale[column] == 0 ? (row == column ? 1.F : 0.F) : matrix[column][row] / scale[column];
    };
    // Rounding can push the value slightly past 1, where asin would give NaN.
    const float sinX = std::clamp(-at(1, 2), -1.F, 1.F);
    const float x = std::asin(sinX);
    float y = 0, z = 0;
    if (std::abs(sinX) < 0.99999F) {
        y = std::atan2(at(0, 2), at(2, 2));
        z = std::atan2(at(1, 0), at(1, 1));
    } else {  // looking straight up or down, only the sum of both turns counts
        // z stays 0 and y takes over the whole turn: angles of (270, 50, 30) come back as (270,
        // 80, 0).
        y = std::atan2(-at(2, 0), at(0, 0));
    }
    return InOneTurn(glm::degrees(Vec3(x, y, z)));
}

}  // namespace

Scene* SceneObject::scene() const {
    return scene_;
}

void SceneObject::SetLayer(std::int32_t layer, bool withChildren) {
    World::current().Touch();
    Walk([&](SceneObject& object) {
        object.layer_ = layer;
        return withChildren;
    });
}

bool SceneObject::usesRealTime() const {
    // The nearest object with a setting of its own decides; if even the top one says AsAbove, the
    // answer is false.
    const SceneObject* object = this;
    while (object->clock_ == ClockKind::AsAbove && object->parent_) object = object->parent_;
    return object->clock_ == ClockKind::Real;
}

void SceneObject::SetActive(bool active) {
    if (activeSelf_ == active || !alive()) return;
    activeSelf_ = active;
    World::current().RefreshActivity(*this);
}

void SceneObject::Destroy() {
    if (!alive()) return;
    World& world = World::current();
    world.Kill(*this);
    world.doomed_.emplace_back(this);
}

void SceneObject::DestroyNow() {
    // Tests removed_ and not alive(), so that an object which Destroy has already killed can still
    // be removed at once.
    if (removed_) return;
    World& world = World::current();
    if (alive()) world.Kill(*this);
    world.Remove(*this);
}

void SceneObject::KeepAcrossScenes() {
    if (alive() && scene_) World::current().MoveTo(*this, nullptr, World::current().keptScene_);
}

// --- tree ---

SceneObject& SceneObject::top() const {
    const SceneObject* object = this;
    while (object->parent_) object = object->parent_;
    return const_cast<SceneObject&>(*object);
}

void SceneObject::SetParent(SceneObject* parent, Place place) {
    // IsBelow is also true for the object itself, so neither it nor anything below it can become
    // its parent and close a circle.
    if (!alive() || parent == parent_ || (parent && (!parent->alive() || parent->IsBelow(*this)))) return;
    const Mat4 before = worldMatrix();
    World& world = World::current();
    if (place == Place::KeepWorld) {
        // The local matrix that gives the old world matrix under the new parent: at world x 5,
        // below an unturned, unscaled parent at x 3, the local x becomes 2. Skew, as from a turned
        // object under an unevenly scaled parent, cannot be kept in position, angles and scale.
        const Mat4 local = parent ? glm::affineInverse(parent->worldMatrix()) * before : before;
        position_ = Vec3(local[3]);
        scale_ = ScaleOf(local);
        angles_ = AnglesOf(local, scale_);
    }
    world.MoveTo(*this, parent, scene_ ? scene_ : &world.SceneForNew());
}

std::vector<Ref<SceneObject>> SceneObject::children() const {
    std::vector<Ref<SceneObject>> seen;
    seen.reserve(children_.size());
    for (const auto& child : children_) {
        if (Sees(*child.get())) seen.push_back(child);
    }
    return seen;
}

std::size_t SceneObject::childCount() const {
    return static_cast<std::size_t>(
        std::ranges::count_if(children_, [&](const auto& child) { return Sees(*child.get()); }));
}

Ref<SceneObject> SceneObject::child(std::size_t index) const {
    for (const auto& child : children_) {
        // The index falls only at children that Sees accepts, so it counts as children() does; one
        // past the end gives an empty reference.
        if (Sees(*child.get()) && index-- == 0) return child;
    }
    return {};
}

std::size_t SceneObject::siblingIndex() const {
    if (!parent_ && !scene_) return 0;
    const auto& siblings = parent_ ? parent_->children_ : scene_->roots_;
    std::size_t index = 0;
    for (const auto& sibling : siblings) {
        if (sibling.get() == this) break;
        // Dead siblings are still listed but do not count.
        if (sibling) ++index;
    }
    return index;
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!alive() || (!parent_ && !scene_)) return;
    auto& siblings = parent_ ? parent_->children_ : scene_->roots_;
    // Keeps the object referenced while its entry is out of the list.
    const Ref<SceneObject> self(this);
    std::erase_if(siblings, [&](const auto& sibling) { return sibling.get() == this; });
    auto place = siblings.begin();
    // Passes `index` living siblings and any dead ones between. With A, a dead one and B, index 1
    // lands just before B; too large an index lands at the end.
    while (place != siblings.end() && (!*place || index > 0)) {
        if (*place) --index;
        ++place;
    }
    siblings.insert(place, self);
    World::current().Touch();
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->parent_) {
        if (object == &ancestor) return true;
    }
    return false;
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view name) const {
    Ref<SceneObject> found;
    Walk([&](SceneObject& object) {
        if (found.wasSet()) return false;
        if (object.name_ == name) found = &object;
        return !found.wasSet();
    });
    return found;
}

Ref<SceneObject> SceneObject::FindPath(std::string_view path) const {
    const SceneObject* object = this;
    while (true) {
        const std::size_t slash = path.find('/');
        const std::string_view name = path.substr(0, slash);
        // The first child of that name is taken for good: if two are called "a" and only the
        // second has a "b", "a/b" finds nothing.
        const auto next = std::ranges::find_if(object->children_, [&](const auto& child) {
            return object->Sees(*child.get()) && child.get()->name_ == name;
        });
        if (next == object->children_.end()) return {};
        if (slash == std::string_view::npos) return *next;
        object = next->get();
        path.remove_prefix(slash + 1);
    }
}

// --- transform ---

void SceneObject::MarkMoved() const {
    World::current().Move(*this);
    ForgetWorld();
}

void SceneObject::ForgetWorld() const {
    if (!worldValid_) return;  // then nothing below is valid either
    worldValid_ = false;
    for (const auto& child : children_) child.get()->ForgetWorld();
}

void SceneObject::SetPosition(Vec3 position) {
    if (position == position_) return;
    position_ = position;
    MarkMoved();
}

void SceneObject::SetAngles(Vec3 degrees) {
    // Done before comparing, so that 370 counts as no change from 10.
    degrees = InOneTurn(degrees);
    if (degrees == angles_) return;
    angles_ = degrees;
    MarkMoved();
}

void SceneObject::SetScale(Vec3 scale) {
    if (scale == scale_) return;
    scale_ = scale;
    MarkMoved();
}

void SceneObject::SetIdentity() {
    SetPosition(Vec3(0));
    SetAngles(Vec3(0));
    SetScale(Vec3(1));
}

void SceneObject::RefreshWorld() const {
    static const Mat4 none(1);
    // Asking the parent first makes its matrix valid too. ForgetWorld relies on this when it stops
    // at an object that is already stale.
    const Mat4& above = parent_ ? parent_->worldMatrix() : none;
    if (angles_ == Vec3(0)) {
        world_[0] = above[0] * scale_.x;
        world_[1] = above[1] * scale_.y;
        world_[2] = above[2] * scale_.z;
    } else {
        const Mat4 turned = above * Rotation(angles_);
        world_[0] = turned[0] * scale_.x;
        world_[1] = turned[1] * scale_.y;
        world_[2] = turned[2] * scale_.z;
    }
    // The parent's matrix applied to the local position: with a parent at x 10 scaled by 2, a
    // local x of 3 gives 16.
    world_[3] = above[0] * position_.x + above[1] * position_.y + above[2] * position_.z + above[3];
    worldValid_ = true;
}

Vec3 SceneObject::worldPosition() const {
    return Vec3(worldMatrix()[3]);
}
Vec3 SceneObject::worldScale() const {
    return ScaleOf(worldMatrix());
}
Vec3 SceneObject::worldAngles() const {
    return AnglesOf(worldMatrix(), worldScale());
}
Vec3 SceneObject::ToWorld(Vec3 local) const {
    return Vec3(worldMatrix() * Vec4(local, 1));
}
Vec3 SceneObject::ToLocal(Vec3 world) const {
    return Vec3(glm::affineInverse(worldMatrix()) * Vec4(world, 1));
}

void SceneObject::SetWorldPosition(Vec3 position) {
    SetPosition(parent_ ? parent_->ToLocal(position) : position);
}

void SceneObject::SetWorldAngles(Vec3 degrees) {
    if (!parent_) return SetAngles(degrees);
    const Mat4 above = Rotation(parent_->worldAngles());
    // The transpose of a pure rotation is its inverse, so this takes the parent's turn off the
    // wanted one: 90 about y under a parent turned by 30 leaves 60.
    SetAngles(AnglesOf(glm::transpose(above) * Rotation(InOneTurn(degrees)), Vec3(1)));
}

// --- components ---

void SceneObject::Attach(Component* component) {
    const Ref<Component> held(component);
    component->object_ = this;
    components_.push_back(held);
    World& world = World::current();
    world.Touch();
    // On an inactive object the component is only listed here, not activated.
    if (active_) world.CreateAndActivate({held});
}

Ref<Component> SceneObject::AddComponent(std::string_view type) {
    const TypeInfo* info = TypeInfo::Find(type);
    // An unknown type, one that cannot be created, or a dead object gives an empty reference,
    // before anything is made.
    if (!info || !info->create || !alive()) return {};
    const Ref<Component> component(info->create());
    Attach(component.get());
    return component;
}

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled || !alive()) return;
    enabled_ = enabled;
    // A component not yet attached only keeps the flag.
    if (World::exists() && object_.wasSet()) World::current().RefreshRunning(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!alive() || !object().active()) {
        LogWarning(fmt::format("a routine was started on {}, which is not active", object().name()));
        // The routine is dropped without a step, and the handle tests false.
        return {};
    }
    return World::current().flows().Start(*this, std::move(routine));
}

void Component::StopAllRoutines() {
    World::current().flows().StopAllOf(*this);
}

void Component::Destroy() {
    if (!alive()) return;
    // References test false from here on, while the component itself waits in doomed_.
    alive_ = false;
    World::current().Touch();
    World::current().doomed_.emplace_back(this);
}

}  // namespace engine
