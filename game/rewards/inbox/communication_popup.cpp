#include "game/rewards/inbox/communication_popup.h"

#include "engine/content/content_check.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"

namespace {

const auto s_class = RegisterComponent<CommunicationPopup>().Operation("OnTapScreen", &CommunicationPopup::OnTapScreen);

constexpr float kSlides = 0.2f, kRests = 0.05f;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"inbox_header_text", "newsfeed_popup_header", "warning_title", "no_internet_msg"}) {
    check.Wants("text", text);
  }
});

void ShowBadge(Label& badge, int count) {
  badge.SetText(count > 0 ? std::to_string(count) : "");
  badge.object->SetActive(count > 0);
}

void Report(const char* event) {
  if (Globals::gQVAEnable) Globals::SendQVA(event, "Main_Menu");
}

}  // namespace

void CommunicationPopup::Describe(Members& m) { m("hiddenY", StartYPosAnim)("shownY", EndYPosAnim); }

void CommunicationPopup::Start() {
  PopupMessageScreen::Start();
  m_background->clicked.Add([this](Control&) { OnTapScreen(); });
  m_objInboxButton->clicked.Add([this](Control&) { OnInboxButtonClicked(); });
  m_objNewsFeedButton->clicked.Add([this](Control&) { OnNewsFeedButtonClicked(); });
  object->SetActive(false);
}

void CommunicationPopup::ShowScreen(int /*index*/, int /*subIndex*/) {
  object->SetActive(true);
  IUserDataScreen& bar = *ScreenCalls::Menu().UserDataScreenObject();
  bar.DisableGachaInventoryBtn();
  bar.DisableBatteryTapButton();
  ChangSpriteTextObject();
  m_objInboxText->SetText(GetValueText("inbox_header_text"));
  m_objNewsFeedText->SetText(GetValueText("newsfeed_popup_header"));
  UpdateInboxBadge();
  UpdateNewsFeedBadge();
  StartRoutine(SlideDown());
}

void CommunicationPopup::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
  IUserDataScreen& bar = *ScreenCalls::Menu().UserDataScreenObject();
  bar.ActivateGachaInventoryBtn();
  bar.ActivateInboxBtn();
  bar.EnableBatteryTapButton();
}

void CommunicationPopup::UpdateInboxBadge() { ShowBadge(*m_transInboxBadge, UpperMenu::inboxCount); }
void CommunicationPopup::UpdateNewsFeedBadge() { ShowBadge(*m_transNewsFeedBadge, UpperMenu::NewNFCount); }

Routine CommunicationPopup::SlideDown() {
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  Tweens::Move(m_transPopupBg, {.y = StartYPosAnim}, {.seconds = 0});
  Tweens::Move(m_transPopupBg, {.y = EndYPosAnim}, {kSlides});
  co_await RealSeconds(kSlides + kRests);
}

Routine CommunicationPopup::SlideUp() {
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  Tweens::Move(m_transPopupBg, {.y = StartYPosAnim}, {kSlides});
  co_await RealSeconds(kSlides + kRests);
  Close();
}

void CommunicationPopup::OnTapScreen() { StartRoutine(SlideUp()); }

void CommunicationPopup::Close() { ScreenCalls::Menu().HideCustomPopUp(ePopupType::COMMUNICATION_POPUP); }

void CommunicationPopup::OnInboxButtonClicked() {
  Close();
  if (ScreenCalls::CheckOnline()) ScreenCalls::Open(ScreenNames::INBOX_SCREEN);
  Report("Inbox");
}

void CommunicationPopup::OnNewsFeedButtonClicked() {
  Close();
  ScreenCalls::PlayTap();
  Globals::iSetBannerID = 0;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::NEWS_FEED);
  Report("News_Feed");
}
