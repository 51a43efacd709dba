#include "engine/Object.h"

#include "engine/Signal.h"

namespace engine {

// Where a class keeps the fields that hold objects.
struct Layout {
    struct Part {
        std::size_t offset;
        PartKind kind;
    };
    std::byte* begin;  // of the object from which it is learned
    std::size_t size;
    std::vector<Part> parts;
};

namespace memory {
namespace {

std::vector<Object*>& Released() {
    static auto* released = new std::vector<Object*>;
    return *released;
}
std::vector<Object*>& Graves() {
    static auto* graves = new std::vector<Object*>;
    return *graves;
}

// Sweeps until dead circles are looked for again: what held one from outside may have gone since.
constexpr int SWEEPS_BETWEEN_SEARCHES = 64;
int sweepsToSearch = 0;

}  // namespace

Layout* learning = nullptr;

void BeginLearning(void* object, std::size_t size) {
    learning = new Layout{static_cast<std::byte*>(object), size, {}};
}

void Learn(void* part, const PartKind& kind) {
    const auto offset = static_cast<std::size_t>(static_cast<std::byte*>(part) - learning->begin);
    if (offset < learning->size) learning->parts.push_back({offset, kind});
}

// What holds for the class. A place known from its first object must not be read where another has nothing.
const Layout* Learned(const Layout* first, Object& object) {
    if (!first) return std::exchange(learning, nullptr);
    if (!std::ranges::equal(learning->parts, first->parts, {}, &Layout::Part::offset,
                            &Layout::Part::offset)) {
        const std::string name = ClassName(typeid(object));
        object.~Object();
        throw StateError(name + " holds references in other places than the first of its class");
    }
    EndLearning(nullptr);
    return first;
}

void EndLearning(Layout* outer) {
    delete std::exchange(learning, outer);
}

}  // namespace memory

const PartKind RefBase::KIND{
    [](void* part, const ObjectVisitor& visitor) { VisitObjects(*static_cast<RefBase*>(part), visitor); },
    [](void* part) { static_cast<RefBase*>(part)->Assign(nullptr); }};

Object::Object() {
    static std::int64_t last = 0;
    id_ = ++last;
}

Object::~Object() {
    if (ties_) {
        for (const auto& subscription : ties_->subscriptions) subscription->End();
    }
    if (grave_ == NOT_BURIED) return;
    auto& graves = memory::Graves();
    graves[grave_] = graves.back();
    graves[grave_]->grave_ = grave_;
    graves.pop_back();
}

void Object::WhenDestroyed(std::function<void()> told) {
    if (!ties_) ties_ = std::make_unique<Ties>();
    ties_->destroyed.push_back(std::move(told));
}

void RefBase::Unreferenced(Object& object) {
    object.released_ = true;
    memory::Released().push_back(&object);
}

namespace memory {

void Bury(Object& object) {
    if (MemoryAccess::IsBuried(object)) return;
    if (const auto ties = std::move(MemoryAccess::TiesOf(object))) {
        for (const auto& subscription : ties->subscriptions) subscription->End();
    }
    if (const Layout* layout = MemoryAccess::LayoutOf(object)) {
        for (const auto& part : layout->parts) {
            if (part.kind.endsWithRemoval)
                part.kind.clear(reinterpret_cast<std::byte*>(&object) + part.offset);
        }
    }
    MemoryAccess::Grave(object) = static_cast<std::uint32_t>(Graves().size());
    Graves().push_back(&object);
    sweepsToSearch = 0;
}

std::size_t BuriedCount() {
    return Graves().size();
}

namespace {

void FreeReleased() {
    auto& released = Released();
    while (!released.empty()) {
        Object* object = released.back();
        released.pop_back();
        MemoryAccess::Released(*object) = false;
        if (MemoryAccess::References(*object) == 0) delete object;
    }
}

void VisitHeldBy(Object& object, const ObjectVisitor& visitor) {
    const Layout* layout = MemoryAccess::LayoutOf(object);
    if (!layout) return;
    for (const auto& part : layout->parts) {
        if (part.kind.visit) part.kind.visit(reinterpret_cast<std::byte*>(&object) + part.offset, visitor);
    }
}

// Buried objects that are held by buried objects only. What remains of an object's count after all references
// from graves are taken off comes from outside; whatever such an object reaches stays as well.
std::vector<Ref<Object>> DeadCircles() {
    constexpr std::int32_t REACHED = -1;
    auto& graves = Graves();
    for (Object* object : graves) MemoryAccess::Scratch(*object) = MemoryAccess::References(*object);
    for (Object* object : graves) {
        VisitHeldBy(*object, [](Object* held) {
            if (MemoryAccess::IsBuried(*held)) --MemoryAccess::Scratch(*held);
        });
    }
    std::vector<Object*> open;
    const auto reach = [&](Object* object) {
        MemoryAccess::Scratch(*object) = REACHED;
        open.push_back(object);
    };
    for (Object* object : graves) {
        if (MemoryAccess::Scratch(*object) > 0) reach(object);
    }
    while (!open.empty()) {
        Object* object = open.back();
        open.pop_back();
        VisitHeldBy(*object, [&](Object* held) {
            if (MemoryAccess::IsBuried(*held) && MemoryAccess::Scratch(*held) != REACHED) reach(held);
        });
    }
    std::vector<Ref<Object>> circles;
    for (Object* object : graves) {
        if (MemoryAccess::Scratch(*object) != REACHED) circles.emplace_back(object);
    }
    return circles;
}

// Takes apart what the members of a circle hold; the last reference to each is the given one.
void Break(const std::vector<Ref<Object>>& circle) {
    for (const auto& object : circle) {
        const Layout* layout = MemoryAccess::LayoutOf(*object);
        if (!layout) continue;
        for (const auto& part : layout->parts)
            part.kind.clear(reinterpret_cast<std::byte*>(object.get()) + part.offset);
    }
}

}  // namespace

void Sweep(bool thorough) {
    FreeReleased();
    if (Graves().empty() || (!thorough && sweepsToSearch-- > 0)) return;
    sweepsToSearch = SWEEPS_BETWEEN_SEARCHES;
    Break(DeadCircles());
    FreeReleased();
}

}  // namespace memory
}  // namespace engine
