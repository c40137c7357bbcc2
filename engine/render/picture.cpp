/*
 * Keeps pixels in main memory, lowest row first, and brings them to a texture when Upload is
 * called. Pixels come from decoded files, from another picture or from painting, and each of these
 * marks the rows that the texture lacks, so that Upload sends no more than one band of rows when
 * the size is unchanged. A file read without a window keeps its encoded bytes until Bytes() is
 * first called.
 */
#include "engine/render/picture.h"

#include <GLES3/gl3.h>
#include <stb_image.h>
#include <stb_image_write.h>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/render/gpu_garbage.h"

namespace {

const RegisterAsset<Picture> s_pictures({".png", ".jpg", ".jpeg"}, &Picture::FromFile);

using Answer = Picture::Answer;
using PixelBytes = std::unique_ptr<uint8_t, void (*)(void*)>;

const stbi_uc* Start(std::string_view bytes) { return reinterpret_cast<const stbi_uc*>(bytes.data()); }
// stb takes the length as an int; a longer input is cut off rather than turned into a negative
// number.
int Count(std::string_view bytes) {
  return static_cast<int>(std::min<size_t>(bytes.size(), std::numeric_limits<int>::max()));
}

/// The size stands in the head of the file: a huge picture costs no memory.
Answer ReadSize(std::string_view bytes, int& width, int& height) {
  if (!stbi_info_from_memory(Start(bytes), Count(bytes), &width, &height, nullptr)) return Answer::DoesNotDecode;
  return width > Picture::kLargest || height > Picture::kLargest ? Answer::TooLarge : Answer::Loaded;
}

/// Nothing when they are broken.
PixelBytes DecodePixels(std::string_view bytes) {
  int width = 0, height = 0;
  // Files have the top row first, pictures here the lowest. The setting stays with the thread, so
  // it is put back after the decoding for other users of stb.
  stbi_set_flip_vertically_on_load_thread(true);
  // The 4 asks for four bytes a pixel whatever the file has, as Format::Color needs.
  PixelBytes pixels(stbi_load_from_memory(Start(bytes), Count(bytes), &width, &height, nullptr, 4), &stbi_image_free);
  stbi_set_flip_vertically_on_load_thread(false);
  return pixels;
}

PixelBytes BlankPixels(size_t count) {
  // The empty parentheses set all bytes to 0. Memory from new[] and from stb must be freed
  // differently, so each pointer carries its own deleter.
  return {new uint8_t[count](), [](void* pixels) { delete[] static_cast<uint8_t*>(pixels); }};
}

// Called by stb's writers, perhaps several times for one picture, with the string as `text`.
void Append(void* text, void* bytes, int count) {
  static_cast<std::string*>(text)->append(static_cast<const char*>(bytes), static_cast<size_t>(count));
}

}  // namespace

std::shared_ptr<Picture> Picture::Make(int width, int height, Format format) {
  std::shared_ptr<Picture> picture(new Picture);
  picture->m_width = std::clamp(width, 1, kLargest);
  picture->m_height = std::clamp(height, 1, kLargest);
  picture->m_format = format;
  // ByteCount() works from the size and format, so these are set first.
  picture->m_pixels = BlankPixels(picture->ByteCount());
  // Marks all rows as changed, so that the first Upload sends them.
  picture->m_changedTo = picture->m_height;
  return picture;
}

std::shared_ptr<Picture> Picture::FromFile(const AssetFile& file) {
  std::shared_ptr<Picture> picture(new Picture);
  Answer answer = Answer::Loaded;
  if (Window::IsOpen()) {
    answer = picture->Load(file.bytes);
  } else {
    // Only the head is checked here; damage further on shows when Bytes() decodes, and is then
    // logged instead of thrown.
    answer = ReadSize(file.bytes, picture->m_width, picture->m_height);
    picture->m_changedTo = picture->m_height;
    picture->m_encoded = file.bytes;
  }
  if (answer == Answer::TooLarge) throw std::runtime_error(fmt::format("is larger than {0} x {0} pixels", kLargest));
  if (answer == Answer::DoesNotDecode) throw std::runtime_error("is no PNG or JPEG picture");
  return picture;
}

std::shared_ptr<Picture> Picture::Decode(std::string_view bytes) {
  // The size is only a placeholder, which Load replaces.
  auto picture = Make(1, 1);
  return picture->Load(bytes) == Answer::Loaded ? picture : nullptr;
}

Picture::~Picture() { GpuGarbage::Add(GpuGarbage::Kind::Texture, m_texture); }

Picture::Answer Picture::Load(std::string_view bytes) {
  int width = 0, height = 0;
  if (const Answer answer = ReadSize(bytes, width, height); answer != Answer::Loaded) return answer;
  // Works on local values up to here, so a failure leaves the members alone.
  PixelBytes pixels = DecodePixels(bytes);
  if (!pixels) return Answer::DoesNotDecode;
  m_width = width;
  m_height = height;
  // Decoded pixels have four bytes, so a mask becomes a colour picture.
  m_format = Format::Color;
  m_pixels = std::move(pixels);
  m_encoded.clear();
  m_changedFrom = 0;
  m_changedTo = height;
  return Answer::Loaded;
}

void Picture::CopyFrom(const Picture& other) {
  m_width = other.m_width;
  m_height = other.m_height;
  m_format = other.m_format;
  m_pixels = BlankPixels(ByteCount());
  m_encoded.clear();
  // Decodes the other picture now if it still waits for that.
  std::ranges::copy(other.Pixels(), m_pixels.get());
  m_changedFrom = 0;
  m_changedTo = m_height;
}

