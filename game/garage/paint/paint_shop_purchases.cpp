// How the paint shop sells colour packs.
#include "engine/storage/preferences.h"
#include "game/career/upper_offers.h"
#include "game/garage/garage_calls.h"
#include "game/garage/paint/paint_price.h"
#include "game/garage/paint/paint_shop_screen_ugui.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/spending_reports.h"
#include "game/robots/color_pack_info.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace ScreenCalls;

constexpr const char* kVideo = "FREE_PAINT";

/// As analytics know the places.
const char* NameOfPlace(eRobotBodyColorOptions place) {
  return place == eRobotBodyColorOptions::MAIN_COLOR     ? "Base"
         : place == eRobotBodyColorOptions::SECOND_COLOR ? "Body"
                                                         : "Accent";
}

void SendPurchase(PlayerRobotInfo& robot, eRobotBodyColorOptions place, COLOR_PACK_ID pack, const MoneyPrice& price) {
  const Payment payment = price.isCash ? Payment::Cash(price.amount) : Payment::Coins(price.amount);
  const std::string name = robot.m_bIsCustomRobot ? fmt::format("Custom_{}", robot.CustomRobotData->m_custom_robot_slot)
                                                  : robot.m_strRobotName;
  const std::string finish = NameOf(robot.m_objRobotColorPackInfo.SelectedTexture());
  payment.Send("PaintShop", fmt::format("{};{};{};{};;;;;;;Sink", name, NameOfPlace(place), finish, NameOf(pack)));
  PlayerWalletQVA::EditEvent(payment, "Paint", fmt::format("{}_{}", NameOfPlace(place), finish)).SendEvent();
}

}  // namespace

void PaintShopScreen_UGUI::CallbackBuyButtonClicked() {
  const ColorPack& pack = ColorPackInfo::Instance().GetColorPack(Current().m_objColorPackId);
  if (!PaintPrice::Of(pack)) return;
  Play(SoundEffect::Menu_Transition);
  m_offer = {UserData::Instance().m_objSelectedRobot->m_strRobotName, m_eCurrBodyColorOption, pack.m_objPackId};
  m_transColorHeaderSection->SetActive(false);
  m_transBuySection->Show(pack);
  m_untouchable = TapBlock(this);
  In(0.3, "slid in", [this] { m_untouchable = {}; });
  Refresh();
}

void PaintShopScreen_UGUI::CallbackCloseBuySection() {
  m_offer.reset();
  m_transBuySection->object->SetActive(false);
  m_transColorHeaderSection->SetActive(true);
  Refresh();
}

void PaintShopScreen_UGUI::Buy() {
  if (!m_offer) return;
  PlayTap();
  const Offer offer = *m_offer;
  const std::optional<MoneyPrice> price = PaintPrice::Of(ColorPackInfo::Instance().GetColorPack(offer.pack));
  if (!price) return;
  if (price->Missing() > 0) {
    return Shortfall::AskForStore(price->isCash ? eStoreType::CASH : eStoreType::COIN);
  }
  {
    const Preferences::Hold together(Preferences::Shared());
    Give(offer);
    price->Take();
  }
  Menu().UpdateUserDataOnScreen();
  CallbackCloseBuySection();
  SendPurchase(*UserData::Instance().m_objSelectedRobot, offer.place, offer.pack, *price);
}

/// The robot may have been loaded anew since, or the player has chosen another one.
void PaintShopScreen_UGUI::Give(const Offer& offer) {
  RobotColorPackInfo other(offer.robotName);
  const std::shared_ptr<PlayerRobotInfo> selected = UserData::Instance().m_objSelectedRobot;
  const bool isSelected = selected && selected->m_strRobotName == offer.robotName;
  if (!isSelected) other.ReadDataFromPrefs();
  RobotColorPackInfo& paint = isSelected ? selected->m_objRobotColorPackInfo : other;
  if (paint.IsColorPackPurchased(offer.pack)) return;
  paint.AddColorPackToOwnedList(offer.pack);
  if (paint.GetSelectedColorProperties(offer.place).m_objColorPackId == offer.pack) {
    paint.SaveAppliedColorForBodyColorType(offer.place);
  }
}

// ---- For a video ----

void PaintShopScreen_UGUI::CallbackVideoPlayBtnClicked() {
  if (!UpperOffers::IsVideoAvailable(kVideo)) return Tell("", "adcolony_no_video");
  m_videoReward = m_offer;
  m_transBuySection->HideVideo();
  UpperOffers::ShowVideoRewardAd(kVideo);
}

void PaintShopScreen_UGUI::AddFreePaintReward() {
  if (!m_videoReward) return;
  Give(*m_videoReward);
  m_videoReward.reset();
  if (IsActive()) CallbackCloseBuySection();
  GarageCalls::SendVideoReward("Paint");
}
