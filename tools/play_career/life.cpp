/*
 * Plays through a whole career with the game's own rules, but draws the result of each fight from
 * the chance that Hand gives. LiveCareer sets up seed, data folder, clock and tables before it
 * makes the Player. Live then jumps from session to session, and PlaySession upgrades and fights
 * by turns until the energy is gone. End books a fight in the current chapter and moves the clock
 * on, while a won tournament fight may close that chapter. Most steps talk to each other through
 * the game's singletons and statics, so the selection has to be written before a fight is
 * prepared.
 */
#include "tools/play_career/life.h"

#include "engine/app/device_clock.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "game/arena/fight_mode.h"
#include "game/arena/fight_modifiers.h"
#include "game/career/career_notes.h"
#include "game/career/career_result.h"
#include "game/career/chosen_fight.h"
#include "game/career/free_sparring.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/challenges/ch_conditions.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenge_result.h"
#include "game/challenges/challenges_info.h"
#include "game/daily/login/login_reward.h"
#include "game/gallery/gallery_result.h"
#include "game/garage/parts/workbench.h"
#include "game/garage/upgrade/upgrade_item.h"
#include "game/menu/main_controller.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_tables.h"
#include "tools/game_tables.h"
#include "tools/play_career/hand.h"

using enum eGameModes;

namespace {

// He plays five times a day, from eight in the morning, as long as he has energy.
constexpr int kSessions = 5;
// From begin to begin: a career that starts at 8:00 has sessions at 8:00, 11:30, 15:00, 18:30 and
// 22:00.
constexpr double kBetweenSessions = 3.5 * 3600;
constexpr double kFight = 40 + 45;   // seconds, with menus, loading, intro and result
constexpr int kLongestCareer = 120;  // days
constexpr int kDaysAfter = 7;
// In this time he waits for energy instead of ending the session.
constexpr double kBeginning = 2 * 3600;  // seconds that a new player stays

constexpr double kFairRank = 0.9;  // of the tournament's next opponent, from which on he tries
constexpr int kPatience = 2;       // other fights until he tries again with the same robot
constexpr int kChallenges = 3;     // every third fight is one, if there is any
constexpr double kCash = 666;      // coins that he gives for one

// What FightOnce hands to ChosenFight. The defaults stand for a tournament fight, for which the
// difficulty plays no part in the choice.
struct Fight {
  eGameModes mode = TOURNAMENT;
  int tier = 0;
  eFreeSparringDifficulty difficulty = eFreeSparringDifficulty::EASY;
};

// One player from his first robot to the end of his career. An object is good for one call of
// Live, since its counters and the game's state go on from where they are.
class Player {
 public:
  explicit Player(const Hand& hand) : m_hand(hand) {}
  Career Live();

 private:
  // ---- The garage ----
  void BuildRobot();
  void TakeDeliveries();
  void TakeBestRobot();
  bool BuyUpgrade();
  int UpgradesLeft() const;

  // ---- Fights ----
  bool FindEnergy();
  void FightOnce();
  bool WantsTournament() const;
  Fight BestPaid() const;
  double TournamentChance() const;
  bool PrepareChallenge();
  void End(double chance, const std::string& opponent);
  void PassTournament();

  void PlaySession();
  void CloseChapter();

  static UserData& User() { return UserData::Instance(); }
  static PlayerGameCurrency& Purse() { return User().m_objBalance; }
  static int Rank() { return User().m_objSelectedRobot->MyAPS().Rank(); }
  // The cast comes before the divisions, so that parts of a day remain: 12 hours are 0.5.
  double Days() const { return static_cast<double>((DeviceClock::Now() - m_birth).ticks) / TimeSpan::kSecond / 86400; }