// Const to callers, though the first call may decode and store the pixels. The result has room for
// ByteCount() bytes even if decoding fails.
uint8_t* Picture::Bytes() const {
  if (!m_pixels) {
    // The encoded bytes are given up either way: a broken file is reported once and stays blank
    // from then on.
    m_pixels = DecodePixels(std::exchange(m_encoded, {}));
    if (!m_pixels) {
      LogError("{} is no PNG or JPEG picture", path);
      m_pixels = BlankPixels(ByteCount());
    }
  }
  return m_pixels.get();
}

std::string Picture::ToPng() const {
  std::string png;
  // Starts at the top row and walks backwards through memory. A colour picture 4 wide and 3 high
  // has rows of 16 bytes, so it starts at byte 32 and steps by -16.
  const uint8_t* top = Bytes() + RowLength() * (m_height - 1);
  stbi_write_png_to_func(&Append, &png, m_width, m_height, static_cast<int>(m_format), top,
                         -static_cast<int>(RowLength()));
  return png;
}

std::string Picture::ToJpeg(int quality) const {
  const size_t row = RowLength();
  std::vector<uint8_t> topFirst;  // stb's JPEG writer takes no negative row length
  for (int y = m_height; y-- > 0;) topFirst.insert(topFirst.end(), Bytes() + row * y, Bytes() + row * (y + 1));
  std::string jpeg;
  stbi_write_jpg_to_func(&Append, &jpeg, m_width, m_height, static_cast<int>(m_format), topFirst.data(),
                         std::clamp(quality, 1, 100));
  return jpeg;
}

std::span<uint8_t> Picture::PixelsToChange() { return RowsToChange(0, m_height); }

// Row and count are cut to the picture. There is only one range of changed rows, so it grows to
// cover both the old and the new: rows 10 to 11 and then row 40 make Upload send 10 to 40.
std::span<uint8_t> Picture::RowsToChange(int firstRow, int count) {
  firstRow = std::clamp(firstRow, 0, m_height);
  count = std::clamp(count, 0, m_height - firstRow);
  // An empty range must be replaced and not widened, or its leftover 0 would pull in all rows from
  // the bottom.
  const bool isClean = m_changedFrom >= m_changedTo;
  m_changedFrom = isClean ? firstRow : std::min(m_changedFrom, firstRow);
  m_changedTo = isClean ? firstRow + count : std::max(m_changedTo, firstRow + count);
  return {Bytes() + RowLength() * firstRow, RowLength() * count};
}

Color Picture::At(int x, int y) const {
  x = std::clamp(x, 0, m_width - 1);
  y = std::clamp(y, 0, m_height - 1);
  const uint8_t* pixel = Bytes() + RowLength() * y + static_cast<size_t>(x) * static_cast<size_t>(m_format);
  // A mask is white, with its byte as the alpha.
  if (m_format == Format::Mask) return {1, 1, 1, pixel[0] / 255.0f};
  return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Picture::Set(int x, int y, const Color& color) {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height) return;
  // Limits first and then rounds: 0.5 becomes 127.5 and so 128.
  const auto byte = [](float part) { return static_cast<uint8_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
  // The span begins at row y, so only x is needed to find the pixel.
  uint8_t* pixel = &RowsToChange(y, 1)[static_cast<size_t>(x) * static_cast<int>(m_format)];
  if (m_format == Format::Mask) {
    pixel[0] = byte(color.a);
    return;
  }
  pixel[0] = byte(color.r);
  pixel[1] = byte(color.g);
  pixel[2] = byte(color.b);
  pixel[3] = byte(color.a);
}

unsigned Picture::Upload() {
  if (!m_texture) glGenTextures(1, &m_texture);
  glBindTexture(GL_TEXTURE_2D, m_texture);
  if (m_changedFrom < m_changedTo) {
    const bool isColor = m_format == Format::Color;
    const GLenum format = isColor ? GL_RGBA : GL_RED;
    // Rows of a mask may have any length, while OpenGL by default expects each to start at a
    // multiple of 4 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // New storage is needed only when size or format differ; the zeros at the start make the first
    // upload take this way.
    if (m_textureSize != glm::ivec3(m_width, m_height, static_cast<int>(m_format))) {
      m_textureSize = {m_width, m_height, static_cast<int>(m_format)};
      glTexImage2D(GL_TEXTURE_2D, 0, isColor ? GL_RGBA8 : GL_R8, m_width, m_height, 0, format, GL_UNSIGNED_BYTE,
                   Bytes());
    } else {
      glTexSubImage2D(GL_TEXTURE_2D, 0, 0, m_changedFrom, m_width, m_changedTo - m_changedFrom, format,
                      GL_UNSIGNED_BYTE, Bytes() + RowLength() * m_changedFrom);
    }
    m_changedFrom = m_changedTo = 0;
    // The smaller levels were made from the old pixels.
    m_mipmapsStand = false;
  }
  // Also catches a filter switched to mipmaps after the pixels were sent.
  if (GetFilter() == Filter::Mipmaps && !m_mipmapsStand) {
    glGenerateMipmap(GL_TEXTURE_2D);
    m_mipmapsStand = true;
  }
  ApplySampling(GL_TEXTURE_2D);
  return m_texture;
}
