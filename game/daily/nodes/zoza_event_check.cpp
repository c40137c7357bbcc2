// What the tables of the reward tracks must keep. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/daily/nodes/zoza_event.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/rewards/reward_lines.h"

static const ContentQuestions s_questions([](ContentCheck& check) {
  const ProductTypes products = QVIAPManager::MergeWithUnibillJsonFile({});
  for (ZozaEvent& event : ReadRecords<ZozaEvent>("Zoza_Event/zoza_event_v1.txt")) {
    const ContentCheck::Place place("Zoza_Event/" + event.table + ".txt", 0);
    event.ReadDailyRewardData();
    if (!event.IsPlayable()) check.Complain("it has no nodes", place);
    for (const ZozaNodeData& node : event.nodes) {
      for (const RewardItem& item : node.RewardItemList) CheckReward(check, item, place);
      if (node.GetNodeType() == ZozaNodeType::IAP && !products.contains(node.ProdId)) {
        check.Complain(node.ProdId + " isn't sold", place);
      }
    }
  }
});