  // Not a copy, so the Hand must outlive the player.
  const Hand& m_hand;
  // Read when the object is made, so the clock must be set before that. All sessions are counted
  // from here.
  const DateTime m_birth = DeviceClock::Now();
  Career m_career;
  // Runs along with the tournament's tier; once all tiers are won it stands for the days after.
  size_t m_chapter = 0;
  double m_begin = 0;  // of the chapter, in days
  int m_sinceWin = 0;  // fights, as the next one
  // Starts as if he had waited long enough, so that nothing holds back the first try.
  int m_sinceLoss = kPatience;
  int m_rankAtLoss = 0;
  std::map<std::string, int> m_met;              // by opponent
  // 0 after a win, and also for a challenge that is looked up for the first time.
  std::map<std::string, int> m_rankAtChallenge;  // that he has lost
};

Chapter& Of(Career& career, size_t chapter) { return career.chapters.at(chapter); }

// ---- The garage ----

/// The parts of a built robot, or a stock robot as a whole.
int UpgradeItems(const PlayerRobotInfo& robot) {
  return robot.m_bIsCustomRobot ? static_cast<int>(CustomRobotData::kParts) : 1;
}

/// As the first tutorial does: four parts are a gift, and their coins pay for the others.
void Player::BuildRobot() {
  using enum eBodyPartType;
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_display_name = "PLAYERBOT";
  robot->m_custom_robot_anim_info.fill("ruvuzod");
  MainController::m_objCustomRobotData = robot;
  MainController::m_objTempCustomRobotData = std::make_shared<CustomRobotData>();
  for (const auto& [part, donor] :
       {std::pair(R_HANDS, "dunmere"), {L_HANDS, "razuvad"}, {R_LEGS, "razuvad"}, {L_LEGS, "dunmere"}}) {
    // The number of the new copy goes on to the workbench, so that the robot wears the very part
    // that was added.
    const int copy = COwnedPartsInfo::Instance().AddPartInOwnedList(donor, part, eLeague::BRONZE, eElement::NONE);
    Workbench::PutOn({donor, part, eLeague::BRONZE, eElement::NONE, copy});
  }
  // Has to come before the purchases below, which are paid from it.
  Purse().AddCoins(Globals::BUILD_FTUE_COINS());
  for (const eBodyPartType part : {HEAD, TORSO}) {
    if (!Workbench::Buy({"hexley", part, eLeague::BRONZE, eElement::NONE}, false)) {
      throw std::runtime_error("the first coins don't pay for the first robot");
    }
  }
  User().SetPlayerRobotName(robot->CustomRobotName());
}

// Timers first, then the robot's values, so that Rank() counts what has just been finished. Needed
// whenever the clock has moved or something was bought.
void Player::TakeDeliveries() {
  COwnedPartsInfo::Instance().CheckForExpiedUpgradeTimers();
  COwnedRobotsInfo::Instance().CheckForExpiedUpgradeTimers();
  User().m_objSelectedRobot->UpdateAps();
}

void Player::TakeBestRobot() {
  TakeDeliveries();
  const auto robots = PlayerRobotInfo::AllThatCanFight();
  const auto best = std::ranges::max_element(robots, {}, [](const auto& robot) { return robot->MyAPS().Rank(); });
  // With equal ranks he keeps the robot that he has.
  if ((*best)->MyAPS().Rank() > Rank()) User().SetPlayerRobotName((*best)->RobotName());
}

/// The one that brings most for its price, or one that is nearly as good. False: he saves for it.
bool Player::BuyUpgrade() {
  using enum eUpgradeWay;
  // One way to pay for the next step of one item. The same item can be in the list several times,
  // once for each way that has a price.
  struct Offer {
    UpgradeItem item;
    eUpgradeWay way;
    UpgradePrice price;
    double worth;
  };
  constexpr double kNearlyAsGood = 0.7;
  // Brings three values to one scale: 50 armor, 4 power and 1 speed give 2 + 2 + 4 = 8.
  const auto rank = [](const APS& gain) { return gain.Armor() / 25 + gain.Power() / 2 + gain.Speed() * 4; };
  const PlayerRobotInfo& robot = *User().m_objSelectedRobot;
  std::vector<Offer> offers;
  for (int part = 0; part < UpgradeItems(robot); ++part) {
    const auto item = UpgradeItem::Find(robot, static_cast<eBodyPartType>(part));
    if (!item || item->IsNextLeagueLocked()) continue;
    const eUpgradeStates state = item->State();
    if (state == eUpgradeStates::UpgradeInProgress || state == eUpgradeStates::max) continue;
    // A change of league replaces the part, so its gain is the new league's first stage less what
    // the part has now. Otherwise it is the gain of the next stage.
    const APS gain = state == eUpgradeStates::Transform
                         ? item->NextRecord()->GetUpgradeStageInfo(0).m_objStageAps - item->Owned().m_objCurrAPS
                         : item->GainOf(item->Stage() + 1);
    for (const eUpgradeWay way : {COINS, CASH, COINS_AND_MODULES, TRANSFORM_COINS, TRANSFORM_CASH}) {
      const auto price = item->PriceOf(way);
      // Only missing modules rule an offer out. One that he lacks coins or cash for stays in the
      // list and sets the bar for the others, and that is what makes him save.
      if (!price || item->MissingFor(*price).modules > 0) continue;
      // The least gain of 0.01 keeps the worth above zero, and the 1 avoids a division by zero
      // when the price is nothing. A gain of 6 for 299 coins is worth 0.02, for one cash about
      // 0.009.
      const double worth = std::max(rank(gain), 0.01f) / (price->coins + kCash * price->cash + 1);
      offers.push_back({*item, way, *price, worth});
    }
  }
  std::ranges::sort(offers, std::greater(), &Offer::worth);
  for (Offer& offer : offers) {
    // The list is sorted, so no later offer can be good enough either. With 0.010 at the top,
    // 0.008 may still be bought and 0.006 not.
    if (offer.worth < offers.front().worth * kNearlyAsGood) break;
    // If the purchase fails, the next best offer gets its turn.
    if (!offer.item.Buy(offer.way, offer.item.NeedsElement() ? eElement::FIRE : eElement::NONE)) continue;
    // Cash that was spent is not counted here.
    Of(m_career, m_chapter).coinsOut += offer.price.coins;
    return true;
  }
  return false;
}

// In percent of all steps from the first league's stage 0 to the last league's stage 7, rounded
// down. Items that aren't found count in neither sum.
int Player::UpgradesLeft() const {
  constexpr int kSteps = 8;  // seven stages, and the way to the next league
  constexpr int kLast = static_cast<int>(eLeague::ELEMENTAL);
  const PlayerRobotInfo& robot = *User().m_objSelectedRobot;
  int left = 0, all = 0;
  for (int part = 0; part < UpgradeItems(robot); ++part) {
    const auto item = UpgradeItem::Find(robot, static_cast<eBodyPartType>(part));
    if (!item) continue;
    // A part at stage 3 of the last league has 0 + 8 - 1 - 3 = 4 steps to go; one league lower it
    // would be 12.
    left += kSteps * (kLast - static_cast<int>(item->League())) + kSteps - 1 - item->Stage();
    all += kSteps * (kLast + 1) - 1;
  }
  return 100 * left / std::max(all, 1);
}

// ---- Fights ----

/// Of the battery, of his cards, or the first refill, which is free.
bool Player::FindEnergy() {
  // The mode is set before FightMode::Current() is asked, as in PrepareChallenge.
  FightAnalysisData::Instance().m_eFightModePlayed = TOURNAMENT;
  User().m_robotBattery.UpdateBatteryLevel();
  if (FightMode::Current().HasEnergy()) return true;
  const auto card = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::EnergyCore);
  // One card for each call, and the free refill only when there is none. Its flag is set at once,
  // so that it comes a single time.
  if (card && card->qty > 0) {
    --card->qty;
    GachaInventoryData::Instance().UpdatePref(*card);
    User().m_robotBattery.FillBatteryLevelByValue(1);
  } else if (Globals::FreeBatteryRechargeGiven == 0) {
    Globals::FreeBatteryRechargeGiven = 1;
    User().m_robotBattery.FillFullBattery();
  }
  // Asked again, because what was added need not be enough.
  return FightMode::Current().HasEnergy();
}

