#include "game/liveevents/screens/event_prefight_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/toggle.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/boost_shop/boost_place.h"
#include "game/garage/garage_visits.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

using namespace ScreenCalls;

namespace {

using Screen = EventPrefightScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("PopUpClosed", &Screen::PopUpClosed);

constexpr const char* kTile = "menuprefabs/LiveEvents/event_robot_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kTile);
  for (const char* text : {"no_eligible_robot_text", "event_tip_text", "bonus_reward_text"}) {
    check.Wants("text", text);
  }
});

LiveEventsController& Events() { return LiveEventsController::Instance(); }
LiveEventsUIController& Mode() { return LiveEventsUIController::Find(); }

}  // namespace

void EventPrefightScreen::Start() {
  BaseScreen::Start();
  object->Need<Button>("player_buff").clicked.Add([](Control&) {
    PlayTap();
    Mode().ShowCustomPopUp(ePopupType::TAPPABLE_BUFF);
  });
  heal_btn->clicked.Add([](Control&) {
    PlayTap();
    Mode().ShowCustomPopUp(ePopupType::ROBOT_HEAL_POPUP);
  });
  for (const auto& [button, visit] :
       {std::pair(upgrade_btn.Get(), &GarageVisits::Upgrade), std::pair(edit_btn.Get(), &GarageVisits::Edit)}) {
    button->clicked.Add([visit = visit](Control&) {
      PlayTap();
      visit(Mode(), Events().selectedRobot->r_playerRobotInfo->m_strRobotName);
    });
  }
  object->Need<Button>("add_btn").clicked.Add([this](Control&) { CallAddRobotBtnClicked(); });
  find_opp_btn->clicked.Add([this](Control&) { CallbackFindOppClicked(); });
  object->Need<Button>("fight_btn").clicked.Add([this](Control&) { CallbackFightBtnClicked(); });
  HideScreen();
}

// ---- As a screen ----

void EventPrefightScreen::ShowScreen(int, int) {
  if (!Events().selectedEvent) return Mode().ShowScreen("EventSelectionScreen");
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
  Mode().OnInternetConnectivityStatusChange(InternetCheker::bInternetAvailable());
}

void EventPrefightScreen::HideScreen() {
  if (std::exchange(m_countDown, {})) Mode().UserDataScreenObject()->EnableUserData();
  object->SetActive(false);
}

void EventPrefightScreen::UpdateScreen() {
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("PreFight_Screen");
  const LiveEvent& event = *Events().selectedEvent;
  m_countDown.reset();
  event_info->Show(event);
  const float points = event.GetMultiplier() * static_cast<float>(event.GetDifficultyPoints(event.selectedDifficulty));
  fight_points->SetText(std::to_string(static_cast<int>(points)));
  UpdateBonusRewardText();
  CreateRobotsScroll();
  ShowOpponent();
}

void EventPrefightScreen::LateUpdate() {
  if (m_untouchable[0].IsHeld()) return;
  Mode().LeaveEventThatIsOver();
  if (!object->IsActive()) return;
  ShowHealing();
  CountDown();
}

void EventPrefightScreen::HandleBackKey() {
  m_countDown ? CallbackFightBtnClicked() : Mode().ShowScreen("EventSelectionScreen");
}

void EventPrefightScreen::PopUpClosed(int popup) {
  switch (static_cast<ePopupType>(popup)) {
    case ePopupType::TAPPABLE_BUFF:
      return ShowBoost(*player_buff, UserData::Instance().CurrentTappableBuff());
    case ePopupType::ROBOT_HEAL_POPUP:
    case ePopupType::ROBOT_OFFER_POPUP:
      return UpdateScreen();
    default:
      return;
  }
}

// ---- The player's robots ----

void EventPrefightScreen::CreateRobotsScroll() {
  robots_scroll->Clear();
  const auto robots = Events().selectedEvent->GetEligibleRobots();
  robot_offers->Show(eGameModes::LIVE_EVENTS, robots.size());
  if (robots.empty()) return Mode().TellAndGoToEvents("no_eligible_robot_text");
  int chosen = 0;
  for (const auto& robot : robots) {
    Object* tile = CreateFromResource(kTile);
    if (!tile) return;
    const int place = robots_scroll->Count();
    const auto& last = Events().selectedRobot;
    if (last && Globals::Equals(robot->m_strRobotName, last->r_playerRobotInfo->m_strRobotName)) chosen = place;
    robots_scroll->Add(tile);
    ChangSpriteTextObject(tile);
    Events().UpdateRobotHealth(*robot);
    tile->Need<EventRobotCard>().ShowOwn(robot);
    tile->Need<Toggle>("selection").changed.Add([this, robot](Control& choice) {
      if (choice.IsOn()) CallbackRobotSelected(robot);
    });
  }
  robots_scroll->ItemAt(chosen)->Need<Toggle>("selection").SetOn(true);
  robots_scroll->ScrollToItem(chosen);
}

void EventPrefightScreen::CallbackRobotSelected(std::shared_ptr<PlayerRobotInfo> robot) {
  PlayTap();
  player->ShowOwn(robot);
  Events().selectedRobot = {robot, player->Health()};
  Globals::playerRobot = robot;  // reports on what the player buys here name it
}

void EventPrefightScreen::UpdateBonusRewardText() {
  const LiveEvent& event = *Events().selectedEvent;
  bonus_reward_txt->SetText(
      event.m_sBonusScoreRoboName.empty()
          ? GetValueText("event_tip_text")
          : GetValueText("bonus_reward_text", Globals::ToUpper(event.m_sBonusScoreRoboName),
                         GetValueText(Globals::ToLower(NameOf(event.m_eBonusScoreRoboLeague)) + "_text"),
                         event.m_iBonusScore));
}

/// A robot that can't fight any more calls for help.
void EventPrefightScreen::ShowHealing() {
  heal_btn->SetInteractable(!m_countDown && player->Health() < 100);
  const bool isDown = player->Health() == 0;
  if (heal_pulse->IsEnabled() && !isDown) heal_pulse->Reset();
  heal_pulse->SetEnabled(isDown);
}

void EventPrefightScreen::CallAddRobotBtnClicked() {
  PlayTap();
  switch (Events().selectedEvent->entryCond) {
    case eEventEntryCond::ByorElement:
      return GarageVisits::Build(Mode());
    case eEventEntryCond::Legend:
      return GarageVisits::Buy(Mode());
    case eEventEntryCond::Rating:
    case eEventEntryCond::OwnedCount:
      return GarageVisits::BuyOrBuild(Mode());
  }
}
