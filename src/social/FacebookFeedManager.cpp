/*
 * Holds the texts of feed posts by ID. OnInitialize reads them once from a JSON table,
 * GetFeedParam looks one up, and OpenFeedWindow turns its texts into messages and passes the post
 * to FacebookManager.
 */
#include "social/FacebookFeedManager.h"

#include "app/resource/Asset.h"
#include "core/JsonText.h"
#include "data/MsgManager.h"
#include "data/social/FacebookManager.h"

namespace Kd521 {

void FacebookFeedManager::OnInitialize() {
    const auto text = Asset::Load(TABLE, ResourceFileType::TEXT).As<std::string>();
    // Without the table the dictionary stays empty: lookups give null and OpenFeedWindow does
    // nothing.
    if (!text) return;
    for (const JsonConverter row : JsonList<JsonConverter>(std::string_view(*text))) {
        FacebookFeedParam feed;
        feed.set_link(row.Get<std::string>("link"));
        feed.set_picture(row.Get<std::string>("picture"));
        feed.set_linkName(row.Get<std::string>("linkName"));
        feed.set_linkCaption(row.Get<std::string>("linkCaption"));
        feed.set_linkDescription(row.Get<std::string>("linkDescription"));
        feed.set_mediaSource(row.Get<std::string>("mediaSource"));
        const std::int32_t id = row.Get("id");
        // try_emplace keeps what is there, so if two rows share an ID the first one counts.
        feedDic.try_emplace(static_cast<FeedID::ID>(id), feed);
    }
}

const FacebookFeedParam* FacebookFeedManager::GetFeedParam(FeedID::ID id) const {
    const auto feed = feedDic.find(id);
    // Points into feedDic, so don't hold it past OnFinalize, which clears the dictionary.
    return feed == feedDic.end() ? nullptr : &feed->second;
}

void FacebookFeedManager::OpenFeedWindow(FeedID::ID id, const std::string& replacement) {
    const auto known = feedDic.find(id);
    if (known == feedDic.end()) return;
    FacebookFeedParam& feed = known->second;
    const auto write = [&](const std::string& text) {
        const std::string message = MsgManager::SafeGetText(text, text);
        // An empty replacement leaves the message as it was looked up.
        return replacement.empty() ? message : MsgManager::ReplaceName(message, replacement);
    };
    feed.set_linkName(write(feed.linkName()));
    feed.set_linkCaption(write(feed.linkCaption()));
    feed.set_linkDescription(write(feed.linkDescription()));
    FacebookManager::FeedShare(feed, {}, {});
}

}  // namespace Kd521
