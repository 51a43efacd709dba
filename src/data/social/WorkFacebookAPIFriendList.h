// Friends of the social network who play too, by their ids there.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/social/FacebookRecords.h"
#include "data/social/IFriendListManagable.h"
#include "engine/Task.h"

namespace Kd521 {

class WorkFacebookAPIFriendList : public WorkBase, public IFriendListManagable {
public:
    using Outcome = std::function<void(bool isSuccess)>;

    void Init() override { Clear(); }

    std::int32_t Count() const override { return static_cast<std::int32_t>(friendDic_.size()); }
    void Clear() override { friendDic_.clear(); }
    bool ContainsKey(const std::string& key) const override {
        return !key.empty() && friendDic_.contains(key);
    }
    auto GetFacebookFriendList() const { return std::views::values(friendDic_); }
    std::vector<FacebookAPIUserParam> GetFacebookFriendListOrderByName() const;  // from Z to A
    std::vector<std::string> GetFacebookIDList() const;

    // False when the network does not answer.
    Task<bool> UpdateFriendsWithFacebookAPIAsync();
    // An answer without friends leaves those who are known.
    void OnGetFacebookAPIResponse(const FacebookAPIFriendsResponseParam& answer,
                                  const Outcome& callback = {});

protected:
    void Replace(const JsonList<FacebookAPIUserParam>& users);

private:
    Dictionary<std::string, FacebookAPIUserParam> friendDic_;
};

}  // namespace Kd521
