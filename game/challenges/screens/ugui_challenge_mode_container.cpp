#include "game/challenges/screens/ugui_challenge_mode_container.h"

#include "engine/content/content_check.h"
#include "game/assets/asset_bundles.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/time_based_challenges.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/widgets/turn_card_over.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<Ugui_ChallengeModeContainer> s_class;

std::string PictureOf(const ChCategory& zone) { return "menuprefabs/cards/" + Globals::ToLower(zone.m_Key); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) {
    if (!zone.GetAllChallenges().empty()) check.WantsAsset<Picture>(PictureOf(zone));
  }
});

}  // namespace

void Ugui_ChallengeModeContainer::Start() {
  mode_btn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    ChStaticData::m_CHCatSelected = itemIndex;
    OnChosen();
  });
  info_btn->clicked.Add([this](Control&) { StartRoutine(TurnCardOver(this, NormalSide, FlipSide)); });
  mode_close_btn->clicked.Add([this](Control&) { StartRoutine(TurnCardOver(this, FlipSide, NormalSide)); });
}

void Ugui_ChallengeModeContainer::EnableChallengeMode(ChCategory& category, int index) {
  itemIndex = index;
  object->SetActive(true);
  FlipSide->SetActive(false);
  tut_arrow->SetActive(false);
  art->SetPicture(AssetBundles::LoadResource<Picture>(PictureOf(category)));
  mode_header_text->SetText(category.GetCatName());
  info_mode_header_text->SetText(category.GetCatName());
  info_mode_desc_text->SetText(BaseScreen::GetValueText(category.m_CatNameKey + "_i_1_text"));
  info_reward_desc_text->SetText(BaseScreen::GetValueText(category.m_CatNameKey + "_i_2_text"));

  category.AddActiveTimeBasedChallenge();
  const ChCategory::Challenges& challenges = category.GetAllChallenges();
  const auto won = std::ranges::count_if(
      challenges, [](const auto& challenge) { return ChPrefs::HasPlayerWonAllRewardsFor(challenge->m_Key); });
  ImgProgressbar->SetValue(static_cast<float>(won) / static_cast<float>(challenges.size()));
  challenges_progress_text->SetText(fmt::format("{}/{}", won, challenges.size()));

  const auto timed = std::ranges::find_if(challenges, [](const auto& challenge) { return challenge->IsTimed(); });
  timer_bg->object->SetActive(timed != challenges.end());
  if (timed != challenges.end()) {
    timer_bg->SetParameters(TimeBasedChallenges::Instance().GetChallengeIndex((*timed)->m_Key));
  }
}
