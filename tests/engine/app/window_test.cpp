#include "engine/app/window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>
#include <stb_image.h>

namespace {

TEST(Window, GivesAPictureWithoutADisplay) {
  Window::Open(true);
  EXPECT_FALSE(Window::IsFrameSeen());
  Window::LookAtNextFrame();
  EXPECT_TRUE(Window::IsFrameSeen());

  glClearColor(1, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, 0, Window::Size().x, 10);
  glClearColor(0, 0, 1, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  const auto file = std::filesystem::temp_directory_path() / fmt::format("shot-{}.png", getpid());
  Window::SaveShot(file);
  Window::Present();
  EXPECT_FALSE(Window::IsFrameSeen());

  int width = 0, height = 0, channels = 0;
  unsigned char* pixels = stbi_load(file.c_str(), &width, &height, &channels, 4);
  std::filesystem::remove(file);
  ASSERT_TRUE(pixels);
  EXPECT_EQ(glm::ivec2(width, height), Window::Size());
  const auto pixel = [&](int x, int y) {
    return std::vector<int>(&pixels[(y * width + x) * 4], &pixels[(y * width + x) * 4 + 4]);
  };
  EXPECT_EQ(pixel(5, 5), (std::vector<int>{255, 0, 0, 255}));
  EXPECT_EQ(pixel(5, height - 5), (std::vector<int>{0, 0, 255, 255})) << "the lower edge";
  stbi_image_free(pixels);
}

}  // namespace
