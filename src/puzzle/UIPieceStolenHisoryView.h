// What others have done to the player's puzzle, the latest first: a strip that slides out of the edge of a
// window.
#pragma once

#include "data/puzzle/PuzzleResponseParams.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/UIFacebookIcon.h"
#include "social/UIUserProfileButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/widget/lists/UISlideButton.h"
#include "ui/widget/lists/UIView.h"

namespace Kd521 {

// A row of a history.
class UILogContent : public SceneObjectBase {
public:
    // An entry that is newer than the last look at the history is marked; not at the first look.
    virtual void InitLogContent(const PieceStolenHistoryParam& entry, bool isFirst,
                                std::int64_t lastUpdateTics);

    Ref<Button> button() const { return profileButton_ ? profileButton_->button() : nullptr; }

protected:
    void Reset() override;

    PieceStolenHistoryParam logParam_{nullptr};

private:
    Ref<UIFacebookIcon> userIcon_;
    Ref<Label> timeLabel_, logLabel_;
    Ref<UIUserProfileButton> profileButton_;
    ObjectRef newIcon_;
    Ref<ColorTween> newTween_;

    TEMPLATE_FIELDS(UILogContent, userIcon_, timeLabel_, logLabel_, profileButton_, newIcon_, newTween_)
};

class UIPieceStolenHistoryLogContent : public UILogContent {
public:
    static constexpr const char* TRAP_PATH =
        "Scene/Casino000/Prefab/Atlas/BattleEventCommon/TrapAtlas.prefab";

    void InitLogContent(const PieceStolenHistoryParam& entry, bool isFirst,
                        std::int64_t lastUpdateTics) override;

protected:
    void Reset() override;

private:
    void InitLogIcon();

    Ref<Sprite> stolenIcon_;

    TEMPLATE_FIELDS(UIPieceStolenHistoryLogContent, stolenIcon_)
};

class UIPieceStolenHisoryView : public UIView {
public:
    void UpdateHistory();

    // --- whether the players in the strip can be touched; it is seen in any case ---
    void InitView() override;
    void EnableView() override { SetProfileButtons(true); }
    void DisableView() override { SetProfileButtons(false); }

protected:
    void OnStart() override { InitView(); }

private:
    void OnSuccessGetHistory(const GetPieceStolenHistoryResponseParam& answer, bool isFirst,
                             std::int64_t lastUpdateTics);
    void CreateHistoryView(const GetPieceStolenHistoryResponseParam& answer, bool isFirst,
                           std::int64_t lastUpdateTics);
    void AddRow(const UISimpleScrollView::Location& cell, const PieceStolenHistoryParam& entry, bool isFirst,
                std::int64_t lastUpdateTics);
    void SetProfileButtons(bool enabled);

    Ref<UISimpleScrollView> simpleScrollView;
    Ref<UIPieceStolenHistoryLogContent> logForm_;
    ObjectRef nothing_;  // says that nobody was there
    bool disableInitUpdateIfAutoSteal_ = false;
    RefList<UIPieceStolenHistoryLogContent> logList_;

    TEMPLATE_FIELDS(UIPieceStolenHisoryView, simpleScrollView, logForm_, nothing_,
                    disableInitUpdateIfAutoSteal_)
};

class UIPieceStolenHistorySlideButton : public UISlideButton {
protected:
    void OnStart() override;

private:
    ButtonSlideType::ID initType_ = ButtonSlideType::ID::STOP_INNER_ENABLE_SLIDE_OUT;
    Ref<UIPieceStolenHisoryView> view_;

    TEMPLATE_FIELDS(UIPieceStolenHistorySlideButton, initType_, view_)
};

}  // namespace Kd521
