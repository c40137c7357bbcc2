#include "game/career/screens/ugui_ch_fight_reward.h"

#include "game/assets/asset_bundles.h"
#include "game/menu/menu_layouts.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"

static const RegisterComponent<Ugui_ChFightReward> s_class;

Ugui_ChFightReward* Ugui_ChFightReward::Make(Object* parent) {
  Object* made = CreateFromResource("menu_scene_prefab/unity_ui/Ugui_ChFightReward", parent);
  return made ? made->Get<Ugui_ChFightReward>() : nullptr;
}

std::vector<Ref<Ugui_ChFightReward>> Ugui_ChFightReward::MakeRow(const Object* row) {
  std::vector<Ref<Ugui_ChFightReward>> tiles;
  for (Object* place : row->Children()) {
    if (Ugui_ChFightReward* tile = Make(place)) tiles.emplace_back(tile);
  }
  return tiles;
}

void Ugui_ChFightReward::EnableReward(const std::string& code, const std::string& condition, bool isWon) {
  const std::vector<std::string> fields = Globals::Split(code, '-');
  const std::string& amount = fields.size() > 1 ? fields[1] : fields[0];
  const bool isPart = Globals::Equals(fields[0], "P");
  Show(isPart ? Globals::GetPartLocalization(EnumOf<eBodyPartType>(Globals::ToUpper(amount), eBodyPartType::MAX))
              : Globals::GetQuantityText(Globals::ConvertToInt(amount)),
       condition, isWon);
  byor_img->SetActive(isPart);
  reward_img->object->SetActive(!isPart);
  if (const auto item = isPart ? std::nullopt : Globals::GetRewardItemFromChallengeReward(code)) ShowPicture(*item);
}

void Ugui_ChFightReward::EnableCareerReward(const RewardItem& item, const std::string& condition) {
  Show(std::to_string(item.m_quantity), condition, false);
  byor_img->SetActive(false);
  reward_img->object->SetActive(true);
  ShowPicture(item);
}

void Ugui_ChFightReward::Show(const std::string& amount, const std::string& condition, bool isWon) {
  object->SetActive(true);
  LabelRewardValue->SetText(amount);
  LabelRewardCondition->SetText(condition);
  UpdateTick(isWon);
}

void Ugui_ChFightReward::ShowPicture(const RewardItem& item) {
  if (auto picture = AssetBundles::LoadResource<Picture>(Globals::GetRewardImagePath(item))) {
    reward_img->SetPicture(picture);
  }
}

void Ugui_ChFightReward::UpdateTick(bool isWon) {
  tickBg->SetActive(isWon);
  CompletedBg->SetActive(isWon);
}
