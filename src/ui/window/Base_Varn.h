// Presentations that fill the screen, such as a big win. They are no boards: each is a component of the
// object "UI Root", shows its model, and is used again for the next one.
//
//     const auto effect = FetchPresentation<UIBigWin>();                    // in src/bonus/Presentation.h
//     if (!effect->IsCanCreate()) return effect->Finish(false, goOn);       // one is still showing
//     effect->CreateModel(std::string(Base_Varn::BASE_PATH) + "Casino000/Prefab/BigWin.prefab", true, true);
//     effect->Init();
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Callback.h"
#include "engine/Fields.h"
#include "ui/window/Button.h"

namespace Kd384varn {

class Base_Varn : public SceneObjectBase {
public:
    static constexpr const char* UI_ROOT_NAME = "UI Root";
    static constexpr const char* BASE_PATH = "Scene/";
    static constexpr const char* BASE_PANEL_LAYER = "window";

    static const ObjectRef& uiRoot();

    // The template must be loaded.
    virtual void CreateModel(const std::string& path, bool isCreateMask, bool isAddPanel);
    const ObjectRef& thisModel() const { return thisModel_; }
    void set_thisModel(const ObjectRef& model) { thisModel_ = model; }
    void DestroyThisModel();

    virtual bool IsCanCreate() const { return uiRoot() && !thisModel_; }
    virtual bool IsCanPlay() const { return uiRoot() && thisModel_; }

    // Gives the mask to a presentation that still needs it; false when there is none.
    static bool TakeMask();

    // --- the list of presentations, each once, until it is destroyed ---
    static void AddList(const Ref<Base_Varn>& presentation);
    static void RemoveList(const Ref<Base_Varn>& presentation);  // only a destroyed one; a living one stays
    static const std::vector<Ref<Base_Varn>>& baseObjList() { return baseObjList_; }

protected:
    virtual std::string panelLayer() const { return BASE_PANEL_LAYER; }
    virtual void AddMissingPartSprict() {}  // components that the model needs and its template lacks

    void AddMissPanel(const ObjectRef& object) const;
    static void CreateMask();
    void LeaveMask();  // gives the mask to whatever else needs it

private:
    ObjectRef thisModel_;
    // Models that were created with a mask and have not left it.
    inline static std::vector<ObjectRef> masked_;
    inline static ObjectRef uiRoot_;
    inline static std::vector<Ref<Base_Varn>> baseObjList_;
};

// Panels that are put together from older parts.
class UIBase_Varn : public Base_Varn {
public:
    virtual void Init();
    bool isInitFinish() const { return isInitFinish_; }

protected:
    virtual void SetCallback() {}
    virtual void SetButtonState() {}
    virtual void SetButtonStateOther() {}

    void FindMyButtonAddToControlList();

private:
    bool isInitFinish_ = false;
};

class UIBoardBase_Varn : public Base_Varn {
public:
    // Paths below BASE_PATH.
    static constexpr const char* WINDOW_TWO_ROOT_PATH = "Casino000/Prefab/Common/window_00.prefab";
    static constexpr const char* BUTTON_GREEN250x75_PATH =
        "Casino000/Prefab/Message/Common/green250x75.prefab";
    static constexpr const char* BUTTON_GREEN400x75_PATH =
        "Casino000/Prefab/Message/Common/green400x75.prefab";
    static constexpr const char* BUTTON_CLOSE_PATH = "Casino000/Prefab/Message/Common/close.prefab";
    static constexpr const char* BUTTON_CHECK_PATH = "Casino000/Prefab/Message/CheckBox.prefab";
    static constexpr const char* BUTTON_000_044_PATH = "Casino000/Prefab/Message/Common/red250x75.prefab";

    virtual const Ref<Animator>& animator() { return animator_; }
    virtual float autoSkipTime_() const { return -1; }  // seconds of real time after which it ends by itself

    virtual void Init();
    virtual void Uninit();
    void AutoSkip();
    virtual void AutoSkip(float time);
    // With `isInList` the slot scene goes on with the next presentation. The callback does not run when none
    // is showing.
    virtual void Finish(bool isInList, Callback<> callback = {});

    // --- parts, as children of the given object; none when their template is not loaded. A button with two
    // callbacks runs `temEvent` once and `event` with each click ---
    const Ref<Button>& fullScreenBtn();  // over the model
    Ref<Button> CreateFullScreenButton();
    void CreateWindowTitle(const std::string& title, Callback<> event, Vec3 position);
    static Ref<Button_2D> CreateButton044(const ObjectRef& parent, const std::string& message,
                                          Callback<> temEvent, Callback<> event);
    static Ref<Button_2D> CreateButtonGreen250x75(const ObjectRef& parent, const std::string& message,
                                                  Callback<> temEvent, Callback<> event);
    static Ref<Button_2D> CreateButtonGreen400x75(const ObjectRef& parent, const std::string& message,
                                                  Callback<> temEvent, Callback<> event);
    static Ref<Button> CreateCloseBtn(const ObjectRef& parent, Callback<> temEvent, Callback<> event);
    static ObjectRef CreateBackParticleEffect00(const ObjectRef& parent);
    static ObjectRef CreateBackParticleEffect01(const ObjectRef& parent, const std::string& animaName);
    static ObjectRef CreateBackParticleEffect02(const ObjectRef& parent);
    static ObjectRef CreateBackParticleEffect03(const ObjectRef& parent);

private:
    Routine SkipAfter(float time);

    Ref<Animator> animator_;
    Ref<Button> fullScreenBtn_;

    TEMPLATE_FIELDS(UIBoardBase_Varn, animator_)
};

}  // namespace Kd384varn
