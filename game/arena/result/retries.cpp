#include "game/arena/result/retries.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"
#include "game/state/upper_game.h"

namespace {

constexpr int kUsualMost = 3;

/// Also those that were paid. A decimal text, as other versions of the save have it.
SavedValue<std::string> s_taken(PlayerPrefData::Key_Free_Retry_Used);
int Taken() {
  const std::string text = s_taken;
  return text.empty() ? 0 : std::max(Globals::ConvertToInt(text), 0);
}

eGameModes Mode() { return FightAnalysisData::Instance().m_eFightModePlayed; }

bool IsPractice() {
  return Mode() == eGameModes::FREESPARRING &&
         UpperGame::GetFight().sparringDifficulty == eFreeSparringDifficulty::PRACTICE;
}

EnergyBattery& Battery() {
  UserData& user = UserData::Instance();
  if (Mode() == eGameModes::PVP) return user.m_PvPEnergyCore;
  return user.m_robotBattery;
}

}  // namespace

int Retries::Most() {
  const auto item = PricingPlugin::Instance()->GetItem("MAX_RETRY_ATTEMPTS");
  return item ? item->GetPrice_Int(CurrencyPricingTool::Time) : kUsualMost;
}

int Retries::Used() { return std::min(Taken(), Most()); }

int Retries::RequiredEnergy() { return IsPractice() ? 0 : Battery().BatteryRequiredForFight(Mode()); }

bool Retries::HasEnergy() { return Battery().BatteryLevel() >= RequiredEnergy(); }

void Retries::Pay(bool isAfterLoss) {
  const bool isFree = isAfterLoss && Left() > 0;
  if (isAfterLoss) s_taken = std::to_string(Taken() + 1);
  if (isFree || IsPractice()) return;
  if (HasEnergy()) Battery().ConsumeBatteryLevelByValue(RequiredEnergy(), false);
  UserData& user = UserData::Instance();
  if (user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
}
