#include "device/phone_memory.h"

#include <random>

#include "engine/storage/data_folder.h"

static std::string RandomId(std::initializer_list<int> groups) {
  std::random_device random;
  std::string id;
  for (int digits : groups) {
    if (!id.empty()) id += '-';
    for (int i = 0; i < digits; ++i) id += "0123456789abcdef"[random() % 16];
  }
  return id;
}

Preferences& PhoneMemory() {
  static Preferences memory(DataFolder().parent_path() / "phone.db");
  return memory;
}

std::string RememberedId(const char* name, std::initializer_list<int> groups) {
  std::string id = PhoneMemory().GetString(name);
  if (id.empty()) PhoneMemory().SetString(name, id = RandomId(groups));
  return id;
}
