#include "game/pvp/screens/league_card.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/pvp/pvp_controller.h"

using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

const RegisterComponent<LeagueCard> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"winsteak_text", "rank_text", "total_event_points_text"}) check.Wants("text", text);
});

}  // namespace

void LeagueCard::SetLeague(PvPData::League league) {
  m_league = std::move(league);
  BaseScreen::ChangSpriteTextObject(object);  // before the values, which stand in labels of the same kind
  const auto image = LeagueTerms::GetCustomConfig(m_league->customConfigs, "LeagueImage");
  if (auto loaded = PvPController::GetLeagueImage(image.value_or(""))) picture->SetPicture(std::move(loaded));
  name_text->SetText(LeagueTerms::GetLeagueName(*m_league));
  ShowStanding();
  header->SetLeague(m_league);
  const std::string lock = PvPController::Instance().LockOf(*m_league);
  lock_section->SetActive(!lock.empty());
  unlock_condition_txt->SetText(lock);
}

void LeagueCard::ShowStanding() {
  const bool isToCome = m_league->Status() == Status::UpComing, isOver = m_league->Status() == Status::Completed;
  for (const Ref<Label> label :
       {win_streak_text.Get(), win_streak_count.Get(), total_league_points_text.Get(), total_league_points.Get()}) {
    label->SetText("");
  }
  if (isToCome) return;
  const PvPData& player = PvPData::Instance();
  const auto row = player.m_objLeagueGameScores.find(m_league->id);
  const bool isListed = row != player.m_objLeagueGameScores.end();
  const PvPLeague* own = player.LeagueData.Find(m_league->id);
  win_streak_text->SetText(BaseScreen::GetValueText(isOver ? "rank_text" : "winsteak_text") + (isOver ? " " : " : "));
  win_streak_count->SetText(isOver ? std::to_string(isListed ? row->second->rank : 0)
                                   : std::to_string(own ? own->WinSteak : 0));
  total_league_points_text->SetText(BaseScreen::GetValueText("total_event_points_text") + " : ");
  total_league_points->SetText(fmt::format("{}", isListed ? row->second->score : 0));
}
