#pragma once
#include <functional>
#include <map>

#include "engine/core/event.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/menu/i_ugui_screen.h"
#include "game/state/game_enums.h"
#include "game/state/labels/globals_symbols.h"

class Camera;
class PopupMessageScreen;
class ScrollList;

/// The panels on the canvas of the menu scene, which has one manager. It makes them all at the start, one after
/// another, and hides them; screens and controllers then get them by their id. The scenes before and after a fight also
/// find their stage here. `KDMExtMethods::GetInstance` is the short way to a panel.
class UGUIScreenManager final : public Component {
 public:
  /// All panels stand, and are about to be hidden. Raised once: ask `IsInitialized` first.
  Event<> OnInitialized;
  bool IsInitialized() const { return m_isInitialized; }

  // ---- Panels ----
  /// Hides all others, the top bar too.
  void ShowScreen(eUGUIScreenPanels panel);
  void HideAllScreens();
  // Empty for those that don't stand yet.
  IUGUIScreen* GetUGUIPanel(eUGUIScreenPanels panel) const;
  PopupMessageScreen* GetUGUIPopupPanel(eUGUIPopupPanels panel) const;
  /// For panels that few players see: it is made when it is first asked for. The action runs when it stands.
  void InitSelectiveComponent(eUGUIScreenPanels panel, std::function<void()> onComplete);
  Object* UGUIPanelContainerTransform() const { return UGUIPanelContainer; }
  /// Panels leave the back key to the menu's controller.
  bool OnBackButtonPressed() { return false; }

  // ---- Taps ----
  /// Screens stop the taps on all panels while they rearrange themselves. A message box stops them too; writing false
  /// lets them through even then, as popups among the panels need it.
  bool UGUIBlockInput() const { return blockinput; }
  void SetUGUIBlockInput(bool isBlocked);
  /// Nothing holds up the taps on the earlier screens, and at most one finger is down.
  bool IsClickAvailable() const;

  // ---- The stage where two robots meet before and after a fight ----
  void EnablePrefightCamera(bool isOn);
  Object* PlayerPrefightSpawnPosition() const { return m_playerSpawn; }
  Object* OpponentPrefightSpawnPosition() const { return m_opponentSpawn; }

  // ---- Layout ----
  /// Width by height. Tablets have layouts of their own.
  static float DeviceScreenRatio();
  static bool IsDeviceTypeTablet() { return DeviceScreenRatio() <= 1.5f; }
  // Signs for texts; empty for what has none.
  static std::string GetLeagueSymbol(eLeague league);
  static std::string GetElementSymbol(eElement element);
  static std::string GetSymbol(eLeague league, eElement element);
  /// Shows that item of a long list.
  static void ScrollToItem(ScrollList* list, int index);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Destroyed() override;

 private:
  Routine InitializeComponents();
  Routine LoadSelected(eUGUIScreenPanels panel, std::function<void()> onComplete);
  Object* MakePanel(const std::string& name, Object* parent);
  void OnPopupActive(bool isActive);

  Ref<Object> UGUIPanelContainer;
  Ref<Object> UGUIBGPanelContainer;
  Ref<Camera> PrefightCamera;
  Ref<Object> m_playerSpawn, m_opponentSpawn;
  std::map<eUGUIScreenPanels, Ref<IUGUIScreen>> screenPanels;
  std::map<eUGUIPopupPanels, Ref<PopupMessageScreen>> popupPanels;
  bool blockinput = false;
  bool m_isInitialized = false;
};