/// With what the game does for a player who keeps losing.
double Player::TournamentChance() const {
  const Tournament& tournament = Tournament::Instance();
  const int tier = tournament.CurrentProgressedTier(), fight = tournament.PlayerProgressionFightIndex();
  double rank = Rank();
  // Without a loss in a row his plain rank counts.
  if (const int losses = User().iTA_ConsecutiveFightLost) {
    const std::string name = fmt::format("dda/T{}_F{}.txt", tier, fight);
    const auto relief = FightModifiers::FindRelief(name, Utility::GetFileData(name).value_or(""), Rank(), losses);
    // Twice the rank is twice the strength and twice the health.
    if (relief) rank *= std::sqrt(relief->opponentDamage.least / relief->playerDamage.most);
  }
  return m_hand.Chance(rank, tournament.GetTournamentFightInfo(tier, fight).Strength().Rank());
}

bool Player::WantsTournament() const {
  const Tournament& tournament = Tournament::Instance();
  if (tournament.IsAllTournamentFightComplete()) return false;
  const int next =
      tournament.GetTournamentFightInfo(tournament.CurrentProgressedTier(), tournament.PlayerProgressionFightIndex())
          .Strength()
          .Rank();
  // Against 200 he tries from 180 on. If he loses with 185, he comes back with 186 or more, or
  // after two other fights.
  return Rank() >= kFairRank * next && (Rank() > m_rankAtLoss || m_sinceLoss >= kPatience);
}

