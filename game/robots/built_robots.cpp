#include "game/robots/built_robots.h"

#include "game/plugins/pricing/pricing_plugin.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robot_anims.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/save/save_keys.h"

namespace {

constexpr const char* kCommonMoves = "ruvuzod";

/// He builds in all that there are, whether he has bought any or not.
int CountSlots(const std::function<bool(int slot)>& test) {
  int count = 0;
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) count += test(slot);
  return count;
}

}  // namespace

// ---- The player's slots ----

int Globals::MAX_BYOR_SLOTS() {
  const auto item =
      PricingPlugin::Instance()->GetItem(gIsLDBuild ? "MAX_BYOR_MAINFRAMES_LD" : "MAX_BYOR_MAINFRAMES_HD");
  const int slots = item ? ConvertToInt(item->discountAmount) : 0;
  return slots < 1 ? 10 : slots;
}

int Globals::TOTAL_BYOR_SLOTS() {
  const bool isSaved = CustomPlayerPref::HasKey(PlayerPrefData::Key_Total_BYOR_Slots);
  return isSaved ? CustomPlayerPref::GetInt(PlayerPrefData::Key_Total_BYOR_Slots) : FREE_BYOR_SLOTS;
}
void Globals::SetTOTAL_BYOR_SLOTS(int slots) {
  CustomPlayerPref::SetInt(PlayerPrefData::Key_Total_BYOR_Slots, std::min(slots, MAX_BYOR_SLOTS()), true);
}

GameCurrency Globals::BYORSlotPrice() {
  const int slots = TOTAL_BYOR_SLOTS();
  const auto item = PricingPlugin::Instance()->GetItem(fmt::format("BYOR_SLOT_{}_PRICE", slots));
  if (!item) return {5000 * slots, 2 * slots, 0};
  return {item->GetPrice_Int(CurrencyPricingTool::Coins), item->GetPrice_Int(CurrencyPricingTool::Cash), 0};
}

SavedValue<bool> Globals::IsFBSyncBYOR(PlayerPrefData::Key_Is_FBSync_BYOR);

bool Globals::AllBYORSlotsUsed() { return CustomRobotHandler::Instance().GiveBYOREmptySlot() == -1; }

int Globals::NoOfCustomRobotsOwned(eTier tier) {
  return CountSlots([&](int slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    return robot && robot->m_custom_robot_tier == tier;
  });
}
int Globals::GetNoOfCustomRobotsOwnedCountForStats() {
  return CountSlots([](int slot) { return CustomRobotHandler::Instance().IsBYORRobotExistInSlot(slot); });
}

void Globals::CreateNewByorRobot(int slotID, const std::array<std::string, 6>& custom_robot_part_info,
                                 const std::array<eLeague, 6>& custom_robot_part_league,
                                 const std::array<eElement, 6>& custom_robot_part_element,
                                 const std::array<int, 6>& custom_robot_part_index, const std::string& displayName) {
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_display_name = displayName;
  robot->m_custom_robot_slot = slotID;
  robot->m_custom_robot_part_info = custom_robot_part_info;
  robot->m_custom_robot_part_league = custom_robot_part_league;
  robot->m_custom_robot_part_element = custom_robot_part_element;
  robot->m_custom_robot_part_index = custom_robot_part_index;
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    COwnedPartsInfo::Instance().EquipPart(custom_robot_part_info[part], static_cast<eBodyPartType>(part),
                                          custom_robot_part_index[part], slotID);
  }

  using Slot = eCustomRobotAnimTypes;
  auto& moves = robot->m_custom_robot_anim_info;
  for (size_t move = 0; move < moves.size(); ++move) {
    const auto slot = static_cast<Slot>(move);
    if (slot == Slot::SPECIAL_MOVE_2 || slot == Slot::SPECIAL_MOVE_3) {
      moves[move] = moves[static_cast<size_t>(Slot::SPECIAL_MOVE_1)];
    } else if (slot != Slot::HEAVY_MOVE_1) {
      moves[move] = RobotAnims::Instance().GetRandomAnim(slot);
      if (!moves[move].empty()) {
        OwnedAnims::Instance().AddAnimInOwnedList(slot, moves[move], 1);
        OwnedAnims::Instance().EquipAnim(slot, moves[move]);
      }
    }
    if (moves[move].empty()) moves[move] = kCommonMoves;
  }

  COwnedPartsInfo::Instance().SaveDataToPrefs();
  OwnedAnims::Instance().SaveAnimDataToPrefs();
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
}
