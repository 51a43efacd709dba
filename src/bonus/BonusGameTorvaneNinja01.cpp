/*
 * Runs a card game that ends when a ninja is caught or the names run out. Setting extends the
 * given result into a queue of names, and picks draw from its front, whichever card is chosen. A
 * pick throws a star and turns the card; the turn-end event then leads to the result or to
 * AppearNinjaEffectCoroutine, which reopens the game. gameFlow_ carries this cycle: READY while
 * effects run, PLAY for picking, RESULT after the last pick. pickCount_ decides when ninjas flee.
 */
#include "bonus/BonusGameTorvaneNinja01.h"

#include <numbers>

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/Step.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/Panel.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(OpenCardButtonTorvaneNinja01)
REGISTER_COMPONENT(BonusGameTorvaneNinja01)

namespace {

// Both the text on the card and the mark by which SetCardFrontState knows that the label has to
// vanish again.
constexpr const char* MISS = "MISS";
constexpr const char* LEAVES = "TorvaneNinja01BonusGameNinjaOut";

// high itself must not come out: callers use Any(0, size) directly as an index into a list of that
// size.
std::int32_t Any(std::int32_t low, std::int32_t high) {
    return Game::current().devices().random->Range(low, high);
}

}  // namespace

// ---- A card

void OpenCardButtonTorvaneNinja01::SetImage(const std::string& spriteName, const std::string& objectName) {
    if (const auto picture = SafeGetComponentInChildren<Sprite>(cardBackObj(), objectName))
        picture->SetSprite(spriteName);
}

void OpenCardButtonTorvaneNinja01::PlayParticleEffect(const ObjectRef& smokeForm) {
    if (!smokeForm) return;
    const ObjectRef smoke = AddCopy(*smokeForm, &object());
    smoke->SetName("particle");
    smoke->SetActive(true);
}

void OpenCardButtonTorvaneNinja01::FrameUpdate() {
    if (!hand_) hand_ = SafeFindChildren(&object(), "Hand00");
    if (!hand_ || !checkCanPlayBonusGameEvent_) return;
    const bool isShown = CanReact() && canUse_;
    if (hand_->active() != isShown) hand_->SetActive(isShown);
}

// ---- The start

void BonusGameTorvaneNinja01::Init(PickCardsResultParam result, std::int64_t bet,
                                   std::shared_ptr<ChipOffsetHandler> chipOffsetHandler,
                                   Callback<> finishEvent) {
    OpenCardGame::Init(std::move(result), bet, std::move(chipOffsetHandler), std::move(finishEvent));
    if (!canOpenCard()) return;  // OpenCardGame::Init has ended the game already
    gameFlow_ = MINI_GAME_FLOW::READY;
    StartRoutine(BonusGameStartEffectCoroutine(Callback<>(this, [](BonusGameTorvaneNinja01& self) {
        if (!self.alive()) return;
        const Callback<> start(&self, [](BonusGameTorvaneNinja01& game) { game.GameStart(); });
        self.StartRoutine(self.AppearNinjaEffectCoroutine(start));
    })));
}

void BonusGameTorvaneNinja01::Setting() {
    // BonusGame::Setting is called directly, so any Setting of OpenCardGame does not run, and the
    // cards are set up here instead. pickCount_ has to be 0, since the first appearance of the
    // ninjas is recognised by that.
    BonusGame::Setting();
    pickCount_ = 0;
    InitCardName();
    CreateAllCards();
    CreateResultList();
    StartCardShake();
}

const RefList<SceneObject>& BonusGameTorvaneNinja01::cardLocator() const {
    // The list is kept once filled. While there is no model, or its setNum is 0, it stays empty
    // and is looked for again at the next call. Places are numbered from 00, and the first missing
    // number ends the search.
    if (!cardLocator_.empty() || !thisModel() || gameParam().setNum() == 0) return cardLocator_;
    for (std::int32_t i = 0;; ++i) {
        const ObjectRef place = SafeFindChildren(&object(), fmt::format("{}{:02}{}", CARD, i, LOCATOR));
        if (!place) return cardLocator_;
        cardLocator_.push_back(place);
    }
}

const ObjectRef& BonusGameTorvaneNinja01::cardSample() const {
    if (!cardSample_) cardSample_ = FindCardSample<OpenCardButtonTorvaneNinja01>();
    return cardSample_;
}

