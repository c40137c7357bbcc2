#include "game/daily/login/daily_reward_screen.h"

#include "engine/content/content_check.h"
#include "engine/net/http.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/backend/backend_settings.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/utility_tables.h"

namespace {

using enum NewRewardType;
using namespace Tweens;

const auto s_class = RegisterComponent<DailyRewardScreen>()
                         .Operation("ShowExitConfirmation", &DailyRewardScreen::ShowExitConfirmation)
                         .Operation("UpdateMilestonesData", &DailyRewardScreen::UpdateMilestonesData);

constexpr const char* kCard = "menuprefabs/dailyReward_card";
// Places and ways are in units of the sprite kit, times in seconds.
constexpr glm::vec3 kTodaysPlace{0, 3.24f, -0.5f}, kMilestonePlace{11.75f, -6.65f, -0.5f};
constexpr float kTodaysScale = 1.5f, kMilestoneScale = 1.25f;
constexpr float kMakesRoom = -3.51f;  // today's card, for the words beside it
constexpr float kSlide = 0.2f;

struct BoosterTexts {
  const char *code, *header, *description;
};
constexpr BoosterTexts kBoosters[] = {
    {"fullhealth", "drinfo_header_healthboost", "drinfo_desc_healthboost"},
    {"fullbattlegauge", "drinfo_header_specialboost", "drinfo_desc_specialboost"},
    {"doubledamage", "drinfo_header_doubledamageboost", "drinfo_desc_doubledamageboost"},
    {"fulldefense", "drinfo_header_shieldboost", "drinfo_desc_shieldboost"},
};

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kCard);
  for (const BoosterTexts& booster : kBoosters) {
    check.Wants("text", booster.header);
    check.Wants("text", booster.description);
  }
  for (const char* text : {"drinfo_header_gold", "drinfo_header_silver", "drinfo_header_energy", "drinfo_desc_energy",
                           "module_text", "moves_label", "collect_txt"}) {
    check.Wants("text", text);
  }
});

/// What it is, and how much of it or what it is good for.
std::pair<std::string, std::string> WordsFor(const Reward& reward) {
  const auto text = [](const std::string& key) { return BaseScreen::GetValueText(key); };
  const std::string& code = reward.m_sSubType;
  switch (reward.m_eType) {
    case Currency: {
      const bool isCash = Globals::Contains(code, "cash");
      return {text(isCash ? "drinfo_header_gold" : "drinfo_header_silver"),
              fmt::format("{}{}", isCash ? "$" : "£", reward.m_iQuantity)};
    }
    case Energy:
      return {text("drinfo_header_energy"), text("drinfo_desc_energy")};
    case Booster:
      for (const BoosterTexts& booster : kBoosters) {
        if (Globals::Contains(code, booster.code)) return {text(booster.header), text(booster.description)};
      }
      return {};
    case Modules:
      return {text("module_text"), text(code + "_text") + " " + Globals::GetQuantityText(reward.m_iQuantity)};
    case Moves: {
      const auto move = RewardCodes::ReadMove(code);
      const std::string name = move ? Globals::GetMoveName(move->robot, move->move) : code;
      return {text("moves_label"), name + " " + Globals::GetQuantityText(reward.m_iQuantity)};
    }
    default:
      return {};
  }
}

DailyRewardCard* MakeCard(Object* parent, const std::string& name) {
  Object* card = CreateFromResource(kCard, parent);
  if (card) card->SetName(name);
  return card ? card->Get<DailyRewardCard>() : nullptr;
}

/// Where nothing else lies; its place and size are kept from one opening to the next.
DailyRewardCard* MakeCardAt(Object* holder, const char* name, const glm::vec3& place, float scale) {
  holder->DestroyChildren();
  DailyRewardCard* card = MakeCard(holder, name);
  if (!card) return nullptr;
  card->object->SetLocalPosition(place);
  card->object->SetLocalScale({scale, scale, 1});
  return card;
}

/// Waits so far from its place, and slides there later.
void SlideIn(const Ref<Object>& part, const glm::vec3& way, float delay) {
  part->SetLocalPosition(-way);
  Move(part, {0, 0, 0}, {.seconds = kSlide, .delay = delay});
}

