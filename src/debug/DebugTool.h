// The statistics overlay: a column of buttons at the left edge, which leads to the developers' menu, to
// panels of buttons and to small windows that can be dragged.
#pragma once

#include <functional>
#include <map>

#include "core/Dictionary.h"
#include "data/Rododivi_Name_Type.h"
#include "debug/DebugToolWindows.h"
#include "engine/ui/Gui.h"

namespace Kd384varn {

class DebugTool;

// A panel: buttons, texts and numbers in a grid, by the scene in which they are shown.
class Debug_Sub_Base : public Component {
public:
    using SceneID = Rododivi_Name_Type::ID;
    using GetLabel = std::function<std::string()>;
    static constexpr SceneID EVERYWHERE = SceneID::SLOT_000;

    static constexpr std::int32_t BUTTON_START_X = -10, BUTTON_START_Y = 50, BUTTON_LENGTH_MAX = 4,
                                  BUTTON_X_MAX = 9, BUTTON_SIZE_X = 105, BUTTON_SIZE_Y = 35;

    virtual void Init() {}
    virtual void Draw();

    // False when the scene has a button with this label already.
    bool AddButtonEvent(const std::string& label, std::function<void()> action, SceneID scene);
    void RemoveButton(const std::string& label);
    void AddLabel(GetLabel label, SceneID scene) { labelList_[scene].push_back(std::move(label)); }
    void AddInputNumberEvent(std::int32_t id, std::int32_t number, SceneID scene) {
        inputNumberList_[scene].push_back(number);
    }
    std::int32_t GetDrawCount() const {
        return static_cast<std::int32_t>(buttonEventList_.size() + inputNumberList_.size());
    }

protected:
    void ListButton() { ListButton(0, BUTTON_LENGTH_MAX); }
    void ListButton(std::int32_t baseColumn) { ListButton(baseColumn, BUTTON_X_MAX); }
    void ListInputNumber();
    void BackBaseButton();
    const Ref<DebugTool>& debugTool();

    std::int32_t weight_ = 0;  // the row that is drawn
    std::int32_t height_ = 0;  // the column
    Dictionary<SceneID, std::vector<GetLabel>> labelList_;

private:
    void ListButton(std::int32_t baseColumn, std::int32_t end);
    Rect NextCell() const;
    void Advance(std::int32_t baseColumn, std::int32_t end);
    static bool IsShown(SceneID scene);

    Dictionary<SceneID, Dictionary<std::string, std::function<void()>>> buttonEventList_;
    Dictionary<SceneID, std::vector<std::int32_t>> inputNumberList_;
    Ref<DebugTool> debugTool_;
};

class DebugTool : public GuiComponent {
public:
    MEMBER_ENUM(LANGUAGE_TYPE, JP, EN, PT)
    MEMBER_ENUM(PANEL_TYPE, BASE, PARAMETER, PARA_SLOT, PARTTERN, DEBUG, FLOW, PROFORMANCE, SHARE, TEST)

    static constexpr const char* DEBUG_TOOL_TITLE = "DebugTool v5.0";
    static constexpr Rect LABEL_CONTENT_ONE_RECT{600, 30, 430, 250}, BACKGROUND_RECT{580, 0, 450, 440},
        LABEL_COUNTUP_RECT{680, 0, 100, 20};
    static constexpr float BUTTON_WIDTH_DEF = 80, BUTTON_WIDTH_WIDE = 140, BUTTON_HEIGHT_DEF = 60;

    // How often balls have hit one object of the machine that is played.
    struct GimmickStatistics {
        std::int32_t hit = 0;
        std::string winName, name;

        static GimmickStatistics Create(std::int32_t bonusID, const std::string& name);
        void AddHit() { ++hit; }
    };

    static Ref<DebugTool> Ins();
    static std::string Word(std::string_view key);

    // --- the text at the right ---
    void SetAutoSkip(bool isOn);
    static void SetMemoText(const std::string& text) { memoText_ += text + "\n"; }
    static void MemoTextClear() { memoText_.clear(); }
    static void BallStatistics(std::int32_t bonusID, const Ref<SceneObject>& hit);
    static void RecircleBallCount() { ++recircleBallNum_; }
    static std::string StatisticsText();
    static std::string AutoSpace(std::int32_t width, const std::string& text);

    // --- a stop watch, and a second one ---
    void CountUpStart() { isCounting_ = true; }
    void CountUpStop() { isCounting_ = false; }
    void CountUpReset() { countUpTime_ = 0; }
    void CountUpStart_Debug();
    float CountUpStop_Debug();

    static void SendClientLog();

    // --- what the client knows of the machine; the server is not told ---
    static void DebugBossEscape();
    static void DebugBossDestroy();
    static void DebugDeleteBossData();
    static void DebugDeleteAllReels();

    void set_panelType(PANEL_TYPE type) { panelType_ = type; }

protected:
    void OnStart() override;
    void FrameUpdate() override;
    void OnGui() override;

private:
    static constexpr gui::Style BUTTON_STYLE{.fontSize = 20, .color = WHITE};
    friend class Debug_Sub_Base;

    void DrawButton();
    void SwitchGameMenu();
    void DrawPanel();
    void ContentLabelOne();

    inline static std::string memoText_;
    inline static std::int32_t recircleBallNum_ = 0;
    inline static bool isAutoSkip = false;
    inline static std::map<const SceneObject*, GimmickStatistics> debugGimmick_;

    bool drawDebugTools_ = false, drawLanguageDebugTool_ = false, drawTimeScaleDebugTool_ = false,
         drawFPSDebugTool_ = false, drawBossHPDebugTool_ = false;
    bool isCounting_ = false, isCountingDebug_ = false;
    float countUpTime_ = 0, debugCount_ = 0;  // seconds
    PANEL_TYPE panelType_ = PANEL_TYPE::BASE;
    std::vector<std::pair<PANEL_TYPE, Ref<Debug_Sub_Base>>> panels_;
    Ref<DebugTool_Language> debugToolLanguage_;
    Ref<DebugToolTimeScale> debugToolTimeScale_;
    Ref<DebugToolFPS> debugToolFPS;
    Ref<DebugToolBossHP> debugToolBossHP;
};

}  // namespace Kd384varn
