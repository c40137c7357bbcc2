#include "engine/render/quality.h"

#include <algorithm>

namespace {

int s_level = 2;
int s_maxShaderDetail = 1000;

}  // namespace

int Quality::Level() { return s_level; }
void Quality::SetLevel(int level) { s_level = std::clamp(level, 0, 2); }
int Quality::MaxShaderDetail() { return s_maxShaderDetail; }
void Quality::SetMaxShaderDetail(int detail) { s_maxShaderDetail = detail; }
