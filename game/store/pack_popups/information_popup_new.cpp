#include "game/store/pack_popups/information_popup_new.h"

#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/pack_face.h"

namespace {

const auto s_class =
    RegisterComponent<InformationPopupNew>().Operation("HandleBackKey", &InformationPopupNew::HandleBackKey);

PackFace FindPack(eInAppScreen section, size_t place) {
  const InAppData& store = InAppData::Instance();
  switch (section) {
    case eInAppScreen::boost_pack_selector:
      return PackFace::Of(store.m_BoostPackDataList.at(place));
    case eInAppScreen::starterpack_selector:
      return PackFace::Of(*store.m_StarterPackDataList.at(place));
    default:
      return PackFace::Of(*CustomPackData::Instance().CustomPackDataList().at(place));
  }
}

}  // namespace

void InformationPopupNew::Created() {
  m_objCloseButton->clicked.Add([this](Control&) { HandleBackKey(); });
}

void InformationPopupNew::ShowScreen(int place, int section) {
  const PackFace pack = FindPack(static_cast<eInAppScreen>(section), static_cast<size_t>(place));
  object->SetActive(true);
  ChangSpriteTextObject();
  information->Show(pack, [this, id = pack.productId] {
    Close();
    Store().Buy(id);
  });
}
