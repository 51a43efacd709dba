/*
 * Answers the sealed calls of players, hands out master-data and asset files, and lets a developer
 * steer the running game. A call goes from Post to Answer, which identifies the player, applies a
 * planned fault, checks for maintenance and then runs one operation through RunOnce or a list of
 * them through RunAll; both reach the handler by way of Run. Refusals travel as exceptions and
 * become sealed error records in Answer, or in RunAll for a single call of a list. One mutex
 * guards the world, the database and the fault plans, and a delayed answer gives it up while it
 * waits.
 */
#include "server/GameService.h"

#include <algorithm>
#include <chrono>

#include "core/JsonText.h"
#include "engine/Log.h"
#include "server/Days.h"
#include "server/Report.h"
#include "server/topics/Debug.h"

namespace server {
namespace {

// Stands in for an operation's code when a combined request as a whole is refused or logged.
constexpr std::int32_t COMBINED = 900;
constexpr std::size_t MOST_COMBINED = 20;   // nobody else is served meanwhile
constexpr std::int64_t KEPT_ANSWERS = 100;  // for each player; a client repeats its newest calls only
constexpr std::size_t TRANSACTION_ID_LENGTH = 20;

JsonValue ErrorAnswer(const Refusal& refusal, std::int32_t code) {
    const JsonValue error = Record({
        {"code", static_cast<std::int32_t>(refusal.code)},
        {"reaction", static_cast<std::int32_t>(refusal.reaction)},
        {"requestCode", code},
    });
    // The client finds "window" and "maintenance" in the record only when the refusal carries
    // them.
    if (!refusal.message.empty()) error.entries()->Put("window", Record({{"messageID", refusal.message}}));
    if (!refusal.maintenance.IsNone()) error.entries()->Put("maintenance", refusal.maintenance);
    return Record({{"error", error}, {"code", code}});
}

// Id 0 marks a caller who has no account or was refused before being identified.
std::string NameOf(const Account& account) {
    return account.id == 0 ? "somebody" : "player " + account.searchID;
}

void ReportRefusal(const Refusal& refusal, std::int32_t code, const Account& account) {
    Report(fmt::format("refused request {} of {} with {}", code, NameOf(account), ToText(refusal)));
}

Refusal Closed(const Term& term) {
    return {ErrorCode::OnMaintenance, Reaction::Restart, Record({{"start", term.start}, {"end", term.end}})};
}

std::int64_t SystemTime() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

GameOptions WithDefaults(GameOptions options) {
    // The clock is called without a check everywhere below, so it must be filled in here.
    if (!options.clock) options.clock = SystemTime;
    return options;
}

}  // namespace

GameService::GameService(GameOptions options, std::string address)
    : options_(WithDefaults(std::move(options))),
      database_(options_.storage),
      accounts_(database_),
      bucket_(options_.data),
      assets_(options_.assets),
      data_(bucket_),
      random_(options_.seed ? engine::Random(*options_.seed) : engine::Random()),
      world_{database_, accounts_, data_, random_, std::move(address), {}, {}, {}, {}} {
    // Tables, operations and moved columns belong to one transaction: if two operations clash, the
    // constructor throws before the commit.
    Database::Transaction transaction(database_);
    database_.Declare(
        R"(CREATE TABLE IF NOT EXISTS answer (id INTEGER PRIMARY KEY, account INTEGER,
           transaction_id TEXT, code INTEGER, body TEXT, UNIQUE (account, transaction_id)))");
    for (const Topic& topic : options_.topics) {
        for (const std::string& table : topic.tables) database_.Declare(table);
        for (const Operation& operation : topic.operations) AddOperation(operation);
        world_.hooks.push_back(topic.hooks);
    }
    accounts_.MoveOldColumns();
    transaction.Commit();
}

void GameService::AddOperation(const Operation& operation) {
    // emplace leaves an entry that is already there untouched, so on a clash known is the
    // operation that came first.
    const auto [known, isNew] = operations_.emplace(operation.code, operation);
    if (isNew) return;
    throw engine::ArgumentError(fmt::format("the operations {} and {} have the same request code {}",
                                            known->second.name, operation.name, operation.code));
}

