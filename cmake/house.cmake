# Folders become object libraries, and these programs.
add_compile_options(${CODE_FLAGS} ${WARNINGS})
include_directories(${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/include)

# use_flags(<target> <flag>...): with the precompiled header that fits these flags, since one fits no others.
function(use_flags target)
  precompiled_header(header ${CODE_FLAGS} ${ARGN})
  target_compile_options(${target} PRIVATE ${ARGN} "SHELL:-include-pch \"${header}\"")
endfunction()

file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS
  engine/*.cpp device/*.cpp game/*.cpp services/*.cpp)
list(REMOVE_ITEM sources game/main.cpp services/main.cpp)
if(CMAKE_BUILD_TYPE STREQUAL "Debug" AND HOT_FILES)
  list(REMOVE_ITEM sources ${HOT_FILES})
  add_library(hot_files OBJECT ${HOT_FILES})
  use_flags(hot_files -O1)
  set(FOLDERS hot_files)
endif()

# One object library for each folder. It links whole, so that a class which only registers itself stays in.
foreach(source IN LISTS sources)
  cmake_path(GET source PARENT_PATH folder)
  string(REPLACE "/" "_" folder ${folder}_folder)  # the programs "game" and "services" have the bare names
  if(NOT TARGET ${folder})
    add_library(${folder} OBJECT)
    use_flags(${folder} ${OPTIMIZE})
    list(APPEND FOLDERS ${folder})
  endif()
  target_sources(${folder} PRIVATE ${source})
endforeach()

# program(<name> <source>...)
function(program name)
  add_executable(${name} ${ARGN})
  if(CMAKE_BUILD_TYPE STREQUAL "Debug")
    target_sources(${name} PRIVATE cmake/sanitizers.cpp)
  endif()
  target_link_libraries(${name} PRIVATE ${FOLDERS} ${LIBRARIES_LINK_LIBRARIES})
  add_dependencies(${name} encrypted_tables)
endfunction()

foreach(name game services)
  if(EXISTS ${CMAKE_SOURCE_DIR}/${name}/main.cpp)
    program(${name} ${name}/main.cpp)
    use_flags(${name} ${OPTIMIZE})
  endif()
endforeach()

# Each tools/NAME.cpp is a program, and so is each folder tools/NAME with sources.
file(GLOB tools RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS tools/*.cpp tools/*/*.cpp)
foreach(source IN LISTS tools)
  string(REGEX REPLACE "^tools/([^/.]+).*" "\\1" name ${source})
  if(NOT TARGET ${name})
    program(${name})
    use_flags(${name} ${OPTIMIZE})
  endif()
  target_sources(${name} PRIVATE ${source})
endforeach()
