#pragma once
#include <optional>

#include "engine/ui/controls/scroll_list.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_in_app_screen.h"
#include "game/menu/i_screen.h"
#include "game/plugins/billing/billing_records.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/store/offers/pack_extras.h"

/// The store: a row of sections, and below it a poster for each product of the open one. `InAppController` shows it.
/// The posters stand in game/store/posters/; they buy here.
class InAppScreen : public BaseScreen, public IScreen, public IInAppScreen {
 public:
  void Show() override;
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Asks the offers what holds for this player now, and opens the section in `Globals::gInAppScreen`.
  void InitScreen() override;

  // ---- Sections ----
  eInAppScreen CurrentSection() const { return currentSelction; }
  /// One that isn't in the row opens the first.
  void SnapToSection(eInAppScreen section) override;
  /// Makes the posters anew, after an offer has begun or ended or something was bought.
  void RefreshSection() { SnapToSection(currentSelction); }

  // ---- For the posters' buttons ----
  /// Sells a product of the open section, with the extras that its poster shows.
  void Buy(const std::string& productId, const PackExtras& extras = {});
  /// The same for the posters in front of the coins and the cash.
  void BuyFeatured(const std::string& productId);
  /// For a visit, a video or an offer of others.
  void GetFreeCurrency(const InAppData::FreeCoinsCashData& source);
  /// How long an offer lasts.
  virtual std::string GetTimeRemainingText(double seconds) const;
  /// A poster with a sign for more about the product, which has that place in its section.
  virtual void Complete(Object& /*poster*/, int /*place*/) {}

  void Enabled() override;
  void Disabled() override;

 protected:
  virtual void CreatePosters();
  /// The player has tapped a price.
  virtual void Begin(const std::string& productId, const std::optional<PackExtras>& extras);
  /// The prices have come, or nobody can tell them.
  virtual void InAppDataReceived(const std::vector<SKUDetails>&, QVIAPErrorCodes) { RefreshSection(); }

  Child<ScrollList> m_objCoinPosterScrollList{this, "InAppPosterScrollList"};

 private:
  void CreateSelector();
  void FitPosters();
  void OnDelivered(const std::string& /*productId*/) { RefreshSection(); }

  eInAppScreen currentSelction = eInAppScreen::cash_selector;

  Child<Object> m_objInappSelectorScrollList{this, "inapp_selector_scrolllist"};
};
