#include "game/arena/fight_modifiers.h"

#include "engine/core/random.h"
#include "game/arena/fight_mode.h"
#include "game/fight/animation_controller.h"
#include "game/fight/new_ai_controller.h"
#include "game/robots/abilities/custom_robot_ability_values.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

eGameModes Mode() { return FightAnalysisData::Instance().m_eFightModePlayed; }

/// Not against other players, and new players meet them later.
bool AreThereBoosts() {
  using namespace Globals::TutorialScreenInfo;
  if (Mode() == eGameModes::PVP) return false;
  return !TutorialModeActive || eTutorialNotification(TutorialNotification) > eTutorialNotification::TN_5;
}

float Draw(const FightModifiers::Relief::Range& range) { return Random::Range(range.least, range.most); }

/// "0.8-0.9"
FightModifiers::Relief::Range ReadRange(const TableLine& line, size_t column) {
  const TableLine range(line.Text(column), line.Number(), '-');
  return {range.Float(0), range.Float(1)};
}

}  // namespace

void FightModifiers::InitCustomRobotAbilities(AnimationController& player, AnimationController& opponent) {
  const auto* robot = dynamic_cast<const PlayerRobotInfo*>(Globals::playerRobot.get());
  if (!robot || Mode() == eGameModes::CHALLENGE) return;
  const eLeague league = robot->IsAbilityActive();
  if (league == eLeague::NONE) return;
  const auto of = [league](const auto& values) { return values.at(static_cast<size_t>(league)); };
  const CustomRobotAbilityValues& values = CustomRobotAbilityValues::Instance();
  switch (robot->m_eRobotAbility) {
    case eRobotAbility::Custom_Increased_HP:
      player.CHIncreasedHealth = of(values.m_IncreasedHP);
      break;
    case eRobotAbility::Custom_Increased_Damage:
      opponent.CHDamageFactor = of(values.m_IncreasedDamage);
      break;
    case eRobotAbility::Custom_Increased_SP_Damage:
      opponent.CHSPDamageFactor = of(values.m_IncreasedSPDamage);
      break;
    default:
      break;
  }
}

void FightModifiers::InitChFightModifiers(AnimationController& player, AnimationController& opponent) {
  const FightChanges changes = FightMode::Current().Changes();
  player.CH_Easy_DamageFactor = changes.easeOfPlayer;
  opponent.CH_Easy_DamageFactor = changes.easeOfOpponent;
  for (const auto& [modifier, value] : changes.modifiers) {
    switch (modifier) {
      case Ch_FtMod_Const::FM_PL_HP_REDU:
        player.CHHealthRegenFactor = -value;
        break;
      case Ch_FtMod_Const::FM_OPPO_HP_HEAL:
        opponent.CHHealthRegenFactor = value;
        break;
      case Ch_FtMod_Const::FM_PL_DMG_DCR:
        opponent.CHDamageFactor = value;
        break;
      case Ch_FtMod_Const::FM_OPPO_DMG_INCR:
        player.CHDamageFactor = value;
        break;
      case Ch_FtMod_Const::FM_PL_SP_REGEN_DCR:
        player.CHBGFactor = value;
        break;
      case Ch_FtMod_Const::FM_OPPO_SP_REGEN_INCR:
        opponent.CHBGFactor = value;
        break;
      case Ch_FtMod_Const::FM_ALL_SP_DM_DCR:
      case Ch_FtMod_Const::FM_ALL_SP_DM_ICR:
        player.CHSPDamageFactor = opponent.CHSPDamageFactor = value;
        break;
      case Ch_FtMod_Const::FM_DEFEAT_OPPO_IN_TIME:  // the challenge's own rules
      case Ch_FtMod_Const::FM_PL_SP_DIS:
        break;
    }
  }
}

std::optional<FightModifiers::Relief> FightModifiers::FindRelief(const std::string& name, std::string_view table,
                                                                 int rank, int losses) {
  constexpr size_t kGroup = 4;  // fields for each number of losses, behind the ranks
  std::optional<Relief> found;
  ReadTable(name, table, [&](const TableLine& line) {
    const TableLine ranks(line.Text(0), line.Number(), '-');
    if (found || rank < ranks.Int(0) || rank > ranks.Int(1)) return;
    if (line.Count() <= kGroup) throw std::runtime_error("it needs four fields behind the ranks");
    const size_t groups = (line.Count() - 1) / kGroup;
    const size_t first = 1 + kGroup * (std::min(static_cast<size_t>(losses), groups) - 1);
    Relief relief{ReadRange(line, first), ReadRange(line, first + 1), std::nullopt, line.Float(first + 3)};
    if (const auto behavior = NamesOf(eRobotBehavior{}).ValueIgnoringCase(line.Text(first + 2))) {
      relief.behavior = static_cast<eRobotBehavior>(*behavior);
    }
    found = relief;
  });
  return found;
}

void FightModifiers::InitDDA(AnimationController& player, AnimationController& opponent) {
  const std::string saved = CustomPlayerPref::GetString(PlayerPrefData::Key_Consecutive_loss_in_TOU);
  const int losses = saved.empty() ? 0 : Globals::ConvertToInt(saved);
  if (Mode() != eGameModes::TOURNAMENT || losses < 1 || !Globals::playerRobot) return;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const std::string name = fmt::format("dda/T{}_F{}.txt", fight.m_FightTier, fight.m_iTournamentFightNo - 1);
  const std::string table = Utility::GetFileData(name).value_or("");
  const std::optional<Relief> relief = FindRelief(name, table, Globals::playerRobot->MyAPS().Rank(), losses);
  if (!relief) return;
  player.CHDamageFactor = Draw(relief->playerDamage);
  opponent.CHDamageFactor = Draw(relief->opponentDamage);
  opponent.AnimFactor = relief->animationSpeed;
  if (relief->behavior && opponent.m_objAIComponent) opponent.m_objAIComponent->m_eRobotBehavior = *relief->behavior;
}

void FightModifiers::AdmonetizationIncreaseDamageFactor(AnimationController& opponent) {
  opponent.CHDamageFactor += std::max(0.0f, std::exchange(m_fDamageFactor, 0.0f));
}

eTappableBuff FightModifiers::PlayerBoost() {
  return AreThereBoosts() ? UserData::Instance().CurrentTappableBuff() : eTappableBuff::INVALID;
}

eTappableBuff FightModifiers::OpponentBoost() {
  return AreThereBoosts() ? FightMode::Current().OpponentBoost() : eTappableBuff::INVALID;
}
