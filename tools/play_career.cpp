// Lives a player's career: real fights by the computer, the game's own prizes, upgrades, energy and login rewards.
#include <fmt/core.h>

#include "engine/app/device_clock.h"
#include "engine/app/input_events.h"
#include "engine/app/platform.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/boost_shop/boost_trade.h"
#include "game/career/career_result.h"
#include "game/career/career_screen.h"
#include "game/career/chosen_fight.h"
#include "game/career/free_sparring.h"
#include "game/career/ladder.h"
#include "game/career/reward_stats.h"
#include "game/career/tier_key.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/challenges/ch_conditions.h"
#include "game/challenges/ch_difficulty.h"
#include "game/challenges/ch_dynamic_aps_pref.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenge_result.h"
#include "game/challenges/challenges_info.h"
#include "game/daily/login/login_reward.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/boosts/tappable_buff.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/fighters.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/garage/parts/workbench.h"
#include "game/garage/upgrade/upgrade_item.h"
#include "game/loading/sdk_intialisation.h"
#include "game/menu/i_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/profile/achievement.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"

using enum eGameModes;

class BothMinds final : public AnimationControllerObserver {
 public:
  Ref<AnimationControllerObserver> own, other;
  void StateSet(CharacterState s, AnimationController* c) override { if (own) own->StateSet(s, c); if (other) other->StateSet(s, c); }
  void Collided() override { if (own) own->Collided(); if (other) other->Collided(); }
  void OnHitFrame(AnimationController* c) override { if (own) own->OnHitFrame(c); if (other) other->OnHitFrame(c); }
  bool RipCondition() override { return other && other->RipCondition(); }
};

namespace {
const RegisterComponent<BothMinds> s_minds;
constexpr double kFrame = 1.0 / 30;

struct Options {
  std::string hand = "AIMid";
  int sessions = 5, days = 60;
  uint64_t seed = 1;
  bool cash = true, log = false, stock = true, boosts = true, challenges = false, achievements = false;
  int measure = 0, each = -1, after = 0;
  double factor = 1, need = 0.92, firstHours = 0;
  double tap = 0.85;  // of the finisher's bubbles
  double tapsPerSecond = 5;
} o;

UserData& User() { return UserData::Instance(); }
PlayerGameCurrency& Purse() { return User().m_objBalance; }
DateTime s_start;
double Days() { return static_cast<double>((DeviceClock::Now() - s_start).ticks) / TimeSpan::kSecond / 86400.0; }

void Key(const char* name) {
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = name});
  QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = name});
}
void Tap(glm::vec2 place) {
  QueueInputEvent({.kind = InputEvent::Kind::TouchBegan, .position = place});
  QueueInputEvent({.kind = InputEvent::Kind::TouchEnded, .position = place});
}

void Setup() {
  QVPluginsManager::Initialize();
  GameBalancingPlugin::Initialize(Platform::Language(), true, [] { PricingPlugin::Instance()->RefreshPricingItems([] {}, 10); }, true);
  for (int i = 0; i < 10; ++i) World::Get().RunFrame(kFrame);
  CustomPlayerPref::LoadAllGameData();
  SDKIntialisation::CheckForLDDevices();
  CRobotsInfo::Instance().LoadNow();
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Globals::BYORTutorialModeActive = false;
  Globals::LegalInfoShown = 1;
  auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_display_name = "PLAYERBOT";
  robot->m_custom_robot_anim_info.fill("ruvuzod");
  MainController::m_objCustomRobotData = robot;
  MainController::m_objTempCustomRobotData = std::make_shared<CustomRobotData>();
  using enum eBodyPartType;
  for (const auto& [part, donor] : {std::pair(R_HANDS, "dunmere"), {L_HANDS, "razuvad"}, {R_LEGS, "razuvad"}, {L_LEGS, "dunmere"}}) {
    const int copy = COwnedPartsInfo::Instance().AddPartInOwnedList(donor, part, eLeague::BRONZE, eElement::NONE);
    Workbench::PutOn({donor, part, eLeague::BRONZE, eElement::NONE, copy});
  }
  Purse().AddCoins(Globals::BUILD_FTUE_COINS());
  for (const auto part : {HEAD, TORSO}) {
    if (!Workbench::Buy({"hexley", part, eLeague::BRONZE, eElement::NONE}, false)) fmt::print("can't buy first part\n");
  }
  User().SetPlayerRobotName(robot->CustomRobotName());
}

int RankOf(const RobotInfo& r) { return r.MyAPS().Rank(); }

