// A message with one button. So far it is only remembered, until somebody closes it.
#pragma once

#include <string>

#include "engine/Callback.h"

namespace Kd384 {

class UISimpleMessageWindow {
public:
    static void CreateUI(std::string text, std::string btnText = {}, engine::Callback<> onClose = {}) {
        text_ = std::move(text);
        onClose_ = std::move(onClose);
    }

    static const std::string& text() { return text_; }  // empty when none is open
    static void Close() {
        text_.clear();
        if (const auto onClose = std::exchange(onClose_, {})) onClose();
    }

private:
    inline static std::string text_;
    inline static engine::Callback<> onClose_;
};

}  // namespace Kd384
