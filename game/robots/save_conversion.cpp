/*
 * Compares the version noted in the save with the running one and rewrites the robots, parts and
 * built robots of a save older than 1.0.99 in the newer records. One `OldSave` carries this
 * through three steps: reading gathers the old records in its members, converting writes new ones
 * from them, and deleting uses the same members to find the old keys. Upgrade levels are not
 * gathered but read while converting, so the deletion must come last. A separate repair moves
 * nameless parts to vantorprime and links them to the slots that lack them.
 */
#include "game/robots/save_conversion.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/robots/temp_robot_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/table_lines.h"

using namespace CustomPlayerPref;
using namespace PlayerPrefData;

namespace {

// A save of exactly this version is not converted; only lower ones are.
constexpr const char* kConvertedSince = "1.0.99";
// This bound includes itself: a save last written by 1.0.261 still gets the flag.
constexpr const char* kModulesGivenUpTo = "1.0.261";
constexpr int kSlots = 12;
// These are pieces of saved keys, so the spelling must stay as it is, "Coolent" included, or the
// old levels would not be found.
constexpr const char* kInnerParts[] = {"MainFrame", "PowerCore", "MotherBoard", "Hydraulics", "Coolent"};
constexpr const char* kPartKeys[] = {Key_Tier1_Owned_Parts_Data, Key_Tier2_Owned_Parts_Data, Key_Tier3_Owned_Parts_Data,
                                     Key_Tier4_Owned_Parts_Data};

/// Upgrades were bought for each inner part; a robot's stage is their mean.
int StageOf(const std::string& robot) {
  // The sum is a double so that the mean keeps its fraction for the rounding: levels 1, 1, 1, 0, 0
  // give 0.6 and so stage 1, while 1, 1, 0, 0, 0 give 0.4 and stage 0.
  double levels = 0;
  for (const char* part : kInnerParts) levels += GetInt(robot + "_Purchased" + part);
  return std::clamp(static_cast<int>(std::lround(levels / std::size(kInnerParts))), 0, kLastStage);
}

void DeleteOldUpgrades(const std::string& robot) {
  for (const std::string part : kInnerParts) {
    DeleteKey(robot + "_Purchased" + part);
    DeleteKey(robot + "_Equipped" + part);
    DeleteKey(robot + "_" + part + "DeliveryTime");
    DeleteKey(robot + "_" + part + "IgnoreDeliveryTime");
  }
}

/// What can't be converted must not keep the rest from it. Answers whether it worked.
bool Try(const std::string& what, const std::function<void()>& convert) {
  // What `convert` did before it threw is not undone, so callers put the steps that can fail ahead
  // of those that store something, or accept a half-done piece.
  try {
    convert();
    return true;
  } catch (const std::exception& error) {
    LogError("{} of an old save can't be converted: {}", what, error.what());
    return false;
  }
}

/// A save of a version before 1.0.99, which kept robots, parts and built robots in other ways.
class OldSave {
 public:
  void ReadOldUserPrefs();
  void ConvertToNewPrefs();
  void DeleteOldKeysAndReleaseObjects();

 private:
  /// A built robot.
  struct Slot {
    int number;
    // Counted from 0, whereas the number inside `oldName` counts from 1.
    int league;
    std::string key;
    std::string oldName;  ///< under which its upgrades were saved
  };
  void ResetTutorial();
  void ConvertParts();
  static void ConvertSlot(const Slot& slot);
  static std::string UnsavedPart(int slot, size_t part);

