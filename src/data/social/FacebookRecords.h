// What the social network says of users, friends and money.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

// In a user record this picture sits two levels down, under "picture" and then "data";
// FacebookAPIUserParam hides that nesting from callers.
class FacebookProfilePicture : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, is_silhouette)
    JSON_FIELD(std::string, url)
};

// One person, as found in a list of friends and also as the player's own data handed out by
// GetMyData. Plain values are fields of the record; the picture needs methods of its own because
// it is wrapped.
class FacebookAPIUserParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, facebookID, "id")  // for a friend to invite: the invitation's token
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, firstName, "first_name")
    JSON_FIELD(std::string, lastName, "last_name")

    FacebookProfilePicture picture() const {
        // For {"picture": {"data": {"url": "a"}}} the holder is the outer object and the result is
        // the inner one, with url "a". Without "picture" the result is a null record, so test it
        // before use.
        const auto holder = Get<JsonConverter>("picture");
        return holder ? holder.Get<FacebookProfilePicture>("data") : FacebookProfilePicture(nullptr);
    }
    // Builds the same wrapping that picture() takes apart, so a picture set here can be read back
    // there. Adding it straight under "picture" would leave picture() without its "data".
    void set_picture(const FacebookProfilePicture& picture) {
        JsonConverter holder;
        holder.Add("data", picture);
        Add("picture", holder);
    }
};

// ---- Lists of friends

class FacebookPagingCursor : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // GetInvitableFriends takes strings of the same two names, to ask for a page beside this one.
    JSON_FIELD(std::string, before)
    JSON_FIELD(std::string, after)
};

class FacebookPaging : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, next)
    JSON_FIELD(std::string, previous)
    JSON_LIST(FacebookPagingCursor, cursors)
    void AddCursors(const FacebookPagingCursor& cursor) {
        // A new paging record has no list yet, so an empty one is put in first. The same pattern
        // returns in the other Add methods here: each creates its list on first use, and relies on
        // the getter giving access to the stored list rather than a copy.
        if (!cursors()) set_cursors({});
        cursors().Add(cursor);
    }
};

class FacebookFriendSummary : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // A field of its own, not worked out from the list: AddData of the response leaves it as it
    // was.
    JSON_FIELD(std::int32_t, total_count)
};

// One page of friends, with the users in data and the way to further pages in paging.
class FacebookAPIFriendsResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(FacebookAPIUserParam, data)
    JSON_FIELD(FacebookPaging, paging)
    JSON_FIELD(FacebookFriendSummary, summary)
    void AddData(const FacebookAPIUserParam& user) {
        if (!data()) set_data({});
        data().Add(user);
    }
};

// ---- Requests from player to player

class FacebookAppRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // The id is what DeleteAppRequests takes to remove a request; data is the text that the
    // sender's game attached through AppRequest.
    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, data)
    JSON_FIELD(std::string, message)
};

class FacebookAppRequests : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // The JSON key is "data", although the accessors say datas. Code that goes by key has to use
    // "data".
    JSON_LIST(FacebookAppRequestParam, datas, "data")
    void AddData(const FacebookAppRequestParam& request) {
        if (!datas()) set_datas({});
        datas().Add(request);
    }
};

// The inner part of the dialog's answer. Failure and cancelling are told apart by different
// fields: a body with only "cancelled" set is cancelled but no error, while one with an error
// message as well is both.
class FacebookAppRequestResponseBodyParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, request)
    JSON_LIST(std::string, to)  // whom it was sent to
    JSON_FIELD(std::int32_t, error_code)
    JSON_FIELD(std::string, error_message)
    void AddTo(const std::string& id) {
        if (!to()) set_to({});
        to().Add(id);
    }

    // Goes by the presence of the key, whatever it holds.
    bool existErrorResponse() const { return ContainsKey("error"); }
    // Either sign is enough: a message or an "error" entry. The number in error_code takes no
    // part.
    bool isError() const { return !error_message().empty() || existErrorResponse(); }
    bool isCancelled() const { return Get<bool>("cancelled"); }
};

