/*
 * Keeps vertices, instance records and corners in main memory and copies them to the graphics
 * memory when the mesh is next drawn. The setters make no graphics calls: they replace the
 * contents and clear the flag of the matching buffer, and Draw refills the buffers whose flag is
 * down. Vertices must be set before triangles, since corners are checked against the vertex count
 * of that moment.
 */
#include "engine/render/mesh.h"

#include <GLES3/gl3.h>

#include "engine/render/gpu_garbage.h"

namespace {

int BytesOf(const VertexLayout::Input& input) {
  return input.kind == VertexLayout::Kind::Float ? input.count * 4 : 4;  // bytes come in fours
}

constexpr int kPosition = 0, kNormal = 1, kTexture = 3;

}  // namespace

// Also the stride between vertices: Plain has 12 + 12 + 8 = 32 bytes, Colored 12 + 4 + 8 = 24.
int VertexLayout::BytesPerVertex() const {
  int bytes = 0;
  for (const Input& input : inputs) bytes += BytesOf(input);
  return bytes;
}

const VertexLayout& VertexLayout::Plain() {
  static const VertexLayout layout{{{kPosition, 3}, {kNormal, 3}, {kTexture, 2}}};
  return layout;
}
const VertexLayout& VertexLayout::Colored() {
  static const VertexLayout layout{{{kPosition, 3}, {7, 4, Kind::Byte}, {kTexture, 2}}};
  return layout;
}
const VertexLayout& VertexLayout::Steel() {
  static const VertexLayout layout{{{kPosition, 3}, {kNormal, 3}, {2, 3}, {kTexture, 2}, {4, 1}, {5, 1}, {6, 1}}};
  return layout;
}

/// What the graphics memory has of the mesh.
struct Mesh::Buffers {
  // The names are 0 until the first draw makes them.
  unsigned vertexArray = 0;
  unsigned vertices = 0;
  unsigned instances = 0;
  unsigned corners = 0;
  // Each flag tells whether its buffer holds the mesh's present contents; setters clear it, Draw
  // sets it.
  bool verticesStand = false;
  bool instancesStand = false;
  bool cornersStand = false;
  std::vector<size_t> starts;  // of each part in `corners`

  // Makes no graphics calls itself, but leaves the names to GpuGarbage.
  ~Buffers() {
    GpuGarbage::Add(GpuGarbage::Kind::VertexArray, vertexArray);
    for (unsigned buffer : {vertices, instances, corners}) GpuGarbage::Add(GpuGarbage::Kind::Buffer, buffer);
  }

  // Leaves the buffer bound. SetInputs relies on that, because glVertexAttribPointer ties an input
  // to the array buffer bound at that moment.
  static void Fill(GLenum target, unsigned& buffer, const void* data, size_t bytes) {
    if (!buffer) glGenBuffers(1, &buffer);
    glBindBuffer(target, buffer);
    glBufferData(target, static_cast<GLsizeiptr>(bytes), data, GL_DYNAMIC_DRAW);
  }
  // A step of 0 moves on with every vertex, 1 with every instance. Offsets add up in the order of
  // the layout: for Colored, position is at 0, colour at 12 and texture at 16.
  static void SetInputs(const VertexLayout& layout, unsigned step) {
    const int stride = layout.BytesPerVertex();
    size_t offset = 0;
    for (const VertexLayout::Input& input : layout.inputs) {
      const auto location = static_cast<GLuint>(input.location);
      const bool isFloat = input.kind == VertexLayout::Kind::Float;
      glEnableVertexAttribArray(location);
      // The last argument is an offset into the bound buffer, not an address.
      glVertexAttribPointer(location, input.count, isFloat ? GL_FLOAT : GL_UNSIGNED_BYTE, !isFloat, stride,
                            reinterpret_cast<const void*>(offset));
      glVertexAttribDivisor(location, step);
      offset += static_cast<size_t>(BytesOf(input));
    }
  }
};

Mesh::Mesh() : m_buffers(std::make_unique<Buffers>()) {}
Mesh::~Mesh() = default;