GameService::Reply GameService::Post(std::string_view form) {
    // Held until the answer is ready, so calls are worked on one at a time. The lock is passed
    // down because ApplyFault has to release it during a delay.
    Lock lock(mutex_);
    try {
        Envelope envelope(form, options_.settings);
        return Answer(envelope, lock);
    } catch (const Envelope::Unreadable& error) {
        Report(std::string("refused an unreadable call: ") + error.what());
        return {400};
    }
}

GameService::Reply GameService::Answer(Envelope& envelope, Lock& lock) {
    // Code and account stand outside the try block so that the handlers below can name them. They
    // keep their defaults when Identify refuses the call.
    std::int32_t code = 0;
    Account account;
    try {
        account = Identify(envelope);
        // The core of a combined request is a list without a code or param of its own, so it is
        // read as an empty value here and left to RunAll.
        const Fields core(envelope.isCombined() ? JsonValue() : envelope.core());
        code = envelope.isCombined() ? COMBINED : static_cast<std::int32_t>(core.Int("code"));
        const Operation* const operation = envelope.isCombined() ? nullptr : &FindOperation(code);

        // Counted only after FindOperation has accepted the code, so unknown requests do not use
        // up a planned fault.
        const auto fault = faults_.Next(operation ? operation->name : "COMBINED_API_REQUEST");
        if (fault) {
            if (const auto reply = ApplyFault(*fault, lock)) return *reply;
            account = Identify(envelope);  // others may have been served meanwhile
        }
        const Term& closed = world_.maintenance;
        // The end is no longer part of the term, so a term that starts and ends at the same moment
        // closes nothing.
        if (closed.start <= options_.clock() && options_.clock() < closed.end) throw Closed(closed);

        const std::string answer = operation ? RunOnce(*operation, core.Inner("param"), envelope, account)
                                             : envelope.Seal(RunAll(envelope, account));
        // A lost answer is cut only here, after RunOnce has committed. When the client repeats a
        // transaction, it gets the stored answer and the effects do not happen twice.
        return {200, answer, fault && fault->kind == Fault::Kind::Lost};
    } catch (const Refusal& refusal) {
        ReportRefusal(refusal, code, account);
        // Refusals go out with HTTP status 200; the client learns of them from the sealed record.
        return {200, envelope.Seal(ErrorAnswer(refusal, code))};
    } catch (const std::exception& error) {
        Report(fmt::format("request {} of {} failed: {}", code, NameOf(account), error.what()));
        // A faulty table fails at every try: the player is told and goes on elsewhere.
        const bool isForGood = dynamic_cast<const engine::ArgumentError*>(&error) != nullptr;
        // An ArgumentError is answered without asking for another try, and other failures with
        // Reaction::Retry.
        const Refusal refusal =
            isForGood ? Refusal{ErrorCode::DataNotFound} : Refusal{ErrorCode::Unspecified, Reaction::Retry};
        return {200, envelope.Seal(ErrorAnswer(refusal, code))};
    }
}

// A call without a userID has to open with the common key and yields an empty account with id 0. A
// userID that is not found is refused before any key is tried, and a call that opens with neither
// key fails as HashNotEqual.
Account GameService::Identify(Envelope& envelope) {
    const std::string& userID = envelope.verify().Text("userID");
    const auto account = userID.empty() ? std::nullopt : accounts_.Find(userID);
    if (!userID.empty() && !account) throw Refusal{ErrorCode::UserNotFound, Reaction::Restart};
    // A call can be older than the answer that brought the player's key.
    if (account && envelope.Open(account->encryptKey)) return *account;
    if (envelope.Open(options_.settings.commonKey)) return account.value_or(Account{});
    throw Refusal{ErrorCode::HashNotEqual};
}

