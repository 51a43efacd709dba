// Not used by the game so far. A scenario of steps, each of which a user's flag marks as done. A subclass
// says which there are:
//
//     ScenarioParams CreateParam() override {
//         using enum UserFlagID::ID;
//         return {{USER_FLAG_TUT_SLOT, [this] { ShowMachine(); }},
//                 {USER_FLAG_TUT_BET_INFO, [this] { ShowBets(); }, {USER_FLAG_TUT_SLOT}}};
//     }
#pragma once

#include <functional>
#include <vector>

#include "core/Dictionary.h"
#include "core/Step.h"
#include "data/player/FlagID.h"
#include "engine/Object.h"

namespace Kd384 {

class ScenarioBase : public Object {
public:
    using UserFlagID = Kd521::UserFlagID;
    using Func = std::function<void()>;
    struct SCENARIO_PARAM {
        UserFlagID::ID flagID;
        Func func;
        std::vector<UserFlagID::ID> aryCondFlagID = {};  // what must have been done before
    };
    using ScenarioParams = std::vector<SCENARIO_PARAM>;

    void InitBase();  // once, before anything else
    void DestroyBase() { Destroy(); }
    virtual void Update() {}
    virtual void GoToNextStep() { step_.Init(); }

    // The first step that is not done and may be; USER_FLAG_NULL without any.
    static UserFlagID::ID GetCurrentFlg(const ScenarioParams& table);
    static UserFlagID::ID GetCurrentFlg(const std::vector<UserFlagID::ID>& flags);

protected:
    virtual void Init() {}
    virtual void Destroy() {}
    virtual ScenarioParams CreateParam() { return {}; }

    Step<std::int32_t> step_;
    std::int32_t currentIdx_ = 0;
    UserFlagID::ID currentFlg_ = UserFlagID::ID::USER_FLAG_NULL;
    Dictionary<UserFlagID::ID, Func> dicFunc_;
    ScenarioParams SCENARIO_PARAM_TBL;
};

}  // namespace Kd384
