#include "game/tagteam/screens/tag_calls.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/menu/widgets/spark_burst.h"
#include "game/rewards/reward_system.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/popups/tag_rewards_popup.h"
#include "game/tagteam/screens/tag_prefight_screen.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

using Popup = PopupMessageScreen;

constexpr const char* kEmptyTitle = "roster_empty_title";
constexpr const char* kEmpty = "roster_empty_description";
constexpr const char* kTooFewTitle = "min_robots_required_title";
constexpr const char* kTooFew = "min_robots_required_description";
constexpr const char* kNoBoxesTitle = "reward_chest_popup_collected_header_text";
constexpr const char* kNoBoxes = "reward_chest_popup_collected_4_text";
constexpr const char* kNoCash = "insufficient_gold";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kEmptyTitle, kEmpty, kTooFewTitle, kTooFew, kNoBoxesTitle, kNoBoxes, kNoCash}) {
    check.Wants("text", text);
  }
  for (const char* effect : {TagCalls::kBoxWon, TagCalls::kBoxesLost}) check.WantsAsset<Template>(effect);
});

}  // namespace

bool TagCalls::IsRosterReady() {
  const TagProgressionController& teams = TagProgressionController::Instance();
  const int needed = teams.CurrentFight().m_iReqRobots;
  if (teams.m_lstRosterRobots.empty()) {
    ScreenCalls::Tell(kEmptyTitle, kEmpty);
  } else if (std::ssize(teams.m_lstRosterRobots) < needed) {
    ScreenCalls::Tell(kTooFewTitle, BaseScreen::GetValueText(kTooFew, needed).c_str());
  } else {
    return true;
  }
  return false;
}

bool TagCalls::CanPay(int cash, const char* popup) {
  const int missing = cash - UserData::Instance().m_objBalance.Cash();
  if (missing <= 0) return true;
  if (!Shortfall::OpenMinistore(eStoreType::CASH, missing, popup, "")) ScreenCalls::Tell("warning_title", kNoCash);
  return false;
}

void TagCalls::CountWaitingBoxes(Label& count) {
  const size_t boxes = RewardSystem::Instance().m_PlayerRewardBoxes.size();
  count.SetText(std::to_string(boxes));
  count.object->Parent()->SetActive(boxes > 0);
}

void TagCalls::ShowWaitingBoxes() {
  if (RewardSystem::Instance().m_PlayerRewardBoxes.empty()) return ScreenCalls::Tell(kNoBoxesTitle, kNoBoxes);
  if (auto* popup = TagUIController::Find().Screen<TagRewardsPopup>()) popup->ShowWaiting();
}

void TagCalls::GoToFight() {
  if (auto* screen = TagUIController::Find().Screen<TagPrefightScreen>()) screen->LoadTagMode();
}

void TagCalls::PlayOnChest(Object& button, const char* effect) {
  Object& place = button.Need("vfx");
  place.DestroyChildren();
  Object* made = CreateFromResource(effect, &place);
  if (auto* sparks = made ? made->GetBelow<SparkBurst>() : nullptr) sparks->Play();
}