const Operation& GameService::FindOperation(std::int32_t code) const {
    const auto found = operations_.find(code);
    // With debugging off, a developers' operation is refused just like a code that does not exist.
    const bool isServed = found != operations_.end() &&
                          (options_.allowsDebug || found->second.whom != Operation::For::Developers);
    if (!isServed) throw Refusal{ErrorCode::UnknownRequest};
    return found->second;
}

// A reply takes the place of the work, and nullopt lets the caller go on with it. Error and
// Maintenance throw instead, so the caller needs a handler for Refusal. The lock must be held on
// entry.
std::optional<GameService::Reply> GameService::ApplyFault(const Fault& fault, Lock& lock) {
    switch (fault.kind) {
        case Fault::Kind::Error:
            throw Refusal{static_cast<ErrorCode>(fault.number), fault.reaction};
        case Fault::Kind::Maintenance:
            throw Closed({options_.clock(), options_.clock() + HOUR});
        case Fault::Kind::Status:
            return Reply{fault.number};
        case Fault::Kind::Cut:
            return Reply{.isCut = true};
        case Fault::Kind::Lost:
            return std::nullopt;
        case Fault::Kind::Delay:
            // Waiting releases the mutex, so other calls are served and may change accounts in the
            // meantime; Answer identifies the caller again for that reason. Stop ends the wait
            // early.
            stopped_.wait_for(lock, std::chrono::seconds(fault.number), [this] { return isStopped_; });
            return std::nullopt;
    }
    return std::nullopt;
}

// Runs a call and stores its effects and its answer together. A repeated transaction gets that answer again.
std::string GameService::RunOnce(const Operation& operation, const Fields& param, const Envelope& envelope,
                                 const Account& account) {
    const std::string& transactionID = param.Text("transactionID");
    const bool isTransaction = operation.is == Operation::Is::Transaction;
    if (isTransaction && transactionID.size() != TRANSACTION_ID_LENGTH) {
        throw Refusal{ErrorCode::InvalidRequest};
    }

    // Lookup, effects and stored answer share this transaction. If the handler throws, nothing is
    // committed, and the same transactionID can be tried again.
    Database::Transaction transaction(database_);
    if (isTransaction) {
        auto known = database_.Query("SELECT code, body FROM answer WHERE account = ? AND transaction_id = ?",
                                     account.id, transactionID);
        if (known.Next()) {
            // An ID that was used for another operation is refused, since its stored answer would
            // not fit this request.
            if (known.Int(0) != operation.code) throw Refusal{ErrorCode::InvalidRequest};
            return known.Text(1);
        }
    }
    const JsonValue result = Run(operation, param, envelope, account);
    std::string answer = envelope.Seal(Record({{"result", result}, {"code", operation.code}}));
    if (isTransaction) {
        // The answer is stored as it was sealed: only the client that asked can read it.
        database_.Run("INSERT INTO answer (account, transaction_id, code, body) VALUES (?, ?, ?, ?)",
                      account.id, transactionID, operation.code, answer);
        // Higher ids are newer, so the 101st answer of an account pushes out its oldest one.
        database_.Run(
            R"(DELETE FROM answer WHERE account = ?1
               AND id NOT IN (SELECT id FROM answer WHERE account = ?1 ORDER BY id DESC LIMIT ?2))",
            account.id, KEPT_ANSWERS);
    }
    transaction.Commit();
    return answer;
}

