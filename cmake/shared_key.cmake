# The key and vector that the game, the saves and the encrypted tables share. They stand in a text file outside the
# sources, and reach the code as generated/shared_key.h. A build step that encrypts depends on SHARED_KEY_HEADER: so it
# runs again when the pair changes.
set(SHARED_KEY_FILE "" CACHE FILEPATH "File with the shared key and vector; empty for the user's own")
if(SHARED_KEY_FILE)
  set(ENV{ROBOT_BOXING_KEY} ${SHARED_KEY_FILE})
endif()
execute_process(COMMAND tools/shared-key WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE key_file
  OUTPUT_STRIP_TRAILING_WHITESPACE RESULT_VARIABLE failed)
if(failed)
  message(FATAL_ERROR "There is no shared key to build with: see above.")
endif()
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${key_file})
file(READ ${key_file} text)
string(REGEX MATCH "key ([^\n]+)\nvector ([^\n]+)" text "${text}")
# The game shows it to the backend, which refuses any other: 32 hexadecimal digits that tell nothing about the key.
string(SHA256 backend_secret "backend ${CMAKE_MATCH_1}")
string(SUBSTRING ${backend_secret} 0 32 backend_secret)
# The service for QR codes has a pair of its own.
string(SHA256 qr_codes "QR codes ${CMAKE_MATCH_1}")
string(SUBSTRING ${qr_codes} 0 32 qr_code_key)
string(SUBSTRING ${qr_codes} 32 16 qr_code_vector)
set(SHARED_KEY_HEADER ${CMAKE_BINARY_DIR}/include/generated/shared_key.h)
configure_file(cmake/shared_key.h.in ${SHARED_KEY_HEADER} @ONLY FILE_PERMISSIONS OWNER_READ OWNER_WRITE)
