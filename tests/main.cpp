// The tests' own start.
#include <gtest/gtest.h>

// The GL driver leaks a little, and SDL unloads it before the leak check, which then cannot tell whose leak it was.
extern "C" int dlclose(void*) { return 0; }

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
