/*
 * Moves particles through time and draws them. Each update hands the frame's game time to
 * Simulate, which cuts it into steps for Advance; that moves and removes particles, then has
 * EmitBetween work out how many new ones the step brings. Draw leaves the particles as they are
 * and builds its quads from them. Places, speeds and sizes are in the object's units, or in the
 * world's when inWorld_ is set, and Emit, Advance and Draw have to agree on that.
 */
#include "engine/motion/ParticleSystem.h"

#include <glm/trigonometric.hpp>

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Atlas.h"
#include "engine/art/Text.h"
#include "engine/ui/Painter.h"

namespace engine {

REGISTER_COMPONENT(ParticleSystem)

namespace {

Vec2 Towards(float degrees) {
    return {std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees))};
}

}  // namespace

void NumberRange::ReadFrom(FieldReader& reader) {
    // A single number sets both ends, and Draw then returns it without using up a random number.
    if (reader.value.kind == TextNode::Kind::Scalar) {
        *this = static_cast<float>(reader.Number());
    } else {
        const auto numbers = reader.Numbers(2, 2);
        *this = {static_cast<float>(numbers[0]), static_cast<float>(numbers[1])};
    }
}

// --- playing ---

template <class Function>
void ParticleSystem::EachBelow(const Function& function) {
    for (const auto& system : object().GetComponentsInChildren<ParticleSystem>(true)) function(*system);
}

void ParticleSystem::Play() {
    EachBelow([](ParticleSystem& system) {
        // A system that plays already keeps its place in the cycle; only one that stood still
        // begins anew.
        if (std::exchange(system.playing_, true)) return;
        system.time_ = system.owed_ = 0;
    });
}

void ParticleSystem::Stop() {
    EachBelow([](ParticleSystem& system) { system.playing_ = false; });
}

void ParticleSystem::Clear() {
    EachBelow([](ParticleSystem& system) { system.particles_.clear(); });
}

void ParticleSystem::OnActivate() {
    // A system that is already playing keeps its time and what it owes.
    if (!playsAtOnce_ || playing_) return;
    playing_ = true;
    time_ = owed_ = 0;
}

void ParticleSystem::OnDeactivate() {
    playing_ = false;
    particles_.clear();
}

void ParticleSystem::AnimationUpdate() {
    Simulate(World::current().clock().deltaTime());
}

void ParticleSystem::Simulate(double seconds) {
    constexpr double LONGEST_STEP = 0.05;  // a long frame must not send all its particles from one place
    while (seconds > 0 && isAlive()) {
        Advance(static_cast<float>(std::min(seconds, LONGEST_STEP)));
        // The last step may be shorter, but taking off a full one still ends the loop: 0.12
        // seconds run as 0.05, 0.05 and 0.02.
        seconds -= LONGEST_STEP;
        // Asked only after a step, so a system that has not played yet is not destroyed for being
        // empty.
        if (!isAlive() && destroysWhenDone_) object().Destroy();
    }
}

void ParticleSystem::Advance(float seconds) {
    // World particles need gravity in world lengths. It is scaled but not turned, so it keeps its
    // direction when the object is rotated.
    const Vec2 gravity = gravity_ * (inWorld_ ? object().worldScale().y : 1) * seconds;
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity += gravity;
        particle.place += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    // The dead go before new ones come, which makes room under limit_.
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });

    if (!playing_) return;
    const float before = time_;
    time_ += seconds;
    // A step over the end of a cycle is split there. With a duration of 1, a step of 0.05 from
    // 0.98 emits up to 1, and when looping again from 0 to 0.03.
    EmitBetween(before, std::min(time_, duration_));
    if (time_ < duration_) return;
    playing_ = loop_;
    time_ = duration_ > 0 ? std::fmod(time_, duration_) : 0;
    if (loop_) EmitBetween(0, time_);
}

void ParticleSystem::EmitBetween(float from, float to) {
    if (!emits_) return;
    // The rest is carried over, so slow rates are not lost to rounding: 25 a second over 0.05
    // seconds is 1.25, which sends one and keeps 0.25.
    owed_ += rate_ * (to - from);
    const float whole = std::floor(owed_);
    owed_ -= whole;
    Emit(static_cast<std::int32_t>(whole));
    for (const auto& [time, count] : bursts_) {
        // The start counts and the end does not, so a burst on the border of two steps goes off
        // once.
        if (time >= from && time < to) Emit(count);
    }
}

