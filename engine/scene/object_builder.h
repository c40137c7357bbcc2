#pragma once
#include <memory>
#include <vector>

#include "engine/scene/scene_file.h"

class Object;

/// Makes objects of elements, outside of all scenes: all objects, components, fields and references stand when this
/// returns, and no callback has run. What does not fit is logged with file, line and reason; the rest is made.
///
///     <Spinner name="Fan" position="0 2 0" speed="90" Lamp.color="1 0 0" Dust="" target="Hall/Door"> ... </Spinner>
///
/// - The element's name is the object's first component, or `Object` for an object without one.
/// - `name`, `position`, `rotation`, `scale`, `active`, `layer` and `tag` belong to the object.
/// - Other attributes are fields: of the first component that has one of that name, or `Class.field`. `Class.field` and
///   `Class=""` add that component. `enabled="false"` switches the first component off, `Class.enabled` another one.
/// - References are paths of names. The nearest object of that name in the file is meant. Commas
///   part them in a list.
/// - A field with a structure of its own is a child element in small letters; each one adds an item to a list:
///   `<Path><points at="0 0 0"/><points at="1 0 0"/></Path>`.
/// - `<Include from="props/lamp" name="Lamp 2"/>` stands for the root of that file, see SceneElement::With. Of another
///   scene's file it makes an object with all that is in that scene.
std::vector<std::unique_ptr<Object>> BuildObjects(std::vector<SceneElement> elements);
