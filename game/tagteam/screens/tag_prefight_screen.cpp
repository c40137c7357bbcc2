#include "game/tagteam/screens/tag_prefight_screen.h"

#include "engine/content/content_check.h"
#include "engine/core/random.h"
#include "engine/scene/template.h"
#include "game/arena/boost_shop/boost_place.h"
#include "game/arena/boost_shop/tappable_buff_popup_screen.h"
#include "game/fight/rps_system.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_fight.h"
#include "game/tagteam/tag_healing.h"
#include "game/tagteam/tag_opponents.h"
#include "game/tagteam/tag_progression_controller.h"

using namespace ScreenCalls;
using enum eTagLadderType;

namespace {

using Screen = TagPrefightScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("PopUpClosed", &Screen::PopUpClosed)
                         .Operation("SendVideoAnswer", &Screen::SendVideoAnswer)
                         .Operation("AddFreeBuffReward", &Screen::AddFreeBuffReward)
                         .Operation("NavigateToFightAfterAdReward", &Screen::NavigateToFightAfterAdReward);

constexpr const char* kBenchCard = "menuprefabs/TagTeam/robot_card/bench_robot_button_container";
constexpr int kDescriptions = 6, kFirstOrdinary = 3, kLastOrdinary = 5;

std::string KeyOfDescription(int number) { return fmt::format("prefight_random_{}_text", number); }

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kBenchCard);
  for (int i = 1; i <= kDescriptions; ++i) check.Wants("text", KeyOfDescription(i));
  for (const char* text : {"current_recommended_text", "prefight_edit_team_text", "checkpoint_text", "milestone_text",
                           "rps_damage", "warning_title"}) {
    check.Wants("text", text);
  }
});

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
std::vector<RosterRobot>& Roster() { return Teams().m_lstRosterRobots; }
BoostSystem& Boosts() { return UserData::Instance().m_BoostSystem; }

std::string Rank(int rank, const char* color) {
  return fmt::format("{} {}{}[#FFFFFF]", Globals::RANK_SYMBOL, color, rank);
}

/// Elements count on the last ladder alone.
void ShowElement(const TagRobotCard& card, const RobotInfo& robot) {
  Object& info = card.object->Need("rps_info");
  const eElement element = robot.CustomRobotData ? robot.CustomRobotData->IsAnyPartElement() : eElement::NONE;
  info.SetActive(Teams().SelectedLadderType() == TAG_LADDER_3 && element != eElement::NONE);
  if (!info.IsActive()) return;
  info.Need<Label>("rps_element").SetText(Globals::GetElementSymbol(element));
  info.Need<Label>("percent_value")
      .SetText(fmt::format("{} % {}", RPSsystem::Instance().GetDamagePercent(robot),
                           BaseScreen::GetValueText("rps_damage")));
}

void ShowBoosts(const Object& section, const BoostSystem::Slots& boosts) {
  for (size_t i = 0; i < boosts.size(); ++i) ShowBoost(section.Need(fmt::format("buff_{}", i)), boosts[i]);
}

}  // namespace

void TagPrefightScreen::Start() {
  BaseScreen::Start();
  for (size_t i = 0; i < TagProgressionController::MAX_TEAM_SIZE; ++i) {
    auto& choice = m_transPlayerSection->Need(fmt::format("robotcard_{}", i)).Need<Toggle>("selection");
    choice.changed.Add([this, i](Control& choice) {
      if (!choice.IsOn()) return;
      PlayTap();
      m_iSelPlayingRobot = i;
    });
  }
  for (int i = 0; i < BoostSystem::MAX_BOOST_COUNT; ++i) {
    m_transPlayerBuffSection->Need<Button>(fmt::format("buff_{}", i)).clicked.Add([i](Control&) {
      PlayTap();
      if (auto* shop = TagUIController::Find().Screen<TappableBuffPopUpScreen>()) shop->SetBuffIndex(i);
      TagUIController::Find().ShowCustomPopUp(ePopupType::TAPPABLE_BUFF);
      TagEvents::SendPrefightAction(fmt::format("Boost_{}", i + 1));
    });
  }
  m_btnFight->clicked.Add([this](Control&) { CallbackFightBtnClicked(); });
  m_objPlayVideoBtn->clicked.Add([this](Control&) { CallbackVideoPlayBtnClicked(); });
  m_EditTeamButton->clicked.Add([this](Control&) { OnEditRobotBtnPressed(); });
  m_milestone_reward_box->clicked.Add([](Control&) {
    PlayTap();
    TagCalls::ShowWaitingBoxes();
    TagEvents::SendPrefightAction("Reward_Chest");
  });
  m_rps_info_button->clicked.Add([](Control&) {
    PlayTap();
    TagUIController::Find().ShowCustomPopUp(ePopupType::TAG_ELEMENT_INFO_POPUP);
  });
  m_openPaidHealth->clicked.Add([](Control&) {
    PlayTap();
    Globals::bIsPaidHealthPopUpActive = true;
    TagUIController::Find().ShowCustomPopUp(ePopupType::TAG_PAID_HEALTH_POPUP);
  });
  m_openAdMonetization->clicked.Add([this](Control&) {
    PlayTap();
    m_objTagAdMonetization->ShowScreen();
  });
  m_btnInfo->changed.Add([this](Control& button) {
    PlayTap();
    SetInfoSection(button.IsOn());
    if (button.IsOn()) TagEvents::SendPrefightAction("Info_Button");
  });
  info_section->clicked.Add([this](Control&) { m_btnInfo->SetOn(false); });
  HideScreen();
}

