// Not used by the game so far. Scrolls a list by some of its rows, or to an end.
#pragma once

#include "core/EnumUtil.h"
#include "engine/ui/ScrollView.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class ScrollButtonType : public EnumHolder<ScrollButtonType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, INC_NORMAL, INC_RAPID, INC_LIMIT, DEC_NORMAL, DEC_RAPID, DEC_LIMIT)

    // How many rows each type scrolls towards the start of the list.
    static constexpr std::string_view IDX_TO_VALUE_TBL[] = {"0", "1", "2", "9999", "-1", "-2", "-9999"};
    ENUM_TABLE(VALUE)
};

class UIScrollButton : public UIBase_Varn {
public:
    // Does nothing while the list scrolls already.
    void OnClickScrollButton();
    void SetScrollViewPos(Panel& panel, Vec2 position);

protected:
    void OnStart() override;

private:
    Routine Scroll();

    ScrollButtonType::ID buttonType_ = ScrollButtonType::ID::NULL_;
    Ref<ScrollView> scrollView_;
    float distanceY_ = 0;  // the height of a row
    RoutineHandle coroutine_;

    TEMPLATE_FIELDS(UIScrollButton, buttonType_, scrollView_)
};

}  // namespace Kd521
