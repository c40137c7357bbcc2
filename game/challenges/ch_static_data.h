#pragma once
#include <string>

class ChCategory;
class ChChallenge;
class ChFight;

/// What the player has chosen on the screens of the challenges, each of which sets the next: zone, challenge and fight.
/// It stays for the fight and its result, as long as the program runs. Main thread only.
namespace ChStaticData {

inline int m_CHCatSelected = -1;  ///< from 0; -1: none yet
inline int m_CHFtSelected = 0;    ///< from 0
inline std::string m_CHSelectedCatKey;
inline std::string m_CHSelectedChKey;
inline std::string m_CHSelectedFtKey;
/// A fight was started, and its result is still to be revealed.
inline bool m_bPlayAnimation = true;
inline std::string m_PrvsArenaName;  ///< the next one that is drawn will be another

// Null when nothing is chosen, or something that isn't there.
ChCategory* GetSelectedCat();
/// Also a timed one whose time has run out since: its fight is still to be judged. Only the zone knows what can be
/// played now.
ChChallenge* GetSelectedCh();
ChFight* GetSelectedFt();

/// "RC1_CH1_0", as analytics know the fight.
std::string FightId();

}  // namespace ChStaticData
