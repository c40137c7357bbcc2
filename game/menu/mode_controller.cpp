#include "game/menu/mode_controller.h"

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_achievement_banner.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

namespace {

using namespace Globals;

/// Spreads the layouts over the frames, in which their components start and hide themselves.
constexpr int kLayoutsPerFrame = 8;
constexpr double kPause = 0.01;
/// The cards open from all screens of all modes, but then neither the store nor the profile does.
const MenuRoute kCards{ScreenNames::GACHA_INVENTORY_SCREEN,
                       "GachaInventoryScreen",
                       nullptr,
                       MenuView::Other,
                       false,
                       {BarStep::Show},
                       {BarStep::NoInventory, BarStep::NoInbox, BarStep::NoMoneyButtons, BarStep::NoAchievements}};

constexpr const char* kPopUpClosed = "PopUpClosed";  // an operation of screens

MainController* Menu() { return GameController::Instance().MainControllerHandle(); }

bool IsOpen(const Component* popup) { return popup && popup->object->IsActive(); }

}  // namespace

void ModeScreens::Check(ContentCheck& check) const {
  for (const MenuLayout& layout : layouts) WantsLayout(check, layout.name, layout.className);
  for (const MenuPopup& popup : popups) {
    const auto own = std::ranges::find(layouts, std::string_view(popup.className), &MenuLayout::className);
    const auto layout = own == layouts.end() ? nullptr : LoadAsset<Template>(own->name);
    if (!layout || !popup.backKey || layout->Root().HasOperation(popup.backKey)) continue;
    check.Complain(fmt::format("{} has no operation {}", popup.className, popup.backKey), {own->name, 1});
  }
}

ModeController::ModeController(const ModeScreens& mode)
    : m_mode(mode), m_popups([this](ePopupType type) { return IsOpen(FindPopup(type)); }) {}

// ---- Screens ----

Component* ModeController::FindScreen(std::string_view className) const {
  if (const auto found = m_screens.find(className); found != m_screens.end()) return found->second;
  if (Menu()) return Menu()->FindScreen(className);
  // A screen may have brought it, like the top bar its popups.
  const auto all = object->GetAllBelow<Component>(true);
  const auto found = std::ranges::find(all, className, &Component::ClassName);
  return found == all.end() ? nullptr : *found;
}

IUserDataScreen* ModeController::UserDataScreenObject() const {
  static IUserDataScreen s_none;
  return Menu() ? Menu()->UserDataScreenObject() : &s_none;
}

const MenuRoute* ModeController::FindScreenRoute(std::string_view screenName) const {
  for (const MenuRoute& route : m_mode.screens) {
    if (route.screenName == screenName) return &route;
  }
  return screenName == kCards.screenName ? &kCards : nullptr;
}

void ModeController::ShowScreen(const std::string& screenName, bool hideCurrentScreen) {
  const MenuRoute* route = FindScreenRoute(screenName);
  auto* screen = route ? dynamic_cast<IScreen*>(FindScreen(route->className)) : nullptr;
  if (!screen) {
    LogError("{} has no screen {} to open", NameOf(Name()), screenName);
    return GoToModeSelectionScreen();
  }
  if (hideCurrentScreen && m_shown) m_shown->HideScreen();
  if (screenName != m_currentScreen) m_previousScreen = std::exchange(m_currentScreen, screenName);
  if (m_mode.recordedAs) {
    LastScreenInfo::m_CurrentScreen = screenName;
    LastScreenInfo::m_Contoller = *m_mode.recordedAs;
  }
  m_shown = screen;
  if (Menu()) {
    Menu()->ShowView(route->view);
    Menu()->BlurView(false);
  }
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel});
  ResetBar(*UserDataScreenObject());
  OpenScreen(*route, screen, *UserDataScreenObject());
}

void ModeController::HideALLScreen() {
  for (const auto& [className, screen] : m_screens) {
    if (IsOpen(screen)) ClosePopup(*screen);
  }
  m_popups.Clear();
}

// ---- The player comes ----