  std::vector<std::string> m_robots;
  std::vector<OwnedPartData> m_parts;
  std::map<std::string, std::string> m_unknownParts;  ///< records that stay under their keys
  std::vector<Slot> m_slots;
};

/// Old saves don't tell the league of a robot.
eLeague GetRobotTier(const std::string& robotName) {
  static const std::map<std::string, eLeague> kLeagues = {
      {"kordath", eLeague::PLATINUM}, {"vantorprime", eLeague::PLATINUM}, {"pellor", eLeague::GOLD},
      {"brackmoor", eLeague::GOLD},   {"tundrel", eLeague::SILVER},       {"ravelin", eLeague::SILVER},
      {"hestor", eLeague::SILVER}};
  const std::string name = Globals::ToLower(robotName);
  // After 1.0.20 vantor is treated like a robot that the table does not name, and falls through to
  // bronze.
  if (name == "vantor" && Utility::CompareVersions(Utility::GetPlayerPrefWhatsNewVersion(), "1.0.20") <= 0) {
    return eLeague::PLATINUM;
  }
  const auto league = kLeagues.find(name);
  return league == kLeagues.end() ? eLeague::BRONZE : league->second;
}

void GiveCash() {
  static constexpr int kCash[] = {5, 7, 10, 12};  // by tier
  const int tier = GetInt(Key_TournamentTier);
  QV::Debug::Debug::Log("old user tier>>{0}", tier);
  // Tier 2 adds 10, for example; a tier outside 0 to 3 adds nothing and must not index the table.
  if (tier >= 0 && tier < std::ssize(kCash))
    SetInt(Key_USER_CASH, AddLimited(GetInt(Key_USER_CASH), kCash[tier]), true);
}

void OldSave::ReadOldUserPrefs() {
  m_robots = LoadOwnedRobotList();
  for (const char* key : kPartKeys) {
    for (const std::string& record : EndedRecords(GetString(key))) {
      const bool isKnown = Try("The part \"" + record + "\"", [&] {
        const OwnedPartData part = OwnedPartData::Read(record);
        // Throwing here sends a record without a robot the same way as an unreadable one, before
        // it can enter `m_parts`.
        if (part.m_sRobotName.empty()) throw std::runtime_error("there is no such robot");
        m_parts.push_back(part);
      });
      // The separator goes back behind each record, so that several can stand under one key again.
      if (!isKnown) m_unknownParts[key] += record + "|||";
    }
  }
  for (int number = 0; number < kSlots; ++number) {
    const std::string key = "CUSTOM_ROBOT_" + std::to_string(number);
    if (!HasKey(key)) continue;
    Try(key, [&] {
      // The league is field 1 of the record's first section. A league of 2 in slot 5 gives the old
      // name "custom_robot_3_5". If this throws, the slot is left out and its key stays untouched.
      const int league = TableLine(Globals::Split(GetString(key), "|||").front()).Int(1);
      m_slots.push_back({number, league, key, fmt::format("custom_robot_{}_{}", league + 1, number)});
    });
  }
  // The reset deletes the cash key, so the gift has to come after it; the other way round, a
  // player who starts the tutorial again would lose it.
  ResetTutorial();
  GiveCash();
}

/// Players who had not finished the first tutorial start it again.
void OldSave::ResetTutorial() {
  const int state = GetInt(Key_New_Tutorial_State);
  // Both ends of the range are reset as well. A save without the key is left alone, as it says
  // nothing about the tutorial.
  if (!HasKey(Key_New_Tutorial_State) || state < static_cast<int>(eTutorialStates::TITLE_GAME_INTRODUCTION) ||
      state > static_cast<int>(eTutorialStates::PARTSEL_APPLY_ONE_OF_TORSO)) {
    return;
  }
  for (const char* key :
       {Key_New_Tutorial_State, "CUSTOM_ROBOT_0", Key_USER_COIN, Key_USER_CASH, Key_Is_Build_FTUE_Cash_Given}) {
    DeleteKey(key);
  }
  // Emptying the lists keeps these parts and built robots out of the conversion. The readable
  // parts are then gone for good, because their old records are removed later. Owned robots in
  // `m_robots` are kept.
  m_parts.clear();
  m_slots.clear();
}

void OldSave::ConvertToNewPrefs() {
  // Robots that the catalogue does not have stay in the new record too.
  std::string robots = GetString(COwnedRobotsInfo::Key_OwnedRobotsData);
  for (const std::string& robot : m_robots) {
    // A record is name, stage, 0 and league, with "|||" between records. The name is written in
    // lower case, but `StageOf` needs it as the old save spelled it, since the upgrade keys are
    // built from that.
    robots += fmt::format("{}{},{},0,{}", robots.empty() ? "" : "|||", Globals::ToLower(robot), StageOf(robot),
                          static_cast<int>(GetRobotTier(robot)));
  }
  SetString(COwnedRobotsInfo::Key_OwnedRobotsData, robots, true);
  COwnedRobotsInfo::ReInit();

  COwnedPartsInfo& owned = COwnedPartsInfo::Instance();
  for (const OwnedPartData& part : m_parts) {
    Try(part.ToString(), [&] {
      // The old record holds a count, the new list single copies: a count of 3 becomes three
      // additions, each without an element.
      for (int copy = 0; copy < part.m_iTotalCnt; ++copy) {
        owned.AddPartInOwnedList(part.m_sRobotName, part.m_ePartType,
                                 static_cast<eLeague>(static_cast<int>(part.m_eTier)), eElement::NONE);
      }
    });
  }
  // Slots come after the parts, because `ConvertSlot` looks up copies among those just added, and
  // before the saving, because it also equips and upgrades them.
  for (const Slot& slot : m_slots) Try(slot.key, [&] { ConvertSlot(slot); });
  owned.SaveDataToPrefs();
}

/// Built robots only knew whose parts they wear. Now they also know which copies, and those know their stage.
void OldSave::ConvertSlot(const Slot& slot) {
  COwnedPartsInfo& owned = COwnedPartsInfo::Instance();
  const std::string data = GetString(slot.key);
  // `at` throws when the record has fewer than three sections. The caller's `Try` logs that, and
  // the slot keeps its old record.
  const TableLine robots(Globals::Split(data, "|||").at(2));
  std::array<int, static_cast<size_t>(eBodyPartType::MAX)> copies;
  for (size_t i = 0; i < copies.size(); ++i) {
    const auto part = static_cast<eBodyPartType>(i);
    std::string robot = CRobotsInfo::Instance().GetRobotNameForAbbr(robots.Text(i));
    if (robot.empty()) robot = UnsavedPart(slot.number, i);
    copies[i] = owned.GetPartIndex(robot, part, static_cast<eLeague>(slot.league), eElement::NONE);
    // The -1 stays in `copies` and marks the place as having no copy. It is logged only if a robot
    // was named, as an empty place is normal.
    if (copies[i] == -1) {
      if (!robot.empty()) QV::Debug::Debug::Log("Part not found XXXXXXXXXXXXXXXXXXXXXXXXXX");
      continue;
    }
    owned.EquipPart(robot, part, copies[i], slot.number);
    // The old upgrades belonged to the whole robot, so each of its parts gets the same stage.
    owned.UpgradePartToStage(robot, part, copies[i], StageOf(slot.oldName));
  }
  // The copies are appended as one more section behind the unchanged record, by body part, such as
  // "|||4,-1,0" for the first three places.
  SetString(slot.key, fmt::format("{}|||{}", data, fmt::join(copies, ",")), true);
}

/// The choice for a part of the selected robot that the player had not saved yet.
std::string OldSave::UnsavedPart(int slot, size_t part) {
  const std::string selected = GetString(Key_SelectedRobotName);
  const std::vector<std::string> name = Globals::Split(selected, '_');
  // The selected name must have the slot as its fourth piece: "custom_robot_3_5" splits into
  // "custom", "robot", "3" and "5", and so matches slot 5 only. Otherwise the choices belong to
  // another robot.
  if (selected.find("custom_robot") == selected.npos || name.size() < 4 || name[3] != std::to_string(slot)) return {};
  const std::vector<std::string> choices = Globals::Split(GetString(TempRobotData::Key_Temp_Parts_Data), ',');
  return part < choices.size() ? choices[part] : "";
}

void OldSave::DeleteOldKeysAndReleaseObjects() {
  DeleteKey(Key_OwnedRobotsListCount);
  for (size_t i = 0; i < m_robots.size(); ++i) {
    // The old list numbered its keys from 1.
    DeleteKey(Key_OwnedRobot + std::to_string(i + 1));
    DeleteOldUpgrades(m_robots[i]);
  }
  for (const char* key : kPartKeys) {
    // A key without kept records gets an empty entry here and is deleted; otherwise only the
    // records that could not be read are written back.
    if (m_unknownParts[key].empty()) {
      DeleteKey(key);
    } else {
      SetString(key, m_unknownParts[key], true);
    }
  }
  for (const Slot& slot : m_slots) DeleteOldUpgrades(slot.oldName);
}

// Relies on the comparison not answering 0 for a text that is no version, even against itself.
bool IsVersion(const std::string& text) { return Utility::CompareVersions(text, text) == 0; }

}  // namespace

