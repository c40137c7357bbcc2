#pragma once
#include <string>
#include <vector>

#include "game/state/purse/reward_box.h"

NAMED_ENUM(eNewsAction, NONE, URL, REWARDS, NAVIGATION)

/// What a tap on an item of the news does. The news service writes it in one of these forms, in any letter case:
///
///     EPIC|URL,ADDR|https://example.org       opens a page
///     EPIC|RW,TY|SILVER-100,TY|B_DD-2         gives rewards; news_action.cpp lists their kinds
///     EPIC|NAV,SCR|CAREER                     goes to a place in the game, see news_places.cpp
struct NewsAction {
  /// A reward, and how analytics hear of it.
  struct Reward {
    RewardItem item;
    std::string event;         ///< "Reward;silver"
    std::string currencyName;  ///< of money
  };

  eNewsAction kind = eNewsAction::NONE;
  std::string target;  ///< the address, or the place in large letters
  std::vector<Reward> rewards;

  /// NONE for what is of no such form. Rewards that can't be read are left out.
  static NewsAction Read(const std::string& text);
};
