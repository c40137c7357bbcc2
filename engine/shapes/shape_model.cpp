/*
 * Turns the lines of a model's text file into meshes made of solids. ReadFile splits the text into
 * words, ReadLines walks the lines and runs blocks for the sides twice, and ReadLine acts on the
 * first word and fetches the others through Word, Number and their kin, which move m_next. A "use"
 * line runs another file through the same reader, so the current mesh, the sizes and the side
 * carry over between files. A BrokenLine ends only the line that threw it.
 */
#include "engine/shapes/shape_model.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/content/content_files.h"
#include "engine/core/angles.h"
#include "engine/core/log.h"

namespace {

// `numbers` tells how many values follow the word; they go into Solid::size in the order of the
// line.
struct SolidWord {
  const char* word;
  Solid::Kind kind;
  size_t numbers;
};
constexpr SolidWord kSolids[] = {
    {"box", Solid::Kind::Box, 3},      {"plate", Solid::Kind::Plate, 4},   {"prism", Solid::Kind::Prism, 3},
    {"cyl", Solid::Kind::Cylinder, 3}, {"sphere", Solid::Kind::Sphere, 1}, {"dome", Solid::Kind::Dome, 1},
    {"tube", Solid::Kind::Tube, 3},    {"ring", Solid::Kind::Ring, 2},     {"horn", Solid::Kind::Horn, 3}};

constexpr std::pair<const char*, ShapeMaterial> kMaterials[] = {
    {"dark", ShapeMaterial::Dark}, {"steel", ShapeMaterial::Steel}, {"chrome", ShapeMaterial::Chrome},
    {"A", ShapeMaterial::PaintA},  {"B", ShapeMaterial::PaintB},    {"C", ShapeMaterial::PaintC},
    {"glow", ShapeMaterial::Glow}};

/// What is wrong with a line; the reader logs it with the place.
struct BrokenLine : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Middle holds outside the blocks. There nothing is mirrored, '%' becomes 'R' and sizes give their
// left factor.
enum class Side { Middle, Left, Right };

class ModelReader {
 public:
  explicit ModelReader(ShapeModel& model) : m_model(model) {}

  void ReadFile(const std::string& path, const std::string& text) {
    // All lines are split before the first is run, because a block for the sides has to go back to
    // its start.
    std::vector<Line> lines;
    std::istringstream stream(text);
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
      lines.push_back({++number, {}});
      // The cut at '#' comes before the quotes are read, so a '#' inside quotes starts a comment
      // too.
      std::istringstream words(line.substr(0, line.find('#')));
      for (std::string word; words >> std::quoted(word);) lines.back().words.push_back(word);
    }
    // Messages and the search for used files both start from m_file, so the outer path comes back
    // after a nested file.
    const std::string outerFile = std::exchange(m_file, path);
    size_t next = 0;
    ReadLines(lines, next, false);
    m_file = outerFile;
  }

 private:
  struct Line {
    int number;
    std::vector<std::string> words;
  };

  /// Up to the "end" of a block, or to the end of the file.
  void ReadLines(const std::vector<Line>& lines, size_t& next, bool inBlock) {
    while (next < lines.size()) {
      const Line& line = lines[next++];
      if (line.words.empty()) continue;
      const std::string& word = line.words[0];
      if (word == "end" && inBlock) return;
      if (word == "mirror" || word == "left" || word == "right") {
        const size_t start = next;
        for (const Side side : {Side::Left, Side::Right}) {
          // Both passes start at the same line. "left" and "right" need both as well: one pass
          // does the work, and the skipping one still moves `next` behind the "end".
          next = start;
          m_isSkipping = word == (side == Side::Left ? "right" : "left");
          m_side = side;
          ReadLines(lines, next, true);
        }
        m_side = Side::Middle;
        m_isSkipping = false;
        continue;
      }
      if (m_isSkipping) continue;
      m_words = line.words;
      m_next = 1;
      try {
        ReadLine(word);
        // A handler with a fixed number of words needs no check of its own: for "name a b" it
        // takes a, and b is reported here.
        if (m_next < m_words.size()) throw BrokenLine("\"" + m_words[m_next] + "\" is too much");
      } catch (const BrokenLine& error) {
        LogError("{}, line {}: {}", m_file, line.number, error.what());
      }
    }
  }

