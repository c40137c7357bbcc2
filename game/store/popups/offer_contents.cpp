#include "game/store/popups/offer_contents.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_figures.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"
#include "game/store/offers/contextual_offer_info.h"
#include "game/store/offers/contextual_offer_sale.h"
#include "game/store/offers/robot_to_upgrade.h"

namespace {

constexpr const char* kTemplates = "menuprefabs/contextual_offers/";
constexpr const char* kBuiltTransform = "byor_transform_pack";
constexpr const char* kPart = "parts_container";

/// By ePackType. The transform is that of a stock robot.
constexpr const char* kPacks[] = {"robots_pack",           "fullupgrade_pack", "singlerobot_pack",
                                  "fullupgrade_gold_pack", "extrabonus_pack",  "legend_transform_pack",
                                  "multipleparts_pack"};

constexpr size_t kRobots = 4;
// Between parts, in the kit's units.
constexpr size_t kPartsWithRoom = 4, kPartsWithoutScrolling = 5;
constexpr float kWide = 0.75f, kNarrow = 0.25f;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* pack : kPacks) check.WantsAsset<Template>(std::string(kTemplates) + pack);
  for (const char* other : {kBuiltTransform, kPart}) check.WantsAsset<Template>(std::string(kTemplates) + other);
});

std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }
std::string Star(int rank) { return fmt::format("{} {}", Globals::RANK_SYMBOL, rank); }

void SetText(const Object& pack, const char* label, const std::string& text) { pack.Need<Label>(label).SetText(text); }

/// One that is missing leaves the old picture.
void SetPicture(const Object& card, const std::shared_ptr<Picture>& picture, const char* image = "robot_img") {
  if (picture) card.Need<Image>(image).SetPicture(picture);
}
// ---- Robots ----

void ShowRobot(const Object& card, const CRobot& robot) {
  SetPicture(card, RobotFigures::Of(robot.m_sRobotName));
  SetText(card, "robot_name", Globals::ToUpper(robot.m_sRobotName));
  SetText(card, "robot_rank", Star(robot.GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank()));
  SetText(card, "robot_stage", fmt::format("{} {}", Text("stage_text"), static_cast<int>(robot.m_eLeague) + 1));
}

void ShowRobots(const Object& pack, const std::vector<const CRobot*>& robots) {
  for (size_t i = 0; i < kRobots; ++i) {
    Object& card = pack.Need(fmt::format("robot_card{}", i + 1));
    card.SetActive(i < robots.size());
    if (i < robots.size()) ShowRobot(card, *robots[i]);
  }
}

// ---- The player's robot, and what becomes of it ----

void ShowSelectedRobot(const Object& card) {
  const auto robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  SetPicture(card, RobotFigures::Of(*robot));
  SetText(card, "robot_name", PlayerText::InCapitals(Globals::GivenNameOf(*robot)));
}

void ShowUpgrade(const Object& pack) {
  const RobotToUpgrade robot;
  ShowSelectedRobot(pack.Need("robot_card"));
  SetText(pack, "old_rank", Star(robot.Rank()));
  SetText(pack, "new_rank", Star(robot.RankAfterUpgrade()));
}

void ShowTransform(const Object& pack, bool isBuilt) {
  const RobotToUpgrade robot;
  SetText(pack, "old_rank", Star(robot.Rank()));
  SetText(pack, "new_rank", Star(robot.RankAfterTransform()));
  if (isBuilt) return ShowSelectedRobot(pack.Need("robot_card"));
  for (const char* card : {"left_robot_card", "right_robot_card"}) ShowSelectedRobot(pack.Need(card));
  const auto nameOf = [](int league) { return Text(Globals::ToLower(NameOf(static_cast<eLeague>(league))) + "_text"); };
  const int league = static_cast<int>(robot.League());
  SetText(pack, "old_stage", nameOf(league));
  SetText(pack, "new_stage", nameOf(league + 1));
}

// ---- Parts ----