void BonusGameTorvaneNinja01::CreateAllCards() {
    OpenCardGame::CreateAllCards();
    for (const auto& card : cardList_) {
        // This event moves the game on after a pick; without it gameFlow_ would stay READY once a
        // card has missed.
        card->SetOnTurnEndEvent(Callback<std::string, bool, OpenCardButton::ScoreNames>(
            this, [](BonusGameTorvaneNinja01& self, const std::string& name, bool, const auto&) {
                if (self.alive()) self.OnTurnEnd(name);
            }));
    }
}

// ---- What the cards hide

std::int32_t BonusGameTorvaneNinja01::GetWrongMaxNum(const std::string& scoreName) {
    constexpr std::int32_t OTHERS = 7;
    if (scoreName == NORMAL01) return NORMAL01_WRONG_MAX;
    if (scoreName == NORMAL02) return NORMAL02_WRONG_MAX;
    return scoreName == NORMAL03 ? NORMAL03_WRONG_MAX : OTHERS;
}

// The ninjas who have neither been caught nor run away.
BonusGameTorvaneNinja01::Names BonusGameTorvaneNinja01::GetNotFoundNinjaList(std::int32_t misses,
                                                                             const std::string& scoreName) {
    Names hidden;
    // A ninja stays hidden while fewer misses than his limit come before the catch. With NORMAL01
    // caught and misses equal to NORMAL03_WRONG_MAX, NORMAL03 has fled and is left out. NORMAL03
    // himself is caught before his own limit, so the other two are still there.
    if (scoreName == NORMAL03) return {NORMAL02, NORMAL01};
    if (scoreName == NORMAL02) hidden.push_back(NORMAL01);
    if (scoreName == NORMAL01 && misses < NORMAL02_WRONG_MAX) hidden.push_back(NORMAL02);
    if ((scoreName == NORMAL01 || scoreName == NORMAL02) && misses < NORMAL03_WRONG_MAX)
        hidden.push_back(NORMAL03);
    return hidden;
}

std::int32_t BonusGameTorvaneNinja01::GetLeftNinjaNum(std::int32_t picks) {
    // Relies on NORMAL03_WRONG_MAX being the smaller limit: the third ninja flees first, then the
    // second, and the first stays to the end.
    if (picks < NORMAL03_WRONG_MAX) return 3;
    return picks < NORMAL02_WRONG_MAX ? 2 : 1;
}

std::vector<std::int32_t> BonusGameTorvaneNinja01::CreateShuffleResult(std::int32_t min, std::int32_t max) {
    std::vector<std::int32_t> order;
    for (std::int32_t i = min; i < max; ++i) order.push_back(i);
    const auto count = static_cast<std::int32_t>(order.size());
    for (std::int32_t& one : order) std::swap(one, order[static_cast<std::size_t>(Any(0, count))]);
    return order;
}

void BonusGameTorvaneNinja01::CreateResultList() {
    constexpr std::int32_t BESIDES = 7;  // cards besides that of the ninja who is caught
    if (!HasNextName()) return;
    const std::string caught = pickResults_.results().front();
    // The misses stay below the ninja's limit, so he is caught before he would flee. The automatic
    // player gets no misses in front and meets the given result at its first pick.
    const std::int32_t misses = initAutoSkip_ ? 0 : Any(0, GetWrongMaxNum(caught));
    const Names hidden = GetNotFoundNinjaList(misses, caught);
    JsonList<std::string> names;
    for (std::int32_t i = 0; i < misses; ++i) names.Add(HAZURE);
    for (const std::string& name : pickResults_.results()) names.Add(name);
    for (const std::string& name : hidden) names.Add(name);
    // Filled up so that a single result makes 8 names, for example 2 misses, the catch, 2 hidden
    // ninjas and 3 more misses. What stands behind the catch is seen when the unused cards are
    // turned at the end.
    for (auto left = BESIDES - misses - std::ssize(hidden); left > 0; --left) names.Add(HAZURE);
    pickResults_.set_results(names);
}

// ---- Ninjas

