#include "game/earlier/challenge_list.h"

#include "engine/content/content_check.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_category.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_qva.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

namespace {

const RegisterComponent<ChallengeList> s_class;

constexpr int kGroups = 5;      // as many as tabs
constexpr float kGlide = 0.5f;  // seconds to the chosen one

std::string NameOfGroup(int group) { return Globals::ToLower(NameOf(static_cast<eLeague>(group))) + "_text"; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int group = 0; group < kGroups; ++group) check.Wants("text", NameOfGroup(group));
});

/// Challenges without a tab of their own stand under the first one.
int GroupOf(const ChCategory& zone, const ChChallenge& challenge) {
  const std::string& key = challenge.m_SubCategoryNameKey;
  const bool hasTab = zone.m_HasSubCat && key.size() == 1 && key[0] >= '0' && key[0] < '0' + kGroups;
  return hasTab ? key[0] - '0' : 0;
}

const ChChallenge& FirstOf(const ChCategory& zone) {
  return **std::ranges::min_element(zone.GetAllChallenges(), {},
                                    [&](const auto& challenge) { return GroupOf(zone, *challenge); });
}

void Choose(const std::string& key) {
  ChStaticData::m_CHSelectedChKey = key;
  ChStaticData::m_CHFtSelected = 0;
  ChallengesQVA::SendQVA(ChallengesQVA::CH_EXLPORE);
}

}  // namespace

void ChallengeList::Start() {
  int group = 0;
  for (RadioButton* tab : Tabs()) {
    tab->changed.Add([this, group](Control& changed) {
      if (changed.IsOn()) OnGroupTapped(group);
    });
    ++group;
  }
}

void ChallengeList::Show() {
  // Not every way here leads past the zones.
  if (!ChStaticData::GetSelectedCat()) ChStaticData::m_CHCatSelected = 0;
  ChCategory* zone = ChStaticData::GetSelectedCat();
  if (!zone) return;
  ChStaticData::m_CHSelectedCatKey = zone->m_Key;
  zone->AddActiveTimeBasedChallenge();
  if (zone->GetAllChallenges().empty()) return;
  const ChChallenge* before = zone->GetChallenge(ChStaticData::m_CHSelectedChKey);
  const ChChallenge& chosen = before ? *before : FirstOf(*zone);
  const int chosenGroup = GroupOf(*zone, chosen);
  int group = 0;
  for (RadioButton* tab : Tabs()) {
    tab->object->SetActive(std::ranges::any_of(
        zone->GetAllChallenges(), [&](const auto& challenge) { return GroupOf(*zone, *challenge) == group; }));
    tab->SetText(zone->m_HasSubCat ? BaseScreen::GetValueText(NameOfGroup(group)) : zone->GetCatName());
    if (group == chosenGroup) tab->SetOnSilently(true);
    ++group;
  }
  ShowGroup(chosenGroup);
  Choose(chosen.m_Key);
  ShowChosen(0);
  ChallengesQVA::SendQVA(ChallengesQVA::CH_ZONE_SELECTION);
}

void ChallengeList::ShowGroup(int group) {
  m_scroll->Clear();
  m_items.clear();
  const ChCategory& zone = *ChStaticData::GetSelectedCat();
  int place = -1;
  for (const auto& challenge : zone.GetAllChallenges()) {
    ++place;
    if (GroupOf(zone, *challenge) != group) continue;
    auto& item = Object::Copy(*m_pattern->object, m_scroll->Holder())->Need<Ugui_ChallengeContainer>();
    item.EnableChallenge(*challenge, place);
    item.LetLockedBeChosen();
    item.OnChosen.Add(this, &ChallengeList::OnChallengeTapped);
    item.object->Need("new_tag").SetActive(challenge->m_bShowNewTag);
    item.object->Need("completed").SetActive(ChPrefs::HasPlayerWonAllRewardsFor(challenge->m_Key));
    m_items.emplace_back(&item);
  }
}

void ChallengeList::ShowChosen(float seconds) {
  for (const auto& item : m_items) {
    const bool isChosen = item->object->Name() == ChStaticData::m_CHSelectedChKey;
    item->object->Need("chosen").SetActive(isChosen);
    if (isChosen) m_scroll->ScrollToItem(item->object, seconds);
  }
}

void ChallengeList::OnGroupTapped(int group) {
  ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
  ShowGroup(group);
  if (m_items.empty()) {  // the time of its only challenge has run out meanwhile
    Show();
  } else {
    Choose(m_items.front()->object->Name());
    ShowChosen(0);
  }
  groupTapped();
}

/// Offers wait for a player who looks at the same challenge again and again.
void ChallengeList::OnChallengeTapped() {
  Choose(ChStaticData::m_CHSelectedChKey);
  ShowChosen(kGlide);
  const std::string looks = ChStaticData::m_CHSelectedChKey + PlayerPrefData::KeySuffix_ExploredCount;
  CustomPlayerPref::SetInt(looks, CustomPlayerPref::GetInt(looks) + 1, true);
  challengeTapped();
  MainController& menu = ScreenCalls::Menu();
  if (menu.CurrentPopUpType() == ePopupType::NONE &&
      UpperOffers::IsOfferAvailable(ePlacement::CHALLENGE_SELECTION, eConditionType::EXPLORE_CHALLENGE)) {
    menu.ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}
