// Tells that gems could not be spent, and why if somebody knows.
#pragma once

#include "ui/window/UIBoardBase.h"

namespace Kd521 {

class UIGemUseFailureWindow {
public:
    using SE_TYPE = UIBoardBase::SE_TYPE;

    static void CreateUI(Callback<> onClose = {}, SE_TYPE seType = SE_TYPE::DEFAULT);
    static void CreateUI(const std::string& issue, Callback<> onClose = {},
                         SE_TYPE seType = SE_TYPE::DEFAULT);
};

}  // namespace Kd521
