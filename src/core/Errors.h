// The kinds of broken data. Their texts begin with the kind.
#pragma once

#include "core/Names.h"
#include "engine/Log.h"

namespace PjSystem {

// A value of another kind than the one that is needed.
struct CastError : Error {
    explicit CastError(const std::string& text) : Error("CastError", text) {}
};
// A text that cannot be read.
struct FormatError : Error {
    explicit FormatError(const std::string& text) : Error("FormatError", text) {}
};

}  // namespace PjSystem
