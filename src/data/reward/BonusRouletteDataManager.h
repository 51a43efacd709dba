// The wheels of the bonus roulette: an outer ring of chips, an inner ring of multipliers. The server draws
// the pieces; the table says how each looks, and what another spin costs.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/player/UserRecords.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/store/VIPDataManager.h"

namespace Kd521 {

// One piece of a ring.
class BonusRouletteParamData : public ParamDataBase {
public:
    MEMBER_ENUM(TYPE, NONE, SCALE, REWARD)

    using ParamDataBase::ParamDataBase;

    JSON_LOOSE(std::string, id, "name")  // by which the server names the piece that has won
    JSON_LOOSE(std::string, locName)     // the object on the ring that shows it
    JSON_LOOSE(std::int32_t, rate)
    JSON_LOOSE(std::int64_t, value)  // the multiplier or the chips on it
    JSON_LOOSE(bool, isRare)         // it glitters
    JSON_LOOSE(std::string, feedID)

    TYPE type() const { return type_; }
    void SetType(TYPE type) { type_ = type; }

    std::string GetKey() const { return id(); }
    bool IsNull() const { return isEmpty() || id().empty(); }

private:
    TYPE type_ = TYPE::NONE;
};

// Another spin of the same wheel, for gems.
class BonusRouletteRespinParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    BonusRouletteRespinParam(bool canRespin, std::int64_t requiredGemForRespin,
                             std::int32_t respinMultiplier) {
        set_canRespin(canRespin);
        set_requiredGemForRespin(requiredGemForRespin);
        set_respinMultiplier(respinMultiplier);
    }

    JSON_FIELD(bool, canRespin)
    JSON_FIELD(std::int64_t, requiredGemForRespin)
    JSON_FIELD(std::int32_t, respinMultiplier)  // by which each multiplier is multiplied
};

// One roulette with its pieces, in the order of the table.
class BonusRouletteRootParamData : public ParamDataBase {
public:
    using TYPE = BonusRouletteParamData::TYPE;

    using ParamDataBase::ParamDataBase;

    JSON_LOOSE(std::string, id, "name")
    BonusRouletteRespinParam respinParam() const;

    const std::vector<BonusRouletteParamData>& paramList() const { return paramList_; }
    std::vector<BonusRouletteParamData> GetRouletteParam(TYPE type) const;
    // None when the roulette has no such piece.
    BonusRouletteParamData GetRouletteParam(TYPE type, const std::string& id) const;
    void AddParam(BonusRouletteParamData piece) { paramList_.push_back(std::move(piece)); }

    std::string GetKey() const { return id(); }
    bool IsNull() const { return isEmpty() || id().empty(); }

private:
    std::vector<BonusRouletteParamData> paramList_;
};

// ---- What the server answers

class BonusRouletteValueParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, value)
    JSON_FIELD(std::string, winName)
};

class BonusRouletteSpinResultParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(BonusRouletteValueParam, baseReward, "REWARD")
    JSON_FIELD(BonusRouletteValueParam, scale, "SCALE")

    // The chips that were won, with what the VIP rank adds.
    std::int64_t GetTotalReward(const VIPRankParamData& vip) const;
};

class BonusRouletteResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)      // false when the next free spin is still to come
    JSON_FIELD(UserDataParam, user)  // the prize is in the wallet already
    JSON_FIELD(BonusRouletteSpinResultParam, rouletteResult)
    JSON_FIELD(UserTimeBonusParam, nextTimeBonus)
    JSON_FIELD(std::int64_t, now)  // Unix milliseconds

    bool HasResult() const {
        const BonusRouletteSpinResultParam result = rouletteResult();
        return result && result.baseReward() && result.scale();
    }
};

class BonusRouletteDataManager : public ParamDataManagerBase<BonusRouletteDataManager> {
public:
    // An empty record for an unknown id.
    static BonusRouletteRootParamData GetBonusRouletteParam(const std::string& rouletteID) {
        return GetRow(&BonusRouletteDataManager::dic_, rouletteID);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/bonusRoulette/bonusRouletteParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, BonusRouletteRootParamData> dic_;
};

}  // namespace Kd521
