/*
 * Draws pages of the debug menu, which read and change the data that the game holds in Work.
 * SetTarget() attaches a page and calls its Init() once, where some pages gather ids, rows or
 * texts; from then on OnGui() runs in each draw, and members carry what was typed from one draw to
 * the next. A click is acted on in the same draw. Resets and user flags are put in a
 * DebugSaveParam, which passes through DebugUserData::AddFlags() and then Save(); the amounts on
 * the player page go through DebugUserData::Update() instead.
 */
#include "debug/DebugGameSubMenus.h"

#include "app/scene/GameSceneTransition.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/DicAreaDataManager.h"
#include "data/lobby/LobbyBannerDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookManager.h"
#include "data/social/FeedDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "debug/DebugSpinResult.h"
#include "debug/DebugUserData.h"
#include "net/GameConnectionManager.h"

namespace gui = engine::gui;
using KD384corwen::DebugGameMenu;

namespace KD384corwen {

using Kd521::DebugTools::DebugUserData;

namespace {

constexpr gui::Style GREEN{16, Color::Rgb(0x80FF80)}, RED{16, Color::Rgb(0xFF8080)};

}  // namespace

// ---- Data Reset

void DebugGameMenu_DataReset::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Data Reset System ☆☆☆☆☆");
    if (!Work::instance()) return;
    // Each run starts from a fresh parameter, so it asks for its own reset and leaves the others
    // unset, while AddFlags() is called every time. The change is a plain function pointer, so the
    // lambdas passed here can capture nothing.
    const auto save = [](void (*change)(DebugSaveParam&)) {
        DebugSaveParam param;
        change(param);
        DebugUserData::AddFlags(param);
        DebugUserData::Save(param);
    };
    const auto isRun = [](float y, const char* title) { return SendFlag({0, y, 200, 20}, title, "Run"); };
    if (isRun(110, "Reset Time Bonus")) {
        Work::timeBonus()->Clear();
        save([](DebugSaveParam& param) { param.set_resetTimeStamps(true); });
    }
    if (isRun(130, "Reset Login Bonus")) save([](DebugSaveParam& param) { param.set_resetLoginBonus(true); });
    if (isRun(150, "Reset Achievement"))
        save([](DebugSaveParam& param) { param.set_resetAchievement(true); });
    if (isRun(170, "Reset User Flag")) {
        // Reset before the save, so that AddFlags() runs on flags already initialised; the
        // parameter itself needs no mark.
        Work::flag()->Init();
        save([](DebugSaveParam&) {});
    }
    if (isRun(190, "Reset Voting Result")) save([](DebugSaveParam& param) { param.set_resetVote(true); });
    // Acts on the data in Work alone; no save goes out from here.
    if (isRun(210, "Reset Stage Progress")) Work::slotStageInfo()->Init();
    if (isRun(230, "Reset Update Info Read"))
        save([](DebugSaveParam& param) { param.set_resetUpdateInfoRead(true); });
    if (isRun(270, "Reset All Data")) ResetAllData();
}

// Puts the zero amounts and the reset marks in one parameter, so a single save covers them. The
// flags are initialised before AddFlags(), in the same order as for the flag reset above.
void DebugGameMenu_DataReset::ResetAllData() {
    DebugSaveParam param;
    param.set_vip(0);
    param.set_exp(0);
    param.set_chip(0);
    param.set_purchasedChip(0);
    param.set_freeGem(0);
    param.set_purchasedGem(0);
    param.set_resetAchievement(true);
    param.set_resetLoginBonus(true);
    param.set_resetTimeStamps(true);
    param.set_resetBank(true);
    param.set_resetVote(true);
    param.set_resetUpdateInfoRead(true);
    Work::flag()->Init();
    DebugUserData::AddFlags(param);
    DebugUserData::Save(param);
}

// ---- Player Data

void DebugGameMenu_PlayerStatus::ShowAmounts() {
    if (!Work::instance()) return;
    incFreeChip = Work::chip()->Free();
    freeGem = Work::gem()->Free();
    incVIPExp = Work::expVip()->exp();
}

// The three amounts go out together, so a caller who changes one passes the other two as they are.
// ShowAmounts() is the callback that fills the fields with what Work then holds.
void DebugGameMenu_PlayerStatus::Update(std::int64_t freeChip, std::int64_t freeGems, std::int64_t vip) {
    DebugUserData::Update(freeChip, freeGems, vip,
                          Callback<>(this, &DebugGameMenu_PlayerStatus::ShowAmounts).BoundTo(*this));
}

