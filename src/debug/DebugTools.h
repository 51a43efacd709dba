// The small tools of the debug menu: restart, reports, frame rate, language, lobby map and time.
#pragma once

#include "core/LangType.h"
#include "debug/DebugMenuManager.h"

namespace Kd521::DebugTools {

class DebugAppRestarter : public DebugToolBase {
public:
    // Each tool derived from DebugToolBase in this header hands the base a DebugType of its own,
    // and no two share one. A class copied as the start of a new tool would otherwise announce
    // itself as the restarter.
    DebugAppRestarter() : DebugToolBase(DebugType::AppRestarter) {}
    void Restart(bool needReLogin);
    void CloseWindow();

protected:
    void Initialize() override;

private:
    Ref<CanvasButton> RestartButton, RestartWithoutLoginButton;  // only the second one logs in anew
    // The class comes first, then each widget reference it holds. A reference declared above
    // belongs in this list too; the other tools keep to the same pattern.
    TEMPLATE_FIELDS(DebugAppRestarter, RestartButton, RestartWithoutLoginButton)
};

class DebugClientLogSender : public DebugToolBase {
public:
    DebugClientLogSender() : DebugToolBase(DebugType::ClientLogSender) {}
    // In a mission against a boss the machine sends a test report, anywhere else the login is reported again.
    static void SendTestLog();

protected:
    // SendTestLog is static, so the handler itself carries no pointer to the tool; the tool is
    // passed to OnClick separately.
    void Initialize() override { OnClick(SendLogButton, *this, &SendTestLog); }

private:
    Ref<CanvasButton> SendLogButton;
    TEMPLATE_FIELDS(DebugClientLogSender, SendLogButton)
};

class DebugExceptionThrower : public DebugToolBase {
public:
    DebugExceptionThrower() : DebugToolBase(DebugType::ExceptionThrower) {}

protected:
    void Initialize() override;

private:
    Ref<CanvasButton> ThrowButton;
    TEMPLATE_FIELDS(DebugExceptionThrower, ThrowButton)
};

class DebugFPSChanger : public DebugToolBase {
public:
    DebugFPSChanger() : DebugToolBase(DebugType::FPSChanger) {}
    void SetFPS(std::int32_t fps, const std::string& text);
    // An override has to pass the call on to DebugToolBase::SetActive, as DebugUIWindowViewer and
    // DebugUserDataEditor do, or the base's share of the work is skipped.
    void SetActive(bool isActive) override;

protected:
    void Initialize() override;

private:
    Ref<CanvasText> TextMesh;
    Ref<CanvasButton> DefaultFPSButton, HalfFPSButton, QuarterFPSButton, FiveFPSButton, ZeroFPSButton;
    TEMPLATE_FIELDS(DebugFPSChanger, TextMesh, DefaultFPSButton, HalfFPSButton, QuarterFPSButton,
                    FiveFPSButton, ZeroFPSButton)
};

class DebugLanguageChanger : public DebugToolBase {
public:
    // No entry has an explicit value, so a language inserted in the middle shifts the numbers of
    // those after it.
    MEMBER_ENUM(LanguageType, English, Spanish, French, German, Italian, Arabiac, Portuguese, Russian, Dutch,
                Hindi, Indonesian, Danish, Finnish, Norwegian, Swedish)

    DebugLanguageChanger() : DebugToolBase(DebugType::LanguageChanger) {}
    void InitializeDropdown();
    void DropdownValueChanged();
    static void OpenWindow(LanguageType languageType);  // no text changes; the statistics overlay shows it
    void SetActive(bool isActive) override;

protected:
    void Initialize() override { InitializeDropdown(); }

private:
    Ref<CanvasDropdown> LanguageDropdown;
    TEMPLATE_FIELDS(DebugLanguageChanger, LanguageDropdown)
};

class DebugLobbyMapChanger : public DebugToolBase {
public:
    DebugLobbyMapChanger() : DebugToolBase(DebugType::LobbyMapChanger) {}
    void InitializeDropdown();
    void DropdownValueChanged();
    static void ChangeMap(const std::string& eventID);
    void SetActive(bool isActive) override;

protected:
    // Left empty, so unlike in DebugLanguageChanger the entries are not filled in here;
    // InitializeDropdown has to be called separately.
    void Initialize() override {}

private:
    Ref<CanvasDropdown> LobbySelectDropdown;  // its first entry is no map
    // Plain state of the tool and no widget, hence absent from TEMPLATE_FIELDS.
    bool isFilled_ = false;
    TEMPLATE_FIELDS(DebugLobbyMapChanger, LobbySelectDropdown)
};

class DebugTimeScaleChanger : public DebugToolBase {
public:
    // The running speeds are numbered 1 to 6 without a gap, so adding one leads to the next speed:
    // Default 3 becomes Fast 4. Stop lies apart at -1, and one more than that is 0, which no entry
    // has. Arithmetic on these values must treat Stop separately and keep within 1 and 6. The
    // numbers give an order, not the factor by which time runs.
    MEMBER_ENUM(TimeScale, Stop = -1, VerySlow = 1, Slow = 2, Default = 3, Fast = 4, VeryFast = 5,
                Fastest = 6)

    DebugTimeScaleChanger() : DebugToolBase(DebugType::TimeScaleChanger) {}
    void SetTimeScale(TimeScale value);
    void SetActive(bool isActive) override;

    // Public, so other code can follow the chosen speed; it begins at Default, not at Stop.
    Reactive<TimeScale> TimeScaleReactiveProperty{TimeScale::Default};

protected:
    void Initialize() override;

private:
    void Step(std::int32_t steps);

    Ref<CanvasText> TextMesh;
    Ref<CanvasButton> StopButton, PlayButton, SlowButton, FastButton;
    TEMPLATE_FIELDS(DebugTimeScaleChanger, TextMesh, StopButton, PlayButton, SlowButton, FastButton)
};

class DebugLink {
public:
    static constexpr const char* USER_PAGE = "";  // the address of pages about players, if there are any
    static void OpenUserPage();
};

// Entries of the menu that show nothing.
class DebugBonusGameSelector : public Component {};
// These derive from Component directly and not from DebugToolBase, so they carry no DebugType, and
// code that handles DebugToolBase objects does not meet them.
class DebugFacebookShare : public Component {};
class DebugPurchaseStatusChecker : public Component {};
class DebugSlotMissionSelector : public Component {};
class DebugSlotMissionProgressCheater : public Component {};

}  // namespace Kd521::DebugTools
