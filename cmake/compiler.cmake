# The compiler, its flags and its cache.

# g++ 12 miscompiles coroutines without a word, and the precompiled header is clang's.
if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang" OR NOT CMAKE_CXX_COMPILER_VERSION MATCHES "^(16|19)\\.")
  message(FATAL_ERROR
    "This project builds with clang 16 or 19 only, not with ${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION}.\n"
    "Run tools/install-packages, remove the folder ${CMAKE_BINARY_DIR} and configure again without naming a compiler.")
endif()

set(WARNINGS -Wall -Wextra -Wnon-virtual-dtor -Wextra-semi -Wimplicit-fallthrough
  -Wno-unused-parameter -Wno-missing-field-initializers -Werror)

# The flags that also shape the precompiled header stand in CODE_FLAGS.
separate_arguments(CODE_FLAGS NATIVE_COMMAND "${CMAKE_CXX_FLAGS}")
list(APPEND CODE_FLAGS -std=c++20 -g1 -pthread)
if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  set(SANITIZERS -fsanitize=address,undefined -fno-sanitize=vptr,null,alignment -fno-sanitize-recover=all)
  list(APPEND CODE_FLAGS ${SANITIZERS} -fno-omit-frame-pointer -fno-pie)
  # Reports name a file by its last two parts: the whole path could be another work tree's, from the cache.
  add_compile_options(-fsanitize-undefined-strip-path-components=-2)
  set(OPTIMIZE -O0)
  # Each test is a process of its own, and starts faster without relocations.
  add_link_options(${SANITIZERS} -no-pie)
else()
  list(APPEND CODE_FLAGS -DNDEBUG)
  set(OPTIMIZE -O2)
endif()
set(CMAKE_CXX_FLAGS_DEBUG "")
set(CMAKE_CXX_FLAGS_RELEASE "")

add_link_options(-fuse-ld=mold -pthread)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# No path of this folder reaches an object file, so that other work trees can take it from the cache.
add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}=. -fdebug-compilation-dir=.)
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
    CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_ABSSTDERR=1 ${CCACHE})
endif()
