#pragma once
#include <string>

#include "engine/core/members.h"

/// Where the game finds its backend, and how it shows that it is this game: content/HalvaneGamesData/backend.json and a
/// secret of the build. The facade hands application id and secret to `FNManager`.
struct BackendSettings {
  std::string applicationId;
  std::string sandboxAddress, productionAddress;        ///< without a "/" at the end
  std::string sandboxLeagueHost, productionLeagueHost;  ///< the servers that list the leagues
  std::string timeHost;                                 ///< tells the time when the backend can't
  std::string tokenHost;                                ///< tells how long the keys of the games services are good
  std::string globalLeaderboard;                        ///< its id
  std::string secret;                                   ///< never to be logged

  static const BackendSettings& Get();
  void Describe(Members& m);
};