void UpdateSaveToThisVersion() {
  const std::string version = Utility::GetAPKVersion(), last = GetString(key_WhatsNewVersion);
  if (!IsVersion(version) || Utility::CompareVersions(last, version) == 0) return;
  // Has to stand before the first write and last to the end, so that the new version is stored
  // along with the conversion. If the game died between the two, the next start would give the
  // cash again.
  const Preferences::Hold together(Preferences::Shared());
  if (IsVersion(last)) {
    // The first comparison keeps a save from a newer game out. With 1.0.300 running, a save of
    // 1.0.50 is converted, while one of 1.0.150 only goes on to the reward below.
    if (Utility::CompareVersions(last, version) < 0 && Utility::CompareVersions(last, kConvertedSince) < 0) {
      // `ConvertSlot` looks up robots by abbreviation, so the catalogue must be there first.
      CRobotsInfo::Instance().LoadNow();
      OldSave save;
      save.ReadOldUserPrefs();
      save.ConvertToNewPrefs();
      save.DeleteOldKeysAndReleaseObjects();
    }
    SetString(key_PreviousVersion, last, false);
    // A 2 must survive, or the reward would be offered anew.
    if (Utility::CompareVersions(last, kModulesGivenUpTo) <= 0 && Globals::RewardOldUserModules != 2 &&
        !Globals::BYORTutorialModeActive) {
      Globals::RewardOldUserModules = 1;
    }
  }
  SetString(key_WhatsNewVersion, version, false);
  SetString(key_GameCloudVersion, version, true);
}

