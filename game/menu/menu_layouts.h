#pragma once
#include <span>
#include <string_view>

#include "engine/core/object.h"

/// A screen or popup that the menu's controller makes at the start, from "menu_scene_prefab/" and its name.
struct MenuLayout {
  const char* name;
  const char* className;  ///< of the component that the layout's own object must have
};
/// In the order in which they are made.
std::span<const MenuLayout> MenuLayouts();

/// A copy of the layout at that path, or nothing when there is none.
Object* CreateFromResource(const std::string& path, Object* parent = nullptr);

/// The object's own component of that class, or none.
Component* ComponentOfClass(const Object& object, std::string_view className);
