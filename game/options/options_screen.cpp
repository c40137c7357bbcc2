#include "game/options/options_screen.h"

#include "device/web_pages.h"
#include "engine/content/content_check.h"
#include "engine/ui/controls/toggle.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/arena/command_list.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/menu/ugui_panels.h"
#include "game/menu/upper_menu.h"
#include "game/online/my_face_book.h"
#include "game/options/account_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_tables.h"
#include "game/store/purchases/inapp_purchase.h"

using enum eSettingOptions;

namespace {

const auto s_class =
    RegisterComponent<OptionsScreen>().Operation("UpdatefacebookScreen", &OptionsScreen::UpdatefacebookScreen);

/// By their places in the list, where each is an item of that name.
struct Section {
  const char* item;
  eSettingOptions option;
  const char* event = nullptr;  ///< for analytics
};
constexpr Section kSections[] = {
    {"Command_List", COMMAND_LIST, "Command_List"},
    {"Button_Config", BUTTON_CONFIG},
    {"Language", LANGUAGE},
    {"Sound", SOUND, "Sound"},
    {"About", ABOUT, "About"},
    {"share", SHARE},  // the list doesn't show it
    {"Restore", INAPP_RESTORE},
    {"deleteaccount", DELETEACCOUNT},
};
const Section& SectionAt(int place) {
  const auto count = static_cast<int>(std::size(kSections));
  return kSections[static_cast<size_t>(std::clamp(place, 0, count - 1))];
}

std::string HeadingOf(eSettingOptions option) { return Globals::ToLower(NameOf(option)) + "_text"; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Section& section : kSections) check.Wants("text", HeadingOf(section.option));
  for (const char* text :
       {"warning_title", "no_internet_msg", "facebook_logout_text", "fb_sign_in_text", "Label_FBOfflineDesc"})
    check.Wants("text", text);
});

void Send(const std::string& details) { TolmarMobileAnalyticsManager::getInstance().SendEvent("Settings", details); }

/// One of the maker's, by its path.
void OpenPage(const char* path) {
  ScreenCalls::PlayTap();
  OpenWebPage(Utility::GetVariableValue("SUPPORT_SERVER") + path);
}

}  // namespace

void OptionsScreen::Start() {
  PopupMessageScreen::Start();
  Command_List().Show(*move_list);
  optionsScroll->changed.Add(this, &OptionsScreen::SectionTapped);
  // These two have done what the player has chosen by then.
  language_list->changed.Add(this, &OptionsScreen::LanguageTapped);
  control_list->changed.Add(this, &OptionsScreen::ButtonConfigTapped);
  fbconnect_button->clicked.Add([this](Control&) { FacebookClicked(); });
  restore_button->clicked.Add([this](Control&) { RestoreClicked(); });
  deleteaccount_button->clicked.Add([this](Control&) { DeleteAccountClicked(); });
  Support->clicked.Add([](Control&) { OpenPage("/support-kdm/"); });
  PrivacyPolicyButton->clicked.Add([](Control&) { OpenPage("/privacy-policy/"); });
  object->SetActive(false);
}

void OptionsScreen::ShowScreen(int index, int subIndex) {
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
  object->Need("deleteaccount").SetActive(QV::DeleteAccount::AccountInfo::IsEnabled());
  ChangSpriteTextObject();
  SelectOption(m_iIndex);
}

std::string OptionsScreen::GetBackScreenName() { return ScreenNames::TITLE; }

// ---- Pages ----

void OptionsScreen::SectionTapped(Control& control) {
  ScreenCalls::PlayTap();
  const Object* item = optionsScroll->ItemOf(&control);
  const auto* section =
      std::ranges::find_if(kSections, [item](const Section& each) { return item && item->Name() == each.item; });
  if (section != std::end(kSections)) SelectOption(static_cast<int>(section - kSections));
}

void OptionsScreen::SelectOption(int place) {
  const Section& section = SectionAt(place);
  m_iIndex = place;
  eCurrentlySelectedOption = section.option;
  UpdateScreen();
  if (section.event) Send(section.event);
  if (section.option == ABOUT) about_list->SetStartScroll();
  if (section.option == SHARE) UpdatefacebookScreen();
  if (section.option == COMMAND_LIST) {
    Globals::bIsCmdBtnClickedInPauseMenu = true;
    ShowNewAchievements(eAchievementCause::MOVES_READ);
  }
}

void OptionsScreen::UpdateScreen() {
  option_heading->SetText(GetValueText(HeadingOf(eCurrentlySelectedOption)));
  for (const Section& section : kSections) {
    auto& entry = object->Need<RadioButton>(section.item);
    entry.SetText(GetValueText(HeadingOf(section.option)));
    entry.SetOnSilently(section.option == eCurrentlySelectedOption);
  }
  for (const auto& [name, option] : NamesOf(eSettingOptions{}).All()) {
    object->Need(Globals::ToLower(name) + "_scroll").SetActive(option == static_cast<int>(eCurrentlySelectedOption));
  }
  PrivacyPolicyButton->object->SetActive(eCurrentlySelectedOption == ABOUT);
}

void OptionsScreen::LanguageTapped(Control& /*control*/) {
  UpdateScreen();
  Send("Language;" + NameOf(m_eSelectedLanguage));
}

void OptionsScreen::ButtonConfigTapped(Control& /*control*/) {
  Send(fmt::format("ButtonConfig;{}", static_cast<int>(eButtonConfig(Globals::gButtoConfigSelected)) + 1));
}

// ---- Buttons on the pages ----

void OptionsScreen::UpdatefacebookScreen() {
  const bool isLoggedIn = Utility::CheckInternetConnection() && MyFaceBook::IsSessionValid();
  share_login_text->object->SetActive(!isLoggedIn);
  fbconnect_button->SetText(GetValueText(isLoggedIn ? "facebook_logout_text" : "fb_sign_in_text"));
}

void OptionsScreen::FacebookClicked() {
  ScreenCalls::PlayTap();
  if (!ScreenCalls::CheckOnline()) return;
  if (!MyFaceBook::IsInitialized()) return ScreenCalls::Tell("warning_title", "Label_FBOfflineDesc");
  if (!MyFaceBook::IsSessionValid()) return UpperMenu::OnFBLogin();
  MyFaceBook::Instance().Logout();
  UpdatefacebookScreen();
  Send("Facebook;Logout");
}

void OptionsScreen::RestoreClicked() {
  ScreenCalls::PlayTap();
  if (ScreenCalls::CheckOnline()) InappPurchase::RestorePurchases();
}

void OptionsScreen::DeleteAccountClicked() {
  ScreenCalls::PlayTap();
  using namespace QV::DeleteAccount;
  if (ScreenCalls::CheckOnline() && AccountInfo::IsEnabled()) AccountInfo::SendData(PrepareDataForDeleteAccount());
}
