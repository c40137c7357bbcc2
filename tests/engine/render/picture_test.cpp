/*
 * Sends small pictures through PNG and JPEG and back, feeds Load with damaged bytes, and decodes
 * the pictures of the content. SmallPng supplies the good file from which the damaged ones are
 * made.
 */
#include "engine/render/picture.h"

#include <gtest/gtest.h>

#include "engine/content/content_files.h"
#include "engine/core/text.h"

namespace {

std::string SmallPng() {
  auto picture = Picture::Make(3, 2);
  picture->Set(0, 0, {1, 0, 0, 1});
  // 0.2 and 0.4 are 51 and 102 of 255, so eight bits hold them exactly and the test can ask for
  // equality.
  picture->Set(2, 1, {0, 0.2f, 1, 0.4f});
  return picture->ToPng();
}

TEST(Picture, PngKeepsEveryPixelAndTheLowestRowComesFirst) {
  const auto picture = Picture::Decode(SmallPng());
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Width(), 3);
  EXPECT_EQ(picture->Height(), 2);
  EXPECT_EQ(picture->At(0, 0), (Color{1, 0, 0, 1}));
  EXPECT_EQ(picture->At(2, 1), (Color{0, 0.2f, 1, 0.4f}));
  EXPECT_EQ(picture->Pixels()[0], 255) << "red of the lower left corner";
  EXPECT_EQ(picture->At(99, 99), picture->At(2, 1)) << "outside: the nearest pixel";
}

TEST(Picture, JpegComesNear) {
  auto blue = Picture::Make(16, 16);
  // Rows 0 to 7 are bright blue, the rest dark. The checks read rows 2 and 13, away from the edge,
  // where JPEG loses less.
  for (int i = 0; i < 256; ++i) blue->Set(i % 16, i / 16, {0.1f, 0.2f, i < 128 ? 0.9f : 0.2f, 1});
  const auto read = Picture::Decode(blue->ToJpeg(90));
  ASSERT_TRUE(read);
  EXPECT_NEAR(read->At(8, 2).b, 0.9f, 0.05f);
  EXPECT_NEAR(read->At(8, 13).b, 0.2f, 0.05f);
}

TEST(Picture, BadBytesAreAnswersAndChangeNothing) {
  std::string huge = SmallPng();
  huge[16 + 2] = 0x40;  // the width in the head of the file becomes 16387
  // 40 bytes hold the signature and the whole head, 33 bytes, but no pixels: the size reads well
  // and only the decoding fails.
  const std::string broken = SmallPng().substr(0, 40);
  auto picture = Picture::Make(2, 2);
  picture->Set(1, 1, {0, 1, 0, 1});
  EXPECT_EQ(picture->Load("<html>not found</html>"), Picture::Answer::DoesNotDecode);
  EXPECT_EQ(picture->Load(""), Picture::Answer::DoesNotDecode);
  EXPECT_EQ(picture->Load(broken), Picture::Answer::DoesNotDecode);
  EXPECT_EQ(picture->Load(huge), Picture::Answer::TooLarge);
  EXPECT_EQ(picture->At(1, 1), (Color{0, 1, 0, 1}));
  EXPECT_EQ(picture->Load(SmallPng()), Picture::Answer::Loaded);
  EXPECT_EQ(picture->Width(), 3);
}

/// Without a window the game decodes hardly any of them.
TEST(Picture, AllOfTheContentDecode) {
  for (const std::string& path : ContentFiles::ListAll()) {
    const std::string ending = ToLower(std::filesystem::path(path).extension().native());
    if (ending != ".png" && ending != ".jpg" && ending != ".jpeg") continue;
    // A file that can't be read becomes an empty text, which doesn't decode, so it fails here with
    // its path.
    EXPECT_TRUE(Picture::Decode(ContentFiles::Read(path).value_or(""))) << path;
  }
}

}  // namespace
