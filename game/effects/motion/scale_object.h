#pragma once
#include <vector>

#include "engine/core/object.h"

/// Grows and shrinks objects of the menus for any screen that asks: rewards that pop up, cards, buttons. Several
/// changes of one object run side by side. Each menu scene has one; the menu controller knows it.
class ScaleObject final : public Component {
 public:
  // Times are seconds of game time. Distances are measured when this is called, not after the delay. Only x and y
  // change, but for the two operations that say otherwise.

  /// To that scale; with a duration of 0 it is added at once instead.
  void GetScaled(Object* t, float scale, float fduration_sec, float delay = 0);
  /// There and back, each way in that time.
  void GetScalednBackToNormal(Object* t, float scale, float fduration_sec, float delay = 0);
  void GetScalednBackToVal(Object* t, float scaleM, float scaleE, float fduration_sec, float delay = 0);
  /// Sets all three axes at once.
  static void GetScaledAbsolute(Object* t, float scale);
  /// Adds to the scale at once.
  static void GetScale(Object* t, const glm::vec3& v);
  /// Ends the first change of the object where it is.
  void Remove(const Object* t);

  void Update() override;

 private:
  struct ObjectToScale {
    Ref<Object> t;
    float m_delay = 0;
    float m_duration = 0;
    float m_FinalScale = 0;
    float m_OriginalScale = 0;  ///< to return to
    bool bBackToNormal = false;
    bool bOpOver = false;
    float m_ChangeRequired = 0;  ///< what is left of this way
    float m_fScaleSpeed = 0;

    void GoTo(float scale);
    void Advance();
  };
  void Add(ObjectToScale entry, float scale);

  std::vector<ObjectToScale> m_ObjectToScale;
};
