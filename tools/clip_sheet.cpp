// Draws clips as rows of small figures, to see at a glance whether they read well:
//
//     build/clip_sheet OUT.png [--angle DEGREES] [--frames N] [--build BULK HEIGHT] [--pair METRES] PATH...
//
// PATH is a clip's path in content/, "robots/animation/action/robot@leftpunch", or a folder. At an angle of 0 the
// figures are seen from the side and look to the right, at 90 from the front. Ticks on the floor are half a metre
// apart. With --pair, every two clips are played together, by robots that stand so far apart and face each other.
#include <stb/stb_image_write.h>

#include "engine/animation/clip_player.h"
#include "engine/animation/skeleton.h"
#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "game/robots/model/robot_bones.h"

namespace {

/// One picture of a sheet, in pixels.
struct Cell {
  int width;
  int height;
  int floor;     // from the top
  float middle;  // from the left
  float scale;   // pixels for a metre
};
constexpr Cell kOneRobot{190, 190, 174, 80, 58};
constexpr Cell kTwoRobots{300, 200, 184, 62, 42};
constexpr int kPairsInARow = 6;

class Sheet {
 public:
  Sheet(const Cell& cell, int columns, int rows)
      : m_cell(cell),
        m_width(columns * cell.width),
        m_height(rows * cell.height),
        m_pixels(static_cast<size_t>(m_width * m_height), glm::vec3(0.16f, 0.18f, 0.21f)),
        m_depths(m_pixels.size(), -1e9f) {}

  void LookFrom(float degrees) {
    const float angle = glm::radians(degrees);
    m_right = {-std::sin(angle), 0, std::cos(angle)};
    m_toCamera = glm::normalize(glm::vec3(std::cos(angle), 0.18f, std::sin(angle)));
    m_up = glm::normalize(glm::vec3(0, 1, 0) - m_toCamera * m_toCamera.y);
  }
  void StartCell(int column, int row, int frame) {
    m_left = column * m_cell.width;
    m_top = row * m_cell.height;
    std::fill(m_depths.begin(), m_depths.end(), -1e9f);
    for (int x = 1; x < m_cell.width; ++x) Set(m_left + x, m_top + m_cell.floor, glm::vec3(0.35f));
    const std::string digits = std::to_string(frame);
    for (size_t i = 0; i < digits.size(); ++i) Digit(m_left + 6 + 8 * static_cast<int>(i), digits[i] - '0');
  }
  /// A rod with round ends.
  void Rod(const glm::vec3& from, const glm::vec3& to, float radius, const glm::vec3& colour) {
    const glm::vec3 a = Seen(from);
    const glm::vec3 b = Seen(to);
    const float r = radius * m_cell.scale;
    const glm::vec2 way = glm::vec2(b) - glm::vec2(a);
    const float length2 = std::max(glm::dot(way, way), 1e-6f);
    const auto low = [&](float p, float q) { return static_cast<int>(std::floor(std::min(p, q) - r)); };
    const auto high = [&](float p, float q) { return static_cast<int>(std::ceil(std::max(p, q) + r)); };
    for (int y = std::max(low(a.y, b.y), m_top); y <= std::min(high(a.y, b.y), m_top + m_cell.height - 1); ++y) {
      for (int x = std::max(low(a.x, b.x), m_left); x <= std::min(high(a.x, b.x), m_left + m_cell.width - 1); ++x) {
        const glm::vec2 point(x, y);
        const float t = std::clamp(glm::dot(point - glm::vec2(a), way) / length2, 0.0f, 1.0f);
        const glm::vec2 off = point - (glm::vec2(a) + way * t);
        const float rise2 = r * r - glm::dot(off, off);
        if (rise2 < 0) continue;
        const float rise = std::sqrt(rise2);
        const float depth = glm::mix(a.z, b.z, t) + rise;
        float& nearest = m_depths[static_cast<size_t>(y * m_width + x)];
        if (depth <= nearest) continue;
        nearest = depth;
        const glm::vec3 normal = glm::vec3(off.x, -off.y, rise) / r;
        const float light =
            0.35f + 0.65f * std::max(0.0f, glm::dot(normal, glm::normalize(glm::vec3(-0.4f, 0.7f, 0.6f))));
        Set(x, y, colour * (rise < 0.28f * r ? 0.3f : light));
      }
    }
  }
  void Mark(const glm::vec3& place) {
    const glm::vec3 seen = Seen(place);
    for (int i = 0; i < 4; ++i) Set(static_cast<int>(seen.x), m_top + m_cell.floor + i, glm::vec3(0.6f));
  }
  void Write(const std::string& path) const {
    std::vector<unsigned char> bytes;
    for (const glm::vec3& pixel : m_pixels) {
      for (int i = 0; i < 3; ++i) bytes.push_back(static_cast<unsigned char>(std::clamp(pixel[i], 0.0f, 1.0f) * 255));
    }
    if (!stbi_write_png(path.c_str(), m_width, m_height, 3, bytes.data(), m_width * 3)) {
      throw std::runtime_error(path + " can't be written");
    }
  }

