#include "game/state/purse/reward_box.h"

#include "engine/core/members.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

using enum eRewardType;
using PlayerText::Text;

void RewardItem::Describe(Members& m) { m("type", m_type)("name", m_name)("qty", m_quantity); }

std::string RewardItem::ToString() const {
  return fmt::format("Type {}, Name {}, Qty {}", NameOf(m_type), m_name, m_quantity);
}

std::string RewardBox::ToString() const {
  return fmt::format("ID {}, Type {}, Count {}", m_boxID, m_boxType, m_rewardItems.size());
}

std::string RewardItem::GetRewadText() const {
  const std::string name = Globals::GetRewardItemName(*this);
  switch (m_type) {
    case Boost: {
      const eTappableBuff boost = Globals::GetBoostOfReward(m_name);
      if (boost == eTappableBuff::INVALID) return {};
      return name + "\n" + Text("desc_text_" + NameOf(boost), {UpperGame::GetBuffDuration(boost)});
    }
    case Modules:
      return name + " " + PlayerText::InCapitals(Text("module_text")) + "\n" + Text("module_use_text");
    case Shards:
      return name + "\n" + Text("carboncore_use_text");
    case Steel:
      return name + "\n" + Text("steel_disc_txt");
    case Mod: {
      const auto mod = RewardCodes::ReadMod(m_name);
      if (!mod) return {};
      return fmt::format("{} : {}\n{}", Text(Globals::ToLower(NameOf(mod->mod)) + "_header"),
                         Text(Globals::ToLower(NameOf(mod->potency)) + "_text"),
                         Globals::GeModDescText(mod->mod, mod->potency));
    }
    case Core:
      return name + "\n" + Text("core_disc_text");
    case Box:
    case Byor:
      return {};
    default:
      return name;
  }
}

RewardDiscription RewardItem::GetRewadDiscription() const {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const auto currency = [this](const std::string& id, int balance) {
    return RewardDiscription{std::to_string(m_quantity), id, "Source", std::to_string(balance)};
  };
  switch (m_type) {
    case Currency:
      if (Globals::Contains(m_name, "coin")) return currency("1", purse.Coins());
      if (Globals::Contains(m_name, "cash")) return currency("3", purse.Cash());
      return {};
    case Modules: {
      const auto element = RewardCodes::ReadElement(m_name);
      if (!element || m_quantity < 0) return {};
      return currency(Globals::GetElementQVAId(*element), purse.GetElementalCurrency(*element));
    }
    case Shards: {
      const auto card = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards);
      return currency("10", card ? card->qty : 0);
    }
    case Steel:
      return currency("8", purse.Steel());
    case Core:
      return currency("9_" + Globals::ToLower(m_name), purse.GetRobotCores(m_name));
    default:
      return {};
  }
}
