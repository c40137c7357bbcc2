#include "game/store/popups/promotion_event_popup.h"

#include "engine/content/content_check.h"
#include "engine/core/text.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "game/career/mode_ways.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/store/offers/promotion_event_manager.h"

namespace {

using enum ePromotionPopup;

constexpr ePopupType kThis = ePopupType::PROMOTIONAL_EVENT_POPUP;

const auto s_class =
    RegisterComponent<PromotionEventPopup>().Operation("HandleBackKey", &PromotionEventPopup::HandleBackKey);

/// By ePromotionPopup.
struct Words {
  const char* header;
  const char* goOn;
};
constexpr Words kWords[] = {{"whatsnew_txt", "continue_text"},
                            {"le_promo_header_text", "enter_text"},
                            {"versus_promo_header_text", "enter_text"},
                            {"store_promo_header_text", "visit_store_text"}};

constexpr const char* kFolder = "menuprefabs/PromotionEvent/";
constexpr const char *kImage = "promo_img_container", *kHeader = "promo_header_container",
                     *kParagraph = "promo_desc_container";

// Of the list, in points.
constexpr float kHeight = 400, kHeightWithoutPicture = 200;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* layout : {kImage, kHeader, kParagraph}) check.WantsAsset<Template>(std::string(kFolder) + layout);
  for (const auto& [header, goOn] : kWords) {
    check.Wants("text", header);
    check.Wants("text", goOn);
  }
});

PromotionEventManager& Promotions() { return PromotionEventManager::Instance(); }

const bool s_answers = (
    UpperHome::GetPromotions =
        [] {
          std::vector<ePromotionPopup> promotions = {WHATS_NEW_UPDATE, OFFER_PROMOTION, LIVE_EVENT_PROMOTION,
                                                     VERSUS_PROMOTION};
          std::erase_if(promotions, [](ePromotionPopup kind) { return !Promotions().IsAvailable(kind); });
          return promotions;
        },
    true);

}  // namespace

void PromotionEventPopup::Start() {
  PopUpBase::Start();
  m_objContinueBtn->clicked.Add([this](Control&) { OnContinueBtn(); });
  m_objCloseBtn->clicked.Add([this](Control&) { HandleBackKey(); });
  HideScreen();
}

void PromotionEventPopup::HideScreen() { object->SetActive(false); }

// ---- What it shows ----

void PromotionEventPopup::ShowPopup(ePopupType, int index, int) { ShowScreen(index, 0); }

void PromotionEventPopup::ShowScreen(int kind, int) {
  m_CurrentPromotionType = static_cast<ePromotionPopup>(kind);
  const Promotion* promotion = Promotions().GetPromotion(m_CurrentPromotionType);
  if (!promotion) return ScreenCalls::Menu().EndPopup(kThis);
  m_storePlace = promotion->NavigateToScr;
  Promotions().ShowPromotion(m_CurrentPromotionType);
  object->SetActive(true);
  ChangSpriteTextObject();
  const auto& [header, goOn] = kWords[kind];
  m_objHeaderText->SetText(GetValueText(header));
  m_objConitnueText->SetText(GetValueText(goOn));

  m_objScrollList->Clear();
  const auto picture = promotion->Image.Load();
  m_objScrollList->widget.rules.height = picture ? kHeight : kHeightWithoutPicture;
  if (const Object* item = picture ? AddToList(kImage) : nullptr) {
    for (Image* image : item->GetAllBelow<Image>()) image->SetPicture(picture);
  }
  ParseAndAddPromoDescText(GetValueText(promotion->DescriptionStr));
  m_objScrollList->SetPosition(0);
}

void PromotionEventPopup::ParseAndAddPromoDescText(const std::string& text) {
  constexpr std::string_view kEndOfHeader = "^0;";
  std::string_view rest = text;
  if (const size_t end = rest.find(kEndOfHeader); end != rest.npos) {
    const Object* item = AddToList(kHeader);
    if (item) item->Need<Label>("header_text").SetText(std::string(Trimmed(rest.substr(0, end))));
    rest.remove_prefix(end + kEndOfHeader.size());
    rest = rest.substr(0, rest.find(kEndOfHeader));
  }
  for (const std::string& paragraph : Globals::Split(std::string(rest), '^')) {
    const Object* item = AddToList(kParagraph);
    if (item) item->Need<Label>("desc_text").SetText(paragraph);
  }
}

Object* PromotionEventPopup::AddToList(const char* layout) {
  Object* item = CreateFromResource(std::string(kFolder) + layout);
  if (!item) return nullptr;
  ChangSpriteTextObject(item);
  m_objScrollList->Add(item);
  return item;
}

// ---- Buttons ----

void PromotionEventPopup::HandleBackKey() {
  ScreenCalls::PlayTap();
  MainController& menu = ScreenCalls::Menu();
  menu.EndPopup(kThis);
  if (Promotions().IsAvailable(m_CurrentPromotionType))
    menu.QueuePopup(kThis, static_cast<int>(m_CurrentPromotionType));
}

void PromotionEventPopup::OnContinueBtn() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().EndPopup(kThis);
  if (m_CurrentPromotionType == WHATS_NEW_UPDATE) return;
  if (m_CurrentPromotionType == OFFER_PROMOTION) return GoToStore();
  const eGameModes mode = m_CurrentPromotionType == VERSUS_PROMOTION ? eGameModes::PVP : eGameModes::LIVE_EVENTS;
  // The player is on his way, unless the mode is locked or needs a network that isn't there.
  if (InternetCheker::bInternetAvailable() && ModeWays::IsOpen(mode)) PopupManager::Instance().Clear();
  ModeWays::Enter(mode);
}

void PromotionEventPopup::GoToStore() const {
  constexpr std::pair<const char*, eInAppScreen> kSections[] = {{"NAV_GOLD", eInAppScreen::cash_selector},
                                                                {"NAV_SILVER", eInAppScreen::coin_selector},
                                                                {"NAV_CUSTOM", eInAppScreen::robot_pack_selector}};
  const auto section = std::ranges::find_if(
      kSections, [this](const auto& entry) { return m_storePlace.find(entry.first) != std::string::npos; });
  if (section != std::end(kSections)) Globals::gInAppScreen = section->second;
  ScreenCalls::Menu().OpenStore();
}
