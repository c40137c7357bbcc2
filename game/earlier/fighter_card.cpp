#include "game/earlier/fighter_card.h"

#include "game/robots/robot_figures.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"

static const auto s_class = RegisterComponent<FighterCard>().Operation("SetModeSelectionBoisCardDecal",
                                                                       &FighterCard::SetModeSelectionBoisCardDecal);

static bool HasHighHead(const CustomRobotData& robot) {
  const std::string& head = robot.m_custom_robot_part_info[0];
  return head == "daraz" || head == "pellor";
}

void FighterCard::Describe(Members& m) {
  m("stockRobotScale", stockRobotScale)("builtRobotScale", builtRobotScale)("highHeadScale", highHeadScale);
}

void FighterCard::ShowPair(const Object& screen, std::optional<bool> isPlayerWinner) {
  auto& player = screen.Need<FighterCard>("m_PlayerRobotInfo");
  auto& opponent = screen.Need<FighterCard>("m_OpponentRobotInfo");
  if (Globals::playerRobot) player.ShowOwn(*Globals::playerRobot);
  if (Globals::opponentRobot) opponent.ShowOpponent(*Globals::opponentRobot);
  player.ShowResult(isPlayerWinner);
  opponent.ShowResult(isPlayerWinner ? std::optional(!*isPlayerWinner) : std::nullopt);
}

void FighterCard::ShowOwn(const RobotInfo& robot) {
  float scale = stockRobotScale;
  if (const auto& built = robot.CustomRobotData) scale = HasHighHead(*built) ? highHeadScale : builtRobotScale;
  Show(RobotFigures::Of(robot), scale);
}

void FighterCard::ShowOpponent(const RobotInfo& robot) { Show(RobotFigures::OfOpponent(robot), stockRobotScale); }

void FighterCard::Show(std::shared_ptr<Picture> picture, float scale) {
  robot_img->SetPicture(std::move(picture));
  robot_img->object->SetLocalScale({scale, scale, 1});
}

void FighterCard::ShowResult(std::optional<bool> isWinner) {
  win_ovelay->SetActive(isWinner == true);
  loose_ovelay->SetActive(isWinner == false);
}

void FighterCard::SetModeSelectionBoisCardDecal(float scale) {
  robot_img->SetPicture(RobotFigures::Of(object->Name()));
  object->SetLocalScale({scale, scale, 1});
}
