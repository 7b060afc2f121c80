# A room is a folder of sources, with the folders below it, compiled to one object library.
#
#   add_room(engine/json USES engine/base engine/reflect)
#
# A room sees its own headers and those of the rooms that it names, and no others: each room offers its headers
# through a view of its own below the build folder. A forbidden include finds, behind all views, a header that says so.
# Rooms may name each other both ways; only headers are shared, the program links all objects at the end.

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

set(COMMON_LIBRARIES Threads::Threads nlohmann_json::nlohmann_json glm::glm)

function(precompile name header)
  add_library(${name} OBJECT ${CMAKE_SOURCE_DIR}/cmake/precompiled.cpp)
  target_precompile_headers(${name} PRIVATE ${header})
  target_compile_options(${name} PRIVATE -Xclang -fno-pch-timestamp)
  target_link_libraries(${name} PRIVATE ${COMMON_LIBRARIES})
endfunction()
precompile(precompiled ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)

function(_room_target name result)
  string(REPLACE "/" "_" target ${name})
  set(${result} ${target} PARENT_SCOPE)
endfunction()

function(_see_rooms target)
  foreach(room ${ARGN})
    _room_target(${room} seen)
    target_include_directories(${target} PRIVATE ${CMAKE_BINARY_DIR}/rooms/${seen})
  endforeach()
endfunction()

# What others find in place of the room's headers, unless they name the room.
set(closed_rooms ${CMAKE_BINARY_DIR}/rooms/closed)
file(REMOVE_RECURSE ${closed_rooms})
function(_close_room name)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${name}/*.h)
  foreach(header ${headers})
    file(WRITE ${closed_rooms}/${header} "#error Only rooms that use ${name} can include this: see add_room in CMakeLists.txt\n")
  endforeach()
endfunction()

function(_share_precompiled target name)
  target_compile_options(${target} PRIVATE -Xclang -fno-pch-timestamp)
  target_link_libraries(${target} PRIVATE ${COMMON_LIBRARIES})
  target_precompile_headers(${target} REUSE_FROM ${name})
endfunction()

function(add_room name)
  cmake_parse_arguments(ROOM "" "" "USES;LIBRARIES" ${ARGN})
  _room_target(${name} target)
  set(folder ${CMAKE_SOURCE_DIR}/${name})
  set(view ${CMAKE_BINARY_DIR}/rooms/${target}/${name})
  get_filename_component(above ${view} DIRECTORY)
  file(MAKE_DIRECTORY ${above})
  file(CREATE_LINK ${folder} ${view} SYMBOLIC)

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  if(NOT sources)
    set(sources ${CMAKE_SOURCE_DIR}/cmake/precompiled.cpp)  # a room of headers alone
  endif()
  add_library(${target} OBJECT ${sources})
  _see_rooms(${target} ${name} ${ROOM_USES})
  _close_room(${name})
  target_compile_options(${target} PRIVATE -idirafter ${closed_rooms})
  _share_precompiled(${target} precompiled)
  target_link_libraries(${target} PRIVATE ${ROOM_LIBRARIES})
  set_property(GLOBAL APPEND PROPERTY ALL_ROOMS ${name})
  set_property(TARGET ${target} PROPERTY ROOM_LIBRARIES ${ROOM_LIBRARIES})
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
  _share_precompiled(${target} ${PROGRAM_PRECOMPILED})
  target_link_libraries(${target} PRIVATE ${PROGRAM_LIBRARIES})
  foreach(room ${PROGRAM_ROOMS})
    _room_target(${room} object)
    get_property(libraries TARGET ${object} PROPERTY ROOM_LIBRARIES)
    target_link_libraries(${target} PRIVATE $<TARGET_OBJECTS:${object}> ${libraries})
  endforeach()
endfunction()
