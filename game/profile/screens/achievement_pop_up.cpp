#include "game/profile/screens/achievement_pop_up.h"

#include "engine/content/content_check.h"

namespace {

const RegisterComponent<AchievementPopUp> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"achievements_text_popup", "newsfeed_popup"}) check.Wants("text", text);
});

}  // namespace

void AchievementPopUp::Start() {
  BaseScreen::Start();
  tw_position->ended.Add(this, &AchievementPopUp::OnTweenFinished);
  if (!m_strQueue.empty()) return ShowFirst();  // made for this message
  tw_position->SetEnabled(false);
  HideScreen();
}

void AchievementPopUp::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
}

void AchievementPopUp::RunBannerAnim(eAchievement achievement) {
  if (std::ranges::count(m_strQueue, true, &Message::isAchievement) > 0) return;
  const bool isNews = achievement == eAchievement::NoOfAchievement;
  Queue({GetValueText(isNews ? "newsfeed_popup" : "achievements_text_popup"), true, !isNews});
}

void AchievementPopUp::RunBannerAnim(const std::string& message) { Queue({message}); }

void AchievementPopUp::Queue(Message message) {
  m_strQueue.push_back(std::move(message));
  if (!tw_position->IsEnabled()) ShowFirst();
}

void AchievementPopUp::ShowFirst() {
  m_discText->SetText(m_strQueue.front().text);
  m_poster->SetActive(m_strQueue.front().hasPicture);
  tw_position->Reset();
  tw_position->PlayForward();
}

void AchievementPopUp::OnTweenFinished() {
  m_strQueue.pop_front();
  if (!m_strQueue.empty()) ShowFirst();
}
