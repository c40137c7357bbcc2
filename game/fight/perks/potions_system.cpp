#include "game/fight/perks/potions_system.h"

#include "game/state/globals_player.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

using namespace PlayerPrefData;

namespace {

constexpr const char* kTable = "potions_data/potions_data.txt";

}  // namespace

PotionsSystem& PotionsSystem::Instance() {
  static PotionsSystem instance;
  return UpToDate(instance, &PotionsSystem::ReadSave);
}

PotionsSystem::PotionsSystem() {
  ReadTable(kTable, [this](const TableLine& line) {
    m_dictPotiosData[line.Enum<ePotion>(0)] = {line.IntOrZero(1), line.IntOrZero(2), line.IntOrZero(3)};
  });
  ReadSave();
}

void PotionsSystem::ReadSave() {
  m_ePotionTimer = 0;
  LoadPlayerPotion();
}

void PotionsSystem::LoadPlayerPotion() {
  const std::string end = CustomPlayerPref::GetString(Key_PlayerActivePotionTimer);
  if (!end.empty()) m_ePotionTimer = std::strtoll(end.c_str(), nullptr, 10);
  if (TicksLeft() < 1) return Forget();
  const auto saved = EnumOf<ePotion>(CustomPlayerPref::GetString(Key_PlayerActivePotion));
  m_ePlayerPotion = saved.value_or(ePotion::NONE);
}

void PotionsSystem::SavePlayerPotion(ePotion ePType, int64_t ticks) {
  CustomPlayerPref::SetString(Key_PlayerActivePotion, NameOf(ePType), true);
  CustomPlayerPref::SetString(Key_PlayerActivePotionTimer, std::to_string(ticks), true);
}

int64_t PotionsSystem::TicksLeft() const { return m_ePotionTimer - Globals::GetDateTime().Ticks(); }

void PotionsSystem::Forget() {
  const bool wasThere = std::exchange(m_ePotionTimer, 0) != 0 || m_ePlayerPotion != ePotion::NONE;
  m_ePlayerPotion = ePotion::NONE;
  if (wasThere) SavePlayerPotion(ePotion::NONE, 0);
}

std::string PotionsSystem::GetRemainingPotionTimer() {
  const TimeSpan left{TicksLeft()};
  if (left.ticks >= 1) return fmt::format("{:02}M : {:02}S", left.Minutes(), left.Seconds());
  Forget();
  return "";
}

float PotionsSystem::PercentFor(ePotion effect, ePotion drunk) const {
  const auto potion = m_dictPotiosData.find(drunk);
  const bool works = drunk == effect || drunk == ePotion::POTION_SUPER;
  return works && potion != m_dictPotiosData.end() ? static_cast<float>(potion->second.m_iPotionParam) : 0;
}
