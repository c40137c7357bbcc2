#include "game/arena/result/retries.h"

#include "game/arena/fight_mode.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

namespace {

constexpr int kUsualMost = 3;

/// Also those that were paid. A decimal text, as other versions of the save have it.
SavedValue<std::string> s_taken(PlayerPrefData::Key_Free_Retry_Used);
int Taken() {
  const std::string text = s_taken;
  return text.empty() ? 0 : std::max(Globals::ConvertToInt(text), 0);
}

}  // namespace

int Retries::Most() {
  const auto item = PricingPlugin::Instance()->GetItem("MAX_RETRY_ATTEMPTS");
  return item ? item->GetPrice_Int(CurrencyPricingTool::Time) : kUsualMost;
}

int Retries::Used() { return std::min(Taken(), Most()); }

bool Retries::HasEnergy() {
  const FightMode& mode = FightMode::Current();
  mode.Battery().UpdateBatteryLevel();
  return mode.HasEnergy();
}

void Retries::Pay(bool isAfterLoss) {
  const FightMode& mode = FightMode::Current();
  if (mode.RequiredEnergy() == 0) return;  // a free one would be wasted on it
  const bool isFree = isAfterLoss && Left() > 0;
  if (isAfterLoss) s_taken = std::to_string(Taken() + 1);
  if (isFree) return;
  mode.SpendEnergy(false);
  UserData& user = UserData::Instance();
  if (user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
}
