#include "game/daily/event/calendar_event_reference.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/effects/motion/parallax_master.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"
#include "game/store/offers/offer_picture.h"

using enum CalenderRewardClaimStatus;

namespace {

const RegisterComponent<CalendarEventReference> s_class;

const std::string kFolder = "menuprefabs/calendar_event/";
constexpr float kInFront = -1;  // of the overlay, which lies in the middle between this and all else

const char* CardOf(const CalendarEvent& event) {
  return event.eventType == TimedEventType::Special ? "day_container" : "day_container_generic";
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* card : {"day_container", "day_container_generic"}) check.WantsAsset<Template>(kFolder + card);
  for (const char* picture : {"cal_bg_special", "cal_bg_generic", "grand_rwd_img"}) {
    check.WantsAsset<Picture>(kFolder + picture);
  }
});

CalendarEventManager& Manager() { return CalendarEventManager::Instance(); }
std::string Text(const char* key) { return BaseScreen::GetValueText(key); }

}  // namespace

void CalendarEventReference::ShowPictures(const CalendarEvent& event) {
  const bool isSpecial = event.eventType == TimedEventType::Special;
  OfferPicture(isSpecial ? "" : event.CalendarBGImage)
      .ShowIn(*background, kFolder + (isSpecial ? "cal_bg_special" : "cal_bg_generic"));
  OfferPicture(isSpecial ? "" : event.CalendarGrandRwdImage).ShowIn(*grandPicture, kFolder + "grand_rwd_img");
}

void CalendarEventReference::CreateCalenderList(int chosenDay, const std::function<void(int day)>& choose) {
  const CalendarEvent& event = *Manager().SelectedEvent();
  dayList->Clear();
  for (int day = 1; day < event.DayCount(); ++day) {
    Object* card = CreateFromResource(kFolder + CardOf(event));
    if (!card) return;
    card->SetName(fmt::format("day_{}", day));
    dayList->Add(card);
    auto& shown = card->Need<CalendarDayStateUpdater>();
    shown.UpdateStatus(day);
    shown.SelectionButton().SetOn(day == chosenDay);
    shown.SelectionButton().changed.Add([choose, day](Control& button) {
      if (button.IsOn()) choose(day);
    });
  }
  BaseScreen::ChangSpriteTextObject(dayList->Holder());  // fonts of the language
  dayList->ScrollToItem(std::clamp(chosenDay, 1, event.DayCount() - 1) - 1, 0.1f);
}

void CalendarEventReference::ShowDay(int day) {
  const CalendarEvent& event = *Manager().SelectedEvent();
  const int last = event.DayCount();
  grandReward->UpdateStatus(last);
  grandReward->SelectionButton().SetInteractable(false);
  grandReward->SelectionButton().SetOn(day == last);
  const std::string reward = Globals::GetRewardItemName(event.GetRewardDataForDay(last)->reward);
  grandReward->quantityText->SetText(PlayerText::InCapitals(reward + "\n" + Text("ex_grd_rwd_text")));

  day = std::max(day, 1);
  const CalenderRewardClaimStatus status = event.GetClaimStatus(day);
  taskSection->SetActive(status != UNLOCKING);
  earlyUnlock->SetActive(status == UNLOCKING);
  ShowObjective(day);
  ShowEarlyUnlock(day);
  claimBtn->object->SetActive(status != LOCKED);
  claimBtn->SetInteractable(status == UNCLAIMED);
  claimText->SetText(Text(status == CLAIMED ? "claimed_text" : "claim_text"));
  // Rewards that wait are not left behind.
  closeBtn->object->SetActive(!Manager().IsAnyUnclaimedReward());
}

void CalendarEventReference::ShowObjective(int day) {
  const CalendarObjective* task = Manager().GetObjective(day);
  const CalenderRewardClaimStatus status = Manager().SelectedEvent()->GetClaimStatus(day);
  objectiveText->SetText(task ? task->GetText() : "");
  claimStatus->SetOn(status == UNCLAIMED || status == CLAIMED);
  countText->object->SetActive(task && task->countLimit > 1);
  if (!task) return;
  countText->SetText(fmt::format("{}/{}", Manager().SelectedEvent()->GetObjProgressCount(day), task->countLimit));
}

void CalendarEventReference::ShowEarlyUnlock(int day) {
  const CalendarEvent& event = *Manager().SelectedEvent();
  const CalendarRewardData& data = *event.GetRewardDataForDay(day);
  tokenCount->SetText(fmt::format("{}/{}", event.ObjectiveUnlockTokenCount(), event.iUnlockTokenLimit));
  watchAdText->SetText(fmt::format("{} {}/{}", Text("watch_text"), event.GetWatchAdCount(day), data.iWatchAdLimit));
  priceText->SetText(fmt::format(
      "{}{}", data.priceType == eStoreType::CASH ? Globals::GOLD_SYMBOL : Globals::SILVER_SYMBOL, data.priceValue));
}

void CalendarEventReference::ShowTimes() {
  const CalendarEvent& event = *Manager().SelectedEvent();
  std::string text = BaseScreen::GetValueText("calendar_ends_in_text", event.GetRemainingTime());
  // Who began late doesn't get to the grand reward.
  const int reachable = event.ReachableDay();
  if (event.IsEventActive() && reachable < event.DayCount()) {
    text += " – " + BaseScreen::GetValueText("calendar_reachable_text", reachable);
  }
  eventTimer->SetText(text);
}

/// Its three places are of the old kind.
void CalendarEventReference::ShowInfoSection(bool isShown) {
  infoSection->SetActive(isShown);
  if (!isShown) return;
  const CalendarEvent& event = *Manager().SelectedEvent();
  std::string text = Text("calendar_info_text");
  for (const std::string& value : {event.startTime.Text("yyyy-MM-dd"), event.endTime.AddSeconds(-1).Text("yyyy-MM-dd"),
                                   std::to_string(event.iBufferDays)}) {
    if (const size_t place = text.find('^'); place != text.npos) text.replace(place, 1, value);
  }
  infoText->SetText(text);
}

void CalendarEventReference::Spotlight(std::vector<Ref<Object>> parts) {
  const auto setDepth = [](Object& part, float depth) {
    const glm::vec3 place = part.LocalPosition();
    part.SetLocalPosition({place.x, place.y, depth});
  };
  for (const Ref<Object>& part : m_lit) {
    if (part) setDepth(*part, 0);
  }
  m_lit = std::move(parts);
  for (const Ref<Object>& part : m_lit) setDepth(*part, kInFront);
  overlay->object->SetActive(!m_lit.empty());
}

void CalendarEventReference::ShowMessage(const char* text, bool isTapAwaited) {
  messageBtn->object->SetActive(text);
  objective->SetActive(!text);
  if (text) message->SetText(Text(text));
  tapToContinue->SetActive(isTapAwaited);
}

void CalendarEventReference::SetParallax(bool isOn) {
  if (auto* layers = object->GetBelow<ParallaxMaster>(true)) layers->SetEnabled(isOn && m_lit.empty());
}