 private:
  /// Of the frame's number, three dots wide and five high.
  void Digit(int left, int digit) {
    constexpr int kDots[] = {075557, 026227, 071747, 071717, 055711, 074717, 074757, 071122, 075757, 075717};
    for (int y = 0; y < 10; ++y) {
      for (int x = 0; x < 6; ++x) {
        if (kDots[digit] >> (14 - y / 2 * 3 - x / 2) & 1) Set(left + x, m_top + 6 + y, glm::vec3(0.8f));
      }
    }
  }
  glm::vec3 Seen(const glm::vec3& place) const {
    return {static_cast<float>(m_left) + m_cell.middle + glm::dot(place, m_right) * m_cell.scale,
            static_cast<float>(m_top + m_cell.floor) - glm::dot(place, m_up) * m_cell.scale,
            glm::dot(place, m_toCamera) * m_cell.scale};
  }
  void Set(int x, int y, const glm::vec3& colour) {
    if (x < m_left || x >= m_left + m_cell.width || y >= m_height) return;
    m_pixels[static_cast<size_t>(y * m_width + x)] = colour;
  }

  Cell m_cell;
  int m_width;
  int m_height;
  int m_left = 0;
  int m_top = 0;
  glm::vec3 m_right{0};
  glm::vec3 m_up{0};
  glm::vec3 m_toCamera{0};
  std::vector<glm::vec3> m_pixels;
  std::vector<float> m_depths;
};

void DrawFigure(Sheet& sheet, const Object& robot) {
  constexpr glm::vec3 kBody{0.75f, 0.78f, 0.82f};
  constexpr glm::vec3 kLeft{0.95f, 0.55f, 0.25f};
  constexpr glm::vec3 kRight{0.35f, 0.65f, 0.95f};
  const auto node = [&](const std::string& name) { return RobotBones::Find(robot, name); };
  const auto at = [&](const std::string& name, const glm::vec3& local = {}) { return node(name)->ToWorld(local); };
  sheet.Rod(at("Pelvis", {-0.15f, 0, 0}), at("Pelvis", {0.15f, 0, 0}), 0.17f, kBody);
  sheet.Rod(at("Pelvis"), at("Spine2"), 0.13f, kBody * 0.7f);
  sheet.Rod(at("Spine2", {-0.25f, 0.05f, 0}), at("Spine2", {0.25f, 0.05f, 0}), 0.26f, kBody);
  sheet.Rod(at("Head", {0, 0.1f, 0}), at("Head", {0, 0.14f, 0}), 0.15f, kBody);
  sheet.Rod(at("Head", {0, 0.12f, 0.12f}), at("Head", {0, 0.12f, 0.14f}), 0.06f, {1, 0.9f, 0.3f});
  for (const auto& [side, colour] : {std::pair(std::string("L "), kLeft), std::pair(std::string("R "), kRight)}) {
    sheet.Rod(at(side + "UpperArm"), at(side + "Forearm"), 0.1f, colour);
    sheet.Rod(at(side + "Forearm"), at(side + "Hand"), 0.12f, colour);
    sheet.Rod(at(side + "Hand", {0, -0.1f, 0}), at(side + "Hand", {0, -0.1f, 0.04f}), 0.17f, colour);
    sheet.Rod(at(side + "Thigh"), at(side + "Calf"), 0.12f, colour);
    sheet.Rod(at(side + "Calf"), at(side + "Foot"), 0.11f, colour);
    sheet.Rod(at(side + "Foot", {0, -0.02f, -0.14f}), at(side + "Toe0", {0, 0.01f, 0}), 0.06f, colour);
    sheet.Rod(at(side + "Toe0"), at(side + "Toe0", {0, 0, 0.1f}), 0.045f, colour);
  }
}

struct Wish {
  std::string out;
  float angle = 30;
  int frames = 10;
  Skeleton::Build build;
  float apart = 0;  // of pairs
  std::vector<std::string> paths;

