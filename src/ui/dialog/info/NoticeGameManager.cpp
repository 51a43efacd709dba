/*
 * Holds the notice sequences by id and passes calls on to them. Get makes a sequence when it is
 * first asked for, while ForEach reaches only those that already exist. Init makes and initialises
 * the four named ones, and FrameUpdate updates whichever exist.
 */
#include "ui/dialog/info/NoticeGameManager.h"

#include "net/GameHooks.h"
#include "ui/dialog/info/NoticeSequence.h"

namespace Kd521 {

ANSWER_HOOKS(Notices) {
    gameHooks.sceneAsked = NoticeGameManager::Init;
}

void NoticeGameManager::Init() {
    using enum SEQUENCE_ID;
    if (!instance()) return;
    for (const SEQUENCE_ID id : {DEFAULT, SEQ_1, SEQ_2, SEQ_3}) instance()->Get(id).Init();
}

NoticeSequence& NoticeGameManager::Get(SEQUENCE_ID id) {
    Ref<NoticeSequence>& sequence = dicNoticeSequence_[id];
    if (!sequence) sequence = NewObject<NoticeSequence>(*this, id == SEQUENCE_ID::DEFAULT);
    return *sequence;
}

void NoticeGameManager::ForEach(SEQUENCE_ID id, const std::function<void(NoticeSequence&)>& action) {
    if (!instance()) return;
    // A copy, so that an action may make a new sequence through Get without changing the map being
    // walked.
    const auto sequences = instance()->dicNoticeSequence_;
    for (const auto& [sequenceID, sequence] : sequences) {
        // NONE stands for every sequence here, whereas AddNotice and IsUpdateNow take it as no
        // sequence at all.
        if (id == SEQUENCE_ID::NONE || id == sequenceID) action(*sequence);
    }
}

void NoticeGameManager::FrameUpdate() {
    ForEach(SEQUENCE_ID::NONE, &NoticeSequence::Update);
}

void NoticeGameManager::AddNotice(const Ref<NoticeGameParam>& notice, SEQUENCE_ID id) {
    if (instance() && id != SEQUENCE_ID::NONE) instance()->Get(id).AddNotice(notice);
}

void NoticeGameManager::Setup(const Callback<>& callback, SEQUENCE_ID id) {
    ForEach(id, [&](NoticeSequence& sequence) { sequence.Setup(callback); });
}
void NoticeGameManager::SetEndCallback(const Callback<>& callback, SEQUENCE_ID id) {
    ForEach(id, [&](NoticeSequence& sequence) { sequence.SetEndCallback(callback); });
}
void NoticeGameManager::NoticeExec(SEQUENCE_ID id) {
    ForEach(id, &NoticeSequence::NoticeExec);
}

bool NoticeGameManager::IsUpdateNow(SEQUENCE_ID id) {
    // Get makes the sequence if it is missing, so merely asking can add one.
    return instance() && id != SEQUENCE_ID::NONE && instance()->Get(id).isUpdateNow();
}

void NoticeGameManager::set_isEnabled(bool isEnabled) {
    ForEach(SEQUENCE_ID::NONE, [&](NoticeSequence& sequence) { sequence.set_isEnabled(isEnabled); });
}

}  // namespace Kd521
