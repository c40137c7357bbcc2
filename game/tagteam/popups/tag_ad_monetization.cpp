/*
 * Lets the player pick a wounded robot of his roster and heals it once a video has been watched.
 * ShowScreen sets up the choice, and a tap on a card remembers the robot's name and starts the
 * video. The reward comes back later through EnableRewardPopup, which knows the robot only by that
 * remembered name, and swaps the cards for the healed robot if the panel is still open.
 */
#include "game/tagteam/popups/tag_ad_monetization.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/button.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/robots/player_robot_info.h"
#include "game/tagteam/tag_healing.h"
#include "game/tagteam/tag_progression_controller.h"

using namespace QVAdSupportManager;

namespace {

using Panel = TagAdMonetization;
// The operations are found by these strings, so they must stay as their callers spell them.
const auto s_class = RegisterComponent<Panel>()
                         .Operation("ShowScreen", &Panel::ShowScreen)
                         .Operation("HideScreen", &Panel::HideScreen)
                         .Operation("EnableRewardPopup", &Panel::EnableRewardPopup);

constexpr size_t kCards = TagProgressionController::MAX_ROSTER_SIZE;
constexpr double kWarningStays = 2;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"ad_regen_before_header_text", "ad_regen_before_text", "ad_regen_warning_text",
                           "ad_regen_after_text", "adcolony_no_video"}) {
    check.Wants("text", text);
  }
});

std::vector<RosterRobot>& Roster() { return TagProgressionController::Instance().m_lstRosterRobots; }
std::string NameOfCard(size_t place) { return fmt::format("team_robo_container{}", place); }

}  // namespace

void TagAdMonetization::Start() {
  for (size_t i = 0; i < kCards; ++i) {
    user_roster_robots->Need(NameOfCard(i)).Need<Button>("bg").clicked.Add([this, i](Control&) { OnClickAdRobot(i); });
  }
  object->Need<Button>("popup_close_btn").clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HideScreen();
  });
}

// Also undoes what EnableRewardPopup has left behind: the single healed robot, the hidden cards
// and the text about the healing.
void TagAdMonetization::ShowScreen() {
  object->SetActive(true);
  regen_robot->object->SetActive(false);
  user_roster_robots->SetActive(true);
  PopulateTeam();
  ad_header_text->SetText(BaseScreen::GetValueText("ad_regen_before_header_text"));
  ad_sub_header->SetText(BaseScreen::GetValueText("ad_regen_before_text"));
  ad_optional_text->SetText(BaseScreen::GetValueText("ad_regen_warning_text"));
  ad_optional_text->object->SetActive(false);
  ad_health_regenrated->SetText("");
}

void TagAdMonetization::PopulateTeam() {
  for (size_t i = 0; i < kCards; ++i) {
    Object& card = user_roster_robots->Need(NameOfCard(i));
    // Cards beyond the roster are hidden, so a tap can't ask for a missing place: with 2 robots
    // only cards 0 and 1 stay.
    card.SetActive(i < Roster().size());
    if (i < Roster().size()) card.Need<TagRobotCard>().ShowOwn(*Roster()[i].r_playerRobotInfo);
  }
}

void TagAdMonetization::OnClickAdRobot(size_t place) {
  ScreenCalls::PlayTap();
  const RosterRobot& robot = Roster().at(place);
  if (!TagHealing::IsWounded(robot)) {
    StartRoutine(Warn());
  } else if (IsVideoAvailable(PLACEMENT_TAG_PREFIGHT)) {
    // Must be set before the video starts, as the reward brings a percentage but no robot.
    m_chosenRobot = robot.r_playerRobotInfo->m_strRobotName;
    ShowVideoRewardAd(PLACEMENT_TAG_PREFIGHT);
  } else {
    ScreenCalls::Tell("", "adcolony_no_video");
  }
}

/// The robot is well.
Routine TagAdMonetization::Warn() {
  ad_optional_text->object->SetActive(true);
  co_await RealSeconds(kWarningStays);
  ad_optional_text->object->SetActive(false);
}

void TagAdMonetization::EnableRewardPopup(int percentageIncrease) {
  // The healing stands first in the condition so that it happens even when the panel is closed;
  // the other way round the player would lose his reward.
  if (!TagHealing::HealByVideo(m_chosenRobot, percentageIncrease) || !object->IsActive()) return;
  user_roster_robots->SetActive(false);
  ad_optional_text->object->SetActive(false);
  ad_sub_header->SetText("");
  ad_health_regenrated->SetText(BaseScreen::GetValueText("ad_regen_after_text", percentageIncrease));
  regen_robot->object->SetActive(true);
  // Looked up after the healing, so that the card shows the new health.
  regen_robot->ShowOwn(*TagProgressionController::Instance().GetRosterRobot(m_chosenRobot)->r_playerRobotInfo);
  regen_robot->FlashHealing();
}
