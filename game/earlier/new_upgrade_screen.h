#pragma once
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"

/// The upgrade screen of the earlier menu, with all parts of a built robot in a row.
class NewUpgradeScreen final : public NewUpgradeScreen_UGUI {
 public:
  void Created() override;

  // ---- For layouts that know them by name, see new_upgrade_screen_old_tutorial.cpp. The menu itself calls none. ----
  void ShowUpgradeTutorial();
  void IntroPopupCallBackOK();
  void OnClickOverlayBg();
  void ShowEquipButton();
  /// Fades in for two seconds.
  void StageLockUnlockInfo(Object* information);
  void ChangeCurrentStage();
  void ShowPricingSection();
  void CallBackBuyUpgradeClick();
  void MoveToNextScreen();

 private:
  void AfterNewStage() override;
  void TellOfMissingTokens(const UpgradeItem& item) override;
  void ReportPurchase(const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& paid, int cashOfStage) override;
  void PointAt(const Widget* target) override;
};