struct TierSum {
  double startDay = 0, endDay = 0, seconds = 0, longest = 0;
  int won = 0, lost = 0, tWon = 0, tLost = 0, earned = 0, spent = 0, rankIn = 0, rankOut = 0, worst = 0, left = 0, level = 0, cash = 0;
};
TierSum s_sum;

int s_achieved = 0, s_achievedCash = 0;
struct Outcome { bool won = false; double seconds = 0; bool ok = false; };

/// He collects what his achievements bring.
void Achieve(std::initializer_list<eAchievementCause> causes) {
  if (!o.achievements) return;
  const int coins = Purse().Coins(), cash = Purse().Cash();
  for (const auto cause : causes) UpperMenu::SubmitAchievements(cause);
  for (int i = 0; i < static_cast<int>(eAchievement::NoOfAchievement); ++i) {
    if (Achievement::Instance().CollectReward(static_cast<eAchievement>(i)) && o.log) fmt::print("      achievement {}\n", i);
  }
  s_achieved += Purse().Coins() - coins;
  s_achievedCash += Purse().Cash() - cash;
}

Outcome Fight(const std::string& arena) {
  Outcome out;
  Scenes::Load(arena);
  World::Get().RunFrame(kFrame);
  World::Get().RunFrame(kFrame);
  const Ref<InGameController> menu = FindComponent<InGameController>();
  if (!menu || !menu->m_acPlayer || !menu->m_acOpponent) return out;
  AnimationController& player = *menu->m_acPlayer;
  AnimationController& opponent = *menu->m_acOpponent;
  const Ref<NewAIController> rival = opponent.m_objAIComponent;
  Ref<NewAIController> mind = &Fighters::AddComputer(player);
  player.m_objAIComponent = nullptr;
  mind->settingsArray[0] = NewAIController::ReadSheetText(o.hand);
  mind->SetEnabled(false);
  if (auto* hands = player.object->Get<UserInputController>()) hands->SetEnabled(false);
  auto* both = menu->object->Add<BothMinds>();
  both->own = mind.Get();
  both->other = rival.Get();
  player.observer = opponent.observer = both;
  const double start = Time::Game();
  int frame = 0, bubble = 0;
  while (menu && (!menu->m_objWinScreen || menu->m_objCurrentScreen.Get() != menu->m_objWinScreen.Get())) {
    if (Time::Game() - start > 900) { fmt::print("no end\n"); return out; }
    ++frame;
    if (mind && rival && mind->IsEnabled() != rival->IsEnabled()) mind->SetEnabled(rival->IsEnabled());
    const bool intro = player.GetState() == CharacterState::Intro || opponent.GetState() == CharacterState::Intro;
    if (intro && frame % 4 == 0) Key("Escape");
    if (GameStateMachine::GetState() == GameState::GamePaused && frame % 6 == 0) Key("Escape");
    if (frame % std::max(1, int(30 / o.tapsPerSecond)) == 0) { Key("J"); Key("D"); Key("W"); }
    if (const auto place = FindTapPoint("ripoff_bubble(Clone)")) {
      if (++bubble == 8) { if (Random::Range(0.f, 1.f) < o.tap) Tap(*place); }
    } else bubble = 0;
    // boosts of the player
    if (menu->m_objTappableBuffSysPlayer && frame % 30 == 0) {
      const auto boosts = menu->m_objTappableBuffSysPlayer->Boosts();
      for (auto& b : boosts) {
        if (!b || b->MyTAPState() != eBuffTapState::BUFF_TAPPABLE || !mind || !mind->IsRunning()) continue;
        const double health = player.m_objHealthSystem->CurrentHealth() / player.m_objHealthSystem->MaxHealth();
        if (b->MyBuffID() != eTappableBuff::FULL_HEALTH || health < 0.35) b->ActivateMyBuffFromGameController();
      }
    }
    World::Get().RunFrame(kFrame);
  }
  for (int i = 0; i < 3; ++i) World::Get().RunFrame(kFrame);
  const auto& record = FightAnalysisData::Instance();
  out = {record.m_ePlayerWon == ePlayerType::USER_ROBOT, record.m_iFightTime, true};
  if (!out.won) FightMode::Current().Settle();  // he doesn't try again at once
  if (record.m_eFightModePlayed == CHALLENGE) {
    ChallengeResult::Instance().Finish();
    Achieve({eAchievementCause::CHALLENGE_FIGHT, eAchievementCause::LEVEL, eAchievementCause::COINS, eAchievementCause::CASH, eAchievementCause::PLAY_TIME});
    GameStateMachine::SetState(GameState::Init);
    return out;
  }
  CareerResult& result = CareerResult::Instance();
  result.CountFight();
  result.GiveExperience([](UserLevel::eXPCategory c) { UserLevel::Instance().UpdateXP(c); });
  result.PayPrize();
  using enum eAchievementCause;
  Achieve({CAREER_FIGHT, CAREER_RESULT, LEVEL, COINS, CASH, PLAY_TIME, UPGRADE_INFO, MOVES_READ});
  if (record.m_eFightModePlayed == eGameModes::TOURNAMENT) Achieve({eAchievementCause::TOURNAMENT});
  GameStateMachine::SetState(GameState::Init);
  return out;
}

