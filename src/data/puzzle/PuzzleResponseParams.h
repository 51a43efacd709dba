// What the server answers about puzzles: pieces, traps, thefts and revenge.
#pragma once

#include "core/EnumUtil.h"
#include "data/player/UserRecords.h"
#include "data/puzzle/PuzzleBattleTargetUserParam.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

// The sheet on which the player is.
class GetUserPuzzleResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, seedNum)
    JSON_FIELD(std::int32_t, num)  // of pieces
    JSON_FIELD(std::int32_t, sheet)
    JSON_FIELD(std::int32_t, bronzeTrapCount)
    JSON_FIELD(std::int32_t, goldTrapCount)
    JSON_FIELD(std::int32_t, newThefts)  // of which the player has not read yet

    static GetUserPuzzleResponseParam CreateEmptyPuzzleProgress() {
        return GetUserPuzzleResponseParam(
            R"({"seedNum": 0, "num": 0, "sheet": 0, "bronzeTrapCount": 0, "goldTrapCount": 0})");
    }
};

// Asks for the player's sheet in an exchange of its own.
class ApiGetUserPuzzleRequest
    : public ApiRequest<GameRequestCode::ID::GET_USER_PUZZLE, GetUserPuzzleResponseParam> {
public:
    explicit ApiGetUserPuzzleRequest(const std::string& eventID, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("eventID", eventID);
    }
};

class AddGoldTrapResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(std::string, message)           // why it has failed
    JSON_FIELD(std::int32_t, bronzeTrapCount)  // from now on, like the next
    JSON_FIELD(std::int32_t, goldTrapCount)
    JSON_FIELD(UserBalanceParam, balance)
    JSON_FIELD(PuzzleProgressParam, progress)
    JSON_FIELD(std::int32_t, code)
};

// --- thefts ---

class StealPieceResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(PuzzleProgressParam, progress, "puzzle")  // of the player
};

class GetRevengeUserListResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(PuzzleBattleTargetUserParam, userList, "list")

    static GetRevengeUserListResponseParam CreateDummyParam();  // four who do not exist, for debugging
};

class PieceStolenHistoryType : public EnumHolder<PieceStolenHistoryType> {
public:
    MEMBER_ENUM(ID, NULL_, STOLE_PIECE, BROKE_BRONZE_TRAP, BROKE_GOLD_TRAP)

    static constexpr std::string_view STR_TABLE[] = {"NULL", "STOLE_PIECE", "BROKE_BRONZE_TRAP",
                                                     "BROKE_GOLD_TRAP"};

    // A text that is not in the table means NULL.
    static ID StrToID(std::string_view text);
    static std::string_view IDToStr(ID id) { return TextAt(static_cast<std::int32_t>(id), STR_TABLE); }
    static ID GetRandomID();  // never NULL
    static std::string GetRandomStr() { return std::string(IDToStr(GetRandomID())); }
};

// What somebody has done to the player.
class PieceStolenHistoryParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, searchID)
    JSON_FIELD(std::int64_t, time)  // Unix milliseconds
    JSON_FIELD(std::string, message)

    PieceStolenHistoryType::ID messageType() const { return PieceStolenHistoryType::StrToID(message()); }
};

class GetPieceStolenHistoryResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(PieceStolenHistoryParam, log, "list")

    static GetPieceStolenHistoryResponseParam GetDebugResponseParam();  // fifteen thefts that never happened
};

}  // namespace Kd521
