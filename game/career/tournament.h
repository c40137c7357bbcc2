#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/career/career_fight.h"

namespace Globals {
inline constexpr int TOTAL_TIERS = 5;
/// The player has come to a new tier: the starter packs for it are still to be shown.
inline bool bShowStarterPackPopUp = false;
}  // namespace Globals

/// The story line of the career: five tiers of fights against named robots, the last of each its boss. It knows all
/// fights, how far the player has come, and which fight he has chosen on the map. Tiers and fights count from 0. Much
/// of the game opens and closes by the player's progress. Main thread only.
class Tournament {
 public:
  static Tournament& Instance();
  /// Reads tables and progress, again by itself when another save has come. The next fight is then the chosen one.
  void Init();

  // ---- Progress. It moves when the player wins the fight that it points to ----

  int CurrentProgressedTier() const { return m_iPlayerProgressionTier; }
  int PlayerProgressionFightIndex() const { return m_iPlayerProgressionFightIndex; }
  int UnLockedTier() const { return m_eUnlockedTier; }
  /// All fights of all tiers are won. The progress then stays at the last one.
  bool IsAllTournamentFightComplete() const { return m_iAllTournamentFightComplete > 0; }
  /// The player won that fight.
  void WinTournamentFight(int tier, int fight);
  /// Opens a tier and puts the progress at its first fight.
  void EnterTier(int tier);

  /// A cleared tier is still to be announced.
  bool IsTierClearRewardPopupDisplay() const { return m_IsTierClearRewardPopup; }
  void SetIsTierClearRewardPopupDisplay(bool isDue);

  bool HasPlayerDefeatedIt(int aTierIndex, std::string_view robotname) const;
  /// Also true for the fight that he has come to.
  bool HasPlayerDefeatedIt(int aTierIndex, int aFightIndex) const;

  // ---- The fight chosen on the map; not saved ----

  int m_eSelectedTier = 0;
  int m_iSelectedTournamentFight = 0;
  /// The one that is next.
  int GetFightIndexAsPerPriority() const { return m_iPlayerProgressionFightIndex; }
  /// It ends one of the two highest tiers, against a robot in the player's own shape.
  bool IsItVorivFight() const;
  /// It ends the career.
  bool IsItLastBossFight() const;
  /// A new one at each call.
  std::shared_ptr<RobotInfo> GetOpponentRobot() const;

  // ---- The fights. -1 means the chosen one; beyond a table's end stands its last fight ----

  static int GetTierCount() { return Globals::TOTAL_TIERS; }
  int GetTotalFights(int aT) const;
  const CareerFight& GetTournamentFightInfo(int TierIndex = -1, int FightIndex = -1) const;
  const std::string& GetRobotName(int aT, int aFIndex) const {
    return GetTournamentFightInfo(aT, aFIndex).m_strRobotName;
  }
  int GetCurrentFightRewards(int tier = -1, int fight = -1) const {
    return GetTournamentFightInfo(tier, fight).m_fFightReward;
  }
  const std::string& GetCurrentFightArenaName(int tier = -1, int fight = -1) const {
    return GetTournamentFightInfo(tier, fight).m_strArenaName;
  }
  eRipOffLevel GetCurrentFightAIRipOffLevel(int tier = -1, int fight = -1) const {
    return GetTournamentFightInfo(tier, fight).m_aiRipOffLevel;
  }
  eTappableBuff GetCurrentFightAITappableBuff(int tier = -1, int fight = -1) const {
    return GetTournamentFightInfo(tier, fight).m_objAITappableBuff;
  }
  /// Where the table of critical hits for the chosen fight stands.
  std::string GetCriticalDamageFileName() const;

  /// Where a tier's boss fights. These arenas have a scene for the victory.
  const std::string& GetVictoryArenaByTier(int aT) const;
  std::vector<std::string> VictoryArenas() const;

  // What the menu shows as the rewards of each tier.
  std::array<std::array<int, Globals::TOTAL_TIERS>, 2> tournamentRewards{};  ///< cash, then coins
  std::array<int, Globals::TOTAL_TIERS> timeAttackRewards{};                 ///< coins

 private:
  Tournament() { Init(); }
  void ReadFights();
  void ReadCareerVariables();
  void ReadProgress();

  std::array<std::vector<CareerFight>, Globals::TOTAL_TIERS> m_objTierWiseFightsData;
  int m_iPlayerProgressionTier = 0;
  int m_iPlayerProgressionFightIndex = 0;
  int m_eUnlockedTier = 0;
  int m_iAllTournamentFightComplete = 0;
  bool m_IsTierClearRewardPopup = false;
};
