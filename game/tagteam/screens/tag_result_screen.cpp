#include "game/tagteam/screens/tag_result_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_progression_controller.h"
#include "game/tagteam/tag_result.h"

using namespace ScreenCalls;

namespace {

using Screen = TagResultScreen;
const auto s_class = RegisterComponent<Screen>().Operation("HandleBackKey", &Screen::CallbackNextBtnClicked);

constexpr const char* kBenchCard = "menuprefabs/TagTeam/robot_card/bench_robot_container";
constexpr const char* kDuplicateTitle = "dup_multiple_robot_header_text";
constexpr const char* kDuplicate = "dup_multiple_robot_desc_text";
constexpr double kBeforeOffer = 1;  // seconds
constexpr float kCoinFlies = 0.9f;

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kBenchCard);
  for (const char* text : {"report_win", "report_lose", "tag_loss_text", "tag_ladder_won_text", "none_text",
                           "checkpoint_text", "milestone_text", kDuplicateTitle, kDuplicate}) {
    check.Wants("text", text);
  }
});

TagProgressionController& Teams() { return TagProgressionController::Instance(); }
const TagResult::Outcome& Last() { return TagResult::Instance().Last(); }

std::string NameOfPlace(const TagFightInfo& fight) {
  return BaseScreen::GetValueText(Globals::ToLower(NameOf(fight.m_eCheckPointType)) + "_text");
}

}  // namespace

void TagResultScreen::Start() {
  BaseScreen::Start();
  cta_btn->clicked.Add([this](Control&) {
    PlayTap();
    CallbackNextBtnClicked();
  });
  milestone_reward_box->clicked.Add([](Control&) {
    PlayTap();
    TagCalls::ShowWaitingBoxes();
    TagEvents::SendResultAction("Reward_Chest");
  });
  HideScreen();
}

void TagResultScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ShowResult();
  ShowTeams();
  ShowBench();
  reward_coins->SetActive(false);
  if (TagResult::Instance().IsNew()) Celebrate();
}

// ---- What it shows ----

void TagResultScreen::ShowResult() {
  const bool isWon = Last().isWon;
  result_bg->SetText(GetValueText(isWon ? "report_win" : "report_lose"));
  result_bg->SetColor(*ColorOf(isWon ? "good" : "bad"));
  lost_text->SetText(Last().isLadderWon ? GetValueText("tag_ladder_won_text")
                     : isWon            ? ""
                                        : GetValueText("tag_loss_text", NameOfPlace(Teams().CurrentFight())));
  checkpoint_bg->SetActive(Last().fight.IsCheckpoint());
  checkpoint_txt->SetText(NameOfPlace(Last().fight));
  reward_bg->SetActive(!Last().IsReplay());
  reward_quantity->SetText(fmt::format("{} [#F8C949]{}", Globals::SILVER_SYMBOL, Last().coins));
  TagCalls::CountWaitingBoxes(*count_txt);
}

void TagResultScreen::ShowTeams() {
  TagRobotCard::ShowTeam(*player_section, Teams().m_objCurrentPlayerRobotInfoList,
                         [](TagRobotCard& card, const PlayerRobotInfo& robot) { card.ShowOwn(robot); });
  TagRobotCard::ShowTeam(*opponent_section, Teams().m_objCurrentOpponentRobotInfoList,
                         [](TagRobotCard& card, const RobotInfo& robot) {
                           card.ShowOpponent(robot);
                           card.object->Need("cross_img").SetActive(Last().isWon);
                         });
}

void TagResultScreen::ShowBench() {
  roster_robot_list->Clear();
  scrollFrame->SetActive(true);  // cards can't be filled below a hidden one
  const auto& team = Teams().m_objCurrentPlayerRobotInfoList;
  for (const auto& robot : Teams().GetRobotListFromRoster()) {
    const auto isSame = [&](const auto& each) { return each->m_strRobotName == robot->m_strRobotName; };
    if (std::ranges::none_of(team, isSame)) TagRobotCard::AddTo(*roster_robot_list, kBenchCard, *robot);
  }
  scrollFrame->SetActive(roster_robot_list->Count() > 0);
}

/// After a victory the robots heal twice as fast here.
void TagResultScreen::LateUpdate() {
  Teams().UpdatedRosterRobotHealth();
  if (Last().isWon) Teams().UpdatedRosterRobotHealth();
}

// ---- The first time ----

void TagResultScreen::Celebrate() {
  TagResult::Instance().GiveExperience([](UserLevel::eXPCategory category) { Menu().UpdateXp(category); });
  ShowNewAchievements(Last().achievements);
  ShowNewAchievements(eAchievementCause::TEAM_FIGHT);
  if (TagLadderInfo::Instance().GetCompletedCheckpoints(Last().fight.m_iFightNo) == 1) {
    ShowNewAchievements(eAchievementCause::TEAM_FIRST_STEP);
  }
  if (Last().areBoxesClaimed && std::exchange(Globals::bIsRobotDuplicated, false)) {
    Tell(kDuplicateTitle, kDuplicate);
  }
  StartRoutine(ShowWinnings());
}

Routine TagResultScreen::ShowWinnings() {
  while (Menu().IsLevelUpPopupActive()) co_await NextFrame();  // it would cover them
  if (Last().coins > 0) PlayRewardAnimation();
  Object& chest = *milestone_reward_box->object;
  if (Last().isBoxWon || Last().areBoxesClaimed) TagCalls::PlayOnChest(chest, TagCalls::kBoxWon);
  if (Last().areBoxesLost) TagCalls::PlayOnChest(chest, TagCalls::kBoxesLost);
  if (Last().isHealthRestored) {
    for (auto* card : player_section->GetAllBelow<TagRobotCard>()) card->FlashHealing();
  }
  if (!Last().isWon && Last().fight.showMixBoost > 0) co_await ShowMixBoostPopup();
}

/// A coin flies to the player's others.
void TagResultScreen::PlayRewardAnimation() {
  reward_coins->SetActive(true);
  reward_coins->SetLocalPosition({0, 0, 0});
  reward_coins->SetLocalScale(glm::vec3(1));
  const glm::vec3 end = reward_coins->Parent()->ToLocal(coinPtr->Position());
  Tweens::Scale(reward_coins, {0.5f, 0.5f}, {.seconds = kCoinFlies});
  Tweens::Move(reward_coins, {end.x, end.y}, {.seconds = kCoinFlies, .ease = Ease::InQuad})->ended.Add([this] {
    reward_coins->SetActive(false);
  });
}

Routine TagResultScreen::ShowMixBoostPopup() {
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  co_await RealSeconds(kBeforeOffer);
  TagUIController::Find().ShowCustomPopUp(ePopupType::TAG_MIX_BOOST_POPUP);
}

// ---- On ----

void TagResultScreen::CallbackNextBtnClicked() {
  Globals::m_bPlayAnimation = true;
  TagUIController::Find().ShowScreen(Teams().CurrentFight().IsCheckpoint() ? "TagMapScreen" : "TagPrefightScreen");
}
