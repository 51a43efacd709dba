// The picture of a widget that a blast breaks into pieces. SimpleCollapseEffectController.h says what each
// value means.
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/trigonometric.hpp>

#include "engine/SceneObject.h"
#include "engine/ui/Material.h"
#include "ui/widget/pictures/SimpleCollapseEffectController.h"

namespace Kd521 {
namespace {

// Two values between which each piece has its own, at every drawing the same.
class Range {
public:
    Range(const Material& material, const std::string& name)
        : least_(material.Vector(name + "Min")), most_(material.Vector(name + "Max")) {
        // Mixing in the name gives each property its own salt, so that a piece with a high speed
        // does not also get a high value everywhere else.
        for (const char c : name) salt_ = (salt_ ^ static_cast<unsigned char>(c)) * 0x01000193U;
    }
    Vec4 VectorOf(std::uint32_t piece) const {
        if (least_ == most_) return least_;
        // The + 1 keeps piece 0 from multiplying to 0, which would leave only the salt.
        std::uint32_t hash = (piece + 1) * 0x9E3779B1U ^ salt_;
        hash = (hash ^ hash >> 15) * 0x2C1B3C6DU;
        hash = (hash ^ hash >> 12) * 0x297A2D39U;
        // The shift leaves 24 bits, which a float holds exactly, so the weight runs from 0 to 1
        // with both ends included. All four components share the one weight.
        return glm::mix(least_, most_, static_cast<float>(hash >> 8) / 0xFFFFFF);
    }
    float Of(std::uint32_t piece) const { return VectorOf(piece).x; }

private:
    Vec4 least_, most_;
    std::uint32_t salt_ = 0x811C9DC5U;
};

Color ToColor(Vec4 value) {
    return {value.x, value.y, value.z, value.w};
}

// Turns from the x axis towards the y axis: (1, 0) by 90 degrees becomes (0, 1).
Vec2 Turned(Vec2 way, float degrees) {
    const float sin = std::sin(glm::radians(degrees)), cos = std::cos(glm::radians(degrees));
    return {way.x * cos - way.y * sin, way.x * sin + way.y * cos};
}

// Works out where a piece is at the elapsed time straight from the material's values. Nothing is
// carried over from one drawing to the next, so time can also run backwards or jump.
class Collapse {
public:
    Collapse(const Material& material, const SceneObject& object)
        : material_(material), toCanvas_(object.worldMatrix()) {
        // Dividing the x, y and z of each column takes the root's scale out: with a scale of 0.01,
        // a world position of 2 becomes 200. The blast centre is given in the same units. The
        // inverse below must be taken after this.
        for (glm::length_t axis = 0; axis < 4; ++axis)
            toCanvas_[axis] /= Vec4(Vec3(Number("_UIRootScale")), 1);
        toObject_ = glm::affineInverse(toCanvas_);
    }

    // False when nothing is left of the piece.
    bool Move(Quad& quad, std::uint32_t piece) const {
        Vec2 middle{0, 0};
        for (const Vertex& corner : quad) middle += corner.position / 4.F;
        const Vec2 place(toCanvas_ * Vec4(middle, 0, 1));
        const float time = SecondsOnTheWay(place, piece);
        const Color tint = TintAfter(time, piece);
        // The tint comes before the early return, because pieces that do not move yet take the
        // diffuse colour too.
        for (Vertex& corner : quad) corner.color = corner.color * tint;
        if (time <= 0) return true;

        const std::optional<Vec2> way = WayAfter(time, place, piece);
        // Both change evenly with time. A scale speed of -0.5 brings the size to 0 after two
        // seconds, and the piece is dropped.
        const float size = 1 + scaleSpeed_.Of(piece) * time, turn = rotateSpeed_.Of(piece) * time;
        if (!way || size <= 0 || tint.a <= 0) return false;
        const Vec2 moved(toObject_ * Vec4(place + *way, 0, 1));
        // The corners turn and scale around the piece's own middle, which is then put at the new
        // place.
        for (Vertex& corner : quad) corner.position = moved + Turned(corner.position - middle, turn) * size;
        return true;
    }

private:
    float Number(std::string_view name) const { return material_.Number(name); }

    // Seconds since the blast set this piece in motion, 0 if it has not. At distance 300 with a
    // start radius of 100 and a speed of 400, the blast needs 0.5 seconds; with a delay of 0.5 and
    // 2 seconds elapsed, 1 is left.
    float SecondsOnTheWay(Vec2 place, std::uint32_t piece) const {
        const float distance = glm::distance(place, center_) + collisionMargin_.Of(piece);
        const float way = std::max(distance - startRadius_, 0.F);
        // A piece beyond the largest radius stays put. So does one outside the start radius when
        // the blast does not spread, which also avoids dividing by 0.
        if (distance > maxRadius_ || (way > 0 && blastSpeed_ <= 0)) return 0;
        return std::max(elapsed_ - (way > 0 ? way / blastSpeed_ : 0) - moveDelay_.Of(piece), 0.F);
    }