std::int64_t DebugGameMenu_PlayerStatus::LimitStage(std::int64_t stage) {
    // One more than the number of stages, since the open stage is one above the last cleared one:
    // with 100 stages, 101 means that all are cleared.
    std::int64_t count = GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT) + 1;
    if (Work::lobby() && Work::lobby()->isEventMap()) {
        const DicAreaDataParam area = DicAreaDataManager::GetAreaData(Work::lobby()->lobbyMapID());
        count = area ? area.allStageCount() : 1;
    }
    // std::clamp needs an upper bound that is not below the lower one, so a count of 0 or less is
    // raised to 1.
    return std::clamp<std::int64_t>(stage, 1, std::max<std::int64_t>(count, 1));
}

void DebugGameMenu_PlayerStatus::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Player Data Edit ☆☆☆☆☆");
    if (!Work::instance()) return;
    // Read anew in each draw, so that a number typed in one row but not yet run does not go out
    // with another row's button.
    const std::int64_t chips = Work::chip()->Free(), gems = Work::gem()->Free(), vip = Work::expVip()->exp();
    if (SendParammeter({0, 110, 100, 20}, "Set VIP Point", incVIPExp)) Update(chips, gems, incVIPExp);
    gui::Label({0, 130, 300, 20}, fmt::format("Set VIP : {}", incVIPExp), GREEN);
    if (SendParammeter({0, 150, 100, 20}, "Set Free Chip", incFreeChip)) Update(incFreeChip, gems, vip);
    gui::Label({0, 170, 300, 20}, fmt::format("Free Chip : {}", incFreeChip), GREEN);
    if (SendParammeter({0, 190, 100, 20}, "Set Free Gem", freeGem)) Update(chips, freeGem, vip);
    gui::Label({0, 210, 300, 20}, fmt::format("Free Gem : {}", freeGem), GREEN);
    // The click brings the number in the field into range; nothing is written to Work or saved.
    if (SendParammeter({0, 230, 100, 20}, "Set Stage ", stage)) stage = LimitStage(stage);
    gui::Label({0, 250, 400, 40}, fmt::format("Open stage : {} and clear stage : {}", stage, stage - 1),
               GREEN);
    if (SendFlag({0, 290, 200, 20}, "Login Proc", "Run")) GameConnectionManager::DebugLogin({});
    gui::Label({0, 330, 400, 40}, "☆☆☆☆☆ User Page ☆☆☆☆☆");
    SendFlag({0, 370, 0, 20}, "", "Open User Page");  // does nothing: there is no such page
}

// ---- Flag Switch

namespace {

template <class Flag>
std::vector<std::string> FlagNames() {
    // Names are read until the first empty one, so a position in the list is also the flag's
    // index, which IDX_TO_ID() takes.
    std::vector<std::string> names;
    for (std::int32_t i = 0; !Flag::IDX_TO_NAME(i).empty(); ++i) names.emplace_back(Flag::IDX_TO_NAME(i));
    return names;
}

}  // namespace

void DebugGameMenu_FlagSet::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Flag Switch System ☆☆☆☆☆");
    if (!Work::instance()) return;
    static const std::vector<std::string> USER = FlagNames<UserFlagID>(), LOCAL = FlagNames<LocalFlagID>();
    const auto& names = isUserFlag ? USER : LOCAL;
    const bool isOn = isUserFlag ? Work::flag()->GetFlag(UserFlagID::IDX_TO_ID(selectFlagIdx))
                                 : Work::flag()->GetFlag(LocalFlagID::IDX_TO_ID(selectFlagIdx));
    gui::Label({0, 90, 400, 20}, names.at(static_cast<std::size_t>(selectFlagIdx)));
    gui::Label({0, 110, 100, 20}, isOn ? "Flag is True" : "Flag is False");
    if (gui::Button({100, 110, 100, 20}, "Switch")) Switch();
    if (gui::Button({220, 110, 100, 20}, isUserFlag ? "To LocalFlag" : "To UserFlag")) {
        isUserFlag = !isUserFlag;
        // The index belongs to the list it was chosen in, and at() throws beyond the end, so a
        // change to a shorter list must start at 0. The draw ends here because names still refers
        // to the old list.
        selectFlagIdx = 0;
        scrollPos = {0, 0};
        return;
    }
    const float height = 20 * static_cast<float>(names.size());
    scrollPos = gui::ScrollArea({0, 140, 400, 300}, scrollPos, {400, height}, [&] {
        selectFlagIdx = gui::SelectionGrid({0, 0, 400, height}, selectFlagIdx, names);
    });
}

