#pragma once
#include <string>

/// A picture with which the phone covers the game.
struct BackgroundPicture {
  std::string bytes = {};  // of a PNG or JPEG file
  bool isShown = false;

  static BackgroundPicture& Get();
};
