#include "game/loading/loading_common.h"

#include "engine/ui/label.h"
#include "game/loading/loading_art.h"
#include "game/menu/base_screen.h"
#include "game/menu/upper_menu.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"

namespace {

const RegisterComponent<Loading_common> s_class;

const bool s_answers = (
    UpperMenu::ShowLoadingScreen =
        [](bool isShown) { isShown ? Loading_common::ActiveLoadingScreen() : Loading_common::Deactive(); },
    true);

}  // namespace

void Loading_common::Created() {
  if (instance) return object->Destroy();
  instance = this;
  object->MakePersistent();
}

bool Loading_common::IsMenuLoadingChange() {
  return Globals::isFirstFTUECompleted() && Globals::NextLeveltoLoad == "Menu3Dscene" &&
         Globals::eCurrLoadingType >= eLoadingType::LOADING1 && Globals::eCurrLoadingType <= eLoadingType::LOADING11;
}

void Loading_common::ActiveLoadingScreen() {
  if (!IsMenuLoadingChange()) ActiveCommonLoading();
}

void Loading_common::ActiveCommonLoading() {
  if (instance) instance->Show(true);
}

void Loading_common::Show(bool isCommonImage) {
  BaseScreen::ChangSpriteTextObject(m_overlay);  // the language may have changed since the last time
  m_overlay->SetActive(true);
  mComonLoadingImage->SetActive(isCommonImage);
}

void Loading_common::ActiveFightEnd() {
  const std::string kind = NameOf(Globals::eCurrLoadingType);
  QV::Debug::Debug::LogWarning("Loading_common:: Globals.eCurrLoadingType ={0}", kind);
  if (!instance || !IsMenuLoadingChange()) return;
  if (objLoading && objLoading->Name() != kind) {
    objLoading->Destroy();
    objLoading = nullptr;
  }
  if (objLoading) return;
  objLoading = LoadingArt::Make(Globals::eCurrLoadingType, instance->m_artHolder);
  if (!objLoading) return ActiveCommonLoading();
  objLoading->SetName(kind);
  instance->Show(false);
}

void Loading_common::ShowTip(const std::string& text) {
  if (instance && instance->m_tip) instance->m_tip->SetText(text);
}

void Loading_common::Deactive() {
  if (instance) {
    instance->m_overlay->SetActive(false);
    instance->mComonLoadingImage->SetActive(true);
  }
  if (objLoading) objLoading->Destroy();
  objLoading = nullptr;
}
