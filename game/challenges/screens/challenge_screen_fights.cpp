// The fights on the screen of a challenge: which one the player chooses, and how a won one opens the next.
#include "engine/ui/controls/taps.h"
#include "game/challenges/ch_challenge.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/screens/challenge_screen_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

namespace {

/// What stands on the node of a won fight: how many of its rewards the player has.
std::string GetFightString(const ChFight& fight) {
  if (fight.IsDaily()) return "1/1";
  return fmt::format("{}/{}", std::ranges::count(fight.m_Rewards, true, &ChFight::RewardData::m_Won),
                     fight.m_Rewards.size());
}

/// The robot whose face the opponent has.
std::string HeadOf(const ChFight::OppoData& opponent) {
  return opponent.isBuilt ? Globals::Split(opponent.m_BodyPartsOf[0], '-').front() : opponent.m_Name;
}

/// When all fights are won: the first one with a reward left.
int GetFightIndexForReplay(const std::vector<ChFight>& fights) {
  const auto open = std::ranges::find_if(
      fights, [](const ChFight& fight) { return !std::ranges::all_of(fight.m_Rewards, &ChFight::RewardData::m_Won); });
  return open == fights.end() ? 0 : open->m_index;
}

}  // namespace

void ChallengeScreen_UGUI::UpdateChallengeFightProgress() {
  const std::vector<ChFight>& fights = selectedChallenge->GetAllFights();
  const int count = static_cast<int>(fights.size());
  const int open = ChPrefs::FightIndexNeedToWin(selectedChallenge->m_Key);
  const int next = open == -1 ? count : open;
  m_way.Fill(*FightsScrollRect, *RefFightContainer, count);
  m_way.Show(next, false);
  for (const ChFight& fight : fights) {
    Ugui_CareerFightContainer* node = m_way.At(fight.m_index);
    node->InitChallengeFights(fight.m_index, [this](int index) { OnFightNodeSelect(index); });
    node->ShowFace(Utility::GetRobotPortrait(HeadOf(fight.m_OppoData)));
    node->LabelFightNo->SetText(fight.m_index < next ? GetFightString(fight) : fight.GetFtName());
  }
  SelectFight(next < count ? next : GetFightIndexForReplay(fights));
  const int inView = UGUIScreenManager::IsDeviceTypeTablet() ? 3 : 5;
  UGUIScreenManager::ScrollToItem(FightsScrollRect, SelectedFightIndex >= inView ? SelectedFightIndex : 0);
}

void ChallengeScreen_UGUI::OnFightNodeSelect(int index) {
  ScreenCalls::PlayTap();
  SelectFight(index);
}

void ChallengeScreen_UGUI::SelectFight(int index) {
  if (const auto* node = m_way.At(SelectedFightIndex)) node->imgGlow->SetActive(false);
  SelectedFightIndex = index;
  if (const auto* node = m_way.At(index)) node->imgGlow->SetActive(true);
  m_objGoBtn->SetText(BaseScreen::GetValueText(CheckReplayFight() ? "replay_map_text" : "challenges_play_text"));
}

bool ChallengeScreen_UGUI::CheckReplayFight() const {
  return ChPrefs::RewardsWonForFight(selectedChallenge->m_Key, SelectedFightIndex) > 0;
}

void ChallengeScreen_UGUI::ShowProgress() {
  const bool comesFromResult = ScreenCalls::Menu().PreviousScreenName() == ScreenNames::CH_REWARD_SCREEN &&
                               !GameController::Instance().BackFromDiffController;
  const int fight = ChStaticData::m_CHFtSelected;
  const bool isWon = FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT &&
                     ChPrefs::RewardsWonForFight(selectedChallenge->m_Key, fight) > 0;
  if (comesFromResult && isWon && !isReplayFight) StartRoutine(Animate(fight));
}

Routine ChallengeScreen_UGUI::Animate(int wonFight) {
  const TapBlock untouchable(this);
  co_await m_way.GoOn(wonFight, false);
  SelectFight(SelectedFightIndex);
}
