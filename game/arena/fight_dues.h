#pragma once
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/state/game_enums.h"

/// What a mode still owes the player for his last fight: progress, experience, a prize. It lies in the save from the
/// moment when the fight has its winner, and each thing is taken out of it when it is paid. So the result screen can
/// pay step by step and be shown again, and if the game ends on the way, the menu's next start pays the rest. Each mode
/// has one, as a member of a class that lives as long as the program. Main thread only.
class FightDues {
 public:
  /// The fight, as the payments need it; the record may not know it any more when they come.
  struct Fight {
    eGameModes mode = eGameModes::NONE;
    int tier = 0;
    int number = 0;
    bool isWon = false;
    std::string id;  ///< whatever else names it, without a comma
  };
  /// A name and how much: 1 for what is only done or not.
  using Due = std::pair<std::string, int>;

  /// `saveKey` is the mode's own. `payRest` pays all that is left, in the mode's order and without a screen.
  FightDues(std::string saveKey, std::function<void()> payRest);
  FightDues(const FightDues&) = delete;
  FightDues& operator=(const FightDues&) = delete;

  /// A fight is over. What the one before still owes is paid first. A due of 0 is none. With `isOver` false it has its
  /// winner, but its last moves are still to come: then only the next start of the game pays, if it is killed before
  /// the final dues replace these.
  void Owe(const Fight& fight, std::initializer_list<Due> dues, bool isOver = true);
  /// The player fights it once more: takes back what it owed before its end.
  static void TakeBack();

  const Fight& Of() const { return m_fight; }
  /// 0 when it is paid.
  int Amount(std::string_view name);
  /// Takes it out of the save and pays it, together. Answers whether there was anything to pay.
  bool Pay(std::string_view name, const std::function<void(int amount)>& pay);

 private:
  void Load();
  void Save() const;
  void PayInterrupted();

  std::string m_saveKey;
  std::function<void()> m_payRest;
  Fight m_fight;
  std::vector<Due> m_dues;
  int m_readSave = 0;            // its number
  bool m_isInterrupted = false;  // the fight is of an earlier run of the game
};