void ShowPart(Object& tile, const CPart& part, eElement element) {
  const bool isElemental = part.m_eLeague == eLeague::ELEMENTAL;
  tile.Need<StateButton>("league_bg")
      .SetStateNumber(static_cast<int>(part.m_eLeague) + (isElemental ? static_cast<int>(element) : 0));
  SetText(tile, "league_icon", Globals::GetSymbol(part.m_eLeague, element));
  SetText(tile, "cat_text", Globals::GetCategoryText(CRobotsInfo::Instance().GetRobotCategory(part.m_sRobotName)));
  SetPicture(tile, AssetBundles::LoadResource<Picture>(
                       Utility::PartPicturePath(part.m_sRobotName, part.m_ePartType, part.m_eLeague)));
  SetText(tile, "rank", Globals::RANK_SYMBOL + std::to_string(part.GetPartStageAPS(eUpgradeStage::Base).Rank()));
  SetText(tile, "part_upgrade_text", "0");
  SetText(tile, "max_rank",
          fmt::format("{}: {}{}", Text("tav_text"), Globals::RANK_SYMBOL,
                      part.GetPartStageAPS(eUpgradeStage::Stage7).Rank()));
}

void ShowParts(const Object& pack, const std::vector<ContextualOfferSale::Part>& parts) {
  auto& list = pack.Need<ScrollList>("parts_scroll");
  list.SetSpacing(parts.size() > kPartsWithRoom ? kNarrow : kWide);
  const bool isLong = parts.size() > kPartsWithoutScrolling;
  list.SetTouchScrolling(isLong);
  list.Holder()->Need<Widget>().SetAnchor({isLong ? Align::Start : Align::Center, Align::Center});
  for (const auto& [part, element] : parts) {
    Object* tile = CreateFromResource(std::string(kTemplates) + kPart);
    if (!tile) return;
    list.Add(tile);
    ShowPart(*tile, *part, element);
  }
  BaseScreen::ChangSpriteTextObject(list.Holder());
}

// ---- Cash ----

void ShowBonus(const Object& pack, const ContextualOfferInfo& offer) {
  const std::vector<InAppData::CashData>& packs = InAppData::Instance().m_CashDataList;
  const auto sold = std::ranges::find(packs, offer.m_sPackContents, &InAppData::CashData::m_InappID);
  if (sold == packs.end()) return;
  SetText(pack, "extragold_text", fmt::format("{} %", offer.m_iPackDisc));
  SetText(pack, "bonus_text", Text(NameOf(sold->m_eCashItem)));
  SetPicture(pack, AssetBundles::LoadResource<Picture>(fmt::format("store_images/cash_{}", sold->m_index)), "pack_img");
  SetText(pack, "gold_quantity_old", std::to_string(sold->m_iQuantity));
  SetText(pack, "gold_quantity_new",
          fmt::format("{}{}", Globals::GOLD_SYMBOL,
                      sold->m_iQuantity + int64_t{sold->m_iQuantity} * offer.m_iPackDisc / 100));
}

}  // namespace

void ShowOfferContents(Object& place, const ContextualOfferInfo& offer, const ContextualOfferSale& sale) {
  using enum ePackType;
  const auto selected = UserData::Instance().m_objSelectedRobot;
  const bool isBuilt = selected && selected->m_bIsCustomRobot;
  const ePackType type = offer.m_ePackType;
  const char* layout = type == TRANSFORM && isBuilt ? kBuiltTransform : kPacks[static_cast<size_t>(type)];
  place.DestroyChildren();
  const Object* pack = CreateFromResource(std::string(kTemplates) + layout, &place);
  if (!pack) return;
  BaseScreen::ChangSpriteTextObject(&place);
  switch (type) {
    case MULTIPLE_ROBOTS:
      return ShowRobots(*pack, sale.robots);
    case SINGLE_ROBOT:
      return ShowRobot(pack->Need("robot_card"), *sale.robots.front());
    case MULTIPLE_PARTS:
      return ShowParts(*pack, sale.parts);
    case FULL_UPGRADE_GOLD:
      SetText(*pack, "gold_quantity", Globals::GOLD_SYMBOL + std::to_string(sale.cash));
      [[fallthrough]];
    case FULL_UPGRADE:
      return ShowUpgrade(*pack);
    case TRANSFORM:
      return ShowTransform(*pack, isBuilt);
    case EXTRA_BONUS_IAP:
      return ShowBonus(*pack, offer);
  }
}
