#pragma once
#include <vector>

#include "game/sound/voice/cepstral.h"

// How near two spoken words are to each other.
namespace WordMatching {

/// The samples without the silence before and after the word, with a margin; nothing when all is silent. A stretch
/// counts as sound when it is louder than the threshold in the mean.
std::vector<float> TrimSilence(const Sound& clip, double SampFreq, float SilThresh);

/// How far each row of the one is from each row of the other, over the first columns.
Matrix InitTestToRefDistanceMatrix(const Matrix& TestMatrix, const Matrix& RefMatrix, size_t CoeffPerFrame);
/// The cost of the cheapest way from the first rows to the last ones: words may be spoken slower or faster.
double DynTimeWarp(Matrix distances);
/// The root of the sum of all squares.
double GetMatrixNorm(const Matrix& matrix);

}  // namespace WordMatching
