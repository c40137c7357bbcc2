// Set-up, what happens to the health in each frame, healing and the bars. Blows are in robot_health_system_damage.cpp.
#include "game/fight/robot_health_system.h"

#include "engine/core/clock.h"
#include "engine/render/camera.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "engine/ui/widget.h"
#include "game/fight/animation_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/damage_indicator.h"
#include "game/fight/fight_screens.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/rps_system.h"
#include "game/fight/speed_critical_data.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"

namespace {

const auto s_class = RegisterComponent<RobotHealthSystem>();

/// Of the full health, by the damage that the robot brings from earlier fights.
constexpr float kHealthAtStart[] = {1, 0.9f, 0.75f, 0.5f};

constexpr float kPracticeHeals = 0.1f;  // of the full health in a second
constexpr float kDrainsAtFirst = 0.1f;  // the same, until the first blow
constexpr float kHealthBuff = 0.5f;     // of the start health
constexpr float kRedZone = 10;          // health points below the half at which the bar is yellow
constexpr float kLeastHealthForDelayed = 0.5f;
constexpr float kDamageMultiplier = 0.3f;  // of the coefficient

// The number that a blow shows: where it begins, from the robot's feet in metres, and its way in units of the display.
constexpr float kNumberUp = 2;
constexpr float kNumberAhead = 0.25f;
constexpr float kNumberRises = 5;
constexpr float kNumberLasts = 1.5f;  // seconds

Object* MakeNumber(const char* name) {
  Object* number = MakeFromTemplate(std::string("ingame_menuprefabs/") + name);
  if (number) number->SetActive(false);
  return number;
}

int RankWithElement(const RobotInfo& robot, float percent) {
  const APS aps = robot.MyAPS();
  return APS(aps.Armor(), aps.Power() * (1 + percent / 100), aps.Speed()).Rank();
}

}  // namespace

// ---- Set-up ----

void RobotHealthSystem::Created() {
  abilities = object->GetOrAdd<RobotAbilitySystem>();
  transDamIndicatorNormal = MakeNumber("damageIndicatorBG");
  transDamIndicatorCrit = MakeNumber("damageIndicatorBG_critical");
  m_objAnimController = object->Get<AnimationController>();
  m_objInGameController = FindFightScreens();
  if (const Object* camera = FindObject("Game Camera")) m_objGameCam = camera->Get<Camera>();
}

void RobotHealthSystem::InitHealthSystemSpecs(const RobotInfo& MyRobotInfo) {
  const bool hasElement = Globals::isTagMode && UpperGame::IsTagLadderOfElements() && MyRobotInfo.CustomRobotData;
  if (hasElement) selfElement = MyRobotInfo.CustomRobotData->IsAnyPartElement();
  m_objAPS = MyRobotInfo.MyAPS();
  m_fMaxHealth = m_objAPS.Armor() * m_objAnimController->CHIncreasedHealth;
  m_fDamageCoefficient = 0;
  m_fHealthReductionRate = kDrainsAtFirst * m_fMaxHealth;
  m_fStartHealth = m_fMaxHealth * kHealthAtStart[static_cast<size_t>(MyRobotInfo.RobotDamageLevel())];
  const bool isPvp = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP;
  const float potion = isPvp && IsPlayers() ? UpperGame::PotionPercent(ePotion::POTION_HEALTH) : 0;
  if (potion > 0) m_fMaxHealth = m_fStartHealth *= 1 + potion / 100;
  m_fCurrentHealth = m_fStartHealth;
  for (const auto& bar : {m_objRobot_Health_Bar, m_objGlowRobot_Health_Bar, m_objtmp_Health_Bar}) {
    if (bar) bar->SetValue(GetHealthProgress());
  }
}

void RobotHealthSystem::SetRPSDamage(const RobotInfo& MyRobotInfo, const RobotInfo& OppRobotInfo) {
  if (Globals::isTagMode && !UpperGame::IsTagLadderOfElements()) return;
  m_oppRPSdamagePercent = RPSsystem::Instance().GetRPSDamagePercent(MyRobotInfo, OppRobotInfo)[1];
  QV::Debug::Debug::Log("{0} m_oppRPSdamagePercent>>{1}", object->Name(), m_oppRPSdamagePercent);
}

