// The main function of every test program. Tests run in the project's folder and in English.
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

int main(int argc, char** argv) {
    if (chdir(RUN_IN) != 0) return EXIT_FAILURE;
    setenv("LC_ALL", "C.UTF-8", true);
    setenv("no_proxy", "127.0.0.1", true);  // where the servers of tests are
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
