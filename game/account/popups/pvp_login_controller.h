#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/text_field.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// The popup in which a new player chooses his name, or logs in with the social network, and which welcomes him then.
class PVPLoginController final : public BaseScreen, public IScreen {
 public:
  enum class PVPLoginScreens {
    LOGINHOME = 1,
    USER_WELCOME,
    POSTFBLOGIN,  ///< LOGINHOME for who has logged in with the social network
  };
  /// The page that opens next.
  static inline PVPLoginScreens currentScreen = PVPLoginScreens::LOGINHOME;
  /// He was welcomed, and needs no second popup for that.
  bool welcomeScreenShown = false;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey() { CloseBtnClicked(); }

  void Start() override;

 private:
  void ShowInput();
  void ShowWelcome();
  std::string ValidateUserName(const std::string& typed);
  void OnCreateUserNameButton();
  void OnNextButton();
  void CloseBtnClicked();

  Child<Object> m_LoginInfo{this, "Login"};
  Child<TextField> userNameTextField{this, "username_text_field"};
  Child<Label> m_MaxCharText{this, "max_char_text"};
  Child<Object> m_ObjUserNameBubble{this, "user_name_bubble"};
  Child<Button> m_objAsyncCreateBtn{this, "async_create_button"};
  Child<Button> m_popup_close_btn{this, "popup_close_btn"};
  Child<Object> m_transWithoutAppleSignIn{this, "social_login"};
  Child<Button> m_objFBBtn{this, "fb_button"};
  Child<Label> m_FBLoginRewardText{this, "fb_reward"};

  Child<Object> m_WelcomeScreen{this, "welcome_screen_bg"};
  Child<Label> m_W_WelcomeText{this, "Welcome_user_text"};
  Child<Object> m_FBSection{this, "facebook_section"};
  Child<Label> m_FBGiftQtyText{this, "fb_gift_qty"};
  Child<Button> m_objNextBtn{this, "w_next_button"};
};
