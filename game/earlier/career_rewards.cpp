#include "game/earlier/career_rewards.h"

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tier_looks.h"
#include "game/career/tournament.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_analytics.h"

namespace {

const RegisterComponent<CareerRewards> s_class;

constexpr glm::vec3 kScaledItem{1.25f, 1.25f, 1};
constexpr Color kHighlight{252 / 255.0f, 189 / 255.0f, 73 / 255.0f, 1};
constexpr float kGlide = 0.1f;  // seconds

void SetOff(Object& plate, int tier, bool isLarge) {
  plate.SetLocalScale(isLarge ? kScaledItem : glm::vec3(1));
  const bool isOwn = tier == Tournament::Instance().CurrentProgressedTier();
  plate.Need<Label>(fmt::format("{}_fullname_text", tier)).SetColor(isOwn ? kHighlight : Color{1, 1, 1, 1});
}

}  // namespace

void CareerRewards::Start() {
  m_CareerRewardPoup_close_btn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    Close();
  });
  m_scrollTournament->snapped.Add(
      [this](Object* item) { UpdateTournamentScrollList(m_scrollTournament->IndexOf(item)); });
  FillIn();
}

void CareerRewards::FillIn() {
  const Tournament& tournament = Tournament::Instance();
  const auto show = [](Object& part, int tier, const char* kind, int amount) {
    auto& label = part.Need<Label>(fmt::format("region{}_{}_reward_amt", tier + 1, kind));
    label.SetText(std::to_string(amount));
    label.object->SetActive(amount > 0);
  };
  for (int tier = 0; tier < Tournament::GetTierCount(); ++tier) {
    const auto at = static_cast<size_t>(tier);
    Object& boss = *m_scrollTournament->ItemAt(tier);
    boss.Need<Image>("boss").SetPicture(PortraitOfBoss(tier));
    show(boss, tier, "gold", tournament.tournamentRewards[0][at]);
    show(boss, tier, "silver", tournament.tournamentRewards[1][at]);
    show(*trans_timeattk_rewards, tier, "silver", tournament.timeAttackRewards[at]);
  }
}

void CareerRewards::Open() {
  object->SetActive(true);
  In<&CareerRewards::InitiateScrollList>(0.1);
  if (!Globals::gQVAEnable) return;
  const int tier = Tournament::Instance().CurrentProgressedTier();
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Reward_Info_Button_Click", fmt::format("R{}", tier + 1));
}

void CareerRewards::InitiateScrollList() {
  const int tier = Tournament::Instance().CurrentProgressedTier();
  m_scrollTournament->ScrollToItem(tier, kGlide);
  UpdateTimeAttackSection(tier);
}

void CareerRewards::UpdateTournamentScrollList(int chosen) {
  for (int tier = 0; tier < m_scrollTournament->Count(); ++tier) {
    SetOff(m_scrollTournament->ItemAt(tier)->Need("bg"), tier, tier == chosen);
  }
}

void CareerRewards::UpdateTimeAttackSection(int chosen) {
  for (int tier = 0; tier < Tournament::GetTierCount(); ++tier) {
    Object& row = trans_timeattk_rewards->Need(fmt::format("region{}_reward", tier + 1));
    SetOff(row.Need("grayBg"), tier, tier == chosen);
  }
}
