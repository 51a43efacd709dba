// The shipped master data: what a broken or forgotten table would cost a player.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <unordered_set>

#include "core/JsonText.h"
#include "core/LangType.h"
#include "engine/TextTree.h"
#include "server/Calendar.h"
#include "server/Days.h"
#include "server/MasterData.h"
#include "server/play/Mission.h"

using PjSystem::JsonValue;
using server::Bucket;
using server::Fields;
using server::MasterData;

namespace {

// Reads the tables straight from the source tree, anew for each test. The bucket must stay
// declared before the data, which is built from it.
class MasterDataTest : public testing::Test {
protected:
    Bucket bucket{SOURCE_ROOT "/server/data"};
    MasterData data{bucket};
};

TEST_F(MasterDataTest, HasAllTablesThatTheClientWaitsFor) {
    const char* const TABLES[] = {
        "Sound/SoundParam",
        "game/gameParam",
        "flag/localFlagParam",
        "flag/userFlagParam",
        "Item/ItemData",
        "feed/feedData",
        "gift/giftData",
        "player/rankTable",
        "player/vipRankTable",
        "shop/shopData",
        "shop/productListData",
        "shop/decorationListData",
        "product/productData",
        "product/itemProductData",
        "term/termUnionParam",
        "term/scheduledTimeParam",
        "term/userTermParam",
        "rododivi/rododiviData",
        "info/infoParam",
        "rododivi/eventPart",
        "rododivi/eventName",
        "lobby/LobbyStageData",
        "lobby/LobbyObjectData",
        "lobby/LobbyDecorationData",
        "lobby/LobbyBannerData",
        "preload/preloadAtlasData",
        "preload/preloadAtlasListData",
        "preload/manualLoadParam",
        "preload/manualLoadPathListParam",
        "event/eventParam",
        "event/spOfferEventParam",
        "event/tbBoostEventParam",
        "bonusRoulette/bonusRouletteParam",
        "ranking/rankingRewardParam",
        "slot/machine/slotParam_001",
        "slot/bet/betPriceList",
        "card/cardData",
        "icon/missionIconData",
        "bonusGame/bonusGameImageData",
        "config/configData",
        "stage/spinsLeftExtensionParam_001",
        "stage/freeSpinExtensionParam_001",
        "updateInfo/updateInfoParam",
        "card/CardObtainParam",
        "Item/ItemSymbolData",
        "Item/ExchangePrizeData",
        "stageEvent/stageEventRanking",
        "battle/bossData",
        "battle/scaleAttackData",
        "Item/scaleCollectData",
        "lobby/eventBannerData",
        "lobby/campaignBannerData",
        "lobby/storeBannerData",
        "stageEvent/stageEventClientConfig",
        "stageEvent/stageEventSpecialCard",
        "puzzle/puzzleData",
        "puzzle/puzzleGroupData",
        "tutorial/tutorialInfoData",
        "battle/bossImageData",
        "howToPlay/howToPlay",
        "lobbyMap/normal/normalAreaData",
        "lobbyMap/normal/additionalLobbyMap",
        "lobby/map/normal/challengeMissionAreaData01",
        "lobbyMap/normal/normalAreaNewSlotListData",
        "atlas/atlasType",
        "player/PlayerLevelTable",
        "ranking/quickTournamentRankRewardData",
        "ranking/quickTournamentRoundScaleData",
    };
    // Relies on Table throwing for what it cannot give. The loop goes on after a failure, so one
    // run names all tables that are lacking.
    for (const char* const table : TABLES) EXPECT_NO_THROW(data.Table(table)) << table;
}

// A message that a language's table lacks has no text at all there, not even the English one.
TEST_F(MasterDataTest, HasEveryMessageInEveryLanguage) {
    // Collects the names of one table and checks on the way that its text column is filled. For
    // jpn and ara it is the reverse: there the column has to be empty.
    const auto names = [&](const std::string& kind, const std::string& language) {
        std::set<std::string> found;
        for (const Fields& row : data.Rows("Message/MessageData_" + kind + "_" + language)) {
            found.insert(row.Text("name"));
            const bool isShown = language != "jpn" && language != "ara";
            EXPECT_EQ(row.Text(language).empty(), !isShown) << language << " " << row.Text("name");
        }
        return found;
    };
    for (const char* const kind : {"game", "feed", "item", "shop", "tutorial", "mission", "card"}) {
        const auto english = names(kind, "eng");
        for (const std::string_view language : Kd521::LangType::IDX_TO_EXT_TBL) {
            // The list of languages has gaps, which name no table.
            if (language.empty()) continue;
            // Comparing whole sets finds a name too many as well as one that is lacking.
            EXPECT_EQ(names(kind, std::string(language)), english) << kind << " " << language;
        }
    }
}

// What a language lacks is shown in English, which no player should meet; and a sentence without its number
// says nothing.
TEST(Messages, AreTranslatedWithAllTheirPlaceholders) {
    const std::filesystem::path folder = SOURCE_ROOT "/server/messages";
    // Gives for each message of a language the placeholders in it, under a key of table and name.
    // Both sources go through note, so they are compared by the same rule.
    const auto read = [&](const std::string& language) {
        std::map<std::string, std::vector<std::string>> placeholders;
        const auto note = [&](const std::string& name, const std::string& message) {
            static const std::regex PLACEHOLDER(R"(\$\$[^$]+\$\$|\{\d*\})");
            // The entry is made even for a message without placeholders, because the comparison
            // below takes a name that is not in the map for a missing translation.
            auto& found = placeholders[name];
            for (std::sregex_iterator at(message.begin(), message.end(), PLACEHOLDER), end; at != end; ++at) {
                found.push_back(at->str());
            }
            // Languages put words in different order: "{0} of {1}" and "{1}: {0}" both give {0},
            // {1}. A placeholder used twice still counts twice.
            std::ranges::sort(found);
        };
        // What came with the game, for the time before there are tables.
        std::ifstream start(SOURCE_ROOT "/assets/Json/Message/start.json");
        const auto own = PjSystem::ReadJson(std::string(std::istreambuf_iterator<char>(start), {}));
        for (const JsonValue& row : own.value().items()->values) {
            const std::string text = Fields(row).Text(language);
            // An empty text is left out, and so is reported as lacking if English has one.
            if (!text.empty()) note("start/" + Fields(row).Text("name"), text);
        }
        for (const auto& file : std::filesystem::directory_iterator(folder / language)) {
            std::ifstream stream(file.path());
            const std::string text(std::istreambuf_iterator<char>(stream), {});
            for (const auto& [table, messages] : engine::ParseTextTree(text, file.path()).fields) {
                for (const auto& [name, message] : messages.fields) {
                    // Only plain texts directly under a table count as messages.
                    if (message.kind == engine::TextNode::Kind::Scalar)
                        note(table + "/" + name, message.text);
                }
            }
        }
        return placeholders;
    };
    const auto english = read("eng");
    // With no English messages the loops below would compare nothing and pass.
    EXPECT_GT(english.size(), 700U);
    for (const auto& language : std::filesystem::directory_iterator(folder)) {
        const auto translated = read(language.path().filename());
        // Goes by the English names, so a message that only a translation has is not reported.
        for (const auto& [name, placeholders] : english) {
            // Each language goes by its own name in all of them.
            if (name.starts_with("game/MSG_ID_GAME_SETTING_LANGUAGE_")) continue;
            const auto found = translated.find(name);
            if (found == translated.end())
                ADD_FAILURE() << language.path() << " lacks " << name;
            else
                EXPECT_EQ(found->second, placeholders) << language.path() << " " << name;
        }
    }
}

// Its name is the one of headings, with a capital letter, and stands in no case but the first. German nouns
// always have one; Hindi has none.
TEST(Messages, BeginASentenceWithTheItemOfAnEvent) {
    constexpr std::string_view ITEM = "$$_EVENT_ITEM_$$";
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_ROOT "/server/messages")) {
        const std::string language = file.path().parent_path().filename();
        // The walk also yields the folders of the languages, which cannot be read as text. For a
        // file, the folder it lies in names the language.
        if (file.is_directory() || language == "ger" || language == "hin") continue;
        std::ifstream stream(file.path());
        const std::string text(std::istreambuf_iterator<char>(stream), {});
        for (auto at = text.find(ITEM); at != std::string::npos; at = text.find(ITEM, at + 1)) {
            // The two characters before the item decide: the end of a sentence and its space, or
            // the quote that opens the text. After "Collect " they would be "t ", which fails.
            const std::string before = text.substr(at - 2, 2);
            EXPECT_TRUE(before == ". " || before.back() == '"') << file.path() << ": " << text.substr(at, 50);
        }
    }
}

