// What nearly every source file of a feature needs, compiled once.
#pragma once

#include "core/Precompiled.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/Button.h"
#include "ui/window/UICommonWindow.h"
