# Compiler, warnings, sanitizers, compiler cache.

if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release)
endif()

add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers -Wno-overloaded-virtual)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")

# All targets must agree on these, since they share one precompiled header: SDL asks for the first one, the
# libraries need the second.
add_compile_definitions(_REENTRANT)
add_compile_options(-fPIC)
# Nobody replaces our functions from outside, so calls inside a library may be direct ones.
add_compile_options(-fno-semantic-interposition)
add_link_options(-Wl,-Bsymbolic-functions)

if(VEXA_SANITIZE)
    add_compile_options(-Werror)
    # Compiling costs more than running the tests, so nothing is optimised, and most checks that stand at every member
    # access are off: they double the size of everything, and a null pointer ends in a report anyway.
    set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -fno-omit-frame-pointer")
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_compile_options(-fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all
                        -fno-sanitize=null,alignment,object-size,pointer-overflow,function)
    add_link_options(-fsanitize=address,undefined)
endif()

# Links in half the time.
find_program(LLD ld.lld)
if(LLD)
    add_link_options(-fuse-ld=lld)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Work trees beside each other share one cache: paths are stored relative to the source folder's parent.
    cmake_path(GET CMAKE_SOURCE_DIR PARENT_PATH cache_base)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${cache_base} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
    # CMake would name the header, too, by a path that the cache takes as it stands.
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()
