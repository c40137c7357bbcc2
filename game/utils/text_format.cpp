/*
 * Hands the arguments to fmt as finished texts, so a number format such as {0:.2f} throws even
 * where the argument was a number.
 */
#include "game/utils/text_format.h"

#include <fmt/args.h>

std::string FormatText(std::string_view format, const std::vector<TextArgument>& arguments) {
  fmt::dynamic_format_arg_store<fmt::format_context> store;
  // The store keeps references instead of copies, which holds because the arguments outlive the
  // call below.
  for (const TextArgument& argument : arguments) store.push_back(std::cref(argument.text));
  return fmt::vformat(fmt::string_view(format), store);
}
