#pragma once
#include <string_view>

#include "engine/core/enum_names.h"

/// How good a picture the phone can draw, chosen once from its graphics chip, memory and screen. Camera effects ask
/// here what they may use. `QualityCheck` runs it before any of them starts.
namespace QualityLevel {

/// PP are the effects of game cameras: none, a few, all.
NAMED_ENUM(EQuality, ELowLOD, EMedLOD_NoPP, ELowLOD_LowPP, EMedLOD_LowPP, EHighLOD_LowPP, EHighLOD_HighPP,
           EHighLOD_HighPP_HIGH_SCALE)

inline int m_iQualityLevel = static_cast<int>(EQuality::EHighLOD_HighPP_HIGH_SCALE);  ///< also in `Globals`
inline bool ForceHighQuality = false;  ///< the best tier for every phone, for trials
inline int m_iShaderLODLevel = 1000;   ///< limits the work for each pixel, see engine/render/quality.h

// ---- What camera effects may use ----

inline bool m_bUseDof = true;
inline bool m_bUseGodRays = true;
inline bool m_bUseBloom = true;
inline bool m_bUseLensFlares = true;
inline bool m_bUseDirtFlares = true;
inline bool m_bUseHeatHaze = true;
inline bool m_bVeryHighQuality = true;       ///< works on a quarter of the screen, not on 128 lines
inline bool m_bUseCombinedBloomDOF = false;  ///< one blurred picture serves the glow and the background
inline bool m_bUseBokehDOF = false;          ///< blurs the background by discs
inline bool m_bUseHQBokeh = true;            ///< on all pixels, not on half of the lines
inline bool m_bUsePPOnlyInMenu = false;

/// Chooses the tier of this phone (`Platform::GetGraphics`) and all that follows from it.
void Initialize();
/// The tier of a chip by its name in small letters, before memory and screen are looked at.
int GetQualityLevel(std::string_view chip);

}  // namespace QualityLevel
