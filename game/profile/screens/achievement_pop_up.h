#pragma once
#include <deque>

#include "engine/tween/tweener.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_achievement_banner.h"
#include "game/menu/i_screen.h"

/// The banner that slides in over the menus when the player has earned an achievement, or for other good news. Messages
/// wait for each other. Of achievements there is at most one: they all say the same. The controller of a scene owns it
/// and shows it again for each message; one that was hidden on its way then goes on.
class AchievementPopUp final : public BaseScreen, public IScreen, public IAchievementBanner {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  /// `NoOfAchievement` stands for a reward that came with the news.
  void RunBannerAnim(eAchievement achievement) override;
  void RunBannerAnim(const std::string& message) override;

  void Start() override;

 private:
  struct Message {
    std::string text;
    bool isAchievement = false, hasPicture = false;
  };
  void Queue(Message message);
  void ShowFirst();
  void OnTweenFinished();

  static inline int m_iIndex = 0, m_iSubIndex = 0;  // 0 leaves them
  std::deque<Message> m_strQueue;                   // the first one is shown

  Child<PositionTweener> tw_position{this, "bg"};
  Child<Object> m_poster{this, "poster"};
  Child<Label> m_discText{this, "discText"};
};