void RobotHealthSystem::InitCriticalHealthProb(const RobotInfo& OppRobotInfo) {
  const float percent =
      SpeedCriticalData::Instance().GetCriticalHitProbability(OppRobotInfo.MyAPS().Speed(), OppRobotInfo.MyTier());
  QV::Debug::Debug::Log("Critical hit probability = {0} {1}", percent, object->Name());
}

void RobotHealthSystem::InitDamageCoefficient(const APS& objOpponentAPS) {
  const float lead = m_objAPS.Power() - objOpponentAPS.Armor();
  float sum = 0;
  for (int step = 1; static_cast<float>(step) <= std::abs(lead); ++step) sum += 1 / static_cast<float>(step);
  m_fDamageCoefficient = kDamageMultiplier * std::copysign(sum, lead);
}

void RobotHealthSystem::Start() {
  if (Globals::isTagMode || !Globals::playerRobot || !Globals::opponentRobot) return;
  const RobotInfo &player = *Globals::playerRobot, &opponent = *Globals::opponentRobot;
  const auto percents = RPSsystem::Instance().GetRPSDamagePercent(player, opponent);
  InitCriticalDamage(RankWithElement(player, percents[0]), RankWithElement(opponent, percents[1]));
}

void RobotHealthSystem::InitCriticalDamage(int playerRank, int opponentRank) {
  if (FightAnalysisData::Instance().m_CriticalDamageFileName == "no") return;
  const int lead = playerRank - opponentRank;
  const CriticalDamageItem item =
      CriticalDamageSystem::Instance().GetCriticalDamageItem(playerRank == 0 ? 0 : lead * 100 / playerRank);
  CDData = IsPlayers() ? CriticalDamageData{lead, item.m_DamageInPercentPL, item.m_ProbabilityPL}
                       : CriticalDamageData{lead, item.m_DamageInPercentAI, item.m_ProbabilityAI};
}

bool RobotHealthSystem::IsPlayers() const { return m_objAnimController->m_ePlayerType == ePlayerType::USER_ROBOT; }
/// A team-mate has taken its place; the state stays while it waits outside.
bool RobotHealthSystem::HasLeftRing() const {
  return Globals::isTagMode && FightStates::IsGetOut(m_objAnimController->GetState());
}

// ---- Each frame ----

void RobotHealthSystem::Update() {
  if (HasLeftRing() || (Globals::isTagMode && !RootMotionComputer::IsTagTeamLoaded())) return;
  RegenerateInChallenge();
  HealSlowly();
  abilities->UpdateAbilities();
  if (NewAIController::bPracticeModeFight) {
    ResetHealthFrameByFrame(Time::Frame());
  } else if (!m_objAnimController->IsInSpecialMoveReaction()) {
    ReduceHealthFrameByFrame(Time::Frame());
  }
  UpdateHealthBarColorAndGlow(false);
}

void RobotHealthSystem::RegenerateInChallenge() {
  const float factor = m_objAnimController->CHHealthRegenFactor;
  const CharacterState state = m_objAnimController->GetState();
  const bool isStaged = FightStates::IsBetween(state, CharacterState::Intro, CharacterState::RipOffReaction);
  if (factor == 0 || isStaged || m_fCurrentHealth <= m_fDamageInflicted) return;
  m_fCurrentHealth = std::min(m_fCurrentHealth + factor * m_fMaxHealth * Time::Frame(), m_fMaxHealth);
}

void RobotHealthSystem::HealSlowly() {
  if (m_fResetTimer <= 0) return;
  const float seconds = std::min(Time::Frame(), m_fResetTimer);
  m_fResetTimer -= seconds;
  if (m_fCurrentHealth < m_fStartHealth) m_fCurrentHealth += seconds * m_fResetSpeed;
  Tell(m_objInGameController.Get(),
       m_fResetTimer > 0 ? &FightScreens::ShowHealthBarSparkEffect : &FightScreens::HideSparkEffect,
       m_objAnimController->m_ePlayerType);
}

void RobotHealthSystem::ResetHealthFrameByFrame(float FrameDeltaTime) {
  m_fCurrentHealth = std::min(m_fCurrentHealth + FrameDeltaTime * kPracticeHeals * m_fMaxHealth, m_fStartHealth);
}

void RobotHealthSystem::ReduceHealthFrameByFrame(float FrameDeltaTime) {
  if (m_fCurrentHealth <= 0) return ResetHealthToZero();
  if (m_fDamageInflicted <= 0) return;
  const float step = std::min(m_fDamageInflicted, FrameDeltaTime * m_fHealthReductionRate);
  m_fDamageInflicted -= step;
  m_fCurrentHealth = std::max(0.0f, m_fCurrentHealth - step);
}

