#include "game/career/tournament.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/career/replaybility_info.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

using namespace PlayerPrefData;

namespace {

constexpr int kLastTier = Globals::TOTAL_TIERS - 1;
constexpr int kVorivTier = 3;  // the first one that ends with him

CareerFight ReadFight(const TableLine& line) {
  CareerFight fight;
  fight.m_strRobotName = line.Text(1);
  fight.m_fFightReward = line.Int(3);
  fight.m_fRewardBox = line.Text(4);
  fight.m_strArenaName = line.Text(5);
  fight.m_aiRipOffLevel = line.SavedEnum<eRipOffLevel>(6);
  fight.m_fTimeLimit = line.Float(7);
  fight.m_objAITappableBuff = line.SavedEnum<eTappableBuff>(8);
  fight.m_OpponentRobot = line.Text(9);
  fight.Read(line, 11, 15);
  return fight;
}

}  // namespace

Tournament& Tournament::Instance() {
  static Tournament instance;
  return UpToDate(instance, &Tournament::Init);
}

void Tournament::Init() {
  ReadFights();
  ReadCareerVariables();
  ReadProgress();
  m_eSelectedTier = m_iPlayerProgressionTier;
  m_iSelectedTournamentFight = m_iPlayerProgressionFightIndex;
}

void Tournament::ReadFights() {
  for (int tier = 0; tier < GetTierCount(); ++tier) {
    std::vector<CareerFight>& fights = m_objTierWiseFightsData[static_cast<size_t>(tier)];
    fights.clear();
    const std::string table = fmt::format("game_modes/story_t{}.txt", tier + 1);
    ReadTable(table, [&](const TableLine& line) {
      fights.emplace_back();  // stays when the line is broken, so that the next fights keep their numbers
      fights.back() = ReadFight(line);
    });
    if (fights.empty()) LogError("{} has no fights: that tier can't be played", table);
  }
}

void Tournament::ReadCareerVariables() {
  constexpr const char* kTable = "game_modes/career_variables.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    auto* row = line.Number() == 2   ? &tournamentRewards[0]
                : line.Number() == 3 ? &tournamentRewards[1]
                : line.Number() == 6 ? &timeAttackRewards
                                     : nullptr;
    for (size_t tier = 0; row && tier < row->size(); ++tier) (*row)[tier] = line.Int(tier);
  });
}

void Tournament::ReadProgress() {
  m_iPlayerProgressionTier = std::clamp(CustomPlayerPref::GetInt(Key_TournamentTier), 0, kLastTier);
  m_eUnlockedTier = std::clamp(CustomPlayerPref::GetInt(Key_TournamentUnlockedTier), 0, kLastTier);
  m_iAllTournamentFightComplete = CustomPlayerPref::GetInt(key_Tournament_Gamefinish);
  m_IsTierClearRewardPopup = CustomPlayerPref::GetInt(key_IsTierRewardScreen) != 0;
  m_iPlayerProgressionFightIndex = std::max(CustomPlayerPref::GetInt(Key_TournamentFightIndex), 0);
  // The table may have become shorter since.
  const int fights = GetTotalFights(m_iPlayerProgressionTier);
  if (fights > 0) m_iPlayerProgressionFightIndex = std::min(m_iPlayerProgressionFightIndex, fights - 1);
}

// ---- Progress ----

void Tournament::WinTournamentFight(int tier, int fight) {
  const Preferences::Hold together(Preferences::Shared());
  const int fights = GetTotalFights(tier);
  ReplaybilityInfo::ModifyRobotRecord(UserData::Instance().PlayerRobotName(), tier, fight);
  const bool isNext = tier == m_iPlayerProgressionTier && fight == m_iPlayerProgressionFightIndex;
  if (!isNext || fights == 0 || IsAllTournamentFightComplete()) return;
  if (fight < fights - 1) {
    m_iPlayerProgressionFightIndex = fight + 1;
    CustomPlayerPref::SetInt(Key_TournamentFightIndex, fight + 1, true);
    return;
  }
  SetIsTierClearRewardPopupDisplay(true);
  Globals::bShowStarterPackPopUp = true;
  if (tier == kLastTier) {
    m_iAllTournamentFightComplete = 1;
    CustomPlayerPref::SetInt(key_Tournament_Gamefinish, 1, true);
  } else {
    EnterTier(tier + 1);
    UpperGame::ExpireStarterPacks(tier);
  }
}

