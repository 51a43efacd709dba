/*
 * Builds the help pages from a table of blocks and draws the pay lines of the present machine.
 * CreateUIFromConfig lowers the volume and opens the window, at once or after LoadAndOpenAsync has
 * fetched the atlases of a downloaded machine. CreateContents then copies one of five forms for
 * each block and destroys the forms at the end. The tabs choose their first page by scene, and the
 * pay line summary fills itself in OnStart, apart from the table.
 */
#include "mission/UIHowToPlayWindow.h"

#include "app/remote/AddressUtility.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Atlas.h"
#include "net/GameConnectionManager.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIHowToPlayWindow)
REGISTER_COMPONENT(UIHowToPlayTab)
REGISTER_COMPONENT(UIHowToPlayTabHandler)
REGISTER_COMPONENT(UIHowToPlayView)
REGISTER_COMPONENT(UIHowToPlayPayLineSummary)

// ---- Opening

void UIHowToPlayWindow::CreateUIFromConfig(const Callback<>& callback) {
    Work::slot()->SetVolume(SMALL_VOL, ZERO_VOL);
    // The callback is captured by copy, because the window stays open long after this call has
    // returned. Closing sets the volume to 1, not to what it was before opening.
    const Callback<> onClose = [callback] {
        if (Work::slot()) Work::slot()->SetVolume(NOMAL_VOL, ZERO_VOL);  // the settings are still open
        callback();
    };
    // The machine is looked up only in a slot scene. Elsewhere, and for a machine that is not
    // addressable, the window opens with no atlases and AddBlock falls back on the address of the
    // block.
    const bool isDownloaded =
        SceneTransitionManager::IsSlotScene() && Work::slotStageInfo()->machine().basic().isAddressable();
    if (isDownloaded)
        LoadAndOpenAsync(onClose);
    else
        CreateUI(nullptr, nullptr, onClose);
}

Task<void> UIHowToPlayWindow::LoadAndOpenAsync(Callback<> onClose) {
    UIWaitForOrderWindow::CreateUI(false, true);
    const auto event = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    // Stays null without a valid event, which CreateUI and AddBlock both accept.
    AtlasRef bosses;
    if (!event.isEmpty())
        bosses =
            co_await UISpriteUtil::GetAddressableAtlasAsync(AddressUtility::GetBossIconAtlasAddress(event));
    const SlotBasicParam machine = Work::slotStageInfo()->machine().basic();
    const AtlasRef symbols =
        co_await UISpriteUtil::GetAddressableAtlasAsync(AddressUtility::GetSymbolAllAtlasAddress(machine));
    UIWaitForOrderWindow::CloseUI();
    CreateUI(bosses, symbols, onClose);
}

void UIHowToPlayWindow::CreateUI(const AtlasRef& bossAtlas, const AtlasRef& symbolAtlas,
                                 const Callback<>& onClose) {
    constexpr std::int32_t IN_FRONT = 10'500;
    const auto window =
        UICommonWindow::CreateUI<UIHowToPlayWindow>(WINDOW_NAME, {.nestingPanelNo = IN_FRONT}, onClose);
    if (!window) return;
    // The releaser is bound to the new window before it is told of the atlases. An atlas that was
    // not loaded is not counted.
    window->loadedAssetsReleaser_ = LoadedAddressableAssetsReleaser(window->object());
    if (bossAtlas) window->loadedAssetsReleaser_.AddOrUpdateAssetCount("bossAtlas", bossAtlas);
    if (symbolAtlas) window->loadedAssetsReleaser_.AddOrUpdateAssetCount("symbolAtlas", symbolAtlas);
    window->CreateContents(bossAtlas, symbolAtlas);
}

// ---- The pages

