#include "game/pvp/screens/pvp_prefight_screen.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/arena/result/series_robot_card.h"
#include "game/career/screens/difficulty_dial.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_fight.h"
#include "game/pvp/screens/series_calls.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"

namespace {

using Screen = PVPPrefightScreen;
const auto s_class = RegisterComponent<Screen>().Operation("HandleBackKey", &Screen::HandleBackKey);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"series_matchup_text", "swap_robots_text", "continue_text", "fight_text", "points_text"}) {
    check.Wants("text", text);
  }
});

PvPFightData& Series() { return PvPController::Instance().currentFightData; }

std::string Numbered(const char* name, size_t fight) { return fmt::format("{}_{}", name, fight); }

float DifficultyOf(const FightSeries::Fight& fight) {
  return DifficultyDial::Compare(static_cast<float>(fight.own->MyAPS().Rank()),
                                 static_cast<float>(fight.opponent->MyAPS().Rank()));
}

}  // namespace

void PVPPrefightScreen::Start() {
  PopupMessageScreen::Start();
  for (size_t fight = 0; fight < kMostFights; ++fight) {
    series->Need<RadioButton>(Numbered("selection", fight)).changed.Add([this, fight](Control& choice) {
      if (choice.IsOn()) CallbackRobotClicked(fight);
    });
  }
  m_btnContinue->clicked.Add([this](Control&) { CallbackContinueBtnClicked(); });
  HideScreen();
}

// ---- As a screen ----

void PVPPrefightScreen::ShowScreen(int, int) {
  if (!SeriesCalls::HasOpponents()) return;
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
  for (size_t i = 0; i < Series().fights.size(); ++i) {
    Section().Need(Numbered("info", i)).Need<DifficultyDial>("speedo_meter").Show(DifficultyOf(Series().fights[i]));
  }
}

void PVPPrefightScreen::UpdateScreen() {
  m_iSelIndex = kNobody;
  m_bIsSwapingOver = Series().FightCount() == 1;
  m_txtSeriesMatchup->SetText(m_bIsSwapingOver ? "" : GetValueText("series_matchup_text"));
  duel->SetActive(m_bIsSwapingOver);
  series->SetActive(!m_bIsSwapingOver);
  ShowFights();
}

void PVPPrefightScreen::LateUpdate() {
  for (size_t i = 0; i < Series().fights.size(); ++i) {
    Section().Need(Numbered("info", i)).Need<DifficultyDial>("speedo_meter").Follow(DifficultyOf(Series().fights[i]));
  }
}

void PVPPrefightScreen::HandleBackKey() {
  if (!m_untouchable[0].IsHeld()) SeriesCalls::AskToDropOpponents();
}

// ---- What it shows ----

Object& PVPPrefightScreen::Section() const { return Series().FightCount() == 1 ? *duel : *series; }

void PVPPrefightScreen::ShowFights() {
  PvPFight::Pair();
  const std::string player = PvPData::OwnDisplayName();
  const bool isDuel = Series().FightCount() == 1;
  int total = 0;
  for (size_t i = 0; i < Series().fights.size(); ++i) {
    const FightSeries::Fight& fight = Series().fights[i];
    auto& own = Section().Need<SeriesRobotCard>(Numbered("robot", i));
    auto& opponent = Section().Need<SeriesRobotCard>(Numbered("opp", i));
    own.Show(fight.own, ePlayerType::USER_ROBOT, isDuel ? player : Globals::GivenNameOf(*fight.own));
    opponent.Show(fight.opponent, ePlayerType::OPPONENT_ROBOT, fight.opponentName);
    SeriesRobotCard::CompareElements(own, opponent);
    total += fight.opponent->MyAPS().Rank();
  }
  for (size_t i = 0; i < kMostFights; ++i) {
    series->Need(Numbered("fight", i)).SetActive(i < Series().fights.size());
    series->Need<RadioButton>(Numbered("selection", i)).SetOnSilently(false);
  }
  series->Need<Label>("player_name").SetText(PlayerText::InCapitals(player));
  series->Need<Label>("own_total").SetText(Globals::RANK_SYMBOL + std::to_string(Series().playerTotalRank));
  series->Need<Label>("opponent_total").SetText(Globals::RANK_SYMBOL + std::to_string(total));
  ShowValues();
}

/// While the player still changes the order he sees how hard the fights are, then what they bring.
void PVPPrefightScreen::ShowValues() {
  for (size_t i = 0; i < Series().fights.size(); ++i) {
    const FightSeries::Fight& fight = Series().fights[i];
    const Object& info = Section().Need(Numbered("info", i));
    info.Need("speedo_meter").SetActive(!m_bIsSwapingOver || Series().FightCount() == 1);
    info.Need("highlighted").SetActive(m_bIsSwapingOver);
    info.Need("reward_section").SetActive(m_bIsSwapingOver);
    info.Need<Label>("points_val").SetText(fmt::format("{} : {}", GetValueText("points_text"), fight.points));
    info.Need<Label>("steel_val").SetText(fmt::format("{} : {}", Globals::STEEL_SYMBOL, fight.steelWhenWon));
    series->Need<RadioButton>(Numbered("selection", i)).SetInteractable(!m_bIsSwapingOver);
  }
  m_txtSwapInfo->SetText(m_bIsSwapingOver ? "" : GetValueText("swap_robots_text"));
  m_btnContinue->SetText(GetValueText(m_bIsSwapingOver ? "fight_text" : "continue_text"));
}

// ---- What the player does ----

void PVPPrefightScreen::CallbackRobotClicked(size_t place) {
  ScreenCalls::PlayTap();
  if (m_iSelIndex == kNobody) {
    m_iSelIndex = place;
    return;
  }
  auto& lineUp = Series().selectedRobots;
  std::swap(lineUp.at(std::exchange(m_iSelIndex, kNobody)), lineUp.at(place));
  ShowFights();
}

void PVPPrefightScreen::CallbackContinueBtnClicked() {
  if (m_untouchable[0].IsHeld()) return;
  ScreenCalls::PlayTap();
  if (!m_bIsSwapingOver) {
    m_bIsSwapingOver = true;
    Taps::EndDoubleTap();  // the same button now begins the fight
    return ShowFights();
  }
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  PvPFight::Begin();
}
