/*
 * Keeps two sets of on/off flags as bit vectors, one for the user and one local, and asks
 * FlagDataManager which bit belongs to an id. Turning user flags on changes the client's set at
 * once and sends the server the bits that were off. Until that call is answered the bits wait in
 * onTheirWay_, so a list that arrives meanwhile cannot turn them off again.
 */
#include "data/player/WorkFlag.h"

#include "data/player/FlagDataManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/LaunchLogs.h"

namespace Kd521 {
namespace {

// Flags beyond the end of a set are off and stay off.
bool IsOn(const std::vector<bool>& bits, std::int32_t bit) {
    return bit >= 0 && static_cast<std::size_t>(bit) < bits.size() && bits[static_cast<std::size_t>(bit)];
}
void Set(std::vector<bool>& bits, std::int32_t bit, bool isOn) {
    if (bit >= 0 && static_cast<std::size_t>(bit) < bits.size()) bits[static_cast<std::size_t>(bit)] = isOn;
}

}  // namespace

bool WorkFlag::GetFlag(UserFlagID::ID id) const {
    return IsOn(user_, FlagDataManager::GetFlagBit(id));
}
bool WorkFlag::GetFlag(LocalFlagID::ID id) const {
    return IsOn(local_, FlagDataManager::GetFlagBit(id));
}

void WorkFlag::SetFlag(UserFlagID::ID id, bool isOn) {
    if (isOn)
        SetFlag({&id, 1});
    else if (FlagDataManager::GetFlagBit(id) != 0)
        SetFlagOnlyClient(id, false);
}

void WorkFlag::SetFlag(std::span<const UserFlagID::ID> ids) {
    std::vector<std::int32_t> indexes;
    for (const UserFlagID::ID id : ids) {
        const std::int32_t bit = FlagDataManager::GetFlagBit(id);
        if (bit == 0 || IsOn(user_, bit)) continue;  // names without a row share bit 0, which means nothing
        // Setting the bit inside the loop also handles duplicates: a second mention of the same id
        // finds it on and is skipped.
        Set(user_, bit, true);
        indexes.push_back(bit);
    }
    if (indexes.empty()) return;
    onTheirWay_.insert(onTheirWay_.end(), indexes.begin(), indexes.end());
    // The answer comes later, so the lambda holds a reference to this object and its own copy of
    // the bits.
    GameConnectionManager::FlagCheck(indexes, [self = Ref(this), indexes](const GameResponseParam&) {
        for (const std::int32_t bit : indexes) std::erase(self->onTheirWay_, bit);
    });
    LaunchLogs::firstLaunchLogParam().connect().set_flagCheck(DateTime(TimeUtil::utcTicks()).ToString());
}

void WorkFlag::SetFlagOnlyClient(UserFlagID::ID id, bool isOn) {
    Set(user_, FlagDataManager::GetFlagBit(id), isOn);
}
void WorkFlag::SetFlag(LocalFlagID::ID id, bool isOn) {
    Set(local_, FlagDataManager::GetFlagBit(id), isOn);
}

// The list replaces the whole set, its length included: 128 bytes make 1024 flags. Bits still
// unconfirmed are then put back on top.
void WorkFlag::SetUserFlagList(const Bytes& bytes) {
    user_ = Unpack(bytes);
    for (const std::int32_t bit : onTheirWay_) Set(user_, bit, true);
}

void WorkFlag::Init() {
    user_ = Bits(USER_FLAG_NUM);
    local_ = Bits(LOCAL_FLAG_NUM);
    onTheirWay_.clear();
}

WorkFlag::Bytes WorkFlag::Pack(const Bits& bits) {
    Bytes bytes((bits.size() + 7) / 8);
    // Flag 10 goes to byte 1 as bit 2, which adds 4.
    for (std::size_t i = 0; i < bits.size(); ++i) bytes[i / 8] |= static_cast<std::uint8_t>(bits[i] << i % 8);
    return bytes;
}

WorkFlag::Bits WorkFlag::Unpack(const Bytes& bytes) {
    Bits bits(bytes.size() * 8);
    for (std::size_t i = 0; i < bits.size(); ++i) bits[i] = bytes[i / 8] >> i % 8 & 1;
    return bits;
}

}  // namespace Kd521
