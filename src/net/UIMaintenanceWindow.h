#pragma once
#include "net/GameResponseParam.h"
namespace Kd521 { struct UIMaintenanceWindow { static bool CreateUI(const ErrorParam&) { return false; } }; }
