/*
 * Opens and closes a board by name, which NoticeControl shares under a name of its own.
 */
#include "ui/dialog/info/InfoControl.h"

#include "engine/FieldReader.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(InfoControl)
REGISTER_COMPONENT(NoticeControl)

void InfoControl::Start(const std::string& board) {
    BoardManager::CreateBoard(board, {.nestingPanelNo = 0});
}

void InfoControl::End(const std::string& board) {
    // End may come without a Start, as after InfoWindowManager::Open.
    if (BoardManager::IsOpen(board))
        BoardManager::GetMessageParam(board)->obj->GetComponent<InfoControl>()->Close();
}

}  // namespace Kd521
