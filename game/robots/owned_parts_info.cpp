#include "game/robots/owned_parts_info.h"

#include "game/robots/owned_records.h"
#include "game/robots/robots_info.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_enum.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/utils/loose_value.h"

namespace {

const CPart& InCatalogue(std::string_view robotName, eBodyPartType partType, eLeague league) {
  if (const CPart* part = CRobotsInfo::Instance().GetPartInfo(robotName, partType, league)) return *part;
  throw std::out_of_range(fmt::format("the catalogue has no {}", CPart::Key(robotName, partType, league)));
}

}  // namespace

COwnedPartsInfo& COwnedPartsInfo::Instance() {
  static COwnedPartsInfo instance;
  return UpToDate(instance, &COwnedPartsInfo::ReadDataFromPrefs);
}

bool COwnedPartsInfo::IsPartsFTUEOn() {
  const eTutorialStates state = Globals::CurrTutorialState;
  return Globals::BYORTutorialModeActive && (state <= eTutorialStates::PARTSEL_CUSTOMIZATION_COMPLETE ||
                                             state == eTutorialStates::PARTSEL_PERSONALIZE_ROBOT);
}

// ---- The save: "hexley-head,2,-1|0,3|0,0|0,1|4,-1|2" are two copies. The first is free, at stage 3, silver; slot 0
// wears the second, a new one with the element ELECTRIC. Slot, stage, delivery time, league and element are lists ----

void COwnedPartsInfo::ReadDataFromPrefs() {
  m_dictOwnedParts = {};
  m_unreadRecords.clear();
  const std::string data = CustomPlayerPref::GetString(PlayerPrefData::Key_Owned_Parts_Data);
  if (data.empty()) return;
  QV::Debug::Debug::LogWarning("READ OWNED DATA : {0}", data);
  m_unreadRecords = ReadOwnedRecords(data, "part", [this](const std::string& record) { ReadRecord(record); });
  SaveDataToPrefs();
}

void COwnedPartsInfo::ReadRecord(const std::string& record) {
  const TableLine line(record);
  const auto part = std::make_shared<COwnedPart>();
  part->m_sPartId = Globals::ToLower(line.Text(0));
  if (m_dictOwnedParts.Has(part->m_sPartId)) throw std::runtime_error("the part is there already");
  const std::vector<std::string> id = Globals::Split(part->m_sPartId, '-');
  const std::optional<int> type = NamesOf(eBodyPartType()).ValueIgnoringCase(id.back());
  if (id.size() != 2 || !type) throw std::runtime_error("it names no part");
  part->m_sRobotName = id.front();
  part->m_ePartType = static_cast<eBodyPartType>(*type);
  part->m_iCount = line.Int(1);
  if (part->m_iCount < 1) throw std::runtime_error("it has no copies");

  const auto valuesOfCopies = [&](size_t column) {
    std::vector<std::string> values = Globals::Split(line.Text(column), '|');
    if (std::ssize(values) < part->m_iCount) throw std::runtime_error("it does not tell of all copies");
    return values;
  };
  const auto slots = valuesOfCopies(2), stages = valuesOfCopies(3), times = valuesOfCopies(4),
             leagues = valuesOfCopies(5);
  const auto elements =
      line.Count() > 6 ? valuesOfCopies(6) : std::vector<std::string>(leagues.size(), "0");  // old saves
  for (size_t i = 0; std::ssize(part->m_lOwnedPartUpgradesInfo) < part->m_iCount; ++i) {
    COwnedPartUpgrade& copy = part->m_lOwnedPartUpgradesInfo.emplace_back();
    const auto league = static_cast<eLeague>(Globals::ConvertToInt(leagues[i]));
    const CPart& inCatalogue = InCatalogue(part->m_sRobotName, part->m_ePartType, league);
    copy.MoveTo(Convert<int>(stages[i]), league, inCatalogue);
    copy.m_iSlotsUsed = Convert<int>(slots[i]);
    if (league == eLeague::ELEMENTAL) {
      copy.m_eElement = SavedEnum(Globals::ConvertToInt(elements[i]), eElement::FIRE);
    }
    copy.m_lDeliveryTime = Convert<int64_t>(times[i]);
    copy.m_eStatus = eDeliveryStatus::PENDING;
    copy.FinishDelivery(inCatalogue);
  }
  m_dictOwnedParts[part->m_sPartId] = part;
}

