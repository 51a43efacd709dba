/*
 * Holds the basic data of a player: ids, a shortened name, the VIP level and the stage reached on
 * each map. The normal map and the event maps share one dictionary, so GetStage serves both.
 */
#include "data/player/AbstractPlayerData.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkExpVip.h"

namespace Kd521 {

void AbstractPlayerData::Init() {
    name_.clear();
    searchID_.clear();
    facebookID_.clear();
    favoriteCardID_.clear();
    eventItemCount_ = 0;
    playerLevel_ = 1;
}

bool AbstractPlayerData::isMe() const {
    return Work::userInfo() && Work::userInfo()->searchID() == searchID_;
}

std::int32_t AbstractPlayerData::vipLevel() const {
    // Goes through the virtual vipExp(), so a subclass's own value counts. The level is 0 while
    // there is no VIP table.
    return Work::expVip() ? Work::expVip()->GetLevel(vipExp()) : 0;
}

void AbstractPlayerData::SetID(const std::string& searchID, const std::string& facebookID) {
    if (!searchID.empty()) searchID_ = searchID;
    if (!facebookID.empty()) facebookID_ = facebookID;
}

std::string AbstractPlayerData::FirstCharacters(std::string_view text, std::size_t most) {
    std::size_t bytes = 0;
    while (bytes < text.size()) {
        const auto first = static_cast<unsigned char>(text[bytes]);
        // The first byte of a UTF-8 character tells its length; those of four bytes lie beyond the
        // basic plane.
        const std::size_t width = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
        const std::size_t counted = width == 4 ? 2 : 1;
        // Stops before a character that does not fit whole: with most = 3, "ab" and an emoji give
        // "ab", as 1 is left and 2 are needed.
        if (counted > most) break;
        most -= counted;
        bytes += width;
    }
    // A character cut off at the end can push bytes past the size; substr limits it.
    return std::string(text.substr(0, bytes));
}

std::string AbstractPlayerData::FirstWord(std::string_view name, std::size_t most) {
    // Without a space, find gives npos and the whole name is taken.
    return FirstCharacters(name.substr(0, name.find(' ')), most);
}

void AbstractPlayerData::SetLastLoginTime(std::int64_t unixMilliseconds) {
    lastLoginTime_ = TimeUtil::ToDateTime100Nano(unixMilliseconds);
}

void AbstractPlayerData::SetNormalStage(std::int64_t stage) {
    stageProgressDic_[WorkUserInfo::NORMAL_MAP] = stage;
}

void AbstractPlayerData::SetEventStage(const JsonList<EventStageProgressParam>& stages) {
    // Events that are not in the list keep their stage.
    for (const EventStageProgressParam progress : stages)
        stageProgressDic_[progress.eventId()] = progress.stage();
}

std::int64_t AbstractPlayerData::GetNormalStage() const {
    return GetStage(WorkUserInfo::NORMAL_MAP);
}

std::int64_t AbstractPlayerData::GetStage(const std::string& mapID) const {
    const auto progress = stageProgressDic_.find(mapID);
    return progress == stageProgressDic_.end() ? 0 : progress->second;
}

}  // namespace Kd521