// Of rows with one key the client takes the first.
TEST_F(MasterDataTest, HasNoRowOfTwoFeatures) {
    const struct {
        const char* table;
        const char* key;
    } TABLES[] = {
        {"game/gameParam", "type"},  {"stage/stageData", "stageID"}, {"slot/machine/slotParam_001", "slotID"},
        {"atlas/atlasType", "name"}, {"Item/ItemData", "itemID"},
    };
    for (const auto& [table, key] : TABLES) {
        std::set<std::string> keys;
        for (const Fields& row : data.Rows(table)) {
            // A set refuses a key that it already has, so the second row of the same key is the
            // one that fails.
            EXPECT_TRUE(keys.insert(row.Text(key)).second) << table << ": " << row.Text(key);
        }
        // A table without rows would pass the loop unseen.
        EXPECT_FALSE(keys.empty()) << table;
    }
}

// Without a row that fits it a mission is shown as an empty line, and a fifth one pushes the title of its
// window out of the screen.
TEST_F(MasterDataTest, ShowsEachMission) {
    using Type = rules::MissionType;
    // Both sides are brought to one string: here the columns of the icon rows, below the same
    // parts taken from a mission. The order of the parts has to agree, or nothing matches.
    std::set<std::string> known;
    std::set<std::int64_t> ids;  // the client keeps one row of each
    for (const Fields& row : data.Rows("icon/missionIconData")) {
        // Separate from the strings: two rows may fit different missions and still share an id,
        // and then one of them would be lost.
        EXPECT_TRUE(ids.insert(row.Int("id")).second) << row.Int("id");
        const std::string about = row.Text("symbolDefine") + row.Text("missionParam");
        known.insert(row.Text("mission") + row.Text("slot") + about + row.Text("restrict"));
    }
    for (const Fields& stage : data.Rows("stage/stageData")) {
        EXPECT_LE(stage.Items("missions").size(), 4U) << stage.Text("stageID") << ": there is room for four";
        for (const auto& record : stage.Items("missions")) {
            const Fields row(record), mission = row.Inner("mission"), param = mission.Inner("param");
            const auto type = static_cast<Type>(mission.Int("type"));
            std::string wanted = engine::EnumText(type);
            // A symbol mission is known by its machine and the first of its symbols, so it must
            // have at least one. Its restrictions play no part.
            if (type == Type::SYMBOL) {
                wanted += row.Text("slotID") + param.Items("symbols").front().text();
            } else {
                if (type == Type::BIG_WIN) wanted += param.Text("winLevel");
                // The icon rows do not tell groups of bosses apart: whichever group a mission
                // names, it asks for "ANY".
                if (!param.Text("bossGroupID").empty()) wanted += "ANY";
                if (!mission.Items("restrictions").empty()) {
                    // Only the first restriction is looked at. A row for the type without it would
                    // not do, since the strings must be equal.
                    const Fields first(mission.Items("restrictions").front());
                    wanted += engine::EnumText(static_cast<rules::MissionRestriction>(first.Int("type")));
                }
            }
            EXPECT_TRUE(known.contains(wanted))
                << stage.Text("stageID") << ": icon/missionIconData lacks " << wanted;
            // Reads as an implication: a mission that is free must be one of payout, while the
            // others may be of either kind.
            EXPECT_TRUE(!row.Bool("isFree") || type == Type::PAYOUT)
                << stage.Text("stageID") << " costs nothing";
        }
    }
}

