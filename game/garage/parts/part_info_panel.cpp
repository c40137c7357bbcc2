#include "game/garage/parts/part_info_panel.h"

#include "game/garage/parts/workbench.h"
#include "game/garage/upper_garage.h"
#include "game/menu/base_screen.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"

namespace {

const RegisterComponent<PartInfoPanel> s_class;

/// Its parts are won in a zone of the challenges.
constexpr const char* kRobotOfChallenge = "zaroriz";
constexpr const char* kZoneOfChallenge = "RC6";

std::string WithSign(const char* sign, int value) {
  return fmt::format("{} {}", Globals::GetTextMeshProFontSymbols(sign), value);
}

/// Why the part can't be bought now; empty when it can.
std::string ReasonNotForSale(const PartKey& part) {
  if (part.league == eLeague::ELEMENTAL && !Workbench::IsElementalLeagueOpen()) {
    return BaseScreen::GetValueText("unlock_element_part_message", Globals::UNLOCK_ELEMENTAL_PART_TIER + 1);
  }
  if (part.league == eLeague::ELEMENTAL && Workbench::IsOfOtherElement(part.element)) {
    return BaseScreen::GetValueText("element_warning");
  }
  if (part.robot != kRobotOfChallenge) return {};
  if (UpperGarage::IsChallengeZoneOver(kZoneOfChallenge)) return BaseScreen::GetValueText("edit_challenge_over_text");
  const bool isOwned = COwnedPartsInfo::Instance().IsPartOwned(part.robot, part.part, part.league, part.element);
  return BaseScreen::GetValueText(isOwned ? "edit_challange_partowned_text" : "edit_play_challenge_text");
}

void ShowPrice(Button& button, Label& value, const char* sign, int price, bool isOffered) {
  button.object->SetActive(isOffered && price > 0);
  value.SetText(WithSign(sign, price));
}

}  // namespace

void PartInfoPanel::Show(const PartKey& part) {
  object->SetActive(true);
  const APS best = CRobotsInfo::Instance().GetPartAPS(part.robot, part.part, part.league, eUpgradeStage::Stage7);
  m_txtLeagueSymbol->SetText(UGUIScreenManager::GetSymbol(part.league, part.element));
  m_txtSelRobotName->SetText(Globals::ToUpper(part.robot));
  m_txtSelPartRank->SetText(WithSign(Globals::RANK_SYMBOL, part.Rank()));
  m_txtSelPartMaxRank->SetText(fmt::format("{} : {}", BaseScreen::GetValueText("tav_text"), best.Rank()));
  if (auto* picture = m_transThumbnailSection->GetBelow<Ugui_PartContainer>()) picture->EnablePartContainer(part);
  part.copy < 0 ? UpdateStorePartInfoOnScreen(part) : UpdateOwnedPartInfoOnScreen(part);
}

void PartInfoPanel::UpdateStorePartInfoOnScreen(const PartKey& part) {
  const CPart* offered = part.InCatalogue();
  const std::string reason = ReasonNotForSale(part);
  ShowWarning(reason);
  m_transPricingSection->SetActive(offered && reason.empty());
  m_transOwnedSection->SetActive(false);
  if (!offered) return;
  ShowPrice(*m_btnSilverBuy, *m_SilverValue, Globals::SILVER_SYMBOL, offered->m_objCost.Coins(), true);
  ShowPrice(*m_btnGoldBuy, *m_GoldValue, Globals::GOLD_SYMBOL, offered->m_objCost.Cash(),
            !COwnedPartsInfo::IsPartsFTUEOn());
}

void PartInfoPanel::UpdateOwnedPartInfoOnScreen(const PartKey& part) {
  const COwnedPartUpgrade* copy = part.Owned();
  const bool isFree = copy && copy->m_iSlotsUsed == -1;
  const bool fits = part.league != eLeague::ELEMENTAL || !Workbench::IsOfOtherElement(part.element);
  ShowWarning(isFree && !fits ? BaseScreen::GetValueText("element_warning") : "");
  m_transPricingSection->SetActive(false);
  m_transOwnedSection->SetActive(true);
  m_btnEquip->object->SetActive(isFree && fits);
  m_txtEquipped->object->SetActive(!isFree);
  m_txtEquipped->SetText(BaseScreen::GetValueText(part == Workbench::Worn(part.part) ? "equip_text" : "owned_text"));
}

void PartInfoPanel::ShowWarning(const std::string& text) {
  m_txtPurchaseWarning->object->Parent()->SetActive(!text.empty());
  m_txtPurchaseWarning->SetText(Utility::ConvertUGUIColorTag(text));
}
