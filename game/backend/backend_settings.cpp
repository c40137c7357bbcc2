/*
 * Reads the backend's settings from the content at the first Get and keeps them for the rest of
 * the run; if they can't be read, the error is logged and default values serve instead.
 */
#include "game/backend/backend_settings.h"

#include "engine/content/text_file.h"
#include "engine/core/log.h"
#include "game/utils/qv_json_helper.h"
#include "generated/shared_key.h"

static BackendSettings Read() {
  const std::string json = LoadText("HalvaneGamesData/backend").value_or("");
  auto settings = QVJsonHelper::Deserialize<BackendSettings>(json);
  if (!settings) {
    LogError("HalvaneGamesData/backend.json does not tell where the backend is: the game stays without it");
    settings.emplace();
  }
  // Comes from the generated header and isn't among the members that Describe lists. Set after the
  // fallback, so default settings have it too.
  settings->secret = BackendSecret;
  return *settings;
}

const BackendSettings& BackendSettings::Get() {
  static const BackendSettings settings = Read();
  return settings;
}

void BackendSettings::Describe(Members& m) {
  m("applicationId", applicationId)("sandboxAddress", sandboxAddress)("productionAddress", productionAddress);
  m("sandboxLeagueHost", sandboxLeagueHost)("productionLeagueHost", productionLeagueHost);
  m("timeHost", timeHost)("tokenHost", tokenHost)("globalLeaderboard", globalLeaderboard);
}