// ---- As a screen ----

void TagPrefightScreen::ShowScreen(int, int) {
  object->SetActive(true);
  CloseAdPanel();
  Globals::bIsPaidHealthPopUpActive = false;      // the player may have left that popup for the store
  if (Roster().empty()) Teams().LoadTagLadder();  // another save has come
  UpdateScreen();
  speedo_meter_bar->Show(TagOpponents::CalculateDifficulty(Teams().CurrentFight()));
  EnableDisableFreeVideoBtn();
}

void TagPrefightScreen::UpdateScreen() {
  const TagFightInfo& fight = TagFight::Prepare();
  ShowRobots();
  ShowBench();
  ShowRating();
  UpdatePlayerBuffSection();
  UpdateOppBuffSection();
  m_transCheckpointSection->SetActive(fight.IsCheckpoint());
  m_CheckpointTxt->SetText(
      GetValueText(fight.m_eCheckPointType == eCheckPointType::MILESTONE ? "milestone_text" : "checkpoint_text"));
  m_FightDescTxt->SetText(GetValueText(KeyOfDescription(
      fight.IsCheckpoint() ? Random::Range(1, kDescriptions + 1) : Random::Range(kFirstOrdinary, kLastOrdinary + 1))));
  reward_bg->SetActive(Globals::eSelTagDifficulty == eTagReplaybilityDifficulty::NONE);
  m_RewardQuantityTxt->SetText(fmt::format("{} [#F8C949]{}", Globals::SILVER_SYMBOL, fight.m_sFightReward));
  TagCalls::CountWaitingBoxes(*m_RewardCntTxt);
  m_rps_info_button->object->SetActive(Teams().SelectedLadderType() == TAG_LADDER_3);
  m_btnInfo->SetOnSilently(false);
  SetInfoSection(false);
  Globals::bIsPlayVideoAvaiable = QVAdSupportManager::IsVideoAvailable(QVAdSupportManager::PLACEMENT_TAG_PREFIGHT);
}

void TagPrefightScreen::LateUpdate() {
  if (!Globals::bIsPaidHealthPopUpActive) Teams().UpdatedRosterRobotHealth();
  speedo_meter_bar->Follow(TagOpponents::CalculateDifficulty(Teams().CurrentFight()));
  ShowHealing();
}

void TagPrefightScreen::HandleBackKey() {
  if (m_untouchable[0].IsHeld()) return;
  if (m_btnInfo->IsOn()) return m_btnInfo->SetOn(false);
  if (!CloseAdPanel()) TagUIController::Find().ShowScreen("TagMapScreen");
}

bool TagPrefightScreen::CloseAdPanel() {
  const bool wasOpen = m_objTagAdMonetization->object->IsActive();
  m_objTagAdMonetization->HideScreen();
  return wasOpen;
}

void TagPrefightScreen::PopUpClosed(int popup) {
  if (popup == static_cast<int>(ePopupType::TAG_PAID_HEALTH_POPUP)) Globals::bIsPaidHealthPopUpActive = false;
  ShowPurchases();
}

void TagPrefightScreen::ShowPurchases() {
  UpdatePlayerBuffSection();
  TagUIController::Find().UpdateUserDataOnScreen();
}

// ---- What it shows ----

