#include "game/robots/catalogue_records.h"

#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"

std::string CUpgrade::ToString() const {
  const auto text = &CustomPlayerPref::FloatText;
  return fmt::format("A {}, P {}, S{}, m_iCashForInstDelivery{}, m_lDeliveryDuration{}", text(m_objStageAps.Armor()),
                     text(m_objStageAps.Power()), text(m_objStageAps.Speed()), m_iCashForInstDelivery,
                     m_lDeliveryDuration);
}

int CatalogueRecord::GetFullUpgradeCost(int stage) const {
  int cash = 0;
  for (int above = stage + 1; above < kStages; ++above) cash += GetUpgradeStageInfo(above).m_objPrice.Cash();
  return cash;
}

int CRobot::GetModulesQuantity(int stage) const {
  int modules = 0;
  for (int reached = 1; reached <= stage; ++reached) modules += GetUpgradeStageInfo(reached).m_iElementalModulesQty;
  return modules;
}

std::string CPart::Id(std::string_view robotName, eBodyPartType partType) {
  return Globals::ToLower(fmt::format("{}-{}", robotName, NameOf(partType)));
}
std::string CPart::Key(std::string_view robotName, eBodyPartType partType, eLeague league) {
  return Globals::ToLower(fmt::format("{}-{}-{}", robotName, NameOf(partType), NameOf(league)));
}
std::string CRobot::Key(std::string_view robotName, eLeague league) {
  return Globals::ToLower(fmt::format("{}-{}", robotName, NameOf(league)));
}
