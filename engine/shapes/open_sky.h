#pragma once
#include <vector>

struct MeshAtRest;

/// Works out `openSky` of all corners: how much light comes from around. Gaps get dark, which sets pieces apart and
/// grounds the model. A mesh is shaded by itself and its neighbours, so a moving arm leaves no dark spot behind. The
/// results are kept in the user's cache folder, since the work takes seconds in a build with sanitizers.
void BakeOpenSky(std::vector<MeshAtRest>& meshes);
