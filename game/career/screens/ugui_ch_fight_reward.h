#pragma once
#include "engine/core/object.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/widgets/spark_burst.h"
#include "game/state/purse/reward_box.h"

/// A tile for one reward of a fight: what there is to win, and what for. The screens before and after fights of the
/// career and the challenges show them in a row.
class Ugui_ChFightReward final : public Component {
 public:
  /// Empty when the layout is missing.
  static Ugui_ChFightReward* Make(Object* parent);
  /// One in each place that the row has.
  static std::vector<Ref<Ugui_ChFightReward>> MakeRow(const Object* row);

  /// A reward of a challenge by its code: "C-500", "FIRE-3", "B_FH-1", "P-HEAD-vantor-2".
  void EnableReward(const std::string& code, const std::string& condition, bool isWon);
  /// A bonus of the career.
  void EnableCareerReward(const RewardItem& item, const std::string& condition);
  /// Marks it as won.
  void UpdateTick(bool isWon);
  void DisableReward() { object->SetActive(false); }
  /// The moment in which it is won.
  void PlayVFX() { VFXObject->Play(); }
  /// What stands for the reward.
  Object& ShownPicture() const { return byor_img->IsSelfActive() ? *byor_img : *reward_img->object; }

 private:
  void Show(const std::string& amount, const std::string& condition, bool isWon);
  void ShowPicture(const RewardItem& item);

  Child<Label> LabelRewardValue{this, "LabelRewardValue"};
  Child<Label> LabelRewardCondition{this, "LabelRewardCondition"};
  Child<Image> reward_img{this, "reward_img"};
  Child<Object> byor_img{this, "byor_img"};  // stands for all parts
  Child<Object> CompletedBg{this, "CompletedBg"};
  Child<Object> tickBg{this, "tickBg"};
  Child<SparkBurst> VFXObject{this, "VFXObject"};
};
