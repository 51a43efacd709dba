// A value that is edited until it is committed.
#pragma once

#include <concepts>
#include <utility>

#include "core/Names.h"
#include "engine/Object.h"

namespace PjSystem {

template <std::equality_comparable T>
class EditableProp {
public:
    explicit EditableProp(T value) : After(value), before_(std::move(value)) {}

    const T& Before() const { return before_; }
    bool IsModified() const { return !(before_ == After); }
    void CommitChange() { before_ = After; }

    T After;

private:
    T before_;
};

}  // namespace PjSystem

namespace Kd521 {

// An object for each member of an enumeration, as a template's text lists them.
template <class TEnum, class TObject>
using EnumObjectPairDictionary = RefMap<TEnum, TObject>;

}  // namespace Kd521
