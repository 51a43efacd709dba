/*
 * Gives one stage on the map its appearance. Init stores the entry and then copies the form that
 * fits the stage's kind; label, card picture and rewards are filled into that copy. Nearly
 * everything else depends on the kind and the symbol, so Init has to come before any other call.
 * Particles are added and removed later on request, and each is remembered in a field so that it
 * exists at most once.
 */
#include "lobby/map/StageRouteData.h"

#include "app/resource/ResourceManager.h"
#include "core/MsgSetterForUILabel.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "engine/FieldReader.h"
#include "engine/Reactive.h"
#include "engine/World.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(StageRouteData)

namespace {

constexpr const char* PARTICLE = "Scene/CasinoLobby/Prefab/ScrollMap/StageParticle.prefab";
constexpr const char* NEW_SLOT_PARTICLE = "Scene/CasinoLobby/Prefab/ScrollMap/NewSlotParticle.prefab";
constexpr const char* LABEL_NEL_SLOT = "new_slot_label";
constexpr std::int64_t USUAL_CHIPS = 100'000'000;

// Names are not unique: all stages of kind NONE are called sdummy and all of kind MOVE smove.
// Others are named by number, such as s12.
std::string NameOf(StageSymbol::SymbolKind kind, std::int32_t stageNum) {
    if (kind == StageSymbol::SymbolKind::MOVE) return "smove";
    return kind == StageSymbol::SymbolKind::NONE ? "sdummy" : fmt::format("s{}", stageNum);
}

void SetText(const ObjectRef& stage, std::string_view name, const std::string& text) {
    if (const auto label = SafeGetComponentInChildren<Label>(stage, name)) label->SetText(text);
}

// Searches all machines for one with this picture. Without a match the result is empty, and
// SetLabelText then leaves the label as it is.
std::string TitleOf(const std::string& machineSprite) {
    for (const auto& [id, machine] : SlotMachineDataManager::GetAllSlotMachineParam()) {
        if (machine.basic().sprite() == machineSprite) return machine.basic().titleMessageID();
    }
    return "";
}

std::int64_t Amount(const std::string& parameter, std::int64_t otherwise) {
    // A name that maps to the default ID counts as unknown and gives the fallback at once. For a
    // known one, the fallback is handed on to GetParam.
    const auto type = GameParamType::NAME_TO_ID(parameter);
    return type == GameParamType::ID{} ? otherwise : GameDataManager::GetParam(type, otherwise);
}

}  // namespace

void StageRouteData::Init(const DicStageDataParam& stage, std::int32_t stageNum, std::string stageID) {
    // The fields come first, since the name, the symbol and the rewards are all derived from them.
    stage_ = stage;
    symbolKind_ = stage.sym();
    stageNum_ = stageNum;
    stageID_ = std::move(stageID);
    stageName_ = NameOf(symbolKind_, stageNum);
    object().SetName(stageName_);
    SetSymbol();
    SetStageNumber();
}

std::int32_t StageRouteData::GetDivCount(const StageRouteData& next) const {
    constexpr float APART = 40;
    // Local positions will do, as stages of a map share one parent, and the scale of the map then
    // does not change the number of dots. The result is cut off: a distance of 100 gives 2, and
    // one of 39 gives 0.
    const Vec2 way = next.object().position() - object().position();
    return static_cast<std::int32_t>(glm::length(way) / APART);
}

// ---- The symbol

ObjectRef StageRouteData::SymbolForm() const {
    using enum SymbolKind;
    switch (symbolKind_) {
        case NORMAL:
            return nomalStage_;
        case BOSS:
            return bossStage_;
        case BONUS:
            return bonusStage_;
        case NEW:
            return newStage_;
        case MOVE:
            return moveStage_;
        case BONUS_INFO:
            return bonusInfoStage_;
        case EXTRA:
            return extraStage_;
        case CHALLENGE:
            return challengeStage_;
        // ITEM_COLLECT has no form of its own and shares the one for battles.
        case ITEM_COLLECT:
        case BATTLE:
            return battleStage_;
        case NONE:
            break;
    }
    return nullptr;
}

void StageRouteData::SetSymbol() {
    const ObjectRef form = SymbolForm();
    // A stage of kind NONE ends here: symbol_ stays empty, and neither label nor rewards are set.
    if (!form) return;
    // The copy has to exist before the next steps, which search for their labels and pictures in
    // it.
    symbol_ = ShowCopy(*form, &object());
    if (symbolKind_ == SymbolKind::NEW) SetNewSlotSymbol();
    SetLabelText();
    SetRewards();
}

void StageRouteData::SetStageNumber() {
    // These two kinds show no stage number. For the others this runs after SetSymbol, so that
    // labels within the copied form are found too.
    if (symbolKind_ == SymbolKind::EXTRA || symbolKind_ == SymbolKind::CHALLENGE) return;
    for (const char* const name : {"level_number01", "level_number02"}) {
        SetText(&object(), name, std::to_string(stageNum_));
    }
}

