// The clock of the match.
#include "engine/core/clock.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/tag_team_controller.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

namespace {

constexpr Color kTimerColor{0.137f, 1, 1, 1};
constexpr Color kLastSecondsColor{1, 0, 0, 1};
constexpr float kLastSeconds = 6;
constexpr float kDigitsShown = 0.75f;  // of each of the last seconds

bool CountsDown() { return FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::LADDER; }

}  // namespace

void HUDScreen::SetTimertoZero() { m_MatchStartTime = Time::Real(); }

void HUDScreen::SetTagCarryForwrdTime() {
  if (Globals::isTagMode) m_MatchStartTime -= std::exchange(TagMatchEndTime, 0.0f);
}

void HUDScreen::UpdateTimer() {
  ShowTime();
  if (m_PauseStartTime > 0) m_MatchStartTime += Time::Real() - std::exchange(m_PauseStartTime, 0);
  if (pauseTimer) return;
  if (CountsDown()) {
    CountDown();
  } else {
    m_objMatchTimer = static_cast<float>(Time::Real() - m_MatchStartTime);
  }
  if (const TagTeamController* teams = TagTeamController::Instance_TagteamController) {
    const int inRing = teams->TeamOf(ePlayerType::USER_ROBOT).current;
    FightAnalysisData::Instance().IncrementPlayerFirghtTime(static_cast<size_t>(inRing), Time::Frame());
  }
}

void HUDScreen::ShowTime() {
  const auto seconds = static_cast<int>(m_objMatchTimer);
  if (CountsDown()) {
    const int thousandths = static_cast<int>((m_objMatchTimer - static_cast<float>(seconds)) * 1000);
    m_seconds->SetText(fmt::format("{:02}.{:03}", seconds, thousandths));
  } else {
    m_minutes->SetText(fmt::format("{:02}", seconds / 60 % 60));
    m_seconds->SetText(fmt::format("{:02}", seconds % 60));
  }
}

void HUDScreen::CountDown() {
  const bool isOver = m_objMatchTimer <= 0;
  if (!isOver) m_objMatchTimer = std::max(0.0f, m_objMatchTimer - Time::Frame());
  const bool areLastSeconds = !isOver && m_objMatchTimer <= kLastSeconds;
  if (areLastSeconds) {
    timeCnt += Time::Frame();
    if (timeCnt >= 1) {
      timeCnt = 0;
      if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Timeout);
    }
  }
  const bool areDigitsShown = !areLastSeconds || timeCnt < kDigitsShown;
  m_blink->SetActive(areLastSeconds && areDigitsShown);
  m_seconds->SetColor(areLastSeconds ? kLastSecondsColor : kTimerColor);
  m_seconds->object->SetActive(areDigitsShown);
  m_minutes->object->SetActive(false);
  m_colon->object->SetActive(false);
  const glm::vec3 place = m_seconds->object->LocalPosition();
  m_seconds->object->SetLocalPosition({0, place.y, place.z});
  if (isOver && m_controller) {
    m_controller->MatchTimeUp();
    Tell(m_controller->EventsScreen(), &GameEventsScreen::StopSpecialMoveTapping);
  }
}
