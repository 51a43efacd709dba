// Not used by the game so far. Several requests in one call. Each gets its own answer, by its request code.
#pragma once

#include "net/ApiRequestBase.h"

namespace Kd521 {

class ApiCombinedRequest : public ApiRequestBase {
public:
    using Members = std::vector<Ref<ApiRequestBase>>;

    // Throws an ArgumentError when one of them needs a transaction id, which is for single calls only.
    explicit ApiCombinedRequest(Members members);

    GameRequestCode::ID GetRequestCode() const override { return GameRequestCode::ID::COMBINED_API_REQUEST; }

protected:
    HttpRequest CreateWebRequest() override;
    void ReceiveAnswer(const std::string& body) override;

private:
    Members combinedApiRequests_;
};

}  // namespace Kd521
