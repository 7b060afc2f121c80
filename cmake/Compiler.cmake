# What makes compiling quick: the compiler's cache, which all clones on a machine share, and precompiled headers.

set(COMMON_LIBRARIES Threads::Threads nlohmann_json::nlohmann_json glm::glm)

find_program(CCACHE ccache)
if(CCACHE)
  # A precompiled header holds the paths of its clone. In its place the cache hashes the .sum file beside it and the
  # headers that it was made of. Not sloppy about the headers' times: the old object of a header that is edited while it
  # compiles would be kept for the new text, and found by every clone.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
      CCACHE_INODECACHE=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros)
endif()

# Failed tests, log lines and debuggers name files as they are seen from the top folder, whichever clone has compiled
# them: also those that a unit includes. The cache doesn't compare the names: who changes them clears it (ccache -C).
add_compile_options(-fdebug-compilation-dir=. -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=
                    -ffile-prefix-map=${CMAKE_BINARY_DIR}/units/../../../=)

# precompile(name header options...): whatever uses it is compiled with the same options.
function(precompile name header)
  add_library(${name} OBJECT ${CMAKE_SOURCE_DIR}/cmake/precompiled.cpp)
  target_precompile_headers(${name} PRIVATE ${header})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
  target_compile_options(${name} PRIVATE -Xclang -fno-pch-timestamp -fpch-instantiate-templates ${ARGN})
  target_link_libraries(${name} PRIVATE ${COMMON_LIBRARIES})
  set(folder ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir)
  file(CONFIGURE OUTPUT ${folder}/cmake_pch.hxx.pch.sum CONTENT ${name})
  set_property(TARGET ${name} PROPERTY PRECOMPILED_FOLDER ${folder})
  set_property(TARGET ${name} PROPERTY PRECOMPILED_OPTIONS ${ARGN})
  set_property(TARGET ${name} PROPERTY CXX_COMPILER_LAUNCHER "")
endfunction()

# By hand, because REUSE_FROM names the header by its whole path, which no two clones share.
function(use_precompiled target name)
  get_property(folder TARGET ${name} PROPERTY PRECOMPILED_FOLDER)
  get_property(options TARGET ${name} PROPERTY PRECOMPILED_OPTIONS)
  file(RELATIVE_PATH header ${CMAKE_BINARY_DIR} ${folder}/cmake_pch.hxx)
  target_compile_options(${target} PRIVATE "SHELL:-Xclang -include-pch -Xclang ${header}.pch" ${options})
  target_link_libraries(${target} PRIVATE ${COMMON_LIBRARIES})
  get_property(sources TARGET ${target} PROPERTY SOURCES)
  set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${folder}/cmake_pch.hxx.pch)
  if(CCACHE)
    set_property(TARGET ${target} APPEND PROPERTY CXX_COMPILER_LAUNCHER CCACHE_IGNOREHEADERS=${header} ${CCACHE})
  endif()
endfunction()

precompile(precompiled ${CMAKE_SOURCE_DIR}/cmake/precompiled.h ${ENGINE_OPTIONS})
precompile(precompiled_game ${CMAKE_SOURCE_DIR}/cmake/precompiled_game.h)
