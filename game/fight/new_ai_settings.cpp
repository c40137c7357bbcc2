#include "game/fight/new_ai_settings.h"

namespace {

constexpr const char* kSpecialMoves = "AIConfig/AISpMoveProbabilities.txt";

}  // namespace

void NewAISettings::ReadSheet() {
  AISheetReader sheet(name.empty() ? "AI sheet" : name, aiDataFile);
  sheet.Read(AggressiveProbabilities);
  sheet.Read(DefensiveProbabilities);
  sheet.ReadHundredths(MinRange);
  sheet.ReadHundredths(RangeMid);
  sheet.ReadHundredths(RangeFar);
  sheet.Read(AIUpdateStepSecs);
  sheet.Read(ExecutionDelay);
  sheet.Read(BlockHoldMinMax);
  sheet.Read(IdleHoldMinMax);
  sheet.Read(MoveAwayHoldMinMax);
  sheet.ReadHundredths(MoveAwayRangePercent);
  sheet.ReadTolerantly(ShowAggressivenessAfterMinMax);
  sheet.Read(AttackChoicesLP_HP_HPFar);
  sheet.Read(AttackChoicesCounterMove);
  sheet.Read(LPComboAttackChoices);
  sheet.Read(HPComboAttackChoices);
  sheet.Read(RipOffProbabilities);
}

void NewAISettings::ReadSpecialMoves() {
  size_t tier = 0;
  ReadTable(kSpecialMoves, [&](const TableLine& line) {
    if (tier == SpMovePobabilities.size()) throw std::runtime_error("there are no more tiers");
    auto& row = SpMovePobabilities[tier++];
    for (size_t i = 0; i < row.size(); ++i) row[i] = static_cast<float>(line.Int(i + 1));
  });
}
