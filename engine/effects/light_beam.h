#pragma once
#include "engine/render/renderer.h"
#include "engine/render/shader_values.h"

/// A beam of light in the haze of the hall, from its object along +z. It swings slowly around its rest.
class LightBeam final : public Renderer {
 public:
  Color color;
  float strength = 0.16f;
  float length = 14;
  float startWidth = 0.24f;  // metres
  float endWidth = 3;
  float swing = 4;           // degrees to each side
  float period = 11;         // seconds

  LightBeam();
  void Describe(Members& m) override;
  void Collect(const Camera& camera, DrawList& list) override;

 private:
  ShaderValues m_values;
};