std::shared_ptr<Mesh> Mesh::Make(std::string name) {
  std::shared_ptr<Mesh> mesh(new Mesh);
  mesh->name = std::move(name);
  return mesh;
}

std::shared_ptr<Mesh> Mesh::Make(std::span<const glm::vec3> positions, std::span<const uint32_t> triangles,
                                 std::span<const glm::vec3> normals, std::span<const glm::vec2> texture) {
  // Declared out here because `normals` may point into it until the end of the method.
  std::vector<glm::vec3> worked;
  // Given normals count only if there is one for each position; a list of another length is
  // ignored as a whole.
  if (normals.size() != positions.size()) {
    worked.resize(positions.size());
    // One or two corners left over at the end make no triangle and are passed by.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
      const auto [a, b, c] = std::tuple(triangles[i], triangles[i + 1], triangles[i + 2]);
      // Only keeps this loop within the positions; SetTriangles below throws for such a corner.
      if (std::max({a, b, c}) >= positions.size()) continue;
      // The cross product is as long as twice the triangle's area, so large triangles weigh more
      // in the normal of a shared corner.
      const glm::vec3 normal = glm::cross(positions[b] - positions[a], positions[c] - positions[a]);
      for (uint32_t corner : {a, b, c}) worked[corner] += normal;
    }
    for (glm::vec3& normal : worked) {
      // A corner without any triangle, or with flat ones only, keeps a zero normal instead of
      // being divided by 0.
      if (const float length = glm::length(normal); length > 0) normal /= length;
    }
    normals = worked;
  }
  std::vector<float> numbers;
  numbers.reserve(positions.size() * 8);
  for (size_t i = 0; i < positions.size(); ++i) {
    const glm::vec2 place = i < texture.size() ? texture[i] : glm::vec2(0);
    for (float number :
         {positions[i].x, positions[i].y, positions[i].z, normals[i].x, normals[i].y, normals[i].z, place.x, place.y}) {
      numbers.push_back(number);
    }
  }
  auto mesh = Make();
  mesh->SetVertices(VertexLayout::Plain(), numbers);
  mesh->SetTriangles(triangles);
  return mesh;
}

void Mesh::SetVertices(const VertexLayout& layout, std::span<const float> numbers) {
  SetVertexBytes(layout, std::as_bytes(numbers));
}

void Mesh::SetVertexBytes(const VertexLayout& layout, std::span<const std::byte> bytes) {
  m_layout = layout;
  m_vertices.assign(bytes.begin(), bytes.end());
  const int size = layout.BytesPerVertex();
  // Bytes that don't fill a vertex aren't counted: 70 bytes at 32 each are 2 vertices. A layout
  // without inputs gives none.
  m_vertexCount = size ? static_cast<int>(bytes.size()) / size : 0;
  // Replaces bounds given by SetBounds, so those must be set afterwards. Positions() needs the
  // layout, bytes and count assigned above.
  m_bounds = {};
  for (const glm::vec3& position : Positions()) m_bounds.Add(position);
  // One empty part lets a mesh without triangles be drawn, with its vertices taken in order.
  if (m_parts.empty()) m_parts.emplace_back();
  m_buffers->verticesStand = false;
}

// A negative part means the first. Parts skipped on the way to a higher one are created empty, and
// Draw treats an empty part as the whole list of vertices.
void Mesh::SetTriangles(std::span<const uint32_t> corners, int part) {
  const auto index = static_cast<size_t>(std::max(part, 0));
  if (m_parts.size() <= index) m_parts.resize(index + 1);
  // A corner beyond the vertices would make the device read foreign memory.
  const auto isInside = [this](uint32_t corner) { return corner < static_cast<uint32_t>(m_vertexCount); };
  if (!std::all_of(corners.begin(), corners.end(), isInside)) {
    throw std::out_of_range(
        fmt::format("mesh {}: a triangle names a corner that it lacks; set the vertices first", name));
  }
  m_parts[index].corners.assign(corners.begin(), corners.end());
  m_buffers->cornersStand = false;
}

