#include "engine/render/debug_skin.h"

#include "engine/content/text_lines.h"

namespace {

std::shared_ptr<DebugSkin> LoadSkin(const AssetFile& file) {
  auto skin = std::make_shared<DebugSkin>();
  const std::map<std::string, Color*> colors{{"text", &skin->text},
                                             {"panel", &skin->panel},
                                             {"button", &skin->button},
                                             {"hovered", &skin->hovered},
                                             {"pressed", &skin->pressed}};
  ReadLines(file, [&colors](const std::string& line) {
    Words words(line);
    const auto color = colors.find(words.Next("the name of a colour"));
    if (color == colors.end()) throw std::runtime_error("text, panel, button, hovered or pressed expected");
    if (!Color::Parse("#" + words.Next("a colour"), *color->second)) {
      throw std::runtime_error("a colour like 3c4857 expected");
    }
  });
  return skin;
}

const RegisterAsset<DebugSkin> s_skins({".skin"}, &LoadSkin);

}  // namespace
