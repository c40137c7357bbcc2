# Tools, tests and benchmarks.

# Each tools/NAME.cpp is a program, and so is each folder tools/NAME with sources.
file(GLOB tools RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS tools/*.cpp tools/*/*.cpp)
foreach(source IN LISTS tools)
  string(REGEX REPLACE "^tools/([^/.]+).*" "\\1" name ${source})
  list(APPEND TOOLS ${name})
  list(APPEND sources_of_${name} ${source})
endforeach()
list(REMOVE_DUPLICATES TOOLS)
foreach(name IN LISTS TOOLS)
  program(${name} ${sources_of_${name}})
endforeach()

file(GLOB_RECURSE tests RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS tests/*.cpp)
set(benchmarks ${tests})
list(FILTER tests EXCLUDE REGEX "_bench\\.cpp$")
list(FILTER benchmarks INCLUDE REGEX "_bench\\.cpp$")

if(benchmarks)
  program(bench ${benchmarks})
  target_link_libraries(bench PRIVATE ${BENCHMARK_LINK_LIBRARIES} benchmark_main)
endif()

if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  precompiled_header(TEST_PCH cmake/precompiled.h ${CODE_FLAGS} ${OPTIMIZE} -DPRECOMPILE_FOR_TESTS)
  add_executable(tests ${tests})
  use_flags(tests ${TEST_PCH})
  target_compile_definitions(tests PRIVATE PRECOMPILE_FOR_TESTS)
  target_link_libraries(tests PRIVATE ${FOLDERS} ${GTEST_LINK_LIBRARIES})

  enable_testing()
  include(GoogleTest)
  # Each test is a process of its own, in the root of the project, with the game and the server built beside it.
  gtest_discover_tests(tests DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    PROPERTIES TIMEOUT 120 ENVIRONMENT "ASAN_SYMBOLIZER_PATH=/usr/lib/llvm-16/bin/llvm-symbolizer")
  add_test(NAME House.Order COMMAND tools/check-house WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endif()
