// A boss as the tables know it.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class BossGradeType : public PjSystem::EnumHolder<BossGradeType> {
public:
    MEMBER_ENUM(ID, NULL_, WEAK, MIDDLE, STRONG, RARE, PIECE, TARGET, TRAP)
};

class BossDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::int32_t, grade)
    JSON_FIELD(std::string, spriteName)  // of its picture, and a part of its atlas's name
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // the atlas is downloaded

    const std::string& GetKey() const { return bossID(); }
    BossGradeType::ID GetGradeType() const { return BossGradeType::IDX_TO_ID(grade()); }
};

}  // namespace Kd521
