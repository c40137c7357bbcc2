#include "game/liveevents/screens/event_robot_card.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/rps_system.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/base_screen.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_rules.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"

namespace {

const RegisterComponent<EventRobotCard> s_class;

const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "rps_damage"); });

/// All cards follow in the same frame, so they never differ.
int Turn() { return static_cast<int>(Time::Real()) / LiveEventsController::healthUpdateFreq; }

}  // namespace

std::string EventRobotCard::TextOfDamage(float percent) {
  return fmt::format("{:.2f} % {}", percent, BaseScreen::GetValueText("rps_damage"));
}

void EventRobotCard::Describe(Members& m) { m("isSmall", m_isSmall); }

void EventRobotCard::ShowStrength(const RobotInfo& robot) {
  object->SetActive(true);
  robot_name->SetText(PlayerText::InCapitals(Globals::GivenNameOf(robot)));
  robot_rank->SetText(fmt::format("{} {}", Globals::RANK_SYMBOL, robot.MyAPS().Rank()));
  health_fill->object->SetActive(m_robot != nullptr);
  ShowElement(robot);
}

void EventRobotCard::ShowOwn(std::shared_ptr<const PlayerRobotInfo> robot) {
  m_robot = std::move(robot);
  ShowStrength(*m_robot);
  robot_img->SetPicture(m_isSmall ? HUDScreen::PortraitOf(*m_robot, ePlayerType::USER_ROBOT)
                                  : RobotFigures::Of(*m_robot));
  ShowHealth(LiveEventsController::Instance().GetHealthInPercent(m_robot->m_strRobotName));
}

void EventRobotCard::ShowOpponent(const RobotInfo& robot) {
  m_robot.reset();
  ShowStrength(robot);
  const auto picture = robot.m_bIsCustomRobot ? nullptr : RobotFigures::Of(robot.m_strRobotName);
  robot_img->SetPicture(picture ? picture : RobotFigures::OfUnknown());
  regen_effect->SetActive(false);
  low_health->SetActive(false);
}

void EventRobotCard::ShowHealth(float percent) {
  m_turn = Turn();
  m_health = percent;
  health_fill->SetValue(m_health / 100);
  health_txt->SetText(std::to_string(static_cast<int>(m_health)));
  regen_effect->SetActive(m_health < 100);
  low_health->SetActive(m_health == 0);
}

void EventRobotCard::LateUpdate() {
  if (m_robot && Turn() != m_turn) ShowHealth(LiveEventsController::Instance().UpdateRobotHealth(*m_robot));
}

// ---- Its element ----

void EventRobotCard::ShowElement(const RobotInfo& robot) {
  m_element = Globals::ElementOf(robot);
  rps_info->SetActive(m_element != eElement::NONE && !m_isSmall);
  if (m_element == eElement::NONE) return;
  rps_element->SetText(Globals::GetElementSymbol(m_element));
  CompareElement(TextOfDamage(RPSsystem::Instance().GetDamagePercent(robot)), 0);
}

void EventRobotCard::CompareElement(const std::string& text, float advantage) {
  const Color color = *ColorOf(advantage == 0 ? "ink" : advantage > 0 ? "good" : "bad");
  rps_desc->SetText(text);
  rps_desc->SetColor(color);
  rps_arrow->tint = color;
  rps_arrow->object->SetActive(advantage != 0);
  rps_arrow->object->SetLocalAngles({0, 0, advantage > 0 ? 90 : -90});
}
