// Explains the lobby, or the machine that is played. What its pages hold comes from a table; the pay lines
// are drawn from the machine's own record.
#pragma once

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "data/mission/HowToPlayDataManager.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/widget/lists/UITabHandler.h"
#include "ui/window/UICommonWindow.h"

namespace engine {
class Atlas;
}

namespace Kd521 {

class UIHowToPlayWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "HowToPlay";
    using AtlasRef = Ref<Atlas>;

    // For the present scene. A machine is quiet while the window is open.
    static void CreateUIFromConfig(const Callback<>& callback);
    // With the pictures of the event's bosses and of the machine's symbols, for a machine that has downloaded
    // them.
    static void CreateUI(const AtlasRef& bossAtlas, const AtlasRef& symbolAtlas, const Callback<>& onClose);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;

private:
    static constexpr float ZERO_VOL = 0, SMALL_VOL = 0.25F, NOMAL_VOL = 1;

    static Task<void> LoadAndOpenAsync(Callback<> onClose);
    void CreateContents(const AtlasRef& bossAtlas, const AtlasRef& symbolAtlas);
    void AddBlock(const HowToPlayDataParam& block, const AtlasRef& bossAtlas, const AtlasRef& symbolAtlas);
    const ObjectRef& GetChildForm(HowToPlayContentType::ID type) const;
    void RemoveChildForms();

    Ref<UISimpleScrollView> simpleScrollView_;
    ObjectRef normalChild, normalLChild, normalRChild, bigChild, titleChild;
    LoadedAddressableAssetsReleaser loadedAssetsReleaser_;

    TEMPLATE_FIELDS(UIHowToPlayWindow, simpleScrollView_, normalChild, normalLChild, normalRChild, bigChild,
                    titleChild)
};

class UIHowToPlayTab : public UITab {
public:
    bool onlySlotScene() const { return onlySlotScene_; }

private:
    bool onlySlotScene_ = true;

    TEMPLATE_FIELDS(UIHowToPlayTab, onlySlotScene_)
};

// In the lobby there are the rules alone; at a machine the pay table comes first.
class UIHowToPlayTabHandler : public UITabHandler {
public:
    void EnableFirstTab() override;

private:
    Ref<UITab> basicTab_;
    Ref<UITab> payTableTab_;

    TEMPLATE_FIELDS(UIHowToPlayTabHandler, basicTab_, payTableTab_)
};

class UIHowToPlayView : public UIView {
public:
    void InitView() override;
};

// All pay lines of the machine, each in a small picture of its cells.
class UIHowToPlayPayLineSummary : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    void DrawLine(const SlotReelParam& reel, const JsonList<std::int32_t>& line,
                  const ObjectRef& summary) const;

    ObjectRef rectForm;
    Ref<Grid> uiGrid;

    TEMPLATE_FIELDS(UIHowToPlayPayLineSummary, rectForm, uiGrid)
};

}  // namespace Kd521
