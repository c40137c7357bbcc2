#include "game/profile/screens/profile_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/menu/upper_menu.h"
#include "game/profile/statistics.h"
#include "game/reports/reward_reports.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"

using enum eAchievement;
using enum eProfileScreens;

namespace {

const RegisterComponent<ProfileScreen> s_class;

constexpr const char* kAchievementRow = "menuprefabs/profile_screen/achievement/achcontainer";
constexpr const char* kStatisticRow = "menuprefabs/profile_screen/statistics/statcontainer";
/// With the keys of their headings.
constexpr std::pair<eProfileScreens, const char*> kPages[] = {{ACHIEVMENT, "ach_header_text"},
                                                              {STATISTICS, "stats_header_text"}};
constexpr float kScrollSeconds = 0.5f;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* row : {kAchievementRow, kStatisticRow}) check.WantsAsset<Template>(row);
  for (const auto& [page, heading] : kPages) check.Wants("text", heading);
  for (const char* text : {"intro_pop_Achievement_title", "intro_pop_Achievement_msg"}) check.Wants("text", text);
});

/// What their pictures show, each for all up to that achievement.
constexpr std::pair<eAchievement, const char*> kSigns[] = {
    {Achievement0, "cup"},    {Achievement4, "move_sign"},  {Achievement8, "clock"},    {Achievement9, "torso"},
    {Achievement20, "cup"},   {Achievement23, "bolt"},      {Achievement25, "cash"},    {Achievement27, "coin"},
    {Achievement31, "fire"},  {Achievement32, "rank"},      {Achievement35, "up"},      {Achievement37, "move_sign"},
    {Achievement41, "clock"}, {Achievement57, "news"},      {Achievement58, "torso"},   {Achievement61, "move_sign"},
    {Achievement63, "info"},  {Achievement64, "clock"},     {Achievement65, "rank"},    {Achievement66, "bronze"},
    {Achievement67, "gift"},  {Achievement69, "move_sign"}, {Achievement70, "bolt"},    {Achievement71, "bronze"},
    {Achievement72, "bolt"},  {Achievement73, "head"},      {Achievement76, "cup"},     {Achievement77, "electric"},
    {Achievement81, "cards"}, {Achievement86, "torso"},     {NoOfAchievement, "cards"},
};
const char* SignOf(eAchievement achievement) {
  return std::ranges::lower_bound(kSigns, achievement, {}, &std::pair<eAchievement, const char*>::first)->second;
}

/// By statistics.
constexpr const char* kStatisticSigns[] = {"clock", "rank",      "rank", "cup",  "cash",
                                           "coin",  "move_sign", "rank", "rank", "torso"};
static_assert(std::size(kStatisticSigns) == static_cast<size_t>(eStatistics::NoOfStatistics));

const Achievement::AchivementData& Of(eAchievement achievement) { return Achievement::Instance().Of(achievement); }
bool IsDone(eAchievement achievement) { return Of(achievement).isAchieved && Of(achievement).reward_collected; }
bool IsReady(eAchievement achievement) { return Of(achievement).isAchieved && !Of(achievement).reward_collected; }

/// The first one that isn't done, or the last.
eAchievement CurrentOf(const Achievement::Chain& chain) {
  const auto current = std::ranges::find_if_not(chain, IsDone);
  return current == chain.end() ? chain.back() : *current;
}

/// Rewards come first, what is done last.
int PlaceOf(const Achievement::Chain& chain) {
  if (std::ranges::any_of(chain, IsReady)) return 0;
  return std::ranges::all_of(chain, IsDone) ? 2 : 1;
}

void ReportReward(eAchievement achievement) {
  const Achievement::AchivementData& data = Of(achievement);
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const bool isInCoins = data.reward_type == "Coins";
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "Achievements_CReward", NameOf(achievement) + ";;;;;;;;;;Source", isInCoins ? "1" : "3",
      std::to_string(data.reward), std::to_string(isInCoins ? purse.Coins() : purse.Cash()));
  PlayerWalletQVA::SendAchievementQVA(achievement, isInCoins ? 1 : 3, data.reward);
}

/// Until the player has said once that he has read it.
void IntroduceAchievements() {
  constexpr const char* kIsRead = PlayerPrefData::Key_INTRO_ACHIEVEMENT_POPUP;
  if (CustomPlayerPref::GetInt(kIsRead) != 0) return;
  ScreenCalls::Tell(
      "intro_pop_Achievement_title", "intro_pop_Achievement_msg", [] { CustomPlayerPref::SetInt(kIsRead, 1, true); },
      CreateFromResource("menuprefabs/photos/handler"));
}

}  // namespace

void ProfileScreen::Start() {
  PopupMessageScreen::Start();
  for (const auto& [page, heading] : kPages) {
    object->Need<RadioButton>(NameOf(page)).changed.Add([this, page = page](Control& entry) {
      if (!entry.IsOn()) return;
      ScreenCalls::PlayTap();
      ShowPage(page);
    });
  }
  m_tShareButton->clicked.Add([this](Control&) { OnTapShareButton(); });
}

void ProfileScreen::ShowScreen(int /*index*/, int /*subIndex*/) {
  object->SetActive(true);
  ChangSpriteTextObject();
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel, eUGUIScreenPanels::UserDataPanel});
  if (MainController* menu = GameController::Instance().MainControllerHandle()) menu->Set3DRobotCamera(false);
  ListAchievements();
  ShowPage(m_CurrentProfileScreen);
}