/// Of the ladders and free sparring of all tiers that are open to him, by what he can expect to win.
Fight Player::BestPaid() const {
  Fight best;
  // Less than a fight that pays nothing, so that the first one is taken in any case.
  double most = -1;
  const auto consider = [&](const Fight& fight, const RobotInfo& opponent, int coins) {
    // Half a chance of 300 coins is 150 and beats 0.9 of 150, which is 135. On a tie the earlier
    // fight stays.
    const double worth = m_hand.Chance(Rank(), opponent.MyAPS().Rank()) * coins;
    if (worth > most) best = fight, most = worth;
  };
  for (int tier = 0; tier <= Tournament::Instance().CurrentProgressedTier(); ++tier) {
    const Ladder& ladder = LadderHandler::Instance().Of(tier);
    // A finished ladder drops out, but free sparring is there in each tier, so there is something
    // to choose from.
    if (!Ladder::IsLadderCompleted(tier)) {
      consider({.mode = LADDER, .tier = tier}, *ladder.GetOpponentRobot(), ladder.GetFightRewards());
    }
    const FreeSparring sparring(tier);
    for (const auto difficulty :
         {eFreeSparringDifficulty::EASY, eFreeSparringDifficulty::MEDIUM, eFreeSparringDifficulty::HARD}) {
      // This loop leaves the last difficulty behind in the shared selection; FightOnce puts the
      // chosen one there afterwards.
      CareerNotes::eSelDifficulty = difficulty;
      consider({FREESPARRING, tier, difficulty}, *sparring.GetOpponentRobot(tier, "hexley", difficulty),
               sparring.GetFightRewards(difficulty));
    }
  }
  return best;
}

/// The next fight of a challenge that is open to him, and that he has not lost with the robot that he has.
bool Player::PrepareChallenge() {
  for (ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) {
    for (const auto& challenge : zone.GetAllChallenges()) {
      const int next = ChPrefs::FightIndexNeedToWin(challenge->m_Key);
      // After a loss with rank 150 the challenge stays closed until he has 151. A timed one is
      // never played.
      if (next == -1 || challenge->IsTimed() || ChConditions::CheckChallengeLockCondition(*challenge) ||
          !ChConditions::DoesPlayerFulfillAllChCond(*challenge).isFulfilled ||
          m_rankAtChallenge[challenge->m_Key] >= Rank()) {
        continue;
      }
      // InitFightInfo takes no arguments, so the selection must be complete before it. End later
      // reads the key from here too.
      ChStaticData::m_CHCatSelected = challenge->GetChCatagoryIndex();
      ChStaticData::m_CHSelectedCatKey = challenge->m_CategoryNameKey;
      ChStaticData::m_CHSelectedChKey = challenge->m_Key;
      ChStaticData::m_CHFtSelected = next;
      FightAnalysisData::Instance().ResetAnalysisData();
      FightAnalysisData::Instance().m_eFightModePlayed = CHALLENGE;
      Globals::InstiatePrefight3dRobots = true;
      Globals::playerRobot = User().m_objSelectedRobot;
      // FindEnergy has asked for a tournament fight only, so the energy is checked again for this
      // mode. If either fails, the next challenge writes over the selection.
      if (FightMode::Current().HasEnergy() && ChallengeFight::InitFightInfo()) return true;
    }
  }
  return false;
}

