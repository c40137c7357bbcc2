#pragma once

/// Names of OpenGL that nobody uses any more. Holders may let go on any thread and without a graphics context; the
/// names are freed on the main thread when the next frame is drawn.
namespace GpuGarbage {

enum class Kind { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };
/// 0 is ignored.
void Add(Kind kind, unsigned name);
void Free();

}  // namespace GpuGarbage
