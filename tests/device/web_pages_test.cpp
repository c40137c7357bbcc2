#include "device/web_pages.h"

#include <gtest/gtest.h>

namespace {

TEST(WebPages, OnlyWebAddressesOpen) {
  EXPECT_TRUE(OpenWebPage("https://example.org/a?b=c"));
  EXPECT_TRUE(OpenWebPage("HTTP://example.org"));
  for (const char* url : {"", "example.org", "file:///etc/passwd", "javascript:alert(1)", "https://", "-x https://a.b",
                          "https://a.b\n--help", "tel://1"}) {
    EXPECT_FALSE(OpenWebPage(url)) << url;
  }
  EXPECT_EQ(OpenedWebPages().size(), 2u);
}

}  // namespace
