#include "game/garage/moves/ugui_byor_anim_container.h"

#include "game/garage/money_price.h"
#include "game/garage/moves/move_names.h"
#include "game/garage/moves/robot_moves.h"
#include "game/menu/base_screen.h"
#include "game/robots/robot_anims.h"

namespace {

const RegisterComponent<Ugui_byor_anim_container> s_class;

void ShowTag(Panel& tag, Label& text, const char* key, const char* color) {
  tag.object->SetActive(true);
  text.SetText(BaseScreen::GetValueText(key));
  tag.shape.fill = *ColorOf(color);
}

void ShowPrice(Label& label, const MoneyPrice& price) {
  label.object->SetActive(price.amount > 0);
  label.SetText(price.Text());
}

}  // namespace

void ShowSaleTag(const RobotAnimData& move, Panel& tag, Label& text) {
  if (move.m_Discount != "-1") return ShowTag(tag, text, "paint_discount_text", "bad");
  if (move.m_IsHotSelling) return ShowTag(tag, text, "hot_selling_text", "fire");
  if (move.m_IsNewSelling) return ShowTag(tag, text, "new_selling_text", "info");
  tag.object->SetActive(false);
}

void Ugui_byor_anim_container::Created() {
  object->Need<RadioButton>().changed.Add([this](Control& tile) {
    if (tile.IsOn()) chosen();
  });
  buy_btn->clicked.Add([this](Control&) { buyWanted(); });
  equip_btn->clicked.Add([this](Control&) { equipWanted(); });
}

void Ugui_byor_anim_container::Show(const RobotAnimData& move, const Look& look) {
  const bool isCommon = RobotMoves::IsCommon(move.m_sRobotName), isOwned = isCommon || look.freeCopies > 0;
  const bool isSold = !isOwned && !look.isEquipped;
  object->Need<RadioButton>().SetOnSilently(look.isChosen);
  animName->SetText(MoveNames::InList(move));
  ShowPrice(*coinsText, {false, move.m_iPriceInCoins});
  ShowPrice(*cashText, {true, move.m_iPriceInCash});
  coinsText->object->Parent()->SetActive(isSold);
  transCountBg->SetActive(!isCommon && look.freeCopies > 0);
  CountText->SetText(std::to_string(look.freeCopies));
  buy_btn->object->SetActive(isSold && !look.isOnOffer);
  equip_btn->object->SetActive(isOwned && !look.isEquipped);
  if (look.isEquipped) {
    ShowTag(*objSaleTagBg, *SaleTagText, "paint_equipped_text", "good");
  } else if (isCommon) {
    objSaleTagBg->object->SetActive(false);
  } else if (isOwned) {
    ShowTag(*objSaleTagBg, *SaleTagText, "paint_owned_text", "good");
  } else {
    ShowSaleTag(move, *objSaleTagBg, *SaleTagText);
  }
  transPricingArea->SetActive(!isCommon || look.isEquipped);
}
