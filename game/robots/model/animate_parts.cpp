#include "game/robots/model/animate_parts.h"

namespace {

const RegisterComponent<AnimateParts> s_class;

constexpr glm::vec3 kOutOfSight(0, 100, 0);

}  // namespace

void AnimateParts::AddPart(Object& skeletonPiece, Object& robotPiece) {
  oldParts.push_back(&skeletonPiece);
  newParts.push_back(&robotPiece);
}

void AnimateParts::MakeFlyingParts() {
  Object* holder = Object::Make("Flying Parts");
  tempParts = {holder};
  for (Object* part : newParts) {
    Object* copy = Object::Copy(*part, part->Position() + kOutOfSight, part->Rotation());
    copy->SetParent(holder);
    tempParts.push_back(copy);
  }
}