void UIHowToPlayWindow::CreateContents(const AtlasRef& bossAtlas, const AtlasRef& symbolAtlas) {
    const auto scene = SceneTransitionManager::IsLobbyScene() ? Rododivi_Name_Type::ID::LOBBY
                                                              : SceneTransitionManager::GetNowSceneID();
    // The key of a group is not used: a block goes to the page that its own panelType names.
    for (const auto& [page, blocks] : HowToPlayDataManager::GetHowToPlayDataParamsFromScene(scene)) {
        for (const HowToPlayDataParam& block : blocks) AddBlock(block, bossAtlas, symbolAtlas);
    }
    // Has to come after the last block, since the forms are what AddBlock copies.
    RemoveChildForms();
}

void UIHowToPlayWindow::AddBlock(const HowToPlayDataParam& block, const AtlasRef& bossAtlas,
                                 const AtlasRef& symbolAtlas) {
    constexpr const char* OF_BATTLES = "ATLAS_HTP_BATTLE_EVENT";
    const ObjectRef& form = GetChildForm(block.contentType());
    if (!form) return;
    const ObjectRef copy = ShowCopy(*form, &object());
    if (block.isEmpty()) return;
    // The copy joins its page first; position and scale are then set relative to that page.
    simpleScrollView_->AddInNoGrid(copy, static_cast<std::int32_t>(block.panelType()));
    copy->SetPosition({static_cast<float>(block.x()), static_cast<float>(block.y()), 0});
    copy->SetScale(Vec3(1));
    if (const auto text = copy->GetComponentInChildren<MsgSetterForUILabel>(true))
        text->SetMessageToUILabel(block.textID(), MsgType::ID::MSG_TYPE_TUTO);

    const auto picture = copy->GetComponentInChildren<Sprite>(true);
    if (!picture || block.sprite().empty()) return;
    // Without an event there is no atlas of bosses, and the symbols are shown all the same. A picture that
    // the downloaded atlas lacks is an icon that every screen has.
    const AtlasRef& downloaded = block.atlasID().contains("BOSS") ? bossAtlas : symbolAtlas;
    // The downloaded atlas is used only if it holds the sprite and the block is not one of
    // battles. Otherwise the atlas comes from the block's address, and a block with no atlasID
    // keeps the atlas of its form.
    if (downloaded && downloaded->Find(block.sprite()) && block.atlasID() != OF_BATTLES)
        picture->SetAtlas(downloaded);
    else if (!block.atlasID().empty())
        UISpriteUtil::ChangeAtlas(picture, block.GetResourcesAddress(), false);
    // Follows the choice of atlas, in which the name is looked up, and precedes SetNativeSize,
    // which measures this sprite.
    picture->SetSprite(block.sprite());

    // The size given by the form is the room to fill, so it is read before SetNativeSize replaces
    // it.
    const Vec2 place = picture->size();
    picture->SetNativeSize();
    // The smaller ratio keeps the picture whole and in proportion. A place of 100 by 60 and a
    // picture of 200 by 200 give 0.5 and 0.3, so it is drawn at 60 by 60. A picture smaller than
    // its place is enlarged in the same way.
    const Vec2 room = place / picture->size();
    picture->SetSize(picture->size() * std::min(room.x, room.y));
}

// Returns a reference to the member, which may be null if the form is not set. A type without a
// case of its own gets the big form.
const ObjectRef& UIHowToPlayWindow::GetChildForm(HowToPlayContentType::ID type) const {
    switch (type) {
        using enum HowToPlayContentType::ID;
        case NORMAL:
            return normalChild;
        case NORMAL_L:
            return normalLChild;
        case NORMAL_R:
            return normalRChild;
        case TITLE:
            return titleChild;
        default:
            return bigChild;
    }
}

void UIHowToPlayWindow::RemoveChildForms() {
    // The list holds copies of the references, so the members are not cleared. No block may be
    // added after this.
    for (const ObjectRef& form : {normalChild, normalLChild, normalRChild, bigChild, titleChild})
        SafeDestroy(form);
}