// "New machine!" is said before the stage that brings it.
TEST_F(MasterDataTest, LetsPlayersTryAMachineWhereItIsNew) {
    for (const Fields& machine : data.Rows("slot/machine/slotParam_001")) {
        const std::int64_t number = machine.Inner("basic").Int("stageNum");
        // 0 stands for a machine that no stage brings, and such a one has nothing to check here.
        if (number == 0) continue;
        EXPECT_NE(machine.Inner("basic").Text("termID"), "") << machine.Text("slotID") << " is open to all";
        // Stage names have five digits, so number 8 is looked up as S00008.
        const Fields stage = server::FindStage(data, fmt::format("S{:05}", number));
        const bool isThere = std::ranges::any_of(stage.Items("missions"), [&](const auto& mission) {
            return Fields(mission).Text("slotID") == machine.Text("slotID");
        });
        EXPECT_TRUE(isThere) << machine.Text("slotID") << " in stage " << number;
    }
}

// A mission pays the same whatever the bet: see scripts/quest_map.py. Where chips are to be won within some
// spins, the lower bets could not.
TEST_F(MasterDataTest, LetsNobodyWinAMissionForNothing) {
    constexpr std::int64_t PAYOUT = 2, SPINS = 6;
    // Stages where the lower bets are not offered: the end stage of each event and, added in the
    // loop below, those that can be replayed.
    std::set<std::string> endless;
    for (const Fields& event : data.Rows("stageEvent/stageEventData"))
        endless.insert(event.Text("endEventStageID"));
    for (const Fields& stage : data.Rows("stage/stageData")) {
        if (stage.Bool("canReplay")) endless.insert(stage.Text("stageID"));
        std::set<std::string> free;
        for (const auto& row : stage.Items("missions")) {
            const Fields mission(row);
            if (mission.Bool("isFree")) {
                // Written out as text, equal missions fall together in the set. One entry at most
                // is left if all free machines of a stage ask for the same thing.
                free.insert(PjSystem::WriteJson(mission.Inner("mission").record()));
                continue;
            }
            const std::int64_t opening = mission.Int("defaultBet");
            const auto bets = server::BetsOf(data, mission.Text("bet"));
            const Fields wanted = mission.Inner("mission");
            // A payout mission whose first restriction is one of spins. Other payout missions may
            // be played with the lower bets.
            const bool isLimited = wanted.Int("type") == PAYOUT && !wanted.Items("restrictions").empty() &&
                                   Fields(wanted.Items("restrictions").front()).Int("type") == SPINS;
            const bool isLower = bets.size() > 1 && !isLimited && !endless.contains(stage.Text("stageID"));
            // The list must begin at a tenth of the opening bet where lower bets are allowed:
            // 200,000 for an opening of 2,000,000. Elsewhere it begins at the opening bet itself,
            // so nothing lower can be chosen.
            EXPECT_EQ(bets.front().price, isLower ? opening / 10 : opening) << stage.Text("stageID");
            // The opening bet has to be in the list, and only once.
            EXPECT_EQ(std::ranges::count(bets, opening, &server::Bet::price), 1) << stage.Text("stageID");
        }
        EXPECT_LE(free.size(), 1U) << stage.Text("stageID") << ": its free machines count together";
    }
}

