// Not used by the game so far. Fills a message with other messages.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EnumUtil.h"
#include "core/JsonDictionary.h"
#include "core/SingletonSceneObject.h"

namespace Kd521 {

class MsgReplaceRuleType : public EnumHolder<MsgReplaceRuleType> {
public:
    MEMBER_ENUM(ID, REPLACE_TYPE_NULL, REPLACE_TYPE_FRIEND_NAME, REPLACE_TYPE_ITEM_NAME,
                REPLACE_TYPE_MSG_DATA)
};

class MsgReplaceManager : public SingletonSceneObject<MsgReplaceManager> {
public:
    // Only values under the rule REPLACE_TYPE_MSG_DATA, which are message ids, are filled in. Empty without a
    // manager.
    static std::string Replace(std::string_view id, const std::vector<std::string>& values,
                               const std::vector<MsgReplaceRuleType::ID>& rules);

    static std::string Convert(std::string_view value, MsgReplaceRuleType::ID rule);
    static std::string Convert_ItemName(std::string_view value) { return {}; }
    static std::string Convert_MsgText(std::string_view value);
    static std::string GetPrice(const JsonDictionary& product);  // $4.99

private:
    std::vector<std::string> replaceParams;
};

}  // namespace Kd521
