/*
 * Gives each test its own local server, points the services' address at it and hands
 * QVUnityManager a component. Tests start routines on that component and drive them with
 * RunFramesUntil. The members are made before the constructor's body runs, which uses both the
 * server and the component.
 */
#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "game/utils/qv_unity_manager.h"
#include "services/server.h"

/// A component on which plugins run their routines, and the local server for them to talk to.
class PluginsAndServices : public testing::Test {
 protected:
  class Plugins : public Component {};

  PluginsAndServices() {
    setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
    QVUnityManager::Initialize(plugins);
  }
  // The deadline is real time, not game time, and the short sleep lets the server's threads work.
  // A failed assertion here leaves just this function, so the calling test goes on.
  static void RunFramesUntil(const std::function<bool()>& isOver) {
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!isOver() && std::chrono::steady_clock::now() < deadline) {
      World::Get().RunFrame(1.0 / 30);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }

  Server server{DataFolder()};
  const std::string site{kServicesHost};
  Component* const plugins = Object::Make("plugins")->Add<Plugins>();
};
