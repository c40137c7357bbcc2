#include "game/store/offers/robot_offer_info.h"

#include "engine/storage/preferences.h"
#include "game/robots/built_robots.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robot_photos.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/table_lines.h"
#include "game/store/offers/offered_goods.h"

RobotOfferInfo::RobotOfferInfo(const TableLine& line, size_t firstColumn) {
  for (size_t i = 0; i < kParts; ++i) {
    const std::string code = fmt::format("{}-{}-{}", line.Text(firstColumn + 2 * i),
                                         NameOf(static_cast<eBodyPartType>(i)), line.Text(firstColumn + 2 * i + 1));
    const CPart* part = OfferedGoods::FindPart(code);
    if (!part) throw std::runtime_error("there is no part " + code);
    m_arrParts[i] = part->m_sRobotName;
    m_arrPartLeague[i] = part->m_eLeague;
    m_arrPartElement[i] = RewardCodes::ReadPart(code)->element;
    const APS& strength = part->GetPartStageAPS(eUpgradeStage::Base);
    m_iCost += part->m_objCost.Cash();
    m_iRankOfEach += strength.Rank();
    m_objAPS = m_objAPS + strength;
  }
}

int RobotOfferInfo::Give(const std::string& name) const {
  const Preferences::Hold together(Preferences::Shared());
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  std::array<int, kParts> copies = {};
  for (size_t i = 0; i < kParts; ++i) {
    copies[i] =
        parts.AddPartInOwnedList(m_arrParts[i], static_cast<eBodyPartType>(i), m_arrPartLeague[i], m_arrPartElement[i]);
  }
  parts.SaveDataToPrefs();
  const int slot = CustomRobotHandler::Instance().GiveBYOREmptySlot();
  if (slot < 0) return slot;
  Globals::CreateNewByorRobot(slot, m_arrParts, m_arrPartLeague, m_arrPartElement, copies, name);
  RobotPhotos::Renew(slot);
  return slot;
}

eElement RobotOfferInfo::GetElement() const {
  const auto found = std::ranges::find_if(m_arrPartElement, [](eElement element) { return element != eElement::NONE; });
  return found == m_arrPartElement.end() ? eElement::NONE : *found;
}
