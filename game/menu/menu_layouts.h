#pragma once
#include <memory>
#include <source_location>
#include <span>
#include <string_view>

#include "engine/core/object.h"

class ContentCheck;

/// A screen or popup that the menu's controller makes at the start, from "menu_scene_prefab/" and its name.
struct MenuLayout {
  const char* name;
  const char* className;  ///< of the component that the layout's own object must have
};
/// In the order in which they are made.
std::span<const MenuLayout> MenuLayouts();

/// A copy of the layout at that path, or nothing when there is none.
Object* CreateFromResource(const std::string& path, Object* parent = nullptr);
/// A screen or popup that a scene controller keeps below it: made from "menu_scene_prefab/" and its name when it is
/// first wanted. Nothing without a layout.
Object* FindOrCreateScreen(Object& controller, const std::string& name);

/// The object's own component of that class, or none.
Component* ComponentOfClass(const Object& object, std::string_view className);

/// The screen, popup or panel of that class as it stands in its layout.
std::shared_ptr<const Component> FindInLayouts(std::string_view className);
/// For content questions: a layout without its class shows nothing, and nobody notices. On panels the class may stand
/// below the top.
void WantsLayout(ContentCheck& check, const std::string& path, std::string_view className, bool mayBeBelow = false);
/// For content questions: the menu calls that operation of a screen or popup by its name.
void WantsOperation(ContentCheck& check, std::string_view className, std::string_view operation,
                    std::source_location where = std::source_location::current());
