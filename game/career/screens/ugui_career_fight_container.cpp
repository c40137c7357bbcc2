#include "game/career/screens/ugui_career_fight_container.h"

#include "engine/core/text.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/widget_tweens.h"
#include "game/menu/base_screen.h"
#include "game/menu/ugui_screen_manager.h"

namespace {

const RegisterComponent<Ugui_CareerFightContainer> s_class;

constexpr float kTabletScale = 1.05f;

}  // namespace

Ugui_CareerFightContainer* Ugui_CareerFightContainer::Make(const Ugui_CareerFightContainer& original, int index,
                                                           Object* parent) {
  Object* made = Object::Copy(*original.object, parent);
  made->SetName(fmt::format("fight_{}", index));
  made->SetLocalPosition({});
  if (UGUIScreenManager::IsDeviceTypeTablet()) made->SetLocalScale(glm::vec3(kTabletScale));
  made->SetActive(true);
  auto* node = &made->Need<Ugui_CareerFightContainer>();
  node->LabelFightNo->SetText(fmt::format("{} {}", BaseScreen::GetValueText("fight_text"), index + 1));
  return node;
}

void Ugui_CareerFightContainer::Describe(Members& m) {
  m("compicon_Scale_AC", compicon_Scale_AC)("compicon_Fade_AC", compicon_Fade_AC)("Locked_Scale_AC", Locked_Scale_AC);
  m("HandIcon_Scale_AC", HandIcon_Scale_AC)("HandIcon_Fade_AC", HandIcon_Fade_AC);
}

void Ugui_CareerFightContainer::Created() { imgActivehand->SetActive(false); }

void Ugui_CareerFightContainer::Start() {
  btnCompleted->clicked.Add([this](Control&) { OnCompletedBtnClicked(); });
}

void Ugui_CareerFightContainer::InitLadder() {
  goBossLocked->SetActive(false);
  imgBoss->object->SetActive(false);
  object->SetActive(true);
}

void Ugui_CareerFightContainer::InitChallengeFights(int index, std::function<void(int)> callback) {
  InitLadder();
  CompletedCallbackfunc = std::move(callback);
  FightIndex = index;
}

void Ugui_CareerFightContainer::ShowFace(std::shared_ptr<Picture> face) {
  imgFace->SetPicture(std::move(face));
  imgFace->object->SetActive(true);
}

void Ugui_CareerFightContainer::OnCompletedBtnClicked() {
  if (CompletedCallbackfunc) CompletedCallbackfunc(FightIndex);
}

void Ugui_CareerFightContainer::PlaceInWay(int index, int count) {
  const bool isLast = index == count - 1;
  togStartborder->object->SetActive(index == 0);
  togEndborder->object->SetActive(isLast);
  togProgressborder->object->SetActive(!isLast);
}

void Ugui_CareerFightContainer::Show(State state, bool isBossNode) {
  const bool isCompleted = state == State::Completed, isCurrent = state == State::Current;
  const bool isLocked = state == State::Locked;
  goCompleted->SetActive(isCompleted);
  imgCompleted_icon->SetActive(true);
  goLocked->SetActive(isLocked && !isBossNode);
  goBossLocked->SetActive(isLocked && isBossNode);
  imgBoss->object->SetActive(isBossNode && !isCompleted);
  for (const Ref<Object> lock : {goLocked.Get(), goBossLocked.Get()}) lock->SetLocalScale(glm::vec3(1));
  imgActivehand->SetActive(false);
  imgGlow->SetActive(isCurrent);
  togFightNo->SetOn(isCurrent);
  togStartborder->SetOn(!isLocked);
  togProgressborder->SetOn(isCompleted);
  togEndborder->SetOn(isCompleted);
  Tweens::Fill(imgProgressFilled, 1, {0});
}

void Ugui_CareerFightContainer::EnableAnimState(eAnimState state, bool isBossNode) {
  const bool isLocked = state == eAnimState::Locked;
  togEndborder->SetOn(false);
  togFightNo->SetOn(false);
  imgBoss->object->SetActive(isBossNode);
  goBossLocked->SetActive(isBossNode);
  imgActivehand->SetActive(false);
  imgGlow->SetActive(false);
  goCompleted->SetActive(!isLocked);
  goLocked->SetActive(isLocked);
  togProgressborder->SetOn(!isLocked);
  if (isLocked) return;
  imgCompleted_icon->SetActive(false);
  Tweens::Fill(imgProgressFilled, 0, {0});
}
