#include "game/ServiceWindow.h"

#include <algorithm>
#include <iterator>

#include "engine/FieldReader.h"
#include "engine/Templates.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sorting.h"

namespace game {

using namespace engine;

REGISTER_COMPONENT(ServiceWindow)

namespace {

// How players read a service and its answers. What stands here without a caption is a failure.
constexpr struct {
    std::string_view word, caption;
} CAPTIONS[] = {
    {"store", "Store"},
    {"Bought", "Buy"},
    {"UserCancelled", "Cancel"},
    {"PaymentDeclined", ""},
    {"ads", "Video"},
    {"Finished", "Watch to the end"},
    {"Skipped", "Stop watching"},
    {"Failed", ""},
    {"social", "Social network"},
    {"Sent", "Send"},
    {"Cancelled", "Cancel"},
    {"sociallogin", "Social network"},
    {"LoggedIn", "Log in"},
    {"Refused", "Cancel"},
    {"FriendsHidden", "Log in without friends"},
    {"signin", "Your account"},
    {"Authorized", "Sign in"},
    {"share", "Share"},
    {"keyboard", "Your text"},
    {"LostFocus", ""},
};

std::string CaptionOf(const std::string& word) {
    const auto* const row = std::ranges::find(CAPTIONS, word, [](const auto& one) { return one.word; });
    return row == std::end(CAPTIONS) ? word : std::string(row->caption);
}

}  // namespace

void ServiceWindow::OpenFor(ServiceDesk& desk, bool offersFailures) {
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
    object().KeepAcrossScenes();
    if (!SortingLayers().empty()) GetComponent<Panel>()->SetSortingLayer(SortingLayers().back());

    title_->SetText(CaptionOf(question.service));
    text_->SetText(question.text);
    entry_->object().SetActive(question.entry.has_value());
    entry_->SetText(question.entry.value_or(""));
    for (const std::string& word : question.words) {
        const std::string caption = CaptionOf(word);
        if (caption.empty() && !offersFailures) continue;
        const auto button = World::current().Copy(*answer_, &answers_->object(), World::Placing::UiChild);
        button->SetName(word);
        button->SetActive(true);
        button->GetComponentInChildren<Label>()->SetText(caption.empty() ? word : caption);
        button->GetComponent<ClickButton>()->onClick().Add({this, &ServiceWindow::Answer, word});
    }
}

// Whoever is asked for a text can write at once. The return key gives the first answer.
void ServiceWindow::OnStart() {
    if (!entry_->object().active()) return;
    Screen::current().input().Select(&entry_->object());
    entry_->onReturn().Add({this, &ServiceWindow::Answer, answers_->object().children().front()->name()});
}

void ServiceWindow::Answer(std::string word) {
    desk_->Answer(number_, entry_->object().active() ? word + " " + entry_->text() : word);
    object().Destroy();
}

}  // namespace game
