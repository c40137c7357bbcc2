// How the moves screen sells moves.
#include "engine/storage/preferences.h"
#include "game/career/upper_offers.h"
#include "game/garage/garage_calls.h"
#include "game/garage/moves/animations_selection_screen_ugui.h"
#include "game/garage/moves/move_names.h"
#include "game/garage/moves/robot_moves.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/reward_reports.h"
#include "game/reports/spending_reports.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_anims.h"
#include "game/sound/sound_effect.h"
#include "game/state/purse/user_data.h"

namespace {

using namespace ScreenCalls;

constexpr const char* kVideo = "FREE_MOVES";

void SendPurchase(CustomRobotData& robot, const RobotAnimData& move, const MoneyPrice& price) {
  const Payment payment = price.isCash ? Payment::Cash(price.amount) : Payment::Coins(price.amount);
  payment.Send("Custom_Moves", MoveEventDetails("Move_Buy", robot, move) + ";;;;Sink");
  const std::string category = NameOf(MoveNames::GetAnimCategory(move.m_eAnimType));
  PlayerWalletQVA::EditEvent(payment, "Moves", category + "_" + NameOf(move.m_eAnimType))
      .SetParameter(5, PlayerWalletQVA::GetRobotName(move.m_sRobotName))
      .SendEvent();
}

}  // namespace

void AnimationsSelectionScreen_UGUI::CallbackBuyBtnClicked(const RobotAnimData& move) {
  PlayTap();
  Play(SoundEffect::Menu_Transition);
  m_offer = {MainController::m_objCustomRobotData->m_custom_robot_slot, &move};
  m_transHeaderSection->SetActive(false);
  ShowOffer(move);
  m_untouchable = TapBlock(this);
  In(0.3, "slid in", [this] { m_untouchable = {}; });
  UpdateAnimsScrollList();
}

void AnimationsSelectionScreen_UGUI::CloseBuySection() {
  m_offer.reset();
  m_transPricingSection->object->SetActive(false);
  m_transHeaderSection->SetActive(true);
  UpdateAnimsScrollList();
}

void AnimationsSelectionScreen_UGUI::Buy(const MoneyPrice& price) {
  if (!m_offer) return;
  PlayTap();
  if (price.Missing() > 0) {
    return Shortfall::AskForStore(price.isCash ? eStoreType::CASH : eStoreType::COIN);
  }
  const Offer offer = *m_offer;
  {
    const Preferences::Hold together(Preferences::Shared());
    Give(offer);
    price.Take();
  }
  Menu().UpdateUserDataOnScreen();
  Choose(*offer.move);
  CloseBuySection();
  SendPurchase(*MainController::m_objCustomRobotData, *offer.move, price);
}

void AnimationsSelectionScreen_UGUI::Give(const Offer& offer) {
  const std::shared_ptr<PlayerRobotInfo> selected = UserData::Instance().m_objSelectedRobot;
  std::shared_ptr<CustomRobotData> robot = selected ? selected->CustomRobotData : nullptr;
  if (!robot || robot->m_custom_robot_slot != offer.slot) {
    robot = CustomRobotHandler::Instance().GetCustomRobotInfo(offer.slot);
  }
  if (robot) RobotMoves(robot).AddBought(offer.move->m_eAnimType, offer.move->m_sRobotName);
}

// ---- For a video ----

void AnimationsSelectionScreen_UGUI::CallbackVideoPlayBtnClicked() {
  if (!UpperOffers::IsVideoAvailable(kVideo)) return Tell("", "adcolony_no_video");
  m_videoReward = m_offer;
  m_transPricingSection->HideVideo();
  UpperOffers::ShowVideoRewardAd(kVideo);
}

void AnimationsSelectionScreen_UGUI::AddFreeMoveReward() {
  if (!m_videoReward) return;
  const Offer won = *m_videoReward;
  m_videoReward.reset();
  Give(won);
  const RobotAnimData& move = *won.move;
  if (IsActive()) {
    const auto& robot = MainController::m_objCustomRobotData;
    const bool isOfRobot = robot && robot->m_custom_robot_slot == won.slot;
    if (isOfRobot && move.m_eAnimType == eSelAnimType) Choose(move);
    CloseBuySection();
  }
  GarageCalls::SendVideoReward("Moves");
  PlayerWalletQVA::Send_Ad_QVA({eRewardType::Moves, move.m_sRobotName + "-" + NameOf(move.m_eAnimType), 1});
}
