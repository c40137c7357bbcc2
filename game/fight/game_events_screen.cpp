// Messages and banners. The duel's part is in game_events_screen_duel.cpp.
#include "game/fight/game_events_screen.h"

#include "engine/content/content_check.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/fight/fight_screens.h"
#include "game/fight/mini_games/rip_off_bubbles.h"
#include "game/fight/mini_games/special_move_qte_handler.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

const auto s_class = RegisterComponent<GameEventsScreen>();

// How far messages slide, in units of the sprite kit. They come from behind the edge of the screen.
constexpr float kWay = 11;
constexpr float kWayOfCombo = 10;
constexpr float kLongWay = 14;
constexpr float kGone = 0.2f;  // for how long they rest
constexpr float kLongRest = 4;

constexpr double kEndAfterRipOff = 3;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"super_txt", "ultra_txt", "sp_damage_percent_text", "sp_defence_percent_text"}) {
    check.Wants("text", text);
  }
});

/// "Ultra Landslide". A built robot has its special moves from others.
std::string TitleOf(CharacterState move, const RobotInfo& robot) {
  const bool isThird = move == CharacterState::SpecialMove3, isSecond = move == CharacterState::SpecialMove2;
  const auto kind = isThird    ? eCustomRobotAnimTypes::SPECIAL_MOVE_3
                    : isSecond ? eCustomRobotAnimTypes::SPECIAL_MOVE_2
                               : eCustomRobotAnimTypes::SPECIAL_MOVE_1;
  const std::string level = isThird    ? BaseScreen::GetValueText("ultra_txt")
                            : isSecond ? BaseScreen::GetValueText("super_txt")
                                       : "";
  return level + " " + BaseScreen::GetValueText(Globals::OwnerOfMove(robot, kind) + "_special_name_text");
}

}  // namespace

// ---- Set-up ----

void GameEventsScreen::Start() {
  BaseScreen::Start();
  for (auto& row : m_rows) row = std::make_shared<TranslateAndFade::Lane>();
  m_objInGameControllerHandle = object->GetInParents<FightScreens>();
  m_objSpecialMoveQTEhandle = object->GetBelow<SpecialMoveQTEHandler>(true);
  m_bubbles = object->Get<RipOffBubbles>();
  if (Globals::gIsLDBuild) HideInGameMessagesBG();
}

/// The words alone, for weak devices.
void GameEventsScreen::HideInGameMessagesBG() {
  for (Panel* panel : object->GetAllBelow<Panel>(true)) {
    const std::string& name = panel->object->Name();
    const bool isPrompt = name == "ripoff_qte_text_bg" || name == "special_move_text_bg";
    if (isPrompt || panel->object->Get<TranslateAndFade>()) panel->SetEnabled(false);
  }
}

// ---- Messages ----

/// A text replaces that of the message's first label. A message that the layout lacks must not stop the fight.
void GameEventsScreen::Say(const char* message, Row row, float way, float rest, const std::string& text) {
  Object* shown = object->FindDescendant(message);
  auto* motion = shown ? shown->Get<TranslateAndFade>() : nullptr;
  if (!motion) return LogError("The layout of {} lacks the message {}", object->Name(), message);
  for (const auto& earlier : *m_rows.at(row)) {
    if (earlier) earlier->SetFadeFactor(kGone);
  }
  shown->SetActive(true);
  if (Label* label = shown->GetBelow<Label>(); label && !text.empty()) label->SetText(text);
  motion->SetTranslateEffect({way, 0, 0}, rest);
  motion->holder = m_rows.at(row);
  m_rows.at(row)->emplace_back(motion);
}

void GameEventsScreen::ShowPlayerComboInfo(int iComboCount) {
  Say("player_combo_hit", PlayerMiddle, kWayOfCombo, kRest, std::to_string(iComboCount));
}
void GameEventsScreen::ShowOpponentComboInfo(int iComboCount) {
  Say("opponent_combo_hit", OpponentMiddle, -kLongWay, kRest, std::to_string(iComboCount));
}

