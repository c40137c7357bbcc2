// The display's widgets: what they show of the two robots, and what its buttons do.
#include "game/arena/hud/hud_screen.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/animation_controller.h"
#include "game/fight/console.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_photos.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"
#include "game/state/utility_scene.h"

using enum ePlayerType;

namespace {

const RegisterComponent<HUDScreen> s_class;

constexpr double kDoubleTap = 0.5;  // seconds

std::string BuffCard(eBuff buff) { return "tinker/buff_card" + std::to_string(static_cast<int>(buff)); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const auto& [name, buff] : NamesOf(eBuff{}).All()) {
    if (buff >= 0) check.WantsAsset<Template>(BuffCard(static_cast<eBuff>(buff)));
  }
});

}  // namespace

RobotInfo* HUDScreen::Robot(ePlayerType side) {
  return (side == USER_ROBOT ? Globals::playerRobot : Globals::opponentRobot).get();
}

BattleGauge* HUDScreen::Gauge(ePlayerType side) const {
  AnimationController* robot = !m_controller        ? nullptr
                               : side == USER_ROBOT ? m_controller->m_acPlayer.Get()
                                                    : m_controller->m_acOpponent.Get();
  return robot ? robot->battleGauge.Get() : nullptr;
}

// ---- Set-up ----

void HUDScreen::Start() {
  BaseScreen::Start();
  const Object* menu = FindObject("ingame_menu");
  m_controller = menu ? menu->Get<InGameController>() : nullptr;
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) {
    FindSide(side);
    ShowMod(side);
  }
  ShowRobots();
  m_pauseButton->clicked.Add(this, &HUDScreen::PauseButtonClicked);
  if (auto* bar = At(OPPONENT_ROBOT).bar->Get<Button>()) bar->clicked.Add(this, &HUDScreen::EnableConsole);
  m_blink->SetActive(false);
  m_colon->SetText(":");
  SetAbilityActive(false);
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  m_objMatchTimer = fight.m_eFightModePlayed == eGameModes::LADDER ? fight.m_fTimeLimit : 0;
  SetTimertoZero();
}

void HUDScreen::FindSide(ePlayerType type) {
  const bool isPlayer = type == USER_ROBOT;
  Object* top = isPlayer ? m_LT : m_RT;
  Object* middle = isPlayer ? m_LM : m_RM;
  Side& side = At(type);
  side.bar = Utility::FindTransform(top, isPlayer ? "LeftBar" : "RightBar");
  side.portrait = Utility::FindTransform(side.bar, "hudrobot_decal");
  side.buff = Utility::FindTransform(side.bar, "tinkerbuff");
  side.nameOfPlayer = Utility::FindTransform(side.bar, isPlayer ? "player_name_bg" : "opp_name_bg");
  side.health = Utility::FindComponentInChildren<ProgressBar>(side.bar, "healthbar", true);
  side.gauge = Utility::FindComponentInChildren<ProgressBar>(side.bar, "battlemeter", true);
  side.spark = Utility::FindTransform(side.bar, "SP_QT");
  side.glow = Utility::FindTransform(top, "battlemeter_anim");
  side.lockedMove2 = Utility::FindTransform(top, "sp_locked_2");
  side.lockedMove3 = Utility::FindTransform(top, "sp_locked_3");
  side.lowHealth = Utility::FindTransform(middle, "low_health");
  side.abilities = Utility::FindTransform(m_CT, isPlayer ? "player_ability" : "opp_ability");
  side.mod = Utility::FindComponentInChildren<Image>(m_CT, isPlayer ? "player_mod_icon" : "opp_mod_icon", true);
  for (Object* hidden : {side.glow.Get(), side.spark.Get(), side.lowHealth.Get()}) {
    if (hidden) hidden->SetActive(false);
  }
}

std::shared_ptr<Picture> HUDScreen::PortraitOf(const RobotInfo& robot, ePlayerType side) {
  if (side != USER_ROBOT || !robot.CustomRobotData) {
    return Utility::GetRobotPortrait(robot.RobotName());
  }
  return RobotPhotos::Of(robot.CustomRobotData->m_custom_robot_slot, eSnapshotType::ICON, RobotFigures::FaceOf(robot));
}

void HUDScreen::ShowRobots() {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) {
    ShowRobot(side);
    ShowLockedMoves(side);
  }
}

void HUDScreen::ShowRobot(ePlayerType type) {
  const RobotInfo* robot = Robot(type);
  if (!robot) return;
  const Side& side = At(type);
  if (auto* name = Utility::FindComponentInChildren<Label>(side.bar, "robot_name", true)) {
    const CustomRobotData* built = robot->CustomRobotData.get();
    name->SetText(built ? built->m_custom_robot_display_name : robot->m_strRobotDisplayName);
  }
  if (auto* portrait = side.portrait ? side.portrait->Get<Image>() : nullptr) {
    portrait->SetPicture(PortraitOf(*robot, type));
  }
}

// ---- Each time it is shown ----

void HUDScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ShowBuff(At(USER_ROBOT), UserData::Instance().CurrentTinkerBuff());
  ShowRobots();
  ShowNamesOfPlayers();
}

void HUDScreen::ShowLockedMoves(ePlayerType type) {
  const RobotInfo* robot = Robot(type);
  const Side& side = At(type);
  if (!robot) return;
  if (side.lockedMove2) side.lockedMove2->SetActive(robot->eSpLevel == eSP_LEVEL::LEVEL_1);
  if (side.lockedMove3) side.lockedMove3->SetActive(robot->eSpLevel != eSP_LEVEL::LEVEL_3);
}

void HUDScreen::ShowBuff(Side& side, eBuff buff) {
  if (!side.buff) return;
  side.buff->DestroyChildren();
  if (buff == eBuff::INVALID) return;
  Utility::InstantiateTemplate(BuffCard(buff), side.buff, {0, 0, 0}, {0.5f, 0.5f, 1});
}

void HUDScreen::ShowNamesOfPlayers() {
  const auto names = FightMode::Current().NamesOfPlayers();
  const auto show = [&](const Side& side, const std::string& name) {
    if (!side.nameOfPlayer) return;
    side.nameOfPlayer->SetActive(names.has_value());
    if (auto* label = side.nameOfPlayer->GetBelow<Label>(true)) label->SetText(name);
  };
  show(At(USER_ROBOT), names ? names->first : "");
  show(At(OPPONENT_ROBOT), names ? names->second : "");
}

// ---- Buttons ----

void HUDScreen::EnablePauseButton() {
  m_pauseButton->object->SetActive(true);
  m_pauseButton->SetInteractable(true);
}

void HUDScreen::PauseButtonClicked(Control&) {
  QV::Debug::Debug::Log("Pause Menu Button Clicked");
  if (m_controller) m_controller->ShowScreen(InGameScreenNames::PAUSESCREEN);
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
}

void HUDScreen::EnableConsole(Control&) {
  if (!Globals::bIsConsoleCheatEnabled) return;
  const bool isSecondTap = Time::Real() < m_consoleTapEnds;
  m_consoleTapEnds = isSecondTap ? 0 : Time::Real() + kDoubleTap;
  if (!isSecondTap) return;
  QV::Debug::Debug::Log("Console Button Double Tapped");
  Console::bConsoleMenu = true;
}
