# Headers of libraries that most files include, compiled once for all work trees: the file stands in the user's cache
# folder, named after all that shapes it. With CMake's own precompiled headers a new work tree would find nothing in
# ccache.

if(DEFINED ENV{XDG_CACHE_HOME})
  set(PCH_FOLDER $ENV{XDG_CACHE_HOME}/robot-boxing)
else()
  set(PCH_FOLDER $ENV{HOME}/.cache/robot-boxing)
endif()

# Clang refuses a precompiled header whose own headers have changed since, so their versions are part of the name.
execute_process(COMMAND dpkg-query -W libc6-dev linux-libc-dev libstdc++-12-dev libglm-dev libfmt-dev libgtest-dev
  OUTPUT_VARIABLE header_versions ERROR_QUIET)

# precompiled_header(<variable> <header> <flag>...): puts the path of the compiled header into the variable.
function(precompiled_header variable header)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header})
  file(READ ${header} text)
  string(SHA256 name "${text}|${ARGN}|${CMAKE_CXX_COMPILER}|${CMAKE_CXX_COMPILER_VERSION}|${header_versions}")
  string(SUBSTRING ${name} 0 16 name)
  set(compiled ${PCH_FOLDER}/${name}.pch)
  if(NOT EXISTS ${compiled})
    # Another build may do the same at this moment: each writes its own file, and the last rename wins.
    string(RANDOM own)
    file(WRITE ${PCH_FOLDER}/${name}.${own}.h "${text}")
    file(RENAME ${PCH_FOLDER}/${name}.${own}.h ${PCH_FOLDER}/${name}.h)
    execute_process(
      COMMAND ${CMAKE_CXX_COMPILER} ${ARGN} -x c++-header ${PCH_FOLDER}/${name}.h -o ${compiled}.${own}
        -Xclang -fno-pch-timestamp
      COMMAND_ERROR_IS_FATAL ANY)
    file(RENAME ${compiled}.${own} ${compiled})
  endif()
  set(${variable} ${compiled} PARENT_SCOPE)
endfunction()