// Whatever waits for any other term never opens.
TEST_F(MasterDataTest, NamesOnlyTermsOfTheCalendar) {
    // Days are counted from 1970, so 36,600 of them lead to the year 2070. By then a term of the
    // calendar must have had a round, or it would be one that never opens.
    constexpr std::int64_t LATER = 100 * 366 * server::DAY;
    // The empty term is allowed from the start: it means that there is nothing to wait for.
    std::set<std::string> terms{""};
    for (const Fields& row : data.Rows("term/calendar")) {
        terms.insert(row.Text("termID"));
        EXPECT_TRUE(server::FindRound(data, row.Text("termID"), LATER)) << row.Text("termID");
    }
    // Takes both spellings of the column, "term" and "termID". The second group is the value.
    const std::regex pattern(R"re("term(ID)?"\s*:\s*"([^"]*)")re");
    const std::string index = bucket.Find("jsonIndex/jsonIndex")->text;
    for (const auto& entry : PjSystem::ReadJson(index)->entries()->list) {
        // The index puts five characters before the path that the bucket knows. The raw text is
        // searched, so a term is found however deep it lies in a row.
        const std::string text = bucket.Find(entry.key->text.substr(5))->text;
        for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found) {
            EXPECT_TRUE(terms.contains((*found)[2])) << entry.key->text << ": " << (*found)[2];
        }
    }
}

// Whoever names a card, a product or a text that is in no table gets nothing for it, without a word.
TEST_F(MasterDataTest, NamesOnlyWhatThereIs) {
    // The whole text must have this form, so a name inside a longer sentence is not taken for a
    // reference.
    const std::regex pattern(R"((MSG_ID|CARD_ID|CARD_PACK|ENTITY|PRIZE|LIST|SLOT|BET|BOSS|ITEM)_\w+)");
    std::set<std::string> known{"ITEM_COLLECT"};  // a kind of ranking, which code knows
    std::map<std::string, std::string> named;
    // Walks down through lists and dictionaries and notes each text that looks like a name. It
    // calls itself, so the return type has to be written out: it could not be deduced before the
    // first of these calls.
    const auto read = [&](this const auto& self, const JsonValue& value, const std::string& table) -> void {
        if (value.kind() == JsonValue::Kind::List) {
            for (const JsonValue& one : value.items()->values) self(one, table);
        } else if (value.kind() == JsonValue::Kind::Dictionary) {
            for (const auto& entry : value.entries()->list) self(entry.value, table);
        } else if (value.kind() == JsonValue::Kind::Text && std::regex_match(value.text(), pattern)) {
            // Keeps the first table that uses a name, so a missing name is reported once and not
            // for each use.
            named.emplace(value.text(), table);
        }
    };
    const std::string index = bucket.Find("jsonIndex/jsonIndex")->text;
    for (const auto& entry : PjSystem::ReadJson(index)->entries()->list) {
        const std::string table = entry.key->text.substr(5);
        // The English names stand for all languages, since HasEveryMessageInEveryLanguage holds
        // the sets equal.
        if (table.starts_with("Message/") && !table.ends_with("_eng")) continue;
        const JsonValue& content = data.Table(table);
        // A table that is no list has no rows that define something, so all of its names count as
        // used.
        if (content.kind() != JsonValue::Kind::List) {
            read(content, table);
            continue;
        }
        // What a row is about stands first in it, or is its "name".
        for (const JsonValue& row : content.items()->values) {
            for (const auto& column : row.entries()->list) {
                // The first column is recognised by its address, that is by its place and not by
                // its name. What stands there makes a name known and is not itself looked up, so
                // the order of columns in the data matters to this test.
                if (&column == &row.entries()->list.front() || column.key->text == "name")
                    known.insert(column.value.ToText());
                else
                    read(column.value, table);
            }
        }
    }
    // Checked only after all tables are read, because a row may name something that a later table
    // defines.
    for (const auto& [name, table] : named) EXPECT_TRUE(known.contains(name)) << table << ": " << name;
}

// A column with a slip in its name reads as 0, without a word.
TEST_F(MasterDataTest, HasOnlyColumnsThatSomebodyReads) {
    // All words of the sources, comments and strings included. A column passes if its name occurs
    // anywhere, so this finds slips of the pen but does not prove that a value is used.
    std::unordered_set<std::string> words;
    for (const char* const folder : {SOURCE_ROOT "/src", SOURCE_ROOT "/server"}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
            std::ifstream stream(file.path());
            std::string word;
            for (char letter = 0; stream.get(letter);) {
                // A word ends at the first character that cannot be part of a name. The exchange
                // hands it over and leaves an empty one for the next.
                if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_')
                    word += letter;
                else if (!word.empty())
                    words.insert(std::exchange(word, ""));
            }
        }
    }
    // Names in capitals are those of a machine's symbols; "param01" and "scnTitle" are put together by code.
    const std::regex column(R"re("((?!param\d|scn)[a-z]\w*)"\s*:)re");
    // Keys are found in the raw text by the quotes and the colon around them. Since the pattern
    // wants a small first letter, those in capitals do not come up at all.
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_ROOT "/server/data")) {
        if (file.is_directory()) continue;
        std::ifstream stream(file.path());
        const std::string text(std::istreambuf_iterator<char>(stream), {});
        for (std::sregex_iterator found(text.begin(), text.end(), column), end; found != end; ++found)
            EXPECT_TRUE(words.contains((*found)[1])) << file.path() << ": " << (*found)[1];
    }
}

