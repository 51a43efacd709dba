// What nearly every source file above the core needs, compiled once.
#pragma once

#include "core/Precompiled.h"