void CheckAndUpdateVantorprimeKeys() {
  const std::string kRobot = "vantorprime";
  const Preferences::Hold together(Preferences::Shared());
  COwnedPartsInfo& owned = COwnedPartsInfo::Instance();
  // Collected first, because the loop below erases from and adds to the dictionary being walked
  // here. The shared pointers also keep each part alive after its entry is erased.
  std::vector<std::shared_ptr<COwnedPart>> nameless;
  for (const auto& [id, part] : owned.m_dictOwnedParts) {
    if (part->m_sRobotName.empty()) nameless.push_back(part);
  }
  for (const std::shared_ptr<COwnedPart>& part : nameless) {
    owned.m_dictOwnedParts.Erase(part->m_sPartId);
    for (const COwnedPartUpgrade& copy : part->m_lOwnedPartUpgradesInfo) {
      // League and stage are carried over copy by copy; the index is a new one, since vantorprime
      // may already own copies of this part.
      const int index = owned.AddPartInOwnedList(kRobot, part->m_ePartType, copy.m_eCurrLeague, eElement::NONE);
      owned.UpgradePartToStage(kRobot, part->m_ePartType, index, copy.m_iUpgradeStage);
    }
  }
  for (int slot = 0; slot < kSlots; ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    for (size_t i = 0; robot && i < CustomRobotData::kParts; ++i) {
      const auto type = static_cast<eBodyPartType>(i);
      int& copy = robot->m_custom_robot_part_index[i];
      // Only places that name vantorprime but have no copy are filled. The reference makes the
      // assignment below change the robot's record directly.
      if (robot->m_custom_robot_part_info[i] != kRobot || copy != -1) continue;
      copy = owned.GetPartIndex(kRobot, type, eLeague::PLATINUM, eElement::NONE);
      if (copy != -1) owned.EquipPart(kRobot, type, copy, slot);
    }
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
  }
  owned.SaveDataToPrefs();
}
