// Many small pictures that spring up, fly and fade: sparks, coins, confetti. It follows game time and can be
// advanced by hand; whether anything is drawn makes no difference to it.
//
//   - ParticleSystem:
//       glyph: ⭐                        # or atlas: Common, sprite: spark
//       bursts: { 0: 30 }               # also rate: a second
//       loop: false
//       spread: 360
//       life: [0.5, 1]
//       speed: [100, 400]
//       gravity: [0, -600]
//       sizeOverLife: [[0, 1], [1, 0]]
//       tintOverLife: [ffffff, ffffff00]
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Enum.h"
#include "engine/Random.h"
#include "engine/art/Quad.h"
#include "engine/motion/Curve.h"
#include "engine/ui/Drawable.h"

namespace engine {

class Atlas;
class Picture;

ENUM(ParticleShape, Box, Circle)

// A number that is drawn anew each time; texts give one number or [least, most].
struct NumberRange {
    float least = 0;
    float most = 0;

    NumberRange() = default;
    NumberRange(float number) : least(number), most(number) {}
    NumberRange(float least, float most) : least(least), most(most) {}

    float Draw(Random& random) const { return least == most ? least : random.Range(least, most); }
    void ReadFrom(FieldReader& reader);
};

class ParticleSystem : public Drawable {
public:
    // These three reach the systems below its object too.
    void Play();
    void Stop();  // particles in the air live on
    void Clear();

    void Emit(std::int32_t count);
    // Lets time pass for this system alone.
    void Simulate(double seconds);

    bool isPlaying() const { return playing_; }
    bool isAlive() const { return playing_ || !particles_.empty(); }
    std::int32_t count() const { return static_cast<std::int32_t>(particles_.size()); }

    // Whether it sends out particles by itself while it plays.
    void SetEmission(bool emits) { emits_ = emits; }
    void SetRate(float perSecond) { rate_ = perSecond; }
    // Where particles begin: the size of the shape around its object.
    void SetArea(Vec2 area) { area_ = area; }
    // Each new particle gets a colour between the two.
    void SetColors(const Color& one, const Color& other) { colors_ = {one, other}; }
    void SetLoop(bool loops) { loop_ = loops; }
    // Destroys its object once it has stopped and no particle is left.
    void SetDestroysWhenDone(bool destroys) { destroysWhenDone_ = destroys; }

    void Draw(Painter& painter) override;

protected:
    void OnActivate() override;
    void OnDeactivate() override;
    void AnimationUpdate() override;
    void OnFieldsWritten() override;

private:
    struct Particle {
        Vec2 place, velocity;
        float age, life, size, turn, spin;
        Color color;
    };

    template <class Function>
    void EachBelow(const Function& function);
    void Advance(float seconds);
    void EmitBetween(float from, float to);
    void FindPicture();
    Color ColorOf(const Particle& particle) const;

    // --- what it shows ---
    Ref<Atlas> atlas_;
    std::string sprite_;
    std::string glyph_;
    bool additive_ = false;
    bool inWorld_ = false;  // particles stay behind when the object moves

    // --- when particles begin ---
    float rate_ = 0;                        // a second
    std::map<float, std::int32_t> bursts_;  // so many at a time of each cycle
    float duration_ = 1;                    // of a cycle
    bool loop_ = true;
    bool playsAtOnce_ = true;  // whenever its object is shown
    bool emits_ = true;
    bool destroysWhenDone_ = false;
    std::int32_t limit_ = 1000;

    // --- how; lengths in units of its object, angles in degrees, times in seconds ---
    ParticleShape shape_ = ParticleShape::Box;
    Vec2 area_{0, 0};
    float direction_ = 90;  // counter-clockwise from the right
    float spread_ = 0;      // to both sides together
    NumberRange life_ = 1;
    NumberRange speed_ = 100;
    NumberRange size_ = 20;  // the height
    NumberRange turn_;       // upright ones are drawn much faster where there is no graphics processor
    NumberRange spin_;       // a second
    Vec2 gravity_{0, 0};
    std::vector<Color> colors_{WHITE};
    Curve sizeOverLife_ = Curve::Constant(1);
    std::vector<Color> tintOverLife_;  // spread evenly

    Random random_{static_cast<std::int32_t>(id())};  // leaves the game's own draws alone
    std::vector<Particle> particles_;
    bool playing_ = false;
    float time_ = 0;  // of the cycle
    float owed_ = 0;  // the part of a particle that the rate has not yet filled
    std::shared_ptr<const Picture> picture_;
    std::uint32_t version_ = 0;
    std::vector<Quad> quads_;

    TEMPLATE_FIELDS(ParticleSystem, atlas_, sprite_, glyph_, additive_, inWorld_, rate_, bursts_, duration_,
                    loop_, playsAtOnce_, emits_, destroysWhenDone_, limit_, shape_, area_, direction_,
                    spread_, life_, speed_, size_, turn_, spin_, gravity_, colors_, sizeOverLife_,
                    tintOverLife_)
    TEMPLATE_OPERATIONS(ParticleSystem, Play, Stop, Clear)
};

}  // namespace engine
