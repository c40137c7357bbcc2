#pragma once
#include <chrono>
#include <functional>
#include <thread>

// Threads for work that would hold up the frames: questions over the network, large files. They hand their results back
// with `QueueOnMainThread`.

/// Runs the work on a thread of its own; an error in it is logged. The program waits for all work at its end: it must
/// finish soon after `stop` is requested. Any thread may call it.
void RunOnWorker(std::function<void(const std::stop_token& stop)> work);

/// False when it was cut short.
bool SleepUntilStopped(std::chrono::milliseconds time, const std::stop_token& stop);

/// Stops all work and waits for it; called when the program ends.
void EndWorkers();
