#include "game/garage/duplicates/robot_duplication_popup.h"

#include "engine/content/content_check.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

namespace {

const auto s_class =
    RegisterComponent<RobotDuplicationPopUp>().Operation("HandleBackKey", &RobotDuplicationPopUp::HandleBackKey);

constexpr const char* kPayments = "byor/modules_robot_duplication_thumbnails/";
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string payment : {"silver", "fire", "darkmatter", "electric", "ice"}) {
    check.WantsAsset<Picture>(kPayments + payment);
    if (payment != "silver") check.Wants("text", payment + "_text");
  }
});

/// One that is missing leaves the old picture.
void ShowPicture(Object& card, const char* image, const std::string& path) {
  if (const auto picture = AssetBundles::LoadResource<Picture>(path)) card.Need<Image>(image).SetPicture(picture);
}

void ShowRobot(Object& card, const Globals::DuplicateRobotInfo& info, eLeague league, int rank) {
  card.Need<Label>("league_icon").SetText(Globals::GetSymbol(league, info.m_eElementType));
  card.Need<Label>("rank").SetText(fmt::format("{} {}", Globals::RANK_SYMBOL, rank));
  card.Need<Label>("robot_name").SetText(Globals::ToUpper(info.m_sRobotName));
  ShowPicture(card, "robot_img", "robotscards_ab/robot_bios_cards_medium/" + info.m_sRobotName + "_card_0");
}

void ShowPayment(Object& card, const Globals::DuplicateRobotInfo& info) {
  const bool isCoins = info.m_iCoinsQty >= 1;
  const std::string element =
      info.m_eElementType == eElement::NONE ? "" : Globals::ToLower(NameOf(info.m_eElementType));
  card.Need<Label>("module_value")
      .SetText(Globals::GetQuantityText(isCoins ? info.m_iCoinsQty : info.m_iElementQuantity));
  card.Need<Label>("module_name").SetText(isCoins || element.empty() ? "" : PlayerText::Text(element + "_text"));
  ShowPicture(card, "module_img", kPayments + (isCoins ? "silver" : element));
  if (const auto glow = ColorOf(element); glow && !isCoins) {
    card.Need<Panel>("modules_glow").tint = *glow;
  }
}

}  // namespace

void RobotDuplicationPopUp::Start() {
  PopupMessageScreen::Start();
  m_Convertbtn->clicked.Add(this, &RobotDuplicationPopUp::CallbackConvertBtnClicked);
  for (const Ref<Object> page : {m_transRewardSection.Get(), m_transIAPSection.Get()}) {
    page->Need<Button>("ok_btn").clicked.Add([this](Control&) { HandleBackKey(); });
  }
  HideScreen();
}

void RobotDuplicationPopUp::ShowScreen(int, int) {
  const auto& info = Globals::objDuplicateRoboInfo;
  if (!info) return Close();
  object->SetActive(true);
  m_transRobotSection->SetActive(true);
  m_transRewardSection->SetActive(false);
  m_transIAPSection->SetActive(false);
  ChangSpriteTextObject();
  ShowRobot(m_transRobotSection->Need<Object>("left_robot_card"), *info, info->m_eCurrentLeague, info->m_iCurrentRank);
  ShowRobot(m_transRobotSection->Need<Object>("right_robot_card"), *info, info->m_eNextLeague, info->m_iNextRank);
}

void RobotDuplicationPopUp::CallbackConvertBtnClicked(Control&) {
  const auto& info = Globals::objDuplicateRoboInfo;
  if (!info) return Close();
  ScreenCalls::PlayTap();
  m_transRobotSection->SetActive(false);
  Object& page = info->m_iCoinsQty >= 1 ? *m_transIAPSection : *m_transRewardSection;
  page.SetActive(true);
  ShowRobot(page.Need<Object>("right_robot_card"), *info, info->m_eNextLeague, info->m_iNextRank);
  ShowPayment(page.Need<Object>("modules_info_card"), *info);
}

void RobotDuplicationPopUp::HandleBackKey() {
  ScreenCalls::PlayTap();
  Close();
}

void RobotDuplicationPopUp::Close() {
  Globals::bIsRobotDuplicated = false;
  PopupHost::Hide(ePopupType::ROBOT_DUPLICATION_POPUP);
}
