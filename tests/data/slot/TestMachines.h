// The shipped machines as both sides read them.
#pragma once

#include <gtest/gtest.h>

#include "core/JsonText.h"
#include "data/slot/SlotMachineParam.h"
#include "server/MasterData.h"
#include "server/play/Machine.h"

// Pairs the client's and the server's reading of a machine, built from the same row of the
// server's own data, so that tests can run over the machines and compare the sides.
struct TestMachine {
    Kd521::SlotMachineParam client;
    std::shared_ptr<const server::Machine> server;

    // Its name in the output of tests.
    friend void PrintTo(const TestMachine& machine, std::ostream* out) { *out << machine.server->id(); }
};

inline std::vector<TestMachine> ShippedMachines() {
    server::Bucket bucket(SOURCE_ROOT "/server/data");
    server::MasterData data(bucket);
    std::vector<TestMachine> machines;
    for (const server::Fields& record : data.Rows("slot/machine/slotParam_001")) {
        // The client parses the row from JSON text, while the server takes the record directly.
        machines.push_back({Kd521::SlotMachineParam(PjSystem::WriteJson(record.record())),
                            std::make_shared<const server::Machine>(record)});
    }
    return machines;
}
