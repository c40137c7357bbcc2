#include "game/state/user_data.h"

#include "game/state/custom_player_pref.h"
#include "game/state/save_keys.h"

namespace {

const char* KeyOf(eElement element) {
  switch (element) {
    case eElement::FIRE:
      return PlayerPrefData::Key_USER_ELEMENTAL_FIRE;
    case eElement::DARKMATTER:
      return PlayerPrefData::Key_USER_ELEMENTAL_DARKMATTER;
    case eElement::ELECTRIC:
      return PlayerPrefData::Key_USER_ELEMENTAL_ELECTRIC;
    case eElement::ICE:
      return PlayerPrefData::Key_USER_ELEMENTAL_ICE;
    default:
      return nullptr;
  }
}

}  // namespace

UserData& UserData::Instance() {
  static UserData instance;
  return instance;
}

UserData::PlayerGameCurrency::PlayerGameCurrency()
    : GameCurrency(CustomPlayerPref::GetInt(PlayerPrefData::Key_USER_COIN),
                   CustomPlayerPref::GetInt(PlayerPrefData::Key_USER_CASH), 0) {}

void UserData::PlayerGameCurrency::AddCoins(int coins) {
  m_iCoins += coins;
  CustomPlayerPref::SetInt(PlayerPrefData::Key_USER_COIN, m_iCoins, true);
}

void UserData::PlayerGameCurrency::AddElementalCurrency(eElement element, int quantity) {
  if (const char* key = KeyOf(element)) CustomPlayerPref::SetInt(key, CustomPlayerPref::GetInt(key) + quantity, true);
}
int UserData::PlayerGameCurrency::GetElementalCurrency(eElement element) const {
  const char* key = KeyOf(element);
  return key ? CustomPlayerPref::GetInt(key) : 0;
}
