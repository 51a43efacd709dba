/*
 * Gives single machines what sets them apart from SlotHandler: symbols to emphasise, a flag for
 * the first large win, fog around free spins, and other ways to start the reels. Machines with
 * questions or false grids cast the panel to the type they need and fall back to the base start
 * when the cast fails or there is no spin result. CanPlaySymbolChange narrows down when a symbol
 * change may be shown, and the answer of DecideSymbolChange is handed to the panel. Chances are
 * drawn through the random device of the current game.
 */
#include "slot/machines/MachineControllers.h"

#include "bonus/UIWhiteOut.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/DummyResultGenerator.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "slot/reels/SlotPanelMostCollectedSpriteChange.h"
#include "slot/reels/SlotPanelROrevirIze01.h"
#include "slot/reels/SlotPanelTorvaneNinja01.h"
#include "slot/reels/SlotPanelViduZazador01.h"

namespace Kd521 {

// SlotHandlerWithQuestions and SlotHandlerInFog have code below but no entry here; the first only
// lends its start to four of the listed machines.
REGISTER_COMPONENT(SlotHandlerRizozaz01)
REGISTER_COMPONENT(SlotHandlerRizozaz02)
REGISTER_COMPONENT(SlotHandlerBehemoth01)
REGISTER_COMPONENT(SlotHandlerROrevirIze01)
REGISTER_COMPONENT(SlotHandlerZizoRiv01)
REGISTER_COMPONENT(SlotHandlerDeziridaDoroveva01)
REGISTER_COMPONENT(SlotHandlerFafnir01)
REGISTER_COMPONENT(SlotHandlerHunter01)
REGISTER_COMPONENT(SlotHandlerLeviathan01)
REGISTER_COMPONENT(SlotHandlerLordNether01)
REGISTER_COMPONENT(SlotHandlerLordSea01)
REGISTER_COMPONENT(SlotHandlerLordSky01)
REGISTER_COMPONENT(SlotHandlerLordSky02)
REGISTER_COMPONENT(SlotHandlerLordSun01)
REGISTER_COMPONENT(SlotHandlerTorvaneDragon01)
REGISTER_COMPONENT(SlotHandlerTorvaneNinja01)
REGISTER_COMPONENT(SlotHandlerZiriZeroda01)
REGISTER_COMPONENT(SlotHandlerTorvanePirates01)
REGISTER_COMPONENT(SlotHandlerViduZazador01)

namespace {

// The callers count on a number from 0 up to, but not including, end.
std::int32_t Below(std::int32_t end) {
    return Game::current().devices().random->Range(0, end);
}
bool HappensIn(std::int32_t percent) {
    // The draw runs from 0 to 99, so with 30 the numbers 0 to 29 hit; 0 never happens and 100
    // always does.
    return Below(100) < percent;
}

}  // namespace

// ---- Symbols to point out

namespace {

const std::vector<std::string>& Only(std::vector<std::string>& list, const char* symbol) {
    // Filled on the first call and then left alone, so the reference returned is to the handler's
    // own list and lives as long as it. A list that already has entries wins over the symbol given
    // here.
    if (list.empty()) list = {symbol};
    return list;
}

}  // namespace

// The symbol does not follow from the class name, here or below: four classes return FAFNIR, and
// the hunter machine returns ARTEMIS. Take the name from the machine's symbols when adding one.
const std::vector<std::string>& SlotHandlerRizozaz01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "RIZOZAZ");
}
const std::vector<std::string>& SlotHandlerBehemoth01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "BEHEMOTH");
}
const std::vector<std::string>& SlotHandlerZizoRiv01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "ZizoRiv");
}
const std::vector<std::string>& SlotHandlerFafnir01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "FAFNIR");
}
const std::vector<std::string>& SlotHandlerHunter01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "ARTEMIS");
}
const std::vector<std::string>& SlotHandlerLeviathan01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "LEVIATHAN");
}
const std::vector<std::string>& SlotHandlerLordNether01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "FAFNIR");
}
const std::vector<std::string>& SlotHandlerLordSea01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "FAFNIR");
}
const std::vector<std::string>& SlotHandlerLordSky01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "FAFNIR");
}
const std::vector<std::string>& SlotHandlerLordSun01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "BIG01");
}
const std::vector<std::string>& SlotHandlerTorvaneDragon01::emphasisSymbolList() {
    return Only(emphasisSymbolList_, "BLACKDRAGON");
}

