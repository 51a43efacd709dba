// What `Number` and `UIAffixNumber` share: a label whose amount runs to a new one before the player's eyes.
// Counts go on while a window holds the game, and rest while the label is hidden; only those of `SetChips`
// then make up for the time. A new count takes the place of a running one, whose callback is then never
// called.
#pragma once

#include <variant>

#include "engine/Routine.h"
#include "engine/ui/Label.h"
#include "ui/window/UIPart.h"

namespace Kd384varn {

// Two numbers are equal only when kind and value agree. Amounts of chips are std::int64_t.
using TaggedNumber = std::variant<float, std::int32_t, std::int64_t>;

class CountingLabel : public UIPart {
public:
    MEMBER_ENUM(TYPE, FLOAT, INT, LONG)

    static constexpr float LAST_TIME = -1;  // a count takes as long as the one before

    const Ref<Label>& uiLabel();
    void SetColor(const Color& color) { uiLabel()->SetColor(color); }

    // Shows the number at once, and the next count begins there.
    void InitText(TaggedNumber number);

    // Counts to an amount that never passes through a float. The callback runs once that amount is shown, or
    // after it has been drawn.
    void SetChips(std::int64_t chips, float smoothTime, Callback<> callback = {},
                  bool execCallBackAfterRendering = false);

    // Chips are written with separators between thousands, or short: 12.5M.
    bool isChip() const { return isChip_; }
    void set_isChip(bool isChip);
    void SetSIPrefix(bool isConvertSIPrefix, std::int32_t intDigit, std::int32_t decimalDigit,
                     bool isZeroPadding, bool removeDecimalZero);
    std::string GetConvertNumText(std::int64_t chips) const;

    bool isDirty() const { return isDirty_; }  // while a count runs

    // Shows the target of a count at once. The count itself goes on.
    void DirectChange();

protected:
    void FrameUpdate() override { smoothCoroutine_.Step(); }
    void OnFieldsWritten() override { set_isChip(isChip_ || isConvertSIPrefix_); }

    virtual std::string TextOf(float number) const = 0;
    virtual std::string WithAffix(std::string text) const { return text; }

    bool isCounting() const { return !smoothCoroutine_.ended(); }
    void ChangeTo(const TaggedNumber& value, float smoothTime, float delay, const Callback<>& onEnd);
    virtual Routine Count(float delay, Callback<> onEnd) { return CountEvenly(delay, std::move(onEnd)); }

    Routine CountEvenly(float delay, Callback<> onEnd);
    Routine CountEased(float delay, Callback<> onEnd);

    TaggedNumber numNow_ = -1.0F;  // the number that is shown, or from which a count runs
    TaggedNumber numTarget_ = 0.0F;
    float smoothTime_ = 0;  // seconds
    std::string format_;    // see NumberFormat.h
    TYPE numType_ = TYPE::FLOAT;
    std::int32_t decimalDigit_ = 0;

private:
    Routine CountChips(float smoothTime, Callback<> callback, bool afterRendering);
    void EndCount();
    void Arrive(const TaggedNumber& number, const Callback<>& onEnd);

    TaggedNumber OfOwnKind(const TaggedNumber& number) const;
    std::string TextOfAny(const TaggedNumber& number) const;
    void Show(const TaggedNumber& number) { uiLabel()->SetText(TextOfAny(number)); }
    void ShowChips() { uiLabel()->SetText(GetConvertNumText(nowChips_)); }

    std::int64_t nowChips_ = -1;
    std::int64_t targetChips_ = -1;
    bool isConvertSIPrefix_ = false;
    std::int32_t intDigit_ = 0;
    bool isZeroPadding_ = false;
    bool removeDecimalZero_ = true;
    Routine smoothCoroutine_;
    bool isDirty_ = false;
    bool isChip_ = false;
    Ref<Label> uiLabel_;

    TEMPLATE_FIELDS(CountingLabel, smoothTime_, format_, numType_, isConvertSIPrefix_, intDigit_,
                    decimalDigit_, isZeroPadding_, removeDecimalZero_, isChip_)
};

}  // namespace Kd384varn
