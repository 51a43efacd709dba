// fontconfig keeps its tables until the process ends, by design.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\n";
}

extern "C" const char* __lsan_default_options();
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

// Freed memory is kept back to find whoever still uses it: enough of it, and little enough for eight test
// programs side by side on a computer with 8 GB.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=32";
}
