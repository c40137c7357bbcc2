#include "game/pvp/screens/pvp_opponent_selection_screen.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/tint.h"
#include "game/arena/result/series_robot_card.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_events.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/pvp/screens/series_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

using ScreenCalls::PlayTap;
using enum OpponentSearch::Kind;
using QVAdSupportManager::PLACEMENT_PVP_PREFIGHT;

namespace {

using Screen = PVPOpponentSelectionScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("UpdateScreen", &Screen::UpdateScreen)
                         .Operation("FindNewOpponents", &Screen::FindNewOpponents);

constexpr Color kHard{0.345f, 0.043f, 0.043f, 1};
constexpr std::array<Color, 4> kCaptionColors{
    {{0.055f, 0.361f, 0.161f, 1}, {0.541f, 0.235f, 0.004f, 1}, kHard, kHard}};  // by ePvPDifficulty

std::string KeyOf(ePvPDifficulty difficulty) {
  return fmt::format("difficuly_{}_text", Globals::ToLower(NameOf(difficulty)));
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (size_t i = 0; i < kCaptionColors.size(); ++i) check.Wants("text", KeyOf(static_cast<ePvPDifficulty>(i)));
  check.Wants("text", "adcolony_no_video");
});

PvPController& Rules() { return PvPController::Instance(); }
std::string NameOfSlot(size_t slot) { return fmt::format("diff_{}", slot); }

/// One stands there as a figure, several in rows. `show` fills the card of each.
template <class Robots, class Show>
void ShowRobots(const Object& side, const Robots& robots, const Show& show) {
  const bool isAlone = robots.size() == 1;
  side.Need("figure").SetActive(isAlone);
  for (size_t fight = 0; fight < kMostFights; ++fight) {
    side.Need(fmt::format("place_{}", fight)).SetActive(!isAlone && fight < robots.size());
  }
  int total = 0;
  for (size_t fight = 0; fight < robots.size(); ++fight) {
    show(side.Need<SeriesRobotCard>(isAlone ? "figure" : fmt::format("robot_{}", fight)), fight);
    total += robots[fight]->MyAPS().Rank();
  }
  side.Need<Label>("total_rating").SetText(isAlone ? "" : Globals::RANK_SYMBOL + std::to_string(total));
}

}  // namespace

void PVPOpponentSelectionScreen::Start() {
  PopupMessageScreen::Start();
  for (size_t slot = 0; slot < Rules().oppSlots.size(); ++slot) {
    object->Need<RadioButton>(NameOfSlot(slot)).changed.Add([this, slot](Control& choice) {
      if (choice.IsOn()) CallbackDifficultySelected(slot);
    });
  }
  m_btnFindNew->clicked.Add([this](Control&) {
    PlayTap();
    FindNewOpponents(false);
  });
  m_btnWatchVideo->clicked.Add([this](Control&) { CallbackWatchVideoBtnClicked(); });
  m_btnContinue->clicked.Add([this](Control&) { CallbackContinueBtnClicked(); });
  HideScreen();
}

void PVPOpponentSelectionScreen::Enabled() {
  OpponentSearch::Instance().OnEnded.Add(this, &PVPOpponentSelectionScreen::OnSearchEnded);
}
void PVPOpponentSelectionScreen::Disabled() {
  OpponentSearch::Instance().OnEnded.Remove(this, &PVPOpponentSelectionScreen::OnSearchEnded);
}

// ---- As a screen ----

void PVPOpponentSelectionScreen::ShowScreen(int, int) {
  if (!SeriesCalls::HasOpponents()) return;
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
  findNewCount = 0;
}

void PVPOpponentSelectionScreen::UpdateScreen() {
  Rules().AssingModsToRobots();
  UpdatePlayerSection();
  UpdateOpponentSection();
}

void PVPOpponentSelectionScreen::HandleBackKey() { SeriesCalls::AskToDropOpponents(); }

