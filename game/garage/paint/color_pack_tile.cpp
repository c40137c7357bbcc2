#include "game/garage/paint/color_pack_tile.h"

#include "game/garage/paint/paint_price.h"
#include "game/menu/base_screen.h"
#include "game/robots/color_pack_info.h"

namespace {

const RegisterComponent<ColorPackTile> s_class;

constexpr std::array kColors = {"color1", "color2", "color3"};

}  // namespace

void ShowFinish(const Object& sample, eTextureType finish) {
  for (const eTextureType other : {eTextureType::METALLIC, eTextureType::GLOSSY}) {
    sample.Need(NameOf(other)).SetActive(other == finish);  // matte paint has no light on it
  }
}

void ColorPackTile::Created() {
  for (size_t i = 0; i < kColors.size(); ++i) {
    object->Need<Button>(kColors[i]).clicked.Add([this, color = static_cast<int>(i) + 1](Control&) { chosen(color); });
  }
  price->clicked.Add([this](Control&) { buyWanted(); });
}

void ColorPackTile::Show(const ColorPack& pack, const Look& look) {
  const std::array colors = {pack.m_objColor1, pack.m_objColor2, pack.m_objColor3};
  for (size_t i = 0; i < colors.size(); ++i) {
    const Object& button = object->Need(kColors[i]);
    button.Need<Panel>("paint").tint = colors[i];
    button.Need("selection").SetActive(look.chosenColor == static_cast<int>(i) + 1);
    ShowFinish(button, look.finish);
  }
  const std::optional<MoneyPrice> cost = PaintPrice::Of(pack);
  color_pack_price->object->SetActive(!look.isOwned && cost);
  if (cost) color_pack_price->SetText(cost->Text());
  price->object->SetActive(!look.isOwned && !look.isOnOffer && look.chosenColor != 0 && cost);

  const char* tag = look.isOwned       ? (look.chosenColor ? "paint_equipped_text" : "paint_owned_text")
                    : pack.m_bIsOnSale ? "paint_discount_text"
                                       : nullptr;
  sale_tag->object->SetActive(tag != nullptr);
  if (!tag) return;
  sale_tag_text->SetText(BaseScreen::GetValueText(tag));
  sale_tag->shape.fill = *ColorOf(look.isOwned ? "good" : "bad");
}