void StageRouteData::SetNewSlotSymbol() {
    const auto picture = SafeGetComponent<Sprite>(SafeFindPath(symbol_, "all/card"));
    if (!picture) return;
    // The icon name may mean a card or a machine. It is tried as a card first, and only if there
    // is none is it used directly as the name of a sprite.
    const CardDataParam card = CardDataManager::GetCardFromSprite(stage_.iconName());
    if (card && !card.isEmpty())
        UISpriteUtil::ChangeCardImageAsync(picture, nullptr, card);
    else
        picture->SetSprite(stage_.iconName());  // the machine itself
}

// Later stages of new machines have no message, only the machine's picture: they show the title of that
// machine.
void StageRouteData::SetLabelText() {
    const auto label = SafeGetComponentInChildren<MsgSetterForUILabel>(symbol_, LABEL_NEL_SLOT);
    std::string message = stage_.messageID();
    if (message.empty() && symbolKind_ == SymbolKind::NEW) message = TitleOf(stage_.iconName());
    // Without any message the label keeps the text it came with.
    if (label && !message.empty()) label->SetMessageToUILabel(message, MsgType::ID::MSG_TYPE_GAME);
}

void StageRouteData::SetLabelActive(bool active) {
    SafeSetActive(SafeFindChildren(symbol_, LABEL_NEL_SLOT), active);
}

// ---- Rewards

void StageRouteData::SetRewards() {
    using enum SymbolKind;
    // The three kinds exclude each other, so at most one of these blocks runs; other kinds keep
    // their labels untouched. BONUS_INFO and EXTRA each read one pair of parameters for all their
    // stages.
    if (symbolKind_ == BONUS_INFO) {
        SetRewardsInfomation(Amount("EVENT_BOUNS_STAGE_REWARD_CHIPS", USUAL_CHIPS),
                             Amount("EVENT_BOUNS_STAGE_REWARD_GEMS", 2));
    }
    if (symbolKind_ == EXTRA) {
        SetRewardsInfomation(Amount("EVENT_ENDLESS_STAGE_REWARD_CHIPS", USUAL_CHIPS),
                             Amount("EVENT_ENDLESS_STAGE_REWARD_GEMS", 2));
    }
    if (symbolKind_ == CHALLENGE) {
        // Challenges have their own amounts, looked up by stage ID: the ID c1 would read
        // c1_REWARD_CHIPS and c1_REWARD_GEMS. Missing ones fall back to 100 million chips and 5
        // gems.
        SetRewardsInfomation(Amount(stageID_ + "_REWARD_CHIPS", USUAL_CHIPS),
                             Amount(stageID_ + "_REWARD_GEMS", 5));
    }
}

void StageRouteData::SetRewardsInfomation(std::int64_t chips, std::int64_t gems) {
    SetText(&object(), "ChipLabel", MsgManager::ToSIPrefixStr(chips, SIPrefixParameter::GetIntDigitsOnly));
    SetText(&object(), "GemLabel", MsgManager::ToSIPrefixStr(gems, SIPrefixParameter::GetIntDigitsOnly));
}

// ---- Particles

void StageRouteData::CreateStageParticle() {
    const auto button = SafeGetComponentInChildren<BoxCollider>(SafeFindChildren(&object(), "all"), true);
    // The particle hangs on the object that takes the press, so a stage without a collider below
    // "all" gets none. A second call changes nothing.
    if (!button || stageParticle_) return;
    stageParticle_ = ResourceManager::CreateObject(PARTICLE, &button->object());
    // Only on an event map does the "play" part depend on time; elsewhere it stays as the prefab
    // has it. The callback holds a reference to that part, so the subscription must not outlast
    // it.
    if (!Work::lobby()->isEventMap()) return;
    if (const ObjectRef play = SafeFindChildren(stageParticle_, "play")) {
        // Somebody may stay on the map beyond its event's end.
        Watch(*play, &WorkStageEvent::IsAfterEvent).Subscribe([&sign = *play](bool isOver) {
            sign.SetActive(!isOver);
        });
    }
}
void StageRouteData::RemoveStageParticle() {
    // Emptying the field first makes a second call harmless and lets CreateStageParticle build a
    // new one.
    if (const ObjectRef gone = std::exchange(stageParticle_, nullptr)) gone->Destroy();
}

void StageRouteData::CreateNewSlotParticle() {
    // The factory calls this for stages of every kind, open or still ahead, and the choice of NEW
    // and EXTRA is made here.
    if (newSlotParticle_ || (symbolKind_ != SymbolKind::NEW && symbolKind_ != SymbolKind::EXTRA)) return;
    if (const ObjectRef place = SafeFindChildren(symbol_, "NewSlotParticleLocator")) {
        newSlotParticle_ = ResourceManager::CreateObject(NEW_SLOT_PARTICLE, place);
    }
}
void StageRouteData::RemoveNewSlotParticle() {
    // An EXTRA stage keeps its particle, although CreateNewSlotParticle gives it one too.
    if (symbolKind_ != SymbolKind::NEW) return;
    if (const ObjectRef gone = std::exchange(newSlotParticle_, nullptr)) gone->Destroy();
}

}  // namespace Kd521
