#include "engine/render/gpu_garbage.h"

#include <GLES3/gl3.h>

namespace {

struct Garbage {
  std::mutex mutex;
  std::vector<std::pair<GpuGarbage::Kind, unsigned>> names;
};
Garbage& All() {
  static auto* garbage = new Garbage;  // static objects may still add to it
  return *garbage;
}

}  // namespace

void GpuGarbage::Add(Kind kind, unsigned name) {
  if (!name) return;
  std::lock_guard lock(All().mutex);
  All().names.emplace_back(kind, name);
}

void GpuGarbage::Free() {
  std::vector<std::pair<Kind, unsigned>> names;
  {
    std::lock_guard lock(All().mutex);
    names.swap(All().names);
  }
  for (auto [kind, name] : names) {
    switch (kind) {
      case Kind::Texture:
        glDeleteTextures(1, &name);
        break;
      case Kind::Buffer:
        glDeleteBuffers(1, &name);
        break;
      case Kind::VertexArray:
        glDeleteVertexArrays(1, &name);
        break;
      case Kind::Framebuffer:
        glDeleteFramebuffers(1, &name);
        break;
      case Kind::Renderbuffer:
        glDeleteRenderbuffers(1, &name);
        break;
      case Kind::Program:
        glDeleteProgram(name);
        break;
    }
  }
}