void BonusGameTorvaneNinja01::ShowNinja(const ObjectRef& card, const std::string& scoreName) const {
    const ObjectRef icon = SafeFindChildren(card, "Icon");
    if (const auto amount = SafeGetComponentInChildren<Label>(icon, "l_number"))
        amount->SetText(MsgManager::ToSIPrefixStr(rules::CardChips(CardOf(scoreName).value, bet_),
                                                  NOMAL_DIGIT, 1, false, true));
    if (const auto picture = SafeGetComponentInChildren<Sprite>(icon, "s_ninja")) {
        const std::string slotID = Work::slotStageInfo()->curSlotID();
        picture->SetSprite(BonusGameImageDataManager::GetImageParam(slotID, scoreName).sprite());
    }
}

Routine BonusGameTorvaneNinja01::AppearNinjaEffectCoroutine(Callback<> callback) {
    constexpr float START_TIME = 2, ESCAPE_TIME = 3, AFTERWARDS = 0.2F;
    gameFlow_ = MINI_GAME_FLOW::READY;
    StopCardShake();
    const CardList cards = unUsedCardList_;
    const std::vector<std::int32_t> order = CreateShuffleResult(0, static_cast<std::int32_t>(cards.size()));
    const std::int32_t left = GetLeftNinjaNum(pickCount_);
    const auto cardAt = [&](std::int32_t place) {
        return place < std::ssize(order)
                   ? ObjectRef(
                         &cards[static_cast<std::size_t>(order[static_cast<std::size_t>(place)])]->object())
                   : nullptr;
    };
    // True just at the pick with which a ninja reaches his limit. After other picks the whole show
    // is skipped and play reopens at once.
    const bool isEscape = pickCount_ == NORMAL03_WRONG_MAX || pickCount_ == NORMAL02_WRONG_MAX;
    if (isEscape || pickCount_ == 0) {
        // The ninjas who stay take places 0 to left - 1 of the shuffle, so the place after them is
        // free for the one who flees. When NORMAL03 flees, left is 2: NORMAL01 and NORMAL02 use
        // places 0 and 1, NORMAL03 place 2. His routine runs alongside this one.
        if (isEscape && cardAt(left))
            StartRoutine(GoAwayNinjaEffectCoroutine(cardAt(left),
                                                    pickCount_ == NORMAL03_WRONG_MAX ? NORMAL03 : NORMAL02));

        struct Shown {
            Ref<Animator> ninja;
            ObjectRef icon;
            Ref<Panel> clip;
            Vec3 way;
        };
        std::vector<Shown> shown;
        for (std::int32_t k = 1; k <= left; ++k) {
            const ObjectRef card = cardAt(k - 1);
            if (!card) break;
            ShowNinja(card, fmt::format("{}{:02}", CARD_NAME_NORMAL, k));
            const float angle = Game::current().devices().random->Range(0.0F, 2 * std::numbers::pi_v<float>);
            shown.push_back({SafeGetComponent<Animator>(SafeFindChildren(card, "Ninja")),
                             SafeFindChildren(card, "Icon"),
                             SafeGetComponent<Panel>(SafeFindChildren(card, "ClipPanel")),
                             Vec3(std::cos(angle), std::sin(angle), 0) * ninjaGoAwaySpeed_});
        }
        for (const Shown& one : shown) EnableWithSetTrigger(one.ninja, "IN");
        co_await GameSeconds(isEscape ? ESCAPE_TIME : START_TIME);

        for (const Shown& one : shown) EnableWithSetTrigger(one.ninja, "OUT");
        const float outTime =
            shown.empty() ? 0 : AnimUtil::GetAnimationMotionLength(shown.front().ninja, LEAVES) + AFTERWARDS;
        for (float elapsed = 0; elapsed < outTime; elapsed += FrameDeltaTime()) {
            for (const Shown& one : shown) {
                if (one.icon) one.icon->SetPosition(one.icon->position() + one.way * FrameDeltaTime());
            }
            co_await NextFrame();
        }
        co_await NextFrame();
        // The cards serve again at the next appearance, so the icons that drifted off go back to
        // the origin and the clips are made invisible.
        for (const Shown& one : shown) {
            if (one.icon) one.icon->SetPosition({0, 0, 0});
            if (one.clip) one.clip->SetAlpha(0);
        }
    }
    // PLAY comes before the callback, so that GameStart finds the game open for the automatic
    // player's pick.
    gameFlow_ = MINI_GAME_FLOW::PLAY;
    StartCardShake();
    callback();
}

