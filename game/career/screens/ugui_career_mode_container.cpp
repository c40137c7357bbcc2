#include "game/career/screens/ugui_career_mode_container.h"

#include "game/career/mode_progress.h"
#include "game/career/tier_looks.h"
#include "game/menu/base_screen.h"

static const RegisterComponent<Ugui_CareerModeContainer> s_class;

void Ugui_CareerModeContainer::Created() {
  toggleModeBtn->changed.Add(this, &Ugui_CareerModeContainer::OnContainerBtnClicked);
}

void Ugui_CareerModeContainer::EnableContainer(eGameModes gamemode, Callback callbackfunc, int selectedTier,
                                               bool isLocked) {
  _callbackfunc = std::move(callbackfunc);
  _gamemode = gamemode;
  toggleModeBtn->SetOnSilently(false);
  toggleModeBtn->SetInteractable(!isLocked);
  const bool isSparring = gamemode == eGameModes::FREESPARRING, isTournament = gamemode == eGameModes::TOURNAMENT;
  const bool isLadder = gamemode == eGameModes::LADDER;
  imgfreesparringcard->SetActive(isSparring);
  imgtornamentcard->SetActive(isTournament);
  imgtimeattackcard->SetActive(isLadder);
  transLockedSection->SetActive(isLocked);
  transProgressSection->SetActive(!isSparring && !isLocked);
  const char* title = isSparring ? "freesparring_text" : isTournament ? "tournament_text" : "earnheader_text";
  labelModeTitle->SetText(BaseScreen::GetValueText(title));
  if (!isSparring) ShowProgress(selectedTier);
  labelUnlockCondition->SetText(BaseScreen::GetValueText("earn_mode_lock_text"));
}

void Ugui_CareerModeContainer::ShowProgress(int tier) {
  const ModeProgress progress = ModeProgress::Of(_gamemode, tier);
  imgProgressBar->SetValue(progress.Share());
  labelRegionTitle->SetText(TierName(tier));
  labelFightno->SetText(fmt::format("{} / {}", progress.done, progress.all));
}

void Ugui_CareerModeContainer::OnContainerBtnClicked(Control& toggle) {
  if (_callbackfunc && toggle.IsOn()) _callbackfunc(_gamemode);
}
