#include "game/fight/controls/fight_keys.h"

#include "game/fight/controls/action_button.h"
#include "game/fight/controls/analog_control.h"

static const RegisterComponent<FightKeys> s_class;

void FightKeys::Update() {
  for (AnalogControl* stick : object->GetAllBelow<AnalogControl>()) stick->CheckForKeyInput();
  for (ActionButton* button : object->GetAllBelow<ActionButton>()) button->CheckForKeyInput();
}
