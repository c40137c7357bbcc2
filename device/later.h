#pragma once
#include <functional>
#include <string>
#include <string_view>

/// Runs the action on the main thread in a later frame, never inside the frame that asks for it. Everything the phone
/// answers comes this way: callers may count on their own lines after the call having run. Main thread only; other
/// threads come in through `QueueOnMainThread`.
void InLaterFrame(std::function<void()> action);

/// How the phone's Java side answers: in a later frame it calls the operation of that name on the object of that name,
/// with one text. A missing object or operation is one log line.
void SendEngineMessage(std::string object, std::string operation, std::string text);
