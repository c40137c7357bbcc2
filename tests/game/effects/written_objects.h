#pragma once
#include "engine/core/world.h"
#include "engine/scene/object_builder.h"

/// Puts objects into the scene that are written as in a scene or layout file, and runs a frame.
inline Object* Show(const std::string& xml) {
  auto objects = BuildObjects({ReadSceneFile({"test.xml", xml})->root});
  Object* root = objects.front().get();
  Object::EnterScene(std::move(objects));
  World::Get().RunFrame(1.0 / 30);
  return root;
}
