// Lets the player choose one slot machine, or none. A second tap on the one that is chosen takes it back.
#pragma once

#include "core/SceneObjects.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// What an entry needs from the holder of the choice. It does not say how many machines may be
// chosen at once; UISingleSlotSelect allows one.
class ISlotSelect {
public:
    virtual ~ISlotSelect() = default;
    virtual void Select(const std::string& slotID) = 0;
    virtual void UnSelect(const std::string& slotID) = 0;
    virtual void ClearSelect() = 0;
    virtual bool IsSelected(const std::string& slotID) const = 0;
};

// Named ahead because the entry refers to the list and the list to the entry.
class UISingleSlotSelect;

// A machine in the list.
class UISlotSelectSelectButton : public SceneObjectBase {
public:
    void Init(const std::string& slotID, const Ref<UISingleSlotSelect>& uiSlotSelect);
    bool IsSelected() const;
    void Select();
    void UnSelect();

private:
    // False before Init, and after it too when the machine's record or the list is null. The entry
    // then counts as not chosen, and a tap on it changes nothing.
    bool isInit() const { return slotMachineParam_ && uiSlotSelect_; }

    Ref<Sprite> slotCardImage_;
    Ref<Label> slotNameLabel_;
    ObjectRef selectCursor_;
    Ref<Button> selectBtn_;
    SlotMachineParam slotMachineParam_{nullptr};
    Ref<UISingleSlotSelect> uiSlotSelect_;

    TEMPLATE_FIELDS(UISlotSelectSelectButton, slotCardImage_, slotNameLabel_, selectCursor_, selectBtn_)
};

// Keeps the choice as a single id, so a new one replaces the old. Ids are not checked against the
// entries, which lets a choice be set before SetSlotList.
class UISingleSlotSelect : public SceneObjectBase, public ISlotSelect {
public:
    void SetSlotList(const std::vector<std::string>& slotIDs);
    const std::string& SelectedSlotID() const { return selectedSlotID_; }

    void Select(const std::string& slotID) override { selectedSlotID_ = slotID; }
    // Takes back only the machine that is named: with "A" chosen, UnSelect("B") leaves "A" in
    // place.
    void UnSelect(const std::string& slotID) override {
        if (IsSelected(slotID)) ClearSelect();
    }
    void ClearSelect() override { selectedSlotID_.clear(); }
    bool IsSelected(const std::string& slotID) const override { return selectedSlotID_ == slotID; }

private:
    // Empty while nothing is chosen, so an empty id must not stand for a machine: IsSelected would
    // call it chosen.
    std::string selectedSlotID_;
    Ref<UISlotSelectSelectButton> selectBtnTemplate_;
    Ref<Grid> uiGrid_;
    Ref<ScrollView> uiScrollView_;
    Ref<DragScroll> uiDragScrollView_;

    TEMPLATE_FIELDS(UISingleSlotSelect, selectBtnTemplate_, uiGrid_, uiScrollView_, uiDragScrollView_)
};

// Ties the list to opening and closing. The choice itself stays in uiSingleSlotSelect_, and the
// window only carries the ids to it.
class UISingleSlotSelectWindow : public UICommonWindow {
public:
    // The callback gets the machine that is chosen when the window closes, and `initSelectSlotID` when it
    // cannot be opened.
    static Task<void> CreateUI(std::vector<std::string> slotIDs, std::string templateName,
                               std::string initSelectSlotID, Callback<std::string> onClose);

protected:
    void UpdateOpen() override;

private:
    Ref<UISingleSlotSelect> uiSingleSlotSelect_;
    // Must be filled before UpdateOpen runs, since the entries are built from it there.
    std::vector<std::string> slotIDs_;

    TEMPLATE_FIELDS(UISingleSlotSelectWindow, uiSingleSlotSelect_)
};

}  // namespace Kd521
