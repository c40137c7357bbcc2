#include "game/arena/hud/team_strip.h"

#include "engine/input/input.h"
#include "engine/tween/tweener.h"
#include "engine/ui/image.h"
#include "engine/ui/tint.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/animation_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/model/robot_config.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/upper_game.h"
#include "game/state/utility_geometry.h"
#include "game/state/utility_scene.h"

using enum ePlayerType;

namespace {

const RegisterComponent<TeamStrip> s_class;

constexpr float kSwapTakes = 0.3f;                     // seconds
constexpr std::array<const char*, 2> kKeys{"Q", "E"};  // of those who wait, from the top

TagTeamController* Teams() { return TagTeamController::Instance_TagteamController; }

}  // namespace

void TeamStrip::Start() {
  Object* bar = object->Parent();
  Object* singlePicture = Utility::FindTransform(bar, "hudrobot_decal");
  if (singlePicture) singlePicture->Parent()->SetActive(!Globals::isTagMode);
  object->SetActive(Globals::isTagMode);
  if (!Globals::isTagMode || !Teams()) return;
  m_side = bar->Name() == "LeftBar" ? USER_ROBOT : OPPONENT_ROBOT;
  const auto& robots = Teams()->TeamOf(m_side).robots;
  object->Need<Widget>().LayoutNow();
  for (int i = 0; i < Globals::MAX_PLAYERS_IN_EACH_TEAM; ++i) {
    auto& icon = object->Need<Object>(fmt::format("hudrobot_decal_{}", i));
    const auto index = static_cast<size_t>(i);
    if (index < robots.size()) {
      AddIcon(icon, *robots[index]->robotConfiguration->m_objRobotInfo);
    } else {
      icon.SetActive(false);
    }
  }
}

void TeamStrip::AddIcon(Object& icon, const RobotInfo& robot) {
  icon.Need<Image>("portrait").SetPicture(HUDScreen::PortraitOf(robot, m_side));
  m_sequence.push_back(static_cast<int>(m_icons.size()));
  m_places.push_back({icon.LocalPosition(), icon.LocalScale()});
  const std::string frame = fmt::format("hudrobot_frame_{}", m_icons.size());
  m_icons.push_back({&icon, &icon.Need<Button>(frame), &icon.Need<ProgressBar>("health_bar"),
                     &icon.Need<ProgressBar>("cooldown_progressbar"), &icon.Need("cross"),
                     &icon.Need<Label>("element_type"), &icon.Need<StateButton>("rps_adv"), &icon.Need<Label>("key")});
  if (m_side == USER_ROBOT) m_icons.back().frame->clicked.Add(this, &TeamStrip::PlayerRobotSwapBtnPressed);
}

// ---- Each frame ----

void TeamStrip::Update() {
  if (!Teams()) return;
  for (size_t i = 0; i < m_icons.size(); ++i) ShowState(static_cast<int>(i));
  if (m_sequence != Teams()->TeamOf(m_side).sequence) SwapButtons();
  ShowKeys();
}

/// They stay with the places when robots change theirs.
void TeamStrip::ShowKeys() {
  for (size_t place = 0; place < m_sequence.size(); ++place) {
    const int index = m_sequence[place];
    const Icon& icon = m_icons[static_cast<size_t>(index)];
    const bool hasKey = place > 0 && place <= kKeys.size() && icon.frame->IsInteractable();
    icon.key->object->SetActive(hasKey);
    if (!hasKey) continue;
    icon.key->SetText(kKeys[place - 1]);
    if (Input::IsKeyPressed(kKeys[place - 1])) return BringIn(index);
  }
}

void TeamStrip::ShowState(int index) {
  const TagTeamController& teams = *Teams();
  const bool isInRing = index == teams.TeamOf(m_side).current;
  const RobotHealthSystem& robot = *Ref(teams.TeamOf(m_side).Robot(index).m_objHealthSystem);
  const bool waits = !isInRing && !robot.WillDie();
  const Icon& icon = m_icons[static_cast<size_t>(index)];
  icon.cross->SetActive(!isInRing && !waits);
  icon.health->object->SetActive(waits);
  icon.health->SetValue(robot.GetHealthProgress());
  SetTint(*icon.health->object, Utility::GetHealthBarColor(robot.GetHealthProgress()));
  const bool isLocked = m_side == USER_ROBOT && teams.IsSwapLocked(USER_ROBOT);
  icon.cooldown->object->SetActive(waits && isLocked);
  icon.cooldown->SetValue(teams.SwapLock(USER_ROBOT));
  icon.frame->SetInteractable(m_side == USER_ROBOT && waits && !isLocked);
  icon.element->object->SetActive(robot.selfElement != eElement::NONE);
  if (robot.selfElement != eElement::NONE) icon.element->SetText(Globals::GetElementCurrencySymbol(robot.selfElement));
  icon.advantage->object->SetActive(UpperGame::IsTagLadderOfElements() && (m_side == USER_ROBOT || isInRing));
  icon.advantage->SetStateName(robot.GetRPSState());
}

/// Each goes to its place in the team.
void TeamStrip::SwapButtons() {
  m_sequence = Teams()->TeamOf(m_side).sequence;
  for (size_t place = 0; place < m_sequence.size(); ++place) {
    Object& icon = *m_icons[static_cast<size_t>(m_sequence[place])].object;
    auto* way = Tweener::Begin<PositionTweener>(icon, kSwapTakes);
    way->SetStartToCurrent();
    way->to = m_places[place].position;
    auto* growth = Tweener::Begin<ScaleTweener>(icon, kSwapTakes);
    growth->SetStartToCurrent();
    growth->to = m_places[place].scale;
  }
}

void TeamStrip::PlayerRobotSwapBtnPressed(Control& frame) {
  const auto icon = std::ranges::find_if(m_icons, [&](const Icon& each) { return each.frame.Get() == &frame; });
  BringIn(static_cast<int>(icon - m_icons.begin()));
}

void TeamStrip::BringIn(int index) {
  SoundManager::Play(SoundEffect::Button_Tap);
  if (Teams() && Teams()->MaySwapPlayer(index)) Teams()->SwapRobot(USER_ROBOT, index);
}
