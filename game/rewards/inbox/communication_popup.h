#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Slides down from the earlier top bar, and leads to the inbox and the news, with the number of new ones at each.
class CommunicationPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateInboxBadge();
  void UpdateNewsFeedBadge();
  void OnInboxButtonClicked();
  void OnNewsFeedButtonClicked();
  /// A tap beside it, or once more on the bar's button: it slides away.
  void OnTapScreen();

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine SlideDown();
  Routine SlideUp();
  void Close();

  // Where the panel is hidden, and where it stands; world units.
  float StartYPosAnim = 1, EndYPosAnim = -5;
  Child<Object> m_transPopupBg{this, "popup_bg"};
  Child<Button> m_background{this, "bg"};
  Child<Button> m_objInboxButton{this, "inbox_button"};
  Child<Label> m_objInboxText{this, "inbox_text"};
  Child<Label> m_transInboxBadge{this, "inbox_badge"};
  Child<Button> m_objNewsFeedButton{this, "newsfeed_button"};
  Child<Label> m_objNewsFeedText{this, "newsfeed_text"};
  Child<Label> m_transNewsFeedBadge{this, "newsfeed_badge"};
};