// Reads the account again, inside the transaction: another server on the same file may have changed it since
// it was identified.
JsonValue GameService::Run(const Operation& operation, const Fields& param, const Envelope& envelope,
                           const Account& identified) {
    // A caller with id 0 is not expected in the table and goes on with the account that was passed
    // in.
    const Account account = accounts_.Find(identified.id).value_or(identified);
    if (operation.whom != Operation::For::Everybody) {
        const Fields& verify = envelope.verify();
        if (account.id == 0) throw Refusal{ErrorCode::UserNotFound};
        // The terminal is compared before the connection, so another device is told
        // TerminalNotEqual even if its connectID is outdated as well. Operations for everybody
        // skip these checks.
        if (verify.Text("terminalID") != account.terminalID) throw Refusal{ErrorCode::TerminalNotEqual};
        if (verify.Text("connectID") != account.connectID) {
            throw Refusal{.code = ErrorCode::ConnectionNotEqual,
                          .reaction = Reaction::Restart,
                          .message = "MSG_ID_GAME_ERROR_OTHER_DEVICE"};
        }
    }
    Call call{world_, operation.code, options_.clock(), param, envelope.verify().Inner("fbInfo"), account};
    JsonValue result = operation.handler(call);
    // The handler works on the call's own copy of the account, and this comparison finds its
    // changes. Saving is not final: the caller still has to commit its transaction.
    if (call.account != account) accounts_.Save(call.account);
    // Set and User act on this player.
    if (call.account.id != 0) lastPlayer_ = call.account.id;
    return result;
}

// The calls of a combined request stand alone: one that is refused leaves the others as they are.
JsonValue GameService::RunAll(const Envelope& envelope, const Account& account) {
    // A core that is no list, or holds more than 20 calls, is refused as a whole before any call
    // has run.
    if (envelope.core().kind() != JsonValue::Kind::List ||
        envelope.core().items()->values.size() > MOST_COMBINED)
        throw Refusal{ErrorCode::InvalidRequest};
    std::vector<JsonValue> answers;
    for (const JsonValue& call : envelope.core().items()->values) {
        const Fields core(call);
        const auto code = static_cast<std::int32_t>(core.Int("code"));
        try {
            const Operation& operation = FindOperation(code);
            // Transactions need the stored answers of RunOnce, which this path does not use.
            if (operation.is == Operation::Is::Transaction) throw Refusal{ErrorCode::InvalidRequest};
            // Each call commits by itself, and Run reads the account anew, so a later call sees
            // what an earlier one changed. An exception other than a Refusal leaves the loop: the
            // whole request is then answered with one error, while calls already committed stay
            // done.
            Database::Transaction transaction(database_);
            const JsonValue result = Run(operation, core.Inner("param"), envelope, account);
            transaction.Commit();
            answers.push_back(Record({{"result", result}, {"code", code}}));
        } catch (const Refusal& refusal) {
            ReportRefusal(refusal, code, account);
            // The error takes the place of the result, so answers stay in the order of the calls.
            answers.push_back(ErrorAnswer(refusal, code));
        }
    }
    return Record({{"resultList", List(std::move(answers))}});
}

GameService::Reply GameService::Get(const std::string& table) {
    // FailFile holds the mutex only while it deals with the fault. The lookup after it runs
    // without the lock, so several downloads can be in Find at once.
    if (const auto reply = FailFile("BUCKET")) return *reply;
    const auto found = bucket_.Find(table);
    return found ? Reply{200, found->text} : Reply{404};
}

GameService::Reply GameService::GetAsset(const std::string& file) {
    if (const auto reply = FailFile("ASSETS")) return *reply;
    auto found = assets_.Find(file);
    return found ? Reply{200, std::move(*found)} : Reply{404};
}

std::string GameService::News() {
    constexpr std::int32_t NOTICE_INFO = 97;
    const std::lock_guard lock(mutex_);
    Account reader;
    // The reader has no id and the highest stage there can be, so a condition on a minimum stage
    // does not hide news from this page.
    reader.stage = std::numeric_limits<std::int64_t>::max();
    Call call{world_, NOTICE_INFO, options_.clock(), {}, {}, reader};
    // The handler is called directly, past Run: no fault is counted, maintenance is not checked
    // and no account is saved.
    return Fields(FindOperation(NOTICE_INFO).handler(call)).Text("message");
}

std::optional<GameService::Reply> GameService::FailFile(const std::string& bucket) {
    Lock lock(mutex_);
    const auto fault = faults_.Next(bucket);
    if (!fault) return std::nullopt;
    try {
        // An error or maintenance fault arrives as a Refusal and becomes a 503, while a status or
        // a cut comes back as a reply.
        return ApplyFault(*fault, lock);
    } catch (const Refusal&) {
        return Reply{503};  // files have no error records
    }
}

