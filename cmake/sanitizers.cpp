// Part of every program that is built with sanitizers.

// The GL driver leaks a little, and SDL unloads it before the leak check, which then cannot tell whose leak it was.
extern "C" int dlclose(void*) { return 0; }

// Debian's symbolizer has no name that the sanitizers look for. Without it their reports are bare addresses. And they
// misread how this C library lays out the memory of threads: now and then the leak check of a test that draws crashed.
#define TEXT(number) #number
#define SYMBOLIZER(version) "/usr/lib/llvm-" TEXT(version) "/bin/llvm-symbolizer"
extern "C" const char* __asan_default_options() {
  return "external_symbolizer_path=" SYMBOLIZER(__clang_major__) ":print_legend=0:intercept_tls_get_addr=0";
}
// Others leak on a display without a session's message bus, and in the GL drivers of Debian 12 and 13.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1\nleak:swrast_dri\nleak:libgallium"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }
