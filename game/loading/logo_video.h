#pragma once
#include "game/loading/legal_info_popup.h"
#include "game/loading/update_popup.h"
#include "game/menu/base_screen.h"

class SceneLoad;

/// The scene "Video_Logo", between the first scene and the menu, which it already reads meanwhile. It starts the online
/// services, has the legal texts accepted once, and offers a new version of the game; then the menu opens.
class LogoVideo final : public BaseScreen {
 public:
  // ---- For `SDKIntialisation`, which calls both in this order when it starts the services ----
  static void CallBackPricingToolInitialise();
  static void CallBackGameVariableInitialise();

  /// What advertisements are worth, from the table currency_values.txt.
  static void ReadAdMonitizationCurrencyValues();

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  void CheackForForceUpdate();
  void LoadMenuScene();

  static inline Ref<LogoVideo> instance;

  Child<LegalInfoPopup> m_goLegal_info_popup{this, "legal_info_popup"};
  Child<UpdatePopup> m_UpdateAlertPopup{this, "update_alert_popup"};
  std::shared_ptr<SceneLoad> nextSceneHandle;  // the menu
};
