#include "game/daily/login/daily_reward_card.h"

#include "game/assets/asset_bundles.h"
#include "game/daily/login/daily_rewards.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<DailyRewardCard> s_class;

std::string PictureOf(const Reward& reward) {
  using enum NewRewardType;
  const std::string cards = "menuprefabs/gacha_system/images/";
  switch (reward.m_eType) {
    case Currency:
      return cards + (Globals::Contains(reward.m_sSubType, "cash") ? "gold" : "coin");
    case Key:
      return cards + "key_" + reward.m_sSubType;
    case Energy:
      return cards + "energycore";
    case Robot:
      return "robotscards_ab/robot_bios_cards_medium/" + reward.m_sSubType + "_card_0";
    case Booster:
      return cards + "buff_" + reward.m_sSubType;
    case Modules:
      return "byor/modules_thumbnails/" + reward.m_sSubType;
    case Moves:
      return cards + "move_icon";
    case None:
      return cards + "empty_card";
  }
  return {};
}

}  // namespace

void DailyRewardCard::Show(const Reward& reward, int day) {
  BaseScreen::ChangSpriteTextObject(object);
  day_text->SetText(BaseScreen::GetValueText("day_text", day));
  if (auto picture = AssetBundles::LoadResource<Picture>(PictureOf(reward))) img_bg->SetPicture(picture);
  right_info_text->SetText(reward.m_eType == NewRewardType::Robot ? "" : std::to_string(reward.m_iQuantity));
}

void DailyRewardCard::MarkAsToday() {
  card_bg->SetOn(true);
  day_text->object->SetActive(false);
}
