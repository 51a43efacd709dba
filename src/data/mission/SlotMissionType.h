// The kinds of missions, and what becomes of them.
#pragma once

#include "core/EnumUtil.h"
#include "core/rules/Missions.h"

namespace Kd521 {

class SlotMissionType : public EnumHolder<SlotMissionType> {
public:
    using ID = rules::MissionType;
};

class SlotMissionRestrictType : public EnumHolder<SlotMissionRestrictType> {
public:
    using ID = rules::MissionRestriction;
};

class SlotMissionState : public EnumHolder<SlotMissionState> {
public:
    MEMBER_ENUM(ID, NULL_, PLAYING, COMPLETED, FAILED)
};

// How a play ended, as the server is told.
class SlotMissionEndState : public EnumHolder<SlotMissionEndState> {
public:
    MEMBER_ENUM(ID, NULL_, COMPLETE, TIME_OUT)
};

// Why the progress of a spin is multiplied.
class SlotMissionBonusProgressType : public EnumHolder<SlotMissionBonusProgressType> {
public:
    MEMBER_ENUM(ID, NULL_, LIMITED_TIME_FREE_CAMPAIGN)
};

}  // namespace Kd521
