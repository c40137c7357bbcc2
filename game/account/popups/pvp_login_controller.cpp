#include "game/account/popups/pvp_login_controller.h"

#include "game/account/login_messages.h"
#include "game/account/menu_login.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/mode_ways.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/social_login.h"
#include "game/online/my_face_book.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"

using enum PVPLoginController::PVPLoginScreens;

static const auto s_class =
    RegisterComponent<PVPLoginController>().Operation("HandleBackKey", &PVPLoginController::HandleBackKey);

static void Close() { ScreenCalls::Menu().HideCustomPopUp(ePopupType::PVP_LOGIN_POPUP); }

void PVPLoginController::Start() {
  BaseScreen::Start();
  const auto onTap = [](const Ref<Button>& button, std::function<void()> call) {
    button->clicked.Add([call = std::move(call)](Control&) {
      ScreenCalls::PlayTap();
      call();
    });
  };
  onTap(m_objAsyncCreateBtn, [this] { OnCreateUserNameButton(); });
  onTap(m_objFBBtn, &MenuLogin::OnFBLogin);
  onTap(m_objNextBtn, [this] { OnNextButton(); });
  onTap(m_popup_close_btn, [this] { CloseBtnClicked(); });
  userNameTextField->validate = [this](const std::string& typed) { return ValidateUserName(typed); };
  userNameTextField->accepted.Add([this](Control&) { OnCreateUserNameButton(); });
  userNameTextField->focused.Add([this](Control&) { m_ObjUserNameBubble->SetActive(false); });
  HideScreen();
}

void PVPLoginController::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const bool isWelcome = currentScreen == USER_WELCOME;
  m_LoginInfo->SetActive(!isWelcome);
  m_WelcomeScreen->SetActive(isWelcome);
  isWelcome ? ShowWelcome() : ShowInput();
}

// ---- Choosing a name ----

void PVPLoginController::ShowInput() {
  constexpr int kLongest = 12;
  const FriendInfo& person = MyFaceBook::Instance().MySelf();
  const std::string& name = PvPData::Instance().userName;
  const bool isFixed = !name.empty() && name == person.id;  // the social network has chosen it
  if (isFixed) userNameTextField->SetValue(name);
  userNameTextField->SetInteractable(!isFixed);
  userNameTextField->SetLimit(isFixed ? 0 : kLongest);
  if (!isFixed) userNameTextField->Focus();
  m_MaxCharText->object->SetActive(!isFixed);
  m_MaxCharText->SetText(GetValueText("maxchar_text", kLongest));
  m_ObjUserNameBubble->SetActive(false);
  m_popup_close_btn->object->SetActive(Globals::IsPvPBtnClicked);  // he wanted to go elsewhere
  m_transWithoutAppleSignIn->SetActive(currentScreen == LOGINHOME);
  m_FBLoginRewardText->SetText(GetValueText("fb_get_reward", Globals::FacebookRewardCash()));
  m_FBLoginRewardText->object->SetActive(Globals::FacebookRewardGiven == 0);
}

std::string PVPLoginController::ValidateUserName(const std::string& typed) {
  const std::string clean = PvPData::CleanName(typed);
  if (clean != typed) m_ObjUserNameBubble->SetActive(true);
  return clean;
}

void PVPLoginController::OnCreateUserNameButton() {
  const std::string& name = userNameTextField->Value();
  if (name.empty()) return LoginMessages::LoginFailPopup("");
  m_ObjUserNameBubble->SetActive(false);
  PvPData::Instance().userName = name;
  MenuLogin::CreateLogin();
}

void PVPLoginController::CloseBtnClicked() {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("PVP_Login", "Skip");
  Close();
  ScreenCalls::Menu().InitScreen();
}

// ---- Welcome ----

void PVPLoginController::ShowWelcome() {
  welcomeScreenShown = true;
  const auto player = QV_AsyncMultiplayer::CurrentPlayer;
  m_W_WelcomeText->SetText("[#049DC2]" + GetValueText("welcome_text") + " [#FEB900]\"" + PvPData::OwnDisplayName() +
                           "\"");
  const bool isOfNetwork = player && player->uType == QV_AsyncMultiplayer::QV_Username_Type::Facebook;
  const int gift = isOfNetwork && MyFaceBook::IsSessionValid() ? GiveSocialLoginReward("PVP_Login") : 0;
  m_FBSection->SetActive(gift > 0);
  m_FBGiftQtyText->SetText(Globals::GOLD_SYMBOL + std::to_string(gift));
  m_objNextBtn->SetText(GetValueText(gift > 0 ? "inbox_collect_btn_text" : "next_text"));
}

void PVPLoginController::OnNextButton() {
  Close();
  if (Globals::IsPvPBtnClicked) return ModeWays::Enter(eGameModes::PVP);
  ScreenCalls::Menu().InitScreen();
}