void ParticleSystem::Emit(std::int32_t count) {
    const Mat4& world = object().worldMatrix();
    const float scale = inWorld_ ? object().worldScale().y : 1;
    // What exceeds the limit is dropped, not sent later.
    for (count = std::min(count, limit_ - this->count()); count > 0; --count) {
        Vec2 place{random_.Range(-0.5F, 0.5F), random_.Range(-0.5F, 0.5F)};
        if (shape_ == ParticleShape::Circle) {
            place = Towards(random_.Range(0.F, 360.F));
            // The root spreads places evenly over the disc: a quarter of the draws are below
            // 0.0625 and land within 0.25, half the radius and a quarter of the area.
            place *= std::sqrt(random_.Range(0.F, 0.25F));
        }
        place *= area_;
        // A direction of 90 with a spread of 60 gives angles from 60 to 120.
        Vec2 velocity = Towards(direction_ + random_.Range(-0.5F, 0.5F) * spread_);
        velocity *= speed_.Draw(random_);
        if (inWorld_) {
            // The 1 lets the object's position count for the place; the 0 below leaves it out of
            // the velocity, which is only turned and scaled.
            place = Vec2(world * Vec4(place, 0, 1));
            velocity = Vec2(world * Vec4(velocity, 0, 0));
        }
        const Color color =
            colors_.empty() ? WHITE : Mix(colors_.front(), colors_.back(), random_.Range(0.F, 1.F));
        particles_.push_back({place, velocity, 0, life_.Draw(random_), size_.Draw(random_) * scale,
                              turn_.Draw(random_), spin_.Draw(random_), color});
    }
}

// --- drawing ---

void ParticleSystem::OnFieldsWritten() {
    Drawable::OnFieldsWritten();
    // The sprite, glyph or size may have changed, so the next Draw looks the picture up again.
    picture_.reset();
}

void ParticleSystem::FindPicture() {
    if (atlas_) {
        version_ = atlas_->version();
        const SpriteInfo* info = atlas_->Find(sprite_);
        // An unknown sprite leaves no picture, and Draw then shows nothing and asks again the next
        // time.
        picture_ = info ? atlas_->Get(sprite_, info->size) : nullptr;
    } else if (!glyph_.empty()) {
        picture_ = LayOut(glyph_, {.fontSize = size_.most});
    }
}

Color ParticleSystem::ColorOf(const Particle& particle) const {
    if (tintOverLife_.empty()) return particle.color;
    // With three colours a quarter of the life gives 0.5, halfway between the first and the
    // second.
    const float place = particle.age / particle.life * static_cast<float>(tintOverLife_.size() - 1);
    const auto from = static_cast<std::size_t>(place);
    // Keeps the second index inside the list, also when there is only one colour.
    const std::size_t to = std::min(from + 1, tintOverLife_.size() - 1);
    return particle.color * Mix(tintOverLife_[from], tintOverLife_[to], place - static_cast<float>(from));
}

void ParticleSystem::Draw(Painter& painter) {
    if (particles_.empty()) return;
    if (!picture_ || (atlas_ && version_ != atlas_->version())) FindPicture();
    if (!picture_) return;

    const Vec2 size = picture_->bounds().size();
    quads_.clear();
    for (const Particle& particle : particles_) {
        const float height = particle.size * sizeOverLife_.At(particle.age / particle.life) / 2;
        const Vec2 along = Towards(particle.turn);
        // Both are half extents, and the width follows the picture's shape: one of 40 by 20 at
        // size 20 gets 10 up and 20 to the right.
        const Vec2 up = Vec2(-along.y, along.x) * height, right = along * (height * size.x / size.y);
        const Color color = ColorOf(particle);
        quads_.push_back({Vertex{particle.place - right + up, {0, 0}, color},
                          Vertex{particle.place + right + up, {1, 0}, color},
                          Vertex{particle.place + right - up, {1, 1}, color},
                          Vertex{particle.place - right - up, {0, 1}, color}});
    }
    float scale = size_.most / size.y;
    if (inWorld_) {
        // Emit has scaled the sizes of world particles in the same way.
        scale *= object().worldScale().y;
        painter.UseWorldPoints();
    }
    painter.Draw(*picture_, quads_, additive_ ? Blend::Additive : Blend::Normal, scale);
}

}  // namespace engine
