#include "game/garage/parts/workbench.h"

#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/garage/parts/part_events.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"

namespace {

const std::shared_ptr<CustomRobotData>& Robot() { return MainController::m_objCustomRobotData; }
const std::shared_ptr<CustomRobotData>& Trials() { return MainController::m_objTempCustomRobotData; }

PartKey PlaceIn(const std::shared_ptr<CustomRobotData>& robot, eBodyPartType part) {
  return robot ? PartKey::In(*robot, part) : PartKey{.part = part};
}

}  // namespace

// ---- The robot and what is tried on it ----

PartKey Workbench::Worn(eBodyPartType part) { return PlaceIn(Robot(), part); }
PartKey Workbench::OnTrial(eBodyPartType part) { return PlaceIn(Trials(), part); }

void Workbench::TryOn(const PartKey& part) {
  if (!Trials()) return;
  if (part.copy >= 0 && part == Worn(part.part)) {
    EndTrial(part.part);
  } else {
    part.PutInto(*Trials());
  }
}

void Workbench::EndTrial(eBodyPartType part) {
  if (Trials()) PartKey{.part = part, .league = eLeague::NONE}.PutInto(*Trials());
}

bool Workbench::IsAnyOnTrial() { return Trials() && Trials()->GetTotalPartCount() > 0; }

std::shared_ptr<CustomRobotData> Workbench::RobotOnTrial() {
  if (!Robot()) return nullptr;
  const auto shown = std::make_shared<CustomRobotData>(*Robot());
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const PartKey trial = OnTrial(static_cast<eBodyPartType>(i));
    if (!trial.robot.empty()) trial.PutInto(*shown);
  }
  return shown;
}

APS Workbench::ProjectedStrength() {
  APS total;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto place = static_cast<eBodyPartType>(i);
    const PartKey trial = OnTrial(place);
    const PartKey part = trial.robot.empty() ? Worn(place) : trial;
    if (const COwnedPartUpgrade* owned = part.Owned()) {
      total = total + owned->m_objCurrAPS;
    } else if (const CPart* offered = trial.InCatalogue()) {
      total = total + offered->GetPartStageAPS(eUpgradeStage::Base);
    }
  }
  return total;
}

bool Workbench::IsOfOtherElement(eElement element) {
  const eElement own = Robot() ? Robot()->IsAnyPartElement() : eElement::NONE;
  return own != eElement::NONE && own != element;
}

// ---- Lists ----

std::vector<PartKey> Workbench::PartsForSale(eBodyPartType part, eLeague league, eElement element) {
  std::vector<PartKey> parts;
  for (const CPart* offered : CRobotsInfo::Instance().GetPartsInfoList(part, league)) {
    parts.push_back({offered->m_sRobotName, part, league, element});
  }
  return parts;
}

std::vector<PartKey> Workbench::OwnedParts(eBodyPartType part, eLeague league, eElement element) {
  std::vector<PartKey> parts;
  for (const std::shared_ptr<COwnedPart>& owned : COwnedPartsInfo::Instance().GetPartsInfoList(part)) {
    for (int i = 0; i < owned->m_iCount; ++i) {
      const COwnedPartUpgrade& copy = owned->m_lOwnedPartUpgradesInfo[static_cast<size_t>(i)];
      if (copy.m_eCurrLeague == league && copy.m_eElement == element) {
        parts.push_back({owned->m_sRobotName, part, league, element, i});
      }
    }
  }
  return parts;
}

bool Workbench::IsElementalLeagueOpen() {
  const Tournament& career = Tournament::Instance();
  return std::pair(career.CurrentProgressedTier(), career.PlayerProgressionFightIndex()) >=
         std::pair(Globals::UNLOCK_ELEMENTAL_PART_TIER, Globals::UNLOCK_ELEMENTAL_PART_FIGHT);
}

// ---- Buying and putting on ----

std::optional<PartKey> Workbench::Buy(const PartKey& part, bool withCash) {
  const CPart* offered = part.InCatalogue();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = !offered ? 0 : withCash ? offered->m_objCost.Cash() : offered->m_objCost.Coins();
  if (!Robot() || price < 1 || (withCash ? purse.Cash() : purse.Coins()) < price) return {};

  const Preferences::Hold together(Preferences::Shared());
  PartKey bought = part;
  bought.copy = COwnedPartsInfo::Instance().AddPartInOwnedList(part.robot, part.part, part.league, part.element);
  PutOn(bought);
  withCash ? purse.SubtractCash(price) : purse.SubtractCoins(price);
  return bought;
}

bool Workbench::PutOn(const PartKey& copy) {
  const COwnedPartUpgrade* owned = copy.Owned();
  if (!Robot() || !owned || owned->m_iSlotsUsed != -1) return false;
  const Preferences::Hold together(Preferences::Shared());
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  const PartKey old = Worn(copy.part);
  if (old.Owned()) parts.UnEquipPart(old.robot, old.part, old.copy);
  copy.PutInto(*Robot());
  parts.EquipPart(copy.robot, copy.part, copy.copy, Robot()->m_custom_robot_slot);
  EndTrial(copy.part);
  Save();
  if (!old.robot.empty() && MainController::bIsEditRobot) ShowNewAchievements(eAchievementCause::WELL_BUILT);
  return true;
}

void Workbench::Save() {
  if (!Robot()) return;
  const Preferences::Hold together(Preferences::Shared());
  COwnedPartsInfo::Instance().SaveDataToPrefs();
  OwnedAnims::Instance().SaveAnimDataToPrefs();
  if (!CustomRobotHandler::Instance().IsBYORRobotExistInSlot(Robot()->m_custom_robot_slot)) PartEvents::SendNewRobot();
  CustomRobotHandler::Instance().SaveCustomRobot(Robot());
  // It may be the player's own already. The garage goes on with his record, which must have the part, too.
  const std::string name = Robot()->CustomRobotName();
  if (UserData::Instance().PlayerRobotName() == name) UserData::Instance().SetPlayerRobotName(name);
}