void TagPrefightScreen::ShowRobots() {
  TagRobotCard::ShowTeam(*m_transPlayerSection, Teams().GetRobotListFromRoster(),
                         [](TagRobotCard& card, const PlayerRobotInfo& robot) {
                           card.ShowOwn(robot);
                           ShowElement(card, robot);
                         });
  TagRobotCard::ShowTeam(*m_transOppSection, Teams().m_objCurrentOpponentRobotInfoList,
                         [](TagRobotCard& card, const RobotInfo& robot) {
                           card.ShowOpponent(robot);
                           ShowElement(card, robot);
                         });
}

void TagPrefightScreen::ShowBench() {
  m_listRosterRobots->Clear();
  scrollFrame->SetActive(true);  // cards can't be filled below a hidden one
  for (size_t i = TagProgressionController::MAX_TEAM_SIZE; i < Roster().size(); ++i) {
    const TagRobotCard* card = TagRobotCard::AddTo(*m_listRosterRobots, kBenchCard, *Roster()[i].r_playerRobotInfo);
    if (!card) break;
    card->object->Need<Button>("robot_bg").clicked.Add([this, i](Control&) {
      PlayTap();
      Swap(i);
    });
  }
  scrollFrame->SetActive(m_listRosterRobots->Count() > 0);
}

/// The player's is red while it is too low.
void TagPrefightScreen::ShowRating() {
  const int own = TagOpponents::PlayerRating(), recommended = Teams().CurrentFight().m_iRecommendedRating;
  const char* color = own < recommended ? "[#FF1414]" : "[#0BC756]";
  m_ReqRatingTxt->SetText(GetValueText("current_recommended_text", Rank(own, color), Rank(recommended, color)));
}

void TagPrefightScreen::UpdatePlayerBuffSection() { ShowBoosts(*m_transPlayerBuffSection, Boosts().m_PlayerBoosts); }

void TagPrefightScreen::UpdateOppBuffSection() {
  const BoostSystem::Slots& boosts = Boosts().m_AIBoosts;
  ShowBoosts(*m_transOppBuffSection, boosts);
  for (size_t i = 0; i < boosts.size(); ++i) {
    m_transOppBuffSection->Need(fmt::format("buff_{}", i)).SetActive(boosts[i] != eTappableBuff::INVALID);
  }
}

/// Help for wounded robots: on the second ladder for a video, on the others for cash.
void TagPrefightScreen::ShowHealing() {
  const bool isOffered =
      std::ranges::any_of(Roster(), &TagHealing::IsWounded) && !Teams().CurrentFight().IsCheckpoint();
  const bool isForVideo = Teams().SelectedLadderType() == TAG_LADDER_1;
  m_openAdMonetization->object->SetActive(isOffered && isForVideo && Globals::gSupersonicEnable &&
                                          Globals::bIsPlayVideoAvaiable);
  m_openPaidHealth->object->SetActive(isOffered && !isForVideo &&
                                      std::ssize(Roster()) >= Teams().m_iRefillUnlockRobotCnt);
}

void TagPrefightScreen::SetInfoSection(bool isShown) {
  const bool hasBench = m_listRosterRobots->Count() > 0;
  info_section->object->SetActive(isShown);
  info_section->object->Need("prefight_info_3_text").SetActive(!hasBench);
  info_section->object->Need("prefight_info_4_text").SetActive(hasBench);
}

// ---- The player's team ----

void TagPrefightScreen::Swap(size_t benchPlace) {
  if (m_iSelPlayingRobot == kNobody) return;
  Teams().SwapRosterRobots(static_cast<int>(m_iSelPlayingRobot), static_cast<int>(benchPlace));
  ShowRobots();
  ShowRating();
  const int card = static_cast<int>(benchPlace) - TagProgressionController::MAX_TEAM_SIZE;
  m_listRosterRobots->ItemAt(card)->Need<TagRobotCard>().ShowOwn(*Roster()[benchPlace].r_playerRobotInfo);
}

/// In the middle of a stretch that costs the way since the last checkpoint.
void TagPrefightScreen::OnEditRobotBtnPressed() {
  TagEvents::SendPrefightAction("Edit_Team");
  if (Teams().CurrentFight().IsCheckpoint()) {
    PlayTap();
    return TagUIController::Find().ShowScreen("TagRosterScreen");
  }
  ScreenCalls::Ask("warning_title", "prefight_edit_team_text", [](bool isSure) {
    if (!isSure) return;
    Teams().ReturnToCheckPoint();
    TagUIController::Find().ShowScreen("TagRosterScreen");
  });
}
