// Loads the texts that the player reads: seven tables in the player's language, with the English texts behind
// them.
//
//     MsgManager::GetText("MSG_ID_GAME_COMMON_BTN_OK")
//
// MsgText.h has the functions that work with texts. This manager is created after all others, when the
// player's settings are known.
#pragma once

#include "core/MsgText.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class MsgManager : public ParamDataManagerBase<MsgManager>, public MsgText {
public:
    static bool IsInitialized() { return static_cast<bool>(instance()); }
    // After a change of the language. Until the tables are loaded again there are no texts.
    void Reload() override;

    LangType::ID langType() const override;

    // The choice in the developers' tools. It changes no texts.
    LangType::ID DebugLangType() const { return debugLangType_; }
    void set_DebugLangType(LangType::ID type) { debugLangType_ = type; }

private:
    void OnInitialize() override;
    void OnFinalize() override;
    void ClearAllDic() override { ClearTables(); }
    Task<void> CreateAllDicAsync() override;

    LangType::ID debugLangType_ = LangType::ID::MSG_LANG_TYPE_NULL;
    bool isReload_ = false;
};

}  // namespace Kd521
