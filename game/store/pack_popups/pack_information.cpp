#include "game/store/pack_popups/pack_information.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/rewards/reward_badge.h"
#include "game/state/labels/globals_labels.h"
#include "game/store/packs/pack_face.h"
#include "game/store/product_price.h"

namespace {

const RegisterComponent<PackInformation> s_class;

constexpr const char* kRows = "menuprefabs/inapp/";
constexpr const char* kSlot = "byor/robotcards/incomplete_custom_icon";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* row : {PackFace::kRow, PackFace::kBoostRow}) check.WantsAsset<Template>(std::string(kRows) + row);
  check.WantsAsset<Picture>(kSlot);
  check.Wants("text", "items_purchased");
});

void Fill(Object& row, const PackFace::Thing& thing) {
  row.Need<Label>("name_text").SetText(thing.name);
  row.Need<Label>("quantity_text").SetText(Globals::GetQuantityText(thing.reward.m_quantity));
  auto& badge = row.Need<RewardBadge>();
  thing.reward.m_name.empty() ? badge.ShowPicture(kSlot) : badge.Show(thing.reward);
}

}  // namespace

void PackInformation::Show(const PackFace& pack, std::function<void()> onBuy) {
  m_txtPackHeader->SetText(pack.title);
  if (pack.picture) m_PackCard->SetPicture(pack.picture);
  m_DiscntSection->SetActive(!pack.discount.empty());
  m_txtDisnt->SetText(pack.discount);
  pack.isBought ? m_txtPrice->SetText("") : ShowPriceOfProduct(*m_txtPrice->object, pack.productId);
  m_txtGetNow->SetActive(!pack.isBought);
  m_txtPurchased->SetText(pack.isBought ? BaseScreen::GetValueText("items_purchased") : "");
  m_btnGetNow->SetInteractable(!pack.isBought);
  m_btnGetNow->clicked.Assign([onBuy = std::move(onBuy)](Control&) { onBuy(); });
  ShowContents(pack);
}

void PackInformation::ShowContents(const PackFace& pack) {
  ScrollList& list = *m_objPackRewardScrollList;
  list.Clear();
  for (const PackFace::Thing& thing : pack.contents) {
    Object* row = CreateFromResource(std::string(kRows) + pack.row);
    if (!row) return;
    list.Add(row);
    row->SetName(fmt::format("REWARD_{}", list.Count()));
    Fill(*row, thing);
  }
  BaseScreen::ChangSpriteTextObject(list.Holder());  // fonts of the language
  list.SetOffset(0);
}
