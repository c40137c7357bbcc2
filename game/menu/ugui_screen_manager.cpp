#include "game/menu/ugui_screen_manager.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/game_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/game_debug.h"
#include "game/state/kdm_ext_methods.h"

namespace {

const RegisterComponent<UGUIScreenManager> s_class;

constexpr const char* kFolder = "menu_scene_prefab/unity_ui/";
/// Spreads the panels over the frames of the loading screen. Their components start meanwhile.
constexpr double kPause = 0.01;  // seconds; it lasts a whole frame
constexpr int kPanelsPerFrame = 8;

void PlaceAcross(Object* object, float x) {
  if (!object) return;
  const glm::vec3& place = object->LocalPosition();
  object->SetLocalPosition({x, place.y, place.z});
}

template <class T>
std::string SignOf(const std::map<T, eFontSymbols>& signs, T value) {
  const auto found = signs.find(value);
  return found == signs.end() ? "" : KDMExtMethods::GetDescription(found->second);
}

}  // namespace

void UGUIScreenManager::Describe(Members& m) {
  m("UGUIPanelContainer", UGUIPanelContainer)("UGUIBGPanelContainer", UGUIBGPanelContainer);
  m("PrefightCamera", PrefightCamera);
  m("PrefightPlayerSpawnPosition", m_playerSpawn)("PrefightOpponentSpawnPosition", m_opponentSpawn);
}

// ---- Start and end ----

void UGUIScreenManager::Created() {
  PopupMessageScreen::OnPopupActive.Add(this, &UGUIScreenManager::OnPopupActive);
  EnablePrefightCamera(false);
  SetUGUIBlockInput(false);
}

void UGUIScreenManager::Start() {
  QV::Debug::Debug::Log("DeviceScreenRatio:{0}", DeviceScreenRatio());
  StartRoutine(InitializeComponents());
  if (!IsDeviceTypeTablet()) return;
  PlaceAcross(m_playerSpawn, -2.1f);
  PlaceAcross(m_opponentSpawn, 1.8f);
  if (PrefightCamera) PrefightCamera->object->SetPosition(PrefightCamera->object->Position() - glm::vec3(0, 0, 1.3f));
}

void UGUIScreenManager::Destroyed() {
  PopupMessageScreen::OnPopupActive.Remove(this, &UGUIScreenManager::OnPopupActive);
  SetUGUIBlockInput(false);
  GameController::Instance().Destroy();
}

Routine UGUIScreenManager::InitializeComponents() {
  int count = 0;
  for (const PanelLayout& layout : PanelLayouts()) {
    Ref<Object> made = MakePanel(layout.name, layout.isBackground ? UGUIBGPanelContainer : UGUIPanelContainer);
    if (++count % kPanelsPerFrame == 0) co_await RealSeconds(kPause);
    if (!made) continue;
    if (const auto* popup = std::get_if<eUGUIPopupPanels>(&layout.id)) {
      popupPanels[*popup] = made->Get<PopupMessageScreen>();
    } else {
      screenPanels[std::get<eUGUIScreenPanels>(layout.id)] = made->GetBelow<IUGUIScreen>(true);
    }
  }
  co_await RealSeconds(kPause);  // the last ones start
  for (auto* panel : FindComponents<IUGUIScreen>()) {
    const eUGUIScreenPanels name = panel->PanelName();
    if (DescriptionOf(name) == "none") screenPanels.try_emplace(name, panel);  // they stand in the scene itself
  }
  m_isInitialized = true;
  OnInitialized();
  HideAllScreens();
}

Object* UGUIScreenManager::MakePanel(const std::string& name, Object* parent) {
  Object* made = nullptr;
  if (IsDeviceTypeTablet()) made = CreateFromResource(kFolder + ("tablet/" + name) + "_tablet", parent);
  if (!made) made = CreateFromResource(kFolder + name, parent);
  if (made) {
    made->SetName(name);
  } else {
    LogError("the menu has no panel {0}: there is no layout {1}{0}", name, kFolder);
  }
  return made;
}

// ---- Panels ----