// ---- The first large win

namespace {

// The flag is set at most once, and only while the player's stage is 0; a large win at a later
// stage leaves it unset for good unless the stage returns to 0.
void MarkFirstBigWin(bool isBigWin) {
    constexpr auto FLAG = UserFlagID::ID::USER_FLAG_TUT_FIRST_BIGWIN;
    if (isBigWin && !Work::flag()->GetFlag(FLAG) && Work::userInfo()->stage() == 0)
        Work::flag()->SetFlag(FLAG, true);
}

}  // namespace

void SlotHandlerFafnir01::CalcBigWin() {
    SlotHandler::CalcBigWin();
    // The level is measured against curNomalBetPrice_, and LV1 or anything above it counts as
    // large.
    MarkFirstBigWin(GetWinLevel(GetCurPayout(), curNomalBetPrice_) >= WIN_LEVEL::LV1);
}
void SlotHandlerLordSea01::CalcBigWin() {
    SlotHandler::CalcBigWin();
    MarkFirstBigWin(GetWinLevel(GetCurPayout(), curNomalBetPrice_) >= WIN_LEVEL::LV1);
}

// ---- Fog

void SlotHandlerInFog::PerformFreeSpinStartEffect() {
    // The battle machines have the same pair of callbacks in SlotHandlerHunterBattle01, so a
    // change to the order or the steps concerns both places.
    UIFog::AddMe(Callback<>(this, &SlotHandlerInFog::SetFreeSpinSlotAsync).BoundTo(*this),
                 Callback<>(this, &SlotHandlerInFog::SetAutoSpinMode).BoundTo(*this));
}
void SlotHandlerInFog::PerformFreeSpinEndEffect() {
    UIFog::AddMe(Callback<>(this, &SlotHandlerInFog::SetNomalSpinSlotAsync).BoundTo(*this),
                 Callback<>(this, &SlotHandlerInFog::SetNomalSpinMode).BoundTo(*this));
}

// ---- Questions

// A machine whose template has other reels than its controller expects spins like all others.
void SlotHandlerWithQuestions::StartWithQuestions(std::int32_t reachStart, std::int32_t reachEnd,
                                                  CellList cells, std::int32_t removed) {
    const auto panel = Cast<SlotPanelMostCollectedSpriteChange>(slotPanel());
    if (!curSlotSpinResultParam_ || !panel) return SlotHandler::SlotPanelStart(reachStart, reachEnd);
    // The cells came in by value, so the removal touches only this copy and the list of
    // spinResultHandler() stays whole. After the move below, cells must not be read again.
    RandomRemoveQuestionSymbol(cells, removed);
    panel->StartSpin(CurGrid(), isFastStart(), reachStart, reachEnd, DecideSymbolChange(), std::move(cells),
                     spinResultHandler()->mostCollectedSpriteName());
}

void SlotHandlerRizozaz02::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    // Exactly one question is asked to be removed here, while SlotHandlerLordSky02 draws the
    // number.
    StartWithQuestions(reachStart, reachEnd, spinResultHandler()->mostCollectedSymbolList(), 1);
}
void SlotHandlerZizoRiv01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    StartWithQuestions(reachStart, reachEnd, spinResultHandler()->mostCollectedSymbolList(), 1);
}
void SlotHandlerDeziridaDoroveva01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    // Takes its cells from the list by sprite name, not from the list by symbol that the other
    // question machines use.
    StartWithQuestions(reachStart, reachEnd, spinResultHandler()->mostCollectedSpriteNameList(), 1);
}
void SlotHandlerLordSky02::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    // Only a reference; the copy is made when it is passed on, so the size read for the count is
    // that of the full list.
    const CellList& cells = spinResultHandler()->mostCollectedSymbolList();
    StartWithQuestions(reachStart, reachEnd, cells,
                       GetRandomRemoveQuestionCount(static_cast<std::int32_t>(cells.size())));
}

std::int32_t SlotHandlerLordSky02::GetRandomRemoveQuestionCount(std::int32_t questionCount) {
    constexpr std::int32_t FEW = 5, KEPT = 2;
    // Below leaves out its end, so fewer than 5 questions lose 0 or 1. From 5 on at least three
    // stay: 5 questions lose 0 to 2, and 9 lose 0 to 6.
    return Below(questionCount < FEW ? 2 : questionCount - KEPT);
}

