// Runs of symbols on pay lines. The server pays by this rule, and the client shows by it what has won.
//
// A kind is one of the machine's symbol definitions; they are numbered from 0.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace rules {

class SymbolRuns {
public:
    static constexpr std::int32_t NONE = -1;

    struct Kind {
        std::string name;
        std::vector<std::string> wild;  // the kinds that it stands in for; none for ordinary symbols
    };
    struct Cell {
        std::int32_t kind = NONE;  // none ends every run
        std::int32_t num = 0;      // for how many symbols it counts
    };
    struct Run {
        std::int32_t kind = NONE;  // as which the run pays
        std::int32_t length = 0;   // in symbols
        std::int32_t columns = 0;
    };

    explicit SymbolRuns(const std::vector<Kind>& kinds = {});

    // The run at the left end of a line. `at` gives the cell of each column.
    template <class CellAt>
    Run Find(std::int32_t columns, CellAt at) const {
        Run run;
        while (run.columns < columns) {
            const Cell cell = at(run.columns);
            if (cell.kind == NONE) break;
            const std::int32_t kind = run.kind == NONE ? cell.kind : After(run.kind, cell.kind);
            if (kind == NONE) break;
            run = {kind, run.length + cell.num, run.columns + 1};
        }
        return run;
    }

private:
    // The kind as which a run goes on when a cell of another kind follows; NONE when the run ends there.
    std::int32_t After(std::int32_t run, std::int32_t next) const {
        return after_[static_cast<std::size_t>(run) * kinds_ + static_cast<std::size_t>(next)];
    }

    std::size_t kinds_;
    std::vector<std::int32_t> after_;
};

}  // namespace rules