void COwnedPartsInfo::SaveDataToPrefs() {
  if (m_dictOwnedParts.IsEmpty()) return;
  std::vector<std::string> records;
  for (const auto& [id, part] : m_dictOwnedParts) {
    std::array<std::vector<int64_t>, 5> lists;
    for (COwnedPartUpgrade& copy : part->m_lOwnedPartUpgradesInfo) {
      if (copy.m_eCurrLeague == eLeague::ELEMENTAL && copy.m_eElement == eElement::NONE)
        copy.m_eElement = eElement::FIRE;
      const int64_t values[] = {copy.m_iSlotsUsed, copy.m_iUpgradeStage, copy.m_lDeliveryTime,
                                static_cast<int>(copy.m_eCurrLeague), static_cast<int>(copy.m_eElement)};
      for (size_t i = 0; i < lists.size(); ++i) lists[i].push_back(values[i]);
    }
    std::string& record = records.emplace_back(fmt::format("{},{}", id, part->m_iCount));
    for (const auto& list : lists) record += fmt::format(",{}", fmt::join(list, "|"));
  }
  records.insert(records.end(), m_unreadRecords.begin(), m_unreadRecords.end());
  CustomPlayerPref::SetString(PlayerPrefData::Key_Owned_Parts_Data, fmt::format("{}", fmt::join(records, "|||")), true);
}

// ---- Questions ----

std::string COwnedPartUpgrade::ToString() const {
  return fmt::format("m_iSlotsUsed {}, m_iUpgrades {}, m_dTimeRem{}, m_eCurrLeague{}", m_iSlotsUsed, m_iUpgradeStage,
                     m_lDeliveryTime, NameOf(m_eCurrLeague));
}

std::shared_ptr<COwnedPart> COwnedPartsInfo::GetPartInfo(std::string_view robotName, eBodyPartType partType,
                                                         int /*index*/) const {
  const auto* part = m_dictOwnedParts.Find(CPart::Id(robotName, partType));
  return part ? *part : nullptr;
}

COwnedPartUpgrade& COwnedPartsInfo::Copy(std::string_view robotName, eBodyPartType partType, int index) const {
  const auto part = GetPartInfo(robotName, partType);
  if (!part) throw std::out_of_range(fmt::format("the player does not own {}", CPart::Id(robotName, partType)));
  return part->m_lOwnedPartUpgradesInfo.at(static_cast<size_t>(index));
}

eLeague COwnedPartsInfo::GetCurrentLeague(std::string_view robotName, eBodyPartType partType, int index) const {
  return Copy(robotName, partType, index).m_eCurrLeague;
}
int COwnedPartsInfo::GetPartUpgradeCount(std::string_view robotName, eBodyPartType partType, int index) const {
  return Copy(robotName, partType, index).m_iUpgradeStage;
}
APS COwnedPartsInfo::GetPartAPS(std::string_view robotName, eBodyPartType partType, int index) const {
  return Copy(robotName, partType, index).m_objCurrAPS;
}

int COwnedPartsInfo::FindCopy(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element,
                              bool isFree) const {
  const auto part = GetPartInfo(robotName, partType);
  for (int i = 0; part && i < part->m_iCount; ++i) {
    const COwnedPartUpgrade& copy = part->m_lOwnedPartUpgradesInfo[static_cast<size_t>(i)];
    if (copy.m_eCurrLeague == league && copy.m_eElement == element && !(isFree && copy.m_iSlotsUsed != -1)) return i;
  }
  return -1;
}
int COwnedPartsInfo::GetPartIndex(std::string_view robotName, eBodyPartType partType, eLeague league,
                                  eElement element) const {
  return FindCopy(robotName, partType, league, element, true);
}
bool COwnedPartsInfo::IsPartOwned(std::string_view robotName, eBodyPartType partType, eLeague league,
                                  eElement element) const {
  return FindCopy(robotName, partType, league, element, true) != -1;
}
bool COwnedPartsInfo::IsPartUnlocked(std::string_view robotName, eBodyPartType partType, eLeague league,
                                     eElement element) const {
  return FindCopy(robotName, partType, league, element, false) != -1;
}

std::vector<std::shared_ptr<COwnedPart>> COwnedPartsInfo::GetPartsInfoList(eBodyPartType partType) const {
  std::vector<std::shared_ptr<COwnedPart>> parts;
  for (const auto& [id, part] : m_dictOwnedParts) {
    if (part->m_ePartType == partType) parts.push_back(part);
  }
  return parts;
}

// ---- Changes ----