void Mesh::SetInstances(const VertexLayout& layout, std::span<const std::byte> bytes) {
  m_instanceLayout = layout;
  m_instances.assign(bytes.begin(), bytes.end());
  const int size = layout.BytesPerVertex();
  // Without inputs the mesh is drawn once, as if it had no instances; with inputs but no bytes the
  // count is 0 and nothing is drawn.
  m_instanceCount = size ? static_cast<int>(bytes.size()) / size : 1;
  m_buffers->instancesStand = false;
}

void Mesh::SetVertexCount(int count) {
  // Must come before the count is set, as it resets it to 0. It also empties the bounds, which
  // can't be worked out without positions.
  SetVertexBytes({}, {});
  m_vertexCount = count;
}

// Picks one input out of the interleaved vertices into a list of its own. Empty if the layout has
// no float input at that location with at least as many numbers as T.
template <class T>
std::vector<T> Mesh::Collect(int location) const {
  size_t offset = 0;
  for (const VertexLayout::Input& input : m_layout.inputs) {
    if (input.location == location && input.kind == VertexLayout::Kind::Float && input.count >= T::length()) {
      std::vector<T> all(static_cast<size_t>(m_vertexCount));
      const auto stride = static_cast<size_t>(m_layout.BytesPerVertex());
      // Copied byte by byte, since the storage is plain bytes and not an array of T.
      for (size_t i = 0; i < all.size(); ++i) std::memcpy(&all[i], &m_vertices[i * stride + offset], sizeof(T));
      return all;
    }
    offset += static_cast<size_t>(BytesOf(input));
  }
  return {};
}

std::vector<glm::vec3> Mesh::Positions() const { return Collect<glm::vec3>(kPosition); }

// The span points into the mesh and doesn't outlive a change of its parts.
std::span<const uint32_t> Mesh::Triangles(int part) const {
  if (part < 0 || part >= PartCount()) return {};
  return m_parts[static_cast<size_t>(part)].corners;
}

void Mesh::Draw(int part) const {
  if (part < 0 || part >= PartCount() || !m_vertexCount || !m_instanceCount) return;
  Buffers& gpu = *m_buffers;
  if (!gpu.vertexArray) glGenVertexArrays(1, &gpu.vertexArray);
  // Must be bound before the buffers are filled: the vertex array remembers the inputs and the
  // corner buffer for later draws.
  glBindVertexArray(gpu.vertexArray);
  if (!gpu.verticesStand) {
    gpu.verticesStand = true;
    Buffers::Fill(GL_ARRAY_BUFFER, gpu.vertices, m_vertices.data(), m_vertices.size());
    Buffers::SetInputs(m_layout, 0);
  }
  if (!gpu.instancesStand) {
    gpu.instancesStand = true;
    Buffers::Fill(GL_ARRAY_BUFFER, gpu.instances, m_instances.data(), m_instances.size());
    Buffers::SetInputs(m_instanceLayout, 1);
  }
  if (!gpu.cornersStand) {
    gpu.cornersStand = true;
    std::vector<uint32_t> all;
    gpu.starts.clear();
    for (const Part& each : m_parts) {
      // All parts share a buffer, and the starts are in bytes: with parts of 6 and 3 corners they
      // are 0 and 24.
      gpu.starts.push_back(all.size() * sizeof(uint32_t));
      all.insert(all.end(), each.corners.begin(), each.corners.end());
    }
    Buffers::Fill(GL_ELEMENT_ARRAY_BUFFER, gpu.corners, all.data(), all.size() * sizeof(uint32_t));
  }
  const GLenum shape = m_shape == Shape::Triangles ? GL_TRIANGLES
                       : m_shape == Shape::Strip   ? GL_TRIANGLE_STRIP
                                                   : GL_LINES;
  const auto corners = static_cast<int>(m_parts[static_cast<size_t>(part)].corners.size());
  // A part without corners draws all vertices in their order.
  if (corners) {
    glDrawElementsInstanced(shape, corners, GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(gpu.starts[static_cast<size_t>(part)]), m_instanceCount);
  } else {
    glDrawArraysInstanced(shape, 0, m_vertexCount, m_instanceCount);
  }
}
