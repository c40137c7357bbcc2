#include "game/robots/robot_anims.h"

#include "engine/content/content_check.h"
#include "engine/core/random.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "byor/byor_anims.txt";

eCustomRobotAnimTypes OfferedType(eCustomRobotAnimTypes slot) {
  const bool isSpecial = slot == eCustomRobotAnimTypes::SPECIAL_MOVE_2 || slot == eCustomRobotAnimTypes::SPECIAL_MOVE_3;
  return isSpecial ? eCustomRobotAnimTypes::SPECIAL_MOVE_1 : slot;
}

/// New built robots get random moves, so that there must be some for each slot that has its own.
const ContentQuestions s_questions([](ContentCheck& check) {
  const RobotAnims& anims = RobotAnims::Instance();
  for (const auto& [name, value] : NamesOf(eCustomRobotAnimTypes()).All()) {
    const auto slot = static_cast<eCustomRobotAnimTypes>(value);
    if (slot == eCustomRobotAnimTypes::MAX || slot == eCustomRobotAnimTypes::HEAVY_MOVE_1) continue;
    const std::vector<std::string> robots = anims.GetRobotListForAnim(slot);
    if (robots.empty()) check.Complain("nobody offers a move for " + name, {kTable, 0});
    for (const std::string& robot : robots) check.Wants("robot", Globals::ToLower(robot), {kTable, 0});
  }
});

}  // namespace

std::string RobotAnimData::ToString() const {
  return fmt::format("Robot Anim Type : {}, Robot Name : {}, Price In Coins : {}, Price in Cash : {}",
                     NameOf(m_eAnimType), m_sRobotName, m_iPriceInCoins, m_iPriceInCash);
}

RobotAnims& RobotAnims::Instance() {
  static RobotAnims instance;
  return instance;
}

RobotAnims::RobotAnims() {
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Contains('#')) return;
    m_lRobotAnimData.push_back({line.EnumInAnyCase<eCustomRobotAnimTypes>(0), Globals::ToUpper(line.Text(1)),
                                line.Int(2), line.Int(3), line.Text(4), line.Text(5), line.Text(6) == "Y",
                                line.Text(7) == "Y"});
  });
}

const RobotAnimData* RobotAnims::GetRobotAnimData(eCustomRobotAnimTypes type, std::string_view robotName) const {
  for (const RobotAnimData& anim : m_lRobotAnimData) {
    if (anim.m_eAnimType == OfferedType(type) && anim.m_sRobotName == Globals::ToUpper(robotName)) return &anim;
  }
  return nullptr;
}

std::vector<const RobotAnimData*> RobotAnims::GetRobotAnimList(eCustomRobotAnimTypes type) const {
  std::vector<const RobotAnimData*> anims;
  for (const RobotAnimData& anim : m_lRobotAnimData) {
    if (anim.m_eAnimType == type) anims.push_back(&anim);
  }
  return anims;
}

std::vector<std::string> RobotAnims::GetRobotListForAnim(eCustomRobotAnimTypes slot) const {
  std::vector<std::string> robots;
  for (const RobotAnimData* anim : GetRobotAnimList(OfferedType(slot))) robots.push_back(anim->m_sRobotName);
  return robots;
}

std::string RobotAnims::GetRandomAnim(eCustomRobotAnimTypes type) const {
  const auto anims = GetRobotAnimList(type);
  return anims.empty() ? ""
                       : anims[static_cast<size_t>(Random::Range(0, static_cast<int>(anims.size())))]->m_sRobotName;
}
