# All of tests/ is one program, but for the benchmarks.
file(GLOB_RECURSE tests RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS tests/*.cpp)
set(benchmarks ${tests})
list(FILTER tests EXCLUDE REGEX "_bench\\.cpp$")
list(FILTER benchmarks INCLUDE REGEX "_bench\\.cpp$")

if(benchmarks)
  program(bench ${benchmarks})
  use_flags(bench ${OPTIMIZE})
  target_link_libraries(bench PRIVATE ${BENCHMARK_LINK_LIBRARIES} benchmark_main)
endif()

if(CMAKE_BUILD_TYPE STREQUAL "Debug")
  program(tests ${tests})
  use_flags(tests ${OPTIMIZE} -DPRECOMPILE_FOR_TESTS)
  target_link_libraries(tests PRIVATE ${GTEST_LINK_LIBRARIES})

  enable_testing()
  include(GoogleTest)
  # Each test is a process of its own, in the root of the project. Many run side by side, so the software renderer gets
  # one thread for each.
  gtest_discover_tests(tests DISCOVERY_MODE PRE_TEST WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    PROPERTIES TIMEOUT 120 ENVIRONMENT LP_NUM_THREADS=1)
  add_test(NAME House.Order COMMAND tools/check-house WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endif()
