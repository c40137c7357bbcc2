#include "game/store/packs/pack_items.h"

#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/table_lines.h"

namespace {

using Fields = std::vector<std::string>;

bool IsPart(const Fields& fields) {
  return RewardCodes::ReadPart(fields[1], fields[0], fields[2], fields[3]).has_value();
}
bool IsMove(const Fields& fields) { return RewardCodes::ReadMove(fields[1] + "-" + fields[0]).has_value(); }

void ReadFields(const std::string& path, size_t count, bool (*isRight)(const Fields&),
                std::map<std::string, Fields>& table) {
  ReadTable(path, [&](const TableLine& line) {
    Fields fields;
    for (size_t i = 1; i <= count; ++i) fields.push_back(line.Text(i));
    if (!isRight(fields)) throw std::runtime_error("it names something unknown");
    if (!table.emplace(Globals::ToUpper(line.Text(0)), fields).second) {
      throw std::runtime_error(line.Text(0) + " is there already");
    }
  });
}

const Fields& Find(const std::map<std::string, Fields>& table, const std::string& id) {
  const auto found = table.find(id);
  if (found == table.end()) throw std::runtime_error("there is no part or move " + id);
  return found->second;
}

}  // namespace

PackItems::PackItems(const std::string& folder) {
  ReadFields(folder + "/Parts.txt", 4, IsPart, m_dictParts);
  ReadFields(folder + "/Animations.txt", 2, IsMove, m_dictAnimations);
}

std::vector<std::string> PackItems::ReadInfo(eStaterPackItemType type, const std::string& info) const {
  switch (type) {
    using enum eStaterPackItemType;
    case PART:
      return Find(m_dictParts, info);
    case ANIMATION:
      return Find(m_dictAnimations, info);
    case BOOST:
      if (Globals::GetBoostOfReward(Globals::ToLower(info)) == eTappableBuff::INVALID) break;
      return {info};
    case LEGENDROBOT:
      if (!RewardCodes::ReadRobot(info)) break;
      return {info};
    default:
      return {};
  }
  throw std::runtime_error("there is no boost or robot " + info);
}

std::vector<StarterPackItem> PackItems::Read(const TableLine& line, size_t firstColumn) const {
  std::vector<StarterPackItem> items;
  for (size_t column = firstColumn; column < firstColumn + kColumns; column += 3) {
    if (!line.Has(column)) continue;
    const auto type = line.Enum<eStaterPackItemType>(column);
    const int quantity = line.Int(column + 1);
    const std::string info = line.Has(column + 2) ? Globals::ToUpper(line.Text(column + 2)) : "";
    items.push_back({type, quantity, ReadInfo(type, info)});
  }
  return items;
}
