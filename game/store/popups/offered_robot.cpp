#include "game/store/popups/offered_robot.h"

#include "game/menu/base_screen.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"

static const RegisterComponent<OfferedRobot> s_class;

void OfferedRobot::Show(const Offer& offer) {
  const bool isBuilt = offer.league == eLeague::NONE;
  const std::string texts = isBuilt ? "offer_poup_BYOR" : "offer_poup_LEGEND";
  m_txtOfferHeader->SetText(BaseScreen::GetValueText(texts + "_header_text"));
  m_txtOfferDesc->SetText(BaseScreen::GetValueText(texts + "_text"));
  if (offer.picture) m_transRobotImg->SetPicture(offer.picture);
  m_txtRobotName->SetText(Globals::ToUpper(offer.name));
  m_txtStage->SetText(
      isBuilt ? "" : fmt::format("{} {}", BaseScreen::GetValueText("stage_text"), static_cast<int>(offer.league) + 1));
  m_txtRank->SetText(Globals::RANK_SYMBOL + std::to_string(offer.rank));
  m_txtElement->SetText(Globals::GetElementSymbol(offer.element));
  m_txtDisc->SetText(fmt::format("{}%", offer.percent));
  m_txtOriginalCost->SetText(Globals::GOLD_SYMBOL + std::to_string(offer.originalCost));
  m_txtOfferCost->SetText(Globals::GOLD_SYMBOL + std::to_string(offer.cost));
}
