#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"

class SoundManager;

NAMED_ENUM(TranslationState, START, FWD, END, BK)

/// An item of the menus that slides in and out with a sound, like the parts of the top bar.
class TranslateItem final : public Component {
 public:
  // Nothing happens, and nothing is heard, where they don't apply.
  void InvokeFwdTransition();
  void InvokeBkTransition();
  void ResetToTemplatePosition();
  /// Another way from where it is now, and the seconds out and back.
  void SetNewTransition(const glm::vec3& vFwd, float fFwdTime, float fBkTime);
  void SetState(TranslationState state) { m_eTranslationState = state; }
  TranslationState State() const { return m_eTranslationState; }

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Update() override;

 private:
  void InitTransitionParams();
  void Go(TranslationState state);

  glm::vec3 m_Vect3Fwd{0};
  float m_fFwdTime = 1;
  float m_fBkTime = 1;
  glm::vec3 m_Vect3TemplatePos{0}, m_Vect3StartPos{0}, m_Vect3EndPos{0};
  glm::vec3 m_Vect3FwdVel{0}, m_Vect3BkVel{0};  // a second
  TranslationState m_eTranslationState = TranslationState::START;
  Ref<SoundManager> m_objSoundManager;
};