/// The cheapest rank of what he can have now; saves for it when a much better one comes soon.
struct Wish { std::optional<UpgradeItem> item; eUpgradeWay way{}; double value = 0; int coins = 0, cash = 0; };

void Deliver() {
  COwnedPartsInfo::Instance().CheckForExpiedUpgradeTimers();
  COwnedRobotsInfo::Instance().CheckForExpiedUpgradeTimers();
  if (User().m_objSelectedRobot) User().m_objSelectedRobot->UpdateAps();
}

void ChooseRobot() {
  Deliver();
  std::shared_ptr<PlayerRobotInfo> best = User().m_objSelectedRobot;
  best->UpdateAps();
  for (const auto& r : PlayerRobotInfo::AllThatCanFight()) {
    if (!o.stock && !r->m_bIsCustomRobot) continue;
    if (RankOf(*r) > RankOf(*best)) best = r;
  }
  if (best->RobotName() != User().m_objSelectedRobot->RobotName()) {
    fmt::print("    day {:.1f}: {} ({}) takes the place of {} ({})\n", Days(), best->RobotName(), RankOf(*best), User().m_objSelectedRobot->RobotName(), RankOf(*User().m_objSelectedRobot));
    User().SetPlayerRobotName(best->RobotName());
  }
}

void Shop() {
  ChooseRobot();
  for (;;) {
    Deliver();
    const auto& robot = User().m_objSelectedRobot;
    std::vector<Wish> wishes;
    for (int p = 0; p < 6; ++p) {
      const auto item = UpgradeItem::Find(*robot, static_cast<eBodyPartType>(p));
      if (!item || item->State() == eUpgradeStates::UpgradeInProgress || item->State() == eUpgradeStates::max) continue;
      if (item->IsNextLeagueLocked()) continue;
      const bool transform = item->State() == eUpgradeStates::Transform;
      int gain = 0; double gainF = 0;
      const auto rank = [](const APS& a) { return a.Armor() / 25 + a.Power() / 2 + a.Speed() * 4; };
      if (transform) { if (!item->NextRecord()) continue; gainF = rank(item->NextRecord()->GetUpgradeStageInfo(0).m_objStageAps - item->Owned().m_objCurrAPS); }
      else gainF = rank(item->GainOf(item->Stage() + 1));
      (void)gain;
      for (const auto way : {eUpgradeWay::COINS, eUpgradeWay::CASH, eUpgradeWay::COINS_AND_MODULES, eUpgradeWay::TRANSFORM_COINS, eUpgradeWay::TRANSFORM_CASH}) {
        const auto price = item->PriceOf(way);
        if (!price) continue;
        if (price->cash && !o.cash) continue;
        const double cost = price->coins + 666.0 * price->cash;
        if (price->modules && !item->MissingFor({.modules = price->modules}).IsNothing()) continue;
        wishes.push_back({item, way, std::max(gainF, 0.01) / cost, price->coins, price->cash});
      }
      if (!robot->m_bIsCustomRobot) break;
    }
    if (wishes.empty()) break;
    std::ranges::sort(wishes, [](const Wish& a, const Wish& b) { return a.value > b.value; });
    const double best = wishes.front().value;
    bool bought = false;
    for (Wish& w : wishes) {
      if (w.value < best * 0.7) break;
      if (w.coins > Purse().Coins() || w.cash > Purse().Cash()) continue;
      if (w.cash && w.coins == 0 && w.cash * 666 < 400) continue;
      if (!w.item->Buy(w.way, w.item->NeedsElement() ? eElement::FIRE : eElement::NONE)) continue;
      s_sum.spent += w.coins;
      bought = true;
      if (o.achievements) {
        using enum eAchievementCause;
        if (const auto now = UpgradeItem::Find(*robot, w.item->Part())) {
          if (now->League() == eLeague::BRONZE && now->Stage() == 1) Achieve({PART_STAGE_1});
          if (now->League() == eLeague::BRONZE && now->Stage() == 3) Achieve({BRONZE_PART_STAGE_3});
          if (now->League() == eLeague::BRONZE && now->Stage() == 7) Achieve({BRONZE_PART_STAGE_7});
          if (now->League() == eLeague::ELEMENTAL) Achieve({ELEMENTAL_PART});
        }
      }
      break;
    }
    if (!bought) break;
  }
  Deliver();
}

