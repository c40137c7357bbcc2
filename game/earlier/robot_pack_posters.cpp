#include "game/earlier/robot_pack_posters.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "game/assets/asset_bundles.h"
#include "game/earlier/in_app_screen_old.h"
#include "game/earlier/robot_pack_sale.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/store/posters/poster_frame.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"

namespace {

constexpr const char* kFrame = "robotpackbase_posterbg";
constexpr const char* kRestoreFrame = "robotpackrestore_posterbg";
constexpr const char* kRobot = "menuprefabs/inapp/robotpack_robot";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* frame : {kFrame, kRestoreFrame}) {
    check.WantsAsset<Template>(std::string("menuprefabs/inapp/") + frame);
  }
  check.WantsAsset<Template>(kRobot);
  for (const auto& [key, pack] : NamesOf(eRobotPack()).All()) check.Wants("text", key);
});

void Restore() {
  ScreenCalls::PlayTap();
  if (ScreenCalls::CheckOnline()) InappPurchase::RestorePurchases();
}

}  // namespace

Object* RobotPackPosters::Make(InAppScreen_Old& screen, const InAppData::RobotPackData& pack) {
  PosterFrame frame(kFrame);
  if (!frame) return nullptr;
  frame.SetTitle(BaseScreen::GetValueText(NameOf(pack.m_eRobotPack)));
  for (const std::string& robot : pack.m_robotpack) {
    const Object* picture = CreateFromResource(kRobot, &frame.poster->Need("robots"));
    if (picture)
      picture->Need<Image>().SetPicture(AssetBundles::LoadResource<Picture>("byor/legend_thumbnails/" + robot));
  }
  frame.poster->Need("offer_section").SetActive(pack.m_bIsOnDiscount);
  frame.SetText("more_txt", pack.m_strDiscountText);
  const bool isOwned = RobotPackSale::IsAllRobotOwned(pack.m_robotpack);
  const bool isForCash = pack.m_bIsOnSale && !isOwned;
  frame.poster->Need("cash_price").SetActive(isForCash);
  frame.SetText("cash_value", std::to_string(pack.m_CashValue));
  frame.SetButton("RobotPackBuyButton", pack.m_index, isForCash ? "" : PriceOfProduct(pack.m_InappID),
                  [&screen, pack] { screen.DoRobotPackInApp(pack); });
  if (isOwned) frame.ShowAsBought();
  return frame.poster;
}

Object* RobotPackPosters::MakeRestore() {
  PosterFrame frame(kRestoreFrame);
  if (!frame) return nullptr;
  frame.SetTitle(BaseScreen::GetValueText("restore_title_txt"));
  frame.SetButton("restore_btn", 0, BaseScreen::GetValueText("restore_txt"), &Restore);
  return frame.poster;
}
