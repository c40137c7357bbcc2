// Amounts that the backend keeps for players.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNWallet;

// Unlike a change to the wallet, reading it doesn't need a logged-in player, only the wallet
// switched on, a name and a network.
void QV_AsyncMultiplayer::GetWallet(const std::string& userName, const std::string& tag) {
  const std::string& sentTag = tag.empty() ? userName : tag;
  if (!QV_ServerLayer::Instance().IsWalletEnabled || userName.empty() || !InitialCheck(sentTag)) return;
  GetUser(QV_Login_Type::UserName, userName)->wallet.Refresh(sentTag);
}

// The common way of credit and debit, which differ only in the FNWallet method passed as `change`.
// The checks that cost nothing come first; InitialCheck is last because it counts the request.
void QV_AsyncMultiplayer::ChangeWallet(WalletChange change, const std::string& userName,
                                       const OrderedMap<float>& currencies, const std::string& tag) {
  if (!QV_ServerLayer::Instance().IsWalletEnabled || currencies.IsEmpty() || userName.empty()) return;
  const std::string& sentTag = tag.empty() ? userName : tag;
  if (!isPlayerValid() || !InitialCheck(sentTag)) return;
  (GetUser(QV_Login_Type::UserName, userName)->wallet.*change)(currencies, sentTag);
}

// Without a currency name the map stays empty, and ChangeWallet then drops the call before
// anything is counted or sent. The amount isn't checked: zero goes out like any other.
static OrderedMap<float> OneCurrency(const std::string& currency, float amount) {
  OrderedMap<float> currencies;
  if (!currency.empty()) currencies[currency] = amount;
  return currencies;
}

void QV_AsyncMultiplayer::CreditWallet(const std::string& userName, const OrderedMap<float>& currencies,
                                       const std::string& tag) {
  ChangeWallet(&FNWallet::Credit, userName, currencies, tag);
}
void QV_AsyncMultiplayer::CreditWallet(const std::string& userName, const std::string& currency, float amount,
                                       const std::string& tag) {
  CreditWallet(userName, OneCurrency(currency, amount), tag);
}
void QV_AsyncMultiplayer::DebitWallet(const std::string& userName, const OrderedMap<float>& currencies,
                                      const std::string& tag) {
  ChangeWallet(&FNWallet::Debit, userName, currencies, tag);
}
void QV_AsyncMultiplayer::DebitWallet(const std::string& userName, const std::string& currency, float amount,
                                      const std::string& tag) {
  DebitWallet(userName, OneCurrency(currency, amount), tag);
}

// The player's own record is updated in place and handed out itself, so those who hold it see the
// new amounts. Others, or an answer that comes when nobody is logged in, get a record of their
// own.
std::shared_ptr<QV_Wallet> QV_AsyncMultiplayer::ProcessWallet(const FNWallet& wallet) {
  if (!isPlayerValid() || !IsNamed(wallet.owner, CurrentPlayer->userName)) return MakeFrom<QV_Wallet>(wallet);
  CurrentPlayer->wallet->CopyFrom(wallet);
  return CurrentPlayer->wallet;
}

// Each answer raises OnGetWalletSuccessEvent, so a listener who only wants the balance needs no
// other event. A credit or debit then raises its own through `changed`, which is null after a
// plain refresh.
void QV_AsyncMultiplayer::TakeWallet(const FNWallet& wallet, const std::string& tag,
                                     const Success<One<QV_Wallet>>* changed) {
  const auto record = ProcessWallet(wallet);
  OnSuccess(tag);
  if (isPlayerValid()) OnGetWalletSuccessEvent(record, tag);
  // The login is checked again because the listeners just called may have ended it.
  if (changed && isPlayerValid()) (*changed)(record, tag);
}

void QV_AsyncMultiplayer::OnWalletUpdatedEvent(const FNWallet& wallet, const std::string& tag) {
  Log("OnWalletUpdatedEvent tag " + tag);
  TakeWallet(wallet, tag, nullptr);
}
void QV_AsyncMultiplayer::OnWalletCreditSuccessEvent(const FNWallet& wallet, const std::string& tag) {
  Log("OnWalletCreditSuccessEvent tag " + tag);
  TakeWallet(wallet, tag, &OnCreditWalletSuccessEvent);
}
void QV_AsyncMultiplayer::OnWalletDebitSuccessEvent(const FNWallet& wallet, const std::string& tag) {
  Log("OnWalletDebitSuccessEvent tag " + tag);
  TakeWallet(wallet, tag, &OnDebitWalletSuccessEvent);
}
