/*
 * Shows a big win: the chips count up, the title climbs to the level of the win, and the window
 * closes by tap, button or timer. AddMe creates the model and Setting arms the timer, tap handler,
 * buttons and sounds before the animator starts to climb. PlayOutAnimation only triggers the
 * closing animation. FrameUpdate watches the animator's state by name and, once the end state is
 * reached, calls Uninit and Finish, which hands on the caller's finish event. The auto skip choice
 * lives in the shared configuration and is sent off on closing if it was changed here.
 */
#include "bonus/UIBigwin.h"

#include <array>

#include "app/SystemMain.h"
#include "app/resource/ResourceLoader.h"
#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "core/CommonMessageID.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/FacebookGameManager.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBigwin)

namespace {

constexpr const char* ANIMATION_NAME = "all";
constexpr const char* CHIPS_NUMBER_NAME = "all/object/Score/number";
constexpr const char* FRAME_BUTTON_NAME = "all/fullscreen_button";
constexpr const char* MAIN_BUTTON_LOCATOR = "all/object/button/share_locator";
constexpr const char* SKIP_BUTTON_LOCATOR = "all/object/button/skip_locator";
constexpr const char* CLICK_TO_CLOSE = "click_to_close";
constexpr const char* COIN_SE = SEName::Coin01;
constexpr float COIN_FADE = 0.3F;

// States in which the title has come to rest. They are compared by exact name with the animator's
// state, so renaming one there would leave a tap on the frame skipping instead of closing.
constexpr std::string_view STAY_STATES[] = {"Youwin_Nt", "Bigwin_Nt", "Megawin_Nt", "Epicwin_Nt"};
constexpr const char* END_STATE = "InactiveAnimation";

// One row per win level. Of uses the value of WIN_LEVEL as the index, so the rows must keep the
// order of its values; a level beyond the table throws. The times are in seconds.
struct Level {
    const char* animation;  // that the animator plays up to
    float countTime;
    float skipTime;
    const char* feed;
    const char* sound;  // when the title reaches this level
};
constexpr std::array<Level, 4> LEVELS{{{"", 4, 10, "BIGWIN", SEName::Result01},
                                       {"bigWin", 4, 10, "BIGWIN", "SE_RESULT02"},
                                       {"megaWin", 6, 20, "MEGAWIN", "SE_RESULT03"},
                                       {"epicWin", 8, 30, "EPICWIN", "SE_RESULT04"}}};
const Level& Of(WIN_LEVEL level) {
    return LEVELS.at(static_cast<std::size_t>(level));
}

std::string Text(std::string_view id) {
    return MsgManager::GetText(id);
}

}  // namespace

float UIBigwin::GetSkipTime(WIN_LEVEL level, bool autoSkip) {
    // Counting time plus time to look at the total. The top level stays 8 + 30 = 38 seconds, or 8
    // + 30 / 3 = 18 with auto skip; only the looking is shortened, never the counting.
    return Of(level).countTime + Of(level).skipTime / (autoSkip ? 3 : 1);
}
const char* UIBigwin::GetAnimationName(WIN_LEVEL level) {
    return Of(level).animation;
}
float UIBigwin::GetChipsCountTime(WIN_LEVEL level) {
    return Of(level).countTime;
}
std::string UIBigwin::GetFeedID(WIN_LEVEL level) {
    return std::string("FEED_ID_") + Of(level).feed;
}

// ---- Its parts

const Ref<Animator>& UIBigwin::animator() {
    if (!animator_) animator_ = SafeFindPath<Animator>(thisModel(), ANIMATION_NAME);
    return animator_;
}
const Ref<Number>& UIBigwin::chipsNumber() {
    if (!chipsNumber_) chipsNumber_ = SafeFindPath<Number>(thisModel(), CHIPS_NUMBER_NAME);
    return chipsNumber_;
}
const Ref<Button>& UIBigwin::frameButton() {
    if (!frameButton_) frameButton_ = SafeFindPath<Button>(thisModel(), FRAME_BUTTON_NAME);
    return frameButton_;
}
const Ref<Label>& UIBigwin::closeLabel() {
    if (!closeLabel_) closeLabel_ = SafeGetComponentInChildren<Label>(uiRoot(), CLICK_TO_CLOSE);
    return closeLabel_;
}

// ---- Opening

void UIBigwin::AddMe(std::int64_t winPoint, Callback<> enterEvent, Callback<> finishEvent, WIN_LEVEL level) {
    const auto window = FetchPresentation<UIBigwin>();
    if (window && !window->IsCanCreate()) return window->Finish(true);
    if (window) window->CreateModel(std::string(BASE_PATH) + MY_PATH, true, true);
    if (!window || !window->thisModel()) return finishEvent();
    window->Init();
    window->Setting(winPoint, enterEvent, std::move(finishEvent), level, Work::config()->isAutoSkipBigWin);
}

void UIBigwin::Init() {
    UIBoardBase_Varn::Init();
    SoundManager::Play(COIN_SE);
}

