#include "game/picture/quality_level.h"

#include <gtest/gtest.h>

#include "engine/app/platform.h"
#include "engine/app/window.h"
#include "engine/render/quality.h"
#include "engine/render/screen.h"
#include "game/picture/resolution_manager.h"
#include "game/state/globals.h"

namespace {

TEST(QualityLevel, FollowsChipMemoryAndScreen) {
  struct Case {
    const char* chip;
    int memory, height;
    int tier, detail, engine;
  };
  for (const Case& each : {
           Case{"Adreno (TM) 640", 4096, 1080, 6, 400, 2},
           Case{"Adreno (TM) 506", 1700, 1080, 3, 300, 1},
           Case{"Adreno (TM) 508", 1701, 1080, 5, 400, 2},  // counts as the next known one
           Case{"Adreno (TM) 650", 4096, 1080, 6, 400, 2},  // later than all known ones
           Case{"Adreno (TM) 405", 4096, 1080, 2, 200, 2},
           Case{"Adreno (TM) 640", 4096, 699, 0, 200, 0},
           Case{"Adreno 99999999999", 4096, 1080, 0, 200, 0},
           Case{"Mali-450", 2000, 1080, 1, 300, 2},
           Case{"Mali-G76", 2000, 600, 6, 400, 2},  // strong enough for a small screen
           Case{"Mali-G76", 1999, 1080, 0, 200, 0},
           Case{"Mali-G78", 4096, 1080, 0, 200, 0},
           Case{"PowerVR SGX 554", 500, 1080, 3, 300, 0},
           Case{"NVIDIA Tegra 4", 2048, 1080, 5, 400, 2},
           Case{"NVIDIA Tegra 4", 1500, 1080, 1, 200, 1},
           Case{"Intel(R) HD Graphics", 4096, 1080, 3, 400, 2},
           Case{"llvmpipe", 4096, 1080, 0, 200, 0},
       }) {
    SCOPED_TRACE(fmt::format("{}, {} MB, {} lines", each.chip, each.memory, each.height));
    Platform::GetGraphics() = {.chip = each.chip, .memoryMegabytes = each.memory, .screenHeight = each.height};
    QualityLevel::Initialize();
    EXPECT_EQ(Globals::m_iQualityLevel, each.tier);
    EXPECT_EQ(Quality::MaxShaderDetail(), each.detail);
    EXPECT_EQ(Quality::Level(), each.engine);
  }
}

TEST(QualityLevel, AllowsWeakPhonesFewerEffects) {
  QualityLevel::Initialize();
  EXPECT_TRUE(QualityLevel::m_bUseBokehDOF);
  EXPECT_FALSE(QualityLevel::m_bUseCombinedBloomDOF);
  Platform::GetGraphics().chip = "Adreno (TM) 320";
  QualityLevel::Initialize();
  EXPECT_FALSE(QualityLevel::m_bUseBokehDOF);
  EXPECT_TRUE(QualityLevel::m_bUseCombinedBloomDOF);
}

TEST(ResolutionManager, WeakPhonesRenderFewerPixelsAndFindBackToAll) {
  Globals::m_iQualityLevel = 6;
  EXPECT_EQ(ResolutionManager::LowResolution({1920, 1080}), glm::ivec2(1920, 1080));
  Globals::m_iQualityLevel = 5;
  EXPECT_EQ(ResolutionManager::LowResolution({1920, 1080}), glm::ivec2(1344, 756));
  ResolutionManager::SetLowResolution();
  EXPECT_EQ(Screen::Width(), 896);
  ResolutionManager::SetLowResolution();
  ResolutionManager::SetHighResolution();
  EXPECT_EQ(Screen::Width(), Window::kUsualSize.x);
}

}  // namespace
