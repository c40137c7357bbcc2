#include "device/later.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/object.h"

namespace {

/// The queue is emptied after the updates of a frame, so what an update asks for would come in the same one.
void RunAfterFrame(uint64_t frame, std::function<void()> action) {
  QueueOnMainThread([frame, action = std::move(action)]() mutable {
    if (Time::FrameCount() > frame) {
      action();
    } else {
      RunAfterFrame(frame, std::move(action));
    }
  });
}

}  // namespace

void InLaterFrame(std::function<void()> action) { RunAfterFrame(Time::FrameCount(), std::move(action)); }

void SendEngineMessage(std::string object, std::string operation, std::string text) {
  InLaterFrame([=] {
    Object* receiver = FindObject(object);
    if (!receiver || !receiver->Call(operation, text)) {
      LogWarning("The phone's message {} for \"{}\" found nobody to take it.", operation, object);
    }
  });
}
