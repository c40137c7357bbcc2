#include "engine/core/background_work.h"

namespace {

std::atomic<int> s_count = 0;

}  // namespace

BackgroundWork::BackgroundWork() : m_token(nullptr, [](void*) { --s_count; }) { ++s_count; }

bool BackgroundWork::IsUnderWay() { return s_count > 0; }