// ---- All at once ----

void RobotHealthSystem::SetHealthInstantaneous() {
  m_fCurrentHealth = std::max(0.0f, m_fCurrentHealth - m_fDamageInflicted);
  m_fDamageInflicted = 0;
}

void RobotHealthSystem::ResetHealthToZero() { m_fDamageInflicted = m_fHealthReductionRate = m_fCurrentHealth = 0; }

void RobotHealthSystem::ResetAffectedHealth() {
  if (m_objtmp_Health_Bar) m_objtmp_Health_Bar->SetValue(GetHealthProgress());
}

void RobotHealthSystem::TakeDamage(float damage, int waitTime) {
  In<&RobotHealthSystem::DealDelayedDamage>(waitTime / 1000.0, damage);
}

void RobotHealthSystem::DealDelayedDamage(float damage) {
  if (m_fCurrentHealth <= kLeastHealthForDelayed || HasLeftRing()) return;
  m_fCurrentHealth -= damage;
  ShowInflictedDamageValueOnRobot(damage, false);
  ResetAffectedHealth();
}

// ---- Healing ----

void RobotHealthSystem::ResetHealthHealthBuff() {
  m_fCurrentHealth = std::min(m_fCurrentHealth + kHealthBuff * m_fStartHealth, m_fStartHealth);
}

void RobotHealthSystem::ResetHealthSlowlyOnHealthBuff(float fdur_secs, float fResetFraction) {
  m_fDamageInflicted = 0;
  m_fResetTimer = fdur_secs;
  m_fResetSpeed = std::clamp(fResetFraction, 0.0f, 1.0f) * m_fStartHealth / fdur_secs;
}

void RobotHealthSystem::ResetFullHealthInstantaneously() {
  m_fDamageInflicted = 0;
  m_fCurrentHealth = m_fStartHealth;
}

// ---- Display ----

const char* RobotHealthSystem::GetRPSState() const {
  return m_oppRPSdamagePercent < 0 ? "ADV" : m_oppRPSdamagePercent > 0 ? "DISADV" : "NEUT";
}

void RobotHealthSystem::UpdateHealthBarColorAndGlow(bool isForceUpdate) {
  if (!m_objRobot_Health_Bar || (!isForceUpdate && m_fCurrentHealth == m_fLastCurrentHealth)) return;
  m_objRobot_Health_Bar->SetValue(GetHealthProgress());
  // From green over yellow at the half to red.
  const float half = m_fMaxHealth / 2;
  float red = 1, green = 1;
  if (m_fCurrentHealth > half) {
    red = 1 - (m_fCurrentHealth - half) / half;
  } else if (half > kRedZone) {
    green = 1 - std::abs(m_fCurrentHealth - (half - kRedZone)) / (half - kRedZone);
  }
  Healthbar_color = {std::min(red, 1.0f), std::min(green, 1.0f), 0, 1};
  if (m_objGlowRobot_Health_Bar) {
    m_objGlowRobot_Health_Bar->SetValue(GetHealthProgress());
    SetTint(*m_objGlowRobot_Health_Bar->object, Healthbar_color);
  }
  if (m_objHealth_value) m_objHealth_value->SetText(fmt::format("{:.0f}", std::ceil(std::max(m_fCurrentHealth, 0.0f))));
  m_fLastCurrentHealth = m_fCurrentHealth;
}

void RobotHealthSystem::Tag_Assign() {
  UpdateHealthBarColorAndGlow(true);
  ResetAffectedHealth();
}

void RobotHealthSystem::ShowInflictedDamageValueOnRobot(float fDamValue, bool iscritcalHit) {
  Object* number = iscritcalHit ? transDamIndicatorCrit : transDamIndicatorNormal;
  if (!number || !m_objGameCam) return;
  number->SetActive(true);
  const Object& robot = *m_objAnimController->object;
  const glm::vec3 place = robot.Position() + kNumberUp * robot.Up() + kNumberAhead * robot.Forward();
  number->GetOrAdd<Widget>()->MoveToPixel(m_objGameCam->WorldToScreen(place));
  number->Need<damageIndicator>().InitTranslateFadeParams(kNumberRises, kNumberLasts, {0, 1, 0});
  number->Need<Label>("damageIndicatorText").SetText(fmt::format("{:.0f}", fDamValue));
}
