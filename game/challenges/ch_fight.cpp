#include "game/challenges/ch_fight.h"

#include "game/challenges/ch_fields.h"
#include "game/challenges/challenges_info.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

namespace {

using OppoData = ChFight::OppoData;
using PaintData = ChFight::PaintData;

/// Record `index` of a list that grows up to it.
template <class Record>
Record& At(std::vector<Record>& list, const ChField& field, size_t count) {
  const size_t index = field.Index(count);
  if (list.size() <= index) list.resize(index + 1);
  return list[index];
}
ChFight::ModifierData& Modifier(ChFight& fight, const ChField& field) {
  return At(fight.m_Modifiers, field, ChFight::MAX_FTMOD_COUNT);
}
ChFight::RewardData& Reward(ChFight& fight, const ChField& field) {
  return At(fight.m_Rewards, field, ChFight::MAX_REWARD_COUNT);
}

// ---- Opponents and their paint stand in tables of their own, which fights of all challenges share ----

const ChRule<PaintData> kPaintRules[] = {
    {"TT", [](PaintData& paint, const ChField& field) { paint.m_TextureType = field.text; }},
    {"MC", [](PaintData& paint, const ChField& field) { paint.m_MainColor = field.text; }},
    {"SC", [](PaintData& paint, const ChField& field) { paint.m_IIndColor = field.text; }},
    {"TC", [](PaintData& paint, const ChField& field) { paint.m_IIIrdColor = field.text; }},
};

const ChRule<OppoData> kStockRobotRules[] = {
    {"RN", [](OppoData& robot, const ChField& field) { robot.m_Name = field.text; }},
    {"RO", [](OppoData& robot, const ChField& field) { robot.m_RipOffLevel = field.Enum<eRipOffLevel>(); }},
};

template <size_t Part>
void ReadPart(OppoData& robot, const ChField& field) {
  robot.m_BodyPartsOf[Part] = field.text;
}
template <size_t Move>
void ReadMove(OppoData& robot, const ChField& field) {
  robot.m_AnimOf[Move] = field.text;
}
const ChRule<OppoData> kBuiltRobotRules[] = {
    {"T", [](OppoData& robot, const ChField& field) { robot.m_Tier = field.Int(); }},
    {"RN", [](OppoData& robot, const ChField& field) { robot.m_Name = field.text; }},
    {"RO", [](OppoData& robot, const ChField& field) { robot.m_RipOffLevel = field.Enum<eRipOffLevel>(); }},
    {"HD", ReadPart<0>},
    {"TO", ReadPart<1>},
    {"RH", ReadPart<2>},
    {"LH", ReadPart<3>},
    {"RL", ReadPart<4>},
    {"LL", ReadPart<5>},
    {"I", ReadMove<0>},
    {"SP1", ReadMove<1>},
    {"SP2", ReadMove<2>},
    {"SP3", ReadMove<3>},
    {"RIP", ReadMove<4>},
    {"HM1", ReadMove<5>},
    {"HM2", ReadMove<6>},
    {"HM3", ReadMove<7>},
    {"HM4", ReadMove<8>},
    {"HM5", ReadMove<9>},
    {"W", ReadMove<10>},
};

/// From the first line that begins with the id.
template <class Record>
Record Find(const std::string& table, const std::string& id, std::span<const ChRule<Record>> rules) {
  std::optional<Record> found;
  ReadTable(table, [&](const TableLine& line) {
    if (found || !Globals::StartsWith(line.Text(0), id)) return;
    found.emplace();
    ReadChRecord(table, line, *found, rules);
  });
  if (!found) throw std::runtime_error(table + " has no such line");
  return *found;
}

OppoData FindOpponent(const std::string& id) {
  if (Globals::StartsWith(id, "R")) {
    return Find<OppoData>("challenges/CH_Robots.txt", id, kStockRobotRules);
  }
  OppoData robot = Find<OppoData>("challenges/CH_CustomRobot.txt", id, kBuiltRobotRules);
  robot.isBuilt = true;
  return robot;
}

/// By the code that it has as a reward.
eTappableBuff BoostOf(const std::string& code) {
  const auto boost = Globals::GetRewardItemFromChallengeReward(code + "-1");
  return boost && boost->m_type == eRewardType::Boost ? Globals::GetBoostOfReward(boost->m_name)
                                                      : eTappableBuff::INVALID;
}

// ---- A fight. What is said of the opponent stands behind his id ----

std::optional<APS> BoundOf(const ChField& field) {
  return field.text == "0" ? std::nullopt : std::optional(field.Strength());
}

const ChRule<ChFight> kRules[] = {
    {"E_C", [](ChFight& fight, const ChField& field) { fight.m_EngConsumed = std::max(field.Int(), 0); }},
    {"C_DMG",
     [](ChFight& fight, const ChField& field) { fight.m_CDmgFileName = "critical_damage/" + field.text + ".txt"; }},
    {"AR", [](ChFight& fight, const ChField& field) { fight.m_Arena = field.text; }},
    {"DIFFI", [](ChFight& fight, const ChField& field) { fight.m_Difficulty = field.text; }},
    {"AI_BT", [](ChFight& fight, const ChField& field) { fight.m_Boost = BoostOf(field.text); }},
    {"AI_APS_MIN", [](ChFight& fight, const ChField& field) { fight.m_OppoData.m_APS_MIN = BoundOf(field); }},
    {"AI_APS_MAX", [](ChFight& fight, const ChField& field) { fight.m_OppoData.m_APS_MAX = BoundOf(field); }},
    {"IGNORE_DIFFI", [](ChFight& fight, const ChField& field) { fight.m_OppoData.m_HardcodedAPS = field.Strength(); }},
    {"AI_CP",
     [](ChFight& fight, const ChField& field) {
       fight.m_PaintData = Find<PaintData>("challenges/CH_ColorPacks.txt", field.text, kPaintRules);
       fight.isPainted = true;
     }},
    {"F_RW", [](ChFight& fight, const ChField& field) { fight.m_FtReward = std::max(field.Int(), 0); }},
    {"F_C*", [](ChFight& fight, const ChField& field) { Modifier(fight, field).m_Mod = field.Enum<Ch_FtMod_Const>(); }},
    {"F_V*", [](ChFight& fight, const ChField& field) { Modifier(fight, field).m_Val = field.text; }},
    {"F_T*", [](ChFight& fight, const ChField& field) { Modifier(fight, field).m_TextKey = field.text; }},
    {"R_C*", [](ChFight& fight, const ChField& field) { Reward(fight, field).m_Cond = field.Enum<Ch_FtRw_Const>(); }},
    {"R_V*", [](ChFight& fight, const ChField& field) { Reward(fight, field).m_Val = field.text; }},
    {"R_T*", [](ChFight& fight, const ChField& field) { Reward(fight, field).m_TextKey = field.text; }},
    {"R_R*", [](ChFight& fight, const ChField& field) { Reward(fight, field).m_Rw = field.text; }},
    {"AI_R*", [](ChFight& fight, const ChField& field) { fight.m_OppoData = FindOpponent(field.text); }},
    {"EL_COND",
     [](ChFight& fight, const ChField& field) { fight.m_OppoData.m_rpsCondition = field.Enum<eRpsElementCond>(); }},
    {"P_NO",
     [](ChFight& fight, const ChField& field) {
       fight.m_OppoData.m_noOfElemetalPart = Globals::Equals(field.text, "NONE") ? 0 : field.Int();
     }},
    {"C_TYPE",
     [](ChFight& fight, const ChField& field) { fight.m_OppoData.m_partCatagory = field.Enum<eRobotCategory>(); }},
};

}  // namespace

std::string ChFight::ModifierData::GetText() const { return ChallengesInfo::FormatStringWithData(m_TextKey, m_Val); }
std::string ChFight::RewardData::GetText() const { return ChallengesInfo::FormatStringWithData(m_TextKey, m_Val); }

ChFight::ChFight(const std::string& table, const TableLine& line, int index) : m_Key(line.Text(0)), m_index(index) {
  ReadChRecord<ChFight>(table, line, *this, kRules);
  if (m_OppoData.m_Name.empty()) throw std::runtime_error("nobody fights there");
}

std::string ChFight::GetFtName() const { return fmt::format("{} {}", PlayerText::Text("fight_text"), m_index + 1); }

bool ChFight::IsDaily() const {
  const auto isToWin = [](const RewardData& reward) { return reward.m_Cond == Ch_FtRw_Const::RW_WIN_FIGHT; };
  return m_Rewards.size() == MAX_REWARD_COUNT && std::ranges::all_of(m_Rewards, isToWin);
}
