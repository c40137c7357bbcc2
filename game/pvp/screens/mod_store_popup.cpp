#include "game/pvp/screens/mod_store_popup.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/pvp/mod_trade.h"
#include "game/reports/spending_reports.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/utility_pictures.h"

using namespace ScreenCalls;

namespace {

const RegisterComponent<ModStorePopup> s_class;

constexpr const char* kOwnedMod = "menuprefabs/pvp/mod_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kOwnedMod);
  for (const char* text : {"no_mods_text", "le_uc_1_text", "warning_title", "insufficient_funds_text", "store_btn",
                           "owned_btn", "potency1_btn", "potency2_btn", "potency3_btn"}) {
    check.Wants("text", text);
  }
});

ModSystem& Mods() { return ModSystem::Instance(); }
void Close() { PopupHost::Hide(ePopupType::MOD_STORE_POPUP); }

void ShowMod(Object& entry, const PlayerModInfo& mod) {
  const auto text = [](const std::string& name, const char* end) {
    return BaseScreen::GetValueText(Globals::ToLower(name) + end);
  };
  entry.Need<Image>("mod_icon").SetPicture(Utility::GetModIcon(mod.m_eMod, mod.m_ePotency));
  entry.Need<Label>("mod_type")
      .SetText(fmt::format("{} : {}", text(NameOf(mod.m_eMod), "_header"), text(NameOf(mod.m_ePotency), "_text")));
  entry.Need<Label>("mod_desc").SetText(Globals::GeModDescText(mod.m_eMod, mod.m_ePotency));
}

void Report(const ModSlotInfo& bought, const Payment& payment) {
  const std::string mod = NameOf(bought.m_eMod);
  PlayerWalletQVA::SendBoostModEnhancerSinkQVA("Mod", mod, payment);
  payment.Send("Mod_Purchase", fmt::format("Prefight;{};{};;;;;;;;Sink", mod, NameOf(bought.m_ePotency)));
}

}  // namespace

void ModStorePopup::Start() {
  PopupMessageScreen::Start();
  for (const Ref<RadioButton> tab : {m_btnStore.Get(), m_btnOwned.Get()}) {
    tab->changed.Add([this](Control& tapped) {
      if (!tapped.IsOn()) return;
      PlayTap();
      ShowSection(&tapped == m_btnStore);
    });
  }
  for (const ePotency potency : {ePotency::POTENCY_1, ePotency::POTENCY_2, ePotency::POTENCY_3}) {
    auto& tab = object->Need<RadioButton>(fmt::format("potency{}_btn", static_cast<int>(potency) + 1));
    tab.SetOn(potency == m_eSelPotency);
    tab.changed.Add([this, potency](Control& tapped) {
      if (tapped.IsOn()) CallbackPotencyBtnClicked(potency);
    });
  }
  for (int offer = 0; offer < m_listStoreMods->Count(); ++offer) {
    m_listStoreMods->ItemAt(offer)->Need<Button>("buy_btn").clicked.Add(
        [this, offer](Control&) { CallbackBuyBtnClicked(static_cast<size_t>(offer)); });
  }
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    PlayTap();
    Close();
  });
  HideScreen();
}

void ModStorePopup::ShowScreen(int fight, int) {
  m_fight = static_cast<size_t>(fight);
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void ModStorePopup::UpdateScreen() {
  m_nextRenewal = ModTrade::UpdateModTimer();
  m_btnStore->SetOnSilently(true);
  ShowSection(true);
  UpdateStoreSection();
  UpdateOwnedSection();
}

void ModStorePopup::LateUpdate() {
  PopupMessageScreen::LateUpdate();
  if (Globals::GetDateTime() < m_nextRenewal) return;
  m_nextRenewal = ModTrade::UpdateModTimer();
  UpdateStoreSection();
}

void ModStorePopup::ShowSection(bool isStore) {
  m_storeSection->SetActive(isStore);
  m_ownedSection->SetActive(!isStore);
}

// ---- New ones ----

void ModStorePopup::CallbackPotencyBtnClicked(ePotency potency) {
  PlayTap();
  m_eSelPotency = potency;
  UpdateStoreSection();
}

void ModStorePopup::UpdateStoreSection() {
  Mods().GenerateMods(false, m_eSelPotency);
  for (int i = 0; i < m_listStoreMods->Count(); ++i) {
    const ModSlotInfo& offer = Mods().m_listModSlotInfo.at(static_cast<size_t>(i));
    Object& entry = *m_listStoreMods->ItemAt(i);
    ShowMod(entry, {offer.m_eMod, offer.m_ePotency});
    const bool isLocked = ModTrade::IsLocked(offer);
    entry.Need("lock_section").SetActive(isLocked);
    entry.Need<Label>("unlock_text").SetText(GetValueText("le_uc_1_text", Mods().GetUnlockLevel(offer.m_ePotency)));
    Object& button = entry.Need("buy_btn");
    button.SetActive(!isLocked);
    const bool isSteel = offer.m_eModCurrency == eModCurrency::STEEL;
    m_priceLooks.at(static_cast<size_t>(i)).Wear(button, isSteel ? "" : "pay");
    const char* symbol = isSteel ? Globals::STEEL_SYMBOL : Globals::GOLD_SYMBOL;
    entry.Need<Label>("mod_cost").SetText(fmt::format("{} {}", symbol, offer.m_iModCost));
  }
}

void ModStorePopup::CallbackBuyBtnClicked(size_t index) {
  PlayTap();
  const ModSlotInfo offer = Mods().m_listModSlotInfo.at(index);
  if (ModTrade::IsLocked(offer)) return;
  if (const int missing = ModTrade::MissingFor(offer); missing > 0) {
    const bool isSold = offer.m_eModCurrency == eModCurrency::GOLD &&
                        Shortfall::OpenMinistore(eStoreType::CASH, missing, "ModStorePopup", NameOf(offer.m_eMod));
    if (!isSold) Tell("warning_title", "insufficient_funds_text");
    return;
  }
  const Payment payment = ModTrade::Buy(index, m_fight);
  Close();
  PopupHost::UpdateUserData();
  Report(offer, payment);
}

// ---- The player's own ----

void ModStorePopup::UpdateOwnedSection() {
  m_listOwnedMods->Clear();
  for (const auto& card : GachaInventoryData::Instance().GetGachaInventoryModDataList()) {
    const auto read = RewardCodes::ReadMod(card->item, card->subItem);
    Object* entry = read ? CreateFromResource(kOwnedMod) : nullptr;
    if (!entry) continue;  // another version may know it
    const PlayerModInfo mod{read->mod, read->potency};
    m_listOwnedMods->Add(entry);
    ChangSpriteTextObject(entry);
    ShowMod(*entry, mod);
    entry->Need<Label>("mod_qty").SetText(Globals::GetQuantityText(card->qty));
    entry->Need<Button>("equip_btn").clicked.Add([this, mod](Control&) { CallbackEquipBtnClicked(mod); });
  }
  m_txtNoMods->object->SetActive(m_listOwnedMods->Count() == 0);
}

void ModStorePopup::CallbackEquipBtnClicked(const PlayerModInfo& mod) {
  PlayTap();
  if (!ModTrade::FitFromCards(mod, m_fight)) return UpdateOwnedSection();
  Close();
}
