#include "game/daily/nodes/zoza_node_container.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/widget_tweens.h"
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/inbox/panel_menu_item_object.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"

using namespace QVAdSupportManager;

namespace {

const RegisterComponent<ZozaNodeContainer> s_class;

constexpr const char* kReward = "menuprefabs/RewardItemObject";
constexpr float kGrows = 0.1f, kVanishes = 0.25f, kRises = 1;  // seconds
constexpr glm::vec3 kRisesTo{0, 4, -1};

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kReward);
  check.Wants("text", "watch_text");
  check.Wants("text", "free_txt");
});

}  // namespace

void ZozaNodeContainer::Created() {
  const auto bind = [this](Button& button, void (ZozaNodeContainer::*action)()) {
    button.clicked.Add([this, action](Control&) {
      ScreenCalls::PlayTap();
      (this->*action)();
    });
  };
  bind(*Button_Free, &ZozaNodeContainer::OnButton_Free);
  bind(*Button_WatchAD, &ZozaNodeContainer::OnButton_WATCHAD);
  bind(*Button_IAP, &ZozaNodeContainer::OnButton_IAP);
  bind(*transLockSection, &ZozaNodeContainer::OnLockClick);
}

void ZozaNodeContainer::EnableNode(const ZozaEvent& event, int position) {
  const ZozaNodeData& node = event.NodeAt(position);
  m_position = position;
  m_productId = node.ProdId;
  CreateRewardItems(node.RewardItemList);
  const ZozaNodeType type = node.GetNodeType();
  Button_Free->object->SetActive(type == ZozaNodeType::FREE);
  Button_WatchAD->object->SetActive(type == ZozaNodeType::WATCH_AD);
  Button_IAP->object->SetActive(type == ZozaNodeType::IAP);
  UpdateNode(event);
}

void ZozaNodeContainer::CreateRewardItems(const std::vector<RewardItem>& rewards) {
  for (const RewardItem& reward : rewards) {
    Object* place = rewards.size() == 1 ? rwdPos : &reward == rewards.data() ? rwd1Pos : rwd2Pos;
    Object* item = CreateFromResource(kReward, place);
    if (!item) return;
    item->Need<PanelMenuItemObject>().SetItem(reward, false);
  }
}

void ZozaNodeContainer::UpdateNode(const ZozaEvent& event) {
  const int limit = event.NodeAt(m_position).WatchAdLimit;
  std::string watch = BaseScreen::GetValueText("watch_text");
  if (limit > 1) watch += fmt::format(" {}/{}", event.Load().CurrentNodeWatchAdProgress, limit);
  Button_WatchAD->SetText(watch);
  ShowPriceOfProduct(*Button_IAP->object, m_productId);
  Button_Free->SetText(BaseScreen::GetValueText("free_txt"));
}

void ZozaNodeContainer::SetLocked(bool isLocked) {
  transLockSection->object->SetActive(isLocked);
  transSelectionGlow->SetActive(!isLocked);
}

// ---- What the player taps ----

void ZozaNodeContainer::OnButton_Free() { ZozaEventManager::Instance().ClaimFreeNode(m_position); }
void ZozaNodeContainer::OnButton_WATCHAD() {
  if (!IsVideoAvailable(PLACEMENT_UNLOCK_ZOZA_NODE)) return ScreenCalls::Tell("", "adcolony_no_video");
  ShowVideoRewardAd(PLACEMENT_UNLOCK_ZOZA_NODE);
}
void ZozaNodeContainer::OnButton_IAP() { InappPurchase::BuyProduct(m_productId); }

/// It shakes.
void ZozaNodeContainer::OnLockClick() {
  lockClosed->SetLocalAngles({0, 0, 0});
  Tweens::Turn(lockClosed, {.z = 14}, {.seconds = 0.06f, .loops = 6, .isBackAndForth = true});
}

// ---- Played by the popup ----

Routine ZozaNodeContainer::ShowClaim() {
  for (const PanelMenuItemObject* item : object->GetAllBelow<PanelMenuItemObject>()) {
    Object* rising = Object::Copy(*item->object, item->object->Parent());
    Tweens::Move(rising, Axes::All(kRisesTo), {kRises});
    Tweens::Scale(rising, {0.5f, 0.5f}, {kRises});
    Tweens::Fade(rising, 0, {kRises});
  }
  Tweens::Scale(Button_Section, {0, 0}, {kGrows});
  ClaimSection->SetActive(true);
  ClaimSection->SetLocalScale({0, 0, 1});
  Tweens::Scale(ClaimSection, {1, 1}, {.seconds = kGrows, .delay = kGrows});
  co_await RealSeconds(0.3);
  VFXObj->Play();
  co_await RealSeconds(0.75);
  Tweens::Scale(object, {0, 0}, {kVanishes});
  co_await RealSeconds(kVanishes);
}

Routine ZozaNodeContainer::Unlock() {
  Tweens::Scale(lockClosed, {1.3f, 1.3f}, {kVanishes});
  co_await RealSeconds(kVanishes);
  lockClosed->SetActive(false);
  lockOpen->SetActive(true);
  Tweens::PunchScale(lockOpen, {0.2f, 0.2f, 0}, 0.4f, 3);
  co_await RealSeconds(0.65);
  SetLocked(false);
}
