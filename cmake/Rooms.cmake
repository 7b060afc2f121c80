# A room is a folder of sources, with the folders below it, compiled to one object library.
#
#   add_room(engine/json USES engine/base engine/reflect)
#
# A room sees its own headers and those of the rooms that it names, and no others: it looks through a view below the
# build folder that holds only links to those. A forbidden include finds, behind the view, a header that says so.
# Rooms may name each other both ways; only headers are shared, the program links all objects at the end.

set(views ${CMAKE_BINARY_DIR}/rooms)
set(closed_rooms ${views}/closed)
file(REMOVE_RECURSE ${views})

function(_room_target name result)
  string(REPLACE "/" "_" target ${name})
  set(${result} ${target} PARENT_SCOPE)
endfunction()

function(_see_rooms target)
  foreach(room ${ARGN})
    set(link ${views}/${target}/${room})
    get_filename_component(above ${link} DIRECTORY)
    file(MAKE_DIRECTORY ${above})
    if(NOT EXISTS ${link})  # named twice, or inside a room that is seen already
      file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${room} ${link} SYMBOLIC)
    endif()
  endforeach()
  target_include_directories(${target} PRIVATE ${views}/${target})
  target_compile_options(${target} PRIVATE -ffile-prefix-map=${views}/${target}/=)
endfunction()

# What others find in place of the room's headers, unless they name the room.
function(_close_room name)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${name}/*.h)
  foreach(header ${headers})
    file(WRITE ${closed_rooms}/${header}
         "#error Only rooms that use ${name}, or lie on its floor or above, can include this: see CMakeLists.txt\n")
  endforeach()
endfunction()

function(add_room name)
  cmake_parse_arguments(ROOM "" "PRECOMPILED" "USES;LIBRARIES" ${ARGN})
  if(NOT ROOM_PRECOMPILED)
    set(ROOM_PRECOMPILED precompiled)
  endif()
  _room_target(${name} target)
  units_below(units ${CMAKE_SOURCE_DIR}/${name})
  if(NOT units)
    set(units ${CMAKE_SOURCE_DIR}/cmake/precompiled.cpp)  # a room of headers alone
  endif()
  add_library(${target} OBJECT ${units})
  _see_rooms(${target} ${name} ${ROOM_USES})
  _close_room(${name})
  target_compile_options(${target} PRIVATE -idirafter ${closed_rooms})
  use_precompiled(${target} ${ROOM_PRECOMPILED})
  target_link_libraries(${target} PRIVATE ${ROOM_LIBRARIES})
  set_property(GLOBAL APPEND PROPERTY ALL_ROOMS ${name})
  set_property(TARGET ${target} PROPERTY ROOM_LIBRARIES ${ROOM_LIBRARIES})
endfunction()

# The rooms that have been added so far and whose names fit the pattern.
function(rooms_matching pattern result)
  get_property(rooms GLOBAL PROPERTY ALL_ROOMS)
  list(FILTER rooms INCLUDE REGEX ${pattern})
  set(${result} ${rooms} PARENT_SCOPE)
endfunction()

# add_floor(data effects items [PRECOMPILED name] [LIBRARIES ...]): rooms of this folder that see each other, the floors
# that were added before them and the engine. A room is there as soon as its folder is.
function(add_floor)
  cmake_parse_arguments(FLOOR "" "PRECOMPILED" "LIBRARIES" ${ARGN})
  if(NOT FLOOR_PRECOMPILED)
    set(FLOOR_PRECOMPILED precompiled_game)
  endif()
  rooms_matching("^(engine|game|content)/" below)
  file(GLOB rooms CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${FLOOR_UNPARSED_ARGUMENTS})
  foreach(room ${rooms})
    add_room(${room} USES ${below} ${rooms} LIBRARIES ${FLOOR_LIBRARIES} PRECOMPILED ${FLOOR_PRECOMPILED})
  endforeach()
endfunction()

# add_program(game_tests ROOMS engine/base ... SOURCES a.cpp ... LIBRARIES GTest::gtest [PRECOMPILED name])
function(add_program target)
  cmake_parse_arguments(PROGRAM "" "PRECOMPILED" "ROOMS;SOURCES;LIBRARIES" ${ARGN})
  add_executable(${target} ${PROGRAM_SOURCES})
  set_property(SOURCE main.cpp PROPERTY COMPILE_DEFINITIONS CONTENT_FOLDER="${CMAKE_SOURCE_DIR}/content")
  _see_rooms(${target} ${PROGRAM_ROOMS})
  if(NOT PROGRAM_PRECOMPILED)
    set(PROGRAM_PRECOMPILED precompiled)
  endif()
  use_precompiled(${target} ${PROGRAM_PRECOMPILED})
  target_link_libraries(${target} PRIVATE ${PROGRAM_LIBRARIES})
  foreach(room ${PROGRAM_ROOMS})
    _room_target(${room} object)
    get_property(libraries TARGET ${object} PROPERTY ROOM_LIBRARIES)
    list(TRANSFORM libraries REPLACE "(.+)" "$<LINK_ONLY:\\1>")  # their headers stay inside their room
    target_link_libraries(${target} PRIVATE $<TARGET_OBJECTS:${object}> ${libraries})
  endforeach()
endfunction()
