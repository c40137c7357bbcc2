#include "game/daily/login/calendar_page.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/daily/login/calendar_system.h"
#include "game/home/tool_tip_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_level.h"
#include "game/state/upper_game.h"

namespace {

const RegisterComponent<CalendarDay> s_dayClass;
const RegisterComponent<CalendarPage> s_pageClass;

constexpr const char* kRow = "menu_scene_prefab/unity_ui/calendar_container_ugui";
constexpr const char* kBoxPicture = "menuprefabs/gacha_system/images/reward_box";
constexpr int kInRow = 4;

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kRow);
  check.WantsAsset<Picture>(kBoxPicture);
  check.Wants("text", "calendar_reachable_text");
});

/// By the server's clock once it is known.
DateTime Now() {
  const int64_t seconds = UpperGame::GetServerTimeInSeconds();
  return seconds > 0 ? DateTime::FromUnixSeconds(static_cast<double>(seconds)) : QVTimer::Instance()->CurrentDateTime();
}

}  // namespace

// ---- A day ----

void CalendarDay::Created() { reward_bg->clicked.Add(this, &CalendarDay::CallBackCalendarRewardClicked); }

void CalendarDay::Show(const RewardBox& reward, int number, bool isClaimed, bool isSpecial, bool isLastDay) {
  m_reward = reward;
  m_number = number;
  m_isSpecial = isSpecial;
  m_isLastDay = isLastDay;
  object->SetActive(true);
  calendar_day->SetText(BaseScreen::GetValueText("day_text", number));
  const bool isSingle = reward.m_rewardItems.size() == 1;
  reward_qty->SetText(Globals::GetQuantityText(isSingle ? reward.m_rewardItems[0].m_quantity : 1));
  isSingle ? reward_img->Show(reward.m_rewardItems[0]) : reward_img->ShowPicture(kBoxPicture);
  special_edge->SetActive(isSpecial);
  claimed_section->SetActive(isClaimed);
}

void CalendarDay::CallBackCalendarRewardClicked(Control&) {
  const bool isSingle = m_reward.m_rewardItems.size() == 1;
  const RewardItem item = isSingle ? m_reward.m_rewardItems[0] : RewardItem{eRewardType::Box, m_reward.m_boxID, 1};
  std::vector<std::string> lines = {BaseScreen::GetValueText("tooltip20_hdr_rwdbox"),
                                    BaseScreen::GetValueText("box_description_text", m_number)};
  if (isSingle) lines = Globals::Split(Globals::GetTooltipText(item.m_type, item.m_name), '\n');
  lines.resize(2);
  if (ToolTip_UGUI* tooltip = ToolTip_UGUI::Instance()) {
    tooltip->ShowTooltip(isSingle && m_isLastDay ? reward_img->object : object, lines[0], lines[1]);
  }
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("Reward_Calendar_Tap", m_isSpecial ? "Special_Calendar" : "Daily_Calendar",
                   {m_reward.m_boxType, NameOf(item.m_type), item.m_name, std::to_string(item.m_quantity),
                    std::to_string(UserLevel::Instance().CurrentLevel())});
}

// ---- All days ----

void CalendarPage::Describe(Members& m) { m("special", m_isSpecial)("firstday", m_firstDay); }

const Calendar* CalendarPage::Dates() const {
  const CalendarSystem& calendars = CalendarSystem::Instance();
  if (m_isSpecial) return &calendars.m_objSpecialCalendar;
  return calendars.m_objPrimaryCalendar ? &*calendars.m_objPrimaryCalendar : nullptr;
}
const std::vector<RewardBox>& CalendarPage::Rewards() const {
  const CalendarSystem& calendars = CalendarSystem::Instance();
  return m_isSpecial ? calendars.m_listSpecialCalendarSet : calendars.m_listPrimaryCalendarSet;
}
int CalendarPage::CurrentDay() const {
  return m_isSpecial ? CalendarSystem::m_sSpecialCalCurrDay : CalendarSystem::m_sPrimaryCalCurrDay;
}

bool CalendarPage::IsRunning(DateTime today) const { return Dates() && Dates()->IsActive(today); }

void CalendarPage::Show(DateTime today) {
  m_today = today;
  m_days->Clear();
  m_txtRemDays->SetText("");
  m_txtRemTimer->SetText("");
  const int last = static_cast<int>(Rewards().size()) - 1;
  m_grandReward->SetActive(IsRunning(today) && last >= 0);
  if (!IsRunning(today)) return;
  const int rows = (Dates()->m_iDays - 1 + kInRow - 1) / kInRow;
  for (int row = 0; row < rows; ++row) {
    Object* container = CreateFromResource(kRow);
    if (!container) return;
    container->SetName(fmt::format("container_{}", row));
    m_days->Add(container);
    for (int column = 0; column < kInRow; ++column) {
      Object& slot = container->Need(fmt::format("day_reward_{}", column));
      const int place = row * kInRow + column;
      slot.SetActive(place < last);
      if (place < last) ShowDay(slot, place);
    }
  }
  if (last >= 0) ShowDay(*m_grandReward, last);
  const int days = (Dates()->m_objExpiryDate - today).Days();
  std::string left = BaseScreen::GetValueText("calendar_reset_text", days);
  // Who began late doesn't get to the end.
  const int reachable = CurrentDay() + days;
  if (reachable <= last) left += "\n" + BaseScreen::GetValueText("calendar_reachable_text", NumberOf(reachable));
  m_txtRemDays->SetText(PlayerText::InCapitals(left));
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScrollValue();
}

void CalendarPage::ShowDay(Object& slot, int place) const {
  slot.SetName(fmt::format("{}_{}", m_isSpecial ? "special" : "primary", place));
  slot.Need<CalendarDay>().Show(Rewards()[static_cast<size_t>(place)], NumberOf(place + 1), place <= CurrentDay(),
                                m_isSpecial, place + 1 == Dates()->m_iDays);
}

void CalendarPage::UpdateScrollValue() {
  const int row = CurrentDay() / kInRow;
  const int lastRow = Dates() ? Dates()->m_iDays / kInRow - 1 : 0;
  const float down = lastRow < 1 ? 0 : static_cast<float>(row) / static_cast<float>(lastRow);
  m_days->SetPosition(m_days->widget.GetKit() == Kit::Canvas ? 1 - down : down);
}

void CalendarPage::LateUpdate() {
  if (!IsRunning(m_today) || CurrentDay() >= static_cast<int>(Rewards().size())) return;
  const TimeSpan left = std::max(m_today.AddDays(1).AddSeconds(-1) - Now(), TimeSpan());
  m_txtRemTimer->SetText(fmt::format("{} {:02}:{:02}:{:02}",
                                     PlayerText::InCapitals(BaseScreen::GetValueText("day_reset_text")), left.Hours(),
                                     left.Minutes(), left.Seconds()));
}