/// Appears later, from one size over another to its own.
void Pop(const Ref<Object>& part, float from, float over, float to, float seconds, float fade, float delay) {
  part->SetLocalScale({from, from, 1});
  Tweens::Fade(part, 0, {0});
  Tweens::Fade(part, 1, {.seconds = fade, .delay = delay});
  Scale(part, {over, over}, {.seconds = seconds / 2, .delay = delay});
  Scale(part, {to, to}, {.seconds = seconds / 2, .delay = delay + seconds / 2});
}

}  // namespace

void DailyRewardScreen::Describe(Members& m) {
  m("m_iTotalRewards", m_rewards.m_iTotalRewards)("m_iFirstMilestone", m_rewards.m_iFirstMilestone);
  m("m_iDisplayElementsInScrollList", m_rewards.m_iDisplayElementsInScrollList)("maxTimeOut", maxTimeOut);
}

void DailyRewardScreen::Start() {
  PopupMessageScreen::Start();
  collect_button->clicked.Add(this, &DailyRewardScreen::CollectReward);
  object->SetActive(false);
}

void DailyRewardScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  ScreenCalls::ShowPanels({eUGUIScreenPanels::UserDataPanel, eUGUIScreenPanels::GenericBGPanel});
  object->SetActive(true);
  waiting_popup_bg->SetActive(true);
  content->SetActive(false);
  StartRoutine(CheckDateFromServer());
}

void DailyRewardScreen::HideScreen() {
  for (const TweenHandle& tween : std::exchange(m_endless, {})) tween->Kill();
  object->SetActive(false);
}

void DailyRewardScreen::ShowExitConfirmation() { ScreenCalls::AskWhetherToQuit(); }

Routine DailyRewardScreen::CheckDateFromServer() {
  co_await NextFrame();  // the menu would take this screen for the open one if it led on before
  std::optional<DateTime> today;
  if (Utility::CheckInternetConnection()) {
    const HttpResponse answer =
        co_await Send({.url = BackendSettings::Get().timeHost + "/ServerTime/time.php", .timeout = maxTimeOut});
    if (answer.IsSuccess()) today = DateTime::Parse(Globals::Split(answer.body, '\n')[0], "yyyy-M-d");
  }
  if (!today || !m_rewards.Read() || !m_rewards.IsDue(*today)) {
    ScreenCalls::Open(ScreenNames::TITLE);
    co_return;
  }
  serverDate = *today;
  UpdateScreenData();
}

// ---- What it shows ----

void DailyRewardScreen::UpdateScreenData() {
  waiting_popup_bg->SetActive(false);
  content->SetActive(true);
  DisplayLocalizedText();
  const int today = DailyRewards::iTotalRewardsCollected + 1;
  const int milestone = m_rewards.GetNextRewardMilestone();
  dailyRewardsScrollList->Clear();
  for (int day = today + 1; day < milestone; ++day) {
    DailyRewardCard* card = MakeCard(dailyRewardsScrollList->Holder(), fmt::format("day_{}", day));
    if (!card) break;
    card->Show(m_rewards.RewardOfDay(day), day);
    card->Fade(0.6f);
  }
  DisplayTodaysReward(today);
  DisplayMilestoneReward(milestone);
  m_entrance = StartRoutine(animate());
}

void DailyRewardScreen::DisplayLocalizedText() {
  ChangSpriteTextObject();
  collect_button->SetText(GetValueText("collect_txt"));
}

void DailyRewardScreen::DisplayTodaysReward(int day) {
  const Reward& reward = m_rewards.RewardOfDay(day);
  const auto [header, description] = WordsFor(reward);
  header_txt->SetText(header);
  desc_txt->SetText(description);
  DailyRewardCard* card = MakeCardAt(todays_reward, "todaysRewardCard", kTodaysPlace, kTodaysScale);
  if (!card) return;
  card->Show(reward, day);
  card->MarkAsToday();
  m_todaysCard = card->object;
}

