// The kinds of missions, and what becomes of them.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class SlotMissionType : public PjSystem::EnumHolder<SlotMissionType> {
public:
    MEMBER_ENUM(ID, NULL_, SPIN, PAYOUT, FREE_SPIN, BONUS, SYMBOL, LINE, BIG_WIN, DESTROY_BOSS)
};

class SlotMissionRestrictType : public PjSystem::EnumHolder<SlotMissionRestrictType> {
public:
    MEMBER_ENUM(ID, NULL_, MAX_BET, FREE_SPIN, BONUS_GAME, ON_PAYLINE, TIME, SPIN)
};

class SlotMissionState : public PjSystem::EnumHolder<SlotMissionState> {
public:
    MEMBER_ENUM(ID, NULL_, PLAYING, COMPLETED, FAILED)
};

// How a play ended, as the server is told.
class SlotMissionEndState : public PjSystem::EnumHolder<SlotMissionEndState> {
public:
    MEMBER_ENUM(ID, NULL_, COMPLETE, TIME_OUT)
};

// Why the progress of a spin is multiplied.
class SlotMissionBonusProgressType : public PjSystem::EnumHolder<SlotMissionBonusProgressType> {
public:
    MEMBER_ENUM(ID, NULL_, LIMITED_TIME_FREE_CAMPAIGN)
};

}  // namespace Kd521