  void ReadLine(const std::string& word) {
    if (word == "use") {
      while (m_next < m_words.size()) Use(std::string(Word()));
    } else if (word == "name") {
      // The word is taken even if the name is already set, or it would be reported as too much. As
      // with the skeleton, sizes and colors, the first value wins: a model that says "size k 1.1"
      // before it uses a kit keeps 1.1 whatever the kit says.
      if (const std::string name = Word(); m_model.name.empty()) m_model.name = name;
    } else if (word == "skeleton") {
      if (const std::string path = Word(); m_model.skeleton.empty()) m_model.skeleton = path;
    } else if (word == "bones") {
      m_bones = Word();
    } else if (word == "size") {
      const std::string name = Word();
      const float left = Number();
      // With one number both sides get it: "size k 1.1" gives 1.1 and 1.1.
      m_model.sizes.try_emplace(name, std::array{left, m_next < m_words.size() ? Number() : left});
    } else if (word == "color") {
      while (m_next < m_words.size()) {
        const std::string name = Word();
        m_model.colors.try_emplace(name, Word());
      }
    } else if (word == "mesh") {
      ShapeModel::Mesh mesh;
      mesh.name = OnSide(Word());
      mesh.group = Word();
      while (m_next < m_words.size()) mesh.bone += (mesh.bone.empty() ? "" : " ") + OnSide(Word());
      // The words after the group were joined with spaces to the bone's name. After "bones Crab",
      // "Robot L Hand" becomes "Crab L Hand"; meshes read before that line keep their bones.
      if (!m_bones.empty() && mesh.bone.starts_with("Robot ")) mesh.bone.replace(0, 5, m_bones);
      m_model.meshes.push_back(std::move(mesh));
    } else if (word == "on" || word == "clear" || word == "spot" || word == "hidden" || word == "offset") {
      const std::string name = OnSide(Word());
      ShapeModel::Mesh* mesh = m_model.Find(name);
      if (!mesh) throw BrokenLine("there is no mesh \"" + name + "\"");
      if (word == "on") m_mesh = name;
      if (word == "clear") mesh->pieces.clear();
      if (word == "hidden") mesh->isHidden = true;
      // As in Sided, x counts outwards: "offset 0.2 0 0" moves the left joint to -0.2 and the
      // right one to 0.2.
      if (word == "offset") mesh->offset = Vector() * glm::vec3(m_side == Side::Left ? -1 : 1, 1, 1);
      if (word == "spot") {
        mesh->spotRadius = Number();
        mesh->spotHeight = Number();
      }
    } else if (word == "keep") {
      std::set<std::string> kept;
      while (m_next < m_words.size()) kept.insert(OnSide(Word()));
      // This removes only meshes read so far; later lines can add new ones. Names without a mesh
      // are ignored.
      std::erase_if(m_model.meshes, [&](const ShapeModel::Mesh& mesh) { return !kept.contains(mesh.name); });
    } else if (word == "text" || word == "stripes") {
      AddMark(word == "text");
    } else {
      AddPiece(word);
    }
  }

  void Use(std::string name) {
    // Without a slash find_last_of gives npos, and adding 1 wraps it to 0, so the folder is empty.
    const size_t folder = m_file.find_last_of('/') + 1;
    const std::vector<std::string> extensions{".kit", ".model"};
    // The first hit wins, so a file beside the current one hides one of the same name in the kit
    // folder.
    auto path = ContentFiles::Find(m_file.substr(0, folder) + name, extensions);
    if (!path) path = ContentFiles::Find("robots/kit/" + name, extensions);
    if (!path) path = ContentFiles::Find(name, extensions);
    const auto text = path ? ContentFiles::Read(*path) : std::nullopt;
    if (!text) throw BrokenLine("there is no file \"" + name + "\" beside this one, in robots/kit or by that path");
    if (++m_depth > 8) throw BrokenLine("files use each other in a circle");
    // The nested file overwrites m_words and m_next. The outer line needs them back, since "use a
    // b" goes on with b afterwards.
    const auto words = std::exchange(m_words, {});
    const size_t next = m_next;
    ReadFile(*path, *text);
    m_words = words;
    m_next = next;
    --m_depth;
  }

