// What nearly every source file above the engine needs, compiled once.
#pragma once

#include "core/Dictionary.h"
#include "core/EnumUtil.h"
#include "core/JsonConverter.h"
#include "core/SceneObjectBase.h"
#include "engine/Precompiled.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
