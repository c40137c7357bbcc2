#pragma once
#include <string>
#include <string_view>

/// What the device says about its network, as the game asks for it. That a network is there does not mean that a
/// server answers.
enum class Reachability { None = 0, Mobile = 1, LocalNetwork = 2 };

/// A desktop always counts as a local network, since the game's own services answer without any other.
Reachability NetworkReachability();

/// For `--offline` and tests. With `None` every request fails at once, also one to this computer.
void SetNetworkReachability(Reachability reachability);

/// The port of the local server that plays the maker's online services.
inline constexpr int kServicesPort = 8642;

/// The address at which the game finds the maker's online services, without a "/" at the end:
/// "http://127.0.0.1:8642", or what the environment variable ROBOT_BOXING_SERVICES says.
std::string ServicesAddress();

/// Stands in the content's addresses for those services, wherever they answer: "http://services.localhost/pricing".
inline constexpr std::string_view kServicesHost = "http://services.localhost";
/// The address with `ServicesAddress` in that place. Requests do it by themselves.
std::string WithServicesAddress(std::string url);