  void AddPiece(const std::string& word) {
    const auto* known = std::find_if(std::begin(kSolids), std::end(kSolids),
                                     [&](const SolidWord& solid) { return word == solid.word; });
    if (known == std::end(kSolids)) throw BrokenLine("\"" + word + "\" is not known");
    Solid solid;
    solid.kind = known->kind;
    for (size_t i = 0; i < known->numbers; ++i) solid.size[i] = Number();
    solid.material = Material();
    if (solid.kind == Solid::Kind::Prism && (solid.size[0] < 3 || solid.size[0] > 32)) {
      throw BrokenLine("a prism has 3 to 32 sides");
    }

    glm::vec3 at(0), angles(0), scale(1), step(0);
    int rowCount = 1, circleCount = 0;
    float radius = 0;
    while (m_next < m_words.size()) {
      const std::string option = Word();
      if (option == "at") {
        at = Vector();
      } else if (option == "rot") {
        angles = Vector();
      } else if (option == "scale") {
        // The limit keeps a scale of zero from flattening the piece; baking the light needs the
        // inverse of its matrix.
        scale = glm::max(Vector(), glm::vec3(0.01f));
      } else if (option == "bevel") {
        solid.bevel = Number();
      } else if (option == "taper") {
        solid.taper.x = std::max(Number(), 0.02f);
        solid.taper.y = std::max(Number(), 0.02f);
      } else if (option == "lean") {
        solid.lean = Number();
      } else if (option == "row") {
        rowCount = Count();
        step = Vector();
      } else if (option == "circle") {
        circleCount = Count();
        radius = Number();
      } else {
        throw BrokenLine("\"" + option + "\" is not known");
      }
    }
    // The mesh is touched only after all options are read, so a line with an unknown option adds
    // no piece.
    ShapeModel::Mesh& mesh = CurrentMesh();
    const glm::mat4 place = glm::translate(glm::mat4(1), at) * glm::mat4_cast(FromAngles(angles));
    // Marks on the following lines go to all pieces from here on: "row 3" with "circle 4" makes 12
    // of them.
    m_firstCopy = mesh.pieces.size();
    for (int i = 0; i < rowCount; ++i) {
      // The row is centred on the piece's place: 3 copies stand at -1, 0 and 1 steps, 4 at -1.5,
      // -0.5, 0.5 and 1.5. The step follows the piece's rotation but not its scale.
      const float fromMiddle = static_cast<float>(i) - static_cast<float>(rowCount - 1) / 2;
      const glm::mat4 inRow = place * glm::translate(glm::mat4(1), step * fromMiddle);
      if (circleCount == 0) mesh.pieces.push_back({solid, Sided(glm::scale(inRow, scale))});
      for (int j = 0; j < circleCount; ++j) {
        const float angle = 360 * static_cast<float>(j) / static_cast<float>(circleCount);
        const glm::mat4 turn = glm::mat4_cast(FromAngles({0, angle, 0}));
        // Turning before moving out along z makes each copy's z axis point away from the middle
        // for a positive radius. Four copies stand at 0, 90, 180 and 270 degrees. Scale comes last
        // in the product, so it changes the solid and not the circle.
        const glm::mat4 inCircle = inRow * turn * glm::translate(glm::mat4(1), {0, 0, radius});
        mesh.pieces.push_back({solid, Sided(glm::scale(inCircle, scale))});
      }
    }
  }

  void AddMark(bool isText) {
    ShapeMark mark;
    mark.kind = isText ? ShapeMark::Kind::Text : ShapeMark::Kind::Stripes;
    if (isText) {
      mark.text = Word();
    } else {
      // The count stands where a text mark has its words; size, material and options are read
      // alike for both kinds.
      mark.count = Count();
    }
    mark.size = Number();
    mark.material = Material();
    while (m_next < m_words.size()) {
      const std::string option = Word();
      if (option == "at") {
        mark.at.x = Number();
        mark.at.y = Number();
      } else if (option == "turn") {
        mark.angle = Number();
      } else {
        throw BrokenLine("\"" + option + "\" is not known");
      }
    }
    ShapeModel::Mesh& mesh = CurrentMesh();
    if (m_firstCopy >= mesh.pieces.size()) throw BrokenLine("a mark needs a piece above it");
    for (size_t i = m_firstCopy; i < mesh.pieces.size(); ++i) mesh.pieces[i].solid.marks.push_back(mark);
  }

