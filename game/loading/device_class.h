#pragma once
#include <string>

struct DeviceClass {
  std::string chip;  ///< as the graphics call themselves: "Adreno (TM) 640"
  int memoryMegabytes = 0;
  std::string model;
};
/// The device is too weak for all effects, and for tables that need a strong one.
bool IsLowEnd(const DeviceClass& device);