// Devices open shops by clocks of their own, but the server ends a sale by the term of what is sold.
TEST_F(MasterDataTest, SellsEachProductAsLongAsItsShopIsOpen) {
    // The term of a shop is looked for in three places: its own column, the banner that leads to
    // it, and for a type that begins with SP_ the event of the offers. If it is still empty, the
    // products must have no term either.
    const std::string offers = data.Find("event/eventParam", "type", "SP_OFFER").Text("termID");
    for (const Fields& shop : data.Rows("shop/shopData")) {
        const std::string& type = shop.Text("shopType");
        std::string term = shop.Text("term");
        if (term.empty()) term = data.Find("lobby/storeBannerData", "actParam", type).Text("termID");
        if (term.empty() && type.starts_with("SP_")) term = offers;
        // Only the first row of a list names it, and the rows below leave the column empty. Of
        // rows "A", "", "B" the first two belong to A, so the name is carried along and the order
        // of rows matters.
        std::string list;
        for (const Fields& row : data.Rows("shop/productListData")) {
            if (!row.Text("listID").empty()) list = row.Text("listID");
            if (list != shop.Text("listID")) continue;
            const std::string& product = row.Text("productID");
            const Fields sold = data.Find("product/productData", "name", product);
            // A product that is in no table would otherwise read as one with an empty term, and
            // could pass the next check.
            EXPECT_TRUE(sold) << "nobody can buy " << product;
            EXPECT_EQ(sold.Text("term"), term) << product;
        }
    }
}

