#include "game/state/purse/gacha_inventory_data.h"

#include "engine/core/log.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/purse/boost_system.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/utils/util.h"

namespace {

using CardPtr = std::shared_ptr<GachaCard>;

constexpr const char* kPrices = "data/GachaCardSellingCost";

/// "Mod_3_2": the card's name in the save. Empty for a blank card.
std::string KeyOf(const GachaCard& card) {
  if (card.cardType == eCardType::Blank) return {};
  std::string key = NameOf(card.cardType);
  if (card.item.empty()) return key;
  key += "_" + card.item;
  return card.subItem.empty() ? key : key + "_" + card.subItem;
}

/// Nothing for a key that says no kind of card.
std::optional<GachaCard> ReadCard(const std::string& key) {
  const std::vector<std::string> pieces = Globals::Split(key, '_');
  const std::optional<eCardType> type = EnumOf<eCardType>(pieces[0]);
  if (!type || *type == eCardType::Blank || *type == eCardType::MAX) return std::nullopt;
  GachaCard card;
  card.cardType = *type;
  if (pieces.size() > 1) card.item = pieces[1];
  // The rest, since parts of the body are called "R_HANDS".
  if (pieces.size() > 2) card.subItem = key.substr(pieces[0].size() + pieces[1].size() + 2);
  card.qty = CustomPlayerPref::GetInt(key);
  return card;
}

void SaveQuantity(const std::string& key, int qty) {
  if (!key.empty()) CustomPlayerPref::SetInt(key, qty, true);
}

/// Old versions wrote some cards in other ways. Corrects such a card, and answers the key that it has now; empty for
/// one that nobody can use any more.
std::string Modernize(GachaCard& card, const std::string& key) {
  const auto isBoost = [&](const char* boost) { return Globals::Contains(card.item, boost); };
  switch (card.cardType) {
    case eCardType::Decal:
      return {};
    case eCardType::Booster:
      if (std::none_of(std::begin(kBoostCodes), std::end(kBoostCodes), isBoost)) return {};
      card.item = Globals::ToLower(card.item);
      break;
    case eCardType::Shards:
      if (!card.item.empty()) return key;
      card.item = "shards";
      break;
    case eCardType::PvPEnergyCore:
      if (card.item == "pvpenergycore") return key;
      card.item = "pvpenergycore";
      break;
    default:
      return key;
  }
  card.subItem.clear();
  return KeyOf(card);
}

}  // namespace

GachaInventoryData& GachaInventoryData::Instance() {
  static GachaInventoryData instance;
  return UpToDate(instance, &GachaInventoryData::InitGachaList);
}

GachaInventoryData::GachaInventoryData() {
  ReadTable(kPrices, Util::ReadFileFromResourceFolder(kPrices).value_or(""),
            [this](const TableLine& line) { m_GachaCardSellingCost[line.Text(0)] = line.Int(1); });
  InitGachaList();
}

// ---- The save ----

void GachaInventoryData::InitGachaList() {
  m_cards.clear();
  m_keys.clear();
  m_unreadKeys.clear();
  const std::string keys = CustomPlayerPref::GetString(PlayerPrefData::Key_GACHA_INVENTORY_KEYS_STRING);
  bool isOld = false;
  for (const std::string& key : Globals::Split(keys, '~')) {
    if (key.empty()) continue;
    std::optional<GachaCard> card = ReadCard(key);
    if (!card) {
      LogWarning("The save has cards of an unknown kind: {}", key);
      m_unreadKeys.push_back(key);
      continue;
    }
    const std::string keyNow = Modernize(*card, key);
    isOld |= keyNow != key;
    if (!keyNow.empty()) Put(keyNow, *card);
  }
  if (!isOld) return;
  for (size_t i = 0; i < m_keys.size(); ++i) SaveQuantity(m_keys[i], m_cards[i]->qty);
  SaveKeys();
}

const GachaCard& GachaInventoryData::Put(const std::string& key, const GachaCard& card) {
  const auto same = std::find(m_keys.begin(), m_keys.end(), key);
  if (same == m_keys.end()) {
    m_keys.push_back(key);
    return *m_cards.emplace_back(std::make_shared<GachaCard>(card));
  }
  GachaCard& owned = *m_cards[static_cast<size_t>(same - m_keys.begin())];
  owned.qty = AddLimited(owned.qty, card.qty);
  return owned;
}

void GachaInventoryData::SaveKeys() const {
  std::vector<std::string> keys = m_keys;
  keys.insert(keys.end(), m_unreadKeys.begin(), m_unreadKeys.end());
  CustomPlayerPref::SetString(PlayerPrefData::Key_GACHA_INVENTORY_KEYS_STRING, fmt::format("{}", fmt::join(keys, "~")),
                              true);
}

// ---- Finding cards ----

std::vector<CardPtr> GachaInventoryData::GetGachaInventoryModDataList() const {
  std::vector<CardPtr> mods;
  std::copy_if(m_cards.begin(), m_cards.end(), std::back_inserter(mods),
               [](const CardPtr& card) { return card->cardType == eCardType::Mod && card->qty > 0; });
  return mods;
}

int GachaInventoryData::GetCardIndex(eCardType type, std::optional<std::string_view> item,
                                     std::optional<std::string_view> subItem) const {
  const auto card = std::find_if(m_cards.begin(), m_cards.end(), [&](const CardPtr& card) {
    return card->cardType == type && (!item || Globals::Equals(card->item, *item)) &&
           (!subItem || Globals::Equals(card->subItem, *subItem));
  });
  return card == m_cards.end() ? -1 : static_cast<int>(card - m_cards.begin());
}
CardPtr GachaInventoryData::GetGachaCardInfo(eCardType type, std::optional<std::string_view> item,
                                             std::optional<std::string_view> subItem) const {
  const int index = GetCardIndex(type, item, subItem);
  return index < 0 ? nullptr : m_cards[static_cast<size_t>(index)];
}

// ---- Changing them ----

void GachaInventoryData::AddGachaCard(const GachaCard& card) {
  const std::string key = KeyOf(card);
  if (key.empty()) return;
  Globals::bIsInventoryButtonBadgeShow = true;
  const size_t count = m_keys.size();
  const GachaCard& owned = Put(key, card);
  if (m_keys.size() > count) SaveKeys();
  SaveQuantity(key, owned.qty);
}

void GachaInventoryData::UpdatePref(const GachaCard& card) const { SaveQuantity(KeyOf(card), card.qty); }

void GachaInventoryData::DeleteCardData(int index) {
  if (index < 0 || index >= std::ssize(m_cards)) return;
  m_cards.erase(m_cards.begin() + index);
  m_keys.erase(m_keys.begin() + index);
  SaveKeys();
}
void GachaInventoryData::DeleteCardData(eCardType type, std::string_view item, std::string_view subItem) {
  DeleteCardData(GetCardIndex(type, item, subItem));
}

void Globals::PutBuffToInventory(eTappableBuff buff, int qty) {
  const auto index = static_cast<size_t>(buff);
  if (index >= std::size(kBoostCodes)) return;
  GachaCard card;
  card.cardType = eCardType::Booster;
  card.item = kBoostCodes[index];
  card.qty = qty;
  GachaInventoryData::Instance().AddGachaCard(card);
}
