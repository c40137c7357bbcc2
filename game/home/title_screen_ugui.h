#pragma once
#include "engine/core/date_time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/named_panel.h"

/// The home screen, where the player comes in: the selected robot in the ring, the ways to the fights and the garage,
/// and what goes on today. Each time it opens it also queues the popups that have news for him.
class TitleScreen_UGUI : public NamedPanel<eUGUIScreenPanels::TitleScreenPanel> {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  int GetIndex() override { return m_index; }
  int GetSubIndex() override { return m_subIndex; }

  // ---- For the menu's controller ----
  /// The back key on the home screen.
  void ShowExitConfirmation();
  /// The same on the reward of the tutorial's fight.
  void ShowExitConfirmation1();
  void ShowCalendarEventButton();
  void ShowZozaEventButton();
  /// Announces a challenge that can be played only now; other screens do so too.
  static void CheckForTimeBasedChallenge();

  void Start() override;
  void LateUpdate() override;
  void Destroyed() override;

 protected:
  /// Greets a new player, over nothing but the ring.
  virtual void ShowWelcome();
  /// More popups that wait for their turn, beside those that all home screens have.
  virtual void QueueNews() {}
  /// Until the daily challenge ends, as the player reads it.
  virtual std::string GetTimeOfDailyChallenge(TimeSpan left) const;
  /// A robot that is still being built can't fight: then the player is told, and may go to the garage.
  static bool CheckRobot();
  /// Tells analytics what the player did here.
  static void SendEvent(const std::string& event, const std::string& subEvent = "Main_Menu");
  void UpdateMoreGamesButton();

 private:
  void ShowLabels();
  void BuildTitleOffers();
  void OnTitleOfferBought();
  void UpdateDailyObjective();
  void PlaceRobot();
  /// A robot that is still being built can't fight.
  static bool IsRobotReady();

  // ---- News, see title_screen_popups.cpp ----
  void CheckForPopups();

  // ---- Buttons, see title_screen_buttons.cpp ----
  void BindButtons();
  void OnCareerModeButtonClicked(Control&);
  void OnGarageModeButtonClicked(Control&);
  void OnSettingsButtonClicked(Control&);
  void OnMoreGamesButtonClicked(Control&);
  void OnRateUsButtonClicked(Control&);
  void OnDailyCalendarButtonClicked(Control&);
  void OnDailyObjectiveBtnClicked(Control&);
  void OnGPGSButtonClicked(Control&);

  int m_index = 0;
  int m_subIndex = 0;

  Child<Button> CareerModeButton{this, "CareerModeButton"};
  Child<Label> Career_text{this, "Career_text"};
  Child<Button> GarageModeButton{this, "GarageModeButton"};
  Child<Label> Garage_text{this, "Garage_text"};
  Child<Button> SettingsButton{this, "SettingsButton"};
  Child<Button> MoreGamesButton{this, "MoreGamesButton"};
  Child<Image> MoreGames_RawImage{this, "MoreGames_RawImage"};
  Child<Button> RateUsButton{this, "RateUsButton"};
  Child<Button> DailyCalendarButton{this, "DailyCalendarButton"};
  Child<Button> GPGSButton{this, "GPGSButton"};
  // An event has one of two buttons, by its kind.
  Child<Button> CalendarEventGenericBtn{this, "CalendarEventGenericBtn"};
  Child<Button> CalendarEventSpecialBtn{this, "CalendarEventSpecialBtn"};
  Child<Button> ZozaEventGenericBtn{this, "ZozaEventGenericBtn"};
  Child<Button> ZozaEventSpecialBtn{this, "ZozaEventSpecialBtn"};
  Child<Object> TransDailyObjective{this, "TransDailyObjective"};
  Child<Button> DailyObjectiveBtn{this, "DailyObjectiveBtn"};
  Child<Label> DOTimerText{this, "DOTimerText"};
  Child<Label> DOHeaderText{this, "DOHeaderText"};
  Child<Object> TransDisabledDailyObjective{this, "TransDisabledDailyObjective"};
  Child<Label> DisabledDOHeaderText{this, "DisabledDOHeaderText"};
  Child<Label> DisabledDOUnlockText{this, "DisabledDOUnlockText"};
  Child<Object> TransTitleOffer{this, "TransTitleOffer"};
  Child<ScrollList> TitleOfferScrollView{this, "TitleOfferScrollView"};
  Child<Object> TransDisabledTitleOffer{this, "TransDisabledTitleOffer"};
  Child<Label> DisabledTitleOfferHeaderText{this, "DisabledTitleOfferHeaderText"};
  Child<Label> DisabledTitleOffeUnlockText{this, "DisabledTitleOffeUnlockText"};
};
