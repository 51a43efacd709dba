// The main function of every test program. Tests run in the project's folder.
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

int main(int argc, char** argv) {
    if (chdir(RUN_IN) != 0) return EXIT_FAILURE;
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
