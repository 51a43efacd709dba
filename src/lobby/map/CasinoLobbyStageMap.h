// The map on which the player travels from stage to stage. Only the stages near the view exist; the others
// come and go while it scrolls. Whoever comes back from a stage that was cleared sees it done, and the way to
// the next one open.
#pragma once

#include <optional>

#include "data/player/FlagID.h"
#include "lobby/map/LobbyMapObjectReference.h"
#include "lobby/map/MapFactoryNormalArea.h"

namespace Kd521 {

class CasinoLobbyStageMap : public SceneObjectBase {
public:
    MEMBER_ENUM(ScrollMapStep, INIT, NOMAL, NEXT_STAGE, RECREATE, COLLECTION_TUTORIAL, NEW_AREA, NONE = -1)
    MEMBER_ENUM(StageClearSubStep, CLEAR, MOVE_CAMERA, OPEN_NEXT_STAGE, NONE = -1)

    ScrollMapStep scrollMapStep() const { return step_; }
    bool isReady() const { return step_ == ScrollMapStep::NOMAL || step_ == ScrollMapStep::NEXT_STAGE; }

    virtual void PlayMapBGM() { PlayMusic(0); }

    void SetScrollable(bool isScrollable);
    void DisableMapScroll() { SetScrollable(false); }
    void EnableMap();  // lets the player use the map

    std::int32_t GetClearStageCount() const;
    std::int32_t GetPlayingStageCount() const { return GetClearStageCount() + 1; }
    Ref<StageRouteData> GetStage(std::int32_t stageNum) const;  // none when it is far away

    // --- who stands where: CasinoLobbyStageIcons.cpp ---
    Task<void> CreateUserIconsAsync();

    // --- guides for new players: CasinoLobbyStageGuide.cpp ---
    // Points at the next stage, once what greets the player is over.
    virtual void DisplayGuideIfNeeded();
    // None for a stage whose guide was shown since the last restart. The callback runs for every other stage.
    ObjectRef DisplayStageGuide(std::int32_t stageNum, const char* messageID, UserFlagID::ID flag,
                                const Callback<>& onClose);

protected:
    void OnStart() override { InitAsync(); }
    void FrameUpdate() override;
    void AfterUpdate() override;  // nobody drags the map beyond its ends

    virtual DicAreaDataParam GetArea() const;
    virtual Task<void> CreateBackground();
    const ObjectRef& stand() const { return ground; }
    virtual Routine CelebrateAllMissions() { co_return; }  // when only the last stage is left
    virtual void HandBack();                               // called when the next stage stands open

    void PlayMusic(float fadeTime) const;  // in seconds
    const Ref<LobbyMapObjectReference>& objectReference() const { return objRef; }
    void StartEmpty();  // without any stage
    std::int32_t allStageCount() const { return factory_ ? factory_->area().allStageCount() : 0; }
    static bool IsInfoOver();

private:
    Task<void> InitAsync();
    Task<void> CreateMapAsync();
    void Report(const std::exception_ptr& exception) const;

    // --- the view: how far it has moved to the right ---
    float scrollX() const { return objRef->scrollPanel_->clipOffset().x; }
    float InsideOfMap(float x) const;
    void SetSVPosition(float x);
    void ShowPlace(float x);  // of a stage
    void InitScrollView();

    // --- the stages around the view ---
    void UpdateStages();
    void RemoveOutSideStage();
    // True when the view has left the new stage behind: the next one has to follow at once.
    bool CreateEndStage(std::int32_t edge, std::int32_t way);

    // --- players ---
    // Up to three on a stage. Their icons come and go with it.
    struct StandingPlayers {
        std::vector<MapFactoryNormalArea::StandingPlayer> players;
        std::vector<ObjectRef> icons;
    };
    void CreateIcons();
    void UpdateUserIcons();

    // --- a stage was cleared: CasinoLobbyStageClear.cpp ---
    void StageClear();
    void UpdateNextStage();
    void MoveCamera();
    Routine ClearAnimCoroutine();
    Routine CreateRouteCoroutine();
    std::vector<Ref<Sprite>> GetNextStageRouteCircles() const;
    void UnlockStage();
    bool IsNextStageOpen() const;
    void OnCloseGuide(std::int32_t stageNum, UserFlagID::ID flag);

    ScrollMapStep step_ = ScrollMapStep::INIT;
    StageClearSubStep clearStep_ = StageClearSubStep::NONE;
    std::optional<MapFactoryNormalArea> factory_;
    MapFactoryNormalArea::Stages stages_;
    MapFactoryNormalArea::Routes routes_;
    std::map<std::int32_t, StandingPlayers> stageUsers_;
    std::int32_t friendChanges_ = 0;  // of the list of friends, when players were placed
    std::string ownName_;             // the player's name at that time
    std::int32_t seenAt_ = 0;         // where the view was when stages were looked for
    float cameraSeconds_ = 0;         // since the view set out for the next stage
    RoutineHandle stageClearCor_;

    Ref<LobbyMapObjectReference> objRef;
    ObjectRef ground;  // what each stage stands on; none where the land carries them

    TEMPLATE_FIELDS(CasinoLobbyStageMap, objRef, ground)
};

// The map of the quest.
class CasinoLobbyNormalMap : public CasinoLobbyStageMap {
protected:
    DicAreaDataParam GetArea() const override;
};

// An event's map. Its look may have to be downloaded, and it has no guides for new players.
class CasinoLobbyEventMap : public CasinoLobbyStageMap {
public:
    void DisplayGuideIfNeeded() override {}

protected:
    Task<void> CreateBackground() override;
    Routine CelebrateAllMissions() override;
    void HandBack() override { EnableMap(); }

private:
    void TakeStand();
};

// A lobby without stages.
class CasinoLobbyEmptyMap : public CasinoLobbyStageMap {
public:
    void PlayMapBGM() override;
    void DisplayGuideIfNeeded() override {}

protected:
    void OnStart() override { StartEmpty(); }
    void FrameUpdate() override {}
    void AfterUpdate() override {}
};

}  // namespace Kd521