/// Fights what is chosen, and takes all that it brings.
void Player::End(double chance, const std::string& opponent) {
  Chapter& chapter = Of(m_career, m_chapter);
  // With a chance of 0.7 a draw of 0.65 wins and one of 0.75 loses.
  const bool isWon = Random::Range(0.f, 1.f) < static_cast<float>(chance);
  const eGameModes mode = FightAnalysisData::Instance().m_eFightModePlayed;
  // Taken before anything is paid out, because the income is the difference afterwards.
  const int coins = Purse().Coins();
  FightMode::Current().SpendEnergy(false);
  GalleryResult::EndFight(isWon);
  if (mode == CHALLENGE) {
    ChallengeResult::Instance().Finish();
    m_rankAtChallenge[ChStaticData::m_CHSelectedChKey] = isWon ? 0 : Rank();
  } else {
    CareerResult& result = CareerResult::Instance();
    result.CountFight();
    result.GiveExperience([](UserLevel::eXPCategory category) { UserLevel::Instance().UpdateXP(category); });
    result.PayPrize();
  }
  chapter.coinsIn += Purse().Coins() - coins;
  // Counts this meeting first, so a new opponent gives 1.
  chapter.mostAlike = std::max(chapter.mostAlike, ++m_met[opponent]);
  chapter.hours += kFight / 3600;
  ++chapter.fights;
  ++m_sinceWin;
  ++m_sinceLoss;
  // Only after the bookkeeping above, since it can close the chapter and move on to the next. The
  // counters already include this fight.
  if (mode == TOURNAMENT && isWon) PassTournament();
  if (mode == TOURNAMENT && !isWon) m_sinceLoss = 0, m_rankAtLoss = Rank();
  // Last of all, so the time of a fight that closes a chapter falls into the next one.
  DeviceClock::Set(DeviceClock::Now().AddSeconds(kFight));
}

/// He has won the tournament's next fight.
void Player::PassTournament() {
  // The fight's number counts from 1, the index from 0.
  const auto fight = static_cast<size_t>(FightAnalysisData::Instance().m_iTournamentFightNo) - 1;
  // All fights since the last tournament win, with this one: two others and then the win make 3.
  Of(m_career, m_chapter).ways.at(fight) = m_sinceWin;
  m_sinceWin = m_rankAtLoss = 0;
  // The next opponent is a new one, so neither the patience nor the rank of an old loss holds him
  // back.
  m_sinceLoss = kPatience;
  const Tournament& tournament = Tournament::Instance();
  // After the last tier there is no higher one to move to, so the second condition closes that
  // chapter.
  if (tournament.CurrentProgressedTier() > static_cast<int>(m_chapter) || tournament.IsAllTournamentFightComplete()) {
    CloseChapter();
  }
}

void Player::FightOnce() {
  // Until three tournament fights are won he gets no challenges.
  const bool isBeginner = m_chapter == 0 && Tournament::Instance().PlayerProgressionFightIndex() < 3;
  // True at 0, 3, 6 fights of the chapter. PrepareChallenge comes last because it changes the
  // selection; if it finds nothing, a fight of the career follows.
  if (!isBeginner && Of(m_career, m_chapter).fights % kChallenges == 0 && PrepareChallenge()) {
    const std::string fight = fmt::format("{} {}", ChStaticData::m_CHSelectedChKey, ChStaticData::m_CHFtSelected);
    return End(m_hand.Chance(Rank(), Globals::opponentRobot->MyAPS().Rank()), fight);
  }
  const Fight fight = WantsTournament() ? Fight{.tier = Tournament::Instance().CurrentProgressedTier()} : BestPaid();
  CareerNotes::eSelDifficulty = fight.difficulty;
  ChosenFight::SetSelectedTier(fight.tier);
  ChosenFight::SetSelectedMode(fight.mode);
  if (!ChosenFight::Prepare()) throw std::runtime_error("a fight of the career can't be prepared");
  const double chance =
      fight.mode == TOURNAMENT ? TournamentChance() : m_hand.Chance(Rank(), Globals::opponentRobot->MyAPS().Rank());
  // Mode, tier and rank make the name, so opponents that agree in all three count as the same one
  // in mostAlike.
  End(chance, fmt::format("{} {} {}", NameOf(fight.mode), fight.tier, Globals::opponentRobot->MyAPS().Rank()));
}

