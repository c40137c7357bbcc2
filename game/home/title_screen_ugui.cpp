#include "game/home/title_screen_ugui.h"

#include "engine/storage/preferences.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/home/upper_home.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/reports/reward_reports.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_tables.h"

namespace {

const auto s_class = RegisterComponent<TitleScreen_UGUI>()
                         .Operation("ShowExitConfirmation", &TitleScreen_UGUI::ShowExitConfirmation)
                         .Operation("ShowExitConfirmation1", &TitleScreen_UGUI::ShowExitConfirmation1);

using namespace Globals;

/// Where the locked places say that they open.
constexpr int kChallengesOpenAtFight = 3, kChallengesOpenAtTier = 1, kOffersOpenAtLevel = 3;

/// The button of the event's kind, with the time that is left.
void ShowEvent(Button& generic, Button& special, const std::optional<UpperHome::RunningEvent>& event) {
  const bool isShown = event && !event->isAllClaimed && !BYORTutorialModeActive && Utility::CheckInternetConnection();
  generic.object->SetActive(isShown && !event->isSpecial);
  special.object->SetActive(isShown && event->isSpecial);
  if (!isShown) return;
  const Button& button = event->isSpecial ? special : generic;
  if (auto* timer = button.object->FindDescendant<Label>("Timer_Text")) timer->SetText(event->timeLeft);
}

}  // namespace

void TitleScreen_UGUI::Start() {
  UpperHome::OnMoreGamesClosed.Add(this, &TitleScreen_UGUI::UpdateMoreGamesButton);
  UpperHome::OnTitleOfferBought.Add(this, &TitleScreen_UGUI::OnTitleOfferBought);
  BindButtons();
  HidePanel();
}

void TitleScreen_UGUI::Destroyed() {
  UpperHome::OnMoreGamesClosed.Remove(this, &TitleScreen_UGUI::UpdateMoreGamesButton);
  UpperHome::OnTitleOfferBought.Remove(this, &TitleScreen_UGUI::OnTitleOfferBought);
}

void TitleScreen_UGUI::ShowScreen(int index, int subIndex) {
  using enum eUGUIScreenPanels;
  ScreenCalls::ShowPanels({UserDataPanel, InnerWindowPanel, BackgroundPanel, HomeScreen2DRobot});
  if (index != 0) m_index = index;
  if (subIndex != 0) m_subIndex = subIndex;
  if (!bIsChristmaxFestivalFlag) IsChristmasCalenderExpired = 1;
  object->SetActive(true);
  ShowLabels();
  UpdateScreen();
  ShowNewAchievements(eAchievementCause::PLAY_TIME);
  BuildTitleOffers();
  ShowCalendarEventButton();
  ShowZozaEventButton();
  const auto tellNews = [self = Ref(this)] {
    if (self && self->object->IsActive()) self->CheckForPopups();
  };
  isFirstFTUECompleted() ? UpperHome::AskPlayer(tellNews) : tellNews();
  if (CurrTutorialState == eTutorialStates::TITLE_GAME_INTRODUCTION) ShowWelcome();
  PlaceRobot();
  UpperHome::UpdateUserTypeAndMarketTier();
  CheckForTimeBasedChallenge();
  UpdateDailyObjective();
  UpdateMoreGamesButton();
  PlayerWalletQVA::SendPlayerSummaryQVA();
}

void TitleScreen_UGUI::UpdateScreen() {
  RateUsButton->object->SetActive(Globals::gRateUsEnable && Preferences::Shared().GetInt("rateus") == 0);
}

void TitleScreen_UGUI::ShowWelcome() {
  using enum eUGUIScreenPanels;
  UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle();
  panels->InitSelectiveComponent(WelcomeTutorial, [panels] { panels->ShowScreen(WelcomeTutorial); });
}

