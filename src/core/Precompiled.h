// What nearly every source file above the engine needs, compiled once.
#pragma once

#include "core/JsonConverter.h"
#include "core/SceneObjectBase.h"
#include "engine/Precompiled.h"
#include "engine/World.h"
