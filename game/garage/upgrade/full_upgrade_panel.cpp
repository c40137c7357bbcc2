#include "game/garage/upgrade/full_upgrade_panel.h"

#include "game/garage/money_price.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_symbols.h"

static const RegisterComponent<FullUpgradePanel> s_class;

void FullUpgradePanel::Created() {
  m_FullUpgradeBtn->clicked.Add([this](Control&) { bought(); });
  m_FullUpgradePanelCloseBtn->clicked.Add([this](Control&) { closed(); });
}

void FullUpgradePanel::Show(const UpgradeItem& item) {
  using namespace Globals;
  object->SetActive(true);
  const int rank = item.Owned().m_objCurrAPS.Rank(), gain = item.GainOf(kLastStage).Rank();
  m_FullUpgradePartRank->SetText(GetTextMeshProFontSymbols(RANK_SYMBOL) + std::to_string(rank));
  m_FullUpgradePartDiffRank->SetText(gain == 0 ? "" : std::to_string(rank + gain));
  const int discount = UpgradeItem::FullDiscount(item.League());
  FullUpgradeDiscountText->SetText(fmt::format("{}% {}", discount, BaseScreen::GetValueText("off_discount_text")));
  FullUpgradeDiscountText->object->SetActive(discount > 0);
  m_FullUpgradeBtn->SetText(MoneyPrice{true, item.PriceOf(eUpgradeWay::FULL)->cash}.Text());
}
