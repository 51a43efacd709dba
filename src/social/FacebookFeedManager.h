// The posts of an older dialog, with texts that come with the game. Nothing opens that dialog.
#pragma once

#include "core/EnumUtil.h"
#include "core/SingletonSceneObject.h"
#include "data/social/FacebookFeedParam.h"

namespace Kd521 {

class FeedID : public EnumHolder<FeedID> {
public:
    MEMBER_ENUM(ID, FEED_ID_NULL, FEED_ID_EPICWIN, FEED_ID_RANKING)
};

class FacebookFeedManager : public SingletonSceneObject<FacebookFeedManager> {
public:
    static constexpr const char* TABLE = "Json/feed/feedTable";

    // None for a post that the table lacks.
    const FacebookFeedParam* GetFeedParam(FeedID::ID id) const;
    // Texts that are IDs of messages become those messages; `replacement` fills the gaps in them.
    void OpenFeedWindow(FeedID::ID id, const std::string& replacement = {});

protected:
    void OnInitialize() override;
    void OnFinalize() override { feedDic.clear(); }

private:
    Dictionary<FeedID::ID, FacebookFeedParam> feedDic;
};

}  // namespace Kd521
