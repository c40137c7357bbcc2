#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/angles.h"
#include "engine/core/object.h"

void Object::PlaceChanged() {
  ++m_placeVersion;
  if (!m_matrixStands) return;  // then no child's matrix stands either
  m_matrixStands = false;
  for (Object* child : m_children) child->PlaceChanged();
}

const glm::mat4& Object::WorldMatrix() const {
  if (!m_matrixStands) {
    glm::mat4 local = glm::mat4_cast(m_localRotation);
    local[0] *= m_localScale.x;
    local[1] *= m_localScale.y;
    local[2] *= m_localScale.z;
    local[3] = glm::vec4(m_localPosition, 1);
    m_worldMatrix = m_parent ? m_parent->WorldMatrix() * local : local;
    m_matrixStands = true;
  }
  return m_worldMatrix;
}

glm::quat Object::Rotation() const { return m_parent ? m_parent->Rotation() * m_localRotation : m_localRotation; }
glm::vec3 Object::Scale() const { return m_parent ? m_parent->Scale() * m_localScale : m_localScale; }
glm::vec3 Object::LocalAngles() const { return ToAngles(m_localRotation); }
glm::vec3 Object::Angles() const { return ToAngles(Rotation()); }

void Object::SetLocalPosition(const glm::vec3& position) {
  m_localPosition = position;
  PlaceChanged();
}
void Object::SetLocalRotation(const glm::quat& rotation) {
  m_localRotation = rotation;
  PlaceChanged();
}
void Object::SetLocalScale(const glm::vec3& scale) {
  m_localScale = scale;
  PlaceChanged();
}
void Object::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(FromAngles(degrees)); }

void Object::SetPosition(const glm::vec3& position) {
  SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position);
}
void Object::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(m_parent ? glm::normalize(glm::inverse(m_parent->Rotation()) * rotation) : rotation);
}
void Object::SetAngles(const glm::vec3& degrees) { SetRotation(FromAngles(degrees)); }

void Object::LookAt(const glm::vec3& point, const glm::vec3& up) { SetRotation(LookRotation(point - Position(), up)); }

void Object::RotateAround(const glm::vec3& point, const glm::vec3& axis, float degrees) {
  const glm::quat turn = glm::angleAxis(glm::radians(degrees), glm::normalize(axis));
  const glm::vec3 position = point + turn * (Position() - point);
  SetRotation(turn * Rotation());
  SetPosition(position);
}

glm::vec3 Object::ToWorld(const glm::vec3& localPoint) const {
  return glm::vec3(WorldMatrix() * glm::vec4(localPoint, 1));
}
glm::vec3 Object::ToLocal(const glm::vec3& worldPoint) const {
  return glm::vec3(glm::inverse(WorldMatrix()) * glm::vec4(worldPoint, 1));
}
