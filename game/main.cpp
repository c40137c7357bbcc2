#include "engine/app/program.h"

int main(int argc, char** argv) {
  return Program{.title = "Robot boxing", .name = "robot-boxing", .firstScene = "IntroVideo"}.Run(argc, argv);
}
