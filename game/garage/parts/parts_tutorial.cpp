#include "game/garage/parts/parts_tutorial.h"

#include "game/menu/base_screen.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"

namespace {

const RegisterComponent<PartsTutorial> s_class;

using State = eTutorialStates;

enum class Voice { None, Veil, Narrator };
/// Each shows what the ones before it show.
enum class Blocks { None, Body, Parts, All };
enum class Pointer { None, Head, Torso, Part, Back };

}  // namespace

struct PartsTutorial::Step {
  State state = State::NONE;
  Voice voice = Voice::None;
  Blocks blocks = Blocks::All;
  const char* bodyPart = nullptr;  // the only button that can be tapped
  Pointer pointer = Pointer::None;
  bool arePartsShut = false;
};

void PartsTutorial::Show() {
  static constexpr Step kSteps[] = {
      {State::PARTSEL_INTRODUCTION, Voice::Veil, Blocks::None, ""},
      {State::PARTSEL_GET_STARTED, Voice::Veil, Blocks::Body, ""},
      {State::PARTSEL_SELECT_HEAD, Voice::None, Blocks::Body, "m_btnHead", Pointer::Head},
      {State::PARTSEL_APPLY_ONE_OF_HEAD, Voice::Narrator, Blocks::Parts, "m_btnHead", Pointer::Part},
      {State::PARTSEL_SELECT_TORSO, Voice::Narrator, Blocks::Parts, "m_btnTorso", Pointer::Torso, true},
      {State::PARTSEL_APPLY_ONE_OF_TORSO, Voice::None, Blocks::Parts, "m_btnTorso", Pointer::Part},
      {State::PARTSEL_CUSTOMIZATION_COMPLETE, Voice::Narrator, Blocks::Parts, "m_btnTorso", Pointer::Back, true},
  };
  Step step;
  for (const Step& known : kSteps) {
    if (COwnedPartsInfo::IsPartsFTUEOn() && known.state == Globals::CurrTutorialState) step = known;
  }
  ShowBlocks(step);

  const std::string text = step.voice == Voice::None
                               ? ""
                               : Utility::ConvertUGUIColorTag(BaseScreen::GetValueText(
                                     Globals::ToLower(NameOf(step.state)) + "_text", Globals::BUILD_FTUE_COINS()));
  m_btnTutorial->object->SetActive(step.voice == Voice::Veil);
  m_txtTut->SetText(text);
  m_transNarrator->SetActive(step.voice == Voice::Narrator);
  m_txtNarratorTut->SetText(text);
  m_transPartsTut->SetActive(step.arePartsShut);
  m_btnHeadCta->SetActive(step.pointer == Pointer::Head);
  m_btnTorsoCta->SetActive(step.pointer == Pointer::Torso);
  m_transSelectPartArrow->SetActive(step.pointer == Pointer::Part);
  m_transBackArrow->SetActive(step.pointer == Pointer::Back);
  m_transBuyArrow->SetActive(false);
}

void PartsTutorial::ShowBlocks(const Step& step) {
  m_transNavSections->SetActive(step.blocks >= Blocks::Body);
  m_navButtons->SetActive(step.blocks == Blocks::All);
  m_transPartTypeSection->SetActive(step.blocks >= Blocks::Body);
  for (Control* button : m_transPartTypeSection->GetAllBelow<Control>(true)) {
    button->SetInteractable(!step.bodyPart || button->object->Name() == step.bodyPart);
  }
  m_transInventorySection->SetActive(step.blocks >= Blocks::Parts);
  m_btnOwned->SetInteractable(step.blocks == Blocks::All);
  m_transPartsSection->SetActive(step.blocks >= Blocks::Parts);
  m_transLeagueSection->SetActive(step.blocks >= Blocks::Parts);
}

void PartsTutorial::PointToPrice() {
  if (!m_transSelectPartArrow->IsSelfActive()) return;
  m_transSelectPartArrow->SetActive(false);
  m_transNarrator->SetActive(false);
  m_transBuyArrow->SetActive(true);
}
