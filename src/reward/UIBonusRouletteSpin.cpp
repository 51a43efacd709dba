// How the rings of the bonus roulette turn: like heavy wheels, and to rest on the pieces that the server has
// drawn.
#include "app/sound/SoundManager.h"
#include "core/MathUtil.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "engine/Game.h"
#include "reward/UIBonusRouletteWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

namespace {

// Moves a value towards a target as a critically damped spring does, never beyond it.
float SmoothDamp(float now, float target, float& speed, float smoothTime, float seconds) {
    // decay comes close to e^-x without calling exp: with a smoothTime of 1 and a frame of 0.02 s,
    // x is 0.04 and both give about 0.961.
    const float omega = 2 / smoothTime, x = omega * seconds;
    const float decay = 1 / (1 + x + 0.48F * x * x + 0.235F * x * x * x);
    const float change = now - target;
    const float step = (speed + omega * change) * seconds;
    speed = (speed - omega * step) * decay;
    const float next = target + (change + step) * decay;
    // True while next is still on the near side of the target. Once it would pass, the value lands
    // on the target and the speed is 0, which also ends the loop of a caller that waits for a low
    // speed.
    if ((target > now) != (next > target)) return next;
    speed = 0;
    return target;
}

// Lets the light on a ring's piece, and the shadow on all others, come or go softly.
void LightUp(const ObjectRef& effect, bool on) {
    const ObjectRef light = SafeFindChildren(effect, "ef");
    // The object must be active before its animator can play. Going out leaves it active, so that
    // the fading can be seen.
    if (on) SafeSetActive(light, true);
    EnableWithSetBool(GetAnimator(light), "out", !on);
}

}  // namespace

// Runs one ring from the start to its rest, and both rings use it at the same time. The ring and
// the name are taken by value, because the routine lives on after the caller has returned. The
// flow text grows by one entry per stage, so it shows how far a ring has come.
Routine UIBonusRouletteWindow::SpinProc(Ring ring, std::string resultLocName,
                                        std::string UIBonusRouletteWindow::* spinProcFlow) {
    std::string& flow = this->*spinProcFlow;
    const float sign = ring.isClockwise ? -1 : 1;
    float angle = ring.locRoulette->rotation();  // kept here: the object folds it into one turn
    const auto turnTo = [&](float to) {
        angle = to;
        ring.locRoulette->SetRotation(angle);
    };

    flow += " 0(wait)";
    for (float left = SPIN_WAIT_SEC; left > 0; left -= UnscaledDeltaTime()) co_await NextFrame();

    flow += " → 1(spinStart)";  // it swings back first
    constexpr float ACCELERATION_BACK = -540;
    // Runs while total is above the negative BACK_TOTAL_ANGLE. The speed is -540·t², so -135
    // degrees a second after half a second, and is held at -360 from about 0.82 s on.
    for (float t = 0, total = 0; total > BACK_TOTAL_ANGLE; co_await NextFrame()) {
        t += UnscaledDeltaTime();
        const float way = std::max(ACCELERATION_BACK * t * t, -DEGREE_360_F) * UnscaledDeltaTime();
        total += way;
        turnTo(angle + sign * way);
    }

    flow += " → 2(accelerate)";
    // Played by the counterclockwise ring alone, or the sound would start twice.
    if (!ring.isClockwise) SoundManager::Play(SEName::Roulette06);
    for (float t = 0;;) {
        t += UnscaledDeltaTime();
        // Grows with the square of the time: 90 degrees a second after half a second, the full 360
        // after one.
        const float speed = std::min(DEGREE_360_F * t * t, DEGREE_360_F);
        turnTo(angle + sign * speed * UnscaledDeltaTime());
        if (speed >= DEGREE_360_F) break;
        co_await NextFrame();
    }

    flow += " → 3(spinning)";
    // Each ring takes its own lock off once it is at full speed.
    --stopBtnLock_;
    while (!rltState.IsStep(ring.stopState)) {  // which may take days
        // fmod keeps the angle within one turn. An ever growing float would lose the small steps
        // of a frame.
        turnTo(std::fmod(angle + sign * DEGREE_360_F * UnscaledDeltaTime(), DEGREE_360_F));
        co_await NextFrame();
    }

    btnRltStop_->Disable(true);
    flow += " → 4(searchStopTiming)";
    const ObjectRef piece = SafeFindChildren(ring.locRoulette, resultLocName);
    // The ring's rotation that cancels the piece's own. The last fmod turns 360 into 0, so the
    // piece at the top has one target only.
    const float target =
        std::fmod(std::abs(GetUnsignAngle(-piece->rotation())), static_cast<float>(DEGREE_360_I));
    const float range = STOP_RANGE * ring.angleOfPiece;
    constexpr float PATIENCE = 5;
    for (float t = 0;; co_await NextFrame()) {
        const float frame = UnscaledDeltaTime();
        t += frame;
        const float travel = frame * DEGREE_360_F;
        const float next =
            std::fmod(ring.locRoulette->rotation() + travel * sign, static_cast<float>(DEGREE_360_I));
        // Around 0 the rotation wraps, so an angle just below 360 is as near as one just above 0,
        // and both ends are tested.
        const bool isAtTop = static_cast<std::int32_t>(target) == 0 &&
                             ((next >= DEGREE_360_F - STOP_RANGE && next <= DEGREE_360_F) ||
                              (next >= 0 && next <= STOP_RANGE));
        const bool isInRange = next >= target - range && next <= target + range;
        // At 60 frames a second a ring moves 6 degrees a frame and can step over a narrow range
        // again and again. After 5 seconds, being within one frame's travel is enough.
        const bool isLongOverdue = t > PATIENCE && next != target && std::abs(next - target) <= travel;
        if (isAtTop || isInRange || isLongOverdue) break;
        turnTo(angle + travel * sign);
    }
    // Set to the exact target, so the error of the last step does not go into the resting place.
    turnTo(target);
    co_await NextFrame();

    flow += " → 5(slowDown)";  // one more turn, to rest somewhere on the piece
    constexpr float SMOOTH_TIME = 1, WIDEST_PIECE = 45;
    // For a target of 90 the counterclockwise ring ends at 450 and the clockwise one at -270, each
    // off by at most range. The angle is not folded here, so the full turn is really made.
    const float end = angle + DEGREE_360_F * sign + Game::current().devices().random->Range(-range, range);
    for (float speed = DEGREE_360_F * sign;;) {
        turnTo(SmoothDamp(angle, end, speed, SMOOTH_TIME, UnscaledDeltaTime()));
        // Narrow pieces need a slower end: a piece of 45 degrees stops at 1 degree a second, one
        // of 22.5 at half of that.
        if (std::abs(speed) <= ring.angleOfPiece / WIDEST_PIECE) break;
        co_await NextFrame();
    }

    flow += " → 6(lightUp)";
    SoundManager::Play(SEName::Roulette03);
    // Roulette06 sounds until the counterclockwise ring rests, then Roulette07 until the clockwise
    // one does.
    SoundManager::Stop(ring.isClockwise ? SEName::Roulette07 : SEName::Roulette06,
                       SoundManager::DefaultSEFadeTime);
    if (!ring.isClockwise) SoundManager::Play(SEName::Roulette07);
    // Takes the ring's real resting angle, random offset included, so the light covers the piece
    // where it lies.
    ring.locEffect->SetWorldAngles({0, 0, ring.locRoulette->worldAngles().z + piece->rotation()});
    LightUp(ring.locEffect, true);
    // The step comes first: with a scale of 1, CountUpScale has no frame to wait for and looks at
    // the step straight away.
    StepForward();
    OnRingStopped(ring);
    flow += " → 7(complete!)";
}

