/*
 * Drives a progress bar through START, SHOWING, CLOSING and back to IDLE. SetupInstance stores the
 * goal and the counting function, and FrameUpdate asks that function until the goal is reached.
 * timer_ times the growing and shrinking of the root, while fill_ moves the bar's width by its own
 * clock. Reset must have found root, bar and text before START is handled.
 */
#include "app/scene/LoadingProgressBar.h"

#include "core/GlobalTimer.h"
#include "core/SceneObjects.h"
#include "engine/FieldReader.h"

namespace PjSystem {

REGISTER_COMPONENT(ProgressBar)
REGISTER_COMPONENT(LoadingProgressBar)
REGISTER_COMPONENT(RestartProgressBar)

namespace {

constexpr float SCALING_TIME = 0.5F;
constexpr Vec2 EMPTY_BAR{32, 26};
constexpr float FULL_WIDTH = 540;  // of a full bar, beyond that of the empty one

}  // namespace

void ProgressBar::Reset() {
    root_ = SafeFindChildren(&object(), "root");
    bar_ = SafeGetComponentInChildren<CanvasImage>(&object(), "bar");
    text_ = SafeGetComponentInChildren<CanvasText>(&object(), "text");
}

// The function is called here at once and again while the bar shows, so it must not be empty and
// must stay valid until then. If it already gives max or more, the bar is not started.
void ProgressBar::SetupInstance(std::int32_t max, std::function<std::int32_t()> count) {
    max_ = max;
    callback_ = std::move(count);
    if (root_) root_->SetScale({0, 0, root_->scale().z});
    fill_.reset();
    if (callback_() < max) progressBarState_.set_step(START);
}

void ProgressBar::FrameUpdate() {
    UpdateState();
    if (fill_) AdvanceFill();
}

void ProgressBar::UpdateState() {
    switch (progressBarState_.step()) {
        case START:
            timer_ = 0;
            nowCount_ = callback_();
            fill_ = {.target = nowCount_, .count = 0};
            bar_->SetSize(EMPTY_BAR);
            root_->SetActive(true);
            if (tips_) tips_->SetBool("stays", true);
            return progressBarState_.set_step(SHOWING);
        case SHOWING:
            ScaleRoot(1);
            if (const std::int32_t count = callback_(); count != nowCount_) {
                nowCount_ = count;
                // A finished fill stands at one more than its count: after 2 the bar shows 3, so a
                // new count of 3 starts at 3 without a jump.
                if (!fill_) fill_ = {.target = count, .count = static_cast<float>(count)};
            }
            text_->SetText(fmt::format("{} / {}", nowCount_, max_));
            // The count reaches the goal before the bar does, so closing also waits for the fill.
            if (nowCount_ < max_ || fill_) return;
            text_->SetText("");
            timer_ = 0;
            return progressBarState_.set_step(CLOSING);
        case CLOSING:
            ScaleRoot(0);
            if (timer_ <= SCALING_TIME) return;
            timer_ = 0;
            root_->SetActive(false);
            return progressBarState_.set_step(IDLE);
        default:
            return;
    }
}

void ProgressBar::ScaleRoot(float scale) {
    // timer_ stops just past SCALING_TIME, which is what CLOSING checks. By then share has reached
    // 1, so the scale ends exactly at the wanted one.
    if (timer_ > SCALING_TIME) return;
    timer_ += GlobalTimer::unscaledDeltaTime();
    const float share = std::min(timer_ / SCALING_TIME, 1.F);
    const Vec3 now = root_->scale();
    root_->SetScale({std::lerp(now.x, scale, share), std::lerp(now.y, scale, share), now.z});
}

// Each frame goes on from what the bar shows, so it is quick at first and slow at the end. The bar fills up
// to one more than the count, so that it is never quite empty.
void ProgressBar::AdvanceFill() {
    if (fill_->target != nowCount_) {
        fill_->target = nowCount_;
        fill_->time = 0;
    }
    fill_->time += GlobalTimer::unscaledDeltaTime();
    fill_->count = std::lerp(fill_->count, static_cast<float>(nowCount_ + 1), std::min(fill_->time, 1.F));
    // With max_ 9 and nowCount_ 4 the fill ends at 5 of 10, so the bar is 32 + 540 * 0.5 = 302
    // wide.
    const float share = std::clamp(fill_->count / static_cast<float>(max_ + 1), 0.F, 1.F);
    bar_->SetSize({EMPTY_BAR.x + FULL_WIDTH * share, EMPTY_BAR.y});
    if (fill_->time > 1) fill_.reset();
}

}  // namespace PjSystem
