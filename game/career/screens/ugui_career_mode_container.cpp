#include "game/career/screens/ugui_career_mode_container.h"

#include "game/career/ladder.h"
#include "game/career/tournament.h"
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
  if (isTournament) ShowProgress(InTournament(selectedTier), selectedTier);
  if (!isLadder) return;
  ShowProgress(OnLadder(selectedTier), selectedTier);
  labelUnlockCondition->SetText(BaseScreen::GetValueText("earn_mode_lock_text"));
}

Ugui_CareerModeContainer::Progress Ugui_CareerModeContainer::InTournament(int tier) {
  const Tournament& tournament = Tournament::Instance();
  const int all = tournament.GetTotalFights(tier);
  const int progressed = tournament.CurrentProgressedTier();
  if (tournament.IsAllTournamentFightComplete() || tier < progressed) return {all, all};
  return {tier == progressed ? tournament.PlayerProgressionFightIndex() : 0, all};
}

Ugui_CareerModeContainer::Progress Ugui_CareerModeContainer::OnLadder(int tier) {
  const int all = LadderHandler::Instance().Of(tier).GetMaxLadderFights();
  return {Ladder::IsLadderCompleted(tier) ? all : Ladder::GetLadderFightNoFinished(tier), all};
}

void Ugui_CareerModeContainer::ShowProgress(const Progress& progress, int tier) {
  imgProgressBar->SetValue(progress.Share());
  labelRegionTitle->SetText(BaseScreen::GetValueText(std::to_string(tier) + "_fullname_text"));
  labelFightno->SetText(fmt::format("{} / {}", progress.done, progress.all));
}

void Ugui_CareerModeContainer::OnContainerBtnClicked(Control& toggle) {
  if (_callbackfunc && toggle.IsOn()) _callbackfunc(_gamemode);
}
