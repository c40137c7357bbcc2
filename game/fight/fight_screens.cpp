#include "game/fight/fight_screens.h"

#include "engine/core/object.h"

FightScreens* FindFightScreens() {
  Object* menu = FindObject("ingame_menu");
  return menu ? menu->Get<FightScreens>() : nullptr;
}