// ---- Days ----

void Player::PlaySession() {
  const int coins = Purse().Coins();
  // Claims until nothing more is given for this day; the coins count as the chapter's income.
  while (ClaimLoginReward(DeviceClock::Now().Date())) {
  }
  Of(m_career, m_chapter).coinsIn += Purse().Coins() - coins;
  for (;;) {
    // Before each fight, as the last one has moved the clock and brought coins.
    TakeBestRobot();
    while (BuyUpgrade()) TakeDeliveries();
    // Taken before the fight, which moves the clock: what counts is that it began within the first
    // hours.
    const double seconds = Days() * 86400;
    if (FindEnergy()) {
      FightOnce();
      m_career.firstFights += seconds < kBeginning;
    } else if (seconds < kBeginning) {
      // In minutes, one for each step of the clock below.
      ++m_career.firstWait;
      DeviceClock::Set(DeviceClock::Now().AddSeconds(60));
    } else {
      return;
    }
  }
}

void Player::CloseChapter() {
  // First, so that rank and upgrades are those of his best robot.
  TakeBestRobot();
  Chapter& chapter = Of(m_career, m_chapter);
  chapter.days = Days() - m_begin;
  chapter.coins = Purse().Coins();
  chapter.cash = Purse().Cash();
  chapter.rank = Rank();
  chapter.level = UserLevel::Instance().CurrentLevel();
  chapter.upgradesLeft = UpgradesLeft();
  for (ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) {
    for (const auto& challenge : zone.GetAllChallenges()) {
      const int next = ChPrefs::FightIndexNeedToWin(challenge->m_Key);
      // With 5 fights and index 2 as the next, 3 are left.
      if (next >= 0 && !challenge->IsTimed()) chapter.challengesLeft += std::ssize(challenge->GetAllFights()) - next;
    }
  }
  // Only after the days above have been worked out from the old value.
  m_begin = Days();
  m_met.clear();
  ++m_chapter;
}

Career Player::Live() {
  BuildRobot();
  for (int day = 0; day < kLongestCareer; ++day) {
    for (int session = 0; session < kSessions; ++session) {
      // The third session of the second day begins 86400 + 25200 seconds after the birth, at 15:00
      // for a birth at 8:00.
      const DateTime begin = m_birth.AddSeconds(day * 86400 + session * kBetweenSessions);
      // The clock is never set back: if the last session ran longer, this one begins late.
      if (DeviceClock::Now() < begin) DeviceClock::Set(begin);
      World::Get().RunFrame(1.0 / 30);
      PlaySession();
      // Once all tiers are done he plays on for kDaysAfter days, and these fill one more chapter.
      // The check comes after a session, so the last day may run over a little.
      if (m_chapter < Career::kTiers || Days() < m_begin + kDaysAfter) continue;
      CloseChapter();
      return m_career;
    }
  }
  // The days ran out. The chapter that is still open keeps its fights and coins, but CloseChapter
  // has not filled in its days, rank and the rest.
  return m_career;
}

void Begin() {
  LoadGameTables();
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Globals::BYORTutorialModeActive = false;
}

}  // namespace

Career LiveCareer(const Hand& hand, const std::filesystem::path& dataFolder, uint64_t seed) {
  Random::SetSeed(seed);
  SetDataFolder(dataFolder);
  // Must come before the Player is made, whose birth is read from this clock. The hour is that of
  // each day's first session.
  DeviceClock::Set(DateTime(2027, 1, 5, 8, 0));
  Begin();
  return Player(hand).Live();
}
