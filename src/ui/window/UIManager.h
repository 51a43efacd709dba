// An older way to open windows, which nothing takes any more: a list of records, each with the resources that
// its window needs, and a dark curtain behind the front-most one that asks for it. New windows are boards,
// see BoardManager.h.
#pragma once

#include <map>

#include "core/EventBase.h"
#include "core/JsonValue.h"
#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "ui/window/UIBase.h"

namespace Kd384 {

class UIEventInvalidObj;

class UIName {
public:
    MEMBER_ENUM(ID, NULL_, FADE_WINDOW, INPUT_WINDOW, INPUT_NAME_WINDOW, SEARCH_FRIEND_WINDOW,
                MESSAGE_WINDOW_S, MESSAGE_WINDOW, PURCHASE_LIMIT_ERROR_WINDOW, RANK_UP_WINDOW, RESTART_WINDOW,
                ERROR_WINDOW, WAIT_ORDER_WINDOW, FLOAT_WINDOW, FLOAT_ERROR_WINDOW, INFO_WINDOW)
};

class UIParam : public Object {
public:
    MEMBER_ENUM(STATE, NOP, LOAD, LOAD_WAIT, RUN)

    std::int32_t innerID_ = -1;
    UIName::ID id_ = UIName::ID::NULL_;
    std::string url_;                   // of the window's template; empty for an empty object
    std::vector<std::string> listURL_;  // all that has to be loaded first
    ObjectRef go_;
    std::string uiType_;  // the component of the window, as it is registered
    Ref<UIBase> ui_;
    STATE state_ = STATE::NOP;
    std::string panelName_;  // of the object under which it is placed
    std::int32_t depthMin_ = 0;
    std::int32_t depthMax_ = 0;
    std::int32_t depthFix_ = 0;  // added to the depths of the window
    std::map<std::string, JsonValue> param_;
    bool isUseFade_ = false;  // wants the curtain
    ObjectRef goUI_;          // around the window, when `isUseGoUI_`
    bool isUseGoUI_ = false;
    EventBase::EventCB onClickFadeCB_;  // when the curtain below the window is touched

    void Load() const;
    bool IsLoadComplete() const;
    void Destroy();
};

class UIManager : public SingletonSceneObject<UIManager> {
public:
    static constexpr float UI_FADE_ALPHA_START = 0.01F;
    static constexpr float UI_FADE_ALPHA_END = 0.8F;
    static constexpr std::int32_t UI_FADE_FRAME = 10;
    static constexpr const char* BTN_UI_FADE_EVENT_NAME = "BTN_UI_FADE";

    static void DestroyUI(std::int32_t innerID);
    static bool IsExist(UIName::ID id);  // for NULL_ whether there is any window
    static bool IsExist(std::int32_t innerID);
    static Ref<UIBase> GetUI(UIName::ID id);
    static Ref<UIBase> GetUI(std::int32_t innerID);

    Ref<UIParam> SearchUIParam(UIName::ID id) const;
    Ref<UIParam> SearchUIParam(std::int32_t innerID) const;

    void CreateUIFade(const Ref<UIParam>& param);
    static void DestroyUIFade(const Ref<UIParam>& param);

protected:
    void FrameUpdate() override;
    void OnFinalize() override;

    RefList<UIParam> listUI_;

private:
    void OnLoadFinished(UIParam& param);
    void DestroyUI_(const Ref<UIParam>& param);
    void OnDestroyUIFade();
    void OnClickUIFade();

    RefList<UIParam> listNeedFadeUI_;
    Ref<UIParam> uiParamExecFade_;  // the window above the curtain
    Ref<UIEventInvalidObj> uiFade_;
};

}  // namespace Kd384
