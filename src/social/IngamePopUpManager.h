// Knows what others are about to achieve, and when there is a moment to tell the player of it.
#pragma once

#include "core/SingletonSceneObject.h"
#include "social/IngamePopUpParam.h"

namespace Kd521 {

class GameResponseParam;

class IngamePopUpManager : public SingletonSceneObject<IngamePopUpManager> {
public:
    static constexpr float INTERVAL = 180;  // seconds between two questions

    // The notice to show now; none while there is none, or the player is busy.
    static IngamePopUpParam GetCreatableParam();

    void SetPopUpList(const GameResponseParam& answer);  // replaces the last list

protected:
    void FrameUpdate() override;

private:
    static bool CanCreatePopUpInScene();
    Routine Poll();

    JsonList<IngamePopUpParam> popupList_ = nullptr;
    bool isInited_ = false;
};

}  // namespace Kd521
