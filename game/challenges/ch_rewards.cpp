#include "game/challenges/ch_rewards.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/challenges/ch_challenge.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/reward_codes.h"

namespace {

/// "T-vantor-HEAD-1": a kind of card that comes from nowhere else.
bool GiveTokens(const std::string& code) {
  const std::vector<std::string> fields = Globals::Split(code, '-', true);
  const int count = fields.size() == 4 && fields[0] == "t" ? Globals::ConvertToInt(fields[3]) : 0;
  if (count < 1) return false;
  GachaInventoryData::Instance().AddGachaCard(
      {.cardType = eCardType::TransformToken, .item = fields[1], .subItem = fields[2], .qty = count});
  return true;
}

std::string NameOfPart(const RewardItem& item) {
  const auto part = RewardCodes::ReadPart(item.m_name);
  if (!part) return {};
  const std::string look = part->element == eElement::NONE ? NameOf(part->league) : NameOf(part->element);
  return fmt::format("{} {} {}", PlayerText::InCapitals(Globals::GetPartLocalization(part->part)),
                     Globals::ToUpper(part->robot), Globals::GetTextMeshProFontSymbols(look));
}

}  // namespace

std::vector<RewardItem> ChRewards::Give(const std::string& reward) {
  const Preferences::Hold together(Preferences::Shared());
  std::vector<RewardItem> received;
  for (const std::string& code : Globals::Split(reward, '|')) {
    if (GiveTokens(code)) continue;
    if (const auto item = Globals::GetRewardItemFromChallengeReward(code)) {
      if (const auto given = GiveReward(*item)) received.push_back(*given);
    } else {
      LogError("The reward \"{}\" of a challenge names nothing that there is", code);
    }
  }
  return received;
}

ChRewards::Look ChRewards::GrandReward(const ChChallenge& challenge) {
  const std::vector<std::string> codes = Globals::Split(challenge.m_GrandReward, '|');
  if (const std::vector<std::string> fields = Globals::Split(codes[0], '-'); fields[0] == "T" && fields.size() > 2) {
    const auto part = EnumOf<eBodyPartType>(Globals::ToUpper(fields[2]), eBodyPartType::MAX);
    return {"menuprefabs/gacha_system/images/transform_token_" + Globals::ToLower(fields[2]),
            Globals::GetPartLocalization(part) + "\n" + PlayerText::Text("tranform_token_text"),
            {}};
  }
  Look look;
  for (const std::string& code : codes) {
    const auto item = Globals::GetRewardItemFromChallengeReward(code);
    if (!item) continue;
    look.item = item;
    look.picture = Globals::GetRewardImagePath(*item);
    if (!look.text.empty()) look.text += "\n";
    look.text += item->m_type == eRewardType::Parts    ? NameOfPart(*item)
                 : item->m_type == eRewardType::Legend ? Globals::ToUpper(Globals::Split(item->m_name, '-')[0])
                                                       : Globals::GetQuantityText(item->m_quantity);
  }
  if (codes.size() > 1) {
    look.item.reset();
    look.picture = fmt::format("byor/grand_reward_thumbnail/box_{}", challenge.m_BoxType);
  }
  return look;
}
