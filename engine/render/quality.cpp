/*
 * Holds the quality settings for the whole program and, while thrifty, adapts the share of the
 * picture to how long frames take.
 */
#include "engine/render/quality.h"

#include <algorithm>

namespace {

int s_level = 2;
int s_maxShaderDetail = 1000;
bool s_isThrifty = false;

constexpr float kStep = 0.9f, kLeast = 0.5f;
constexpr int kFramesToJudge = 12;
float s_pictureShare = 1;
double s_frames = 0;  // how long they took together
int s_frameCount = 0;

}  // namespace

int Quality::Level() { return s_level; }
void Quality::SetLevel(int level) { s_level = std::clamp(level, 0, 2); }
int Quality::MaxShaderDetail() { return s_maxShaderDetail; }
void Quality::SetMaxShaderDetail(int detail) { s_maxShaderDetail = detail; }
bool Quality::IsThrifty() { return s_isThrifty; }
void Quality::SetThrifty(bool thrifty) { s_isThrifty = thrifty; }

float Quality::PictureShare() { return s_pictureShare; }

void Quality::NoteFrame(double share) {
  if (!s_isThrifty) return;
  s_frames += std::min(share, 4.0);  // one long pause, as when a scene begins, says little
  if (++s_frameCount < kFramesToJudge) return;
  const double usual = std::exchange(s_frames, 0) / std::exchange(s_frameCount, 0);
  if (usual > 1.1) s_pictureShare = std::max(s_pictureShare * kStep, kLeast);
  if (usual < 0.6) s_pictureShare = std::min(s_pictureShare / kStep, 1.0f);
}