void Tournament::EnterTier(int tier) {
  const Preferences::Hold together(Preferences::Shared());
  m_iPlayerProgressionTier = m_eUnlockedTier = tier;
  m_iPlayerProgressionFightIndex = m_iAllTournamentFightComplete = 0;
  CustomPlayerPref::SetInt(Key_TournamentTier, tier, true);
  CustomPlayerPref::SetInt(Key_TournamentUnlockedTier, tier, true);
  CustomPlayerPref::SetInt(Key_TournamentFightIndex, 0, true);
  CustomPlayerPref::SetInt(key_Tournament_Gamefinish, 0, true);
}

void Tournament::SetIsTierClearRewardPopupDisplay(bool isDue) {
  m_IsTierClearRewardPopup = isDue;
  CustomPlayerPref::SetInt(key_IsTierRewardScreen, isDue, true);
}

bool Tournament::HasPlayerDefeatedIt(int aTierIndex, std::string_view robotname) const {
  for (int fight = 0; fight < GetTotalFights(aTierIndex); ++fight) {
    if (GetRobotName(aTierIndex, fight) != robotname) continue;
    return IsAllTournamentFightComplete() || aTierIndex < m_iPlayerProgressionTier ||
           (aTierIndex == m_iPlayerProgressionTier && fight < m_iPlayerProgressionFightIndex);
  }
  return false;
}

bool Tournament::HasPlayerDefeatedIt(int aTierIndex, int aFightIndex) const {
  return aTierIndex < m_iPlayerProgressionTier ||
         (aTierIndex == m_iPlayerProgressionTier && aFightIndex <= m_iPlayerProgressionFightIndex);
}

// ---- The chosen fight ----

bool Tournament::IsItVorivFight() const {
  return m_eSelectedTier >= kVorivTier && m_iSelectedTournamentFight == GetTotalFights(m_eSelectedTier) - 1;
}
bool Tournament::IsItLastBossFight() const { return m_eSelectedTier == kLastTier && IsItVorivFight(); }

std::shared_ptr<RobotInfo> Tournament::GetOpponentRobot() const {
  return GetTournamentFightInfo().MakeOpponent(m_eSelectedTier);
}

std::string Tournament::GetCriticalDamageFileName() const {
  return fmt::format("critical_damage/critical_damage_{}F{}.txt", m_eSelectedTier, m_iSelectedTournamentFight);
}

// ---- The fights ----

int Tournament::GetTotalFights(int aT) const {
  return aT < 0 || aT > kLastTier ? 0 : static_cast<int>(m_objTierWiseFightsData[static_cast<size_t>(aT)].size());
}

const CareerFight& Tournament::GetTournamentFightInfo(int TierIndex, int FightIndex) const {
  static const CareerFight none;
  const int tier = TierIndex == -1 ? m_eSelectedTier : TierIndex, fights = GetTotalFights(tier);
  if (fights == 0) return none;
  const int fight = std::clamp(FightIndex == -1 ? m_iSelectedTournamentFight : FightIndex, 0, fights - 1);
  return m_objTierWiseFightsData[static_cast<size_t>(tier)][static_cast<size_t>(fight)];
}

const std::string& Tournament::GetVictoryArenaByTier(int aT) const {
  const int tier = aT == -1 ? m_eSelectedTier : aT;
  return GetTournamentFightInfo(tier, std::max(GetTotalFights(tier) - 1, 0)).m_strArenaName;
}

std::vector<std::string> Tournament::VictoryArenas() const {
  std::vector<std::string> arenas;
  for (int tier = 0; tier < GetTierCount(); ++tier) arenas.push_back(GetVictoryArenaByTier(tier));
  return arenas;
}