  ShapeModel::Mesh& CurrentMesh() {
    if (m_model.meshes.empty()) m_model.meshes.emplace_back();  // a thing without bones is one mesh without a name
    // Until an "on" line m_mesh is empty, which finds a mesh without a name. The result is good
    // only until the list of meshes changes.
    ShapeModel::Mesh* mesh = m_model.Find(m_mesh);
    if (!mesh) throw BrokenLine("say first on which mesh it is: on NAME");
    return *mesh;
  }

  /// In blocks for the sides x counts outwards.
  glm::mat4 Sided(const glm::mat4& place) const {
    // The mirror stands in front of the whole placement, so position, rotation, rows and circles
    // are mirrored together.
    return m_side == Side::Left ? glm::scale(glm::mat4(1), {-1, 1, 1}) * place : place;
  }
  std::string OnSide(std::string name) const {
    std::replace(name.begin(), name.end(), '%', m_side == Side::Left ? 'L' : 'R');
    return name;
  }

  const std::string& Word() {
    if (m_next >= m_words.size()) throw BrokenLine("something is missing at its end");
    // The reference points into m_words; copy the word before anything replaces that list, as
    // "use" does.
    return m_words[m_next++];
  }
  /// ".46k": the letters behind a number name sizes that multiply it.
  float Number() {
    const std::string& word = Word();
    char* end = nullptr;
    // strtof stops at the first character that is not part of the number, and the rest is taken as
    // sizes of one letter each. With k = 1.1, ".5k" gives 0.55 and ".5kk" 0.605. Sizes with longer
    // names can't be reached this way.
    float number = std::strtof(word.c_str(), &end);
    // strtof also accepts "inf" and "nan", which would spoil the matrices.
    if (end == word.c_str() || !std::isfinite(number)) throw BrokenLine("\"" + word + "\" is not a number");
    for (; *end; ++end) {
      const auto size = m_model.sizes.find(std::string(1, *end));
      if (size == m_model.sizes.end()) throw BrokenLine("there is no size \"" + std::string(1, *end) + "\"");
      number *= size->second[m_side == Side::Right ? 1 : 0];
    }
    return number;
  }
  // Fractions are cut and the ends are held: 2.9 gives 2, 0 gives 1 and 100 gives 64.
  int Count() { return std::clamp(static_cast<int>(Number()), 1, 64); }
  glm::vec3 Vector() {
    // Each call takes the next word, so the order counts. Declarations and braces run from left to
    // right; the arguments of an ordinary call need not.
    const float x = Number(), y = Number();
    return {x, y, Number()};
  }
  ShapeMaterial Material() {
    const std::string& word = Word();
    for (const auto& [name, material] : kMaterials) {
      if (word == name) return material;
    }
    throw BrokenLine("\"" + word + "\" is no material");
  }

  ShapeModel& m_model;
  std::string m_file;
  // A name and not a pointer, because new meshes can move the list and "keep" can remove the mesh.
  std::string m_mesh;
  std::string m_bones;     // the word with which the skeleton's bones begin, if it isn't "Robot"
  size_t m_firstCopy = 0;  // the last line's pieces begin here
  Side m_side = Side::Middle;
  bool m_isSkipping = false;
  int m_depth = 0;
  std::vector<std::string> m_words;
  // The first word of m_words that is not yet taken.
  size_t m_next = 0;
};

}  // namespace

// The first mesh of that name wins. The pointer is good until meshes are added or removed.
ShapeModel::Mesh* ShapeModel::Find(std::string_view name) {
  for (Mesh& mesh : meshes) {
    if (mesh.name == name) return &mesh;
  }
  return nullptr;
}

float ShapeModel::Size(std::string_view name) const {
  const auto size = sizes.find(std::string(name));
  // This gives the left factor. A missing size counts as 1 here, while in a line of the file it is
  // an error.
  return size == sizes.end() ? 1 : size->second[0];
}

ShapeModel ReadShapeModel(const std::string& path, const std::string& text) {
  ShapeModel model;
  ModelReader(model).ReadFile(path, text);
  return model;
}