// ---- False grids

bool SlotHandlerROrevirIze01::CanPlaySymbolChange(bool flag) {
    constexpr std::int32_t TOP_OF_MIDDLE_REEL = 2;
    // A false flag settles the answer before the grid is searched; otherwise WILD_5 has to be
    // found for the given cell.
    return flag && SpinResultUtil::HasSpecialSymbol(CurGrid(), machine().symbols().extend().Get("WILD_5"),
                                                    TOP_OF_MIDDLE_REEL);
}

void SlotHandlerROrevirIze01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    const auto panel = Cast<SlotPanelROrevirIze01>(slotPanel());
    if (!curSlotSpinResultParam_ || !panel) return SlotHandler::SlotPanelStart(reachStart, reachEnd);
    const SlotGrid grid = CurGrid();
    const DummyResultGeneratorROrevirIze01 dummy(machine(), grid, Work::slotStageInfo()->curReelName(),
                                                 spinResultHandler()->collectedWildList());
    // Asked once and kept, so that the flag and the grid handed over below cannot disagree. When
    // the change is not played, the true grid stands in both places.
    const bool isOpened = DecideSymbolChange();
    panel->StartSpin(grid, isFastStart(), reachStart, reachEnd, isOpened, dummy.dummySymbolList(),
                     isOpened ? dummy.dummyResultSymbolList() : grid);
}

void SlotHandlerTorvaneNinja01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    const auto panel = Cast<SlotPanelTorvaneNinja01>(slotPanel());
    if (!curSlotSpinResultParam_ || !panel) return SlotHandler::SlotPanelStart(reachStart, reachEnd);
    const SlotGrid grid = CurGrid();
    const DummyResultGeneratorTorvaneNinja01 dummy(machine(), grid, Work::slotStageInfo()->curReelName(),
                                                   spinResultHandler()->collectedWildList());
    const bool isOpened = DecideSymbolChange();
    // The reach passed in belongs to the true grid. While the false one is shown, the reels have
    // to build up suspense where its symbols call for it, so both ends are replaced together.
    if (isOpened) {  // the reach that the false grid shows
        reachStart = dummy.reachStartReelNum();
        reachEnd = dummy.reachEndReelNum();
    }
    panel->StartSpin(grid, isFastStart(), reachStart, reachEnd, isOpened, dummy.dummySymbolList(),
                     isOpened ? dummy.dummyResultSymbolList() : grid);
}

// ---- Hidden wilds

bool SlotHandlerTorvanePirates01::CanPlaySymbolChange(bool flag) {
    // The chance is drawn last, so no random number is used up when the flag is off or no wild was
    // collected.
    return flag && !spinResultHandler()->collectedWildList().empty() && HappensIn(symbolChangeProbability_);
}

void SlotHandlerTorvanePirates01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    // Free spins take the common start. Other spins go straight to the panel with isFastSpin_, and
    // DecideSymbolChange is not asked here.
    if (IsInFreeSpinReel()) return SlotHandler::SlotPanelStart(reachStart, reachEnd);
    if (curSlotSpinResultParam_) slotPanel()->StartSpin(CurGrid(), isFastSpin_, reachStart, reachEnd);
}

bool SlotHandlerViduZazador01::CanPlaySymbolChange(bool flag) {
    // The threshold itself is not enough: with 3, at least four wilds are needed before the chance
    // is drawn. std::ssize gives a signed count, which keeps the comparison right for a negative
    // threshold too.
    return flag && std::ssize(spinResultHandler()->collectedWildList()) > symbolOpenThreshold_ &&
           HappensIn(symbolChangeProbability_);
}

void SlotHandlerViduZazador01::SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) {
    if (const auto panel = Cast<SlotPanelViduZazador01>(slotPanel())) {
        // Set before the base starts the reels, so the smoke has the right speed from the
        // beginning of the spin. Another kind of panel only misses this setting and still spins.
        panel->SetSmokeRunSpeed(IsInFreeSpinReel() ? smokeRunFreeSpinSpeed_ : smokeRunNormalSpeed_);
    }
    SlotHandler::SlotPanelStart(reachStart, reachEnd);
}

}  // namespace Kd521
