#include "game/arena/crowd/crowd_manager.h"

#include "game/fight/console.h"

namespace {

const RegisterComponent<CrowdGroup> s_group;
const RegisterComponent<CrowdManager> s_manager;

template <class T>
std::vector<T*> ChildrenOf(const Object& parent) {
  std::vector<T*> found;
  for (const Object* child : parent.Children()) {
    if (T* component = child->Get<T>()) found.push_back(component);
  }
  return found;
}

template <class T>
void Show(const Object& group, bool isShown) {
  for (T* person : ChildrenOf<T>(group)) person->object->SetActive(isShown);
}

}  // namespace

void CrowdGroup::SetState(CrowdState state) {
  for (CrowdPerson* person : ChildrenOf<CrowdPerson>(*object)) person->SetState(state);
}
void CrowdGroup::EnableDisableCrowd2D(bool isOn) { Show<CrowdPerson2D>(*object, isOn); }
void CrowdGroup::EnableDisableCrowd3D(bool isOn) { Show<CrowdPerson3D>(*object, isOn); }

void CrowdManager::Start() {
  CrowdBunchGO = FindObject("Crowd_Bunch");
  EnableDisable2DCrowd(Console::bCrowd2DEnabled);
  EnableDisable3DCrowd(Console::bCrowd3DEnabled);
  EnableDisableStaticCrowd(Console::bCrowdStatic);
}

std::vector<CrowdGroup*> CrowdManager::Groups() const { return ChildrenOf<CrowdGroup>(*object); }

void CrowdManager::SetState(CrowdSupportedTeams team, CrowdState state) {
  for (CrowdGroup* group : Groups()) {
    if (group->team == team) group->SetState(state);
  }
}
void CrowdManager::EnableDisable2DCrowd(bool isOn) {
  for (CrowdGroup* group : Groups()) group->EnableDisableCrowd2D(isOn);
}
void CrowdManager::EnableDisable3DCrowd(bool isOn) {
  for (CrowdGroup* group : Groups()) group->EnableDisableCrowd3D(isOn);
}
void CrowdManager::EnableDisableStaticCrowd(bool isOn) {
  if (CrowdBunchGO) CrowdBunchGO->SetActive(isOn);
}
