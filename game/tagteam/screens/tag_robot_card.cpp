#include "game/tagteam/screens/tag_robot_card.h"

#include "engine/core/clock.h"
#include "game/arena/hud/hud_screen.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_figures.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

const RegisterComponent<TagRobotCard> s_class;

constexpr double kFlash = 2;  // seconds
constexpr auto kTorso = static_cast<size_t>(eBodyPartType::TORSO);

}  // namespace

void TagRobotCard::Describe(Members& m) { m("isSmall", m_isSmall); }

TagRobotCard* TagRobotCard::AddTo(ScrollList& bench, const char* layout, const PlayerRobotInfo& robot) {
  Object* card = CreateFromResource(layout, bench.Holder());
  if (!card) return nullptr;
  BaseScreen::ChangSpriteTextObject(card);
  card->SetName(robot.m_strRobotName);
  auto& shown = card->Need<TagRobotCard>();
  shown.ShowOwn(robot);
  return &shown;
}

void TagRobotCard::ShowStrength(const RobotInfo& robot) {
  robot_name->SetText(PlayerText::InCapitals(Globals::GivenNameOf(robot)));
  robot_rank->SetText(fmt::format("{} {}", Globals::RANK_SYMBOL, robot.MyAPS().Rank()));
  regen_effect->SetActive(false);
  m_flashEnd = 0;
}

void TagRobotCard::ShowOwn(const PlayerRobotInfo& robot) {
  m_robotName = robot.m_strRobotName;
  ShowStrength(robot);
  robot_img->SetPicture(m_isSmall ? HUDScreen::PortraitOf(robot, ePlayerType::USER_ROBOT) : RobotFigures::Of(robot));
  const RosterRobot* own = TagProgressionController::Instance().GetRosterRobot(m_robotName);
  ShowHealth(own ? own->health / own->FullHealth() : 1);
  health_fill->object->SetActive(own != nullptr);
}

void TagRobotCard::ShowOpponent(const RobotInfo& robot) {
  m_robotName.clear();
  ShowStrength(robot);
  auto picture = RobotFigures::Of(Globals::GivenNameOf(robot));
  if (!picture && robot.CustomRobotData) {
    picture = RobotFigures::Of(robot.CustomRobotData->m_custom_robot_part_info[kTorso]);
  }
  robot_img->SetPicture(picture ? picture : RobotFigures::OfUnknown());
  health_fill->object->SetActive(false);
}

void TagRobotCard::ShowHealth(float share) {
  m_health = share;
  health_fill->SetValue(share);
  health_txt->SetText(std::to_string(static_cast<int>(share * 100)));
}

void TagRobotCard::FlashHealing() { m_flashEnd = Time::Real() + kFlash; }

void TagRobotCard::LateUpdate() {
  const RosterRobot* robot =
      m_robotName.empty() ? nullptr : TagProgressionController::Instance().GetRosterRobot(m_robotName);
  if (!robot) return;
  const float health = m_health < 1 ? robot->health / robot->FullHealth() : 1;
  if (m_health < 1 && health >= 1) ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
  if (m_health < 1) ShowHealth(health);
  regen_effect->SetActive(health < 1 || Time::Real() < m_flashEnd);
}
