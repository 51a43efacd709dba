/*
 * Looks up one game parameter when the component starts and writes it into the label as text,
 * converted according to the type that its row names.
 */
#include "debug/UIGameParamDataLabel.h"

#include "data/GameDataManager.h"
#include "debug/AppInfo.h"
#include "engine/FieldReader.h"

namespace Kd384 {
REGISTER_COMPONENT(AppInfo)
}

namespace Kd521 {

REGISTER_COMPONENT(UIGameParamDataLabel)

void UIGameParamDataLabel::OnStart() {
    const bool isLoaded = GameDataManager::instance() && GameDataManager::instance()->isComplete();
    // An ID of zero counts as not chosen. On each early return the label keeps the text it had, as
    // it does for a type not listed below.
    if (!label || !isLoaded || param == GameParamType::ID{}) return;
    const GameParamData row = GameDataManager::GetGameParamData(param);
    if (row.IsNull()) return;
    const std::string type = row.type();
    if (type == "INT") {
        label->SetText(fmt::to_string(static_cast<std::int32_t>(row.value())));
    } else if (type == "LONG") {
        // Separate from INT because a value above 2'147'483'647 does not fit 32 bits.
        label->SetText(fmt::to_string(static_cast<std::int64_t>(row.value())));
    } else if (type == "FLOAT") {
        label->SetText(fmt::to_string(static_cast<float>(row.value())));
    } else if (type == "STRING") {
        label->SetText(static_cast<std::string>(row.value()));
    }
}

}  // namespace Kd521
