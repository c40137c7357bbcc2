#pragma once
#include <string>
#include <vector>

/// What the phone shows while the game works: pictures in a corner of the screen, in front of all that the game draws.
/// They turn over one that stands still, or follow each other like a film. Pictures are paths below the streaming
/// folder.
struct BusyIndicator {
  struct Turning {
    std::string picture;
    int degrees;  // so far 60 times a second; below 0: the other way round
  };
  std::vector<Turning> turning = {};
  std::string still = {};

  std::vector<std::string> film = {};
  double filmSeconds = 0;

  std::string position = {};  // "RIGHT_TOP", "RIGHT_BOTTOM", "LEFT_TOP", "LEFT_BOTTOM" or "CENTER"
  int padding = 0;            // to the screen's edges
  bool isShown = false;

  bool HasPictures() const { return !still.empty() || !film.empty(); }
};

BusyIndicator& BusySpinner();
BusyIndicator& BusyFilm();
