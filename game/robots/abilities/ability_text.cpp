#include "game/robots/abilities/ability_text.h"

#include "game/robots/abilities/robot_ability_values.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"

std::string DescribeAbility(const RobotAbilityValues& ability) {
  using enum eRobotAbility;
  const auto percent = [](float share) { return fmt::format("{:g}", share * 100); };
  const std::string chance = percent(ability.m_fProbability), damage = percent(ability.m_factor);
  const int hits = ability.m_iOppHitCnt, seconds = ability.m_iTimeInSecs;
  const auto text = [&ability](const std::vector<TextArgument>& values) {
    return PlayerText::Text(Globals::ToLower(NameOf(ability.m_eRobotAbility)) + "_desc_text", values);
  };
  switch (ability.m_eRobotAbility) {
    case ShatterShock:
      return text({hits, seconds});
    case SystemScramble:
      return text({hits, seconds, chance});
    case EchoStrike:
    case SacredRage:
      return text({chance, damage, seconds});
    case AtomicCollapse:
      return text({chance, damage});
    case ArmorRip:
      return text({hits, chance, damage});
    case ThrowBack:
      return text({hits, damage});
    case Combust:
      return text({ability.m_iPlayerHitCntFactor, ability.m_factor, chance, ability.m_iPlayerHitCnt, seconds});
    case RoyalShockWave:
    case VenomousClaw:
      return text({hits, chance, seconds, damage});
    case SpectralBurn:
      return Globals::GetLegendAbilityText(CorrosiveFists, ability.m_primaryVal);
    default:
      return Globals::GetLegendAbilityText(ability.m_eRobotAbility, ability.m_primaryVal);
  }
}
