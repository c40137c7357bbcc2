#include "game/liveevents/screens/robot_heal_popup.h"

#include "engine/content/content_check.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/clock/server_timer.h"
#include "game/state/purse/user_data.h"

using namespace ScreenCalls;
using enum eHealMeans;

namespace {

const auto s_class = RegisterComponent<RobotHealPopup>().Operation("AddFreeHealth", &RobotHealPopup::AddFreeHealth);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"heal_text", "total_event_points_text", "healthregen_text", "robot_maxed_out_text",
                           "insufficient_funds_text", "no_internet_msg", "adcolony_no_video"}) {
    check.Wants("text", text);
  }
});

LiveEventsController& Events() { return LiveEventsController::Instance(); }

}  // namespace

void RobotHealPopup::Start() {
  PopupMessageScreen::Start();
  const auto onTap = [this](eHealMeans means, auto heal) {
    RowOf(means).Need<Button>("buy_btn").clicked.Add([heal](Control&) {
      PlayTap();
      heal();
    });
  };
  onTap(Gold, [this] { CallbackGoldBtnClicked(); });
  onTap(Score, [this] { Heal(Score); });
  onTap(Ad, [this] { CallbackWatchBtnClicked(); });
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    PlayTap();
    PopupHost::Hide(ePopupType::ROBOT_HEAL_POPUP);
  });
  HideScreen();
}

// ---- What it shows ----

void RobotHealPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void RobotHealPopup::UpdateScreen() {
  const int points = Events().selectedEvent->TotalScorePoints;
  player->ShowOwn(Events().selectedRobot->r_playerRobotInfo);
  event_score->SetText(fmt::format("{} : {}", GetValueText("total_event_points_text"), points));
  ShowPrices();
  ShowTimeLeft();
}

void RobotHealPopup::ShowPrices() {
  for (const eHealMeans means : {Gold, Score, Ad}) {
    const std::optional<int> price = EventHealing::PriceOf(means);
    Object& row = RowOf(means);
    row.SetActive(price.has_value());
    row.Need<Label>("percent").SetText(
        fmt::format("{} {}%", GetValueText("heal_text"), EventHealing::PercentOf(means)));
    if (means != Ad) row.Need<Label>("price").SetText(std::to_string(price.value_or(0)));
  }
  // The last point stays with the player.
  RowOf(Score).Need<Button>("buy_btn").SetInteractable(EventHealing::PriceOf(Score) <
                                                       Events().selectedEvent->TotalScorePoints);
}

void RobotHealPopup::ShowTimeLeft() {
  const LiveEventsController& events = Events();
  const PlayerRobotInfo& robot = *events.selectedRobot->r_playerRobotInfo;
  const int64_t healing =
      ServerTimer::Instance()->GetCurretTimeInSeconds() - events.GetHealthTimeStamp(robot.m_strRobotName);
  const TimeSpan left =
      events.GetTimeRemaining(robot.MyAPS().Rank(), player->Health()) - TimeSpan::Seconds(static_cast<double>(healing));
  const bool isWell = player->Health() >= 100;
  pricing_section->SetActive(!isWell);
  heal_time->SetText(isWell ? GetValueText("robot_maxed_out_text")
                            : fmt::format("{} {:02}H:{:02}M:{:02}S", GetValueText("healthregen_text"),
                                          24 * left.Days() + left.Hours(), left.Minutes(), left.Seconds()));
  if (isWell || left > TimeSpan()) return;
  events.UpdateRobotHealth(robot);
  player->ShowOwn(events.selectedRobot->r_playerRobotInfo);
}

void RobotHealPopup::LateUpdate() {
  Events().selectedRobot ? ShowTimeLeft() : PopupHost::Hide(ePopupType::ROBOT_HEAL_POPUP);  // another save has come
}

// ---- Healing ----

void RobotHealPopup::Heal(eHealMeans means) {
  if (!EventHealing::Heal(means)) return;
  m_paid = TapBlock(this);  // a second tap would pay once more
  In(0.3, "paid", [this] { m_paid = {}; });
  UpdateScreen();
  PopupHost::UpdateUserData();
}

void RobotHealPopup::CallbackGoldBtnClicked() {
  const int missing = *EventHealing::PriceOf(Gold) - UserData::Instance().m_objBalance.Cash();
  if (missing <= 0) return Heal(Gold);
  if (!Shortfall::OpenMinistore(eStoreType::CASH, missing, "RobotHealPopup", "RobotHealth")) {
    Tell("", "insufficient_funds_text");
  }
}

void RobotHealPopup::CallbackWatchBtnClicked() {
  constexpr const char* kVideo = QVAdSupportManager::PLACEMENT_EVENT_PREFIGHT;
  if (!CheckOnline()) return;
  if (!QVAdSupportManager::IsVideoAvailable(kVideo)) return Tell("", "adcolony_no_video");
  QVAdSupportManager::ShowVideoRewardAd(kVideo);
}
