/*
 * Puts the questions of a ServiceDesk to the player and sends the answers back. OpenFor installs a
 * callback that creates a window for each question, and Ask fills it with texts and one button for
 * each word on offer. A button, or the return key, leads to Answer, which replies under the number
 * of the question and closes the window. The two tables turn the names of services and answers
 * into the game's own texts.
 */
#include "game/ServiceWindow.h"

#include <algorithm>
#include <iterator>

#include "core/CommonMessageID.h"
#include "core/MsgText.h"
#include "engine/FieldReader.h"
#include "engine/Templates.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sorting.h"

namespace game {

using namespace engine;
using Kd521::CommonMessageID;
using Kd521::MsgText;

REGISTER_COMPONENT(ServiceWindow)

namespace {

// The title of a service, and what it asks where the game has not given a text of its own.
constexpr struct {
    // An empty text here belongs to services that bring their own.
    std::string_view name, title, text;
} SERVICES[] = {
    {"store", "MSG_ID_GAME_EVENT_STORE", "MSG_ID_GAME_PHONE_BUY_TEXT"},
    {"ads", "MSG_ID_GAME_PHONE_VIDEO", "MSG_ID_GAME_PHONE_VIDEO_TEXT"},
    {"social", "MSG_ID_GAME_PHONE_SOCIAL", "MSG_ID_GAME_PHONE_BUY_TEXT"},
    {"sociallogin", "MSG_ID_GAME_PHONE_SOCIAL", "MSG_ID_GAME_PHONE_SOCIAL_TEXT"},
    {"signin", "MSG_ID_GAME_PHONE_ACCOUNT", "MSG_ID_GAME_PHONE_ACCOUNT_TEXT"},
    {"share", "MSG_ID_GAME_COMMON_BTN_SHARE", ""},
    {"keyboard", "MSG_ID_GAME_PHONE_KEYBOARD", ""},
};

constexpr std::string_view CANCEL = "MSG_ID_GAME_COMMON_BTN_CENCEL";

// How players read the answers. What does not stand here is a failure.
constexpr struct {
    std::string_view word, caption;
} ANSWERS[] = {
    {"Bought", "MSG_ID_GAME_BTN_BUY"},
    {"UserCancelled", CANCEL},
    {"Finished", "MSG_ID_GAME_PHONE_VIDEO_FINISH"},
    {"Skipped", "MSG_ID_GAME_PHONE_VIDEO_STOP"},
    {"Sent", "MSG_ID_GAME_GIFT_SEND"},
    {"Cancelled", CANCEL},
    {"LoggedIn", "MSG_ID_GAME_PHONE_LOGIN"},
    {"Refused", CANCEL},
    {"FriendsHidden", "MSG_ID_GAME_PHONE_LOGIN_ALONE"},
    {"Authorized", "MSG_ID_GAME_PHONE_LOGIN"},
    {"Done", CommonMessageID::ButtonOK},
};

}  // namespace

void ServiceWindow::OpenFor(ServiceDesk& desk, bool offersFailures) {
    // The desk is held by reference, so it has to live as long as the callback.
    desk.askPlayer = [&desk, offersFailures](std::int64_t number, const ServiceQuestion& question) {
        const auto object = Templates::current().Create("Prefab/ServiceWindow.prefab");
        const auto window = object ? object->GetComponent<ServiceWindow>() : nullptr;
        if (window)
            window->Ask(desk, number, question, offersFailures);
        else
            desk.Answer(number, question.words.front());
    };
}

void ServiceWindow::Ask(ServiceDesk& desk, std::int64_t number, const ServiceQuestion& question,
                        bool offersFailures) {
    desk_ = &desk;
    number_ = number;
    // The question stays open when the scene changes, so its window has to stay, too.
    object().KeepAcrossScenes();
    // The last sorting layer puts the window in front of the others.
    if (!SortingLayers().empty()) GetComponent<Panel>()->SetSortingLayer(SortingLayers().back());

    const auto* const service =
        std::ranges::find(SERVICES, question.service, [](const auto& one) { return one.name; });
    const bool isKnown = service != std::end(SERVICES);
    title_->SetText(isKnown ? MsgText::GetText(service->title) : question.service);
    // The question's own text comes first. A "store" question without one gets the text from the
    // table, and an unknown service shows what it was given.
    text_->SetText(isKnown && question.text.empty() ? MsgText::GetText(service->text) : question.text);
    entry_->object().SetActive(question.entry.has_value());
    entry_->SetMaxLength(question.limit);
    entry_->SetText(question.entry.value_or(""));
    for (const std::string& word : question.words) {
        const auto* const answer = std::ranges::find(ANSWERS, word, [](const auto& one) { return one.word; });
        const bool isFailure = answer == std::end(ANSWERS);
        // Players do not see failures. With the words "Bought" and "Broken", they get one button,
        // and developers get two.
        if (isFailure && !offersFailures) continue;
        const auto button = World::current().Copy(*answer_, &answers_->object(), World::Placing::UiChild);
        // OnStart reads the answer for the return key from this name, so it has to be the plain
        // word, not the caption.
        button->SetName(word);
        button->SetActive(true);
        button->GetComponentInChildren<Label>()->SetText(
            isFailure ? word : MsgText::SafeGetText(answer->caption, word));
        button->GetComponent<ClickButton>()->onClick().Add({this, &ServiceWindow::Answer, word});
    }
}

// Whoever is asked for a text can write at once, in place of the old one. The return key gives the first
// answer.
void ServiceWindow::OnStart() {
    // Without an entry field there is nothing to select, and the return key gives no answer.
    if (!entry_->object().active()) return;
    Screen::current().input().Select(&entry_->object());
    entry_->SelectAll();
    // The first button stands for the first word on offer, so the order of the question's words
    // decides what the return key does.
    entry_->onReturn().Add({this, &ServiceWindow::Answer, answers_->object().children().front()->name()});
}

void ServiceWindow::Answer(std::string word) {
    // The written text follows the word after a space: "Done" with "Anna" becomes "Done Anna". An
    // empty field still leaves the space.
    desk_->Answer(number_, entry_->object().active() ? word + " " + entry_->text() : word);
    Leave();
}

}  // namespace game
