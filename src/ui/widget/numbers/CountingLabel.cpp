/*
 * Moves an amount towards its target frame by frame and writes each stage into the label. ChangeTo
 * works on numNow_ and numTarget_ and counts in floats; SetChips works on nowChips_ and
 * targetChips_ in whole numbers. Both put their routine into smoothCoroutine_, so starting one
 * kind of count drops the other. Every count clears isDirty_ before it calls back.
 */
#include "ui/widget/numbers/CountingLabel.h"

#include "core/ImpOperator.h"
#include "core/MathUtil.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/numbers/NumberFormat.h"

namespace Kd384varn {

REGISTER_COMPONENT(CountingLabel)

const Ref<Label>& CountingLabel::uiLabel() {
    if (!uiLabel_) uiLabel_ = GetComponent<Label>();
    return uiLabel_;
}

// ---- Texts

void CountingLabel::set_isChip(bool isChip) {
    isChip_ = isChip;
    // TextOfAny writes chips only from 64-bit values, and LONG is the kind for which OfOwnKind
    // yields them.
    if (isChip) numType_ = TYPE::LONG;
}

void CountingLabel::SetSIPrefix(bool isConvertSIPrefix, std::int32_t intDigit, std::int32_t decimalDigit,
                                bool isZeroPadding, bool removeDecimalZero) {
    isConvertSIPrefix_ = isConvertSIPrefix;
    intDigit_ = intDigit;
    decimalDigit_ = decimalDigit;
    isZeroPadding_ = isZeroPadding;
    removeDecimalZero_ = removeDecimalZero;
    // The short form is applied in GetConvertNumText, which TextOfAny uses only for chips.
    // Switching it off leaves the label in chip mode.
    if (isConvertSIPrefix) set_isChip(true);
}

std::string CountingLabel::GetConvertNumText(std::int64_t chips) const {
    return WithAffix(isConvertSIPrefix_ ? MsgManager::ToSIPrefixStr(chips, intDigit_, decimalDigit_,
                                                                    isZeroPadding_, removeDecimalZero_)
                                        : LongExtension::ToCommaSeparatedString(chips));
}

std::string CountingLabel::TextOfAny(const TaggedNumber& number) const {
    if (const auto* real = std::get_if<float>(&number)) return WithAffix(TextOf(*real));
    if (const auto* whole = std::get_if<std::int32_t>(&number))
        return WithAffix(FormatNumber(std::int64_t{*whole}, format_));
    const auto amount = std::get<std::int64_t>(number);
    return isChip_ ? GetConvertNumText(amount) : WithAffix(FormatNumber(amount, format_));
}

TaggedNumber CountingLabel::OfOwnKind(const TaggedNumber& number) const {
    const auto value = std::visit([](auto any) { return ImpOperator::Cast(any); }, number);
    switch (numType_) {
        case TYPE::INT:
            return static_cast<std::int32_t>(value);
        case TYPE::LONG:
            return static_cast<std::int64_t>(value);
        default:
            return static_cast<float>(value);
    }
}

// ---- At once

void CountingLabel::InitText(TaggedNumber number) {
    EndCount();
    numNow_ = numTarget_ = number;
    // Numbers of another kind leave the chip pair alone, so the next SetChips still starts from
    // its own last target.
    if (const auto* const chips = std::get_if<std::int64_t>(&number)) nowChips_ = targetChips_ = *chips;
    Show(number);
}

void CountingLabel::DirectChange() {
    Show(OfOwnKind(numTarget_));
}

void CountingLabel::EndCount() {
    smoothCoroutine_ = {};
    // The dropped routine no longer reaches the place where it would clear this itself.
    isDirty_ = false;
}

// ---- Counts

void CountingLabel::ChangeTo(const TaggedNumber& value, float smoothTime, float delay,
                             const Callback<>& onEnd) {
    if (smoothTime != LAST_TIME) smoothTime_ = smoothTime;
    if (smoothTime_ > 0) {
        // The new count starts from the former target, not from the number on show: a count from 0
        // to 100 that is sent to 300 halfway goes on from 100.
        numNow_ = std::exchange(numTarget_, value);
        smoothCoroutine_ = Count(delay, onEnd);
        return;
    }
    EndCount();
    numNow_ = numTarget_ = value;
    Show(OfOwnKind(value));
    onEnd();
}

void CountingLabel::Arrive(const TaggedNumber& number, const Callback<>& onEnd) {
    numNow_ = numTarget_ = number;
    Show(number);
    isDirty_ = false;
    onEnd();  // which may start another count here
}

static float AsFloat(const TaggedNumber& number) {
    return std::visit([](auto any) { return static_cast<float>(any); }, number);
}

Routine CountingLabel::CountEvenly(float delay, Callback<> onEnd) {
    isDirty_ = true;
    // Arrive gets this value and not the float `end`, which can hold every whole number only up to
    // 16,777,216.
    const TaggedNumber target = OfOwnKind(numTarget_);
    const float end = AsFloat(target);
    float number = AsFloat(numNow_);
    if (number < end) EnableWithSetTrigger(animator(), "change");
    // Negative when counting down: from 100 to 40 in 2 s it is -30 a second. ChangeTo starts a
    // count only with a smoothTime_ above zero, so the division holds.
    const float rate = (end - number) / smoothTime_;
    co_await WaitUnscaled(delay);

    // A small change of a large amount is lost in rounding, so that only the time tells when it is over.
    for (float passed = 0;;) {
        const float step = UnscaledDeltaTime() * rate;
        number += step;
        passed += UnscaledDeltaTime();
        // Stops within one step of the end instead of passing it: from 0 to 100 in steps of 30,
        // the label shows 30 and 60, and at 90 the loop ends and Arrive shows 100. Equal start and
        // end give a step of 0 and stop here at once.
        if (std::abs(number - end) <= std::abs(step) || passed >= smoothTime_) break;
        switch (numType_) {
            case TYPE::INT:
                Show(Truncate<std::int32_t>(number));
                break;
            case TYPE::LONG:
                Show(Truncate<std::int64_t>(number));
                break;
            default:
                Show(number);
        }
        co_await NextFrame();
    }
    Arrive(target, onEnd);
}

Routine CountingLabel::CountEased(float delay, Callback<> onEnd) {
    isDirty_ = true;
    const float start = AsFloat(OfOwnKind(numNow_)), end = AsFloat(OfOwnKind(numTarget_));
    co_await WaitUnscaled(delay);
    if (end > start) EnableWithSetTrigger(animator(), "change");
    // Begins one frame in, so a smoothTime_ no longer than that frame skips the loop and goes
    // straight to the target.
    for (float passed = UnscaledDeltaTime(); passed < smoothTime_; passed += UnscaledDeltaTime()) {
        Show(MathUtil::SinLerp(start, end, passed / smoothTime_));
        co_await NextFrame();
    }
    // `end` is a float, so TextOf writes the final text too, whatever numType_ says.
    Arrive(end, onEnd);
}

void CountingLabel::SetChips(std::int64_t chips, float smoothTime, Callback<> callback,
                             bool execCallBackAfterRendering) {
    // A hidden label's count rests, and its callback would have to wait, so there the amount is
    // set at once.
    if (smoothTime > 0 && object().active()) {
        nowChips_ = std::exchange(targetChips_, chips);
        smoothCoroutine_ = CountChips(smoothTime, std::move(callback), execCallBackAfterRendering);
        return;
    }
    EndCount();
    nowChips_ = targetChips_ = chips;
    ShowChips();
    callback();
}

Routine CountingLabel::CountChips(float smoothTime, Callback<> callback, bool afterRendering) {
    isDirty_ = true;
    const std::int64_t start = nowChips_, end = targetChips_;
    const double begin = UnscaledNow();
    // Time is read from the clock instead of being summed frame by frame, which is how the count
    // catches up after a rest.
    for (double passed = 0; passed < smoothTime; passed = UnscaledNow() - begin) {
        nowChips_ = MathUtil::LerpDecimal(start, end, static_cast<float>(passed / smoothTime));
        ShowChips();
        co_await NextFrame();
    }
    nowChips_ = end;
    isDirty_ = false;
    ShowChips();
    // The final text is set and isDirty() is already false during this extra frame, but a count
    // started in it still discards the callback.
    if (afterRendering) co_await NextFrame();
    callback();
}

}  // namespace Kd384varn