void GameService::Stop() {
    const std::lock_guard lock(mutex_);
    // The flag is never taken back, so delays that begin after this end at once, too.
    isStopped_ = true;
    stopped_.notify_all();
}

void GameService::Fail(const std::string& operation, std::string_view kind, std::int32_t every) {
    const std::lock_guard lock(mutex_);
    // A misspelt name is reported here; otherwise its plan would wait for calls that never come.
    const bool isKnown =
        operation == "ALL" || operation == "BUCKET" || operation == "ASSETS" ||
        operation == "COMBINED_API_REQUEST" ||
        std::ranges::any_of(operations_, [&](const auto& entry) { return entry.second.name == operation; });
    if (!isKnown) throw engine::ArgumentError("the server has no operation " + operation);
    faults_.Set(operation, kind, every);
}

void GameService::DealSpins(std::string results) {
    // The text is parsed only to check that it is a list, and is then stored as text. This happens
    // before locking, so a bad text never holds up the players.
    const auto list = PjSystem::ReadJson(results);
    if (!list || list->kind() != JsonValue::Kind::List) {
        throw engine::ArgumentError("spin results must be a JSON list");
    }
    const std::lock_guard lock(mutex_);
    world_.nextSpins = std::move(results);
}

void GameService::SendBoss(OrderedBoss boss) {
    const std::lock_guard lock(mutex_);
    // An unknown boss is turned down here, before it can replace one that was ordered earlier.
    if (!data_.Find("battle/bossData", "bossID", boss.id))
        throw engine::ArgumentError("there is no boss " + boss.id);
    world_.nextBoss = std::move(boss);
}

void GameService::OpenMachine(const std::string& slot) {
    const std::lock_guard lock(mutex_);
    world_.openMachines.insert(slot);
}

void GameService::Announce(std::string notice) {
    const std::lock_guard lock(mutex_);
    world_.notice = std::move(notice);
}

void GameService::AnnounceMaintenance(Term term) {
    const std::lock_guard lock(mutex_);
    // Replaces an earlier term. Answer compares it with the clock at every call, so it needs no
    // timer to begin or end; file downloads do not look at it.
    world_.maintenance = term;
}

void GameService::Set(const std::string& key, std::int64_t value) {
    const std::lock_guard lock(mutex_);
    Database::Transaction transaction(database_);
    auto player = accounts_.Find(lastPlayer_);
    // lastPlayer_ is known only once a call with an account has got through Run; until then there
    // is nobody to give to.
    if (!player || value < 0) throw engine::ArgumentError(fmt::format("nobody to give {} {}", value, key));
    Call call{world_, 0, options_.clock(), {}, {}, *player};
    SetOwned(call, key, value);
    // SetOwned is handed the call, so the call's account is the one to save, not player.
    accounts_.Save(call.account);
    transaction.Commit();
}

std::string GameService::User() {
    const std::lock_guard lock(mutex_);
    // Before anyone has played, the record is written from an empty account instead of failing.
    const Account player = accounts_.Find(lastPlayer_).value_or(Account{});
    return PjSystem::WriteJson(Record({
        {"searchID", player.searchID},
        {"freeChip", player.freeChips},
        {"purchasedChip", player.purchasedChips},
        {"freeGem", player.freeGems},
        {"purchasedGem", player.purchasedGems},
        {"freeVip", player.freeVip},
        {"vip", player.purchasedVip},
        {"exp", player.exp},
        {"level", player.level},
        {"stage", player.stage},
    }));
}

std::vector<std::string> GameService::Logs(std::int32_t code) {
    const std::lock_guard lock(mutex_);
    std::vector<std::string> logs;
    auto rows = database_.Query("SELECT record FROM client_log WHERE code = ? ORDER BY id", code);
    while (rows.Next()) logs.push_back(rows.Text(0));
    return logs;
}

}  // namespace server
