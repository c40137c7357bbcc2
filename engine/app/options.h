#pragma once
#include <filesystem>
#include <glm/vec2.hpp>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// What the command line asks of the program, see `Options::Help`. Times count the game's real time.
struct Options {
  struct Tap {
    std::string widget;  // or, if empty,
    glm::vec2 pixel{0};  // of the shot, from its upper left corner
    double time = 0;
  };

  std::string scene;
  std::string layout;
  std::string screen;
  bool offscreen = false;
  glm::ivec2 size{1280, 720};
  std::optional<double> seconds;
  std::optional<double> speed;  // frames of 1/30 s, so many times as fast as the clock; 0: as fast as possible
  std::filesystem::path shot;
  std::vector<Tap> taps;
  std::filesystem::path data;
  std::string link;
  bool offline = false;
  std::optional<uint64_t> seed;
  std::string language;
  std::string chip;
  bool help = false;

  /// Throws BadOption with a message for the player.
  static Options Read(const std::vector<std::string>& arguments);
  static std::string Help();
};

struct BadOption : std::runtime_error {
  using std::runtime_error::runtime_error;
};
