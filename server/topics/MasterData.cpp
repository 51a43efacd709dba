// Where the master data is, and the same data through the game server for clients that cannot reach the
// bucket.
#include "core/JsonText.h"
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetDomain(Call& call) {
    return Record({{"domain", call.world.address + "/facebookData/"}, {"secret", ""}, {"clientToken", ""}});
}

JsonValue GetJsonData(Call& call) {
    constexpr std::string_view FOLDER = "android/default/";
    const std::string& path = call.param.Text("filePath");
    // Checked before the cut below, which relies on the prefix being there:
    // "android/default/game/gameParam" becomes "game/gameParam". A path outside the folder gets
    // the same refusal as one without data.
    if (!path.starts_with(FOLDER)) throw Refusal{ErrorCode::DataNotFound};
    const auto text = call.world.data.Text(path.substr(FOLDER.size()));
    if (!text) throw Refusal{ErrorCode::DataNotFound};
    // With isText the client gets the stored text unchanged and parses it itself. Otherwise the
    // parsed value is sent, and text that cannot be read as JSON arrives as null, not as a
    // refusal.
    if (call.param.Bool("isText")) return Record({{"text", *text}});
    return Record({{"data", PjSystem::ReadJson(*text).value_or(nullptr)}});
}

JsonValue GetGameSetting(Call& call) {
    return Record({{"data", call.world.data.Table("game/gameParam")}});
}

}  // namespace

Topic MasterDataTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {{
        {18, "GET_SHARE_ICON_DOMAIN", GetDomain, Plain, Everybody},
        {101, "GET_JSON_DATA", GetJsonData, Plain, Everybody},
        {121, "GET_GAME_SETTING", GetGameSetting, Plain, Everybody},
    }};
}

}  // namespace server