void DailyRewardScreen::DisplayMilestoneReward(int day) {
  DailyRewardCard* card = MakeCardAt(milestone_reward, "MilestoneRewardCard", kMilestonePlace, kMilestoneScale);
  if (card) card->Show(m_rewards.RewardOfDay(day), day);
}

/// One after the other: today's card, its glow, the coming days, and at last the button.
Routine DailyRewardScreen::animate() {
  TapBlock untouchable(this, Kit::Sprites);
  SlideIn(todays_reward_text, {25, 0, 0}, 0);
  Pop(m_todaysCard, kTodaysScale, 1.7f, kTodaysScale, 0.5f, 1, 0.2f);
  Move(m_todaysCard, {.x = kMakesRoom}, {.seconds = kSlide, .delay = 0.7f});
  Pop(todays_reward_bg, 0.05f, 1.7f, 1, 0.5f, 1, 0.9f);
  SlideIn(daily_reward_bg, {0, 8, 0}, 1.1f);
  SlideIn(list, {-30, 0, 0}, 1.3f);
  Pop(daily_reward, 1.4f, 0.7f, 1, 0.2f, 0.5f, 1.5f);
  Pop(collect_button->object, 2, 0.7f, 1, 0.2f, 0.5f, 1.7f);
  for (const Ref<Object> text : {header_txt->object, desc_txt->object}) {
    Tweens::Fade(text, 0, {0});
    Tweens::Fade(text, 1, {.seconds = 0.5f, .delay = 1.7f});
  }
  Tweens::Fade(collectcta_btn, 0, {0});
  m_endless = {Turn(todays_reward_bg, {.z = 360}, {.seconds = 4, .ease = Ease::Linear, .loops = Tween::kEndless}),
               Tweens::Fade(collectcta_btn, 1,
                            {.seconds = 0.4f, .delay = 1.7f, .loops = Tween::kEndless, .isBackAndForth = true})};
  blast->Play();
  ScreenCalls::Play(SoundEffect::BYOR_Daily_Reward_Appear);
  co_await Seconds(1.3);
  ScreenCalls::Play(SoundEffect::BYOR_Daily_Reward_Transition);
  co_await Seconds(0.65);
  ScreenCalls::Play(SoundEffect::BYOR_Slam_Effect);
  co_await Seconds(0.25);
  untouchable.Release();
  while (true) {  // the dots on the way to the milestone
    for (const auto& dot : dots) Tweens::Fade(dot, 0, {0});
    co_await Seconds(0.2);
    for (const auto& dot : dots) {
      Tweens::Fade(dot, 1, {0});
      co_await Seconds(0.1);
    }
    co_await Seconds(0.2);
  }
}

void DailyRewardScreen::CollectReward(Control&) {
  ScreenCalls::PlayTap();
  if (!m_entrance.IsRunning()) return;  // a second tap
  m_entrance.Stop();
  m_rewards.Collect(serverDate);
  StartRoutine(animate_collection());
}

Routine DailyRewardScreen::animate_collection() {
  const TapBlock untouchable(this, Kit::Sprites);
  for (const TweenHandle& tween : std::exchange(m_endless, {})) tween->Kill();
  Tweens::Fade(collectcta_btn, 0, {0.5f});
  Tweens::Fade(collect_button->object, 0, {0.5f});
  Scale(collect_button->object, {0.2f, 0.2f}, {0.2f});
  co_await Seconds(0.5);
  Scale(m_todaysCard, {1.4f, 1.4f}, {0.3f});
  blast->object->SetLocalPosition({kMakesRoom, kTodaysPlace.y, 0});
  blast->Play();
  ScreenCalls::Play(SoundEffect::BYOR_Daily_Reward_Disappear);
  co_await Seconds(0.3);
  Scale(m_todaysCard, {0.2f, 0.2f}, {0.5f});
  Tweens::Fade(m_todaysCard, 0, {0.3f});
  co_await Seconds(0.5);
  Tweens::Fade(daily_reward, 0, {0.2f});
  Move(daily_reward_bg, {.y = -8}, {0.3f});
  Move(list, {.y = -8}, {0.3f});
  co_await Seconds(0.6);
  ScreenCalls::Open(ScreenNames::TITLE);
}
