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
/// For software renderers that must keep up with the clock: shadows are coarse, and edges are smoothed in the finished
/// picture in place of several samples for each pixel.
bool IsThrifty();
void SetThrifty(bool thrifty);
/// Then cameras draw fewer pixels than the screen has, this share of its width and height, while frames take too long.
float PictureShare();
/// So long the last frame took, of the time that it may take.
void NoteFrame(double share);

}  // namespace Quality
