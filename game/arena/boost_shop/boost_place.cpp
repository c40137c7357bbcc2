#include "game/arena/boost_shop/boost_place.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"

namespace {

std::string PictureOf(eTappableBuff boost) { return "menuprefabs/buff/" + NameOf(boost); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int boost = -1; boost < static_cast<int>(eTappableBuff::MAX); ++boost) {
    check.WantsAsset<Template>(PictureOf(static_cast<eTappableBuff>(boost)));
  }
});

}  // namespace

void ShowBoost(Object& place, eTappableBuff boost) {
  place.DestroyChildren();
  CreateFromResource(PictureOf(boost), &place);
  BaseScreen::ChangSpriteTextObject(&place);
}