// Local flags are changed in Work and that is all; user flags are saved too, with a parameter that
// starts from the current amounts. Index 0 is not switched in either list, though for user flags
// the save still goes out.
void DebugGameMenu_FlagSet::Switch() {
    const auto& flags = Work::flag();
    if (!isUserFlag) {
        const LocalFlagID::ID id = LocalFlagID::IDX_TO_ID(selectFlagIdx);
        if (selectFlagIdx != 0) flags->SetFlag(id, !flags->GetFlag(id));
        return;
    }
    DebugSaveParam param = DebugUserData::CurrentAmounts();
    const UserFlagID::ID id = UserFlagID::IDX_TO_ID(selectFlagIdx);
    if (selectFlagIdx != 0) flags->SetFlag(id, !flags->GetFlag(id));
    DebugUserData::AddFlags(param);
    DebugUserData::Save(param);
}

}  // namespace KD384corwen

namespace Kd521::DebugTools {

using KD384corwen::RED;

// ---- New Slot Play

void DebugGameMenu_FreePlay::Init() {
    for (const auto& [id, machine] : SlotMachineDataManager::GetAllSlotMachineParam()) {
        if (!machine.basic().isBattleSlot()) slotIDs_.push_back(id);
    }
}

void DebugGameMenu_FreePlay::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Free Play ☆☆☆☆☆");
    float y = 130;
    for (const std::string& id : slotIDs_) {
        SendFlag({0, y, 200, 20}, id, "Run");  // does nothing: machines open from the lobby
        y += 20;
    }
    // y already stands below the last machine, so a blank row separates the log: three machines
    // end at 190 and the log starts at 210.
    gui::Label({0, y + 20, 300, 200}, "---- Log ----\n" + log_);
}

// ---- Share

void DebugGameMenu_Share::Init() {
    // Prepares the texts once; OnGui() then edits the same members, so what is typed is not
    // overwritten by the feed data in the next draw.
    const FeedParamData feed = FeedDataManager::GetFeedParam(ID);
    const std::string name = Work::userInfo() ? Work::userInfo()->UserName() : "";
    link_ = FacebookManager::appLink();
    title = MsgManager::ReplaceName(feed.linkTitle(), name);
    title = MsgManager::ReplaceName(title, name, std::string("SLOT_FAFNIR"), std::string("6,000"));
    description = CommonReplaceDiscription(CommonReplaceDiscription(feed.descriptionName(), ID), ID);
    image = GetPictureURL(feed.pictureURL());
}

std::string DebugGameMenu_Share::CommonReplaceDiscription(const std::string& text,
                                                          const std::string& feedID) {
    const FeedParamData feed = FeedDataManager::GetFeedParam(feedID);
    return MsgManager::ReplaceNum(MsgManager::ReplaceName(text, feed.itemData().numToStr()), feed.limitNum());
}

std::string DebugGameMenu_Share::GetPictureURL(const std::string& address) {
    std::string domain = FacebookGameManager::shareIconDomain();
    // Puts a slash between the parts where the domain lacks one: "a" and "b.png" give "a/b.png",
    // as does "a/". An empty domain gets none, so the address stays unchanged.
    if (!domain.empty() && !domain.ends_with('/')) domain += '/';
    return domain + address;
}

void DebugGameMenu_Share::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Share ☆☆☆☆☆");
    gui::Label({0, 110, 300, 20}, "----- Scene Select Share -----");
    if (SendFlag({0, 130, 0, 20}, "", "BigWin"))
        FacebookGameManager::ShareBigWin("FEED_ID_BIGWIN", "ファフ台", 3000, WIN_LEVEL::LV1, {}, false);
    gui::Label({0, 210, 300, 20}, "----- Custom Param Share -----");
    link_ = ChangeParameter({0, 230, 100, 20}, "URL", link_);
    title = ChangeParameter({0, 250, 100, 20}, "Title", title);
    description = ChangeParameter({0, 270, 100, 20}, "Description", description);
    image = ChangeParameter({0, 290, 100, 20}, "imageURL", image);
    SendFlag({0, 310, 0, 20}, "", "custom");  // posts nothing
}

// ---- Spin Result

void DebugGameMenuSpinResult::SetLogState() {
    logStage = Work::slot() && Work::slot()->HasSlotHandler() ? "" : "Please execute in slot scene!";
}

