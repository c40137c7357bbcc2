#include "game/pvp/opponent_search.h"

#include "engine/storage/preferences.h"
#include "game/arena/fight_mode.h"
#include "game/fight/perks/potions_system.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_tags.h"

using enum OpponentSearch::Kind;
using enum OpponentSearch::Obstacle;

namespace {

constexpr int kPatient = 3;  // so many times the player gets others as easily as the first time

PvPController& Rules() { return PvPController::Instance(); }
bool IsOurs(const std::string& tag) { return tag == PVPTags::GET_USERS; }

}  // namespace

OpponentSearch& OpponentSearch::Instance() {
  static OpponentSearch instance;
  return instance;
}

OpponentSearch::OpponentSearch() {
  using Online = QV_AsyncEvents;
  Online::OnGetUsersSuccessEvent.Add([this](const auto& users, const std::string&) { Take(users); });
  for (auto* failure : {&Online::OnGetUsersFailureEvent, &Online::OnNetworkFailureEvent, &Online::OnServerErrorEvent}) {
    failure->Add([this](int, const std::string&, const std::string& tag) {
      if (IsOurs(tag)) Fail();
    });
  }
  for (auto* failure : {&Online::OnUserLockedEvent, &Online::OnServerUnderMaintenanceEvent}) {
    failure->Add([this](const std::string&, const std::string& tag) {
      if (IsOurs(tag)) Fail();
    });
  }
}

OpponentSearch::Bill OpponentSearch::CostOf(Kind kind) const {
  if (kind == First) return {kind, Rules().findOppCost, Rules().energyConsumption};
  if (kind == OthersForVideo) return {.kind = kind};
  LeaguePrice price = Rules().findNewOppCost;
  price.amount += m_forMoney >= kPatient;
  return {kind, price};
}

OpponentSearch::Obstacle OpponentSearch::Begin(Kind kind) {
  if (m_isOpen) return None;
  m_bill = CostOf(kind);
  // The garage may have taken one apart.
  if (Rules().currentFightData.selectedRobots.size() < Rules().currentFightData.FightCount()) return TooFewRobots;
  if (m_bill.energy > 0 && !FightMode::Of(eGameModes::PVP).HasEnergy()) return TooLittleEnergy;
  if (!m_bill.price.CanPay()) return TooLittleMoney;
  m_isVideoLeft |= kind == OthersForVideo;
  if (!QV_AsyncMultiplayer::IsInitialized()) return Offline;
  if (kind == First) {
    PotionsSystem::Instance().LoadPlayerPotion();  // its time may be over
    Rules().currentFightData.m_eActivePotionType = PotionsSystem::Instance().PlayerPotion();
  }
  m_isOpen = true;
  QV_AsyncMultiplayer::Instance()->GetUsers(PvPData::MAX_OPPONENTS, {}, PVPTags::GET_USERS);
  return None;
}

/// Players also come when nobody has asked for them.
void OpponentSearch::Take(const QV_AsyncEvents::Many<QV_Async::QV_User>& users) {
  if (!m_isOpen) return;
  int& others = m_bill.kind == OthersForVideo ? m_forVideos : m_forMoney;
  const auto& eases = m_bill.kind == OthersForVideo ? Rules().findNewOppAdEaseFactor : Rules().findNewOppGoldEaseFactor;
  Rules().easeFactor = m_bill.kind == First ? 0 : eases[others >= kPatient];
  if (!m_bill.price.CanPay() || !Rules().GenrateOpponents(users)) return Fail();
  m_isOpen = false;
  if (m_bill.kind == First) {
    m_forMoney = m_forVideos = 0;
  } else {
    ++others;
  }
  if (m_bill.kind == OthersForVideo) m_isVideoLeft = false;
  {
    const Preferences::Hold together(Preferences::Shared());
    m_bill.price.Pay();
    if (m_bill.energy > 0) FightMode::Of(eGameModes::PVP).SpendEnergy(true);
  }
  OnEnded(&m_bill);
}

void OpponentSearch::Fail() {
  if (std::exchange(m_isOpen, false)) OnEnded(nullptr);
}
