#pragma once
#include "engine/core/date_time.h"
#include "game/home/title_screen_ugui.h"
#include "game/home/welcome_ftue.h"

/// The home screen of the earlier menu. It shows one offer at a time, the news as pictures (home_news.h), and what is
/// open for some days only: the special event and a zone of the challenges. It also has a way to free coins.
class TitleScreen final : public TitleScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;

  // ---- For layouts that offer more; this one has no buttons for it ----
  void OnTapYOXBanner();
  void OnTapMoreGames();
  void OnTapAchievement();
  void onTapChallenges();
  void OnTapStarterPackDeal();
  void OnTapHelpShift();
  /// Of the small buttons in their row, those that the player can use.
  void RepositionButtons();
  /// The whole numbers from the lowest to the highest one, in any order.
  static std::vector<int> GetRandomSequence(int lowest, int highest);
  /// The advertisers for pages between screens, in the order in which they are to be asked.
  static std::vector<std::string> serverAdSeq();

  void Start() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void ShowWelcome() override;
  void QueueNews() override;
  std::string GetTimeOfDailyChallenge(TimeSpan left) const override;
  void OnTapFreeCoins(Control&);
  void UpdatePageIndicator();

  // ---- Events, see title_screen_events.cpp ----
  void BindEvents();
  void ReadSpecialEvent();
  bool IsSpecialEventRunning() const;
  std::string GetRemainingTimeInString() const;
  void ShowSpecialEvent();
  void ShowSpecialZone();
  void OnTapSpecialEventBanner(Control&);
  void OnTapSpecialZoneBanner(Control&);

  DateTime m_StartTime, m_EndTime;  // of the special event
  int m_zone = -1;                  // of the challenges, on its banner

  Child<Object> contents{this, "contents"};
  Child<Button> FreeCoins{this, "FreeCoins"};
  Child<ScrollList> offers_scroll{this, "TitleOfferScrollView"};
  Child<Object> indicator_scroll{this, "indicator_scroll"};
  Child<Button> specialevent_selection{this, "specialevent_selection"};
  Child<Label> specialevent_time_text{this, "specialevent_time_text"};
  Child<Label> offline_text{this, "offline_text"};
  Child<Button> special_selection{this, "special_selection"};
  Child<Label> specialzone_name{this, "specialzone_name"};
  Child<Label> specialzone_time_text{this, "specialzone_time_text"};
  Child<WelcomeFTUE_UGUI> welcome_tutorial{this, "welcome_tutorial"};
};
