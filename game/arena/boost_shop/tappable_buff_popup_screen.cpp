#include "game/arena/boost_shop/tappable_buff_popup_screen.h"

#include "engine/content/content_check.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/boosts/tappable_buffs_data.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"

using BoostTrade::Means;
using enum eTappableBuff;

namespace {

using Screen = TappableBuffPopUpScreen;
const auto s_class = RegisterComponent<Screen>().Operation("HandleBackKey", &Screen::CallBackCloseTappableBuffScreen);

constexpr eTappableBuff kBoosts[] = {FULL_HEALTH, FULL_BATTLEGUAGE, DOUBLE_DAMAGE, FULL_DEFENSE};

/// On the way to a fight, the screen behind the shop starts it.
struct Behind {
  const char* screen;
  const char* startFight;
};
constexpr Behind kResult{"CareerRewardScreen_UGUI", "RestartFightFromBuff"};
constexpr Behind kPrefight{"ByorPreFightScreen_UGUI", "FightFunctionality"};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"tappable_buff_header", "tappable_buff_header_text", "status_equipped",
                           "purchase_confirmation_title", "purchasequestion_text", "buffpurchasequestion_text",
                           "insufficientcash_text", "insufficientcoins_text", "insufficient_funds_text"}) {
    check.Wants("text", text);
  }
  for (const auto& [screen, startFight] : {kResult, kPrefight}) WantsOperation(check, screen, startFight);
});

}  // namespace

void TappableBuffPopUpScreen::Start() {
  PopupMessageScreen::Start();
  m_objIGController = object->GetInParents<InGameController>();
  m_closeButton->clicked.Add([this](Control&) { CallBackCloseTappableBuffScreen(); });
  for (const eTappableBuff boost : kBoosts) BindRow(boost);
  object->SetActive(false);
}

void TappableBuffPopUpScreen::ShowScreen(int /*index*/, int /*subIndex*/) {
  object->SetActive(true);
  m_panel->SetActive(true);
  UpdateBuffStatusInPopUp();
}

// ---- The rows ----

void TappableBuffPopUpScreen::BindRow(eTappableBuff boost) {
  for (const char* button : {"Equip_Btn_", "cash_btn_", "coin_btn_"}) {
    object->Need<Button>(button + NameOf(boost)).clicked.Add([this, boost](Control&) { Choose(boost); });
  }
}

void TappableBuffPopUpScreen::UpdateBuffStatusInPopUp() {
  m_header->SetText(GetValueText(Globals::isTagMode ? "tappable_buff_header_text" : "tappable_buff_header"));
  for (const eTappableBuff boost : kBoosts) ShowRow(boost);
}

void TappableBuffPopUpScreen::ShowRow(eTappableBuff boost) {
  const std::string name = NameOf(boost);
  const Object& row = object->Need("bg_" + name);
  const bool isEquipped = IsEquipped(boost);
  const std::optional<BoostTrade::Offer> offer = isEquipped ? std::nullopt : BoostTrade::OfferOf(boost);
  const auto show = [&](const char* button, Means means) {
    auto& shown = row.Need<Button>(button + name);
    shown.object->SetActive(offer && offer->means == means);
    if (offer && means != Means::Card) shown.SetText(std::to_string(offer->price));
  };
  show("Equip_Btn_", Means::Card);
  show("cash_btn_", Means::Cash);
  show("coin_btn_", Means::Coins);
  auto& status = row.Need<Label>("equipped_status");
  status.SetText(GetValueText("status_equipped"));
  status.object->SetActive(isEquipped);
  const std::string description = "desc_text_" + name;
  const float seconds = TappableBuffsData::Instance().DurationOf(boost);
  row.Need<Label>(description).SetText(GetValueText(description, seconds));
}

int TappableBuffPopUpScreen::Slot() const { return Globals::isTagMode ? m_BuffIndex : 0; }

eTappableBuff TappableBuffPopUpScreen::BoostInSlot() const {
  return UserData::Instance().m_BoostSystem.GetPlayerBoost(Slot());
}

