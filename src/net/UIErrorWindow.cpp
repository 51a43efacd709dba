#include "net/UIErrorWindow.h"
namespace Kd521 {
bool UIErrorWindow::IsOpen() { return false; }
bool UIErrorWindow::CreateUI(Content) { return false; }
}
