# Folders become object libraries, and these programs. An object library links whole, so that a class which only
# registers itself stays in.
precompiled_header(PCH cmake/precompiled.h ${CODE_FLAGS} ${OPTIMIZE})
add_compile_options(${CODE_FLAGS} ${WARNINGS})
include_directories(${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/include)
link_libraries(${LIBRARIES_LINK_LIBRARIES})

# use_flags(<target> <precompiled header>): optimization differs for hot files, and a precompiled header fits only one.
function(use_flags target compiled)
  target_compile_options(${target} PRIVATE ${OPTIMIZE} "SHELL:-include-pch ${compiled}")
endfunction()

# One object library for each folder that has sources. The programs' own main files are left out.
file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS
  engine/*.cpp device/*.cpp game/*.cpp services/*.cpp)
list(REMOVE_ITEM sources game/main.cpp services/main.cpp)
if(CMAKE_BUILD_TYPE STREQUAL "Debug" AND HOT_FILES)
  list(REMOVE_ITEM sources ${HOT_FILES})
  precompiled_header(HOT_PCH cmake/precompiled.h ${CODE_FLAGS} -O1)
  add_library(hot_files OBJECT ${HOT_FILES})
  target_compile_options(hot_files PRIVATE -O1 "SHELL:-include-pch ${HOT_PCH}")
  set(FOLDERS hot_files)
endif()
foreach(source IN LISTS sources)
  cmake_path(GET source PARENT_PATH folder)
  string(REPLACE "/" "_" folder ${folder})
  list(APPEND FOLDERS ${folder})
  list(APPEND sources_of_${folder} ${source})
endforeach()
list(REMOVE_DUPLICATES FOLDERS)
foreach(folder IN LISTS FOLDERS)
  if(NOT TARGET ${folder})
    add_library(${folder} OBJECT ${sources_of_${folder}})
    use_flags(${folder} ${PCH})
  endif()
endforeach()

# program(<name> <source>...)
function(program name)
  add_executable(${name} ${ARGN})
  use_flags(${name} ${PCH})
  target_link_libraries(${name} PRIVATE ${FOLDERS})
endfunction()

foreach(name game services)
  if(EXISTS ${CMAKE_SOURCE_DIR}/${name}/main.cpp)
    program(${name} ${name}/main.cpp)
  endif()
endforeach()
