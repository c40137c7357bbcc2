#include "game/store/packs/custom_pack.h"

#include "engine/core/log.h"
#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/robots/robot_rules.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"
#include "game/store/offers/pack_extras.h"
#include "game/store/packs/pack_items.h"
#include "game/store/upper_store.h"

namespace {

constexpr size_t kFirstItem = 8;

/// A pack of a group that is new to this version is sold all the same.
PriceGroup ReadPriceGroup(const std::string& label) {
  const auto group = GetPriceGroup(label);
  if (!group) LogWarning("\"{}\" is no group of prices", label);
  return group.value_or(PriceGroup::Doller5_Pack);
}

std::shared_ptr<Picture> BuiltInPicture(const char* folder, const std::string& name) {
  return AssetBundles::LoadResource<Picture>(fmt::format("byor/custompacks/{}/{}", folder, Globals::ToLower(name)));
}

}  // namespace

std::optional<PriceGroup> GetPriceGroup(std::string_view label) {
  static constexpr std::string_view kLabels[] = {"5$ Pack",  "10$ Pack", "20$ Pack",  "30$ Pack",
                                                 "40$ Pack", "50$ Pack", "100$ Pack", "200$ Pack"};
  const auto found = std::ranges::find(kLabels, label);
  if (found == std::end(kLabels)) return {};
  return static_cast<PriceGroup>(found - std::begin(kLabels));
}

CustomPack::CustomPack(const TableLine& line, const PackItems& items)
    : m_CustomPackId(line.Text(0)),
      m_InappID(line.Text(1)),
      m_KeyPackName(line.Text(2)),
      m_StoreCardImg(line.Text(3)),
      m_PopupImg(line.Text(4)),
      priceGrp(ReadPriceGroup(line.Text(5))),
      priority(line.Has(6) ? line.Int(6) : 0),
      m_discntPercent(line.Int(7)),
      ItemList(items.Read(line, kFirstItem)) {
  const auto price = PricingPlugin::Instance()->GetItem(m_InappID);
  m_bIsOnSale = !price || price->isOnSale;
}

std::vector<StarterPackItem> CustomPack::Contents() const {
  std::vector<StarterPackItem> contents = ItemList;
  const auto coins = std::ranges::find(contents, eStaterPackItemType::COINS, &StarterPackItem::ItemType);
  if (coins != contents.end()) coins->Quantity += PackExtras::OfTier(m_InappID);
  return contents;
}

std::string CustomPack::DiscntText() const { return BaseScreen::GetValueText("percent_off_text", m_discntPercent); }

// ---- Bought or not ----

std::string CustomPack::SaveKey() const {
  return fmt::format("{}_{}", PlayerPrefData::Key_Is_Custom_Pack_Purchased, Globals::ToUpper(m_CustomPackId));
}

bool CustomPack::AreItsRobotsOwned() const {
  if (m_InappID.find("robotpack") == std::string::npos) return false;
  std::vector<std::string> robots;
  for (const StarterPackItem& item : ItemList) {
    if (item.ItemType != eStaterPackItemType::LEGENDROBOT) continue;
    if (const auto robot = RewardCodes::ReadRobot(item.ItemInfo[0])) robots.push_back(robot->name);
  }
  return !robots.empty() && Globals::IsAllRobotOwned(robots);
}

bool CustomPack::IsPurchased() const {
  if (CustomPlayerPref::GetInt(SaveKey()) != 0) return true;
  if (!AreItsRobotsOwned()) return false;
  CustomPlayerPref::SetInt(SaveKey(), 1, true);
  return true;
}

void CustomPack::SetPurchased(bool isPurchased) const {
  if (IsNonConsumable()) CustomPlayerPref::SetInt(SaveKey(), isPurchased ? 1 : 0, true);
}

bool CustomPack::IsNonConsumable() const {
  const auto has = [this](const char* word) { return m_InappID.find(word) != std::string::npos; };
  return UpperStore::IsNonConsumable(m_InappID).value_or(has("robotpack") || has("_nc_"));
}

// ---- Pictures ----

std::shared_ptr<Picture> CustomPack::GetCardImage() const {
  if (auto picture = m_StoreCardImg.Load()) return picture;
  auto picture = BuiltInPicture("StoreImg", m_CustomPackId);
  return picture ? picture : BuiltInPicture("StoreImg", "default");
}

std::shared_ptr<Picture> CustomPack::GetPopupImage() const {
  auto picture = m_PopupImg.Load();
  return picture ? picture : BuiltInPicture("PopupImg", m_CustomPackId);
}
