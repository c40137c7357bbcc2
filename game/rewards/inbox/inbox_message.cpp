#include "game/rewards/inbox/inbox_message.h"

#include "engine/core/log.h"
#include "game/home/top_bar.h"
#include "game/plugins/inbox/inbox.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/table_lines.h"
#include "game/utils/json_value.h"

using namespace QVPlugins::InboxSystem;

namespace {

bool IsYes(const std::string& field) { return field.find("YES") != field.npos; }

/// Of a JSON value, also of a number.
std::string TextOf(const JsonValue& value) {
  if (const std::string* text = value.AsText()) return *text;
  return value.AsInt() ? std::to_string(*value.AsInt()) : "";
}

void Push(const std::string& name, const std::string& description, std::string data, const std::string& source = {}) {
  const auto reward = std::make_shared<Reward>();
  reward->SetRewardName(name);
  reward->SetDescription(description);
  reward->SetRewardData(std::move(data));
  if (!source.empty()) reward->SetUniqueIdForDev(source);
  reward->createdTimeStamp = Inbox::GetCurrentTimeMills();
  Inbox::PushLocalRewardToInbox(reward);
  TopBar::SetInboxDirty();
}

}  // namespace

// ---- Reading ----

InboxMessage::InboxMessage(std::shared_ptr<Reward> rwd) : m_RefRewardMsg(std::move(rwd)) {
  const std::string data = m_RefRewardMsg->RewardData();
  const JsonValue json = Json::Deserialize(data);
  if (!json.AsMap()) {
    ReadList(data);
    return;
  }
  const JsonValue& reward = json["REWARD"];
  if (!reward.AsMap()) return;
  m_bIsRewardMessage = true;
  const std::string type = TextOf(reward["cardtype"]);
  if (const auto known = NamesOf(eRewardType()).ValueIgnoringCase(type)) {
    m_RewardItem.push_back(
        {static_cast<eRewardType>(*known), TextOf(reward["item"]), Globals::ConvertToInt(TextOf(reward["qty"]))});
  } else {
    LogWarning("The inbox has a reward of an unknown type: {}", data);
  }
}

/// "YES,NO,link,its text,rewards", and up to four more.
void InboxMessage::ReadList(const std::string& data) {
  std::vector<std::string> fields = Globals::Split(data, ',');
  if (fields.size() < 5) return;
  fields.resize(std::max<size_t>(fields.size(), 9));
  m_bIsRewardMessage = IsYes(fields[0]);
  if (m_RefRewardMsg->expiredTimeStamp > 0) m_ExpiryTimeStampInSecs = m_RefRewardMsg->expiredTimeStamp / 1000;
  m_bIsTimerActive = IsYes(fields[1]) && m_ExpiryTimeStampInSecs > 0;
  m_URL = fields[2];
  m_URLText = fields[3];
  const auto place = static_cast<UIFeedNavigation>(fields[5].empty() ? 0 : Globals::ConvertToInt(fields[5]));
  if (!NamesOf(place).Name(static_cast<int>(place)).empty()) navigate = place;
  m_buttonName = fields[6];
  m_productId = fields[7];
  m_showPopup = IsYes(fields[8]);
  if (fields[4].empty()) return;
  for (const std::string& text : Globals::Split(fields[4], '~')) {
    if (auto item = GetRewardItem(text)) m_RewardItem.push_back(std::move(*item));
  }
}

int64_t InboxMessage::ElapseTime() const {
  const int64_t now = Inbox::GetCurrentTimeMills() / 1000;
  return std::max<int64_t>(m_ExpiryTimeStampInSecs - now, 0);
}

bool InboxMessage::RewardValid() const {
  return !m_RewardItem.empty() && m_bIsRewardMessage && !m_RefRewardMsg->IsRewardVisited() &&
         !m_RefRewardMsg->IsExpired();
}

// ---- Rewards as text ----

std::optional<RewardItem> InboxMessage::GetRewardItem(const std::string& rewardItemstring) {
  try {
    const TableLine line(rewardItemstring, 0, ';');
    RewardItem item{.m_type = line.EnumInAnyCase<eRewardType>(0), .m_quantity = line.Text(5).empty() ? 1 : line.Int(5)};
    const bool isMod = item.m_type == eRewardType::Mod;
    item.m_name = line.Text(1);
    size_t next = 2;
    if (isMod) {
      const auto mod = RewardCodes::ReadMod(line.Text(1), line.Text(2));
      if (!mod) throw std::runtime_error("there is no such mod");
      item.m_name = RewardCodes::Write(*mod);
      next = 3;
    }
    for (; next < 5; ++next) {
      if (!line.Text(next).empty()) item.m_name += (isMod ? "_" : "-") + line.Text(next);
    }
    return item;
  } catch (const std::exception& error) {
    LogWarning("The reward \"{}\" is left out: {}", rewardItemstring, error.what());
    return {};
  }
}

std::string InboxMessage::Write(const RewardItem& item) {
  std::vector<std::string> fields = Globals::Split(item.m_name, item.m_type == eRewardType::Mod ? '_' : '-');
  fields.resize(4);
  const auto mod = item.m_type == eRewardType::Mod ? RewardCodes::ReadMod(item.m_name) : std::nullopt;
  if (mod) {
    fields[0] = NameOf(mod->mod);
    fields[1] = NameOf(mod->potency);
  }
  return fmt::format("{};{};{}", NameOf(item.m_type), fmt::join(fields, ";"), item.m_quantity);
}

// ---- Writing messages ----

void Globals::PushRewardToInBox(eRewardType rewardType, const std::string& item, int qty, const std::string& rwdName,
                                const std::string& rwdDiscription) {
  JsonValue::Map reward;
  reward["cardtype"] = NameOf(rewardType);
  reward["qty"] = std::to_string(qty);
  reward["item"] = item;
  JsonValue::Map message;
  message["REWARD"] = std::move(reward);
  Push(rwdName, rwdDiscription, Json::Serialize(std::move(message)));
}

void Globals::PushRewardToInBox(const std::string& name, const std::string& description,
                                const std::vector<RewardItem>& rewardItems, const std::string& source) {
  std::vector<std::string> items;
  for (const RewardItem& item : rewardItems) items.push_back(InboxMessage::Write(item));
  Push(name, description, fmt::format("YES,,,,{}", fmt::join(items, "~")), source);
}

void InboxMessage::PushMessage(const std::string& description) {
  Push("Test Inbox NAV4", description, "NO,NO,https://www.google.com,Click Google,,3,NAV STORE GOLD");
}

void InboxMessage::PushReward(const std::string& name, const std::string& description) {
  Globals::PushRewardToInBox(name, description,
                             {{eRewardType::Legend, "Hexley-Bronze", 1}, {eRewardType::Boost, "DOUBLEDAMAGE", 1}});
}
