#include "game/garage/cards/gacha_inventory_screen.h"

#include "engine/storage/preferences.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/cards/card_face.h"
#include "game/garage/cards/card_use.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/robots/robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/screen_return.h"
#include "game/store/purchases/upper_purchases.h"

namespace {

using namespace ScreenCalls;
using Screen = GachaInventoryScreen;

const RegisterComponent<Screen> s_class;

constexpr const char* kTemplates = "menuprefabs/gacha_system/";
constexpr int kColumns = 15;  // of two places each

GachaInventoryData& Cards() { return GachaInventoryData::Instance(); }

bool IsRobot(eCardType type) {
  using enum eCardType;
  return type == ChampionRobot || type == StandardRobot || type == ExclusiveRobot;
}

}  // namespace

void GachaInventoryScreen::Start() {
  BaseScreen::Start();
  use_button->clicked.Add([this](Control&) { UseBtnClicked(); });
  HideScreen();
}

void GachaInventoryScreen::ShowScreen(int, int) {
  ShowPanels({eUGUIScreenPanels::UserDataPanel, eUGUIScreenPanels::GenericBGPanel});
  object->SetActive(true);
  ChangSpriteTextObject();
  CreateInventoryScrollList();
  UpdateScreen();
}

/// Back from the store he still leaves to where he was before the cards.
void GachaInventoryScreen::UpdateScreen() {
  if (!Globals::isFromInappOrProfile) m_objPrevScreen = PopupHost::Find()->PreviousScreenName();
  if (m_objPrevScreen.empty() || m_objPrevScreen == ScreenNames::NONE) m_objPrevScreen = ScreenNames::TITLE;
}

// ---- The cards ----

void GachaInventoryScreen::CreateInventoryScrollList() {
  m_ValidSelectedIndex = -1;
  inventory_scrolllist->Clear();
  for (int column = 0; column < kColumns; ++column) {
    Object* holder = CreateFromResource("menuprefabs/dealer/emptycontainer", inventory_scrolllist->Holder());
    if (!holder) return;
    for (const int index : {2 * column, 2 * column + 1}) {
      Object* place = CreateFromResource(std::string(kTemplates) + "gachainventory_card", holder);
      if (!place) return;
      place->SetName(std::to_string(index));
      place->Need<Toggle>().changed.Add(
          [this, index](Control& place) { CallBackCardSelected(place.IsOn() ? index : -1); });
      LoadInventoryCard(*place, index);
    }
  }
  using Globals::TutorialScreenInfo::TutorialModeActive, Globals::TutorialScreenInfo::TutorialNotification;
  inventory_scrolllist->SetTouchScrolling(!TutorialModeActive || TutorialNotification > eTutorialNotification::TN_8);
  const bool isAnyThere = !Cards().GetGachaInventoryDataList().empty();
  inventory_hint_text->SetText(GetValueText(isAnyThere ? "inventory_hint_text" : "inventory_empty_text"));
  ShowUseButton();
}

void GachaInventoryScreen::LoadInventoryCard(Object& place, int index) {
  const auto& cards = Cards().GetGachaInventoryDataList();
  const bool isEmpty = index >= std::ssize(cards);
  place.Need<Toggle>().SetInteractable(!isEmpty);
  place.Need("face").SetActive(!isEmpty);
  if (isEmpty) return;
  const GachaCard& card = *cards[static_cast<size_t>(index)];
  const CardFace face = CardFace::Of(card);
  place.Need<Label>("cardtype_text").SetText(face.title);
  place.Need<Label>("card_info").SetText(face.details);
  place.Need<Image>("img_bg").SetPicture(face.picture);
  place.Need("badge").SetActive(card.qty != 1);  // shards that were spent leave a card of none
  place.Need<Label>("value_txt").SetText(Globals::GetQuantityText(card.qty));
}

void GachaInventoryScreen::CallBackCardSelected(int index) {
  PlayTap();
  m_ValidSelectedIndex = index;
  for (Toggle* place : inventory_scrolllist->object->GetAllBelow<Toggle>()) {
    place->SetOnSilently(place->object->Name() == std::to_string(index));
  }
  ShowUseButton();
}

std::shared_ptr<GachaCard> GachaInventoryScreen::Selected() const {
  const auto& cards = Cards().GetGachaInventoryDataList();
  const bool isThere = m_ValidSelectedIndex >= 0 && m_ValidSelectedIndex < std::ssize(cards);
  return isThere ? cards[static_cast<size_t>(m_ValidSelectedIndex)] : nullptr;
}

void GachaInventoryScreen::ShowUseButton() {
  const std::shared_ptr<GachaCard> card = Selected();
  const bool isExplained = card && (card->cardType == eCardType::Mod || card->cardType == eCardType::TransformToken);
  use_button->SetInteractable(card != nullptr);
  use_txt->SetText(GetValueText(isExplained ? "info_btn_text" : "use_txt"));
}

// ---- Their use ----

void GachaInventoryScreen::UseBtnClicked() {
  PlayTap();
  const std::shared_ptr<GachaCard> card = Selected();
  if (!card) return;
  const Preferences::Hold together(Preferences::Shared());  // no empty card stays behind
  const CardUse use = CardUse::Of(*card);
  if (!use.message.empty()) Tell("", GetValueText(use.message, Globals::ToUpper(card->item)));
  if (!use.isUsed) return;
  if (IsRobot(card->cardType)) {
    UpperPurchases::UpdateLeaderboard_RobotOwned();
    MainController::UpdateXp(UserLevel::eXPCategory::BUY_ROBOT);
  }
  MainController::UpdateXp(UserLevel::eXPCategory::GACHA_USE_CARD);
  Report(*card, use);
  if (card->qty > 0) {
    LoadInventoryCard(inventory_scrolllist->object->Need(std::to_string(m_ValidSelectedIndex)), m_ValidSelectedIndex);
  } else {
    Cards().DeleteCardData(m_ValidSelectedIndex);
    CreateInventoryScrollList();
  }
}

void GachaInventoryScreen::Report(const GachaCard& card, const CardUse& use) const {
  const auto send = [](const char* event, const std::string& details) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
  };
  if (!IsRobot(card.cardType)) {
    const std::string energy = use.missingEnergy > 0 ? ";" + std::to_string(use.missingEnergy) : "";
    return send("Inventory_Use", fmt::format("{};{}{}", NameOf(card.cardType), card.item, energy));
  }
  send("Inventory_Use_Robot", fmt::format("Own;{};{};{}", card.item, RobotInfo(card.item).MyAPS().Rank(),
                                          card.cardType == eCardType::ChampionRobot ? "Champion" : "Std"));
}