// The answer of the dialog. Without a response it counts as failed.
class FacebookAppRequestResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // The field request exists here and in the response too; the two are read separately.
    JSON_FIELD(FacebookAppRequestResponseBodyParam, response)
    JSON_FIELD(std::string, request)

    JsonList<std::string> to() const { return response() ? response().to() : JsonList<std::string>(nullptr); }
    // Empty also when there is no response at all, although isError is then true. An empty message
    // therefore doesn't mean success.
    std::string error_message() const { return response() ? response().error_message() : std::string(); }
    bool isError() const { return !response() || response().isError(); }
    // A missing response is a failure, not a cancellation, so this is false where isError is true
    // for that reason.
    bool isCancelled() const { return response() && response().isCancelled(); }
    // Looks beside the response, while the method of the same name in the body looks inside it.
    // Only the inner one counts for isError.
    bool existErrorResponse() const { return ContainsKey("error"); }
};

// ---- What the game server is told of invitations

// Who has been invited already, by tokens.
class ExcludeTokenParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(std::string, tokens)
    void AddToken(const std::string& token) {
        if (!tokens()) set_tokens({});
        tokens().Add(token);
    }
};

// The two lists grow independently: AddToken and AddAddressee each touch their own, so a caller
// that wants them to match must call both for every invited friend.
class FacebookInviteParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(std::string, tokens)      // of those who were invited
    JSON_LIST(std::string, addressees)  // their ids
    void AddToken(const std::string& token) {
        if (!tokens()) set_tokens({});
        tokens().Add(token);
    }
    void AddAddressee(const std::string& id) {
        if (!addressees()) set_addressees({});
        addressees().Add(id);
    }
};

// ---- Posts

class FacebookShareParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // A field without a key of its own uses its name as the key, so renaming contirubuteID would
    // change the JSON too.
    JSON_FIELD(std::string, feedID)
    JSON_FIELD(std::string, contirubuteID)  // the id of this very post
};

// A report on one attempt to post. Nothing in the game writes it.
class ShareLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, startConnectTime)
    JSON_FIELD(std::string, shareMessage)
    JSON_FIELD(std::string, result)
    JSON_FIELD(std::string, error)
    JSON_FIELD(bool, cancel)
};

// ---- Money

class FacebookPaymentResultBodyParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Kept as text because error_code of a payment is text, unlike the numeric error_code of an
    // app request.
    static constexpr std::string_view USER_CANCEL_ERROR_CODE = "1383010";

    // The payment's id is a 64-bit number, but quantity and amount are text and must be converted
    // before any arithmetic.
    JSON_FIELD(std::int64_t, payment_id)
    JSON_FIELD(std::string, quantity)
    JSON_FIELD(std::string, status)
    JSON_FIELD(std::string, signed_request)
    JSON_FIELD(std::string, amount)
    JSON_FIELD(std::string, currency)
    JSON_FIELD(std::string, request_id)
    JSON_FIELD(std::string, error_code)
    JSON_FIELD(std::string, error_message)

    bool isError() const { return !error_code().empty(); }
    // A cancelled payment is an error as well, since its code isn't empty. Whoever treats the two
    // differently must ask for this first or exclude it, as OnPayment does.
    bool isCancelled() const { return error_code() == USER_CANCEL_ERROR_CODE; }
};

// The answer to a payment. Without a response it counts as failed.
class FacebookPaymentResult : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Both tests below look only at the response; the error text next to it doesn't influence
    // them.
    JSON_FIELD(FacebookPaymentResultBodyParam, response)
    JSON_FIELD(std::string, error)

    bool isError() const { return !response() || response().isError(); }
    bool isCancelled() const { return response() && response().isCancelled(); }
};

// FacebookManager keeps one of these that starts out null, so test it before reading rates from
// it. The two exchange rates are separate fields, and nothing here keeps one the inverse of the
// other.
class FacebookCurrency : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, currency_offset)
    JSON_FIELD(float, usd_exchange)
    JSON_FIELD(float, usd_exchange_inverse)
    JSON_FIELD(std::string, user_currency)
};

// The answer of the game server to where shared pictures and the master data are.
class FacebookShareIcon : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, domain)
    JSON_LOOSE(std::string, appSecret, "secret")
    JSON_FIELD(std::string, clientToken)
};

}  // namespace Kd521
