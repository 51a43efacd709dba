/*
 * Plays a sign-in with one kept user: LogIn asks the desk and turns the word into a Credential,
 * and GetCredential later compares an id with the one that the first uncancelled login stored as
 * "signin".
 */
#include "engine/device/SignIn.h"

#include "engine/Random.h"

namespace engine {

LocalSignIn::LocalSignIn(ServiceDesk& desk, Storage& storage) : desk_(desk), storage_(storage) {
    std::vector<std::string> words = WordsOf<Credential>("Authorized");
    words.emplace_back("Cancelled");
    desk_.Open("signin", std::move(words));
}

void LocalSignIn::LogIn(std::function<void(const Answer&)> done) {
    desk_.Ask({"signin", "", {"Authorized", "Cancelled"}}, [this, done](const std::string& word) {
        const auto credential = EnumFromName<Credential>(word);
        if (!credential) return Tell(done, Answer{.error = "the player has cancelled"});
        Answer answer{.credential = *credential, .userID = KeptId(storage_, "signin")};
        answer.email = "player@example.com";
        answer.displayName = "Player";
        answer.identityToken = RandomId();
        answer.detection = Detection::LikelyReal;
        Tell(done, answer);
    });
}

void LocalSignIn::GetCredential(const std::string& userID, std::function<void(Credential)> done) {
    desk_.Later([this, userID, done] {
        const auto credential = EnumFromName<Credential>(desk_.Next("signin"));
        // Before that login nothing is stored, and an empty optional equals no string, so even an
        // empty userID gives NotFound. So does Cancelled, which is no Credential.
        const bool isKnown = storage_.Read("signin") == userID;
        Tell(done, isKnown && credential ? *credential : Credential::NotFound);
    });
}

}  // namespace engine
