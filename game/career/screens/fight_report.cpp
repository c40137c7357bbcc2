#include "game/career/screens/fight_report.h"

#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/report_stats.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"

namespace {

const RegisterComponent<FightReport> s_class;

// Seconds.
constexpr float kStep = 0.25f, kFade = 0.1f, kRest = 0.5f, kTick = 0.2f;
constexpr float kBelow = 800;  // points, out of sight

std::string Text(const char* key) { return BaseScreen::GetValueText(key); }

/// By a new level, a popup or a message.
bool IsCovered() {
  return ScreenCalls::Menu().IsLevelUpPopupActive() || Globals::isCustomPopUpActive || PopupMessageScreen::IsAsking();
}

}  // namespace

bool FightReport::IsWon() { return FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT; }

void FightReport::Created() {
  m_robots = object->Get<Prefight3dRobots>();
  _ChFightRewards = Ugui_ChFightReward::MakeRow(ft_rew_pos);
}

void FightReport::Show() {
  const ReportStats& report = ReportStats::Instance();
  const auto percent = [](Label& label, int value) { label.SetText(fmt::format("{}%", value)); };
  const auto number = [](Label& label, int value) { label.SetText(std::to_string(value)); };
  SetShown(true);
  ShowMatchResult();
  m_PlayerRobotInfo->EnableRobotInfo(Globals::playerRobot);
  m_OpponentRobotInfo->EnableRobotInfo(Globals::opponentRobot);
  m_objFightText->SetText(Text(IsWon() ? "f_comp" : "f_incomp"));
  m_objTimeValueText->SetText(fmt::format("{}   <color=#E8CF18>{}</color>", Text("report_matchtime"),
                                          Utility::getTimeMinAndSec(FightAnalysisData::Instance().m_iFightTime)));
  percent(*m_objSuccessValueText, report.m_playerSuccessfulHits);
  percent(*m_objOppSuccessValueText, report.m_opponentSuccessfulHits);
  percent(*m_objHitValueText, report.m_playerHitsBlocked);
  percent(*m_objOppHitValueText, report.m_opponentHitsBlocked);
  number(*m_objComboValueText, report.m_playerCombosUnleashed);
  number(*m_objOppComboValueText, report.m_opponentCombosUnleashed);
  if (!m_robots) return;
  Globals::InstiatePrefight3dRobots = true;  // he may have upgraded his robot since they were built
  m_robots->Init3DRobots(Globals::playerRobot, Globals::opponentRobot);
  m_robots->PlayResultAnimations(IsWon());
}

void FightReport::ShowMatchResult() {
  const Color color = *ColorOf(IsWon() ? "good" : "bad");
  result_txt->SetText(Text(IsWon() ? "victory_txt" : "defeat_txt"));
  result_txt->SetColor(color);
  result_glow->tint = color;
}

void FightReport::SetShown(bool isShown) {
  for (const Ref<Object> part : {matchresult_section.Get(), m_Statssection.Get(), m_objTimeValueText->object}) {
    part->SetActive(isShown);
  }
  for (Object* place : ft_rew_pos->Children()) place->SetActive(isShown);
  for (const Ref<Object> row :
       {m_transSuccessSection.Get(), m_transHitSection.Get(), m_transComboSection.Get(), reward_heading.Get()}) {
    Tweens::Fade(row, isShown ? 1 : 0, {0});
  }
}

Routine FightReport::Reveal() {
  SetShown(false);
  {
    const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
    co_await RealSeconds(kRest);  // a new level opens now,
    co_await NextFrame();         // or only after a first frame that has lasted longer
  }
  while (IsCovered()) co_await NextFrame();  // taps pass: some of it waits for the player
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  co_await RevealMatchResult();
  for (const Ref<Object> row :
       {m_transSuccessSection.Get(), m_transHitSection.Get(), m_transComboSection.Get(), reward_heading.Get()}) {
    Tweens::Fade(row, 1, {kFade});
    co_await RealSeconds(kFade);
  }
  co_await RealSeconds(kRest);

  for (Object* place : ft_rew_pos->Children()) {
    place->SetActive(true);
    ScreenCalls::Play(SoundEffect::BYOR_Fight_Reward_Appear);
    co_await RealSeconds(kFade);
  }
  co_await RealSeconds(kTick);
}

Routine FightReport::RevealMatchResult() {
  matchresult_section->SetActive(true);
  ScreenCalls::Play(IsWon() ? SoundEffect::You_Win_VO : SoundEffect::You_Lose_VO);
  Tweens::PunchScale(matchresult_section, glm::vec3(0.05f), kStep);
  co_await RealSeconds(2 * kStep);

  m_Statssection->SetActive(true);
  const float below = kBelow * m_Statssection->Need<Widget>().UnitsPerPoint();
  Tweens::Move(m_Statssection, {0, -below, 0}, {.seconds = 0, .isByAmount = true});
  Tweens::Move(m_Statssection, {0, below, 0}, {.seconds = kStep, .isByAmount = true});
  co_await RealSeconds(kStep);
  m_objTimeValueText->object->SetActive(true);
  co_await RealSeconds(kFade);
}

Routine FightReport::RevealReward(size_t tile) {
  Tiles().at(tile)->PlayVFX();
  co_await RealSeconds(kTick);
  Tiles().at(tile)->UpdateTick(true);
}
