#pragma once

/// How much the picture may cost: 2 is the full one; 1 has a smaller shadow and no smoothing of edges; 0 is plain, for
/// software renderers and tests: one lamp, no shadow, mirror, outline or depth of field.
namespace Quality {

int Level();
void SetLevel(int level);
/// Limits the work for each pixel apart from the level: below 300 only two lamps shine, below 400 shadows have hard
/// edges.
int MaxShaderDetail();
void SetMaxShaderDetail(int detail);

}  // namespace Quality
