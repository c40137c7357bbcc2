#include "game/challenges/screens/challenge_pricing_panel.h"

#include "game/challenges/ch_challenge.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<ChallengePricingPanel> s_class;

std::string WithSign(const char* sign, int value) {
  return fmt::format("{} {}", Globals::GetTextMeshProFontSymbols(sign), value);
}

void ShowPrice(Button& button, const char* sign, int price) {
  button.object->SetActive(price > 0);
  button.SetText(WithSign(sign, price));
}

}  // namespace

void ChallengePricingPanel::Created() {
  CashBtn->clicked.Add([this](Control&) { Buy(true); });
  CoinBtn->clicked.Add([this](Control&) { Buy(false); });
  CloseBtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    Close();
  });
}

void ChallengePricingPanel::Open(const ChChallenge& challenge) {
  const std::optional<ChallengeOffer> offer = ChallengeOffer::Find(challenge);
  if (!offer) return;
  m_challenge = &challenge;
  m_offer = *offer;
  object->SetActive(true);
  PricingPanelHeader->SetText(Globals::ToUpper(BaseScreen::GetValueText("purchase_equip_text")));
  about_txt->SetText(challenge.GetChInsantAboutText());
  LegendRobotContainer->object->SetActive(m_offer.robot != nullptr);
  PartRobotContainer->object->SetActive(!m_offer.robot);
  stage_txt->object->SetActive(!m_offer.robot);
  m_offer.robot ? ShowRobot(*m_offer.robot) : ShowPart(m_offer.part);
  ShowPrice(*CashBtn, Globals::GOLD_SYMBOL, m_offer.cash);
  ShowPrice(*CoinBtn, Globals::SILVER_SYMBOL, m_offer.coins);
  // The panel of the earlier menu has a word between two prices.
  if (Object* between = object->FindDescendant("or_text")) between->SetActive(m_offer.cash > 0 && m_offer.coins > 0);
}

bool ChallengePricingPanel::Close() {
  const bool wasOpen = object->IsActive();
  object->SetActive(false);
  return wasOpen;
}

void ChallengePricingPanel::ShowRobot(const CRobot& robot) {
  LegendRobotContainer->EnableRobotContainer({}, robot, eLeague::BRONZE, false);
  name_txt->SetText(Globals::ToUpper(robot.m_sRobotName));
  rank_txt->SetText(WithSign(Globals::RANK_SYMBOL, robot.GetUpgradeStageInfo(0).m_objStageAps.Rank()));
}

void ChallengePricingPanel::ShowPart(const PartKey& part) {
  PartRobotContainer->EnablePartContainer(part);
  name_txt->SetText(Globals::ToUpper(part.robot + " " + Globals::GetPartLocalization(part.part)));
  const std::string grade = part.league == eLeague::ELEMENTAL ? NameOf(part.element) : NameOf(part.league);
  stage_txt->SetText(BaseScreen::GetValueText(Globals::ToLower(grade) + "_text"));
  rank_txt->SetText(WithSign(Globals::RANK_SYMBOL, part.Rank()));
}

void ChallengePricingPanel::Buy(bool withCash) {
  ScreenCalls::PlayTap();
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int missing = withCash ? m_offer.cash - purse.Cash() : m_offer.coins - purse.Coins();
  if (missing > 0) return Shortfall::AskForStore(withCash ? eStoreType::CASH : eStoreType::COIN);
  if (!m_offer.Buy(*m_challenge, withCash)) return;
  Close();
  bought();
}
