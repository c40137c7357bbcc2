#include "game/garage/showcase/byor_show_case_screen.h"

#include "engine/app/window.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/social_login.h"
#include "game/online/my_face_book.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"

namespace {

const auto s_class =
    RegisterComponent<BYORShowCaseScreen>().Operation("HandleBackKey", &BYORShowCaseScreen::HandleBackKey);

constexpr const char* kNameForAnalytics = "BYOR_Menu";

std::string NameOfRobot() {
  const Object* model =
      MainController::m_objCustomRobot ? MainController::m_objCustomRobot->GetRobotTransform() : nullptr;
  if (model && CRobotsInfo::IsLegendRobot(model->Name())) return model->Name();
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  return robot ? robot->m_strRobotDisplayName : "";
}

}  // namespace

void BYORShowCaseScreen::Start() {
  BaseScreen::Start();
  backbutton->clicked.Add([this](Control&) { HandleBackKey(); });
  post_to_fb->clicked.Add([this](Control&) {
    if (!m_isSharing) StartRoutine(TakeScreenShot());
  });
  HideScreen();
}

void BYORShowCaseScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
  MainController::ShowSelectedRobot();
  ScreenCalls::Menu().LoadRobot();
  ChangSpriteTextObject();
  m_isSharing = false;
  SetButtons(true);
  UpdateScreen();
}

void BYORShowCaseScreen::UpdateScreen() {
  robot_name->SetText(PlayerText::InCapitals(NameOfRobot()));
  fshare_text->SetText(GetValueText("share_txt"));
}

void BYORShowCaseScreen::HandleBackKey() {
  const std::string previous = ScreenCalls::Menu().PreviousScreenName();
  ScreenCalls::Open(previous == ScreenNames::NONE ? ScreenNames::NEW_OWNED_ROBOT_SCREEN : previous);
}

void BYORShowCaseScreen::SetButtons(bool areShown) {
  post_to_fb->object->SetActive(areShown);
  backbutton->object->SetActive(areShown);
}

// ---- Posting ----

Routine BYORShowCaseScreen::TakeScreenShot() {
  m_isSharing = true;
  SetButtons(false);
  co_await EndOfFrame();  // they may be drawn already
  Window::LookAtNextFrame();
  co_await EndOfFrame();
  const std::shared_ptr<Picture> picture = Screen::TakePicture();
  m_aScreenShotBytes = picture ? picture->ToPng() : "";
  SetButtons(true);
  ShareScreenShotOnFB();
}

void BYORShowCaseScreen::ShareScreenShotOnFB() {
  if (!ScreenCalls::CheckOnline()) {
    m_isSharing = false;
    return;
  }
  LogInForFriends(kNameForAnalytics, [self = Ref<BYORShowCaseScreen>(this)](bool hasSucceeded) {
    if (!self) return;
    hasSucceeded ? self->Post() : self->EndSharing();
  });
}

void BYORShowCaseScreen::Post() {
  MyFaceBook::FacebookImagePosting(
      m_aScreenShotBytes, [self = Ref<BYORShowCaseScreen>(this)](const std::string& error) {
        if (error.empty()) TolmarMobileAnalyticsManager::getInstance().SendEvent("FB_Share", kNameForAnalytics);
        if (self) self->EndSharing();
        ScreenCalls::Tell("snapshot_title",
                          error.empty() ? "facebook_result_share_response" : "facebook_share_failed_text");
      });
}
