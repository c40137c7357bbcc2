# The game reads its variables, and some tables, encrypted. They are plain in content/; the build encrypts them into the
# folder made_content beside the programs, which counts as content too.
set(tables HalvaneGamesData/game_variable_api_files)
file(GLOB_RECURSE encrypted RELATIVE ${CMAKE_SOURCE_DIR}/content/${tables} CONFIGURE_DEPENDS
  content/${tables}/game_variables/*.json content/${tables}/cdn_files_encrypted/*)
list(TRANSFORM encrypted PREPEND ${CMAKE_SOURCE_DIR}/content/${tables}/ OUTPUT_VARIABLE sources)

add_executable(encrypt_tables cmake/encrypt_tables.cpp engine/storage/encoding.cpp services/encryption.cpp services/game_variable_sources.cpp)
target_link_libraries(encrypt_tables PRIVATE ${LIBRARIES_LINK_LIBRARIES})
set(made made_content/${tables})
add_custom_command(OUTPUT ${made}/game_variable_android.txt DEPENDS ${sources} VERBATIM
  COMMAND encrypt_tables ${CMAKE_SOURCE_DIR}/content/${tables} ${made} ${encrypted})
add_custom_target(encrypted_tables DEPENDS ${made}/game_variable_android.txt)