void DebugGameMenuSpinResult::Init() {
    SetLogState();
    if (GameSceneTransition::nowSceneName() != "SlotScene") return;
    if (lastResultList.empty()) {
        row = DebugSpinResult::RowCount();
        // A negative row count is raised to 0, since the cast to an unsigned size would make it
        // huge. When lastResultList already holds rows, they are shown again and not resized.
        lastResultList.resize(static_cast<std::size_t>(std::max(row, 0)));
    }
    rowResultList = lastResultList;
}

// Takes a pointer to a member function, so the three template buttons share the check for a
// running slot. Without one, the rows stay and the log asks for the slot scene.
void DebugGameMenuSpinResult::Take(Template rows) {
    SetLogState();
    if (Work::slot() && Work::slot()->HasSlotHandler())
        rowResultList = (Work::slot()->slotHandler().get()->*rows)();
}

void DebugGameMenuSpinResult::SetReel() {
    SetLogState();
    const SlotSpinResultParam result = DebugSpinResult::GetCurrentSpinResult();
    if (!result) return;
    // Remembered before the attempt, so the rows are kept whatever SetGrid() answers. Without a
    // current result neither they nor the message change.
    lastResultList = rowResultList;
    logMessage = DebugSpinResult::SetGrid(result, rowResultList) ? "Could Set!" : "Couldn't Set...";
}

void DebugGameMenuSpinResult::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Spin Result ☆☆☆☆☆");
    if (SendFlag({0, 110, 0, 20}, "", "Set Template Spin Result")) Take(&ISlotHandler::GetDebugSpinResult);
    if (SendFlag({0, 130, 0, 20}, "", "Set FREE_SPIN 3 Result")) Take(&ISlotHandler::GetFreeSpin3SpinResult);
    if (SendFlag({0, 150, 0, 20}, "", "Set BONUS 3 Result")) Take(&ISlotHandler::GetBonus3SpinResult);
    gui::Label({0, 190, 340, 20}, "Input Connma-Separated Style");
    float y = 210;
    // What is typed stays as text in the row until SetReel() hands it on. y ends below the last
    // row and places the rest: with three rows it is 270, and the Set Reel button stands at 290.
    for (std::size_t i = 0; i < rowResultList.size(); ++i, y += 20)
        rowResultList[i] = ChangeParameter({0, y, 100, 20}, fmt::format("row {}", i), rowResultList[i]);
    if (SendFlag({0, y + 20, 0, 20}, "", "Set Reel")) SetReel();
    if (SendFlag({0, y + 40, 0, 20}, "", "Set Reel & Use This Result")) SetReel();
    // Asked again in each draw, since a slot can open or close while the page is up.
    SetLogState();
    gui::Label({0, y + 80, 300, 20}, "  ---- Log ----");
    gui::Label({0, y + 100, 300, 20}, logStage, RED);
    gui::Label({0, y + 120, 300, 20}, logMessage);
}

// ---- Check Stage

void DebugGameMenuCheckLoad::SetLogState(const std::string& id) {
    const SlotStageParam stage = SlotStageDataManager::GetSlotStageParam(id);
    logStage = stage ? stage.ToJSON() : "";
}

void DebugGameMenuCheckLoad::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Check Load Stage ☆☆☆☆☆");
    stageID = ChangeParameter({0, 110, 100, 20}, "StageID", stageID);
    if (SendFlag({0, 130, 0, 20}, "", "Check Json")) SetLogState(stageID);
    gui::Label({0, 150, 300, 20}, "  ---- Log ----");
    gui::Label({0, 170, 400, 600}, logStage, RED);
}

// ---- Change Map

void DebugGameMenuChangeMap::Init() {
    for (const auto& banner : LobbyBannerDataManager::GetStageEventBannerParams())
        eventIDList.push_back(banner.eventID());
}

void DebugGameMenuChangeMap::OnGui() {
    DebugGameMenuBase::OnGui();
    gui::Label(DebugGameMenu::TITLE_POS, "☆☆☆☆☆ Change Lobby ☆☆☆☆☆");
    float y = 90;
    for (const std::string& id : eventIDList) {
        y += 20;
        // The button comes first in the condition: were the lobby asked first, no buttons would be
        // drawn without one. The loop goes on after a click, so the rest of the list still
        // appears.
        if (!SendFlag({0, y, 0, 20}, "", id) || !Work::lobby()) continue;
        SoundManager::Play(SEName::Click01);
        Work::lobby()->ChangeLobbyType(id, LobbyUtil::GetNextLobbyType(id));
    }
}

}  // namespace Kd521::DebugTools