void ProfileScreen::ShowPage(eProfileScreens page) {
  m_CurrentProfileScreen = page;
  const bool isOfStatistics = page == STATISTICS;
  for (const auto& [each, heading] : kPages) {
    auto& entry = object->Need<RadioButton>(NameOf(each));
    entry.SetText(GetValueText(heading));
    entry.SetOnSilently(each == page);
    if (each == page) m_HeaderText->SetText(GetValueText(heading));
  }
  m_achievements->SetActive(!isOfStatistics);
  m_statistics->SetActive(isOfStatistics);
  m_tShareButton->SetInteractable(isOfStatistics || Achievement::Instance().NoOfAchievemntUnlocked() > 0);
  if (isOfStatistics) {
    m_ObjStatsList->Clear();  // rewards of the other page count here
    m_playTime = AddStatistics(m_ObjStatsList->Holder());
    TolmarMobileAnalyticsManager::getInstance().SendEvent("Achievements", "Statistics");
  } else {
    IntroduceAchievements();
  }
}

/// The play time runs, and may reach its first achievement.
void ProfileScreen::Update() {
  if (m_playTime) m_playTime->SetText(Statistics::ValueOf(eStatistics::Statistics1));
  const bool isLocked = !Of(Achievement64).isAchieved;
  if (isLocked && !UpperMenu::SubmitAchievements(eAchievementCause::TEN_MINUTES).empty()) UpdateScreen();
}

void ProfileScreen::UpdateScreen() {
  PopupHost::UpdateUserData();  // which may find more achievements: for coins
  Achievement::Instance().CalculateAchProgress();
  for (int i = 0; i < m_ObjAchList->Count(); ++i) FillRow(i);
}

// ---- Achievements ----

void ProfileScreen::ListAchievements() {
  Achievement& book = Achievement::Instance();
  book.CalculateAchProgress();
  m_dAchievementInfo = book.Sequence();
  std::ranges::stable_sort(m_dAchievementInfo, {}, PlaceOf);
  m_ObjAchList->Clear();
  for (int i = 0; i < static_cast<int>(m_dAchievementInfo.size()); ++i) {
    Object* row = CreateFromResource(kAchievementRow, m_ObjAchList->Holder());
    if (!row) return;
    ChangSpriteTextObject(row);
    row->Need<Button>("collect_reward").clicked.Add([this, i](Control&) { CollectReward(i); });
    FillRow(i);
  }
  const auto ready = std::ranges::find_if(m_dAchievementInfo, IsReady, CurrentOf);
  const bool isReady = ready != m_dAchievementInfo.end();
  m_ObjAchList->ScrollToItem(isReady ? static_cast<int>(ready - m_dAchievementInfo.begin()) : 0, kScrollSeconds);
}

void ProfileScreen::FillRow(int index) {
  const Object& row = *m_ObjAchList->ItemAt(index);
  const eAchievement shown = CurrentOf(m_dAchievementInfo[static_cast<size_t>(index)]);
  const Achievement::AchivementData& data = Of(shown);
  row.Need<Image>("sign").SetIcon(SignOf(shown));
  row.Need<Label>("name").SetText(GetValueText(Achievement::NameKey(shown)));
  row.Need<Label>("protext").SetText(GetValueText(Achievement::NameKey(shown) + "_Disc"));
  row.Need("reward").SetActive(!IsDone(shown));
  row.Need<Image>("currency").SetIcon(data.reward_type == "Coins" ? "coin" : "cash");
  row.Need<Label>("reward_value").SetText(std::to_string(data.reward));
  row.Need("collect_reward").SetActive(IsReady(shown));
  row.Need("progress_bar").SetActive(!data.isAchieved);
  const float target = static_cast<float>(data.max_progress);
  row.Need<ProgressBar>("progress_fill").SetValue(target > 0 ? static_cast<float>(data.current_progress) / target : 1);
  row.Need<Label>("progress_text").SetText(fmt::format("{}/{}", data.current_progress, data.max_progress));
  row.Need("ach_completed_text").SetActive(IsDone(shown));
}

/// The row goes on to the next one of its chain and stays where it is.
void ProfileScreen::CollectReward(int index) {
  ScreenCalls::PlayTap();
  const eAchievement achievement = CurrentOf(m_dAchievementInfo[static_cast<size_t>(index)]);
  if (!Achievement::Instance().CollectReward(achievement)) return;
  UpdateScreen();
  ReportReward(achievement);
}

// ---- Statistics ----

Label* ProfileScreen::AddStatistics(Object* holder) {
  Label* playTime = nullptr;
  for (const eStatistics statistic : Statistics::Sequence()) {
    const Object* row = CreateFromResource(kStatisticRow, holder);
    if (!row) break;
    row->Need<Image>("sign").SetIcon(kStatisticSigns[static_cast<size_t>(statistic)]);
    row->Need<Label>("name").SetText(GetValueText(NameOf(statistic)));
    auto& value = row->Need<Label>("value_right");
    value.SetText(Statistics::ValueOf(statistic));
    if (statistic == eStatistics::Statistics1) playTime = &value;
  }
  return playTime;
}