// The counterclockwise ring brings the reward, the clockwise one its multiplier. The roulette
// counts as stopped with the clockwise ring.
void UIBonusRouletteWindow::OnRingStopped(const Ring& ring) {
    if (ring.isClockwise) {
        StartRoutine(CountUpScale());
        isRouletteStopped_ = true;
    } else {
        StartRoutine(CountUpReward());
    }
}

// Turns the light in jumps, five a second in real time, and never ends by itself.
Routine UIBonusRouletteWindow::LightSpinProc() {
    constexpr double INTERVAL = 0.2;
    for (;;) {
        co_await RealSeconds(INTERVAL);
        locLight_->SetRotation(locLight_->rotation() + LIGHT_ANGULAR_ACC);
    }
}

void UIBonusRouletteWindow::StopPieceBlinkEffect() {
    LightUp(locOuterEffect_, false);
    LightUp(locInnerEffect_, false);
}

// ---- What each ring brings

void UIBonusRouletteWindow::ShowBaseBonus() {
    labelBaseBonus_->SetText(
        MsgManager::ToCommaSeparatedStr(MathUtil::LerpDecimal(0, bonusReward_, bonusScale_)));
}

Routine UIBonusRouletteWindow::CountUpReward() {
    SoundManager::Play(SEName::Score01, {.isLoop = true});
    // A press ends the count early; the exact result is set after the loop in either case.
    for (float t = 0; t < COUNTUP_TIMELIMIT && !IsPressed(); co_await NextFrame()) {
        t += UnscaledDeltaTime();
        bonusReward_ = MathUtil::LerpDecimal(0, rewardResult_, std::min(t / COUNTUP_TIMELIMIT, 1.0F));
    }
    SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
    bonusReward_ = rewardResult_;
    ShowBaseBonus();
    // The count may end while another step is still running, and then it must not push the state
    // on.
    if (rltState.IsStep(STATE::COUNT_UP_BASE)) StepForward();
}

Routine UIBonusRouletteWindow::CountUpScale() {
    SoundManager::Play(SEName::Score01, {.isLoop = true});
    // A scale of 1 changes nothing, so its count is skipped.
    for (float t = 0; t < COUNTUP_TIMELIMIT && scaleResult_ > 1 && !IsPressed(); co_await NextFrame()) {
        t += UnscaledDeltaTime();
        // Counts from 1, not 0, so the reward shown does not drop: towards 5, half the time gives
        // 3.
        bonusScale_ = 1 + static_cast<float>(scaleResult_ - 1) * std::min(t / COUNTUP_TIMELIMIT, 1.0F);
    }
    bonusScale_ = static_cast<float>(scaleResult_);
    ShowBaseBonus();
    if (rltState.IsStep(STATE::COUNT_UP_BASE))
        StepForward();
    else
        SoundManager::Stop(SEName::Score01, SoundManager::DefaultSEFadeTime);
}

}  // namespace Kd521
