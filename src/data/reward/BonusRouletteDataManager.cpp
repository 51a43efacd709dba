/*
 * Builds the roulettes from a flat table in which a ROOT row is followed by the rows of its
 * pieces, and finds pieces by ring and by id. The prize of a spin comes from the server's values
 * for both rings and the VIP rank's login bonus, not from this table.
 */
#include "data/reward/BonusRouletteDataManager.h"

#include "core/rules/Roulette.h"

namespace Kd521 {

// ---- The table

BonusRouletteRespinParam BonusRouletteRootParamData::respinParam() const {
    if (IsNull()) return nullptr;
    return {static_cast<bool>(Get("canRespin")), static_cast<std::int64_t>(Get("requiredGemForRespin")),
            static_cast<std::int32_t>(Get("respinMultiplier"))};
}

std::vector<BonusRouletteParamData> BonusRouletteRootParamData::GetRouletteParam(TYPE type) const {
    std::vector<BonusRouletteParamData> pieces;
    std::ranges::copy_if(paramList_, std::back_inserter(pieces),
                         [&](const auto& piece) { return piece.type() == type; });
    return pieces;
}

BonusRouletteParamData BonusRouletteRootParamData::GetRouletteParam(TYPE type, const std::string& id) const {
    const auto piece = std::ranges::find_if(
        paramList_, [&](const auto& one) { return one.type() == type && one.id() == id; });
    return piece == paramList_.end() ? BonusRouletteParamData(nullptr) : *piece;
}

// The rows of a roulette's pieces follow its own row.
void BonusRouletteDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    Dictionary<std::string, BonusRouletteRootParamData> roulettes;
    std::string current;
    for (const JsonConverter row : CastJsonList<JsonConverter>(json)) {
        const std::string kind = row.Get("dataType");
        if (kind == "ROOT") {
            const BonusRouletteRootParamData root(row);
            current = root.id();
            // A repeated id keeps the first roulette, and the pieces that follow are added to that
            // one.
            roulettes.try_emplace(current, root);
        } else if (kind == "SCALE" || kind == "REWARD") {
            const auto roulette = roulettes.find(current);
            // Pieces ahead of the first ROOT row have no roulette and are left out.
            if (roulette == roulettes.end()) continue;
            BonusRouletteParamData piece(row);
            // The ring is known only from the row's dataType, so it has to be set on the piece
            // before it is added; GetRouletteParam selects by it.
            piece.SetType(kind == "SCALE" ? BonusRouletteParamData::TYPE::SCALE
                                          : BonusRouletteParamData::TYPE::REWARD);
            roulette->second.AddParam(piece);
        }
    }
    // The table is built aside and replaced in one step, so the old roulettes stay until the new
    // ones are complete.
    dic_ = std::move(roulettes);
}

// ---- The prize

std::int64_t BonusRouletteSpinResultParam::GetTotalReward(const VIPRankParamData& vip) const {
    return rules::RouletteChips(baseReward().value(), scale().value(), vip.loginBonus());
}

}  // namespace Kd521
