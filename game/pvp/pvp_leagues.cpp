// What the screens show of any league, whether the player has entered it or not.
#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/core/text.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_controller.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_level.h"
#include "game/store/offers/offer_picture.h"

namespace {

constexpr const char* kPictures = "PvpImages/";

/// Those of the local server.
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string& line : Globals::Split(ContentFiles::Read("backend/leagues.txt").value_or(""), '\n')) {
    constexpr std::string_view kSetting = "LeagueImage ";
    if (line.starts_with(kSetting)) check.WantsAsset<Picture>(kPictures + line.substr(kSetting.size()));
    // kind DESCRIPTION DAYS NAME
    const std::vector<std::string> words = Globals::Split(line, ' ');
    if (words.size() < 4 || words[0] != "kind") continue;
    check.Wants("text", LeagueTerms::GetNameKey(fmt::format("{}", fmt::join(words.begin() + 3, words.end(), " "))));
  }
  for (const char* text : {"le_ec_4_text", "le_uc_1_text", "unplayable_league_text"}) check.Wants("text", text);
});

const std::vector<PvPData::League> kNone;

const std::vector<PvPData::League>& RunningLeagues() {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  return player && player->leagues ? player->leagues->RunningLeagues() : kNone;
}

}  // namespace

PvPData::League PvPController::GetLeague(QV_AsyncMultiplayer::QV_LeagueStatus status, const std::string& id) {
  using Status = QV_AsyncMultiplayer::QV_LeagueStatus;
  const PvPData& known = PvPData::Instance();
  return QV_Async::FindById(status == Status::UpComing    ? known.FutureLeagues
                            : status == Status::Completed ? known.CompletedLeagueInfo
                            : status == Status::Started   ? RunningLeagues()
                                                          : kNone,
                            id);
}

std::vector<PvPData::League> PvPController::SortedRunningLeagues() {
  const auto& running = RunningLeagues();
  const auto kindOf = [](const PvPData::League& league) { return Trimmed(league->description); };
  std::vector<PvPData::League> sorted;
  for (const char* kind : {"1vs1", "2vs2", "3vs3"}) {
    std::ranges::copy_if(running, std::back_inserter(sorted),
                         [&](const auto& league) { return kindOf(league) == kind; });
  }
  for (const auto& league : running) {
    if (std::ranges::find(sorted, kindOf(league), kindOf) == sorted.end()) sorted.push_back(league);
  }
  return sorted;
}

std::string PvPController::LockOf(const QV_Async::QV_League& league) const {
  const auto number = [&league](std::string_view key) {
    return Globals::ConvertToInt(GetCustomConfig(league.customConfigs, key).value_or("0"));
  };
  const int robots = number("PvPMode"), level = number("EntryCondition");
  if (std::ssize(m_lstOwnedRobots) < robots) return BaseScreen::GetValueText("le_ec_4_text", robots);
  if (UserLevel::Instance().CurrentLevel() < level) return BaseScreen::GetValueText("le_uc_1_text", level);
  const bool isOver = league.Status() == QV_AsyncMultiplayer::QV_LeagueStatus::Completed;
  return isOver || LeagueTerms::Read(league) ? "" : BaseScreen::GetValueText("unplayable_league_text");
}

bool PvPController::IsCutOff(const QV_Async::QV_League& league) {
  return !league.IsEndless() && league.timeRemaining < leagueCutOffTime;
}

std::shared_ptr<Picture> PvPController::GetLeagueImage(const std::string& value) {
  const std::vector<std::string> names = Globals::Split(value, '|');
  if (names.size() > 1) {
    const OfferPicture online(names[1]);
    if (auto picture = online.Load()) return picture;
    online.Download();
  }
  return names.empty() ? nullptr : AssetBundles::LoadResource<Picture>(kPictures + names[0]);
}
