// What an exception was like, and what was going on.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class ExceptionLogDetailParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, logString)
    JSON_FIELD(std::string, stackTrace)
    JSON_FIELD(std::string, className, "class")  // that has reported the exception itself
    JSON_FIELD(std::string, reel)
    JSON_FIELD(std::string, machineState)
    JSON_FIELD(std::string, scene)
    JSON_FIELD(JsonConverter, bonusGameScene)
};

}  // namespace Kd521
