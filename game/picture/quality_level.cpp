/*
 * Turns the name of the graphics chip into a tier from 0 to 6, corrects it by memory and screen
 * height, and derives the switches that camera effects read. Initialize drives this: it sets the
 * global shader keywords, stores the final tier in QualityLevel and Globals, and then has
 * AdjustQualitySettings fill in the switches. The tier must be stored first, because
 * AdjustQualitySettings reads m_iQualityLevel and gets no tier as a parameter. The chip's name has
 * to be in small letters, since the searches compare it with lower-case words.
 */
#include "game/picture/quality_level.h"

#include <charconv>
#include <span>

#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/render/quality.h"
#include "engine/render/shader_values.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

namespace {

// Rows must stand in ascending order of number, because TierOf stops at the first one that is high
// enough.
struct Chip {
  int number;
  int tier;
};
constexpr Chip kAdreno[] = {{200, 0}, {205, 0}, {220, 0}, {225, 0}, {302, 0}, {305, 0}, {306, 0}, {320, 3}, {330, 4},
                            {405, 2}, {420, 4}, {430, 5}, {506, 3}, {510, 5}, {520, 5}, {530, 5}, {540, 5}, {610, 6},
                            {612, 6}, {615, 6}, {616, 6}, {618, 6}, {620, 6}, {630, 6}, {640, 6}};
constexpr Chip kPowerVR[] = {{520, 0}, {530, 0}, {531, 0}, {535, 0}, {540, 0},
                             {543, 0}, {544, 0}, {545, 3}, {554, 3}, {600, 5}};
// Two-digit and three-digit names share this table: "mali-g72" gives 72 and tier 6, "mali-t760"
// gives 760 and tier 4.
constexpr Chip kMali[] = {{31, 6},  {51, 6},  {52, 6},  {71, 6},  {72, 6},  {76, 6},  {400, 0}, {450, 1}, {610, 2},
                          {628, 3}, {710, 3}, {720, 0}, {759, 4}, {760, 4}, {800, 5}, {830, 3}, {860, 5}, {880, 5}};
constexpr Chip kTegra[] = {{2, 0}, {3, 0}, {4, 1}};
constexpr int kIntelTier = 3;

// These keep their tier on a small screen, where other chips drop to 0.
constexpr const char* kNewMali[] = {"mali-g31", "mali-g51", "mali-g52", "mali-g71", "mali-g72", "mali-g76"};
constexpr int kSmallScreen = 699;  // lines

enum class Maker { Adreno, PowerVR, Mali, Tegra, Intel, Other };

Maker MakerOf(std::string_view chip) {
  static constexpr std::pair<const char*, Maker> kMakers[] = {{"adreno", Maker::Adreno},
                                                              {"sgx", Maker::PowerVR},
                                                              {"mali", Maker::Mali},
                                                              {"tegra", Maker::Tegra},
                                                              {"intel", Maker::Intel}};
  for (const auto& [word, maker] : kMakers) {
    if (chip.find(word) != chip.npos) return maker;
  }
  return Maker::Other;
}

/// By the first number in the name: that of the first chip in the table that is not below it, or else the last.
int TierOf(std::string_view name, std::span<const Chip> chips) {
  const size_t digits = name.find_first_of("0123456789");
  if (digits == name.npos) return chips.front().tier;
  int number = -1;  // stays for one that is too long
  std::from_chars(name.data() + digits, name.data() + name.size(), number);
  // With kAdreno, 508 stops at the row 510 and gets tier 5, while 650 passes every row and gets
  // the last tier, 6. A number of -1 stops at the first row.
  for (const Chip& chip : chips) {
    if (chip.number >= number) return chip.tier;
  }
  return chips.back().tier;
}

bool IsSmall(const Platform::Graphics& phone) { return phone.screenHeight <= kSmallScreen; }

/// Memory and screen have the last word.
int TierOf(const Platform::Graphics& phone, std::string_view chip) {
  if (QualityLevel::ForceHighQuality) return static_cast<int>(QualityLevel::EQuality::EHighLOD_HighPP_HIGH_SCALE);
  int tier = QualityLevel::GetQualityLevel(chip);
  const Maker maker = MakerOf(chip);
  if (maker == Maker::Tegra && phone.memoryMegabytes > 1500) tier = 5;
  // 1999 MB still drops to tier 0, 2000 MB keeps the tier of the chip.
  if (maker == Maker::Mali && phone.memoryMegabytes <= 1999) tier = 0;
  const auto isIn = [&](const char* name) { return chip.find(name) != chip.npos; };
  // Stands last so that it also overrides the tier 5 given to Tegra above.
  if (IsSmall(phone) && std::none_of(std::begin(kNewMali), std::end(kNewMali), isIn)) tier = 0;
  return tier;
}

// Must run after the basic switches are written, as it overrides some of them and relies on bloom,
// rays and depth of field being on already.
void AllowAllEffects() {
  using namespace QualityLevel;
  m_iShaderLODLevel = 400;
  m_bUseLensFlares = m_bUseDirtFlares = m_bUseBokehDOF = m_bUseHeatHaze = true;
  m_bUseCombinedBloomDOF = false;
  m_bUseHQBokeh = false;
}

void AdjustQualitySettings(const Platform::Graphics& phone, Maker maker) {
  using namespace QualityLevel;
  // One entry for each EQuality value, so a new tier needs one here too. The detail follows the
  // LOD part of the name and not the order: tier 1 has 300, tier 2 only 200.
  static constexpr int kDetail[] = {200, 300, 200, 300, 400, 400, 400};
  m_iShaderLODLevel = kDetail[m_iQualityLevel];
  m_bUseDof = m_bUseGodRays = m_bUseBloom = m_bUseCombinedBloomDOF = true;
  m_bUseLensFlares = m_bUseDirtFlares = m_bUseBokehDOF = m_bUseHeatHaze = m_bVeryHighQuality = false;
  m_bUsePPOnlyInMenu = IsSmall(phone);
  // 1024 MB gives level 1, 2048 MB gives level 2.
  int engine = phone.memoryMegabytes > 1700 ? 2 : phone.memoryMegabytes > 500 ? 1 : 0;

  if (m_iQualityLevel >= static_cast<int>(EQuality::EHighLOD_HighPP)) AllowAllEffects();
  const bool isTabletChip = maker == Maker::Intel || maker == Maker::Tegra;
  // Here the tier doesn't matter: Intel has tier 3, which means detail 300, but leaves this branch
  // with 400.
  if (isTabletChip && phone.memoryMegabytes > 1500) {
    AllowAllEffects();
    m_bVeryHighQuality = true;
    m_bUseHQBokeh = maker == Maker::Tegra;
    engine = 2;
  } else if (maker == Maker::Tegra) {
    m_iShaderLODLevel = 200;
    m_bUsePPOnlyInMenu = true;
  }
  // Tier 0 wins over the level 2 that the tablet branch may have set.
  Quality::SetLevel(m_iQualityLevel == 0 ? 0 : engine);
}

}  // namespace

