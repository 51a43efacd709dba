/*
 * Opens the guide of one slot machine and fills it from the machine's data. The texts are set at
 * once, while the symbols follow when their atlas is there, so the window can be on screen before
 * its pictures. Each picture is fitted into the sprite that the template provides for it.
 */
#include "ui/dialog/UISlotGuideWindow.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotGuideWindow)

namespace {

// The pictures of the symbols that pay without being wild, the dearest first, as every machine lists them.
std::vector<std::string> PicturesOfPayingSymbols(const SlotSymbolParam& symbols) {
    std::vector<std::string> pictures;
    // Nothing is sorted here: the order of the result is the order of the list.
    for (const auto& [name, value] : symbols.extend()) {
        const SlotSymbolExtendParam symbol = symbols.extend().Get(name);
        const SlotSymbolDefineParam define = symbols.define().Get(symbol.define());
        // The definition and its pay table are checked before the entry is read, so a symbol
        // lacking either counts as not paying.
        const bool pays = define && define.payTable() && define.payTable().Get<std::int32_t>("3") > 0;
        if (pays && define.wild().empty()) pictures.push_back(symbol.sprite());
    }
    return pictures;
}

// Shows the picture in its own proportions, as large as the room of the sprite allows.
void ShowSymbol(const Ref<Sprite>& sprite, const Ref<Atlas>& atlas, const std::string& picture) {
    // Must be read first, since the native size set below replaces it.
    const Vec2 place = sprite->size();
    sprite->SetAtlas(atlas);
    sprite->SetSprite(picture);
    sprite->SetNativeSize();
    // A place of 100 x 80 and a picture of 200 x 100 give 0.5 and 0.8. The smaller factor makes it
    // 100 x 50, which fits both ways. A picture smaller than its place is enlarged in the same
    // manner.
    const Vec2 room = place / sprite->size();
    sprite->SetSize(sprite->size() * std::min(room.x, room.y));
}

}  // namespace

Ref<UISlotGuideWindow> UISlotGuideWindow::CreateUI(const std::string& slotName) {
    // A slot named "Cat" has its guide in "CatGuide".
    const std::string name = fmt::format("{}Guide", slotName);
    // A machine without a guide template ends here, before any attempt to open a window.
    if (!ResourceManager::IsExist(BoardManager::GetLoadPath(name, true, Directory))) return nullptr;
    const auto window = UICommonWindow::CreateUI<UISlotGuideWindow>(name, {.parentDirectory = Directory});
    if (!window) return nullptr;
    window->replacedWindowName_ = name;
    for (const auto& [id, value] : SlotMachineDataManager::GetAllSlotMachineParam()) {
        if (value.basic().slotName() != slotName) continue;
        window->ShowTexts(value);
        // Not awaited, so the window is returned while the atlas may still be loading.
        window->ShowSymbolsAsync(value);
    }
    return window;
}

Task<void> UISlotGuideWindow::CreateUIAsync(std::string slotName) {
    // When no guide could be opened there is nothing to wait for, and the task ends at once.
    if (const auto window = CreateUI(slotName)) co_await window->WaitUntilClosed();
}

void UISlotGuideWindow::ShowTexts(const SlotMachineParam& machine) {
    // Title and text are both optional in a template.
    if (title_) title_->SetMessageToUILabel(machine.basic().titleMessageID(), MsgType::ID::MSG_TYPE_GAME);
    if (text_) text_->SetMessageToUILabel("MSG_ID_TUTO_" + machine.slotID(), MsgType::ID::MSG_TYPE_TUTO);
}

// Takes the machine by value, because the coroutine goes on using it after the caller's loop has
// moved on.
Task<void> UISlotGuideWindow::ShowSymbolsAsync(SlotMachineParam machine) {
    const std::string address = AddressUtility::GetSymbolAllAtlasAddress(machine.basic());
    const bool isAddressable = machine.basic().isAddressable();
    const Ref<Atlas> atlas = isAddressable
                                 ? co_await AddressableAssetsLoader::LoadForAsync<Atlas>(&object(), address)
                                 : UISpriteUtil::GetAtlas(address);
    // The window may have gone during the load, so this is checked before its sprites are touched.
    if (!alive() || !atlas) co_return;

    const SlotSymbolParam symbols = machine.symbols();
    const auto pictures = PicturesOfPayingSymbols(symbols);
    // Stops at the shorter list: 4 sprites and 6 pictures show the first 4, while 6 sprites and 4
    // pictures leave the last 2 sprites as they were.
    for (std::size_t i = 0; i < std::min(dearest_.size(), pictures.size()); ++i)
        ShowSymbol(dearest_[i], atlas, pictures[i]);
    const auto showAll = [&](const std::vector<Ref<Sprite>>& sprites, const char* name) {
        // A machine need not have each of these symbols; if one is missing, its sprites are left
        // unchanged.
        const SlotSymbolExtendParam symbol = symbols.extend().Get(name);
        for (const Ref<Sprite>& sprite : sprites) {
            if (symbol) ShowSymbol(sprite, atlas, symbol.sprite());
        }
    };
    showAll(wilds_, "WILD");
    showAll(scatters_, "SCATTER");
    showAll(bonuses_, "BONUS");
}

}  // namespace Kd521
