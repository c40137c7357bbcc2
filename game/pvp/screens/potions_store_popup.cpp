#include "game/pvp/screens/potions_store_popup.h"

#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/fight/perks/potions_system.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/pvp/pvp_data.h"
#include "game/reports/spending_reports.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"

using namespace ScreenCalls;

namespace {

const RegisterComponent<PotionsStorePopup> s_class;

constexpr ePotion kPotions[] = {ePotion::POTION_DAMAGE, ePotion::POTION_HEALTH, ePotion::POTION_SP,
                                ePotion::POTION_SUPER};

std::string KeyOf(ePotion potion, const char* end) { return Globals::ToLower(NameOf(potion)) + end; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const ePotion potion : kPotions) {
    for (const char* end : {"_text", "_desc"}) check.Wants("text", KeyOf(potion, end));
  }
  for (const char* text :
       {"duration_text", "currently_active_text", "replace_potion_text", "insufficient_gold", "warning_title"}) {
    check.Wants("text", text);
  }
});

PotionsSystem& Potions() { return PotionsSystem::Instance(); }
void Close() { PopupHost::Hide(ePopupType::POTIONS_STORE_POPUP); }

void HandlePotionPurchase(ePotion potion) {
  const PotionInfo offer = Potions().Potions().at(potion);
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (const int missing = offer.m_iPurchaseCost - purse.Cash(); missing > 0) {
    if (!Shortfall::OpenMinistore(eStoreType::CASH, missing, "PotionsStorePopup", "")) {
      Tell("warning_title", "insufficient_gold");
    }
    return;
  }
  {
    const Preferences::Hold together(Preferences::Shared());
    purse.SubtractCash(offer.m_iPurchaseCost);
    PotionsSystem::SavePlayerPotion(potion, Globals::GetDateTime().AddMinutes(offer.m_iPotionMinutes).Ticks());
  }
  Potions().LoadPlayerPotion();
  Close();
  PopupHost::UpdateUserData();
  const Payment payment = Payment::Cash(offer.m_iPurchaseCost);
  PlayerWalletQVA::SendBoostModEnhancerSinkQVA("Enhancer", NameOf(potion), payment);
  payment.Send("PVP_Potion", fmt::format("{};{};;;;;;;;;Sink", PvPData::Instance().CurrentLeagueId(), NameOf(potion)));
}

void CallbackPotionBuyBtnClicked(ePotion potion) {
  PlayTap();
  if (Potions().PlayerPotion() == ePotion::NONE) return HandlePotionPurchase(potion);
  Ask("warning_title", "replace_potion_text", [potion](bool isYes) {
    if (isYes) HandlePotionPurchase(potion);
  });
}

}  // namespace

Object& PotionsStorePopup::EntryOf(ePotion potion) const {
  return object->Need(fmt::format("potion_{}", static_cast<int>(potion)));
}

void PotionsStorePopup::Start() {
  PopupMessageScreen::Start();
  for (const ePotion potion : kPotions) {
    EntryOf(potion).Need<Button>("buy_btn").clicked.Add([potion](Control&) { CallbackPotionBuyBtnClicked(potion); });
  }
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    PlayTap();
    Close();
  });
  HideScreen();
}

void PotionsStorePopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void PotionsStorePopup::UpdateScreen() {
  for (const ePotion potion : kPotions) {
    Object& entry = EntryOf(potion);
    const auto offer = Potions().Potions().find(potion);
    const bool isOffered = offer != Potions().Potions().end();
    entry.SetActive(isOffered);
    if (!isOffered) continue;
    const PotionInfo& info = offer->second;
    const auto show = [&entry](const char* label, const std::string& text) { entry.Need<Label>(label).SetText(text); };
    show("potion_type", GetValueText(KeyOf(potion, "_text")));
    show("potion_desc", GetValueText(KeyOf(potion, "_desc"), info.m_iPotionParam));
    show("potion_duration", GetValueText("duration_text", info.m_iPotionMinutes));
    show("potion_cost", fmt::format("{} {}", Globals::GOLD_SYMBOL, info.m_iPurchaseCost));
    entry.Need<Image>("potion_icon").SetPicture(Utility::GetPotionIcon(potion));
  }
}

void PotionsStorePopup::LateUpdate() {
  PopupMessageScreen::LateUpdate();
  const std::string left = Potions().GetRemainingPotionTimer();
  for (const ePotion potion : kPotions) {
    const bool works = potion == Potions().PlayerPotion();
    EntryOf(potion)
        .Need<Label>("curr_potion_timer")
        .SetText(works ? fmt::format("{} {}", GetValueText("currently_active_text"), left) : "");
  }
}
