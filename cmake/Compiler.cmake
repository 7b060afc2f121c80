# What makes compiling quick: the compiler's cache, which all clones on a machine share, and precompiled headers.

set(COMMON_LIBRARIES Threads::Threads nlohmann_json::nlohmann_json glm::glm)

find_program(CCACHE ccache)
if(CCACHE)
  # A precompiled header holds the paths of its clone. In its place the cache hashes the .sum file beside it and the
  # headers that it was made of.
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
      CCACHE_INODECACHE=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime)
endif()

function(precompile name header)
  add_library(${name} OBJECT ${CMAKE_SOURCE_DIR}/cmake/precompiled.cpp)
  target_precompile_headers(${name} PRIVATE ${header})
  target_compile_options(${name} PRIVATE -Xclang -fno-pch-timestamp -fpch-instantiate-templates)
  target_link_libraries(${name} PRIVATE ${COMMON_LIBRARIES})
  set(folder ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir)
  file(CONFIGURE OUTPUT ${folder}/cmake_pch.hxx.pch.sum CONTENT ${name})
  set_property(TARGET ${name} PROPERTY PRECOMPILED_FOLDER ${folder})
  set_property(TARGET ${name} PROPERTY CXX_COMPILER_LAUNCHER "")
endfunction()

function(use_precompiled target name)
  target_compile_options(${target} PRIVATE -Xclang -fno-pch-timestamp)
  target_link_libraries(${target} PRIVATE ${COMMON_LIBRARIES})
  target_precompile_headers(${target} REUSE_FROM ${name})
  if(CCACHE)
    get_property(folder TARGET ${name} PROPERTY PRECOMPILED_FOLDER)
    file(RELATIVE_PATH folder ${CMAKE_BINARY_DIR} ${folder})
    set_property(TARGET ${target} APPEND PROPERTY CXX_COMPILER_LAUNCHER
                 CCACHE_IGNOREHEADERS=${folder}/cmake_pch.hxx ${CCACHE})
  endif()
endfunction()

precompile(precompiled ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