// Whoever takes an offer must not find more for the same price in the store right behind it.
TEST_F(MasterDataTest, OffersNoFewerGemsThanTheStore) {
    // The name has to be in the table, as the row found is used at once. It is returned as a copy
    // because the rows are gone when the call ends.
    const auto find = [&](const char* table, const std::string& name) {
        const auto rows = data.Rows(table);
        return *std::ranges::find(rows, name, [](const Fields& row) { return row.Text("name"); });
    };
    // What a shop gives that day, by VIP points, which come with the price.
    const auto gemsOf = [&](const std::string& type, std::int64_t day) {
        Fields open;
        for (const Fields& shop : data.Rows("shop/shopData")) {
            // Of several open shops of one type the highest priority wins, and of equals the
            // first. Until one is found there is no name to compare with, so the first open shop
            // is taken whatever its priority.
            const bool isHigher = !open.Has("name") || shop.Int("priority") > open.Int("priority");
            if (shop.Text("shopType") == type && isHigher && server::IsOpen(data, shop.Text("term"), day))
                open = shop;
        }
        std::map<std::int64_t, std::int64_t> gems;
        std::string list;
        for (const Fields& row : data.Rows("shop/productListData")) {
            if (!row.Text("listID").empty()) list = row.Text("listID");
            if (list != open.Text("listID")) continue;
            const Fields product = find("product/productData", row.Text("productID")),
                         content = find("product/itemProductData", product.Text("entityID"));
            // Adds the bonus in percent: 200 gems with a bonus of 25 count as 200 * 125 / 100 =
            // 250. Multiplying first matters, since the division drops the remainder.
            gems[product.Int("vip")] = content.Int("itemNum") * (100 + content.Int("bonusBase")) / 100;
        }
        return gems;
    };
    constexpr std::int64_t FIRST_DAY = 20'089 * server::DAY;  // 2025-01-01
    // Goes through 2025 day by day and looks at the first moment of each, so a sale that opens and
    // closes within one day would not be seen.
    for (std::int64_t day = FIRST_DAY; day < FIRST_DAY + 365 * server::DAY; day += server::DAY) {
        if (!server::IsOpen(data, "TERM_SPECIAL_OFFER", day)) continue;
        for (const Fields& sale : data.Rows("lobby/storeBannerData")) {
            const std::string& store = sale.Text("actParam");
            // A store counts only while its own banner is up, and only if it sells gems.
            if (!store.starts_with("GEMS") || !server::IsOpen(data, sale.Text("termID"), day)) continue;
            const auto sold = gemsOf(store, day);
            for (int offer = 1; offer <= 6; ++offer) {
                for (const auto& [price, gems] : gemsOf(fmt::format("SP_OFFER_GEMS_00{}", offer), day)) {
                    // Only prices that both have can be compared. The same number of gems is
                    // enough.
                    if (sold.contains(price)) EXPECT_GE(gems, sold.at(price)) << store << ", offer " << offer;
                }
            }
        }
    }
}

TEST_F(MasterDataTest, LetsPlayersIntoTheGame) {
    for (const char* const parameter :
         {"TUTORIAL_STAGE_COUNT", "TUTORIAL_STAGE_GUIDE_COUNT", "LEVEL_CAP", "RANK_MAX"}) {
        EXPECT_GT(data.Parameter(parameter), 0) << parameter;
    }
    EXPECT_FALSE(data.Rows("player/vipRankTable").empty());

    for (const char* const table : {"player/rankTable", "player/PlayerLevelTable"}) {
        // Starts below zero so that a first row with 0 passes. After that each row must ask for
        // more than the one before, and two equal ones fail.
        std::int64_t before = -1;
        // The exchange returns the value of the row before and stores this one, so a single line
        // compares and moves on.
        for (const Fields& row : data.Rows(table))
            EXPECT_LT(std::exchange(before, row.Int("exp")), row.Int("exp")) << table;
    }

    // The window of a new level says nothing of what is less. A level pays at least a hundredth of the bets
    // that it takes, and experience counts millions, too.
    std::int64_t before = 0;
    // The experience of a row is a running total, so what one level takes is the difference from
    // the row before. If that is 500, the level must pay at least 5 million chips, for 100 * 5 =
    // 500.
    for (const Fields& row : data.Rows("player/PlayerLevelTable")) {
        const std::int64_t millions = row.Int("chipValue") / 1'000'000;
        EXPECT_EQ(row.Int("chipValue") % 1'000'000, 0) << row.Int("level");
        EXPECT_GE(100 * millions, row.Int("exp") - std::exchange(before, row.Int("exp"))) << row.Int("level");
    }

    for (const char* const table : {"flag/userFlagParam", "flag/localFlagParam"}) {
        // A new set for each table: a user flag and a local flag may have the same bit, two flags
        // of one kind may not.
        std::set<std::int64_t> bits;
        for (const Fields& row : data.Rows(table)) {
            EXPECT_TRUE(bits.insert(row.Int("bit")).second) << "two flags share a bit: " << row.Text("name");
            EXPECT_LT(row.Int("bit"), 1024);
        }
    }
}