void UGUIScreenManager::ShowScreen(eUGUIScreenPanels panel) {
  HideAllScreens();
  if (IUGUIScreen* wanted = GetUGUIPanel(panel)) {
    wanted->ShowPanel();
  } else {
    LogError("there is no panel {} to show", NameOf(panel));
  }
}

void UGUIScreenManager::HideAllScreens() {
  for (const auto& [name, panel] : screenPanels) {
    if (panel) panel->HidePanel();
  }
}

IUGUIScreen* UGUIScreenManager::GetUGUIPanel(eUGUIScreenPanels panel) const {
  const auto found = screenPanels.find(panel);
  return found == screenPanels.end() ? nullptr : found->second.Get();
}
PopupMessageScreen* UGUIScreenManager::GetUGUIPopupPanel(eUGUIPopupPanels panel) const {
  const auto found = popupPanels.find(panel);
  return found == popupPanels.end() ? nullptr : found->second.Get();
}

void UGUIScreenManager::InitSelectiveComponent(eUGUIScreenPanels panel, std::function<void()> onComplete) {
  if (GetUGUIPanel(panel)) {
    onComplete();
  } else {
    StartRoutine(LoadSelected(panel, std::move(onComplete)));
  }
}

Routine UGUIScreenManager::LoadSelected(eUGUIScreenPanels panel, std::function<void()> onComplete) {
  Ref<Object> made = MakePanel(KDMExtMethods::GetDescription(panel), UGUIPanelContainer);
  co_await RealSeconds(kPause);
  if (!made) co_return;
  screenPanels[panel] = made->GetBelow<IUGUIScreen>(true);
  onComplete();
}

// ---- Taps ----

void UGUIScreenManager::SetUGUIBlockInput(bool isBlocked) {
  blockinput = isBlocked;
  Taps::SetBlocked(Kit::Canvas, isBlocked);
}

void UGUIScreenManager::OnPopupActive(bool isActive) {
  if (!blockinput) Taps::SetBlocked(Kit::Canvas, isActive);
}

bool UGUIScreenManager::IsClickAvailable() const {
  return Taps::ArePassing(Kit::Sprites) && Input::Touches().size() < 2;
}

// ---- The stage where two robots meet ----

void UGUIScreenManager::EnablePrefightCamera(bool isOn) {
  if (m_playerSpawn && m_playerSpawn->Parent()) m_playerSpawn->Parent()->SetActive(isOn);
  if (PrefightCamera) PrefightCamera->SetEnabled(isOn);
}

// ---- Layout ----

float UGUIScreenManager::DeviceScreenRatio() {
  return static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
}

std::string UGUIScreenManager::GetLeagueSymbol(eLeague league) {
  using enum eFontSymbols;
  static const std::map<eLeague, eFontSymbols> signs = {{eLeague::BRONZE, BR_SYMBOL},
                                                        {eLeague::SILVER, SL_SYMBOL},
                                                        {eLeague::GOLD, GL_SYMBOL},
                                                        {eLeague::PLATINUM, PL_SYMBOL}};
  return SignOf(signs, league);
}

std::string UGUIScreenManager::GetElementSymbol(eElement element) {
  using enum eFontSymbols;
  static const std::map<eElement, eFontSymbols> signs = {{eElement::FIRE, EL_FIRE_SYMBOL},
                                                         {eElement::DARKMATTER, EL_DARKMATTER_SYMBOL},
                                                         {eElement::ELECTRIC, EL_ELECTRIC_SYMBOL},
                                                         {eElement::ICE, EL_ICE_SYMBOL}};
  return SignOf(signs, element);
}

std::string UGUIScreenManager::GetSymbol(eLeague league, eElement element) {
  return league == eLeague::ELEMENTAL && element != eElement::NONE ? GetElementSymbol(element)
                                                                   : GetLeagueSymbol(league);
}

void UGUIScreenManager::ScrollToItem(ScrollList* list, int index) {
  const int last = list->Count() - 1;
  const float along = last > 0 ? static_cast<float>(index) / static_cast<float>(last) : 0;
  const bool isTopLast = !list->IsHorizontal() && list->widget.GetKit() == Kit::Canvas;
  list->SetPosition(isTopLast ? 1 - along : along);
}
