#include "game/picture/irradiance_env_map.h"

#include <gtest/gtest.h>

TEST(IrradianceEnvMap, PutsEachCoefficientIntoItsPlace) {
  const auto packed = [](size_t k, size_t channel) {
    IrradianceEnvMap::Coefficients coeff{};
    coeff[3 * k + channel] = 1;
    return IrradianceEnvMap::Pack(coeff);
  };
  EXPECT_EQ(packed(0, 1)[1], glm::vec4(0, 0, 0, 0.28209478f));
  EXPECT_EQ(packed(0, 1)[0], glm::vec4(0));
  EXPECT_EQ(packed(3, 0)[0], glm::vec4(-0.32573497f, 0, 0, 0));
  EXPECT_EQ(packed(6, 2)[2], glm::vec4(0, 0, 0, -0.07884789f));
  EXPECT_EQ(packed(6, 2)[5], glm::vec4(0, 0, 3 * 0.07884789f, 0));
  EXPECT_EQ(packed(7, 0)[3], glm::vec4(0, 0, 0, -0.2731371f));
}
