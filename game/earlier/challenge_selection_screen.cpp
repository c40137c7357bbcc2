#include "game/career/upper_offers.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/screens/challenge_selection_screen_ugui.h"
#include "game/earlier/challenge_list.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"

/// The challenges of a zone alone in the earlier menu, behind the screen of a challenge.
class ChallengeSelectionScreen final : public ChallengeSelectionScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;

  void Start() override;

 private:
  void LoadChallenges(const ChCategory::Challenges&) override;
  /// New players don't come here.
  void SetupTutorial() override {}

  static inline int selctedCatIndex = -1;  // the zone that it showed last, also before a fight

  Child<ChallengeList> m_list{this, "challenge_list"};
};

static const RegisterComponent<ChallengeSelectionScreen> s_class;

void ChallengeSelectionScreen::Start() {
  m_list->challengeTapped.Add([] { ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN); });
  ChallengeSelectionScreen_UGUI::Start();
}

void ChallengeSelectionScreen::ShowScreen(int index, int subIndex) {
  ChallengeSelectionScreen_UGUI::ShowScreen(index, subIndex);
  if (UpperOffers::IsOfferAvailable(ePlacement::CHALLENGE_SELECTION, {})) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

/// Another zone than last time begins with its first challenge.
void ChallengeSelectionScreen::LoadChallenges(const ChCategory::Challenges&) {
  const int zone = ChStaticData::m_CHCatSelected;
  if (std::exchange(selctedCatIndex, zone) != zone) ChStaticData::m_CHSelectedChKey.clear();
  m_list->Show();
}
