#pragma once
#include <functional>

/// Runs the action on the main thread, once, in the next frame. Any thread may call it; actions keep their order. One
/// that throws is logged and does not stop the others; one queued by an action runs a frame later.
void QueueOnMainThread(std::function<void()> action);

/// Called by the frame loop alone.
void RunQueuedActions();