// A card of a stage names the one that gives it; events count from their own first stage.
TEST_F(MasterDataTest, CardsNameTheStagesThatGiveThem) {
    // The first stage of each area, and for each card the number of the stage that names it,
    // counted within its area.
    std::map<std::string, std::int64_t> first, given;
    for (const Fields& stage : data.Rows("stage/stageData")) {
        const std::int64_t id = std::stoll(stage.Text("stageID").substr(1));
        // Only the first stage met of an area is kept as its start, so the rows have to stand in
        // order. If an area begins with S00101, then S00103 is number 3.
        const std::int64_t number = id - first.try_emplace(stage.Text("areaID"), id).first->second + 1;
        const std::string text = PjSystem::WriteJson(stage.record());
        // Searches the stage as text, so a card is found wherever it stands in the record. The
        // name runs up to the closing quote. If several stages name one card, the last of them
        // counts.
        for (std::size_t at = 0; (at = text.find("CARD_ID_", at)) != std::string::npos; ++at)
            given[text.substr(at, text.find('"', at) - at)] = number;
    }
    for (const Fields& card : data.Rows("card/cardData")) {
        const std::string& type = card.Text("obtainType");
        if (type == "NORMAL_STAGE" || type == "EVENT_STAGE")
            EXPECT_EQ(card.Int("obtainValue"), given[card.Text("cardID")]) << card.Text("cardID");
    }
}

// Bets grow from time to time.
TEST_F(MasterDataTest, NoCardPaysLessThanABetOfItsStage) {
    std::map<std::string, std::int64_t> chips;
    for (const Fields& pack : data.Rows("card/cardRewardPack")) {
        const Fields item = pack.Inner("item");
        // Packs without chips are not entered, and the cards that give them are passed over below.
        if (item.Text("id") == "ITEM_FCHIP") chips[pack.Text("packID")] = item.Int("num");
    }
    for (const Fields& card : data.Rows("card/cardData")) {
        const auto reward = chips.find(card.Text("rewardItemPackID"));
        if (reward == chips.end() || card.Text("obtainType") != "NORMAL_STAGE") continue;
        // For these cards the column holds the number of a stage, and 12 leads to S00012.
        const Fields stage = FindStage(data, fmt::format("S{:05}", card.Int("obtainValue")));
        // The reward has to reach the opening bet of every mission of the stage, thus the highest
        // of them.
        for (const JsonValue& mission : stage.Items("missions"))
            EXPECT_GE(reward->second, Fields(mission).Int("defaultBet")) << card.Text("cardID");
    }
}

// It opens whenever a mission of that stage begins.
TEST_F(MasterDataTest, ExplainsEachNoveltyAtOneStageOfAMap) {
    std::map<std::string, std::string> stages;
    for (const Fields& stage : data.Rows("stage/stageData")) {
        const std::string& name = stage.Text("tutoParam");
        if (name.empty()) continue;
        // The key joins area and novelty, so another map may explain the same thing again. If the
        // key is taken, emplace returns the entry that is there, which lets the message name the
        // earlier stage.
        const auto [known, isNew] = stages.emplace(stage.Text("areaID") + " " + name, stage.Text("stageID"));
        EXPECT_TRUE(isNew) << stage.Text("stageID") << " explains the same as " << known->second;
    }
}

// The plate beside such a stage shows numbers of the game's parameters, the server pays what the stage says.
TEST_F(MasterDataTest, MapsPromiseWhatTheirStagesPay) {
    constexpr std::int64_t BONUS_INFO = 5, EXTRA = 6, CHIP = 1;
    std::map<std::string, std::string> rewards;
    for (const Fields& stage : data.Rows("stage/stageData")) {
        std::int64_t chips = 0, gems = 0;
        // Whatever is not of the category of chips is added to the gems.
        for (const JsonValue& reward : stage.Items("rewards"))
            (Fields(reward).Int("category") == CHIP ? chips : gems) += Fields(reward).Int("num");
        // Both sums as one text, such as "5000000 20", so that one comparison below covers them
        // together.
        rewards[stage.Text("stageID")] = fmt::format("{} {}", chips, gems);
    }
    for (const Fields& event : data.Rows("stageEvent/stageEventData")) {
        std::set<std::int64_t> kinds;
        // Each event has a map of its own, found by the event's id.
        const Fields map(data.Table("lobby/map/" + event.Text("eventID") + "/areaData01"));
        for (const JsonValue& stage : map.Items("stageData_")) {
            const std::int64_t kind = Fields(stage).Int("sym");
            if (kind != BONUS_INFO && kind != EXTRA) continue;
            kinds.insert(kind);
            // The second name is spelled as the parameters spell it. Correcting it here alone
            // would look up a parameter of another name.
            const std::string name =
                kind == EXTRA ? "EVENT_ENDLESS_STAGE_REWARD_" : "EVENT_BOUNS_STAGE_REWARD_";
            // A stage of the map that is not in the table gives an empty text, which equals no
            // pair of numbers.
            EXPECT_EQ(rewards[Fields(stage).Text("stgID")],
                      fmt::format("{} {}", data.Parameter(name + "CHIPS"), data.Parameter(name + "GEMS")))
                << Fields(stage).Text("stgID");
        }
        // An event must have a stage of both kinds. Without this, a map that has neither would
        // pass with nothing compared.
        EXPECT_EQ(kinds.size(), 2U) << event.Text("eventID");
    }
}

