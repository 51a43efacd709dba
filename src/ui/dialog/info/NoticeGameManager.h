// Tells the player of what has happened in the game, a higher VIP rank for example, once there is a moment
// for it. Whoever has the news leaves a notice:
//
//     NoticeGameManager::AddNotice(VipRankUpNoticeParam::Create());
//
// A screen that wants to show them hears of them and lets them come, one window after another:
//
//     NoticeGameManager::Setup([] { NoticeGameManager::NoticeExec(); });
//
// No screen does so far, and what is left here waits for ever.
#pragma once

#include <any>
#include <string>

#include "core/Dictionary.h"
#include "core/SingletonSceneObject.h"
#include "engine/Callback.h"
#include "engine/Enum.h"

namespace Kd521 {

class NoticeSequence;

// A notice opens its window and says when that has closed.
class NoticeGameParam : public Object {
public:
    virtual void CreateNoticeWindow() {}  // runs `onNoticeWindowClose` in the end
    virtual bool IsAlreadyCreatedTargetWindow() const { return false; }  // then the notice waits
    virtual void Update() {}  // each frame while its window is open

    void AddCloseCallback(Callback<> callback) { onNoticeWindowClose.AddOnce(std::move(callback)); }

    // What the window is to show, by name; a second value of one name takes the place of the first.
    void AddParam(const std::string& name, std::any value) { dicParam_[name] = std::move(value); }
    std::any GetParam(const std::string& name) const {  // without a value for a name that was never given
        const auto param = dicParam_.find(name);
        return param == dicParam_.end() ? std::any() : param->second;
    }

protected:
    CallbackList<> onNoticeWindowClose;

private:
    Dictionary<std::string, std::any> dicParam_;
};

class NoticeGameManager : public SingletonSceneObject<NoticeGameManager> {
public:
    // NONE stands for all of them. Behind the notices of DEFAULT the screen is dark.
    MEMBER_ENUM(SEQUENCE_ID, NONE, DEFAULT, SEQ_1, SEQ_2, SEQ_3)

    static void AddNotice(const Ref<NoticeGameParam>& notice, SEQUENCE_ID id = SEQUENCE_ID::DEFAULT);

    // --- for the screen that shows them; each scene starts anew, and the notices stay ---
    static void Setup(const Callback<>& callback, SEQUENCE_ID id = SEQUENCE_ID::DEFAULT);
    static void SetEndCallback(const Callback<>& callback, SEQUENCE_ID id = SEQUENCE_ID::DEFAULT);
    static void NoticeExec(SEQUENCE_ID id = SEQUENCE_ID::DEFAULT);
    static bool IsUpdateNow(SEQUENCE_ID id = SEQUENCE_ID::DEFAULT);  // a notice waits to be told to a screen
    static void Init();

    static void set_isEnabled(bool isEnabled);  // off while something else has the screen

protected:
    void OnInitialize() override { Init(); }
    void FrameUpdate() override;

private:
    static void ForEach(SEQUENCE_ID id, const std::function<void(NoticeSequence&)>& action);
    NoticeSequence& Get(SEQUENCE_ID id);

    Dictionary<SEQUENCE_ID, Ref<NoticeSequence>> dicNoticeSequence_;
};

}  // namespace Kd521
