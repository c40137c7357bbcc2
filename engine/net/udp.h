#pragma once
#include <stop_token>
#include <string>
#include <string_view>

struct UdpAnswer {
  std::string data;
  std::string error;  ///< empty when an answer came
};

/// Sends one datagram and waits for the one that the same server sends back, as time servers do (NTP). It blocks for
/// `timeout` seconds at most for the host's name and as long for the answer, or until `stop` is requested: call it on a
/// worker thread.
UdpAnswer AskByUdp(const std::string& host, int port, std::string_view question, double timeout,
                   const std::stop_token& stop = {});