int QualityLevel::GetQualityLevel(std::string_view chip) {
  switch (MakerOf(chip)) {
    case Maker::Adreno:
      return TierOf(chip, kAdreno);
    case Maker::PowerVR:
      return TierOf(chip, kPowerVR);
    case Maker::Mali:
      return TierOf(chip, kMali);
    case Maker::Tegra:
      return TierOf(chip, kTegra);
    case Maker::Intel:
      return kIntelTier;
    case Maker::Other:
      return 0;
  }
  return 0;
}

void QualityLevel::Initialize() {
  const Platform::Graphics& phone = Platform::GetGraphics();
  const std::string chip = Globals::ToLower(phone.chip);
  const Maker maker = MakerOf(chip);
  ShaderValues& surfaces = ShaderValues::Global();
  // Asks for the chip's own tier, before memory and screen lower it. A "mali-t760" with 1000 MB
  // passes with 4, although its final tier is 0.
  surfaces.Choose("HIGH_QUALITY", "LOW_QUALITY", GetQualityLevel(chip) > 0);
  surfaces.Choose("SELF_SHADOW_ON", "SELF_SHADOW_OFF", maker != Maker::Mali);

  m_iQualityLevel = Globals::m_iQualityLevel = TierOf(phone, chip);
  AdjustQualitySettings(phone, maker);
  Quality::SetMaxShaderDetail(m_iShaderLODLevel);
  // Read after AdjustQualitySettings, which may have changed the detail: 300 and 400 pass, 200
  // does not.
  surfaces.Choose("TEXTURE_PROJECTION", "TEXTURE_PROJECTION_OFF", m_iShaderLODLevel > 299);
  LogInfo("{} with {} MB: picture quality {}", phone.chip, phone.memoryMegabytes,
          NameOf(static_cast<EQuality>(m_iQualityLevel)));
}
