#include "game/garage/upgrade/upgrade_events.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/reports/fight_reports.h"
#include "game/reports/payment.h"
#include "game/reports/wallet_words.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/screen_return.h"

namespace {

using UpgradeEvents::Source;

constexpr const char* kTutorial = "FTUE_Upgrade";

void Send(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

/// "Custom_2" for the built robot in slot 2, "Legend_vantor" for a stock robot.
std::string RobotId(const PlayerRobotInfo& robot) {
  return robot.m_bIsCustomRobot ? fmt::format("Custom_{}", robot.CustomRobotData->m_custom_robot_slot)
                                : "Legend_" + robot.m_strRobotName;
}

/// The screen from which the player came, maybe in another scene.
std::string CameFrom() {
  const std::string previous = ScreenCalls::Menu().PreviousScreenName();
  const auto back = Globals::GetScreenBackInfo();
  return Globals::Equals(previous, "none") && back ? back->m_PreviousScreen : previous;
}

std::string Details(const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way, Source source) {
  using enum eUpgradeWay;
  const std::string part = NameOf(item.Part()), league = NameOf(item.League());
  const int upgrades = robot.GetUpgradeCount();
  const bool namesLeague = source == Source::Menu && (way == COINS_AND_MODULES || way == MODULES);
  const std::string step = way == FULL              ? ";"
                           : way >= TRANSFORM_COINS ? ";Transform"
                           : way == SKIP            ? fmt::format("Stage_{};Install_Now", item.Stage())
                           : namesLeague            ? fmt::format("Stage_{};{}", league, upgrades)
                                                    : fmt::format("Stage_{};{}", item.Stage(), upgrades);
  const std::string from = way == FULL ? ";" : (item.IsPart() ? part : "") + ";" + CameFrom();
  return fmt::format("{};{};{};{};{};{};{};{};sink", item.IsPart() || way == FULL ? part : "Legend",
                     UpgradeEvents::Progress(), RobotId(robot), robot.MyAPS().Rank(), step, league, upgrades, from);
}

/// One for each currency.
std::vector<Payment> PaymentsOf(const UpgradePrice& paid, eElement modules) {
  std::vector<Payment> payments;
  if (paid.coins) payments.push_back(Payment::Coins(paid.coins));
  if (paid.cash) payments.push_back(Payment::Cash(paid.cash));
  if (paid.modules) payments.push_back(Payment::Modules(modules, paid.modules));
  if (paid.shards) payments.push_back(Payment::Shards(paid.shards));
  return payments;
}

PlayerWalletUpgradeType KindOf(eUpgradeWay way, bool isPart) {
  using enum eUpgradeWay;
  using enum PlayerWalletUpgradeType;
  if (way == FULL) return Full;
  if (way < FULL) return Upgrade;
  if (!isPart) return Stage;
  return way == TRANSFORM_SHARDS ? Upgrade : Grade;
}

void SendToWallet(const Payment& payment, const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way,
                  bool isNameInCapitals) {
  using namespace PlayerWalletQVA;
  QVAEvent event = payment.WalletEvent(PlayerWalletEvents::UPGRADE);
  const std::string part = NameOf(item.Part());
  SetRobot(event, 7, &robot)
      .SetParameters(1, {GetGameMode(), GetSubGameMode(), GetFightName()})
      .SetParameter(4, item.IsPart() ? "part_" + (isNameInCapitals ? part : Globals::ToLower(part)) : "robot")
      .SetParameters(9, {NameOf(KindOf(way, item.IsPart())), std::to_string(robot.GetUpgradeCount())})
      .SetParameter(12, UpgradeQVA_ScreenName())
      .SetParameter(19, way == eUpgradeWay::SKIP ? "TimerSkip" : "-1")
      .SetParameter(20, "-1");
  if (item.IsPart()) {
    const std::string grade = item.GradeForQVA();
    const bool isSmall = way == eUpgradeWay::TRANSFORM_COINS || way == eUpgradeWay::FULL;  // as reports know it
    event.SetParameters(5, {GetRobotName(item.RobotName()), isSmall ? Globals::ToLower(grade) : grade});
  }
  event.SendEvent();
}

}  // namespace

std::string UpgradeEvents::Progress() {
  const Tournament& career = Tournament::Instance();
  return fmt::format("R{}_Fight_{}", career.CurrentProgressedTier() + 1, career.PlayerProgressionFightIndex());
}

void UpgradeEvents::SendPurchase(const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way,
                                 const UpgradePrice& paid, int cashOfStage, Source source) {
  using enum eUpgradeWay;
  const std::vector<Payment> payments = PaymentsOf(paid, item.ModuleElement());
  const std::string details = Details(robot, item, way, source);
  const char* event = way == FULL ? "Full_Upgrade" : "Upgrade";
  for (Payment reported : payments) {
    if (way == SKIP) reported.amount = cashOfStage;
    if (way == MODULES) reported = Payment::Coins(0);
    reported.Send(event, details);
  }
  for (const Payment& payment : payments) {
    const bool isSecondOfTransform = way == TRANSFORM_SHARDS && &payment != &payments.front();
    SendToWallet(payment, robot, item, way, source == Source::EarlierMenu && isSecondOfTransform);
  }
}

void UpgradeEvents::SendLook(const std::string& what, const UpgradeItem& item) {
  Send("Upgrade_Menu", fmt::format("{};{};{};{}", what, Progress(), NameOf(item.League()), item.Stage()));
}

void UpgradeEvents::SendSynergy(const PlayerRobotInfo& robot) {
  if (!Globals::gQVAEnable) return;
  const std::string name = robot.m_bIsCustomRobot ? RobotId(robot) : Globals::ToLower(robot.m_strRobotName);
  const eRobotAbility ability = robot.m_bIsCustomRobot ? eRobotAbility::None : robot.m_eRobotAbility;
  Globals::SendQVA("Synergy_Achieved", name, {NameOf(ability)});
}

// ---- The tutorial ----

void UpgradeEvents::SendTutorial(const std::string& details) { Send(kTutorial, details); }

void UpgradeEvents::SendTutorialGift(const UpgradePrice& gift) {
  const std::string details = "Add_Source_FTUE;" + Progress() + ";;;;;;;;;Source";
  Payment::Coins(gift.coins).Send(kTutorial, details);
  Payment::Cash(gift.cash).Send(kTutorial, details);
}

void UpgradeEvents::SendTutorialPurchase(const PlayerRobotInfo& robot, const UpgradeItem& item, eUpgradeWay way,
                                         const UpgradePrice& paid) {
  if (way == eUpgradeWay::SKIP) {
    Payment::Cash(paid.cash).Send(kTutorial, "Skip_Upgrade_Timer;;;;;;;;;;Sink");
  } else {
    const std::string what = item.IsPart() ? NameOf(item.Part()) : NameOf(item.League());
    Payment::Coins(paid.coins).Send(kTutorial, "First_Upgrade_Buy;" + what + ";" + RobotId(robot) + ";;;;;;;;Sink");
  }
}
