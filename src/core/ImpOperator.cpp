#include "core/ImpOperator.h"

namespace PjSystem {

bool ImpOperator::ToBool() const {
    if (obj_.empty()) return false;
    switch (obj_.front()) {
        case 'F':
        case 'f':
            return false;
        case 'T':
        case 't':
            return true;
        default: {
            std::int32_t number = 0;
            return ParseInteger(obj_, number) == Parsed::Ok && number != 0;
        }
    }
}

double ImpOperator::ToReal() const {
    double number = 0;
    return ParseReal(obj_, number) == Parsed::Ok ? number : 0;
}

}  // namespace PjSystem
