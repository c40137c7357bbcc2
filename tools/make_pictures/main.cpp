// Draws the pictures of pictures.txt from the icons of the interface, into content/. They are committed as .png files,
// so that an artist's picture may take the place of any of them. After changing a list or an icon:
//
//     tools/build Release make_pictures && build/make_pictures NAME...
//
// draws all pictures whose path holds one of the names, all of them without a name.
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "engine/render/picture.h"
#include "engine/storage/files.h"
#include "engine/ui/font_face.h"
#include "engine/ui/icons.h"

namespace {

/// As the interface draws it, but for parts that are no polygons. `place` is the corner and the size in the picture,
/// from 0 to 1.
void Draw(Picture& picture, const Icon& icon, glm::vec3 place) {
  const int width = picture.Width(), height = picture.Height();
  for (const Icon::Part& part : icon.parts) {
    if (part.outlines.empty()) throw std::runtime_error(fmt::format("{} has a part that is no polygon", icon.name));
    std::vector<std::vector<glm::vec2>> outlines = part.outlines;
    for (auto& outline : outlines) {
      for (glm::vec2& point : outline) {
        point = glm::vec2(part.box) + point * glm::vec2(part.box.z, part.box.w);
        point = (glm::vec2(place) + point * place.z) * glm::vec2(width, height);
      }
    }
    const Coverage cover = PaintPolygon(outlines, width, height);
    for (int y = 0; y < height; ++y) {
      const float way = ((static_cast<float>(y) + 0.5f) / static_cast<float>(height) - place.y) / place.z;
      const float share = std::clamp((way - part.box.y) / part.box.w, 0.0f, 1.0f);
      const glm::vec4 paint = glm::mix(part.shape.fill.from.Numbers(), part.shape.fill.to.Numbers(), share);
      for (int x = 0; x < width; ++x) {
        const float alpha = paint.a * static_cast<float>(cover.pixels[static_cast<size_t>(y * width + x)]) / 255;
        if (alpha == 0) continue;
        const glm::vec4 below = picture.At(x, height - 1 - y).Numbers();
        const float sum = alpha + below.a * (1 - alpha);
        const glm::vec3 color = (glm::vec3(paint) * alpha + glm::vec3(below) * below.a * (1 - alpha)) / sum;
        picture.Set(x, height - 1 - y, {color.r, color.g, color.b, sum});
      }
    }
  }
}

/// Over what is drawn already, and not beyond it.
void Put(Picture& picture, const Picture& above) {
  for (int y = 0; y < picture.Height(); ++y) {
    for (int x = 0; x < picture.Width(); ++x) {
      const glm::vec4 below = picture.At(x, y).Numbers();
      const glm::vec4 paint =
          above.At(x * above.Width() / picture.Width(), y * above.Height() / picture.Height()).Numbers();
      const glm::vec3 color = glm::mix(glm::vec3(below), glm::vec3(paint), paint.a);
      picture.Set(x, y, {color.r, color.g, color.b, below.a});
    }
  }
}

}  // namespace

int main(int argc, char** argv) {
  const std::filesystem::path list = "tools/make_pictures/pictures.txt";
  const std::optional<std::string> text = ReadFile(list);
  if (!text) {
    fmt::print(stderr, "Start this in the project's folder: {} is not there.\n", list.string());
    return 1;
  }
  ReadLines({list, *text}, [&](const std::string& line) {
    Words words(line);
    const std::string path = words.Next("a path below content/");
    const auto isWanted = [&](const char* name) { return path.find(name) != std::string::npos; };
    if (argc > 1 && std::none_of(argv + 1, argv + argc, isWanted)) return;
    const int size = static_cast<int>(words.Number("a size in pixels"));
    const auto picture = Picture::Make(size, size);
    glm::vec3 place(0, 0, 1);
    while (!words.IsEmpty()) {
      const std::string name = words.Next("an icon");
      if (name == "at") {
        for (int i = 0; i < 3; ++i) place[i] = static_cast<float>(words.Number("left, top and size in percent")) / 100;
        continue;
      }
      if (name.find('/') != std::string::npos) {
        const auto above = LoadAsset<Picture>(name);
        if (!above) throw std::runtime_error("there is no picture " + name);
        Put(*picture, *above);
        continue;
      }
      const Icon* icon = Icon::Find(name);
      if (!icon) throw std::runtime_error("there is no icon " + name);
      Draw(*picture, *icon, place);
    }
    WriteFile(ContentFiles::Folder() / (path + ".png"), picture->ToPng());
    fmt::print("{}.png\n", path);
  });
}
