# Debian's libraries. Every program links all of them, and every file sees the same definitions.
find_package(PkgConfig REQUIRED)
pkg_check_modules(LIBRARIES REQUIRED sdl2 glesv2 egl glm bullet openal sndfile freetype2 stb pugixml nlohmann_json fmt
  libcurl openssl zlib sqlite3 imgui cpp-httplib)
pkg_check_modules(GTEST REQUIRED gtest)
pkg_check_modules(BENCHMARK REQUIRED benchmark)

# Two folders that Debian 13 adds. The standard library finds the C headers only while /usr/include comes behind it. The
# one of Kerberos, which nobody needs, gets other flags when CMake runs again: then everything would be built anew.
list(FILTER LIBRARIES_INCLUDE_DIRS EXCLUDE REGEX "^/usr/include$|krb5")
list(FILTER LIBRARIES_CFLAGS_OTHER EXCLUDE REGEX "^-isystem$|krb5")
foreach(folder IN LISTS LIBRARIES_INCLUDE_DIRS)
  list(APPEND CODE_FLAGS -isystem${folder})
endforeach()
# Vectors and quaternions start as zero and identity; the helpers of glm/gtx may be used.
list(APPEND CODE_FLAGS ${LIBRARIES_CFLAGS_OTHER} ${GTEST_CFLAGS_OTHER} -DGLM_FORCE_CTOR_INIT -DGLM_ENABLE_EXPERIMENTAL)
list(REMOVE_DUPLICATES CODE_FLAGS)
