/*
 * Turns a layer mask into the words of scene files and back, one name for each set bit, with
 * shorthand for a full and an empty mask.
 */
#include "engine/render/layer_mask.h"

std::string MemberTypeOf<LayerMask>::Text(const void* value) const {
  const uint32_t bits = *static_cast<const LayerMask*>(value);
  if (bits == Layers::kAll) return "all";
  std::string text;
  for (int layer = 0; layer < 32; ++layer) {
    if (bits >> layer & 1) text += (text.empty() ? "" : " ") + std::string(Layers::Name(layer));
  }
  return text.empty() ? "none" : text;
}

bool MemberTypeOf<LayerMask>::SetText(void* value, std::string_view text) const {
  uint32_t bits = 0;
  std::istringstream words{std::string(text)};
  // Words work from left to right on the same bits: "all -Reflection" fills the mask and then
  // clears a layer, while "-Reflection all" ends full.
  for (std::string word; words >> word;) {
    if (word == "all") {
      bits = Layers::kAll;
    } else if (word.starts_with('-') && word.size() > 1) {
      bits &= ~Layers::Mask(std::string_view(word).substr(1));
    } else if (word != "none") {
      bits |= Layers::Mask(word);
    }
  }
  *static_cast<LayerMask*>(value) = bits;
  return true;
}
