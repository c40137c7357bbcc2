#pragma once
#include <vector>

#include "engine/core/object.h"

/// Spins and swings objects of the menus for any screen that asks: light behind rewards, gears, pointers. Each menu
/// scene has one; the menu controller knows it.
class RotateObject final : public Component {
 public:
  /// Turns about the object's own axes, by so many degrees in that time, until it is removed.
  void GetLoop(Object* t, const glm::vec3& angle, float fduration_sec, float delay = 0);
  /// The same, while the turn about z swings as far to both sides.
  void GetLoopBetween(Object* t, const glm::vec3& angle, float fduration_sec, float delay = 0);
  /// Ends all turns of the object.
  void Remove(const Object* aT);
  /// Ends all turns after one more frame.
  void RemoveLoops();

  void Update() override;

 private:
  struct ObjectToRotate {
    Ref<Object> t;
    float m_delay = 0;
    glm::vec3 m_RotateSpeed{0};  ///< degrees a second
    float m_angleLimit = 0;      ///< of the swing; 0: none
    float m_current = 0;         ///< where the swing is
    bool m_bLoop = true;
    bool bOpOver = false;

    void Advance();
  };
  std::vector<ObjectToRotate> m_ObjectToRotate;
};
