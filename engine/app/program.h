#pragma once
#include <string>

/// Everything around the frames of the world: options, window, the clock that paces frames, and the end.
struct Program {
  std::string title;
  /// Of the folder in which it keeps its data.
  std::string name;
  /// Where the game begins unless `--scene` says otherwise.
  std::string firstScene;
  /// Prepares a scene that `--scene` names, as the first one would have done.
  void (*startAlone)(const std::string& scene) = [](const std::string&) {};

  /// Has that screen open first, for `--screen`. `menuScene` is the scene that has the screens, unless `--scene` names
  /// another one.
  void (*openScreen)(const std::string& name) = [](const std::string&) {};
  std::string menuScene;

  /// Of the window: a PNG file of the content.
  std::string icon;
  /// See `SetCloseQuestion`.
  bool (*askBeforeClosing)() = [] { return false; };

  /// Runs the program to its end and gives its exit code.
  int Run(int argc, char** argv) const;
  /// The game ends after this frame; all components are told. `isWell` is false when it can't do what its options ask.
  static void Quit(bool isWell = true);
};
