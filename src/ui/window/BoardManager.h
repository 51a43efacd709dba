// Opens and closes windows, which are called boards. Each has a template below Message/ and a name:
//
//     BoardManager::CreateBoard("CoinToss");
//     BoardManager::GetMessageParam("CoinToss")->obj->GetComponent<UICoinToss>()->SetToss(toss);
//     BoardManager::CloseBoard("CoinToss");
//
// A new board stands in front of all others. Behind the front-most masked one the rest of the screen is dark
// and cannot be touched, and game time stands still until the last of them is closed: see docs/windows.md.
#pragma once

#include <span>

#include "core/Dictionary.h"
#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "engine/Callback.h"
#include "engine/Fields.h"
#include "ui/window/BoardOptions.h"

namespace Kd384varn {

class BoardManager : public SingletonSceneObject<BoardManager> {
public:
    static constexpr const char* ROOT_PATH = "Message/";

    // What is known of the board with a certain name. Records are never removed: that of a closed board is
    // null.
    struct MessagePara : Object {
        ObjectRef obj;            // the board's object; none before and after its life
        bool isAllocate = false;  // its template is still loading
        bool isUseMask = true;
        bool isMaskDark = true;
        bool isDestroyNow = false;  // closing
        std::int32_t depth = 0;     // its place among the boards, from the back
        WIDGETLAYER targetLayer = WIDGETLAYER::ANY;

        bool isNull() const { return !obj && !isAllocate; }
        bool isUsePanel() const { return depth > 0; }
        const ObjectRef& maskRoot() const { return isUseMask ? maskRoot_ : obj; }

    private:
        friend class BoardManager;
        ObjectRef maskRoot_;
        ObjectRef holder_;  // the board, while it keeps the mask, game time and the scene's buttons
    };

    // --- opening ---
    // False when the template is not loaded, or a unique board of that name is open and not closing.
    static bool CreateBoard(const std::string& name, const BoardOptions& options = {}) {
        return !CreateBoard_(name, options).empty();
    }
    // The same; gives the name under which the board is known, or an empty one.
    static std::string CreateBoard_(const std::string& name, const BoardOptions& options = {});

    // Loads a board's template: `OpenAsync` does so where it is needed. The callback hears whether it is
    // there. False when the board is open or loading already.
    static bool LoadStart(const std::string& name, bool isGeneric, Callback<bool> callback = {},
                          bool isAllocate = true, const std::string& parentDirectory = {});

    // Creates a part of a board or of the screen, of which no record is kept. With `isUI` its buttons go by
    // the input layers.
    static ObjectRef CreateBoardParts(const std::string& name, const ObjectRef& parent, bool allUse,
                                      const std::string& path = {}, bool isUI = false);

    // A board without mask and panel.
    bool CreateMessage(const std::string& name, const BoardOptions& options, const ObjectRef& parent = {}) {
        return !CreateMessage_(name, options, parent).empty();
    }
    std::string CreateMessage_(const std::string& name, const BoardOptions& options,
                               const ObjectRef& parent = {});

    // --- closing ---
    static void CloseBoard(const std::string& name);
    void DeleteMessage(const std::string& name);  // destroys only the board's object
    // The mask leaves this closing board for the next one behind it. After the last masked board, game time
    // and the scene's buttons go on.
    static void ReplaceMask(const ObjectRef& board);
    // Gives the mask to what still needs it: the front-most masked board (then true), else a presentation.
    static bool LeaveMask();
    // Puts the mask behind the masked board at this position, counted from the front.
    static void ReplaceMask(std::int32_t selectIdx = 0);

    // --- questions ---
    // None for a name that was never opened.
    static Ref<MessagePara> GetMessageParam(const std::string& name);
    static bool IsOpen(const std::string& name);
    static bool IsClose(const std::string& name);  // neither open nor loading
    static std::int32_t GetOpeningWindowCount();   // those that are loading count
    static bool IsNothingOpen(std::span<const WIDGETLAYER> layers);
    static bool ExistOpeningWindow();  // one that covers the screen
    const ObjectRef& uiRoot();

    // --- what can be touched ---
    static void AllBoardToDisable();
    static void AllBoardToEnable();
    static void ActiveListClear();  // called with each new scene
    // Lets the buttons and keys of a slot machine work if no window is open and no presentation is shown.
    static void AllControlCheck();
    static bool IsButtonValid();
    void InActiveList(const ObjectRef& object);
    bool ActiveListCheck(const ObjectRef& object);  // whether the object is the last in the list

    // --- the rest ---
    static std::string GetLoadPath(const std::string& name, bool isGeneric,
                                   const std::string& parentDirectory = {});
    void SetDepth(const ObjectRef& object, WIDGETLAYER layer);
    std::int32_t CalcFrontDepth(std::int32_t defaultDepth = -1) const;
    // Masked boards, the front-most first.
    std::vector<Ref<MessagePara>> GetSortedKeysByDepth() const;
    void AnimatorParameter(const std::string& name, const std::string& trigger);

protected:
    void OnInitialize() override;
    void FrameUpdate() override;

private:
    Routine Load(std::string path, Ref<MessagePara> placeholder, Callback<bool> callback);
    void SetUpPanels(MessagePara& record, const BoardOptions& options, std::int32_t order);
    Routine MoveMask(Ref<MessagePara> record);
    static void RestoreInput();

    Traced<Dictionary<std::string, Ref<MessagePara>>> dic_;
    RefList<SceneObject> activeList_;  // the last one is in front
    ObjectRef uiRoot_;
};

}  // namespace Kd384varn