int s_tLosses = 0;
double s_need = 0, s_waited = 0;
/// By what the first lives showed.
double Chance(double ratio) {
  return std::clamp(0.70 + (ratio - 1) * (ratio < 1 ? 5 : 1.4), 0.05, 0.97);
}
void TakeBoost() {
  if (!o.boosts || User().CurrentTappableBuff() != eTappableBuff::INVALID) return;
  for (const auto b : {eTappableBuff::DOUBLE_DAMAGE, eTappableBuff::FULL_HEALTH, eTappableBuff::FULL_DEFENSE, eTappableBuff::FULL_BATTLEGUAGE}) {
    const auto offer = BoostTrade::OfferOf(b);
    if (offer && offer->means == BoostTrade::Means::Card && BoostTrade::Take(b, 0)) return;
  }
}

void Play(eGameModes mode, int tier, eFreeSparringDifficulty difficulty = eFreeSparringDifficulty::EASY) {
  ChosenFight::SetSelectedTier(tier);
  ChosenFight::SetSelectedMode(mode);
  CareerScreen::eSelDifficulty = difficulty;
  if (!ChosenFight::Prepare()) { fmt::print("can't prepare {} {}\n", NameOf(mode), tier); return; }
  FightMode::Current().SpendEnergy(false);
  const int own = RankOf(*Globals::playerRobot), other = RankOf(*Globals::opponentRobot), before = Purse().Coins(), level = UserLevel::Instance().CurrentLevel();
  const std::string arena = mode == TOURNAMENT ? Tournament::Instance().GetCurrentFightArenaName() : ChosenFight::GetArenaName(mode);
  const int number = FightAnalysisData::Instance().m_iTournamentFightNo;
  const Outcome out = Fight(arena);
  const int earned = Purse().Coins() - before;
  s_sum.seconds += out.seconds + 45;  // menus, loading, intro and result
  (out.won ? s_sum.won : s_sum.lost)++;
  if (mode == TOURNAMENT) (out.won ? s_sum.tWon : s_sum.tLost)++;
  s_sum.earned += earned;
  (void)level;
  if (o.log) fmt::print("      day {:.2f} {} {}.{} {} - {} {} {:.0f} s, {:+} coins = {}, level {}\n", Days(), NameOf(mode), tier + 1, number, own, other, out.won ? "won" : "lost", out.seconds, earned, Purse().Coins(), UserLevel::Instance().CurrentLevel());
  DeviceClock::Set(DeviceClock::Now().AddSeconds(45));
}

