#include "game/store/popups/free_coin_popup.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"

namespace {

const auto s_class =
    RegisterComponent<FreeCoinPopup>().Operation("CloseFreeCoinScreen", &FreeCoinPopup::CloseFreeCoinScreen);

constexpr const char* kFolder = "menuprefabs/free_coin/";

std::string IconOf(eFreeCashCoins source) {
  return fmt::format("{}free_coin_item_icon{}", kFolder, static_cast<int>(source));
}

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(std::string(kFolder) + "free_coin_item_cointainer");
  using enum eFreeCashCoins;
  for (const eFreeCashCoins source : {YOUTUBE_LIKE, ADCOLONY_WATCH, OFFER_WALL}) {
    check.WantsAsset<Template>(IconOf(source));
  }
});

bool IsVideoReady() { return QVAdSupportManager::IsVideoAvailable(QVAdSupportManager::PLACEMENT_FREE_GOLD_VIDEO); }

bool IsOpen(eFreeCashCoins source) {
  return source == eFreeCashCoins::ADCOLONY_WATCH ? IsVideoReady() : !FreeCurrency::IsVisited(source);
}

}  // namespace

void FreeCoinPopup::Start() {
  PopupMessageScreen::Start();
  m_objCloseBtn->clicked.Add([this](Control&) { CloseFreeCoinScreen(); });
  object->SetActive(false);
}

void FreeCoinPopup::ShowScreen(int, int) {
  object->SetActive(true);
  m_objFreeCoinList->DestroyChildren();
  for (const FreeCurrency::Source& source : FreeCurrency::Sources()) AddEntry(source);
  ChangSpriteTextObject();
}

void FreeCoinPopup::CloseFreeCoinScreen() {
  ScreenCalls::PlayTap();
  PopupHost::Hide(ePopupType::FREE_COIN);
}

void FreeCoinPopup::AddEntry(const FreeCurrency::Source& source) {
  Object* entry = CreateFromResource(std::string(kFolder) + "free_coin_item_cointainer", m_objFreeCoinList);
  if (!entry) return;
  CreateFromResource(IconOf(source.m_eFreeCashCoins), &entry->Need("icon"));
  entry->Need<Label>("item_title").SetText(GetValueText(source.m_ItemId));
  entry->Need<Label>("item_text").SetText(GetValueText(source.m_info));
  const bool isOfferwall = source.m_eFreeCashCoins == eFreeCashCoins::OFFER_WALL;
  const bool isCoins = source.m_eRewardType == RewardType::COIN_REWARD;
  entry->Need("coin_icon").SetActive(!isOfferwall && isCoins);
  entry->Need("cash_icon").SetActive(!isOfferwall && !isCoins);
  entry->Need<Label>("quantity")
      .SetText(isOfferwall ? FreeCurrency::WhatToDo(source.m_eFreeCashCoins) : fmt::format("+{}", source.m_iQuantity));
  auto& button = entry->Need<Button>("like_button");
  button.SetInteractable(IsOpen(source.m_eFreeCashCoins));
  button.clicked.Add([this, source](Control&) { LikeButtonPressed(source); });
}

void FreeCoinPopup::LikeButtonPressed(const FreeCurrency::Source& source) {
  ScreenCalls::PlayTap();
  // An advertisement that was there a moment ago may be gone; other offers open over the popup.
  const bool stays = source.m_eFreeCashCoins == eFreeCashCoins::OFFER_WALL || !IsOpen(source.m_eFreeCashCoins);
  const std::string screen = PopupHost::CurrentScreenName();
  if (!stays) PopupHost::Hide(ePopupType::FREE_COIN);
  FreeCurrency::Take(source, screen);
}
