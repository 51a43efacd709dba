// What nearly every source file of a feature needs, compiled once.
#pragma once

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/sound/SoundManager.h"
#include "core/Precompiled.h"
#include "net/GameConnectionManager.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/Button.h"
#include "ui/window/UICommonWindow.h"
