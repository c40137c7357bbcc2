#include "game/tagteam/screens/tag_map_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/garage/garage_visits.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/rewards/reward_system.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/popups/tag_rewards_popup.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_progression_controller.h"

using namespace ScreenCalls;

namespace {

using Screen = TagMapScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("PopUpClosed", &Screen::TellOfReplays);

constexpr const char* kBenchCard = "menuprefabs/TagTeam/robot_card/bench_robot_radio_container";
constexpr double kBeforeRewards = 1.5;  // seconds

constexpr const char* kTexts[] = {"fight_no_text",
                                  "edit_map_text",
                                  "upgrade_ladder_text",
                                  "map_screen_exit_confirm_title",
                                  "map_screen_exit_confirm_description",
                                  "replay_header_text",
                                  "replay_body_1_text",
                                  "replay_choice_continue_1_text",
                                  "replay_choice_continue_2_text",
                                  "replay_choice_note_continue_text",
                                  "difficuly_easy_text",
                                  "difficuly_medium_text",
                                  "difficuly_hard_text"};

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kBenchCard);
  for (const char* text : kTexts) check.Wants("text", text);
});

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
std::vector<RewardBox>& WaitingBoxes() { return RewardSystem::Instance().m_PlayerRewardBoxes; }
TagRewardsPopup* RewardsPopup() { return TagUIController::Find().Screen<TagRewardsPopup>(); }

}  // namespace

void TagMapScreen::Start() {
  BaseScreen::Start();
  MapScroller->nodeTapped.Add([this](int fight) { MapButtonClicked(fight); });
  MapScroller->chestTapped.Add([this](int fight) { ShowRewardAhead(fight); });
  m_objupgradebtn->clicked.Add([this](Control&) { UpgradeEditpBtnPress(true); });
  m_objeditbtn->clicked.Add([this](Control&) { UpgradeEditpBtnPress(false); });
  m_milestone_reward_box->clicked.Add([](Control&) {
    PlayTap();
    TagCalls::ShowWaitingBoxes();
    TagEvents::SendMapAction("Reward_Chest");
  });
  m_btnInfo->changed.Add([this](Control& button) {
    PlayTap();
    SetInfoSection(button.IsOn());
    if (button.IsOn()) TagEvents::SendMapAction("Info_Button");
  });
  info_section->clicked.Add([this](Control&) { m_btnInfo->SetOn(false); });
  HideScreen();
}

// ---- What it shows ----

void TagMapScreen::ShowScreen(int, int) {
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("Map_Screen");
  object->SetActive(true);
  if (Teams().m_lstRosterRobots.empty()) Teams().LoadTagLadder();  // after another save has come
  const bool isAtCheckpoint = Teams().CurrentFight().IsCheckpoint();
  if (isAtCheckpoint) Teams().RobotsHaveChanged();
  CreateBenchRobotList();
  ShowMap();
  ShowNewAchievements(eAchievementCause::TEAM_ROSTER);
  m_btnInfo->SetOnSilently(false);
  SetInfoSection(false);
  if (Globals::IsTAGMapInfoShown < 1) {
    Globals::IsTAGMapInfoShown = 1;
    m_btnInfo->SetOn(true);
    Tweens::PunchScale(m_btnInfo->object, glm::vec3(0.2f), 1);
  }
  if (isAtCheckpoint && !WaitingBoxes().empty()) {
    StartRoutine(ShowReward());
  } else {
    TellOfReplays();
  }
}

void TagMapScreen::TellOfReplays() {
  if (Globals::IsTagReplayabilityUnlocked && Teams().currentCheckPoint >= Globals::iTagReplayabilityUnlockedFightNo) {
    TagUIController::Find().ShowCustomPopUp(ePopupType::TAG_REPLAYABILITY_UNLOCKED_POPUP);
  }
}

void TagMapScreen::ShowMap() {
  auto& screen = object->Need<Widget>();
  screen.LayoutNow();
  const glm::vec2 size = screen.Size() * screen.UnitsPerPoint();
  m_objPanCamController->InitPanCamera(-size.x / 2, -2 - size.y / 2, size.x / 2, size.y / 2 - 2.5f);
  MapScroller->Create(size.x);
  m_objPanCamController->SetMap(MapScroller->object, MapScroller->Hidden());
  fight_no_text->SetText(
      GetValueText("fight_no_text", Teams().ladderProgress + 1, TagLadderInfo::Instance().GetTotalFights()));
  TagCalls::CountWaitingBoxes(*reward_count_txt);
}

void TagMapScreen::CreateBenchRobotList() {
  m_listRosterRobots->Clear();
  selectedRobot.clear();
  for (const RosterRobot& robot : Teams().m_lstRosterRobots) {
    const std::string& name = robot.r_playerRobotInfo->m_strRobotName;
    const TagRobotCard* card = TagRobotCard::AddTo(*m_listRosterRobots, kBenchCard, *robot.r_playerRobotInfo);
    if (!card) break;
    auto& choice = card->object->Need<Toggle>("selection");
    if (selectedRobot.empty()) choice.SetOnSilently(true), selectedRobot = name;
    choice.changed.Add([this, name](Control& choice) {
      if (!choice.IsOn()) return;
      PlayTap();
      selectedRobot = name;
    });
  }
  m_objeditbtn->object->SetActive(!selectedRobot.empty());
  m_objupgradebtn->object->SetActive(!selectedRobot.empty());
}

