#include "game/state/globals_analytics.h"

#include "game/plugins/plugins_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

void Globals::SendQVA(const std::string& sEventName, const std::string& sSubEventName, const QVAParameters& sParams,
                      const std::string& sCurrName, const std::string& sCurrValue, const std::string& sAccBal) {
  std::string subEvent = sSubEventName;
  for (const std::string& parameter : sParams) subEvent += ";" + parameter;
  UpperGame::SendEvent(sEventName, subEvent, sCurrName, sCurrValue, sAccBal);
}

void Globals::SendBuffQVA(const std::string& sFightData) {
  if (listUsedBuffs.empty()) return;
  QVAParameters parameters;
  for (size_t i = 0; i < std::min<size_t>(listUsedBuffs.size(), 3); ++i) parameters[i] = NameOf(listUsedBuffs[i]);
  parameters[3] = sFightData;
  SendQVA("Boost", "Boost_Used", parameters);
  listUsedBuffs.clear();
}

std::string Globals::GetFightDetailsForQVA() { return GetFightDetailsForQVA(UpperGame::GetFight()); }

std::string Globals::GetFightDetailsForQVA(const UpperGame::Fight& fight) {
  const std::string tier = fmt::format("R{}", fight.tier + 1);
  if (fight.mode == eGameModes::TOURNAMENT) return fmt::format("{}_Fight_{}", tier, fight.tournamentFightNo);
  if (fight.mode == eGameModes::LADDER) return fmt::format("{}_Fight_{}", tier, fight.ladderFightNo);
  switch (fight.sparringDifficulty) {
    case eFreeSparringDifficulty::EASY:
      return tier + "_Rookie";
    case eFreeSparringDifficulty::MEDIUM:
      return tier + "_Amateur";
    case eFreeSparringDifficulty::HARD:
      return tier + "_Pro";
    case eFreeSparringDifficulty::PRACTICE:
      return tier + "_Practice";
  }
  return {};
}

bool Globals::IsDisableAppsFlyer() {
  return Equals(PluginsManager::GetVariableValue("DISABLE_APPSFLYER_SDK").value_or(""), "true");
}
