#include "game/menu/widgets/mode_timer.h"

#include "engine/ui/skins.h"
#include "game/menu/base_screen.h"

void ModeTimer::Show(const Look& look) {
  if (std::exchange(m_skin, look.skin) != look.skin) Skins::Apply(*object, look.skin);
  header_text->SetText(BaseScreen::GetValueText(look.header));
  timer_text->SetText(look.time);
  timer_text->object->SetActive(!look.time.empty());  // without a lonely clock
}
