#pragma once
#include "game/online/qv_async_events.h"
#include "game/pvp/league_price.h"

/// The player asks for opponents, and `PvPController` gets them. Price and energy are taken when some have been found:
/// a search that fails costs nothing. Others for a video come a little easier, and more so when he asks again and
/// again. Main thread only.
class OpponentSearch {
 public:
  static OpponentSearch& Instance();

  enum class Kind { First, OthersForMoney, OthersForVideo };
  struct Bill {
    Kind kind = Kind::First;
    LeaguePrice price;
    int energy = 0;
  };
  /// What such a search costs now.
  Bill CostOf(Kind kind) const;

  /// Why it can't begin. For a shortage the screen offers more.
  enum class Obstacle { None, TooFewRobots, TooLittleEnergy, TooLittleMoney, Offline };
  /// Nothing happens while one is open.
  Obstacle Begin(Kind kind);
  bool IsOpen() const { return m_isOpen; }
  /// Nobody waits for it any more. What it finds costs nothing.
  void Drop() { m_isOpen = false; }
  /// A video was watched, and the search that it has paid for failed: the next one of its kind needs no other.
  bool IsVideoLeft() const { return m_isVideoLeft; }

  /// With what it has cost; null when nobody was found.
  Event<const Bill*> OnEnded;

 private:
  OpponentSearch();
  void Take(const QV_AsyncEvents::Many<QV_Async::QV_User>& users);
  void Fail();

  Bill m_bill;
  bool m_isOpen = false;
  bool m_isVideoLeft = false;
  int m_forMoney = 0, m_forVideos = 0;  // others that were found since the first ones
};
