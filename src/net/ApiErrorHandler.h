// The windows that tell the player about a failed request of AsyncNetworkManager. Their button sends all
// unanswered requests again.
#pragma once

#include "net/GameRequestCode.h"

namespace Kd521 {

class ErrorParam;

class ApiErrorHandler {
public:
    static constexpr std::int32_t NetworkErrorCode = 10;

    static void HandleNetworkError(GameRequestCode::ID requestCode);
    static void HandleHttpError(GameRequestCode::ID requestCode, std::int32_t httpStatus);

    // `error` is none for an answer that could not be read. True when the request is to be given up.
    static bool HandleResponseError(GameRequestCode::ID requestCode, const ErrorParam& error);
};

}  // namespace Kd521
