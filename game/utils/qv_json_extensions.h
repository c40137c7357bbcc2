/*
 * Passes a value to the JSON helper with its default settings.
 */
#pragma once
#include "game/utils/qv_json_helper.h"

namespace QVJsonExtensions {

template <class T>
std::string SerializeToJson(const T& obj) {
  return QVJsonHelper::Serialize(obj);
}

}  // namespace QVJsonExtensions