int COwnedPartsInfo::AddPartInOwnedList(std::string_view robotName, eBodyPartType partType, eLeague league,
                                        eElement element) {
  const CPart& inCatalogue = InCatalogue(robotName, partType, league);
  const std::string id = CPart::Id(robotName, partType);
  std::shared_ptr<COwnedPart>& part = m_dictOwnedParts[id];
  if (!part) {
    part = std::make_shared<COwnedPart>();
    part->m_sPartId = id;
    part->m_sRobotName = Globals::ToLower(robotName);
    part->m_ePartType = partType;
  }
  QV::Debug::Debug::LogFormat("AddPartInOwnedList : Key -> {0}", id);
  COwnedPartUpgrade& copy = part->m_lOwnedPartUpgradesInfo.emplace_back();
  copy.MoveTo(0, league, inCatalogue);
  copy.m_eElement = league == eLeague::ELEMENTAL && element == eElement::NONE ? eElement::FIRE : element;
  if (!IsPartsFTUEOn()) OnOwnedBadgeDue();
  return part->m_iCount++;
}

void COwnedPartsInfo::EquipPart(std::string_view robotName, eBodyPartType partType, int index, int slot) {
  Copy(robotName, partType, index).m_iSlotsUsed = slot;
}
void COwnedPartsInfo::UnEquipPart(std::string_view robotName, eBodyPartType partType, int index) {
  Copy(robotName, partType, index).m_iSlotsUsed = -1;
}

void COwnedPartsInfo::ChangeElement(std::string_view robotName, eBodyPartType partType, int index,
                                    eElement newElement) {
  if (newElement == eElement::NONE) return;
  COwnedPartUpgrade& copy = Copy(robotName, partType, index);
  copy.m_eCurrLeague = eLeague::ELEMENTAL;
  copy.m_eElement = newElement;
  SaveDataToPrefs();
}

void COwnedPartsInfo::ConvertAndUpgrade(std::string_view robotName, eBodyPartType partType, int index, eLeague toLeague,
                                        eElement toElement) {
  if (toElement == eElement::NONE) return;
  COwnedPartUpgrade& copy = Copy(robotName, partType, index);
  // A stage that was on its way belonged to the old league.
  if (copy.m_eCurrLeague < toLeague) copy.MoveTo(0, toLeague, InCatalogue(robotName, partType, toLeague));
  copy.m_eCurrLeague = toLeague;
  copy.m_eElement = toElement;
  SaveDataToPrefs();
}

void COwnedPartsInfo::UpgradePart(std::string_view robotName, eBodyPartType partType, int index,
                                  int64_t lDeliveryDuration) {
  COwnedPartUpgrade& copy = Copy(robotName, partType, index);
  copy.Upgrade(lDeliveryDuration, InCatalogue(robotName, partType, copy.m_eCurrLeague));
  SaveDataToPrefs();
}

void COwnedPartsInfo::UpdatePartDeliveryTime(std::string_view robotName, eBodyPartType partType, int index,
                                             int64_t lDeliveryTime) {
  Copy(robotName, partType, index).m_lDeliveryTime = std::max<int64_t>(lDeliveryTime, 0);
  SaveDataToPrefs();
}

void COwnedPartsInfo::UpgradePartToStage(std::string_view robotName, eBodyPartType partType, int index,
                                         int upgradeStage) {
  COwnedPartUpgrade& copy = Copy(robotName, partType, index);
  copy.MoveTo(upgradeStage, copy.m_eCurrLeague, InCatalogue(robotName, partType, copy.m_eCurrLeague));
  SaveDataToPrefs();
}
void COwnedPartsInfo::FullUpgradePart(std::string_view robotName, eBodyPartType partType, int index) {
  UpgradePartToStage(robotName, partType, index, kLastStage);
}

void COwnedPartsInfo::TransformPart(std::string_view robotName, eBodyPartType partType, int index, eElement element) {
  COwnedPartUpgrade& copy = Copy(robotName, partType, index);
  const auto next = std::min(eLeague::ELEMENTAL, static_cast<eLeague>(static_cast<int>(copy.m_eCurrLeague) + 1));
  copy.MoveTo(0, next, InCatalogue(robotName, partType, next));
  copy.m_eElement = element;
  SaveDataToPrefs();
}

bool COwnedPartsInfo::CheckForExpiedUpgradeTimers() {
  bool isAnyDelivered = false;
  for (const auto& [id, part] : m_dictOwnedParts) {
    for (COwnedPartUpgrade& copy : part->m_lOwnedPartUpgradesInfo) {
      isAnyDelivered |= copy.FinishDelivery(InCatalogue(part->m_sRobotName, part->m_ePartType, copy.m_eCurrLeague));
    }
  }
  if (isAnyDelivered) SaveDataToPrefs();
  return isAnyDelivered;
}
