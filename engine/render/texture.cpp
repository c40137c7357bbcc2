/*
 * Remembers filter and wrap, and hands them to OpenGL only when they have changed since the last
 * time.
 */
#include "engine/render/texture.h"

#include <GLES3/gl3.h>

void Texture::SetFilter(Filter filter) {
  // The &= keeps an earlier change that still waits.
  m_samplingStands &= m_filter == filter;
  m_filter = filter;
}

void Texture::SetWrap(Wrap wrap) {
  m_samplingStands &= m_wrap == wrap;
  m_wrap = wrap;
}

void Texture::ApplySampling(unsigned target) {
  if (m_samplingStands) return;
  m_samplingStands = true;
  // OpenGL magnifies without mipmaps, so Mipmaps means linear there.
  const int plain = m_filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
  const int wrap = m_wrap == Wrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
  glTexParameteri(target, GL_TEXTURE_MAG_FILTER, plain);
  glTexParameteri(target, GL_TEXTURE_MIN_FILTER, m_filter == Filter::Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : plain);
  glTexParameteri(target, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(target, GL_TEXTURE_WRAP_T, wrap);
}
