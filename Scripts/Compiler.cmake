# How every source file is compiled, and how several work trees share what is compiled.

set(CMAKE_CXX_STANDARD 23)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release)
endif()
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")

# A coroutine's token is often read by its promise alone, hence no warning for unused parameters.
# Options are given by name, and those left out have their defaults; hence none for missing ones.
# Results of single-precision sums decide rules, hence no contraction.
# Vectors start at zero and rotations at none; by default glm leaves them undefined.
# The standard library's stable_sort warns about its own use of a deprecated function.
add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-designated-field-initializers
    -Wno-deprecated-declarations -ffp-contract=off -DGLM_FORCE_CTOR_INIT)
add_link_options(-fuse-ld=lld)
if(JOLLIVAST_SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
    set(CMAKE_CXX_FLAGS_RELEASE "-O1 -g1")
endif()
include_directories(${CMAKE_SOURCE_DIR})

# With these settings a second work tree takes all its objects from the cache. They go before the compiler's name, so
# that nobody has to export them. A first build takes a quarter less where the cache learns a source's headers from the
# compiler instead of preprocessing it, and a fifth less again where the compiler's heap lies in huge pages.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1
        GLIBC_TUNABLES=glibc.malloc.hugetlb=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

# Paths in the log and in failed tests begin at the project's folder, whether the compiler is given them whole or, by the
# cache, from the build folder. Types are told apart by them too.
file(RELATIVE_PATH sourceFolder ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})
add_compile_options(-fmacro-prefix-map=${sourceFolder}= -fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)

# Tests spend their time in the code that they call. Optimizing them would only make their build longer.
set(TEST_OPTIONS -O0)

# precompile_header(<name> <header> <option>...): makes <name>.pch in the build folder. It halves the time of a clean build.
# CMake's own precompiled headers are passed by absolute path, with which no other work tree can share an object.
function(precompile_header name header)
    if(NOT JOLLIVAST_PRECOMPILE)
        return()
    endif()
    string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}}")
    get_directory_property(options COMPILE_OPTIONS)
    list(FILTER options EXCLUDE REGEX macro-prefix-map)
    set(compile ${CMAKE_CXX_COMPILER} ${flags} ${options} ${ARGN} -std=c++23 -I${CMAKE_SOURCE_DIR}
        -x c++-header ${sourceFolder}${header})
    # The cache compares the checksum, because the file itself names the work tree.
    add_custom_command(OUTPUT ${name}.pch ${name}.pch.sum
        COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates -MD -MF ${name}.pch.d -MT ${name}.pch -o ${name}.pch
        COMMAND ${compile} -E -P -dD | sha256sum > ${name}.pch.sum
        DEPENDS ${header} DEPFILE ${name}.pch.d
        WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
        COMMENT "Precompiling ${header}" VERBATIM)
    add_custom_target(${name}Header DEPENDS ${name}.pch)
endfunction()

# use_precompiled_header(<target> <name>)
function(use_precompiled_header target name)
    if(NOT JOLLIVAST_PRECOMPILE)
        return()
    endif()
    get_target_property(sources ${target} SOURCES)
    set_source_files_properties(${sources} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${name}.pch")
    add_dependencies(${target} ${name}Header)
endfunction()