void TitleScreen_UGUI::ShowLabels() {
  BaseScreen::ChangSpriteTextObject(object);
  const auto show = [](Label& label, const char* key) { label.SetText(BaseScreen::GetValueText(key)); };
  show(*Garage_text, "garage_text");
  show(*Career_text, "enter_text");
  show(*DOHeaderText, "DC_home_screen_banner_text");
  show(*DisabledDOHeaderText, "DC_home_screen_banner_text");
  show(*DisabledTitleOfferHeaderText, "special_deals_text");
  DisabledDOUnlockText->SetText(
      BaseScreen::GetValueText("le_uc_2_text", kChallengesOpenAtFight, kChallengesOpenAtTier));
  DisabledTitleOffeUnlockText->SetText(BaseScreen::GetValueText("le_uc_1_text", kOffersOpenAtLevel));
}

void TitleScreen_UGUI::BuildTitleOffers() {
  TitleOfferScrollView->Clear();
  const int count = UpperHome::CountTitleOffers();
  for (int i = 0; i < count; ++i) {
    Object* tile = CreateFromResource("menuprefabs/title_offers/Ugui_TitleOffer");
    if (!tile) break;
    tile->SetName(fmt::format("container_{}", i));
    TitleOfferScrollView->Add(tile);
    UpperHome::FillTitleOffer(*tile, i);
  }
  TransTitleOffer->SetActive(count > 0);
  TransDisabledTitleOffer->SetActive(count == 0);
}

void TitleScreen_UGUI::OnTitleOfferBought() {
  if (!object->IsActive()) return;
  BuildTitleOffers();
  ScreenCalls::ShowPanels({eUGUIScreenPanels::HomeScreen2DRobot});  // it may be the selected robot that has grown
}

void TitleScreen_UGUI::ShowCalendarEventButton() {
  ShowEvent(*CalendarEventGenericBtn, *CalendarEventSpecialBtn, UpperHome::GetCalendarEvent());
}
void TitleScreen_UGUI::ShowZozaEventButton() {
  ShowEvent(*ZozaEventGenericBtn, *ZozaEventSpecialBtn, UpperHome::GetZozaEvent());
}

void TitleScreen_UGUI::UpdateDailyObjective() {
  UpperHome::CheckAndUpdateDailyChallenge();
  const bool isOpen =
      CustomPlayerPref::GetInt("Key_bIsChallngeModeUnlocked") == 1 && UpperHome::GetEndOfDailyChallenge().has_value();
  TransDailyObjective->SetActive(isOpen);
  TransDisabledDailyObjective->SetActive(!isOpen);
}

void TitleScreen_UGUI::UpdateMoreGamesButton() {
  const bool isReady = UpperHome::IsMoreGamesReady();
  MoreGamesButton->object->SetActive(isReady);
  if (const auto picture = isReady ? UpperHome::GetMoreGamesPicture() : nullptr)
    MoreGames_RawImage->SetPicture(picture);
}

void TitleScreen_UGUI::PlaceRobot() {
  MainController& menu = *GameController::Instance().MainControllerHandle();
  menu.LoadRobot();
  if (menu.m_objCamController) menu.m_objCamController->StopSwipeController();
}

bool TitleScreen_UGUI::IsRobotReady() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  return !robot || robot->IsComplete();
}

std::string TitleScreen_UGUI::GetTimeOfDailyChallenge(TimeSpan left) const {
  return Utility::GetTimeRemainingText(left.TotalSeconds());
}

void TitleScreen_UGUI::LateUpdate() {
  ShowCalendarEventButton();
  ShowZozaEventButton();
  const std::optional<DateTime> end = UpperHome::GetEndOfDailyChallenge();
  if (!end) return;
  const TimeSpan left = *end - GetDateTime();
  if (left > TimeSpan()) {
    DOTimerText->SetText(GetTimeOfDailyChallenge(left));
  } else {
    UpperHome::CheckAndUpdateDailyChallenge();
  }
}
