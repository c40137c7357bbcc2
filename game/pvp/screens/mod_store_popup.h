#pragma once
#include "engine/core/date_time.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "engine/ui/skins.h"
#include "game/fight/perks/mod_system.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Fits a mod for one fight of the player's next series: a new one for steel or cash, or one of his cards. The line-up
/// opens it with the number of that fight, and shows the mod when it closes.
class ModStorePopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int fight, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;
  void LateUpdate() override;

 private:
  void ShowSection(bool isStore);
  void UpdateStoreSection();
  void UpdateOwnedSection();
  void CallbackPotencyBtnClicked(ePotency potency);
  void CallbackBuyBtnClicked(size_t offer);
  void CallbackEquipBtnClicked(const PlayerModInfo& mod);

  size_t m_fight = 0;
  ePotency m_eSelPotency = ePotency::POTENCY_1;
  DateTime m_nextRenewal;  // of the store's offers
  std::array<WornSkin, static_cast<size_t>(eMods::MAX)> m_priceLooks;

  Child<Object> m_storeSection{this, "store_section"};
  Child<Object> m_ownedSection{this, "owned_section"};
  Child<RadioButton> m_btnStore{this, "store_btn"};
  Child<RadioButton> m_btnOwned{this, "owned_btn"};
  Child<ScrollList> m_listStoreMods{this, "store_mods_list"};
  Child<ScrollList> m_listOwnedMods{this, "owned_mods_list"};
  Child<Label> m_txtNoMods{this, "no_mods_text"};
};
