// Starter packs and custom packs.
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/popup_type.h"
#include "game/state/labels/globals_text.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/pack_face.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/posters/offer_timers.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/posters/posters.h"
#include "game/store/screen/in_app_screen.h"

namespace {

constexpr const char* kStarterFrame = "starterpackbase_posterbg_store";
constexpr const char* kCustomFrame = "custompackbase_posterbg";

// Names the two frames for the content check, since their paths are put together only at run time.
const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* frame : {kStarterFrame, kCustomFrame}) {
    check.WantsAsset<Template>(std::string("menuprefabs/inapp/") + frame);
  }
});

}  // namespace

Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<StarterPack>& pack) {
  PosterFrame frame(kStarterFrame);
  if (!frame) return nullptr;
  frame.poster->SetName(fmt::format("STARTER PACK {}", Globals::ExtractNumber(pack->m_StarterPackId)));
  const auto& packs = InAppData::Instance().m_StarterPackDataList;
  // Compares pointers, so `pack` has to be the very object in the list. One that isn't there gets
  // the size of the list as its place.
  const int place = static_cast<int>(std::ranges::find(packs, pack) - packs.begin());
  frame.SetInformation(screen, ePopupType::INFO_POPUP_STARTERPACK_STORE, place);
  // The product id is asked for at the tap and not now, because it changes when the tier's time is
  // over.
  frame.ShowPack(PackFace::Of(*pack), place, [&screen, pack] { screen.Buy(pack->GetProductId()); });

  const StarterPackData& data = StarterPackData::Instance();
  // An expired pack is still sold, but without a countdown. Adding one would end it in the next
  // LateUpdate, which refreshes the section and makes this poster again, over and over.
  if (data.IsStarterPackExpired(static_cast<int>(pack->Tier))) return frame.poster;
  OfferTimers::Of(screen).Add(
      *frame.poster,
      [&data, tier = static_cast<int>(pack->Tier)]() -> std::optional<std::string> {
        if (data.IsStarterPackExpired(tier)) return {};  // from now on it is sold as another product
        return data.TimeLeftText();
      },
      [] {});
  return frame.poster;
}

Object* Posters::Make(InAppScreen& screen, const std::shared_ptr<CustomPack>& pack) {
  PosterFrame frame(kCustomFrame);
  if (!frame) return nullptr;
  frame.poster->SetName("CUSTOM " + pack->m_CustomPackId);
  const int place = CustomPackData::Instance().GetCustomPackIndexForPackId(pack->m_CustomPackId);
  frame.SetInformation(screen, ePopupType::INFO_POPUP_STARTERPACK_STORE, place);
  // Only the product id is copied, so the callback doesn't keep the pack alive.
  frame.ShowPack(PackFace::Of(*pack), place, [&screen, id = pack->m_InappID] { screen.Buy(id); });
  return frame.poster;
}