void UIBigwin::Setting(std::int64_t winPoint, const Callback<>& enterEvent, Callback<> finishEvent,
                       WIN_LEVEL level, bool autoSkip) {
    finishEvent_ = std::move(finishEvent);
    // Refilled at every opening, because SetSoundEffect empties each entry it plays.
    performanceSEList_.clear();
    for (std::size_t i = 0; i < LEVELS.size(); ++i)
        performanceSEList_[static_cast<WIN_LEVEL>(i)] = LEVELS[i].sound;
    // The choice as it was on opening. Finish compares with it to decide whether anything needs
    // saving.
    initSkipflag_ = autoSkip;
    isChangedEvent_ = false;
    StartRoutine(CloseAfter(GetSkipTime(level, autoSkip), level, autoSkip));
    if (closeLabel()) closeLabel()->SetText(Text("MSG_ID_GAME_CLICK_TO_CLOSE"));
    if (chipsNumber()) chipsNumber()->SetText(winPoint, GetChipsCountTime(level));

    CreateBackEffects(level);
    const std::string animationName = GetAnimationName(level);
    if (frameButton()) {
        // While the title is still climbing, a tap jumps to the result. Skip and FrameUpdate later
        // replace this handler by one that closes.
        frameButton()->SetDeleTriggerEvent(
            Callback<>(this, [=](UIBigwin& self) { self.Skip(level, winPoint, animationName); }));
    }
    CreateMainButton(winPoint, level);
    CreateAutoSkipCheckBox();

    const auto soundOf = [this](WIN_LEVEL stage) {
        return Callback<>(this, [stage](UIBigwin& self) { self.SetSoundEffect(stage); });
    };
    NotifyOnEnter<DeleNotify1>(animator(), soundOf(WIN_LEVEL::NONE));
    NotifyOnEnter<DeleNotify2>(animator(), soundOf(WIN_LEVEL::LV1));
    NotifyOnEnter<DeleNotify3>(animator(), soundOf(WIN_LEVEL::LV2));
    NotifyOnEnter<DeleNotify4>(animator(), soundOf(WIN_LEVEL::LV3));
    NotifyOnEnter<DeleNotify1>(animator(), enterEvent);
    // Comes last, so that the notifications are in place before the animator moves on. The lowest
    // level has no name here and stays with the first title.
    if (!animationName.empty()) EnableWithSetBool(animator(), animationName, true);
}

void UIBigwin::CreateBackEffects(WIN_LEVEL level) {
    CreateBackParticleEffect00(thisModel());
    if (level == WIN_LEVEL::LV1 || level == WIN_LEVEL::LV2) CreateBackParticleEffect01(thisModel(), "");
    if (level == WIN_LEVEL::LV3) CreateBackParticleEffect02(thisModel());
}

// ---- Its buttons

void UIBigwin::ShowWithButtons(const ObjectRef& object, const Ref<Button_2D>& shining) {
    if (!object) return;
    // Hidden until the animator enters a state with DeleNotify6. All such states are armed, as the
    // one that comes depends on the level. The object is tested again inside, since it may be gone
    // by then.
    object->SetActive(false);
    if (!animator()) return;
    for (const auto& notify : animator()->Behaviours<DeleNotify6>()) {
        notify->SetEnterTemporaryNotify([object, shining] {
            if (!object) return;
            object->SetActive(true);
            if (shining) shining->Shine(true);  // the button's animator has started over
        });
    }
}

void UIBigwin::CreateMainButton(std::int64_t winPoint, WIN_LEVEL level) {
    using Word = FrequentlyUsedWords::ID;
    // With a Facebook account the button shares first, and the window plays out from the callback
    // of the sharing. Otherwise it is a plain OK that closes.
    const bool canShare = SystemMain::IsFacebookAccountPlay();
    const auto button = CreateButtonGreen400x75(
        SafeFindPath(thisModel(), MAIN_BUTTON_LOCATOR),
        FrequentlyUsedWords::FREQUENTLY_USED_WORKS(canShare ? Word::SHARE_TWO : Word::OK),
        Callback<>(
            this,
            [=](UIBigwin& self) { canShare ? self.ShareBigWin(winPoint, level) : self.PlayOutAnimation(); }),
        Callback<>(this, &UIBigwin::Uninit));
    if (button) ShowWithButtons(&button->object(), button);
}

void UIBigwin::CreateAutoSkipCheckBox() {
    const ObjectRef box = ResourceLoader::CreateSceneObject(std::string(BASE_PATH) + BUTTON_CHECK_PATH,
                                                            SafeFindPath(thisModel(), SKIP_BUTTON_LOCATOR));
    if (!box) return;
    check_ = SafeFindChildren(box, "check");
    SafeSetActive(check_, Work::config()->isAutoSkipBigWin);
    if (const auto label = SafeGetComponentInChildren<Label>(box, "appeal_label")) {
        label->SetText(Text("MSG_ID_GAME_BTN_AUTO_SKIP_BIGWIN"));
    }
    if (const auto button = box->GetComponentInChildren<Button>(true)) {
        button->AddDeleTriggerEvent(Callback<>(this, [](UIBigwin& self) {
            // Touching the box cancels the timer of CloseAfter, so the window does not close under
            // the player's finger and now waits for a tap. The new choice affects the timing from
            // the next opening on.
            self.StopAllRoutines();
            SetAutoSkip(!Work::config()->isAutoSkipBigWin);
            SafeSetActive(self.check_, Work::config()->isAutoSkipBigWin);
        }));
    }
    ShowWithButtons(box);
}

