// Reels of any shape, made in code, with a machine that has just enough symbols for them.
#pragma once

#include "ReelsGame.h"
#include "core/SceneObjects.h"

namespace Kd521 {

// Lets a test look at what a panel keeps to itself.
template <class Panel>
class Open : public Panel {
public:
    using Panel::GetDummySymbol;
    using Panel::maxSpinSpeed;
    using Panel::overRun;
    using Panel::playReachIntervalInForceStop_;
    using Panel::reachEffects;
    using Panel::waitAfterBingo_;
};

// Make builds the scene objects of a panel from the shape in a machine's parameters, which
// MakeMachine writes as JSON, and initialises the panel on them. Shown then reads the sprites back
// by their height, so tests can compare what stands in the rows with a grid.
class PanelGame : public ReelsGame {
protected:
    // Row r stands at (1 - r) * ROW_HEIGHT, so three rows lie at 100, 0 and -100. Make and Shown
    // both rely on this.
    static constexpr std::int32_t ROW_HEIGHT = 100;
    static constexpr std::int32_t WILD = 8;  // s0 to s7 are ordinary symbols

    // The machine on the stand has had a spin, so that no queue of results is empty, which would keep all
    // reels turning.
    PanelGame() {
        Show("SLOT_FAFNIR_01");
        stand_->Spin();
        stand_->Stop();
        Until([&] { return !stand_->panel()->IsSpinning(); });
        // Removes the machine's own panel, after its reels have stopped, to make room for those
        // from Make.
        stand_->panel()->object().DestroyNow();
    }

    // The scatter is "s1", of which three are needed, and the wild "t_wild", for "s0" alone.
    static SlotMachineParam MakeMachine(std::int32_t columns, std::int32_t rows,
                                        const std::string& name = "Test",
                                        const std::string& shortName = "t") {
        std::string symbols, rates;
        // Each entry ends with a comma, since the wild follows as the last one and must not have
        // any after it.
        for (int i = 0; i < 8; ++i) {
            symbols +=
                fmt::format(R"("S{0}": {{"id": {0}, "define": "S{0}", "num": 1, "sprite": "s{0}"}}, )", i);
            rates += fmt::format(R"({{"val": "S{}", "rate": 1}}, )", i);
        }
        symbols +=
            fmt::format(R"("WILD": {{"id": 8, "define": "WILD", "num": 1, "sprite": "{}_wild"}})", shortName);
        rates += R"({"val": "WILD", "rate": 1})";
        std::string columnRates;
        for (int i = 0; i < columns; ++i)
            columnRates += fmt::format(R"({}{{"rates": [{}]}})", i ? ", " : "", rates);
        // Doubled braces are literal ones in the format; single pairs are filled in order, with
        // rows before columns.
        return SlotMachineParam(fmt::format(
            R"({{"slotID": "TEST", "basic": {{"slotName": "{}", "slotShortName": "{}"}}, "rates": [{{"val": "R", "rate": 1}}],
                "reels": {{"DEFAULT": {{"schema": {{"row": {}, "column": {}}}, "rates": {{"R": {{"rates": [{}]}}}}}}}},
                "symbols": {{"define": {{"S1": {{"option": {{"counter": "FREE_SPIN"}}}}, "WILD": {{"wild": ["S0"]}}}}, "extend": {{{}}}}},
                "counters": {{"BONUS": {{"threshold": 3}}, "FREE_SPIN": {{"threshold": 3}}}},
                "freeSpin": {{"counter": "FREE_SPIN"}}}})",
            name, shortName, rows, columns, columnRates, symbols));
    }

    template <class Panel = SlotPanel>
    Ref<Open<Panel>> Make(const SlotMachineParam& machine, std::function<void(Open<Panel>&)> set = {}) {
        const SlotReelSchemaParam schema = machine.reels().Get("DEFAULT").schema();
        const ObjectRef slot = Child("Slot", stand_->object());
        const auto panel = slot->AddComponent<Open<Panel>>();
        for (std::int32_t i = 0; i < schema.column(); ++i) {
            // Names count from 1 while columns count from 0, so column 0 is "s_slotReelFlame_01".
            const ObjectRef reel = Child(fmt::format("s_slotReelFlame_0{}", i + 1), *slot);
            reel->SetPosition({100 * i, 0, 0});
            panel->reachEffects.push_back(reel->AddComponent<SlotReachEffect>());
            const std::int32_t rows = schema.row();
            // The marks lie one row above the first, on the last, and one below it: for three rows
            // 200, -100 and -200.
            Child("outOfFrameTop", *reel, 2 * ROW_HEIGHT);
            Child("rowBottom", *reel, (2 - rows) * ROW_HEIGHT);
            Child("outOfFrameBottom", *reel, (1 - rows) * ROW_HEIGHT);
            // One symbol more than there are rows; the extra one starts at the height of
            // outOfFrameBottom.
            for (std::int32_t row = 0; row <= rows; ++row) {
                Child(fmt::format("symbol{}", row), *reel, (1 - row) * ROW_HEIGHT)->AddComponent<Sprite>();
            }
        }
        // Runs after the objects exist but before Init, so a test can change the panel in time for
        // it.
        if (set) set(*panel);
        // The stage info gets the same machine as the panel, before Init, so the two do not
        // disagree.
        Work::slotStageInfo()->set_machine(machine);
        panel->Init("DEFAULT", machine, {}, {"WILD"}, true);
        return panel;
    }

    static ObjectRef Child(const std::string& name, SceneObject& parent, std::int32_t height = 0) {
        const ObjectRef child = World::current().Create(name, &parent);
        child->SetIdentity();
        // The position comes after SetIdentity, so that the height is not reset again.
        child->SetPosition({0, height, 0});
        return child;
    }

    // The sprites that stand in the rows of a panel, row by row; one text for all that share a cell.
    static std::vector<std::string> Shown(SlotPanel& panel) {
        const SlotReelSchemaParam schema = panel.param().reels().Get("DEFAULT").schema();
        std::vector<std::string> shown;
        for (std::int32_t cell = 0; cell < schema.row() * schema.column(); ++cell) {
            std::string found;
            // With five columns, cell 7 is in column 2 and row 1, which is height 0.
            const auto& reel = panel.reels()[static_cast<std::size_t>(cell % schema.column())];
            for (const auto& symbol : reel->symbols()) {
                const auto height = static_cast<float>((1 - cell / schema.column()) * ROW_HEIGHT);
                // Heights are floats, so a small tolerance is allowed. A symbol between two rows
                // matches neither, and a cell without any symbol stays an empty text.
                if (std::abs(symbol->localPosition().y - height) < 0.01F) found += symbol->spriteName();
            }
            shown.push_back(found);
        }
        return shown;
    }
    static std::vector<std::string> Names(SlotPanel& panel, const SlotGrid& grid) {
        return panel.paramHandler().GetReelPanel(grid);
    }

    static SlotGrid RandomGrid(std::int32_t cells, Random& random) {
        SlotGrid grid;
        for (std::int32_t i = 0; i < cells; ++i) grid.push_back(random.Range(0, 8));
        return grid;
    }

    using Reel = SlotReel::ReelSpinState;
    using Panel = SlotPanelState::ID;
};

}  // namespace Kd521
