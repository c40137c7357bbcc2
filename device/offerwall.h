#pragma once
#include <optional>
#include <string>
#include <vector>

#include "device/phone_service.h"

/// The company that shows players what they can do for other companies, and pays them in a currency that it keeps for
/// the game. The game fetches the balance, gives the player as much, and spends it here. In this stand-in three
/// companies have something to do each day. Without a window the player does the first one and leaves.
namespace Offerwall {

struct Connection {
  std::string appKey;
};
/// The answer is whether the company knows the app. Before that it shows nothing.
PhoneService<Connection, bool>& Connections();

// ---- The wall, by placement ----

struct ContentRequest {
  std::string placement;
};
/// The answer says what went wrong; empty: the wall can be shown once.
PhoneService<ContentRequest, std::string>& ContentRequests();
bool IsContentAvailable(const std::string& placement);

struct Showing {
  std::string placement;
};
/// The wall on the screen. Answered when the player has left it.
struct Left {};
PhoneService<Showing, Left>& Showings();

// ---- What the player has earned ----

constexpr const char* kCurrency = "Cash";
struct BalanceRequest {};
/// Nothing: the company doesn't answer.
PhoneService<BalanceRequest, std::optional<int>>& Balances();
struct Spending {
  int amount = 0;
};
/// The answer is whether the company took it off the balance.
PhoneService<Spending, bool>& Spendings();

// ---- What there is to do today ----

struct Offer {
  const char* company;
  const char* task;
  int pay;
};
const std::vector<Offer>& Offers();
bool IsDone(size_t offer);
/// The player has done it; the second time it pays nothing.
void Do(size_t offer);

}  // namespace Offerwall