  explicit Wish(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
      if (arguments[i] == "--angle") {
        angle = std::stof(arguments.at(++i));
      } else if (arguments[i] == "--frames") {
        frames = std::max(2, std::stoi(arguments.at(++i)));
      } else if (arguments[i] == "--build") {
        build.bulk = std::stof(arguments.at(++i));
        build.height = std::stof(arguments.at(++i));
      } else if (arguments[i] == "--pair") {
        apart = std::stof(arguments.at(++i));
      } else if (out.empty()) {
        out = arguments[i];
      } else if (ContentFiles::Find(arguments[i], {".clip"})) {
        paths.push_back(arguments[i]);
      } else {
        for (const std::string& path : ContentFiles::List(arguments[i])) {
          if (path.ends_with(".clip")) paths.push_back(path);
        }
      }
    }
  }
};

Object* MakeRobot(const Wish& wish, const std::string& path) {
  const auto holder = LoadAsset<ClipHolder>(path);
  const auto skeleton = holder ? LoadAsset<Skeleton>("robots/animation/" + holder->clips.front()->hips) : nullptr;
  if (!skeleton) throw std::runtime_error(path + " can't be drawn");
  Object* robot = Object::Make("robot");
  skeleton->MakeBones(*robot, wish.build);
  robot->Add<ClipPlayer>()->AddClip(holder->clips.front());
  return robot;
}

/// The one that ended sooner waits in its last pose.
void ShowFrame(Object& robot, int frame) {
  const ClipState& state = *robot.Need<ClipPlayer>().States().front();
  robot.Need<ClipPlayer>().ShowPose(state.name, std::min(state.Length(), static_cast<float>(frame) / Clip::kFrameRate));
}
int FramesOf(const Object& robot) { return robot.Need<ClipPlayer>().States().front()->GetClip()->frames; }

void DrawAlone(const Wish& wish) {
  Sheet sheet(kOneRobot, wish.frames, static_cast<int>(wish.paths.size()));
  sheet.LookFrom(wish.angle);
  for (size_t row = 0; row < wish.paths.size(); ++row) {
    Object* robot = MakeRobot(wish, wish.paths[row]);
    for (int column = 0; column < wish.frames; ++column) {
      const int frame = FramesOf(*robot) * column / (wish.frames - 1);
      ShowFrame(*robot, frame);
      sheet.StartCell(column, static_cast<int>(row), frame);
      // The figure stays in its cell and the floor passes by.
      const glm::vec3 hips = robot->ChildAt(0)->LocalPosition();
      robot->SetPosition({-hips.x, 0, -hips.z});
      for (int tick = -8; tick <= 8; ++tick) sheet.Mark({-hips.x, 0, 0.5f * static_cast<float>(tick) - hips.z});
      DrawFigure(sheet, *robot);
    }
    LogInfo("row {}: {}, {} frames", row + 1, wish.paths[row], FramesOf(*robot));
  }
  sheet.Write(wish.out);
}

void DrawPairs(const Wish& wish) {
  const int rows = (wish.frames + kPairsInARow - 1) / kPairsInARow;
  Sheet sheet(kTwoRobots, kPairsInARow, rows * static_cast<int>(wish.paths.size() / 2));
  sheet.LookFrom(wish.angle);
  for (size_t pair = 0; pair + 1 < wish.paths.size(); pair += 2) {
    Object* attacker = MakeRobot(wish, wish.paths[pair]);
    Object* victim = MakeRobot(wish, wish.paths[pair + 1]);
    victim->SetPosition({0, 0, wish.apart});
    victim->SetAngles({0, 180, 0});
    for (int i = 0; i < wish.frames; ++i) {
      const int frame = std::max(FramesOf(*attacker), FramesOf(*victim)) * i / (wish.frames - 1);
      sheet.StartCell(i % kPairsInARow, static_cast<int>(pair) / 2 * rows + i / kPairsInARow, frame);
      for (int tick = -2; tick <= 10; ++tick) sheet.Mark({0, 0, 0.5f * static_cast<float>(tick)});
      for (Object* robot : {attacker, victim}) {
        ShowFrame(*robot, frame);
        DrawFigure(sheet, *robot);
      }
    }
  }
  sheet.Write(wish.out);
}

}  // namespace

int main(int count, char** arguments) try {
  const Wish wish({arguments + 1, arguments + count});
  if (wish.paths.empty()) {
    throw std::runtime_error(
        "clip_sheet OUT.png [--angle DEGREES] [--frames N] [--build BULK HEIGHT] [--pair METRES] PATH...");
  }
  wish.apart > 0 ? DrawPairs(wish) : DrawAlone(wish);
} catch (const std::exception& error) {
  LogError("{}", error.what());
  return 1;
}
