/*
 * Tells what is special about a robot by searching its name for fixed pieces, and converts between
 * coins, cash and shards at fixed rates. The search respects case and the pieces are in small
 * letters, so names must come in small letters too. No state is kept here.
 */
#include "game/state/globals_robots.h"

#include "game/state/upper_game.h"

namespace {

constexpr int kCoinsForCash = 666;
constexpr int kShardsForCash = 5;

constexpr std::string_view kOwnSkeletons[] = {"tundrel", "zozav", "sting", "ashkegold"};
constexpr std::string_view kSpecialAbilities[] = {"dynamo",     "pulsewright", "sting",   "velocity",   "quantum",
                                                  "torgangold", "crusher",     "pyrrhon", "hexleygold", "ashkegold"};
constexpr std::string_view kOwnSounds[] = {"highvoltage", "vesuvius", "chiller", "gemstone", "ironchord"};

/// The first piece that the name holds, or an empty text.
std::string_view FindPiece(std::string_view robotName, std::span<const std::string_view> pieces) {
  for (const std::string_view piece : pieces) {
    // The order of the list decides, not the place in the name, which matters when a name holds
    // two pieces.
    if (robotName.find(piece) != std::string_view::npos) return piece;
  }
  return {};
}

}  // namespace

std::string Globals::GetAnimName(std::string_view robotName) {
  const std::string_view own = FindPiece(robotName, kOwnSkeletons);
  return std::string(own.empty() ? "robot" : own);
}

bool Globals::IsDifferentBones(std::string_view robotName) { return !FindPiece(robotName, kOwnSkeletons).empty(); }

bool Globals::IsExclusiveRobot(std::string_view robotName) { return robotName.find("zozav") != std::string_view::npos; }

bool Globals::IsAbilitySpecialRobot(const std::string& robotName) {
  return !FindPiece(robotName, kSpecialAbilities).empty() || UpperGame::HasSacredRage(robotName);
}

bool Globals::isHasUniqueMovesSound(std::string_view robotName) { return !FindPiece(robotName, kOwnSounds).empty(); }

// Drops the fraction: 665 coins are worth 0 cash, 1000 are worth 1 and 1332 are worth 2.
int Globals::GetGoldValue(int iSilver) { return static_cast<int>(static_cast<float>(iSilver) / kCoinsForCash); }
int Globals::GetSilverValue(int iGold) { return iGold * kCoinsForCash; }
// Rounds down to whole cash before it multiplies, so 1000 coins give 5 shards and not 7.
int Globals::GetShardsValueFromSilver(int iSilver) { return GetGoldValue(iSilver) * kShardsForCash; }
int Globals::GetShardsValueFromGold(int iGold) { return iGold * kShardsForCash; }