bool TappableBuffPopUpScreen::IsEquipped(eTappableBuff boost) const {
  return Globals::isTagMode ? UserData::Instance().m_BoostSystem.GetPlayerBoostIndex(boost) >= 0
                            : BoostInSlot() == boost;
}

// ---- Taking one ----

void TappableBuffPopUpScreen::Choose(eTappableBuff boost) {
  const std::optional<BoostTrade::Offer> offer = BoostTrade::OfferOf(boost);
  if (!offer) return;
  if (offer->means == Means::Card) return Take(boost);
  if (!BoostTrade::CanPay(*offer)) return OfferMoney(offer->means);
  const bool isFirst = BoostInSlot() == INVALID;
  Ask(GetValueText(isFirst ? "purchase_confirmation_title" : "purchasequestion_text"),
      GetValueText(isFirst ? "purchasequestion_text" : "buffpurchasequestion_text"), [this, boost] { Take(boost); });
}

void TappableBuffPopUpScreen::Take(eTappableBuff boost) {
  if (BoostTrade::Take(boost, Slot())) return GoOn(true);
  ShowScreen(0, 0);
}

/// Nobody leaves a fight or an event for a little cash.
void TappableBuffPopUpScreen::OfferMoney(Means means) {
  const bool isAway = m_objIGController || PopupHost::Find()->Name() == eGameControllers::LiveEventsController;
  if (means == Means::Cash && isAway) return Tell(GetValueText("insufficient_funds_text"));
  Ask(BoostInSlot() == INVALID ? "" : GetValueText("purchasequestion_text"),
      GetValueText(means == Means::Cash ? "insufficientcash_text" : "insufficientcoins_text"),
      [this, means] { OpenStore(means); });
}

void TappableBuffPopUpScreen::OpenStore(Means means) {
  const eInAppScreen tab = means == Means::Cash ? eInAppScreen::cash_selector : eInAppScreen::coin_selector;
  if (m_objIGController) return m_objIGController->OpenStoreFromIGMenu(tab);
  PopupHost::Hide(ePopupType::TAPPABLE_BUFF);
  PopupHost::OpenStore(tab);
}

void TappableBuffPopUpScreen::Ask(const std::string& title, const std::string& message, std::function<void()> onYes) {
  m_panel->SetActive(false);
  ScreenCalls::Ask(title, message,
                   [this, onYes = std::move(onYes)](bool isYes) { isYes ? onYes() : m_panel->SetActive(true); });
}

void TappableBuffPopUpScreen::Tell(const std::string& message) {
  m_panel->SetActive(false);
  ShowPopUpMessage(NotifyPopUp::NOTIFY_OK, "", message, [this](Control&) {
    ScreenCalls::Play(SoundEffect::Button_Tap_Negative);
    ClosePopUpMessage();
    m_panel->SetActive(true);
  });
}

// ---- Afterwards ----

void TappableBuffPopUpScreen::CallBackCloseTappableBuffScreen() {
  ScreenCalls::PlayTap();
  GoOn(false);
}

/// A restart goes on with or without a boost, a first start only with one.
void TappableBuffPopUpScreen::GoOn(bool hasTaken) {
  const bool restarts = std::exchange(Globals::gIsRewardRestartPress, false);
  const bool starts = std::exchange(Globals::gIsBuffFromWarningPopup, false) && hasTaken;
  if (restarts || m_objIGController) FightAnalysisData::Instance().m_PlayerBuff = BoostInSlot();
  if (m_objIGController) {
    m_objIGController->HideInGameCustomPopUp(eInGameCustomPopUp::TAPPABLE_BUFF);
    return m_objIGController->_ReloadLevel(false);
  }
  PopupHost::Hide(ePopupType::TAPPABLE_BUFF);
  auto* menu = dynamic_cast<MainController*>(PopupHost::Find());
  if (!menu) return;
  menu->UpdateUserDataOnScreen();
  if (!restarts && !starts) return;
  const auto& [screen, startFight] = restarts ? kResult : kPrefight;
  if (const Component* behind = menu->FindScreen(screen)) behind->object->Call(startFight);
}
