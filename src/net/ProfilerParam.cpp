/*
 * Measures the heap and the whole process in bytes and writes each as used over reserved kilobytes
 * with a percentage, kept as the record's two texts.
 */
#include "net/ProfilerParam.h"

#include <malloc.h>
#include <unistd.h>

#include <fstream>

#include "core/Culture.h"

namespace Kd521 {
namespace {

std::string MemoryText(std::string_view name, const ProfilerParam::Memory& memory) {
    const double share = memory.reserved > 0
                             ? 100.0 * static_cast<double>(memory.used) / static_cast<double>(memory.reserved)
                             : 0;
    return fmt::format("{}: {}/{} kb({:.1f}%)", name, GroupedText(memory.used / 1024),
                       GroupedText(memory.reserved / 1024), share);
}

}  // namespace

ProfilerParam::Memory ProfilerParam::Memory::OfHeap() {
    // Blocks mapped on their own are counted in hblkhd alone, so it is added to both sides.
    const struct mallinfo2 heap = mallinfo2();
    return {static_cast<std::int64_t>(heap.uordblks + heap.hblkhd),
            static_cast<std::int64_t>(heap.arena + heap.hblkhd)};
}

ProfilerParam::Memory ProfilerParam::Memory::OfProcess() {
    std::int64_t reserved = 0;
    std::int64_t used = 0;
    // Both are counted in pages; a failed read leaves zeros, which MemoryText shows as 0.0%.
    std::ifstream("/proc/self/statm") >> reserved >> used;
    const std::int64_t page = sysconf(_SC_PAGESIZE);
    return {used * page, reserved * page};
}

ProfilerParam::ProfilerParam(Memory heap, Memory process) {
    set_mono(MemoryText("mono", heap));
    set_total(MemoryText("total", process));
}

}  // namespace Kd521