void UIHowToPlayWindow::UpdateInit() {
    if (Work::instance()) GameConnectionManager::LogHelpWindow(SceneTransitionManager::GetNowSceneName());
    UICommonWindow::UpdateInit();
}

// ---- Tabs

void UIHowToPlayTabHandler::EnableFirstTab() {
    const bool isLobby = SceneTransitionManager::IsLobbyScene();
    // Chosen before the base class enables the first tab. If the field is not set, the handler
    // keeps the first tab it had.
    if (const auto& first = isLobby ? basicTab_ : payTableTab_) set_firstTab(first);
    for (const auto& tab : object().GetComponentsInChildren<UIHowToPlayTab>(true)) {
        // onlySlotScene_ starts as true, so a tab is shut in the lobby unless its field says
        // otherwise.
        if (isLobby && tab->onlySlotScene()) tab->DisableTabButton(false);
    }
    UITabHandler::EnableFirstTab();
}

void UIHowToPlayView::InitView() {
    UIView::InitView();
    if (const auto view = GetComponentInChildren<ScrollView>(true)) {
        view->ResetPosition();
        view->UpdateBars();
    }
}

// ---- Pay lines

void UIHowToPlayPayLineSummary::OnStart() {
    constexpr float HEIGHT_OF_BULGING_REELS = 150;
    // Without a running machine, or without the form or the grid, the summary stays empty.
    if (!Work::slot() || !Work::slot()->HasSlotHandler() || !rectForm || !uiGrid) return;
    const SlotReelParam reel =
        Work::slotStageInfo()->machine().reels().Get(Work::slotStageInfo()->curReelName());
    if (!reel) return;
    for (const auto line : reel.schema().paylines()) {
        DrawLine(reel, line, World::current().Create("line", &uiGrid->object()));
    }
    // Any special shape gets the taller cells, while DrawLine shifts columns for one shape alone.
    // The width is kept.
    if (!reel.specialReelShape().empty())
        uiGrid->SetCellSize({uiGrid->cellSize().x, HEIGHT_OF_BULGING_REELS});
    // Laid out once, after all lines have been added and the cell height is final.
    uiGrid->Reposition();
}

void UIHowToPlayPayLineSummary::DrawLine(const SlotReelParam& reel, const JsonList<std::int32_t>& line,
                                         const ObjectRef& summary) const {
    constexpr float APART = 20;
    constexpr Color DOT_COLOR = Color::Rgb(0xFFC800);
    const std::int32_t columns = reel.schema().column(), rows = reel.schema().row();
    const bool bulges = reel.specialReelShape() == "3-4-5-4-3";
    for (std::int32_t column = 0; column < columns; ++column) {
        // Each step away from the middle lowers a column by half a cell, which centres the shorter
        // ones. With five columns the shifts are 20, 10, 0, 10 and 20.
        const float lower = bulges ? APART / 2 * static_cast<float>(std::abs(columns / 2 - column)) : 0;
        for (std::int32_t row = 0; row < rows; ++row) {
            const ObjectRef cell = AddCopy(*rectForm, summary);
            cell->SetPosition(
                {APART * static_cast<float>(column), -APART * static_cast<float>(row) - lower, 0});
            // Cells are numbered row by row: with five columns, row 2 and column 3 give 13. A cell
            // outside the shape is hidden but still created, and the others keep their places.
            cell->SetActive(!bulges || !reel.IsInvalidCell(row * columns + column));
            // The line names one row for each column, counted from the top: 1, 1, 0 marks the
            // second cell in two columns and then the first. The size is checked first, so columns
            // past the end of a short line get no dot.
            const bool isHit = static_cast<std::size_t>(column) < line.size() &&
                               line[static_cast<std::size_t>(column)] == row;
            if (!isHit) continue;
            if (const auto dot = SafeGetComponentInChildren<Sprite>(cell, "dot")) dot->SetColor(DOT_COLOR);
        }
    }
}

}  // namespace Kd521
