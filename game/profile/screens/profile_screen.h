#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/profile/achievement.h"

/// The pages of the profile; their entries in the layout have these names. The last one isn't shown.
NAMED_ENUM(eProfileScreens, ACHIEVMENT, STATISTICS, HALL_OF_FRAME)

/// The player's profile. One page lists his achievements, a row for each chain of them, and pays their rewards; the
/// other one what he has done in all his life. It asks nothing of the controller that shows it.
class ProfileScreen final : public PopupMessageScreen, public IScreen {
 public:
  /// It opens with this one. Outlives the scene.
  static inline eProfileScreens m_CurrentProfileScreen = eProfileScreens::ACHIEVMENT;

  /// Lists the achievements anew, and opens the current page.
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// The rows of the achievements and the top bar. The rows keep their places.
  void UpdateScreen() override;
  int GetIndex() override { return static_cast<int>(m_CurrentProfileScreen); }

  void Start() override;
  void Update() override;

 private:
  void ShowPage(eProfileScreens page);
  void ListAchievements();
  /// A row for each of them. The answer is the value of the play time, which runs on.
  static Label* AddStatistics(Object* holder);
  void FillRow(int index);
  void CollectReward(int index);

  // profile_sharing.cpp
  void OnTapShareButton();
  void ShareProfileFeeds();
  std::shared_ptr<Picture> TakeScreenShot();

  std::vector<Achievement::Chain> m_dAchievementInfo;  // by rows
  Ref<Label> m_playTime;                               // runs on

  Child<Label> m_HeaderText{this, "header"};
  Child<Object> m_achievements{this, "achievements"};
  Child<Object> m_statistics{this, "statistics"};
  Child<ScrollList> m_ObjAchList{this, "achlist"};
  Child<ScrollList> m_ObjStatsList{this, "statisticslist"};
  Child<Button> m_tShareButton{this, "shareButton"};
};
