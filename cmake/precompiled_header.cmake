# The library headers that most files include, compiled once for all work trees: the results stand in the user's cache
# folder, named after all that shapes them. With CMake's own precompiled headers a new work tree would find nothing in
# ccache.

if(NOT "$ENV{XDG_CACHE_HOME}" STREQUAL "")
  set(PCH_FOLDER $ENV{XDG_CACHE_HOME}/robot-boxing)
else()
  set(PCH_FOLDER $ENV{HOME}/.cache/robot-boxing)
endif()

# Clang refuses a precompiled header whose own headers have changed since, and one that has moved with the home folder,
# so their versions and the folder are part of the name.
execute_process(COMMAND dpkg-query -W libc6-dev linux-libc-dev libstdc++-*-dev libglm-dev libfmt-dev libgtest-dev
  OUTPUT_VARIABLE HEADER_VERSIONS)
file(READ cmake/precompiled.h PCH_TEXT)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS cmake/precompiled.h /var/lib/dpkg/status)

# precompiled_header(<variable> <flag>...): puts the path of the header compiled with these flags into the variable.
function(precompiled_header variable)
  set(command ${CMAKE_CXX_COMPILER} ${ARGN} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -x c++-header)
  string(SHA256 name "${PCH_TEXT}|${command}|${CMAKE_CXX_COMPILER_VERSION}|${HEADER_VERSIONS}|${PCH_FOLDER}")
  string(SUBSTRING ${name} 0 16 name)
  set(header ${PCH_FOLDER}/${name})
  if(NOT EXISTS ${header}.pch)
    # Another build may do the same at this moment: each writes files of its own, and renames them when they are whole.
    string(RANDOM own)
    file(WRITE ${header}.${own} "${PCH_TEXT}")
    file(RENAME ${header}.${own} ${header}.h)
    execute_process(COMMAND ${command} ${header}.h -o ${header}.${own} COMMAND_ERROR_IS_FATAL ANY)
    file(RENAME ${header}.${own} ${header}.pch)
  endif()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header}.pch)
  set(${variable} ${header}.pch PARENT_SCOPE)
endfunction()