/// The next fight of a challenge that he may enter, if there is one that he hasn't lost too often today.
std::map<std::string, std::pair<int, int>> s_tries;  // by fight: all, since the robot got stronger
std::map<std::string, int> s_rankAtLoss;
bool PlayChallenge() {
  for (ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) {
    for (auto& challenge : zone.GetAllChallenges()) {
      ChChallenge& ch = *challenge;
      if (ch.IsTimed() || ChConditions::CheckChallengeLockCondition(ch)) continue;
      if (!ChConditions::DoesPlayerFulfillAllChCond(ch).isFulfilled) continue;
      const int next = ChPrefs::FightIndexNeedToWin(ch.m_Key);
      if (next == -1) continue;
      const std::string id = fmt::format("{}_{}", ch.m_Key, next + 1);
      const int own = RankOf(*User().m_objSelectedRobot);
      auto& [all, lately] = s_tries[id];
      if (lately >= 3 && own <= s_rankAtLoss[id] * 1.03) continue;
      if (lately >= 3) lately = 0;
      ChStaticData::m_CHCatSelected = ch.GetChCatagoryIndex();
      ChStaticData::m_CHSelectedCatKey = ch.m_CategoryNameKey;
      ChStaticData::m_CHSelectedChKey = ch.m_Key;
      ChStaticData::m_CHFtSelected = next;
      ChFight* fight = ChStaticData::GetSelectedFt();
      if (!fight) { fmt::print("no fight {}\n", id); continue; }
      ChStaticData::m_CHSelectedFtKey = fight->m_Key;
      FightAnalysisData& record = FightAnalysisData::Instance();
      record.ResetAnalysisData();
      record.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = CHALLENGE;
      if (!FightMode::Current().HasEnergy()) return false;
      Globals::InstiatePrefight3dRobots = true;
      if (!ChallengeFight::InitFightInfo()) { fmt::print("nobody fights in {}\n", id); continue; }
      ChDifficulty::MakeFightEasy(*fight, ChDynamicAPSPref::GetChallengeOppRetryCount(ch.m_Key, next));
      Globals::playerRobot = User().m_objSelectedRobot;
      record.m_strPlayerRobotName = Globals::playerRobot->RobotName();
      record.m_strOpponentRobotName = Globals::opponentRobot->RobotName();
      record.m_PlayerBuff = User().CurrentTappableBuff();
      record.m_OpponentBuff = fight->m_Boost;
      CriticalDamageSystem::Instance().ChooseTable(fight->m_CDmgFileName);
      FightMode::Current().SpendEnergy(false);
      const int other = RankOf(*Globals::opponentRobot), before = Purse().Coins();
      const Outcome out = Fight(ChallengeFight::GetArenaName(fight->m_Arena));
      const bool isOpen = ChPrefs::FightIndexNeedToWin(ch.m_Key) != next;
      s_sum.seconds += out.seconds + 45;
      (out.won ? s_sum.won : s_sum.lost)++;
      s_sum.earned += Purse().Coins() - before;
      ++all, ++lately;
      s_rankAtLoss[id] = own;
      if (o.log) fmt::print("      day {:.2f} CHALLENGE {} {} - {} {} {:.0f} s, {:+} coins = {}, try {}{}\n", Days(), id, own, other, out.won ? "won" : "lost", out.seconds, Purse().Coins() - before, Purse().Coins(), all, isOpen ? ", passed" : "");
      DeviceClock::Set(DeviceClock::Now().AddSeconds(45));
      return true;
    }
  }
  return false;
}

void PrintTier(int tier, int fights) {
  const TierSum& s = s_sum;
  fmt::print("tier {} | {:.1f} days ({:.1f} to {:.1f}) | {:.1f} h | {} won {} lost, tournament {}:{} | +{} -{} coins, {} left, {} cash | rank {} -> {} | level {} | longest way between two tournament wins {} fights | {} in all\n",
             tier + 1, Days() - s.startDay, s.startDay, Days(), s.seconds / 3600, s.won, s.lost, s.tWon, s.tLost, s.earned, s.spent, Purse().Coins(), Purse().Cash(), s.rankIn,
             RankOf(*User().m_objSelectedRobot), UserLevel::Instance().CurrentLevel(), s.worst, fights);
  std::fflush(stdout);
}

