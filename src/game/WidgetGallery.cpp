/*
 * Fills one scene with the common widgets and drives them with made-up data. OnCreate sets up the
 * texts, the managers and the user state, which OnStart then needs to fill the list and start the
 * widgets; OnRemove destroys the user state. The button operations change the wallet, the boss or
 * the mission, or set off an effect. Collect does not touch the chip counter itself: FrameUpdate
 * polls the wallet and passes changes on.
 */
#include "game/WidgetGallery.h"

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/GlobalTimer.h"
#include "core/SortingLayerName.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/motion/Tween.h"
#include "game/Managers.h"
#include "ui/widget/lists/UILoopSwitchViewer.h"
#include "ui/widget/lists/UISlideButton.h"
#include "ui/widget/motion/ParticleEffectManager.h"
#include "ui/widget/motion/PjTweenSpecialFadeOut.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/motion/UICurveMoveEffect.h"
#include "ui/widget/numbers/LevelBar.h"
#include "ui/widget/numbers/UIAffixNumber.h"
#include "ui/widget/numbers/UICountDownTimer.h"
#include "ui/widget/numbers/UICountUpGauge.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"

namespace game {

REGISTER_COMPONENT(WidgetGallery)

using Kd384varn::BoardManager;
using Kd384varn::Number;

namespace {

constexpr std::int64_t BOSS_HP = 5000;
constexpr std::int32_t ROWS = 5000;

// Uses the random device of the current game, so a game must exist before the first call.
std::int32_t Draw(std::int32_t low, std::int32_t high) {
    return engine::Game::current().devices().random->Range(low, high);
}

}  // namespace

// Becomes the current source of texts for as long as the object lives; the destructor ends that.
// The dictionary holds a single entry.
WidgetGallery::Texts::Texts() {
    BecomeCurrent();
    CreateDic(0,
              PjSystem::JsonList<MsgData>(R"([{"name": "GALLERY_WAIT", "type": 1, "eng": "Please wait"}])"));
}

void WidgetGallery::OnCreate() {
    texts_ = std::make_unique<Texts>();
    PjSystem::CreateManagers<PjSystem::GlobalTimer, PjSystem::FileListManager, PjSystem::ResourceManager,
                             Kd384varn::ControlManager, BoardManager>(nullptr);

    // The wallet and the stage info used below are caches of this state, so it has to be created
    // first.
    Work::Create();
    Work::chip()->SetChip(12'480'350, 0);
    // The threshold of 100 is the scale for missionProgress_, which Play keeps below 100.
    SlotStageParam stage(R"({"missions": [{"mission": {"type": 1, "threshold": 100}}]})");
    Work::slotStageInfo()->StartMissionPlayMode(stage, "", "", 0);
    boss_.set_maxHP(BOSS_HP);
    boss_.set_hp(BOSS_HP);
}

void WidgetGallery::OnRemove() {
    Work::Destroy();
}

void WidgetGallery::OnStart() {
    BoardManager::LoadStart(UICoinFactoryEffect::WINDOW_NAME, true, {}, false);
    // Both counters are zeroed before FillList, because BuildRow counts built_ up from then on.
    gems_->InitText(0);
    built_->InitText(0);
    FillList();

    // The index of the chosen entry is also the index of the view to show. Both callbacks of the
    // box get the same handler.
    const auto show = [this](std::int32_t index) { views_->EnableView(index); };
    box_->Init(std::make_shared<SelectBoxModel>(std::vector<std::string>{"First", "Second", "Third"}, 0),
               show, show);
    Find<UILoopSwitchViewer>("news")->PlayLoopAnimation();
    Find<UIObjectSpawner>("spawn")->StartSpawn();
    Find<UISlideButton>("slide")->PlaySlideIn();
    // Holding the game sets the time scale of the world's clock to 0; turning the button off sets
    // it back to 1.
    gameHold_->SetTurnOnEvent([] { engine::World::current().clock().SetTimeScale(0); });
    gameHold_->SetTurnOffEvent([] { engine::World::current().clock().SetTimeScale(1); });

    Find<UIGauge>("boss")->SetRatio(1, BOSS_HP, false);
    Find<UICountUpGauge>("damage")->Init(boss_);
    // Gives the number page its first values, so that it is filled before anybody presses the
    // button.
    Count();
    StartTimes();
}

// Compares the wallet's total with that of the last frame and sets the counter only on a change;
// exchange stores the new total and returns the old one. As chipsShown_ starts at -1, the first
// frame sets the counter even for a total of 0.
void WidgetGallery::FrameUpdate() {
    const std::int64_t chips = Work::chip()->TotalSubtractedBuffer();
    if (chips != std::exchange(chipsShown_, chips)) chips_->SetChips(chips, 1);
}

// ---- The list

void WidgetGallery::FillList() {
    // The list receives nothing but ids, "1" to "5000". BuildRow derives all else from them, so
    // they must stay numeric for its stoi.
    std::vector<std::string> ids;
    for (std::int32_t i = 1; i <= ROWS; ++i) ids.push_back(std::to_string(i));
    list_->AllocateGrid(ids, [this](const EventBase& event) { BuildRow(event); });
}

// Fills the cell of one id. Id "10" gets ICONS[10 % 8], the gift, the name "Player 10" and the sum
// (5001 - 10) * 7 = 34,937, so sums fall as the ids rise.
void WidgetGallery::BuildRow(const EventBase& event) {
    constexpr std::array ICONS{"icon_coin", "icon_gem", "icon_gift",   "icon_trophy",
                               "icon_card", "icon_key", "icon_ticket", "icon_shield"};
    const auto cell = UISimpleScrollView::Location::ToLocation(event);
    const std::int32_t number = std::stoi(cell->id);
    const ObjectRef row = AddCopy(*row_, cell->location());
    SafeGetComponentInChildren<engine::Sprite>(row, "icon")
        ->SetSprite(ICONS[static_cast<std::size_t>(number) % ICONS.size()]);
    SafeGetComponentInChildren<engine::Label>(row, "name")->SetText("Player " + cell->id);
    SafeGetComponentInChildren<engine::Label>(row, "sum")
        ->SetText(MsgManager::ToCommaSeparatedStr((ROWS + 1 - number) * 7));
    list_->DragWith(row);
    // Counts builds, not different rows: a row that is built twice counts twice.
    built_->SetText(++rowsBuilt_, 0);
}

// ---- The pages

void WidgetGallery::Count() {
    // Multiplying two draws spreads the amounts over many magnitudes: 250 * 4,000 gives 1,000,000.
    // As scale has 64 bits, so has the product. Both labels get the same amount.
    const std::int64_t scale = Draw(1, 1000), chips = scale * Draw(1, 1'000'000);
    for (const char* name : {"numbers/chips/number", "numbers/short/number"}) {
        SafeFindPath<Number>(&object(), std::string("pages/") + name)->SetChips(chips, 1.5F);
    }
    // Drawn in hundredths, so 1234 becomes 12.34.
    const float growth = static_cast<float>(Draw(0, 10000)) / 100;
    SafeFindPath<UIAffixNumber>(&object(), "pages/numbers/growth/number")->SetText(growth, 1.5F);
}

void WidgetGallery::Collect() {
    constexpr std::int64_t REWARD = 1'000'000;
    // The wallet receives the reward at once. The same amount is registered as a buffer under
    // "Gallery", the name also given to the coin effect, so change both together.
    const auto& wallet = Work::chip();
    wallet->SetChip(wallet->Free() + REWARD, 0);
    wallet->RegistActingBuffer("Gallery", REWARD);
    UICoinFactoryEffect::CreateUIWorldPos("Gallery", 1.5F, object().FindBelow("collect"), chipIcon_, {});
}

void WidgetGallery::Hit() {
    // A hit on a boss with 0 left refills it instead of striking.
    boss_.set_hp(boss_.hp() == 0 ? BOSS_HP : boss_.hp() - Draw(300, 900));
    // Reads the value back from boss_ after the change: a first hit of 600 leaves 4400 of 5000, a
    // ratio of 0.88.
    const float left = static_cast<float>(boss_.hp()) / static_cast<float>(BOSS_HP);
    Find<UIGauge>("boss")->SetRatio(left, boss_.hp(), true);
}

void WidgetGallery::Play() {
    // Wraps around, so the bar also falls back: 35, 70, then 105 % 100 = 5. The percentage is
    // calculated after the new number is set and before the bar is updated.
    missionProgress_ = (missionProgress_ + 35) % 100;
    Work::slotStageInfo()->SetProgressNum(missionProgress_);
    Work::slotStageInfo()->CalcCurProgressPercent();
    Find<Kd384varn::LevelBar>("mission")->UpdateBar(true, 1);
}

void WidgetGallery::StartTimes() {
    // Fifteen seconds from now, in the ticks of utcTicks. Each call takes a new end.
    const std::int64_t end = PjSystem::TimeUtil::utcTicks() + 15 * PjSystem::TimeUtil::NSEC_SECOND;
    Find<UITimerLabelForEndTime>("sale")->StartTimerObservable(end);
    Find<UICountDownTimer>("start")->StartCountDown({});
}

// ---- What moves

void WidgetGallery::Fly() {
    // The gem is counted in the callback of the effect, not when the button is pressed.
    Find<UICurveMoveEffect>("fly")->StartEffect(
        {}, {}, {}, [this](const ObjectRef&) { gems_->SetText(++gemsCollected_, 0); }, {});
}

void WidgetGallery::Vanish() {
    const auto ghost = SafeFindPath<PjTweenSpecialFadeOut>(&object(), "motion/vanish/icon");
    // Once faded out, the icon has its alpha tween rewound, so that it can vanish again.
    ghost->Play([ghost] { ghost->GetComponent<engine::AlphaTween>()->Rewind(); });
}

void WidgetGallery::Celebrate() {
    const ObjectRef place = SafeFindPath(&object(), "motion/celebrate/icon");
    const auto type = Draw(0, 2) == 0 ? ParticleType::Fireworks001 : ParticleType::Fireworks002;
    ParticleEffectManager::instance()->CreateParticleForWidget(type, place, 10, engine::Vec3(0),
                                                               SortingLayerName::Message, true, true);
}

}  // namespace game
