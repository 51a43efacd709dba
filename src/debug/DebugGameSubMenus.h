// The pages of the developers' menu that change the player's data, the map and the running machine.
#pragma once

#include "core/Dictionary.h"
#include "data/slot/ISlotHandler.h"
#include "data/slot/SlotMachineParam.h"
#include "debug/DebugGameMenu.h"
#include "net/DebugRecords.h"

namespace KD384corwen {

// ResetAllData is static and so works on no state of the page: what it resets lies outside this
// object.
class DebugGameMenu_DataReset : public DebugGameMenuBase {
    void OnGui() override;
    static void ResetAllData();
};

class DebugGameMenu_PlayerStatus : public DebugGameMenuBase {
public:
    void Init() override { ShowAmounts(); }
    // Public and static, so code without a page at hand can hold a stage to the same limit.
    static std::int64_t LimitStage(std::int64_t stage);  // to the stages of the map that is shown

private:
    void OnGui() override;
    void ShowAmounts();
    // Three amounts of one type in a row: swapped arguments still compile, so keep the order of
    // chips, gems and VIP at each call.
    void Update(std::int64_t freeChip, std::int64_t freeGems, std::int64_t vip);

    std::int64_t incFreeChip = 0;
    std::int64_t freeGem = 0;
    std::int64_t incVIPExp = 0;
    std::int64_t stage = 1;
};

class DebugGameMenu_FlagSet : public DebugGameMenuBase {
    void OnGui() override;
    void Switch();

    bool isUserFlag = true;  // else the list shows flags that last until the next restart
    std::int32_t selectFlagIdx = 0;
    Vec2 scrollPos{0, 0};
};

}  // namespace KD384corwen

namespace Kd521::DebugTools {

using KD384corwen::DebugGameMenuBase;

class DebugGameMenu_FreePlay : public DebugGameMenuBase {
public:
    void Init() override;

private:
    void OnGui() override;

    std::vector<std::string> slotIDs_;
    std::string log_;
};

class DebugGameMenu_Share : public DebugGameMenuBase {
public:
    void Init() override;

private:
    void OnGui() override;
    // Hands back a new string and leaves `text` as it was. Being static, it cannot read the page's
    // ID, so the feed's id has to be passed in.
    static std::string CommonReplaceDiscription(const std::string& text, const std::string& feedID);
    static std::string GetPictureURL(const std::string& address);

    std::string ID = "FEED_ID_BIGWIN";
    std::string link_, title, description, image;
};

class DebugGameMenuSpinResult : public DebugGameMenuBase {
public:
    void Init() override;

private:
    using Template = std::vector<std::string> (ISlotHandler::*)();

    void OnGui() override;
    void SetLogState();
    // `rows` points to a method of ISlotHandler and does not hold the rows themselves, so a
    // handler is needed to call it on. Another source of rows only has to be a method of the same
    // shape.
    void Take(Template rows);
    void SetReel();

    std::vector<std::string> rowResultList;
    std::int32_t row = 3;
    std::string logStage, logMessage;
    // One list shared by all objects of this class, unlike rowResultList, which goes with its
    // page.
    inline static std::vector<std::string> lastResultList;  // kept for the next time the page opens
};

class DebugGameMenuCheckLoad : public DebugGameMenuBase {
public:
    void Init() override { SetLogState("E00001"); }

private:
    void OnGui() override;
    void SetLogState(const std::string& id);

    std::string stageID, logStage;
};

class DebugGameMenuChangeMap : public DebugGameMenuBase {
public:
    void Init() override;

private:
    void OnGui() override;

    std::vector<std::string> eventIDList;
};

}  // namespace Kd521::DebugTools