/// Wins of the hand with a robot exactly as strong as the opponent, for each fight of the career.
void Measure(int times, double) {
  Tournament& t = Tournament::Instance();
  t.EnterTier(4);
  for (const double factor : {0.6, 0.7, 0.8, 0.9, 1.0, 1.1, 1.25}) {
    for (const auto mode : {TOURNAMENT, FREESPARRING}) {
      int won = 0, done = 0;
      double seconds = 0;
      for (int i = 0; i < times; ++i) {
        const int tier = mode == TOURNAMENT ? 2 + i % 2 : 1 + i % 4, fight = i / 2 % 5;
        ChosenFight::SetSelectedTier(tier);
        ChosenFight::SetSelectedMode(mode);
        t.m_iSelectedTournamentFight = fight;
        CareerScreen::eSelDifficulty = static_cast<eFreeSparringDifficulty>(i % 3);
        CustomPlayerPref::SetString(PlayerPrefData::Key_Consecutive_loss_in_TOU, "0", true);
        if (!ChosenFight::Prepare()) break;
        RobotInfo& own = *Globals::playerRobot;
        const float r = static_cast<float>(RankOf(*Globals::opponentRobot) * factor);
        own.SetMyAPS(APS(7.25f * r, 0.62f * r, 0.1f * r));
        own.eSpLevel = r < 55 ? eSP_LEVEL::LEVEL_1 : r < 80 ? eSP_LEVEL::LEVEL_2 : eSP_LEVEL::LEVEL_3;
        const Outcome out = Fight(mode == TOURNAMENT ? t.GetCurrentFightArenaName() : ChosenFight::GetArenaName(mode));
        won += out.won, done += out.ok, seconds += out.seconds;
        own.tmpAPS.reset();
      }
      fmt::print("{} strength {:.2f}: {:.0f}% of {}, {:.0f} s\n", NameOf(mode), factor, 100.0 * won / std::max(1, done), done, seconds / std::max(1, done));
      std::fflush(stdout);
    }
  }
}
void MeasureEach(int times, double factor, int first) {
  Tournament& t = Tournament::Instance();
  t.EnterTier(4);
  for (const auto mode : {TOURNAMENT}) {
    for (int tier = first; tier < 5; ++tier) {
      const int count = mode == TOURNAMENT ? 5 : mode == LADDER ? 12 : 3;
      for (int fight = 0; fight < count; ++fight) {
        int won = 0, rank = 0, done = 0;
        double seconds = 0;
        std::string who;
        for (int i = 0; i < times; ++i) {
          ChosenFight::SetSelectedTier(tier);
          ChosenFight::SetSelectedMode(mode);
          t.m_iSelectedTournamentFight = fight;
          CareerScreen::eSelDifficulty = static_cast<eFreeSparringDifficulty>(mode == FREESPARRING ? fight : 0);
          CustomPlayerPref::SetString(PlayerPrefData::Key_Consecutive_loss_in_TOU, "0", true);
          if (mode == LADDER) {
            CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderNo, tier), fight, true);
            CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderCompleted, tier), 0, true);
          }
          if (tier == 4 && mode == TOURNAMENT) {
            t.EnterTier(4);
            for (int k = 0; k < fight; ++k) t.WinTournamentFight(4, k);
          }
          if (!ChosenFight::Prepare()) { fmt::print("no fight\n"); break; }
          if (mode == TOURNAMENT && FightAnalysisData::Instance().m_iTournamentFightNo != fight + 1) {
            fmt::print("wrong fight {}\n", FightAnalysisData::Instance().m_iTournamentFightNo);
          }
          RobotInfo& own = *Globals::playerRobot;
          rank = RankOf(*Globals::opponentRobot);
          const float r = static_cast<float>(rank * factor);
          own.SetMyAPS(APS(7.25f * r, 0.62f * r, 0.1f * r));
          own.eSpLevel = r < 55 ? eSP_LEVEL::LEVEL_1 : r < 80 ? eSP_LEVEL::LEVEL_2 : eSP_LEVEL::LEVEL_3;
          who = fmt::format("{} {}", Globals::opponentRobot->RobotName(), NameOf(Globals::opponentRobot->m_eRobotAbility));
          const std::string arena = mode == TOURNAMENT ? t.GetCurrentFightArenaName() : ChosenFight::GetArenaName(mode);
          const Outcome out = Fight(arena);
          won += out.won, done += out.ok, seconds += out.seconds;
          own.tmpAPS.reset();
        }
        fmt::print("{} {}.{} rank {} {}: {:.0f}% of {}, {:.0f} s\n", NameOf(mode), tier + 1, fight + 1, rank, who, 100.0 * won / std::max(1, done), done, seconds / std::max(1, done));
        std::fflush(stdout);
        if (mode == TOURNAMENT && tier == 4) t.WinTournamentFight(4, fight);
      }
    }
  }
}

/// The video after a won ladder fight of each late tier.
void Convert() {
  Tournament::Instance().EnterTier(4);
  Globals::bIsPlayVideoAvaiable = true;
  for (int tier = 2; tier < 5; ++tier) {
    for (const int fight : {0, 11}) {
      ChosenFight::SetSelectedTier(tier);
      ChosenFight::SetSelectedMode(LADDER);
      CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderNo, tier), fight, true);
      CustomPlayerPref::SetInt(TierKey(PlayerPrefData::Key_CurrentLadderCompleted, tier), 0, true);
      ChosenFight::Prepare();
      Globals::playerRobot->SetMyAPS(APS(7.25f * 400, 0.62f * 400, 0.1f * 400));
      const int before = Purse().Coins();
      const Outcome out = Fight(ChosenFight::GetArenaName(LADDER));
      Globals::playerRobot->tmpAPS.reset();
      const int paid = Purse().Coins() - before, cash = Purse().Cash();
      const bool isOffered = VideoReward::IsOfferedByButton(eZoneId::POSTFIGHT);
      if (!isOffered) { fmt::print("tier {} fight {} {}: no video\n", tier + 1, fight + 1, out.won); continue; }
      const int then = Purse().Coins();
      CareerResult::Instance().GiveReward(*UpperOffers::m_currAdmoneInfo);
      fmt::print("tier {} fight {} {}: prize and box {}, the video takes {} coins and gives {} cash (worth {})\n", tier + 1, fight + 1, out.won ? "won" : "lost", paid, then - Purse().Coins(), Purse().Cash() - cash, 666 * (Purse().Cash() - cash));
    }
  }
}

