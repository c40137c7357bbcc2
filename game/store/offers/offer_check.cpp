// Whether the tables of offers name what there is. Runs with the tests.
#include <set>

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/offers/promotion_event_manager.h"
#include "game/store/offers/robot_offers_handler.h"
#include "game/store/offers/roster_offers.h"
#include "game/store/offers/title_offers_handler.h"

namespace {

class OfferCheck {
 public:
  explicit OfferCheck(ContentCheck& check) : m_check(check) {
    for (const auto& pack : InAppData::Instance().m_CoinsDataList) m_packs.insert(pack.m_InappID);
    for (const auto& pack : InAppData::Instance().m_CashDataList) m_packs.insert(pack.m_InappID);
  }

  void CheckContextualOffers() {
    m_table = "contextualoffers/contextual_offers.txt";
    for (const auto& offer : ContextualOffersHandler::Instance().m_lstContextualOffers) {
      const std::string& contents = offer->m_sPackContents;
      if (!offer->m_sCOfferKey.starts_with("CDeal_"))
        Complain(offer->m_sCOfferKey + " may name something else in saves");
      if (offer->m_ePackType == ePackType::SINGLE_ROBOT) {
        WantsRobot(contents.find('-') == contents.npos ? contents + "-BRONZE" : contents);
      } else if (offer->m_ePackType == ePackType::MULTIPLE_PARTS) {
        WantsParts(contents, ';');
      } else if (offer->m_ePackType == ePackType::EXTRA_BONUS_IAP) {
        WantsPack(contents);
      } else if (offer->m_ePackType == ePackType::FULL_UPGRADE_GOLD && Globals::ConvertToInt(contents) < 1) {
        Complain(offer->m_sCOfferKey + " should say how much cash it brings");
      }
      const bool isForMoney = offer->m_ePackType == ePackType::EXTRA_BONUS_IAP;
      if (offer->m_eCostType == eCostType::BOTH || isForMoney != (offer->m_eCostType == eCostType::IAP)) {
        Complain(offer->m_sCOfferKey + ": only packs of the store cost money, and all others cash or coins");
      }
    }
  }

  void CheckCohorts() {
    Read("cohorted_data/most_popular.txt", [this](const TableLine& line) {
      if (line.Enum<eCOfferType>(2) == eCOfferType::ROBOT) {
        WantsRobot(line.Text(3));
      } else {
        WantsParts(line.Text(3), '|');
      }
    });
    std::map<eCostType, int> next = {{eCostType::SILVER, 1}, {eCostType::GOLD, 1}};
    Read("cohorted_data/iap_range.txt", [&](const TableLine& line) {
      int& start = next[line.Text(0).find("grind") == std::string::npos ? eCostType::GOLD : eCostType::SILVER];
      if (line.Int(1) != start) Complain(fmt::format("it should begin with {}", start));
      start = line.Int(2) + 1;
    });
    Read("cohorted_data/cohorted_offers.txt", [this](const TableLine& line) { WantsPack(line.Text(1)); });
    m_table = "cohorted_data/incremental_payout.txt";
    for (const std::string& pack : m_packs) {
      if (!CohortedInfoHandler::Instance().m_dicIncrementalPayout.contains(pack)) Complain(pack + " is missing");
    }
  }

  void CheckTitleOffers() {
    std::set<std::string> keys;
    Read("title_offers/rewards.txt", [&](const TableLine& line) {
      keys.insert(line.Text(0));
      const std::string& value = line.Text(2);
      switch (line.Enum<TitleOfferType>(1)) {
        using enum TitleOfferType;
        case LEGEND:
          return WantsRobot(value);
        case BYOR:
          if (!RobotOffersHandler::Instance().GetRobotOfferInfo(value)) Complain("nobody offers the robot " + value);
          return;
        case PART:
          return WantsParts(value, ';');
        case IAP_PACK:
          return WantsPack(value);
      }
    });
    for (const char* type : {"npu", "minnow", "dolphin", "whale"}) {
      Read(fmt::format("title_offers/{}_offers.txt", type), [&](const TableLine& line) {
        for (size_t week = 1; week <= 10; ++week) {
          for (const std::string& key : Globals::Split(line.Text(week), '-')) {
            if (!keys.contains(key)) Complain("rewards.txt has no " + key);
          }
        }
      });
    }
  }

  void CheckBuiltRobots() {
    Read("robot_offers/robot_offers.txt", [this](const TableLine& line) {
      m_check.WantsAsset<Picture>("byor/robot_offer_thumbnails/" + Globals::ToLower(line.Text(0)), {m_table, m_line});
    });
  }

  void CheckRosterOffers() {
    constexpr int kLadders = 4;
    for (int ladder = 0; ladder < kLadders; ++ladder) {
      RosterOffers::Instance().ReadRosterOffersData(ladder);  // complains about parts
      Read(fmt::format("roster_ladder{}_offer2.txt", ladder), [this](const TableLine& line) {
        const std::string robot = "roster_offer_robot_" + line.Text(0);
        m_check.Wants("text", robot, {m_table, m_line});
        m_check.WantsAsset<Picture>("byor/custom_thumbnails/" + robot, {m_table, m_line});
      });
    }
  }

  void CheckPromotions() {
    PromotionEventManager::Instance().LoadAndInit();
    for (const auto& [name, kind] : NamesOf(ePromotionPopup{}).All()) {
      for (const Promotion& promotion :
           PromotionEventManager::Instance().Promotions(static_cast<ePromotionPopup>(kind))) {
        m_check.Wants("text", promotion.DescriptionStr);
      }
    }
  }

 private:
  void Read(const std::string& table, const std::function<void(const TableLine&)>& read) {
    m_table = table;
    ReadTable(table, [&](const TableLine& line) {
      m_line = line.Number();
      read(line);
    });
    m_line = 0;
  }
  void Complain(const std::string& what) { m_check.Complain(what, {m_table, m_line}); }
  void WantsRobot(const std::string& code) {
    if (!OfferedGoods::FindRobot(code)) Complain("there is no robot " + code);
  }
  void WantsParts(const std::string& codes, char separator) {
    for (const std::string& code : Globals::Split(codes, separator)) {
      if (!OfferedGoods::FindPart(code)) Complain("there is no part " + code);
    }
  }
  void WantsPack(const std::string& id) {
    if (!m_packs.contains(id)) Complain("the store has no pack " + id);
  }

  ContentCheck& m_check;
  std::set<std::string> m_packs;  ///< of coins and cash
  std::string m_table;            ///< which is looked at, and the line
  int m_line = 0;
};

const ContentQuestions s_questions([](ContentCheck& check) {
  CRobotsInfo::Instance().LoadNow();
  check.Listen([&check] {
    OfferCheck offers(check);
    offers.CheckContextualOffers();
    offers.CheckCohorts();
    offers.CheckTitleOffers();
    offers.CheckBuiltRobots();
    offers.CheckRosterOffers();
    offers.CheckPromotions();
  });
});

}  // namespace