void UIBigwin::SetAutoSkip(bool skip) {
    Work::config()->isAutoSkipBigWin = skip;
}

void UIBigwin::ShareBigWin(std::int64_t winPoint, WIN_LEVEL level) {
    const std::string slotID = Work::slotStageInfo()->curSlotID();
    FacebookGameManager::ShareBigWin(
        GetFeedID(level), slotID, winPoint, level, [self = Ref(this)] { self->PlayOutAnimation(); },
        slotID == "SLOT_HBATTLE_01");  // the names of its shared pictures end with "_0"
}

// ---- Its course

Routine UIBigwin::CloseAfter(float seconds, WIN_LEVEL level, bool autoSkip) {
    co_await GameSeconds(seconds);
    // The top level without auto skip ignores the timer and stays until the player closes it.
    if (level != WIN_LEVEL::LV3 || autoSkip) PlayOutAnimation();
}

void UIBigwin::FrameUpdate() {
    if (!thisModel() || !animator()) return;
    // Settings that were tapped just before open above it, and save what is chosen there.
    const bool isBrief = Work::config()->isAutoSkipBigWin;
    // A tap on the window's own box changes the mark and the configuration together, so a
    // difference here means the choice was made elsewhere. It is saved there already; taking it
    // over as the starting value keeps Finish from saving it again.
    if (check_ && check_->activeSelf() != isBrief) {
        check_->SetActive(isBrief);
        initSkipflag_ = isBrief;
    }
    const std::string& state = animator()->state();
    // Done only once per opening. Otherwise the next frame in a resting state would bring back the
    // handler that PlayOutAnimation has just removed, and further taps would start the closing
    // again.
    if (!isChangedEvent_ && std::ranges::find(STAY_STATES, state) != std::end(STAY_STATES)) {
        isChangedEvent_ = true;
        if (frameButton()) frameButton()->SetDeleTriggerEvent(Callback<>(this, &UIBigwin::PlayOutAnimation));
    }
    if (state == END_STATE) {
        Uninit();
        Finish(true);
    }
}

void UIBigwin::Skip(WIN_LEVEL level, std::int64_t winPoint, const std::string& animationName) {
    if (!thisModel()) return;
    if (chipsNumber()) chipsNumber()->SetText(winPoint, Number::LAST_TIME);  // the total at once
    if (animator()) {
        EnableWithSetTrigger(animator(), "skip");
        if (!animationName.empty()) EnableWithSetBool(animator(), animationName, true);
        // From now on a tap closes, without waiting for FrameUpdate to see a resting state.
        if (frameButton()) frameButton()->SetDeleTriggerEvent(Callback<>(this, &UIBigwin::PlayOutAnimation));
    }
    SetSoundEffect(level);
}

void UIBigwin::SetSoundEffect(WIN_LEVEL level) {
    // Taking the name out lets each level sound at most once per opening, even if Skip and the
    // animator both reach it. Running effects are stopped in either case, also when there is
    // nothing left to play.
    const std::string sound = std::exchange(performanceSEList_[level], "");
    SoundManager::StopAllSE(SoundManager::DefaultSEFadeTime);
    if (!sound.empty()) SoundManager::Play(sound);
}

void UIBigwin::PlayOutAnimation() {
    if (!thisModel()) return;
    if (frameButton()) frameButton()->SetDeleTriggerEvent({});  // further taps must not begin it again
    EnableWithSetTrigger(animator(), "out");
    if (closeLabel()) closeLabel()->object().SetActive(false);
    // Calls the base version, not the one of this class: stopping the coin sound is left to
    // Uninit, which FrameUpdate calls when the closing animation has ended.
    UIBoardBase_Varn::Uninit();
}

// ---- Closing

void UIBigwin::Uninit() {
    if (!thisModel()) return;
    UIBoardBase_Varn::Uninit();
    SoundManager::Stop(COIN_SE, COIN_FADE);
}

void UIBigwin::Finish(bool isInList, Callback<> callback) {
    if (!thisModel()) return;
    // Switching the box on and off again equals the starting value and sends nothing.
    if (Work::config()->isAutoSkipBigWin != initSkipflag_) GameConnectionManager::SaveCurConfig({});
    // The member is emptied before the event is handed on, so it cannot run twice, and an event
    // that opens the next big win does not find the old one still stored.
    UIBoardBase_Varn::Finish(isInList, std::exchange(finishEvent_, {}));
}

}  // namespace Kd521