// ---- What it shows ----

void PVPOpponentSelectionScreen::UpdatePlayerSection() {
  const auto& lineUp = Rules().currentFightData.selectedRobots;
  player_section->Need<Label>("player_name").SetText(PlayerText::InCapitals(PvPData::OwnDisplayName()));
  ShowRobots(*player_section, lineUp, [&](SeriesRobotCard& card, size_t fight) {
    card.Show(lineUp[fight], ePlayerType::USER_ROBOT, Globals::GivenNameOf(*lineUp[fight]));
  });
}

void PVPOpponentSelectionScreen::UpdateOpponentSection() {
  for (size_t slot = 0; slot < Rules().oppSlots.size(); ++slot) {
    const Object& section = object->Need(NameOfSlot(slot));
    const ePvPDifficulty difficulty = Rules().difficultyArray[slot];
    SetTint(section.Need("diff_bg"), kCaptionColors[static_cast<size_t>(difficulty)]);
    section.Need<Label>("diff_text").SetText(GetValueText(KeyOf(difficulty)));
    int steel = 0;
    ShowRobots(section, Rules().oppSlots[slot], [&](SeriesRobotCard& card, size_t fight) {
      card.Show(Rules().oppSlots[slot][fight], ePlayerType::OPPONENT_ROBOT,
                PvPData::GetDisplayName(*Rules().sortedUser[slot][fight]));
      card.object->Need("mod").SetActive(false);  // the player sees it when he has decided
      steel += Rules().GetFightSteel(difficulty, fight, true);
    });
    section.Need<Label>("reward").SetText(Globals::STEEL_SYMBOL + std::to_string(steel));
  }
  Rules().selectedOppSlot = 0;
  object->Need<RadioButton>(NameOfSlot(0)).SetOnSilently(true);
  ShowWaysToOthers();
}

void PVPOpponentSelectionScreen::ShowWaysToOthers() {
  const OpponentSearch& search = OpponentSearch::Instance();
  find_new_cost->SetText(search.CostOf(OthersForMoney).price.ToString());
  const bool isVideoReady = !Globals::gIsPremiumUser && QVAdSupportManager::IsVideoAvailable(PLACEMENT_PVP_PREFIGHT);
  m_btnWatchVideo->object->SetActive(isVideoReady || search.IsVideoLeft());
}

// ---- What the player does ----

void PVPOpponentSelectionScreen::CallbackDifficultySelected(size_t slot) {
  PlayTap();
  Rules().selectedOppSlot = slot;
}

void PVPOpponentSelectionScreen::FindNewOpponents(bool isAdv) {
  SeriesCalls::FindOpponents(isAdv ? OthersForVideo : OthersForMoney);
}

void PVPOpponentSelectionScreen::CallbackWatchVideoBtnClicked() {
  PlayTap();
  const OpponentSearch& search = OpponentSearch::Instance();
  if (search.IsOpen()) return;
  if (search.IsVideoLeft()) return FindNewOpponents(true);
  if (!QVAdSupportManager::IsVideoAvailable(PLACEMENT_PVP_PREFIGHT)) return ScreenCalls::Tell("", "adcolony_no_video");
  QVAdSupportManager::ShowVideoRewardAd(PLACEMENT_PVP_PREFIGHT);
}

void PVPOpponentSelectionScreen::OnSearchEnded(const OpponentSearch::Bill* bill) {
  ShowWaysToOthers();
  if (!bill || bill->kind != OthersForMoney) return;
  PvPEvents::SendSearch(*bill, ++findNewCount);
  PVPUIController::Find()->UpdateUserDataOnScreen();
}

void PVPOpponentSelectionScreen::CallbackContinueBtnClicked() {
  PlayTap();
  PvPEvents::SendChoice();
  PVPUIController::Find()->ShowScreen(PVPScreenNames::PVP_PREFIGHT_SCREEN);
}