void GameEventsScreen::ShowPlayerFirstAttack() { Say("first_attack_by_player", PlayerMiddle, kWay); }
void GameEventsScreen::ShowOpponentFirstAttack() { Say("first_attack_by_opponent", OpponentMiddle, -kWay); }
void GameEventsScreen::ShowPlayerCriticalHit() { Say("critical_hit_by_player", PlayerTop, kWay); }
void GameEventsScreen::ShowOpponentCriticalHit() { Say("critical_hit_by_opponent", OpponentTop, -kWay); }
void GameEventsScreen::ShowPlayerCounterHit() { Say("player_counter_hit", PlayerBottom, kWay); }
void GameEventsScreen::ShowOpponentCounterHit() { Say("opponent_counter_hit", OpponentBottom, -kWay); }
void GameEventsScreen::ShowPlayerSpecialCounterHit() { Say("player_special_counter_hit", PlayerBottom, kWay); }
void GameEventsScreen::ShowOpponentSpecialCounterHit() { Say("opponent_special_counter_hit", OpponentBottom, -kWay); }
void GameEventsScreen::ShowPlayerSpecialMissed() { Say("player_special_missed", PlayerBottom, kWay); }
void GameEventsScreen::ShowOpponentSpecialMissed() { Say("opponent_special_missed", OpponentBottom, -kWay); }
void GameEventsScreen::ShowPlayerSpecialBlocked() { Say("player_special_blocked", PlayerBottom, kWay); }
void GameEventsScreen::ShowOpponentSpecialBlocked() { Say("opponent_special_blocked", OpponentBottom, -kWay); }
void GameEventsScreen::ShowPlayerSpecialFinish() { Say("player_special_finish", PlayerTop, kWay); }
void GameEventsScreen::ShowOpponentSpecialFinish() { Say("opponent_special_finish", OpponentTop, -kWay); }
void GameEventsScreen::ShowPlayerKO() { Say("player_knockout", PlayerMiddle, kWay); }
void GameEventsScreen::ShowOpponentKO() { Say("opponent_knockout", OpponentMiddle, -kWay); }

void GameEventsScreen::ShowPlayerSpecialName(CharacterState value) {
  Say("player_special_name", PlayerMiddle, kLongWay, kLongRest, TitleOf(value, *Globals::playerRobot));
}
void GameEventsScreen::ShowOpponentSpecialName(CharacterState value) {
  Say("opponent_special_name", OpponentMiddle, -kLongWay, kLongRest, TitleOf(value, *Globals::opponentRobot));
}

void GameEventsScreen::ShowPlayerSpecialDamage(float damage) {
  SayBonus("player_special_damage", kWay, damage, "sp_damage_percent_text");
}
void GameEventsScreen::ShowPlayerSpecialDefence(float defence) {
  SayBonus("player_special_defence", -kWay, defence, "sp_defence_percent_text");
}

/// "+130% of normal damage"
void GameEventsScreen::SayBonus(const char* message, float way, float factor, const char* text) {
  const int percent = static_cast<int>(factor * 100) + 100;
  Say(message, PlayerMiddle, way, kLongRest, (percent >= 1 ? "+" : "") + std::to_string(percent) + GetValueText(text));
}

// ---- Banners ----

void GameEventsScreen::ShowBanner(const char* name) {
  object->Need("ripoff").SetActive(false);
  object->Need(name).SetActive(true);
}

/// Where it doesn't cover the winner's victory: the table tells who needs another place than the layout's.
void GameEventsScreen::ShowEndBanner(const char* name, ePlayerType winner) {
  const auto& robot = winner == ePlayerType::USER_ROBOT ? Globals::playerRobot : Globals::opponentRobot;
  const std::string owner = Globals::ToLower(Globals::OwnerOfMove(*robot, eCustomRobotAnimTypes::WIN));
  Object& banner = object->Need(name);
  const std::string table = "byor/you_win_lose_pos.txt";
  ReadTable(table, [&](const TableLine& line) {
    if (!Globals::ToLower(line.Text(0)).starts_with(owner)) return;
    banner.SetLocalPosition(banner.LocalPosition() + glm::vec3(line.Float(1), line.Float(2), 0));
  });
  ShowBanner(name);
}

void GameEventsScreen::ShowYouWin() { ShowEndBanner("you_win", ePlayerType::USER_ROBOT); }
/// Not while another team of the player's can take over.
void GameEventsScreen::ShowYouLose() {
  ShowEndBanner("you_lose", ePlayerType::OPPONENT_ROBOT);
  if (Globals::isTagMode && !UpperGame::IsTagRosterUsedUp()) object->Need("you_lose").SetActive(false);
}
void GameEventsScreen::ShowTimeUp() { ShowBanner("time_up"); }

void GameEventsScreen::ShowRipOff(int type) {
  In<&GameEventsScreen::ShowRipOffBanner>(0);
  ShowKO(type);
}

void GameEventsScreen::ShowKO(int type) {
  if (type == 0) {
    In<&GameEventsScreen::ShowYouWin>(kEndAfterRipOff);
  } else {
    In<&GameEventsScreen::ShowYouLose>(kEndAfterRipOff);
  }
}

// ---- The finisher ----

void GameEventsScreen::StartRipOffBubblePopQTEvents() {
  if (m_bubbles) m_bubbles->Begin();
}
bool GameEventsScreen::RipOffBubbleQTEInfoON() const { return m_bubbles && m_bubbles->IsComingNear(); }
bool GameEventsScreen::RipOffBubblePopQTEventsON() const { return m_bubbles && m_bubbles->AreShown(); }