// The ninja swings to the left first, then runs off to the right.
Routine BonusGameTorvaneNinja01::GoAwayNinjaEffectCoroutine(ObjectRef card, std::string scoreName) {
    constexpr float LOOK = 1, AFTERWARDS = 0.2F, START_TIME = 0.5F, START_WAY = 30;
    const auto ninja = SafeGetComponent<Animator>(SafeFindChildren(card, "Ninja"));
    const ObjectRef icon = SafeFindChildren(card, "Icon"), panel = SafeFindChildren(card, "ClipPanel");
    if (!ninja || !icon || !panel) co_return;
    ShowNinja(card, scoreName);
    EnableWithSetTrigger(ninja, "IN");
    co_await GameSeconds(LOOK);

    const float outTime = AnimUtil::GetAnimationMotionLength(ninja, LEAVES) + AFTERWARDS;
    const ObjectRef frame = SafeFindChildren(icon, "frame");
    if (frame) frame->SetActive(false);
    const Vec3 home = panel->position();
    for (float t = 0; t < START_TIME; t += FrameDeltaTime()) {
        // Half a sine wave: 0 at the start, 30 to the left after 0.25 seconds, and back at 0.5.
        // Frames rarely end exactly there, so the panel is set to home after the loop.
        panel->SetPosition(home -
                           Vec3(START_WAY * std::sin(std::numbers::pi_v<float> * t / START_TIME), 0, 0));
        co_await NextFrame();
    }
    panel->SetPosition(home);
    SoundManager::Play(SEName::WindowOpen);
    // Here the clip panel moves, not the icon as in the other effect, and at 7 times the speed.
    // The run lasts for two loops of outTime, with the OUT trigger between them.
    const auto run = [&] {
        panel->SetPosition(panel->position() + Vec3(7 * ninjaGoAwaySpeed_ * FrameDeltaTime(), 0, 0));
    };
    for (float t = 0; t < outTime; t += FrameDeltaTime()) {
        run();
        co_await NextFrame();
    }
    EnableWithSetTrigger(ninja, "OUT");
    for (float t = 0; t < outTime; t += FrameDeltaTime()) {
        run();
        co_await NextFrame();
    }
    panel->SetPosition({0, 0, 0});
    if (frame) frame->SetActive(true);
}

// ---- A pick

void BonusGameTorvaneNinja01::PickOneCard(const Ref<OpenCardButton>& card) {
    if (!HasNextName() || !canOpenCard()) return;
    // The name comes from the queue, not from the card. It has to be taken before IsGameOver is
    // asked, which also looks at whether names are left.
    const std::string name = DequeueScoreName();
    UpdateCardList(card);
    ++pickCount_;
    // Either state replaces PLAY until the card has turned; RESULT also ends AutoSelectCoroutine.
    gameFlow_ = IsGameOver(name) ? MINI_GAME_FLOW::RESULT : MINI_GAME_FLOW::READY;
    ThrowStar(card->object().parent()->parent()->position(), card, name);
}

void BonusGameTorvaneNinja01::ThrowStar(Vec3 cardPosition, const Ref<OpenCardButton>& card,
                                        const std::string& scoreName) {
    const ObjectRef layer = SafeFindChildren(&object(), "ThrewStarLocator"),
                    hand = SafeFindChildren(tesrik_, "s_tesrik");
    // Without a star or a layer the card turns at once, so the turn-end event still comes and the
    // game goes on.
    if (!throwingStar_ || !layer) return card->TurnOver(scoreName, true);
    const ObjectRef star = AddCopy(*throwingStar_, layer);
    if (hand) star->SetPosition(hand->position());
    star->SetActive(true);
    if (const auto animator = GetAnimator(star)) animator->Play("Rolling");
    StartRoutine(ThrowStarCoroutine(star, cardPosition, card, scoreName));
}

