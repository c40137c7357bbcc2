#include "game/rewards/reward_badge.h"

#include "game/assets/asset_bundles.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/reward_codes.h"

namespace {

const RegisterComponent<RewardBadge> s_class;

/// What comes new. Nothing for rewards that don't fight.
std::optional<int> RankOf(const RewardItem& item) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  const CatalogueRecord* record = nullptr;
  if (item.m_type == eRewardType::Legend) {
    if (const auto robot = RewardCodes::ReadRobot(item.m_name)) {
      record = catalogue.GetRobotInfo(robot->name, robot->league);
    }
  } else if (item.m_type == eRewardType::Parts) {
    if (const auto part = RewardCodes::ReadPart(item.m_name)) {
      record = catalogue.GetPartInfo(part->robot, part->part, part->league);
    }
  }
  if (!record) return {};
  return record->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Renewed().Rank();
}

/// One that isn't there leaves what was shown.
void SetPicture(Image& image, const std::string& path) {
  if (auto picture = AssetBundles::LoadResource<Picture>(path)) image.SetPicture(picture);
}

}  // namespace

void RewardBadge::ShowPicture(const std::string& path) {
  Show(RewardItem());
  SetPicture(*item_img, path);
}

void RewardBadge::Show(const RewardItem& item) {
  SetPicture(*item_img, Globals::GetRewardImagePath(item));
  SetPicture(*item_img_bg, Globals::GetRewardBgPath(item));
  const std::optional<int> strength = RankOf(item);
  part_rank->SetActive(strength.has_value());
  if (strength)
    rank->SetText(Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + " " + std::to_string(*strength));
}
