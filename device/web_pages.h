#pragma once
#include <deque>
#include <string>

/// Opens a page in the player's browser. Only http and https addresses: they may come from a server, and no other kind
/// of address may start something on the player's computer. False, with a log line, for what is not opened.
bool OpenWebPage(const std::string& url);

/// The last pages that were asked for and allowed; offscreen and in tests no browser opens.
const std::deque<std::string>& OpenedWebPages();
