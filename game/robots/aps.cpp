#include "game/robots/aps.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/save/custom_player_pref.h"

void RankWeights::UpdateMultiplierValues() {
  if (!PricingPlugin::Instance()->IsInitialized()) return;
  const auto take = [](const char* itemName, int& weight) {
    const std::shared_ptr<PricingItem> item = PricingPlugin::Instance()->GetItem(itemName);
    if (item && item->quantity > 0) weight = item->quantity;
  };
  take("ARMOR_FACTOR", armorFact);
  take("POWER_FACTOR", powerFact);
  take("CRITICAL_FACTOR", criticalFact);
}

RankWeights RankWeights::Current() {
  RankWeights weights;
  weights.UpdateMultiplierValues();
  return weights;
}

int APS::Rank() const {
  const float sum = armor / static_cast<float>(m_weights.armorFact) + power / static_cast<float>(m_weights.powerFact) +
                    speed * static_cast<float>(m_weights.criticalFact);
  return static_cast<int>(std::lrint(sum));  // a half goes to the even number
}

std::string APS::ToString() const {
  return CustomPlayerPref::FloatText(armor) + ", " + CustomPlayerPref::FloatText(power) + ", " +
         CustomPlayerPref::FloatText(speed);
}
