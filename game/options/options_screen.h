#pragma once
#include "engine/core/enum_names.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/widgets/credit_scroller.h"

/// The pages of the options. In small letters and with "_scroll" they are the names of their panels in the layout.
NAMED_ENUM(eSettingOptions, COMMAND_LIST, BUTTON_CONFIG, SOUND, LANGUAGE, ABOUT, SHARE, ICLOUD, INAPP_RESTORE,
           GAME_CONTROLLER_HELP, APPLE, DELETEACCOUNT)

/// The options of the menu: a list of pages on the left, the chosen one beside it. What its pages change they keep by
/// themselves: see VolumeSlider, ButtonConfigList and LanguageList. It opens again on the page that was open last.
class OptionsScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  /// The player has logged in to the social network, or out of it.
  void UpdatefacebookScreen();
  std::string GetBackScreenName() override;
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  void Start() override;

 private:
  void SelectOption(int place);
  void SectionTapped(Control& control);
  void LanguageTapped(Control& control);
  void ButtonConfigTapped(Control& control);
  void FacebookClicked();
  void RestoreClicked();
  void DeleteAccountClicked();

  static inline int m_iIndex = 0, m_iSubIndex = 0;  // the page's place in the list, which outlives the scene
  eSettingOptions eCurrentlySelectedOption = eSettingOptions::COMMAND_LIST;

  Child<ScrollList> optionsScroll{this, "optionsScroll"};
  Child<Label> option_heading{this, "option_heading"};
  Child<ScrollList> move_list{this, "move_list"};
  Child<ScrollList> control_list{this, "control_list"};
  Child<ScrollList> language_list{this, "language_list"};
  Child<CreditScroller> about_list{this, "about_list"};
  Child<Label> share_login_text{this, "share_login_text"};
  Child<Button> fbconnect_button{this, "fbconnect_button"};
  Child<Button> restore_button{this, "restore_button"};
  Child<Button> deleteaccount_button{this, "deleteaccount_button"};
  Child<Button> Support{this, "Support"};
  Child<Button> PrivacyPolicyButton{this, "PrivacyPolicyButton"};
};
