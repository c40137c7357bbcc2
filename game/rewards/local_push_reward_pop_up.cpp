#include "game/rewards/local_push_reward_pop_up.h"

#include "engine/content/content_check.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/push_rewards.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/boost_system.h"
#include "game/state/purse/reward_codes.h"

using enum eRewardType;

namespace {

const auto s_class = RegisterComponent<LocalPushRewardPopUp>()
                         .Operation("SetPayload", &LocalPushRewardPopUp::SetPayloadRewardStr)
                         .Operation("HideScreen", &LocalPushRewardPopUp::HideScreen)
                         .Operation("CallBackOk", &LocalPushRewardPopUp::CallBackOk);

const std::string kPictures = "byor/reward_thumbnails/";

/// This popup has its own names and pictures of rewards.
struct Gift {
  std::string picture;
  std::string name;
};
Gift GiftOf(const RewardItem& item) {
  const auto text = [](const std::string& key) { return BaseScreen::GetValueText(key); };
  switch (item.m_type) {
    case Currency:
      return item.m_name == "cash" ? Gift{kPictures + "premium", text("cash_text")}
                                   : Gift{kPictures + "grind", text("coins_text")};
    case Energycore:
      return {kPictures + "energycore", text("energy_core_txt")};
    case Boost:
      return {kPictures + Globals::GetRewardItemString(Globals::GetBoostOfReward(item.m_name)),
              Globals::GetRewardItemName(item) + " " + text("boost_txt")};
    case Parts: {
      const auto part = RewardCodes::ReadPart(item.m_name);
      if (!part) return {};
      return {Globals::GetRewardImagePath(item),
              fmt::format("{} {} {}", Globals::ToUpper(part->robot),
                          text(Globals::ToLower(NameOf(part->league)) + "_text"), text(NameOf(part->part)))};
    }
    default:
      return {};
  }
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* picture : {"premium", "grind", "energycore"}) check.WantsAsset<Picture>(kPictures + picture);
  for (const char* boost : kBoostCodes) check.WantsAsset<Picture>(kPictures + boost);
  for (const char* text : {"inbox_1_Text", "just_earned_text", "rewards_earned_text", "cash_text", "coins_text",
                           "energy_core_txt", "boost_txt", "elemental_text"}) {
    check.Wants("text", text);
  }
});

}  // namespace

void LocalPushRewardPopUp::Start() {
  PopUpBase::Start();
  Globals::bIsLocalNotiPopUpActive = false;
  object->SetActive(false);
  for (const Ref<Button> button : {m_CloseButton.Get(), m_OkButton.Get()}) {
    button->clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      CallBackOk();
    });
  }
}

void LocalPushRewardPopUp::ShowPopup(ePopupType /*type*/, int index, int subIndex) { ShowScreen(index, subIndex); }

void LocalPushRewardPopUp::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  Globals::bIsLocalNotiPopUpActive = true;
  object->SetActive(true);
  ChangSpriteTextObject();
  m_HeaderText->SetText(GetValueText("rewards_earned_text"));
  m_Big1->SetText(GetValueText("inbox_1_Text"));
  m_Smalltext->SetText(GetValueText("just_earned_text"));
  ShowReward();
}

void LocalPushRewardPopUp::ShowReward() {
  m_part_img->object->SetActive(false);
  m_nonpart_img->object->SetActive(false);
  const std::optional<RewardItem> reward = Globals::ReadLocalPushReward(m_PayloadStr);
  m_Big2->object->SetActive(reward.has_value());
  m_Qtytext->object->SetActive(reward.has_value());
  if (!reward) return;
  const Gift gift = GiftOf(*reward);
  Image& picture = reward->m_type == Parts ? *m_part_img : *m_nonpart_img;
  picture.object->SetActive(true);
  if (auto loaded = AssetBundles::LoadResource<Picture>(gift.picture)) picture.SetPicture(loaded);
  m_Big2->SetText(gift.name);
  m_Qtytext->SetText(Globals::GetQuantityText(reward->m_quantity));
}

void LocalPushRewardPopUp::CallBackOk() {
  constexpr auto kOwn = ePopupType::REWARDED_LOCAL_PUSH_NOTE_POPUP;
  HideScreen();
  PopupManager& queue = PopupManager::Instance();
  if (queue.PopupActive() && queue.CurrentPopupActive()->PopupType == kOwn) queue.DeactivePopup(kOwn, 0);
}

void LocalPushRewardPopUp::HideScreen() {
  Globals::bIsLocalNotiPopUpActive = false;
  object->SetActive(false);
}
