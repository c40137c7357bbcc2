#include "game/pvp/screens/leaderboard_page.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/skins.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_game_scores.h"

namespace {

const RegisterComponent<LeaderboardPage> s_class;

constexpr const char* kPlayer = "menuprefabs/LiveEvents/pvp_lb_container";
constexpr const char* kHeading = "menuprefabs/LiveEvents/pvp_lb_container_header";
constexpr int64_t kMedals = 3;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* layout : {kPlayer, kHeading}) check.WantsAsset<Template>(layout);
  for (const char* text : {"pvp_leaderboard_condition_text", "current_position_text", "your_rank_text"}) {
    check.Wants("text", text);
  }
});

}  // namespace

void LeaderboardPage::ShowAround(const LeagueView& view) {
  const bool isOpen = view.IsOver() || view.IsEligibleForRankedRwd();
  lb_locked_section->SetActive(!isOpen);
  lb_unlocked_section->SetActive(isOpen);
  lb_locked_condition->SetText(
      BaseScreen::GetValueText("pvp_leaderboard_condition_text", view.Setting("RewardEligibility")));
  ranking->SetActive(!view.IsOver());
}

void LeaderboardPage::Fill(const LeagueView& view) {
  const LeagueBoard board(view);
  // Scores take the place of the medals for who has won one himself.
  const bool hasMedals = !view.scores->you || view.scores->you->rank > kMedals;
  for (const LeagueBoard::Row& row : board.best) {
    const bool isMedalist = row.place <= kMedals;
    AddPlayer(row, isMedalist ? fmt::format("place{}", row.place) : "", hasMedals && isMedalist);
  }
  if (!board.neighbours.empty()) {
    if (Object* heading = AddRow(kHeading)) heading->Need<Label>("user_name_heading").SetText(board.heading);
  }
  for (const LeagueBoard::Row& row : board.neighbours) AddPlayer(row, row.isOwn ? "ownplace" : "");
  ShowOwnPlace(view, board);
}

void LeaderboardPage::AddPlayer(const LeagueBoard::Row& row, const std::string& ground, bool hasMedal) {
  Object* made = AddRow(kPlayer);
  if (!made) return;
  const QV_Async::QV_GameScore& player = *row.score;
  made->Need<Label>("rank_val").SetText(std::to_string(row.place));
  made->Need<Label>("user_name").SetText(PvPData::GetDisplayName(player.userName, player.firstName, player.email));
  made->Need<Label>("score_val").SetText(hasMedal ? "" : fmt::format("{}", player.score));
  made->Need<StateButton>("top_medal").SetStateNumber(hasMedal ? static_cast<int>(row.place) : 0);
  if (!ground.empty()) Skins::Apply(made->Need("rank_bg"), ground);
  if (row.isOwn) Skins::Apply(*made, "ownrow");
}

void LeaderboardPage::ShowOwnPlace(const LeagueView& view, const LeagueBoard& board) {
  const auto& own = view.scores->you;
  const bool isRanked = own && own->rank > 0;
  user_name_heading->SetText(PvPData::OwnDisplayName());
  current_pos_val->SetText(
      board.heading.empty() ? BaseScreen::GetValueText("your_rank_text")
                            : fmt::format("{}: {}", BaseScreen::GetValueText("current_position_text"), board.heading));
  rank_val->SetText(isRanked ? std::to_string(own->rank - board.placesBefore) : "-");
  score_val->SetText(isRanked ? fmt::format("{}", own->score) : "-");
}
