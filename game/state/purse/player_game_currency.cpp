#include "game/state/purse/player_game_currency.h"

#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"

namespace {

using namespace PlayerPrefData;

struct Element {
  const char* key;
  const int& ofNewPlayer;
};
const Element kElements[] = {{Key_USER_ELEMENTAL_FIRE, Globals::gUSER_ELEMENTAL_FIRE},
                             {Key_USER_ELEMENTAL_DARKMATTER, Globals::gUSER_ELEMENTAL_DARKMATTER},
                             {Key_USER_ELEMENTAL_ELECTRIC, Globals::gUSER_ELEMENTAL_ELECTRIC},
                             {Key_USER_ELEMENTAL_ICE, Globals::gUSER_ELEMENTAL_ICE}};

bool IsReal(eElement element) { return element > eElement::NONE && element < eElement::MAX; }

int Load(const char* key, int ofNewPlayer) {
  return CustomPlayerPref::HasKey(key) ? CustomPlayerPref::GetInt(key) : ofNewPlayer;
}
void Save(const std::string& key, int amount) { CustomPlayerPref::SetInt(key, amount, true); }

// How analytics call the currencies.
constexpr const char* kCoins = "1";
constexpr const char* kCash = "3";

void Report(const char* direction, const char* currency, int amount, int balance) {
  Globals::QVAParameters parameters;
  parameters.back() = direction;
  Globals::SendQVA("Wallet_Update", "", parameters, currency, std::to_string(amount), std::to_string(balance));
}

std::string CoresKey(std::string_view robotName) { return Globals::ToLower(robotName) + Key_RobotCoresSuffix; }

}  // namespace

PlayerGameCurrency::PlayerGameCurrency()
    : m_iCoinsSpent(Load(Key_USER_COIN_SPENT, 0)), m_iCashSpent(Load(Key_USER_CASH_SPENT, 0)) {
  m_iCoins = Load(Key_USER_COIN, Globals::gUSER_COIN);
  m_iCash = Load(Key_USER_CASH, Globals::gUSER_CASH);
  m_iSteel = Load(Key_USER_STEEL, Globals::gUSER_STEEL);
  for (size_t i = 0; i < m_modules.size(); ++i) m_modules[i] = Load(kElements[i].key, kElements[i].ofNewPlayer);
}

// ---- Coins and cash. Listeners of the events may spend again: what is reported is the balance before that ----

void PlayerGameCurrency::AddCoins(int coins) {
  GameCurrency::AddCoins(coins);
  Save(Key_USER_COIN, m_iCoins);
  UpperGame::SetGrindCurrencyEarnedCoin(coins);
  Report("Source", kCoins, coins, m_iCoins);
}
void PlayerGameCurrency::AddCash(int cash) {
  GameCurrency::AddCash(cash);
  Save(Key_USER_CASH, m_iCash);
  UpperGame::SetGrindCurrencyEarnedCash(cash);
  Report("Source", kCash, cash, m_iCash);
}

void PlayerGameCurrency::SubtractCoins(int coins) {
  GameCurrency::SubtractCoins(coins);
  const int balance = m_iCoins;
  Save(Key_USER_COIN, balance);
  m_iCoinsSpent = AddLimited(m_iCoinsSpent, coins);
  Save(Key_USER_COIN_SPENT, m_iCoinsSpent);
  OnPaid();
  OnCoinSpent(coins);
  Report("Sink", kCoins, coins, balance);
}
void PlayerGameCurrency::SubtractCash(int cash) {
  GameCurrency::SubtractCash(cash);
  const int balance = m_iCash;
  Save(Key_USER_CASH, balance);
  m_iCashSpent = AddLimited(m_iCashSpent, cash);
  Save(Key_USER_CASH_SPENT, m_iCashSpent);
  OnPaid();
  OnCashSpent(cash);
  Report("Sink", kCash, cash, balance);
}

void PlayerGameCurrency::SetCoins(int coins) {
  m_iCoins = coins;
  Save(Key_USER_COIN, coins);
}
void PlayerGameCurrency::SetCash(int cash) {
  m_iCash = cash;
  Save(Key_USER_CASH, cash);
}

// ---- What robots and parts are made of ----

int PlayerGameCurrency::GetElementalCurrency(eElement element) const {
  return IsReal(element) ? m_modules[static_cast<size_t>(element)] : 0;
}
void PlayerGameCurrency::SetElementalCurrency(eElement element, int quantity) {
  if (!IsReal(element)) return;
  const auto index = static_cast<size_t>(element);
  m_modules[index] = quantity;
  Save(kElements[index].key, quantity);
}
void PlayerGameCurrency::AddElementalCurrency(eElement element, int quantity) {
  SetElementalCurrency(element, AddLimited(GetElementalCurrency(element), quantity));
}
void PlayerGameCurrency::SubtractElementalCurrency(eElement element, int quantity) {
  SetElementalCurrency(element, AddLimited(GetElementalCurrency(element), -int64_t{quantity}));
  OnPaid();
}

void PlayerGameCurrency::SetSteel(int steel) {
  m_iSteel = steel;
  Save(Key_USER_STEEL, steel);
}

void PlayerGameCurrency::SubtractSteel(int steel) {
  SetSteel(AddLimited(m_iSteel, -int64_t{steel}));
  OnPaid();
}

int PlayerGameCurrency::GetRobotCores(std::string_view robotName) const {
  return CustomPlayerPref::GetInt(CoresKey(robotName));
}
void PlayerGameCurrency::SetRobotCores(std::string_view robotName, int cores) { Save(CoresKey(robotName), cores); }
void PlayerGameCurrency::AddRobotCores(std::string_view robotName, int cores) {
  SetRobotCores(robotName, AddLimited(GetRobotCores(robotName), cores));
}
void PlayerGameCurrency::SubtractRobotCores(std::string_view robotName, int cores) {
  SetRobotCores(robotName, AddLimited(GetRobotCores(robotName), -int64_t{cores}));
  OnPaid();
}
