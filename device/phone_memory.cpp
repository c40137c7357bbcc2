#include "device/phone_memory.h"

#include "engine/storage/data_folder.h"

Preferences& PhoneMemory() {
  static Preferences memory(DataFolder().parent_path() / "phone.db");
  return memory;
}
