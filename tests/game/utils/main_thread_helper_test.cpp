/*
 * Queues actions from worker threads and from the main thread and checks that they wait until the
 * world runs a frame. The same frame calls also stand behind the pause test, which listens to the
 * helper's three events. The first test expects that no instance exists when it starts, so within
 * one process it must run before anything that calls CreateInstance.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "game/utils/qv_unity_main_thread_helper.h"

namespace {

using Helper = QVUnityMainThreadHelper;

void Frame() { World::Get().RunFrame(1.0 / 30); }

TEST(MainThreadHelper, RunsWhatThreadsQueue) {
  std::string log;
  AddLogReader([&](LogLevel, std::string_view line) { log += line; });
  std::string done;
  // Queued before there is an instance, the action is dropped with a log line. Were it kept, the
  // exact checks of "done" further down would fail.
  Helper::ExecuteActionOnMainThread([&] { done += "never"; });
  EXPECT_NE(log.find("QVUnityMainThreadHelper->>ExecuteActionOnMainThread->>Not Initialized"), log.npos);
  Helper::CreateInstance();
  EXPECT_EQ(Helper::Instance(), Helper::CreateInstance());

  // No lock is needed: the worker threads just queue, and the map is touched by the queued
  // actions, which run inside Frame.
  std::map<int, std::string> byThread;
  std::vector<std::thread> threads;
  for (int thread = 0; thread < 3; ++thread) {
    threads.emplace_back([&, thread] {
      for (char letter = 'a'; letter <= 'e'; ++letter) {
        Helper::ExecuteActionOnMainThread([&, thread, letter] { byThread[thread] += letter; });
      }
    });
  }
  for (std::thread& thread : threads) thread.join();
  Helper::ExecuteActionOnMainThread([] { throw std::runtime_error("on purpose"); });
  Helper::ExecuteActionOnMainThread([&] {
    done += "first ";
    Helper::ExecuteActionOnMainThread([&] { done += "second"; });
  });
  EXPECT_TRUE(byThread.empty());
  Frame();
  // The five letters of one thread keep their order, while nothing is said about the order between
  // threads.
  for (int thread = 0; thread < 3; ++thread) EXPECT_EQ(byThread[thread], "abcde");
  EXPECT_EQ(done, "first ") << "the one that threw stops nobody; what an action queues waits for the next frame";
  Frame();
  EXPECT_EQ(done, "first second");
}

TEST(MainThreadHelper, TellsOfPauses) {
  std::string told;
  Helper* helper = Helper::CreateInstance();
  Frame();
  helper->OnApplicationPauseStart.Add([&](const std::string& name) { told += "start " + name; });
  helper->OnApplicationPaused.Add([&](bool paused) { told += paused ? " paused" : " back"; });
  helper->OnApplicationPauseEnd.Add([&](const std::string&) { told += " end;"; });
  World::Get().Pause(true);
  World::Get().Pause(false);
  // Pausing and coming back raise the same three events in the same order, and just the flag in
  // the middle differs.
  EXPECT_EQ(told,
            "start QVPlugins.Utilities.QVUnityMainThreadHelper paused end;"
            "start QVPlugins.Utilities.QVUnityMainThreadHelper back end;");
}

}  // namespace
