/*
 * Loads ".look" files into PostProcessSettings. For each line a Setter gets the name and the text,
 * and NameValues offers it every listed member until the one with that name has taken the text. An
 * unknown name or a text that doesn't fit the type throws. Values the file doesn't mention keep
 * their defaults.
 */
#include "game/picture/post_process_settings.h"

#include "engine/content/text_lines.h"
#include "engine/render/picture.h"
#include "engine/render/shader.h"

namespace {

/// Gives one named value its text.
class Setter final : public Members {
 public:
  Setter(std::string name, std::string text) : m_name(std::move(name)), m_text(std::move(text)) {}
  bool IsWriting() const override { return true; }
  void Member(std::string_view name, const MemberType& type, void* value) override {
    if (name != m_name) return;
    m_isKnown = true;
    if (!SetFromText(type, value, m_text)) throw std::runtime_error(m_name + " can't be \"" + m_text + "\"");
  }
  bool IsKnown() const { return m_isKnown; }

 private:
  const std::string m_name;
  const std::string m_text;
  bool m_isKnown = false;
};

const RegisterAsset<PostProcessSettings> s_looks({".look"}, [](const AssetFile& file) {
  auto settings = std::make_shared<PostProcessSettings>();
  ReadLines(file, [&](const std::string& line) {
    // "m_fBloomThreshold 1.1" has its blank at 17, so the name is the first 17 characters and the
    // text starts at 18. Without a blank the whole line is the name and the text is empty; the
    // second min then keeps substr from starting beyond the end, which would throw.
    const size_t blank = std::min(line.find(' '), line.size());
    Setter setter(line.substr(0, blank), line.substr(std::min(blank + 1, line.size())));
    settings->NameValues(setter);
    if (!setter.IsKnown()) throw std::runtime_error("there is no value of that name");
  });
  return settings;
});

}  // namespace

// These strings are the file format: a renamed one makes existing files with the old name fail to
// load.
void PostProcessSettings::NameValues(Members& m) {
  m("m_bBloom", m_bBloom)("m_fBloomThreshold", m_fBloomThreshold)("m_fBloomIntensity", m_fBloomIntensity);
  m("m_iBloomIterations", m_iBloomIterations)("m_fBloomBlurSize", m_fBloomBlurSize);
  m("m_bLensFlares", m_bLensFlares)("m_cLensFlareColor", m_cLensFlareColor)("m_fLensFlareSize", m_fLensFlareSize);
  m("m_iLensFlareInterations", m_iLensFlareInterations);
  m("m_bLensDirt", m_bLensDirt)("m_LensDirtTexture", m_LensDirtTexture);
  m("m_fLensDirtMultiplier", m_fLensDirtMultiplier)("m_fLensDirtExtent", m_fLensDirtExtent);
  m("m_fBrightness", m_fBrightness)("m_fContrast", m_fContrast)("m_fSaturation", m_fSaturation);
  m("m_LUT", m_LUT)("m_fColorGradingMult", m_fColorGradingMult);
  m("m_bDOF", m_bDOF)("m_bBokeh", m_bBokeh)("m_bSmartBlur", m_bSmartBlur);
  m("m_fBokehSize", m_fBokehSize);
  m("m_fFocusDistance", m_fFocusDistance)("m_fApature", m_fApature);
  m("m_bGodRays", m_bGodRays)("m_fDensity", m_fDensity)("m_fWeight", m_fWeight)("m_GodRaysQuality", m_GodRaysQuality);
  m("m_PPShader", m_PPShader);
}
