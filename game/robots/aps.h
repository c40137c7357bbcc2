#pragma once
#include <string>

/// How much each attribute counts in a robot's rank. Prices can replace the built-in weights.
struct RankWeights {
  int armorFact = 25;
  int powerFact = 2;
  int criticalFact = 4;  ///< of speed

  /// Takes the weights that the price list has now. What is not above 0 is no weight.
  void UpdateMultiplierValues();
  static RankWeights Current();
};

/// The strength of a robot, a part or one of their upgrade stages. The game shows it as one number, the rank.
/// A record keeps the weights it was made with, and so do its C++ copies: they are the same record. `Renewed` makes a
/// new one, which may have another rank.
class APS {
 public:
  static constexpr float MaxArmor = 10000;
  static constexpr float MaxPower = 1000;
  static constexpr float MaxSpeed = 100;          ///< at which moves take their shortest time
  static constexpr float AvgBaseDamageByHit = 8;  ///< by which power is divided to get the damage of a hit

  APS() : APS(0, 0, 0) {}
  APS(float armor, float power, float speed, const RankWeights& weights = RankWeights::Current())
      : armor(armor), power(power), speed(speed), m_weights(weights) {}
  APS Renewed() const { return {armor, power, speed}; }

  float Armor() const { return armor; }
  float Power() const { return power; }
  float Speed() const { return speed; }
  /// Rounded once: the rank of a sum may differ from the sum of the ranks.
  int Rank() const;
  std::string ToString() const;

  // Each attribute for itself; the result has today's weights.
  friend APS operator+(const APS& a, const APS& b) { return {a.armor + b.armor, a.power + b.power, a.speed + b.speed}; }
  friend APS operator-(const APS& a, const APS& b) { return {a.armor - b.armor, a.power - b.power, a.speed - b.speed}; }
  friend APS operator*(const APS& a, const APS& b) { return {a.armor * b.armor, a.power * b.power, a.speed * b.speed}; }
  friend APS operator*(const APS& a, float factor) { return {a.armor * factor, a.power * factor, a.speed * factor}; }
  friend APS operator*(float factor, const APS& a) { return a * factor; }

 private:
  float armor;
  float power;
  float speed;
  RankWeights m_weights;
};
