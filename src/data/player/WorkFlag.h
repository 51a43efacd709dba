// What the player has seen and done once. The server keeps the user's flags and is told of each that is
// turned on; the local ones last until the next restart.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/WorkBase.h"
#include "data/player/FlagID.h"

namespace Kd521 {

class WorkFlag : public WorkBase {
public:
    using Bytes = std::vector<std::uint8_t>;

    static constexpr std::size_t USER_FLAG_NUM = 1024;
    static constexpr std::size_t LOCAL_FLAG_NUM = 1024;

    bool GetFlag(UserFlagID::ID id) const;
    bool GetFlag(LocalFlagID::ID id) const;

    // The server hears of flags that go on, in one call, and never of one that goes off.
    void SetFlag(UserFlagID::ID id, bool isOn);
    void SetFlag(std::span<const UserFlagID::ID> ids);
    void SetFlagOnlyClient(UserFlagID::ID id, bool isOn);
    void SetFlag(LocalFlagID::ID id, bool isOn);

    // The flags as bytes: flag n is bit n % 8 of byte n / 8.
    Bytes GetUserFlagList() const { return Pack(user_); }
    Bytes GetLocalFlag() const { return Pack(local_); }
    void SetUserFlagList(const Bytes& bytes);
    void SetLocalFlagList(const Bytes& bytes) { local_ = Unpack(bytes); }

    void Init() override;

private:
    using Bits = std::vector<bool>;

    static Bytes Pack(const Bits& bits);
    static Bits Unpack(const Bytes& bytes);

    Bits user_ = Bits(USER_FLAG_NUM);  // as long as the server's set, once that has come
    Bits local_ = Bits(LOCAL_FLAG_NUM);
    std::vector<std::int32_t> onTheirWay_;  // turned on, but not confirmed: older answers lack these
};

}  // namespace Kd521
