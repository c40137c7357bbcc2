#pragma once
#include <memory>

namespace Fenwright {

class FNUser;
using SharedUser = std::shared_ptr<FNUser>;

}  // namespace Fenwright