void ModeController::SetCurrentScreenName(const std::string& screenName) {
  LastScreenInfo::m_CurrentScreen = screenName;
}

void ModeController::SetActive(bool isActive) {
  if (!isActive) {
    HideALLScreen();  // else its popups would be there again when he comes back
    m_wasInFront = false;
  }
  object->SetActive(isActive);
}

void ModeController::Show(const std::string& /*screenName*/) {
  GameController::Instance().GetController(Name());  // which learns of it, also in a scene of its own
  if (m_mode.recordedAs) {
    // A way through the garage forgets both.
    FightAnalysisData::Instance().m_eFightModePlayed = PlayerWalletQVA::FightModePlayed = m_mode.fights;
    isTagMode = m_mode.fights == eGameModes::TAG_MODE;
  }
  if (m_isLoaded) {
    const std::string recorded = LastScreenInfo::m_CurrentScreen.value_or("");
    if (m_mode.recordedAs && FindScreenRoute(recorded)) m_currentScreen = recorded;
    Open();
  } else if (!m_loading.IsRunning()) {
    m_loading = StartRoutine(MakeScreens());
  }
}

Routine ModeController::MakeScreens() {
  int count = 0;
  for (const MenuLayout& layout : m_mode.layouts) {
    // The overlay may be one of them.
    if (auto* overlay = dynamic_cast<IScreen*>(FindPopup(ePopupType::PLEASE_WAIT_POPUP))) overlay->ShowScreen(0, 0);
    if (m_screens.contains(layout.className)) continue;
    Ref<Object> made = CreateFromResource(layout.name, object);
    if (!made) {
      LogError("{} has no {}: there is no layout {}", NameOf(Name()), layout.className, layout.name);
      continue;
    }
    const std::string_view path = layout.name;
    made->SetName(std::string(path.substr(path.rfind('/') + 1)));
    made->SetLocalPosition({0, 0, made->LocalPosition().z});  // what lies in front stays there
    // Nobody shall see it before it has hidden itself, except the overlay.
    if (layout.className != std::string_view(FindPopupRoute(ePopupType::PLEASE_WAIT_POPUP)->className)) {
      made->GetOrAdd<Widget>()->alpha = 0;
    }
    if (++count % kLayoutsPerFrame == 0) co_await RealSeconds(kPause);
    if (made) m_screens[layout.className] = ComponentOfClass(*made, layout.className);
  }
  co_await RealSeconds(kPause);  // the last ones start
  HideALLScreen();
  for (const Object* screen : object->Children()) {
    if (auto* widget = screen->Get<Widget>()) widget->alpha = 1;
  }
  HideCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  m_isLoaded = true;
  Show("");
}

// ---- Popups ----

const MenuPopup* ModeController::FindPopupRoute(ePopupType type) const {
  const auto own = std::ranges::find(m_mode.popups, type, &MenuPopup::type);
  return own == m_mode.popups.end() ? FindMenuPopup(type) : &*own;
}

Component* ModeController::FindPopup(ePopupType type) const {
  const MenuPopup* route = FindPopupRoute(type);
  return route ? FindScreen(route->className) : nullptr;
}

void ModeController::ShowCustomPopUp(ePopupType type, int index, int subIndex) {
  Component* popup = FindPopup(type);
  if (!popup) {
    LogWarning("{} has no popup {} to show", NameOf(Name()), NameOf(type));
    return;
  }
  if (type != ePopupType::PLEASE_WAIT_POPUP) m_popups.Open(type);
  OpenPopup(*popup, *FindPopupRoute(type), index, subIndex);
}

void ModeController::HideCustomPopUp(ePopupType type) {
  if (Component* popup = FindPopup(type)) ClosePopup(*popup);
  if (type == ePopupType::PLEASE_WAIT_POPUP) return;
  m_popups.Close(type);
  const auto* screen = dynamic_cast<Component*>(m_shown.Get());
  if (screen && screen->object->HasOperation(kPopUpClosed)) {
    screen->object->Call(kPopUpClosed, static_cast<double>(type));
  }
}

