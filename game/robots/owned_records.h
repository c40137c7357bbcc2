#pragma once
#include <functional>
#include <string>
#include <vector>

/// Reads what the player owns from a list of the save, record by record with "|||" between them. Answers the records
/// for which `read` threw, each reported as a `kind` ("robot"): write them back as they are, so that nothing gets lost.
std::vector<std::string> ReadOwnedRecords(const std::string& list, const char* kind,
                                          const std::function<void(const std::string& record)>& read);
