#include "game/robots/owned_parts.h"

#include "engine/core/log.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"

namespace {

constexpr std::pair<eTier, const char*> kKeys[] = {{eTier::UW1, PlayerPrefData::Key_Tier1_Owned_Parts_Data},
                                                   {eTier::UW2, PlayerPrefData::Key_Tier2_Owned_Parts_Data},
                                                   {eTier::HLX1, PlayerPrefData::Key_Tier3_Owned_Parts_Data},
                                                   {eTier::HLX2, PlayerPrefData::Key_Tier4_Owned_Parts_Data}};

bool IsCounted(eTier tier) {
  return std::any_of(std::begin(kKeys), std::end(kKeys), [tier](const auto& key) { return key.first == tier; });
}

}  // namespace

// ---- The save: a value for each tier, in which each record ends with "|||" ----

OwnedPartData OwnedPartData::Read(const std::string& record) {
  const TableLine line(record);
  OwnedPartData part;
  part.m_sRobotName = CRobotsInfo::Instance().GetRobotNameForAbbr(line.Text(0));
  if (part.m_sRobotName.empty()) part.m_abbreviation = line.Text(0);
  part.m_ePartType = line.SavedEnum<eBodyPartType>(1);
  part.m_eTier = line.SavedEnum<eTier>(2);
  part.m_iTotalCnt = line.Int(3);
  part.m_iUsedCnt = line.Int(4);
  part.m_iRemCnt = line.Int(5);
  return part;
}

std::string OwnedPartData::ToString() const {
  return fmt::format("Robot Name : {}, Body Part Type : {}, Tier : {}, Rem Count : {}, Total Count : {}", m_sRobotName,
                     NameOf(m_ePartType), NameOf(m_eTier), m_iRemCnt, m_iTotalCnt);
}

OwnedParts& OwnedParts::Instance() {
  static OwnedParts instance;
  return UpToDate(instance, &OwnedParts::Initialize);
}

bool OwnedParts::DataAvailableInPrefs() {
  return std::any_of(std::begin(kKeys), std::end(kKeys),
                     [](const auto& key) { return CustomPlayerPref::HasKey(key.second); });
}

void OwnedParts::Initialize() {
  m_parts.clear();
  m_unreadRecords.clear();
  for (const auto& [tier, key] : kKeys) {
    for (const std::string& record : EndedRecords(CustomPlayerPref::GetString(key))) {
      try {
        AddPartInOwnedList(OwnedPartData::Read(record));
      } catch (const std::exception& error) {
        LogError("The save's part \"{}\" is kept, but can't be counted: {}", record, error.what());
        m_unreadRecords.emplace_back(tier, record);
      }
    }
  }
  if (DataAvailableInPrefs()) SaveAllTiersDataToPrefs();
}

void OwnedParts::SaveTierDataToPrefs(eTier tier) const {
  std::string data;
  for (const OwnedPartData& part : m_parts) {
    if (part.m_eTier != tier) continue;
    const std::string abbreviation = part.m_abbreviation.empty()
                                         ? CRobotsInfo::Instance().GetRobotAbbreviation(part.m_sRobotName)
                                         : part.m_abbreviation;
    data += fmt::format("{},{},{},{},{},{}|||", abbreviation, static_cast<int>(part.m_ePartType),
                        static_cast<int>(tier), part.m_iTotalCnt, part.m_iUsedCnt, part.m_iRemCnt);
  }
  for (const auto& [itsTier, record] : m_unreadRecords) {
    if (itsTier == tier) data += record + "|||";
  }
  for (const auto& [itsTier, key] : kKeys) {
    if (itsTier == tier) CustomPlayerPref::SetString(key, data, true);
  }
}

void OwnedParts::SaveAllTiersDataToPrefs() const {
  for (const auto& [tier, key] : kKeys) SaveTierDataToPrefs(tier);
}

// ---- Changes ----

void OwnedParts::AddPartInOwnedList(const OwnedPartData& part) {
  if (IsCounted(part.m_eTier)) m_parts.push_back(part);
}

void OwnedParts::AddPartInOwnedList(std::string_view robotName, eBodyPartType partType, eTier tier, int count) {
  const std::string name = Globals::ToLower(robotName);
  if (!Find(name, partType, tier)) AddPartInOwnedList({{}, name, partType, tier});
  if (OwnedPartData* part = Find(name, partType, tier)) part->Add(count);
}

void OwnedParts::EquipPart(std::string_view robotName, eBodyPartType partType, eTier tier) {
  if (OwnedPartData* part = Find(robotName, partType, tier)) part->Use(1);
}
void OwnedParts::UnequipPart(std::string_view robotName, eBodyPartType partType, eTier tier) {
  if (OwnedPartData* part = Find(robotName, partType, tier)) part->Use(-1);
}

// ---- Questions ----

const OwnedPartData* OwnedParts::Find(std::string_view robotName, eBodyPartType partType, eTier tier) const {
  for (const OwnedPartData& part : m_parts) {
    if (part.m_sRobotName == robotName && part.m_ePartType == partType && part.m_eTier == tier) return &part;
  }
  return nullptr;
}
OwnedPartData* OwnedParts::Find(std::string_view robotName, eBodyPartType partType, eTier tier) {
  return const_cast<OwnedPartData*>(std::as_const(*this).Find(robotName, partType, tier));
}

bool OwnedParts::IsAllreadyOwned(std::string_view robotName, eBodyPartType partType, eTier tier) const {
  const OwnedPartData* part = Find(robotName, partType, tier);
  return part && part->m_iTotalCnt > 0;
}
bool OwnedParts::IsPartAvailable(std::string_view robotName, eBodyPartType partType, eTier tier) const {
  const OwnedPartData* part = Find(robotName, partType, tier);
  return part && part->m_iRemCnt > 0;
}

std::vector<OwnedPartData> OwnedParts::GetOwnedPartsList(eBodyPartType partType, eTier tier) const {
  std::vector<OwnedPartData> parts;
  std::copy_if(m_parts.begin(), m_parts.end(), std::back_inserter(parts),
               [&](const OwnedPartData& part) { return part.m_ePartType == partType && part.m_eTier == tier; });
  return parts;
}
bool OwnedParts::IsAllreadyOwnedForTier(eBodyPartType partType, eTier tier) const {
  return !GetOwnedPartsList(partType, tier).empty();
}
const OwnedPartData* OwnedParts::GetAllreadyOwnedPartForTier(eBodyPartType partType, eTier tier) const {
  for (const OwnedPartData& part : m_parts) {
    if (part.m_ePartType == partType && part.m_eTier == tier && part.m_iRemCnt >= 1) return &part;
  }
  return nullptr;
}
const OwnedPartData* OwnedParts::GetOwnedPart(std::string_view robotName, eBodyPartType partType, eTier tier) const {
  if (!IsCounted(tier)) tier = eTier::UW1;
  const std::string name = Globals::ToLower(robotName);
  for (const OwnedPartData& part : m_parts) {
    if (part.m_ePartType == partType && part.m_eTier == tier && Globals::ToLower(part.m_sRobotName) == name) {
      return &part;
    }
  }
  return nullptr;
}

std::string OwnedParts::ToString() const {
  std::string text;
  for (const auto& [tier, key] : kKeys) {
    text += fmt::format("{}Tier {} - >\n", text.empty() ? "" : "\n", static_cast<int>(tier) + 1);
    for (const OwnedPartData& part : m_parts) {
      if (part.m_eTier == tier) text += part.ToString() + "\n";
    }
  }
  return text;
}