void TagMapScreen::SetInfoSection(bool isShown) {
  info_section->object->SetActive(isShown);
  m_objPanCamController->MoveCamTo(-(isShown ? MapScroller->FirstNode() : MapScroller->CurrentNode()));
}

/// The map stays where it is behind whatever covers it.
void TagMapScreen::Update() {
  const bool isCovered = m_btnInfo->IsOn() || PopupMessageScreen::m_bIsPopUpActive() || Globals::isCustomPopUpActive ||
                         !Taps::ArePassing(Kit::Sprites);
  isCovered ? m_objPanCamController->StopSwipeController() : m_objPanCamController->StartSwipeController();
}

void TagMapScreen::LateUpdate() { Teams().UpdatedRosterRobotHealth(); }

// ---- Fights ----

void TagMapScreen::MapButtonClicked(int fight) {
  if (PanCameraController::IsDragging()) return;
  PlayTap();
  const bool isCheckpoint = TagLadderInfo::Instance().IsThisCheckpoint(fight);
  if (isCheckpoint && fight < Teams().currentCheckPoint) return OfferReplay(fight);
  if (isCheckpoint) Teams().ReturnToCheckPoint();
  if (fight >= Teams().currentCheckPoint) Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::NONE;
  Teams().ladderProgress = fight;
  GoToPrefightScreen();
}

void TagMapScreen::OfferReplay(int fight) {
  const bool losesProgress = Teams().currentCheckPoint < Teams().ladderProgress;
  const std::string question =
      losesProgress ? fmt::format("[#FF1414] {}\n[#FFFFFF]{}", GetValueText("replay_choice_continue_1_text"),
                                  GetValueText("replay_choice_continue_2_text"))
                    : GetValueText("replay_body_1_text");
  PopupMessageScreen::ShowPopUpMessage(
      NotifyPopUp::NOTIFT_CUSTOM_THREE_BTN, GetValueText("replay_header_text"),
      question + "\n\n" + GetValueText("replay_choice_note_continue_text"), nullptr, nullptr,
      [this, fight](Control& button) {
        using enum eTagReplaybilityDifficulty;
        const std::string answer = button.object->Name();
        PlayTap();
        PopupMessageScreen::ClosePopUpMessage();
        if (answer == "popup_close_btn") return;
        Teams().ReturnToCheckPoint();
        Globals::eSelTagDifficulty = answer == "no_button" ? EASY : answer == "ok_button" ? MEDIUM : HARD;
        Teams().ladderProgress = fight;
        GoToPrefightScreen();
      },
      "difficuly_hard_text|difficuly_medium_text|difficuly_easy_text");
}

void TagMapScreen::GoToPrefightScreen() {
  const TagFightInfo& fight = Teams().CurrentFight();
  TagEvents::SendMapAction(fight.IsCheckpoint() ? NameOf(fight.m_eCheckPointType) : "Fight");
  if (TagCalls::IsRosterReady()) TagUIController::Find().ShowScreen("TagPrefightScreen");
}

// ---- Reward boxes ----

Routine TagMapScreen::ShowReward() {
  {
    const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
    TagCalls::PlayOnChest(*m_milestone_reward_box->object, TagCalls::kBoxWon);
    co_await RealSeconds(kBeforeRewards);
  }
  RewardsPopup()->ShowEarned(std::exchange(WaitingBoxes(), {}));
  TagCalls::CountWaitingBoxes(*reward_count_txt);
}

void TagMapScreen::ShowRewardAhead(int fight) {
  if (PanCameraController::IsDragging()) return;
  PlayTap();
  if (const auto box = TagLadderInfo::Instance().isThisRewadFight(fight)) RewardsPopup()->ShowMilestone(*box);
}

// ---- Ways out ----

void TagMapScreen::UpgradeEditpBtnPress(bool isUpgrade) {
  PlayTap();
  if (Teams().CurrentFight().IsCheckpoint()) return GoToGarage(isUpgrade);
  ScreenCalls::Ask("warning_title", isUpgrade ? "upgrade_ladder_text" : "edit_map_text",
                   [this, isUpgrade](bool isSure) {
                     if (!isSure) return;
                     Teams().ReturnToCheckPoint();
                     GoToGarage(isUpgrade);
                   });
  TagEvents::SendMapAction(isUpgrade ? "Upgrade" : "Edit_Team");
}

void TagMapScreen::GoToGarage(bool isUpgrade) {
  isUpgrade ? GarageVisits::Upgrade(TagUIController::Find(), selectedRobot)
            : GarageVisits::Edit(TagUIController::Find(), selectedRobot);
}

void TagMapScreen::HandleBackKey() {
  if (m_btnInfo->IsOn()) return m_btnInfo->SetOn(false);
  if (Teams().CurrentFight().IsCheckpoint()) return TagUIController::Find().ShowScreen("TagRosterScreen");
  ScreenCalls::Ask("map_screen_exit_confirm_title", "map_screen_exit_confirm_description", [](bool isSure) {
    if (!isSure) return;
    Teams().ReturnToCheckPoint();
    TagUIController::Find().ShowScreen("TagRosterScreen");
  });
}
