#include "engine/app/program.h"

int main(int argc, char** argv) { return Program{.title = "Robot boxing", .firstScene = "hello"}.Run(argc, argv); }
