#include "game/state/purse/boost_system.h"

#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_enum.h"

namespace {

std::string KeyOf(int index) { return PlayerPrefData::Key_PLAYER_BOOST + std::to_string(index); }

}  // namespace

void BoostSystem::LoadBoostsFromPref() {
  for (int i = 0; i < MAX_BOOST_COUNT; ++i) GetPlayerBoost(i);
}
void BoostSystem::SavePlayerBoostsToPref() const {
  for (int i = 0; i < MAX_BOOST_COUNT; ++i) {
    CustomPlayerPref::SetInt(KeyOf(i), static_cast<int>(m_PlayerBoosts[static_cast<size_t>(i)]), true);
  }
}

eTappableBuff BoostSystem::GetPlayerBoost(int index) {
  eTappableBuff& boost = m_PlayerBoosts.at(static_cast<size_t>(index));
  if (CustomPlayerPref::WasSet(KeyOf(index))) {
    boost = SavedEnum(CustomPlayerPref::GetInt(KeyOf(index)), eTappableBuff::INVALID);
  } else {
    SavePlayerBoost(index, eTappableBuff::INVALID);
  }
  return boost;
}
void BoostSystem::SavePlayerBoost(int index, eTappableBuff buff) {
  m_PlayerBoosts.at(static_cast<size_t>(index)) = buff;
  CustomPlayerPref::SetInt(KeyOf(index), static_cast<int>(buff), true);
}

void BoostSystem::RemovePlayerBoost(eTappableBuff buff) {
  std::replace(m_PlayerBoosts.begin(), m_PlayerBoosts.end(), buff, eTappableBuff::INVALID);
}
int BoostSystem::GetPlayerBoostIndex(eTappableBuff buff) const {
  const auto found = std::find(m_PlayerBoosts.begin(), m_PlayerBoosts.end(), buff);
  return found == m_PlayerBoosts.end() ? -1 : static_cast<int>(found - m_PlayerBoosts.begin());
}

int BoostSystem::Count(const Slots& slots) {
  return static_cast<int>(slots.size()) -
         static_cast<int>(std::count(slots.begin(), slots.end(), eTappableBuff::INVALID));
}
