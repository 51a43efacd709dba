/*
 * Checks how an event's placeholders come out in a label, in four languages. Texts becomes the
 * current source of messages with three entries, Work holds one event whose days include the time
 * on the clock, and the setter joins the two when it writes into the Label on its own object. For
 * each further language the test switches Texts and then sets the message again.
 */
#include "event/MsgSetterForEventLabel.h"

#include "core/MsgText.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {
namespace {

class Texts : public MsgText {
public:
    Texts() {
        BecomeCurrent();
        CreateDic(0, JsonList<MsgData>(R"([
            {"name": "ITEM", "eng": "Pumpkin pie", "ger": "Äpfel", "rus": "Яблоки", "hin": "सेब"},
            {"name": "DAYS", "ger": "$$_EVENT_ITEM_$$ bis zum $$_EVENT_END_$$", "rus": "$$_EVENT_ITEM_$$ до $$_EVENT_END_$$", "hin": "$$_EVENT_END_$$ तक $$_EVENT_ITEM_$$"},
            {"name": "TEXT", "eng": "$$_EVENT_ITEM_UPPER_$$ or $$_EVENT_ITEM_$$: $$_EVENT_TITLE_$$, $$_EVENT_START_$$ to $$_EVENT_END_$$, $$_EVENT_DISTRIBUTE_$$"}
        ])"));
    }
    ~Texts() override { EndCurrent(); }
    // Answers from a field that can change, so one test can go through several languages while
    // this object stays current.
    LangType::ID langType() const override { return language; }

    LangType::ID language = LangType::ID::MSG_LANG_TYPE_ENG;
};

class EventLabel : public TestWorld {};

TEST_F(EventLabel, NamesTheEventOfTheseDays) {
    Texts texts;
    Work::Create();
    clock_.SetUtcTicks(DateTime(2026, 10, 30).ticks());
    // The dates are UTC milliseconds: 1792800000000 is the midnight that begins 24 October,
    // 1793491200000 the one that begins 1 November. The label names the end by the last full day,
    // 31 October, but the start and the distribution by their own dates. Halloween has no entry in
    // the dictionary and appears as it stands.
    Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(R"({"eventList": [{
        "eventID": "1", "itemTextID": "ITEM", "eventTitleTextID": "Halloween",
        "startDate": 1792800000000, "endDate": 1793491200000, "distributeDate": 1793577600000}]})"));
    const auto object = world_.Create("label");
    const auto label = object->AddComponent<Label>();
    object->AddComponent<MsgSetterForEventLabel>()->SetMessageToUILabel("TEXT", MsgType::ID::MSG_TYPE_GAME);
    EXPECT_EQ(label->text(),
              "PUMPKIN PIE or Pumpkin pie: Halloween, Oct.\u00A024 to Oct.\u00A031, Nov.\u00A002");

    const std::pair<LangType::ID, const char*> days[] = {
        {LangType::ID::MSG_LANG_TYPE_GER, "Äpfel bis zum 31.\u00A0Oktober"},
        {LangType::ID::MSG_LANG_TYPE_RUS, "Яблоки до 31\u00A0октября"},
        {LangType::ID::MSG_LANG_TYPE_HIN, "31\u00A0अक्तूबर तक सेब"},
    };
    for (const auto& [language, text] : days) {
        texts.language = language;
        object->GetComponent<MsgSetterForEventLabel>()->SetMessageToUILabel("DAYS",
                                                                            MsgType::ID::MSG_TYPE_GAME);
        EXPECT_EQ(label->text(), text);
    }
    Work::Destroy();
}

}  // namespace
}  // namespace Kd521