void Live() {
  Tournament& t = Tournament::Instance();
  int fights = 0, sinceWin = 0;
  s_need = o.need;
  s_sum = {};
  s_sum.rankIn = RankOf(*User().m_objSelectedRobot);
  const DateTime first = s_start;
  const auto isOver = [&] { return !o.after && t.IsAllTournamentFightComplete(); };
  int bossDay = -1;
  for (int day = 0; day < o.days && !isOver() && (bossDay < 0 || day < bossDay + o.after); ++day) {
    if (t.IsAllTournamentFightComplete() && bossDay < 0) bossDay = day;
    if (bossDay >= 0 && (day - bossDay) % 3 == 0) {
      fmt::print("after the career, day {}: rank {}, {} coins, {} cash, modules {} {} {} {}, level {}\n", day - bossDay, RankOf(*User().m_objSelectedRobot), Purse().Coins(), Purse().Cash(), Purse().Fire(), Purse().Ice(), Purse().Electric(), Purse().DarkMatter(), UserLevel::Instance().CurrentLevel());
      std::fflush(stdout);
    }
    for (int session = 0; session < o.sessions && !isOver(); ++session) {
      const DateTime begin = first.AddSeconds(day * 86400.0 + session * 14.0 * 3600 / std::max(1, o.sessions - 1));
      if (DeviceClock::Now() < begin) DeviceClock::Set(begin);
      World::Get().RunFrame(kFrame);
      const int was = Purse().Coins();
      while (const auto reward = ClaimLoginReward(DeviceClock::Now().Date())) {
        if (o.log && !reward->items.empty()) fmt::print("      login day {}: {} {}\n", reward->day, reward->items[0].m_name, reward->items[0].m_quantity);
      }
      s_sum.earned += Purse().Coins() - was;
      while (!isOver()) {
        Shop();
        FightAnalysisData::Instance().m_eFightModePlayed = TOURNAMENT;
        User().m_robotBattery.UpdateBatteryLevel();
        if (!FightMode::Current().HasEnergy()) {
          const auto core = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::EnergyCore);
          if (core && core->qty > 0) {
            --core->qty;
            GachaInventoryData::Instance().UpdatePref(*core);
            User().m_robotBattery.FillBatteryLevelByValue(1);
          } else if (Globals::FreeBatteryRechargeGiven == 0) {  // the first refill is free
            Globals::FreeBatteryRechargeGiven = 1;
            User().m_robotBattery.FillFullBattery();
          } else if (day == 0 && session == 0 && Days() * 24 < o.firstHours) {
            DeviceClock::Set(DeviceClock::Now().AddSeconds(60));
            s_waited += 60;
            continue;
          } else {
            if (day == 0 && session == 0) fmt::print("  first {:.1f} hours: {} fights, {:.0f} minutes of them waiting for energy; at {}.{}, {} coins, level {}\n", Days() * 24, fights, s_waited / 60, t.CurrentProgressedTier() + 1, t.PlayerProgressionFightIndex() + 1, Purse().Coins(), UserLevel::Instance().CurrentLevel());
            break;
          }
        }
        const int tier = t.CurrentProgressedTier(), fight = t.PlayerProgressionFightIndex();
        const int own = RankOf(*User().m_objSelectedRobot);
        const int next = t.GetTournamentFightInfo(tier, fight).Strength().Rank();
        const double ratio = double(own) / next;
        if (o.challenges && (tier > 0 || fight > 3) && fights % 3 == 2 && PlayChallenge()) {
          ++sinceWin;
        } else if (ratio >= std::min(s_need, 1.0) && !t.IsAllTournamentFightComplete()) {
          if (s_tLosses > 0) TakeBoost();
          Play(TOURNAMENT, tier);
          const bool won = t.CurrentProgressedTier() != tier || t.PlayerProgressionFightIndex() != fight || t.IsAllTournamentFightComplete();
          s_tLosses = won ? 0 : s_tLosses + 1;
          s_need = won ? o.need : std::min(1.0, std::max(s_need, ratio) + (s_tLosses % 2 ? 0 : 0.012));
          ++sinceWin;
          if (won) {
            fmt::print("  {}.{} won after {} fights, day {:.1f}, {} against {}, {} fights since the last\n", tier + 1, fight + 1, fights + 1, Days(), own, next, sinceWin);
            s_sum.worst = std::max(s_sum.worst, sinceWin);
            sinceWin = 0;
            if (t.CurrentProgressedTier() != tier || t.IsAllTournamentFightComplete()) {
              PrintTier(tier, fights + 1);
              s_sum = {.startDay = Days(), .rankIn = own};
            }
          }
        } else {
          struct Work { eGameModes mode; int tier; eFreeSparringDifficulty d; double worth; } best{FREESPARRING, 0, eFreeSparringDifficulty::EASY, 0};
          for (int tr = 0; tr <= tier; ++tr) {
            if (!Ladder::IsLadderCompleted(tr)) {
              const Ladder& l = LadderHandler::Instance().Of(tr);
              const double worth = Chance(double(own) / RankOf(*l.GetOpponentRobot()) - 0.05) * (l.GetFightRewards() * 1.3 + 100);  // boxes and experience
              if (worth > best.worth) best = {LADDER, tr, eFreeSparringDifficulty::EASY, worth};
            }
            for (const auto d : {eFreeSparringDifficulty::EASY, eFreeSparringDifficulty::MEDIUM, eFreeSparringDifficulty::HARD}) {
              CareerScreen::eSelDifficulty = d;
              const double worth = Chance(double(own) / RankOf(*FreeSparring(tr).GetOpponentRobot(tr, "hexley", d))) * FreeSparring(tr).GetFightRewards(d);
              if (worth > best.worth) best = {FREESPARRING, tr, d, worth};
            }
          }
          Play(best.mode, best.tier, best.d);
          ++sinceWin;
        }
        ++fights;
      }
    }
  }
  if (!t.IsAllTournamentFightComplete()) { fmt::print("not through: stands at {}.{}\n", t.CurrentProgressedTier() + 1, t.PlayerProgressionFightIndex() + 1); PrintTier(t.CurrentProgressedTier(), fights); }
  fmt::print("achievements brought {} coins, {} cash\ncards:", s_achieved, s_achievedCash);
  for (const auto& c : GachaInventoryData::Instance().GetGachaInventoryDataList()) fmt::print(" {}:{}:{}x{}", NameOf(c->cardType), c->item, c->subItem, c->qty);
  fmt::print("\nrobots:");
  for (const auto& r : PlayerRobotInfo::AllThatCanFight()) fmt::print(" {} {}", r->RobotName(), RankOf(*r));
  fmt::print("\nmodules {} {} {} {}, steel {}\n", Purse().GetElementalCurrency(eElement::FIRE), Purse().GetElementalCurrency(eElement::ICE), Purse().GetElementalCurrency(eElement::ELECTRIC), Purse().GetElementalCurrency(eElement::DARKMATTER), Purse().Steel());
}
}  // namespace

