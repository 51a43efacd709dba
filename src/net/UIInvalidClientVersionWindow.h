#pragma once
namespace Kd521 { struct UIInvalidClientVersionWindow { static bool CreateUI() { return false; } }; }