Routine BonusGameTorvaneNinja01::ThrowStarCoroutine(ObjectRef star, Vec3 target, Ref<OpenCardButton> card,
                                                    std::string scoreName) {
    constexpr float STICKS = 0.5F;
    const Vec3 start = star->position();
    const float distance = glm::length(target - start);
    // A distance of 0 skips the flight and with it the division. Otherwise throwStarSpeed_ has to
    // be above 0 for the loop to end. The last step is cut to the distance, so 120 moved of 100
    // lands on the target.
    for (float moved = 0; moved <= distance && distance > 0;) {
        moved += throwStarSpeed_ * FrameDeltaTime();
        star->SetPosition(start + (target - start) / distance * std::min(moved, distance));
        co_await NextFrame();
    }
    star->SetPosition(target);
    if (const auto animator = GetAnimator(star)) animator->Play("RollStop");
    PlaySmoke(card);
    co_await GameSeconds(STICKS);
    // Turning the card leads on to OnTurnEnd, so the next stage waits until the star has stuck for
    // half a second.
    card->TurnOver(scoreName, true);
    SafeDestroy(star);
}

void BonusGameTorvaneNinja01::PlaySmoke(const Ref<OpenCardButton>& card) const {
    if (const auto ninjaCard = Cast<OpenCardButtonTorvaneNinja01>(card))
        ninjaCard->PlayParticleEffect(SafeFindChildren(&object(), "EnemySmoke"));
}

void BonusGameTorvaneNinja01::OnTurnEnd(const std::string& scoreName) {
    if (IsGameOver(scoreName)) return CheckGameOver(scoreName);
    // GameStart lets the automatic player go on, should its first pick have caught nobody.
    StartRoutine(AppearNinjaEffectCoroutine({this, &BonusGameTorvaneNinja01::GameStart}));
}

bool BonusGameTorvaneNinja01::IsGameOver(const std::string& scoreName) {
    return scoreName == NORMAL01 || scoreName == NORMAL02 || scoreName == NORMAL03 || !HasNextName();
}

void BonusGameTorvaneNinja01::SetMultiFront(const PickCardDefineParam&, const Ref<OpenCardButton>& button,
                                            bool isSelected) {
    // The define is ignored: such a card is shown as a miss. A picked one gets the text MISS, one
    // turned at the end stays blank.
    SetCardFrontState(button, isSelected ? MISS : "", SE_HAZURE, false, isSelected, false);
}

void BonusGameTorvaneNinja01::SetCardFrontState(const Ref<OpenCardButton>& button, const std::string& text,
                                                const std::string& soundID, bool backActive, bool textActive,
                                                bool isValid) {
    OpenCardGame::SetCardFrontState(button, text, soundID, backActive, textActive, isValid);
    if (text == MISS)
        StartRoutine(MissLabelInActiveCoroutine(SafeFindChildren(&button->object(), "number_label")));
}

Routine BonusGameTorvaneNinja01::MissLabelInActiveCoroutine(ObjectRef label) {
    constexpr float SHOWN = 1;
    co_await GameSeconds(SHOWN);
    if (label) label->SetActive(false);
}

// ---- The end

Routine BonusGameTorvaneNinja01::DisplayGameResult(std::int64_t resultChips) {
    co_await GameSeconds(GAMEOVER_WAIT_TIME);
    DisplayGrade(resultChips);
}

void BonusGameTorvaneNinja01::UnusedCardTurnOver() {
    for (const auto& card : unUsedCardList_) {
        // Cards and names go in step: after 3 picks from 8, the 5 names left go to the 5 unused
        // cards. Cards beyond the last name stay closed.
        if (!HasNextName()) return;
        PlaySmoke(card);
        card->TurnOver(DequeueScoreName(), false);
    }
}

Routine BonusGameTorvaneNinja01::AutoSelectCoroutine() {
    SetEnableCardList(cardList_, false);
    // A pick that PickOneCard refuses uses up a turn as well, so the loop lasts for at most as
    // many frames as there are cards.
    for (std::size_t i = 0; i < cardList_.size() && !unUsedCardList_.empty(); ++i) {
        const auto count = static_cast<std::int32_t>(unUsedCardList_.size());
        // A copy: the pick takes the card off the list.
        PickOneCard(Ref(unUsedCardList_[static_cast<std::size_t>(Any(0, count))]));
        if (gameFlow_ == MINI_GAME_FLOW::RESULT) co_return;
        co_await NextFrame();
    }
}

}  // namespace Kd521