    // None for a piece that has flown too far.
    std::optional<Vec2> WayAfter(float time, Vec2 place, std::uint32_t piece) const {
        // A piece right at the centre has no direction of its own, and normalizing a zero vector
        // would give NaN.
        const Vec2 away =
            place == center_ ? Vec2(material_.Vector("_BlastAxis")) : glm::normalize(place - center_);
        // Speed 100, nothing carried over and acceleration 20 give 200 + 40 = 240 after two
        // seconds.
        float length = (speed_.Of(piece) + carried_) * time + accel_.Of(piece) * time * time / 2;
        if (length > maxLength_ && deletesBeyond_) return std::nullopt;
        // The latitude tilts the flight out of the picture's plane, of which only the cosine is
        // seen: 60 degrees halve the length. The limit applies before that.
        length = std::min(length, maxLength_) * std::cos(glm::radians(latitude_.Of(piece)));
        return Turned(away, longitude_.Of(piece)) * length +
               Vec2(gravity_.VectorOf(piece)) * (time * time / 2);
    }

    Color TintAfter(float time, std::uint32_t piece) const {
        if (time <= 0) return diffuse_;
        const Color tint =
            Mix(diffuse_ * mulColor_, addColor_, std::clamp(addRateSpeed_.Of(piece) * time, 0.F, 1.F));
        // The alpha is worked out apart from the mix, so the alpha of addColor_ has no effect.
        return tint.WithAlpha(diffuse_.a * mulColor_.a * std::max(1 - alphaDecSpeed_.Of(piece) * time, 0.F));
    }

    // Held by reference, so the material must outlive this object. It also has to stay the first
    // member, since the initializers below read from it.
    const Material& material_;
    Mat4 toCanvas_;  // from the widget's object, in whose units the corners are
    Mat4 toObject_;

    const float elapsed_ = Number("_ElapsedTime");
    const Vec2 center_{material_.Vector("_BlastCenter")};
    const float startRadius_ = Number("_StartBlastRadius");
    const float blastSpeed_ = Number("_BlastExpandSpeed");
    const float maxRadius_ = Number("_MaxBlastRadius");
    const Range moveDelay_{material_, "_ParticleMoveDelay"};
    const Range collisionMargin_{material_, "_ParticleCollisionMargin"};

    const Range speed_{material_, "_ParticleSpeed"};
    const Range accel_{material_, "_ParticleAccel"};
    // Needs blastSpeed_, which therefore has to be declared earlier.
    const float carried_ = blastSpeed_ * Number("_BlastExpandSpeedTransRatio");
    const Range latitude_{material_, "_ParticleTransLatitude"};
    const Range longitude_{material_, "_ParticleTransLongitude"};
    const float maxLength_ = Number("_ParticleMaxTransLengthByBlast");
    const bool deletesBeyond_ = Number("_DeleteParticleOnOverMaxTransLengthByBlast") != 0;
    const Range gravity_{material_, "_ParticleGravity"};

    const Range rotateSpeed_{material_, "_ParticleRotateSpeed"};
    const Range scaleSpeed_{material_, "_ParticleScaleSpeed"};
    const Range alphaDecSpeed_{material_, "_ParticleAlphaDecSpeed"};
    const Range addRateSpeed_{material_, "_ParticleAddColorRateIncSpeed"};
    const Color diffuse_ = ToColor(material_.Vector("_Diffuse"));
    const Color mulColor_ = ToColor(material_.Vector("_ParticleMulColor"));
    const Color addColor_ = ToColor(material_.Vector("_ParticleAddColor"));
};

void MovePieces(std::vector<Quad>& quads, const Material& material, const SceneObject& object) {
    const Collapse collapse(material, object);
    std::vector<Quad> left;
    for (std::uint32_t piece = 0; Quad quad : quads) {
        // The number goes up for dropped pieces too, so those behind them keep their own random
        // values.
        if (collapse.Move(quad, piece++)) left.push_back(quad);
    }
    quads = std::move(left);
}

// The constant exists only so that the registration runs during static initialization.
[[maybe_unused]] const bool REGISTERED =
    (RegisterShader(SimpleCollapseParameters::SHADER, {.corners = MovePieces}), true);

}  // namespace
}  // namespace Kd521