// ---- Back ----

void ModeController::Update() {
  m_popups.Update();
  const IGameController* active = GameController::Instance().CurrentActiveController();
  const bool isInFront = !active || active == this;  // none: this scene has no other
  // The key that has closed the store in this frame has done its work.
  const bool isMeant = std::exchange(m_wasInFront, isInFront) && isInFront;
  if (isMeant && Input::IsKeyReleased("Escape") && Taps::ArePassing(Kit::Sprites)) HandleBackKey();
}

void ModeController::HandleBackKey() {
  const ePopupType popup = CurrentPopUpType();
  if (PopupMessageScreen::m_bIsPopUpActive()) {
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
  } else if (Component* levelUp = FindScreen("LevelUpPopUpScreen"); IsOpen(levelUp)) {
    ClosePopup(*levelUp);
  } else if (UpperMenu::IsPleaseWaitOn()) {
    return;
  } else if (popup != ePopupType::NONE) {
    const char* own = FindPopupRoute(popup)->backKey;
    if (!own || !FindPopup(popup)->object->Call(own)) HideCustomPopUp(popup);
  } else if (Component* gift = FindScreen("LocalPushRewardPopUp"); bIsLocalNotiPopUpActive && gift) {
    gift->object->Call("CallBackOk");
  } else {
    BackButtonPress();
  }
}

void ModeController::BackButtonPress() {
  if (!m_isLoaded) return;
  const std::string back = m_shown ? m_shown->GetBackScreenName() : ScreenNames::NONE;
  if (back != ScreenNames::NONE) {
    ShowScreen(back);
  } else if (!m_shown || m_currentScreen == FirstScreen()) {
    Leave();
  } else if (Object& screen = *dynamic_cast<Component&>(*m_shown).object; screen.HasOperation("HandleBackKey")) {
    screen.Call("HandleBackKey");
  }
}

bool ModeController::OnBackButtonPressed() {
  if (!IsActive()) return false;
  BackButtonPress();
  return true;
}

void ModeController::GoToModeSelectionScreen(eLoadingType loadingType) {
  RemoveRobotOnShow();
  isTagMode = false;
  m_currentScreen = m_previousScreen = FirstScreen();
  GoToMenu(ScreenNames::MODE_SELECTION_SCREEN, loadingType);
}

void ModeController::VisitGarage(const std::string& screenName, eLoadingType loadingType) {
  PushScreen(screenName, m_currentScreen, {}, Scenes::CurrentName(), eController::MENU_CONTROLLER,
             m_mode.recordedAs.value_or(eController::MENU_CONTROLLER));
  GoToMenu(screenName, loadingType);
}

void ModeController::GoToMenu(const std::string& screenName, eLoadingType loadingType) {
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::NONE;
  LastScreenInfo::m_CurrentScreen = screenName;
  LastScreenInfo::m_Contoller = eController::MENU_CONTROLLER;
  UpperGame::UploadProgressionData();
  if (!Menu()) return ChangeScene(loadingType, "Menu3Dscene");
  GameController::Instance().Show(eGameControllers::MainController, screenName);
}

// ---- What the top bar and popups ask ----

void ModeController::UpdateUserDataOnScreen() { UserDataScreenObject()->UpdateScreen(); }
void ModeController::UpdateBatteryImage() { UserDataScreenObject()->UpdateBatteryImage(); }

void ModeController::ShowLevelUpPopup() {
  if (auto* popup = dynamic_cast<IScreen*>(FindScreen("LevelUpPopUpScreen"))) popup->ShowScreen(0, 0);
}

IAchievementBanner* ModeController::OpenBanner() {
  Component* popup = FindScreen("AchievementPopUp");
  if (auto* screen = dynamic_cast<IScreen*>(popup)) screen->ShowScreen(0, 0);
  return dynamic_cast<IAchievementBanner*>(popup);
}
void ModeController::RunAnimation(eAchievement achievement) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(achievement);
}
void ModeController::RunAnimation(const std::string& message) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(message);
}
