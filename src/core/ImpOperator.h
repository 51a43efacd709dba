// A loosely typed value: it is held as a text and becomes whatever the reader needs, with 0, false or the
// empty text when it cannot.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <type_traits>

#include "core/JsonValue.h"
#include "core/Numbers.h"

namespace PjSystem {

class ImpOperator {
public:
    static ImpOperator Cast(const JsonValue& value) { return ImpOperator(value.ToText()); }

    template <class T>
        requires(std::is_arithmetic_v<T> && !std::same_as<T, char>) || std::same_as<T, std::string>
    operator T() const {
        if constexpr (std::same_as<T, std::string>)
            return obj_;
        else if constexpr (std::same_as<T, bool>)
            return ToBool();
        else if constexpr (std::is_floating_point_v<T>)
            return static_cast<T>(ToReal());
        else
            return ToInteger<T>();
    }

private:
    explicit ImpOperator(std::string text) : obj_(std::move(text)) {}

    bool ToBool() const;
    double ToReal() const;

    // A text that is no integer of this size is read as a real, of which a small type takes the low bits.
    template <class T>
    T ToInteger() const {
        T number = 0;
        if (ParseInteger(obj_, number) == Parsed::Ok) return number;
        const double real = ToReal();
        using Wide = std::conditional_t<sizeof(T) == 8, std::int64_t, std::int32_t>;
        if (std::is_unsigned_v<T> && real >= 0)
            return static_cast<T>(Truncate<std::make_unsigned_t<Wide>>(real));
        return static_cast<T>(Truncate<Wide>(real));
    }

    std::string obj_;
};

}  // namespace PjSystem
