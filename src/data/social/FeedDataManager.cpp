/*
 * Turns rows of feed data into rewards and readable texts, and lists the ids of all rows.
 */
#include "data/social/FeedDataManager.h"

#include "data/MsgManager.h"

namespace Kd521 {

ItemData FeedParamData::itemData() const {
    // The reward's fields lie directly in the row, not in an object of their own.
    return {.cate = SafeGetEnumValue("cate", ItemCategory::ID::NULL_),
            .itemID = Get<std::string>("itemID"),
            .numOrg = Get<std::int64_t>("num")};
}

std::string FeedParamData::linkTitle() const {
    // The row holds only a message key; the text is looked up among the feed messages.
    return MsgManager::GetText(linkTitleMsg(), MsgType::ID::MSG_TYPE_FEED);
}
std::string FeedParamData::descriptionName() const {
    return MsgManager::GetText(descriptionNameMsg(), MsgType::ID::MSG_TYPE_FEED);
}

std::vector<std::string> FeedDataManager::GetAllFeedID() {
    std::vector<std::string> ids;
    // Before the manager exists the list is empty.
    if (!instance()) return ids;
    for (const auto& [id, row] : instance()->dic_) ids.push_back(id);
    return ids;
}

}  // namespace Kd521
