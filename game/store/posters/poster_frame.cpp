/*
 * Builds a store poster from a frame layout and fills its named parts. The constructor makes the
 * frame and the optional art; callers test the result before they use the setters, which reach
 * through `poster` without a check. SetButton remembers its button, and CloseButton and
 * ShowAsBought work on that one, so they have to come after it. ShowPack runs these steps in the
 * right order for a whole pack.
 */
#include "game/store/posters/poster_frame.h"

#include "engine/render/picture.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_in_app_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/store/packs/pack_face.h"
#include "game/store/product_price.h"
#include "game/store/screen/in_app_screen.h"

namespace {

constexpr const char* kTemplates = "menuprefabs/inapp/";

}  // namespace

PosterFrame::PosterFrame(const std::string& frame, const std::string& art)
    : poster(CreateFromResource(kTemplates + frame)) {
  if (!poster) return;
  if (Object* picture = art.empty() ? nullptr : CreateFromResource(kTemplates + art, poster)) {
    // The fixed name lets SetPicture("art") find the picture whatever its layout is called. As the
    // first sibling it lies behind the texts.
    picture->SetName("art");
    picture->SetSiblingIndex(0);
  }
  BaseScreen::ChangSpriteTextObject(poster);
}

void PosterFrame::SetTitle(const std::string& title) const { SetText("title_text", title); }

void PosterFrame::SetText(const char* label, const std::string& text) const {
  poster->Need<Label>(label).SetText(text);
}

Object* PosterFrame::Add(const std::string& layout, const char* place) const {
  Object* made = CreateFromResource(kTemplates + layout, &poster->Need(place));
  BaseScreen::ChangSpriteTextObject(made);
  return made;
}

// ---- Pictures ----

void PosterFrame::SetPicture(const char* image, const std::shared_ptr<Picture>& picture) const {
  // A picture that failed to load arrives here as null and leaves the one from the layout in
  // place.
  if (picture) poster->Need<Image>(image).SetPicture(picture);
}

std::shared_ptr<Picture> PosterFrame::LoadMasked(const std::string& picture, const std::string& mask) {
  const auto whole = AssetBundles::LoadResource<Picture>(picture);
  const auto shape = AssetBundles::LoadResource<Picture>(mask);
  // Without a mask the picture is shown uncut; without the picture the result is null.
  if (!whole || !shape) return whole;
  const int width = whole->Width(), height = whole->Height();
  const auto cut = Picture::Make(width, height);
  // The bytes themselves: this runs six times when a section opens, and players would feel it.
  const std::span<uint8_t> pixels = cut->PixelsToChange();
  std::ranges::copy(whole->Pixels(), pixels.begin());
  // Four bytes make a pixel and the last of them is alpha, so the first alpha is at 3 and the next
  // at 7.
  size_t alpha = 3;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x, alpha += 4) {
      // The mask may have another size and is scaled to the picture by taking the nearest lower
      // pixel. With a picture 200 wide and a mask 100 wide, x = 150 reads the mask at 75. An alpha
      // of 200 under a cover of 0.5 becomes 100.
      const Color cover = shape->At(x * shape->Width() / width, y * shape->Height() / height);
      pixels[alpha] = static_cast<uint8_t>(static_cast<float>(pixels[alpha]) * cover.a);
    }
  }
  return cut;
}

// ---- The button ----

void PosterFrame::SetButton(const std::string& name, int index, const std::string& text, std::function<void()> onTap) {
  m_button = &poster->Need<Button>(name);
  // From here on the object is called, for example, "CoinBuyButton 3", so later calls go through
  // m_button and not through the old name.
  m_button->object->SetName(fmt::format("{} {}", name, index));
  m_button->SetText(text);
  m_button->clicked.Add([onTap = std::move(onTap)](Control&) { onTap(); });
}

void PosterFrame::CloseButton(const std::string& text) const {
  // Before SetButton there is nothing to close, and the call does nothing.
  if (!m_button) return;
  m_button->SetInteractable(false);
  if (!text.empty()) m_button->SetText(text);
}

void PosterFrame::ShowAsBought() const { CloseButton(BaseScreen::GetValueText("items_purchased")); }

void PosterFrame::ShowPack(const PackFace& pack, int place, std::function<void()> onBuy) {
  SetTitle(pack.title);
  SetPicture("robotcard", pack.picture);
  poster->Need("discount_section").SetActive(!pack.discount.empty());
  SetText("discount_text", pack.discount);
  SetButton("BuyButton", place, PriceOfProduct(pack.productId), std::move(onBuy));
  // Comes last, because SetButton has to store the button first and would otherwise write the
  // price over the "purchased" text.
  if (pack.isBought) ShowAsBought();
}

// ---- Around the picture ----

void PosterFrame::AddTag(const std::string& tag, const std::string& text) const {
  const Object* made = Add(tag, "tags");
  // A tag whose layout is missing, or which has no label, is simply left without text.
  if (Label* label = made ? made->GetBelow<Label>() : nullptr) label->SetText(text);
}

void PosterFrame::SetInformation(InAppScreen& screen, ePopupType popup, int place) const {
  // The controller and the current section are looked up at the tap, not when the poster is made.
  SetInformation([=, &screen] {
    auto& store = *screen.object->GetInParents<IInAppController>();
    store.ShowCustomPopUp(popup, place, static_cast<int>(screen.CurrentSection()));
  });
  screen.Complete(*poster, place);
}

void PosterFrame::SetInformation(std::function<void()> onTap) const {
  poster->Need<Button>("info_icon").clicked.Add([onTap = std::move(onTap)](Control&) {
    ScreenCalls::PlayTap();
    onTap();
  });
}
