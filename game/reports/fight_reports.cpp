#include "game/reports/fight_reports.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/reports/wallet_event.h"
#include "game/reports/wallet_words.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"

using enum eGameModes;

namespace {

constexpr const char* kLastFight = "FightModePlayed";

std::string LastFight(size_t field) {
  const std::vector<std::string> fields = Globals::Split(CustomPlayerPref::GetString(kLastFight), '|');
  return field < fields.size() ? fields[field] : "";
}

std::string NameOfMode(eGameModes mode) {
  switch (mode) {
    case FREESPARRING:
    case TOURNAMENT:
    case LADDER:
    case DAILYBATTLE:
    case SURPRISE_MATCH:
      return "Career";
    case CHALLENGE:
      return "Challenge";
    case TAG_MODE:
      return "Tag Team";
    case LIVE_EVENTS:
      return "Live Event";
    case PVP:
      return "PvP";
    default:
      return {};
  }
}

const FightMode& Mode() { return FightMode::Of(PlayerWalletQVA::FightModePlayed); }

std::string NameOfOpponent(const RobotInfo& robot) {
  return Globals::ToLower((CRobotsInfo::IsLegendRobot(robot.m_strRobotName) ? "legend_" : "") + robot.m_strRobotName);
}

}  // namespace

std::string PlayerWalletQVA::GetGameMode() {
  return IsUpgradeFromGarage ? LastModePlayed() : NameOfMode(FightModePlayed);
}
std::string PlayerWalletQVA::GetSubGameMode() {
  return IsUpgradeFromGarage ? LastSubModePlayed() : Mode().SubGameMode();
}
std::string PlayerWalletQVA::GetFightName() { return IsUpgradeFromGarage ? LastFightPlayed() : Mode().FightName(); }
std::string PlayerWalletQVA::GetMileStoneString() { return Mode().MileStoneString(); }

void PlayerWalletQVA::SetFightModePlayed() {
  std::string fields[] = {GetGameMode(), GetSubGameMode(), GetFightName()};
  for (std::string& field : fields) std::ranges::replace(field, '|', ' ');
  CustomPlayerPref::SetString(kLastFight, fmt::format("{}", fmt::join(fields, "|")), true);
}
std::string PlayerWalletQVA::LastModePlayed() { return LastFight(0); }
std::string PlayerWalletQVA::LastSubModePlayed() { return LastFight(1); }
std::string PlayerWalletQVA::LastFightPlayed() { return LastFight(2); }

std::string PlayerWalletQVA::GetFightDifficulty() {
  const float difficulty = FightAnalysisData::Instance().m_fightDifficulty;
  return difficulty <= 0.4f ? "easy" : difficulty <= 0.6f ? "medium" : "hard";
}

std::string PlayerWalletQVA::NameOfBuff(eTappableBuff buff) {
  return buff == eTappableBuff::INVALID ? "-1" : Globals::ToLower(NameOf(buff));
}

QVAEvent PlayerWalletQVA::FightEndEvent(bool isFightEnd) {
  const bool isWon = FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT;
  const RobotInfo* player = Globals::playerRobot.get();
  const bool hasAbility = player && player->m_eRobotAbility != eRobotAbility::None;
  QVAEvent event = WalletEvent(PlayerWalletEvents::FIGHT_END);
  event.SetParameters(1, {LastModePlayed(), LastSubModePlayed(), LastFightPlayed()})
      .SetParameters(4, {!isFightEnd ? "Quit"
                         : isWon     ? "WON"
                                     : "LOST",
                         GetRobotNameWalletQVA(player), GetStageRating(UserData::Instance().m_objSelectedRobot.get())})
      .SetParameters(7, {"-1", "-1", "-1"})
      .SetParameters(10, {hasAbility ? Globals::ToLower(NameOf(player->m_eRobotAbility)) : "-1", GetFightDifficulty()})
      .SetParameters(19, {"-1", "-1"});
  if (const RobotInfo* opponent = Globals::opponentRobot.get()) {
    event.SetParameters(24, {NameOfOpponent(*opponent), fmt::format("Stage0_{}", opponent->MyAPS().Rank())});
  }
  return event;
}

QVAEvent& PlayerWalletQVA::SetPrize(QVAEvent& event, int coins, int balance) {
  return event.SetParameters(15, {Source, "1", std::to_string(coins), std::to_string(balance)});
}