// Where the client looks for it, see AddressUtility::GetBossAtlasAddress.
TEST_F(MasterDataTest, EveryBossHasAPicture) {
    const std::filesystem::path root = SOURCE_ROOT;
    for (const Fields& boss : data.Rows("battle/bossData")) {
        const std::string file = "Boss_" + boss.Text("spriteName") + "Atlas.svg";
        // Such a boss has its picture in the assets of the game itself. The pictures of the others
        // lie with those of the server, in folders by theme and year.
        if (boss.Int("isAddressable") == 0) {
            EXPECT_TRUE(exists(root / "assets/Scene/Casino000/Prefab/Atlas/BattleEventCommon" / file))
                << file;
            continue;
        }
        // A boss does not name its event. The item that it gives leads there, since an event names
        // the same item as its own.
        std::string event;
        for (const Fields& row : data.Rows("stageEvent/stageEventData"))
            if (row.Text("itemID") == boss.Text("rewardItemID")) event = row.Text("eventID");
        bool drawn = false;
        // An event may have several looks, and one with the picture is enough.
        for (const Fields& look : data.Rows("stageEvent/stageEventClientConfig"))
            drawn |= look.Text("eventID") == event && exists(root / "server/assets" / look.Text("theme") /
                                                             look.Text("year") / "BossAtlas" / file);
        EXPECT_TRUE(drawn) << boss.Text("bossID") << ' ' << file;
    }
}

// A sprite that is missing leaves its place empty, without a word.
TEST_F(MasterDataTest, NamesOnlyPicturesThatAreDrawn) {
    const std::string assets = SOURCE_ROOT "/server/assets/", shared = assets + "RemoteCommonAssets/";
    const std::string signs = SOURCE_ROOT "/assets/Scene/Casino000/Prefab/Message/MissionSigns.svg";
    // Gathers first which sprites are wanted of which sheet, so that below each file is read once,
    // however many rows name it.
    std::map<std::string, std::set<std::string>> named;  // by sheet
    for (const Fields& row : data.Rows("icon/missionIconData")) named[signs].insert(row.Text("sprite"));
    for (const Fields& row : data.Rows("card/cardData"))
        named[shared + "card_collection_001.svg"].insert(row.Text("specialIcon"));
    for (const Fields& row : data.Rows("lobby/eventBannerData"))
        named[shared + "EventBannerAtlas.svg"].insert(row.Text("bannerSpriteName"));
    for (const Fields& row : data.Rows("slot/machine/slotParam_001")) {
        const Fields machine = row.Inner("basic");
        // Only machines marked so are looked for in this sheet.
        if (machine.Bool("isAddressable")) named[shared + "SlotIconAtlas.svg"].insert(machine.Text("sprite"));
    }
    for (const Fields& row : data.Rows("stageEvent/stageEventClientConfig")) {
        named[shared + "card_collection_001.svg"].insert(row.Text("iconSprite"));
        // Naming the key is enough to make an entry with no sprites. For these files only their
        // existence is checked.
        named[assets + "LoadingScreen/" + row.Text("loadingBG") + ".svg"];
    }
    for (const auto& [file, sprites] : named) {
        EXPECT_TRUE(std::filesystem::exists(file)) << file;
        // A file that cannot be opened leaves the sheet empty, so its sprites are reported after
        // the file itself.
        std::stringstream sheet;
        sheet << std::ifstream(file).rdbuf();
        // A sprite is an element with its name as the id. The closing quote belongs to the search,
        // or "fox" would be found in "fox_2". An empty name asks for no picture and passes.
        for (const std::string& sprite : sprites)
            EXPECT_TRUE(sprite.empty() || sheet.str().contains("<svg id=\"" + sprite + '"'))
                << file << " lacks " << sprite;
    }
}

}  // namespace