int main(int count, char** a) {
  std::string folder = "life";
  for (int i = 1; i + 1 < count; i += 2) {
    const std::string k = a[i], v = a[i + 1];
    if (k == "--hand") o.hand = v;
    if (k == "--days") o.days = std::stoi(v);
    if (k == "--sessions") o.sessions = std::stoi(v);
    if (k == "--seed") o.seed = std::stoull(v);
    if (k == "--cash") o.cash = v == "1";
    if (k == "--stock") o.stock = v == "1";
    if (k == "--log") o.log = v == "1";
    if (k == "--taps") o.tapsPerSecond = std::stod(v);
    if (k == "--data") folder = v;
    if (k == "--first") o.firstHours = std::stod(v);
    if (k == "--challenges") o.challenges = v == "1";
    if (k == "--achievements") o.achievements = v == "1";
    if (k == "--measure") o.measure = std::stoi(v);
    if (k == "--factor") o.factor = std::stod(v);
    if (k == "--each") o.each = std::stoi(v);
    if (k == "--after") o.after = std::stoi(v);
    if (k == "--need") o.need = std::stod(v);
    if (k == "--boosts") o.boosts = v == "1";
  }
  Random::SetSeed(o.seed);
  SetDataFolder(folder);
  std::filesystem::remove_all(DataFolder());
  std::filesystem::create_directories(DataFolder());
  s_start = *DateTime::Parse("5_1_2027 08:00:00", "d_M_yyyy HH:mm:ss");
  DeviceClock::Set(s_start);
  Setup();
  if (o.hand == "convert") return o.hand = "AIHard", Convert(), 0;
  if (o.each >= 0) return MeasureEach(o.measure, o.factor, o.each), 0;
  if (o.measure) return Measure(o.measure, o.factor), 0;
  Live();
}
