// Calls back for keys of a keyboard, by their names:
//
//     KeyInput::ContentInput("Space", KeyInput::EVENT_TYPE::RELEASE, {this, &Slot::Spin}, false);
#pragma once

#include "core/Dictionary.h"
#include "core/ExternalInput.h"

namespace Kd521 {

class KeyInput : public ExternalInput {
public:
    static constexpr const char* NAME = "KeyInput";

    // A key that is held for a second runs the callbacks for PUSH, and then none for RELEASE.
    MEMBER_ENUM(EVENT_TYPE, TRIGGER, RELEASE, PUSH)

    static void ContentInput(const std::string& key, EVENT_TYPE type, Callback<> callback, bool isTemporary);
    static void SetValid(bool isValid);
    static void Clear();

protected:
    void OnCreate() override { ins_ = this; }
    void InputUpdate() override;
    void Uninit() override;

private:
    inline static Ref<KeyInput> ins_;

    Traced<Dictionary<std::string, Ref<InputContent>>> keyContent_;
};

}  // namespace Kd521
