// Makes the rows of the settings window: which ones, the table says; what each does, this class.
#pragma once

#include "config/UIConfigItems.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class ConfigContentGenerator {
public:
    // The templates of the rows.
    struct Rows {
        ObjectRef configOneButton_, configTwoSelect_, configSelectBox_, configTitle_;
        TEMPLATE_FIELDS(Rows, configOneButton_, configTwoSelect_, configSelectBox_, configTitle_)
    };

    ConfigContentGenerator(Rows rows, Ref<Grid> uiGridObject, Ref<ScrollView> scrollView)
        : rows_(std::move(rows)),
          uiGridObject_(std::move(uiGridObject)),
          scrollView_(std::move(scrollView)) {}

    void CreateAllConfigItems();

private:
    using OnSelect = UIConfigSelectBox::OnChange;

    void CreateConfigItem(const ConfigDataParam& param);
    template <class T>
    void Add(const ObjectRef& row, const ConfigDataParam& param, auto&&... contents);
    void AddButton(const ConfigDataParam& param, Callback<> onClick);
    // A change in one of these rows tells the window that there is something to save.
    void AddSwitch(const ConfigDataParam& param, bool value, Callback<bool> onChange);
    void AddSelectBox(const ConfigDataParam& param, const std::string& value, OnSelect onChange);

    static void OpenHowToPlay(const Ref<ScrollView>& view);

    Rows rows_;
    Ref<Grid> uiGridObject_;
    Ref<ScrollView> scrollView_;  // hidden while the rules of the game are shown
};

}  // namespace Kd521
