# vexa_library(NAME FOLDER), vexa_program(NAME FOLDER), vexa_tests(NAME FOLDER): everything in the folder, so a
# new file needs no line here. Libraries are shared ones: the linker keeps all their units (scenes register
# themselves while the program loads), and a test program links in a moment.

file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/pch.cpp CONTENT "")  # written once: whatever is newer is built anew
# An update of the system's headers leaves their dates old. The versions of their packages tell of it: as a part of the
# command that precompiles, they have it run again, and all that builds on it.
execute_process(COMMAND dpkg-query -W -f \${Version} *-dev OUTPUT_VARIABLE versions)
string(MD5 versions "${versions}")
foreach(header pch test_pch)
    add_library(${header} STATIC ${CMAKE_BINARY_DIR}/pch.cpp)
    target_include_directories(${header} PRIVATE ${CMAKE_SOURCE_DIR})
    target_precompile_headers(${header} PRIVATE <cmake/${header}.h>)
    # The compiler cache would read the whole precompiled header for each file; this stands for it.
    file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/${header}.h sum)
    string(APPEND sums ${sum})
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${header}.dir/cmake_pch.hxx.pch.sum ${sums})
    # It knows the folder in which it was made, so no other work tree's will do.
    set_target_properties(${header} PROPERTIES CXX_COMPILER_LAUNCHER "env;SYSTEM=${versions}")
endforeach()

function(vexa_sources result folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

function(vexa_configure name)
    cmake_parse_arguments(ARG "" "PCH" "LIBRARIES" ${ARGN})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PRIVATE ${ARG_LIBRARIES})
    if(NOT ARG_PCH)
        set(ARG_PCH pch)
    endif()
    target_precompile_headers(${name} REUSE_FROM ${ARG_PCH})
endfunction()

function(vexa_library name folder)
    vexa_sources(sources ${folder})
    if(NOT sources)
        return()
    endif()
    add_library(${name} SHARED ${sources})
    set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "")
    vexa_configure(${name} ${ARGN})
endfunction()

function(vexa_program name folder)
    vexa_sources(sources ${folder})
    if(NOT sources)
        return()
    endif()
    add_executable(${name} ${sources})
    target_link_options(${name} PRIVATE -Wl,--no-as-needed)
    vexa_configure(${name} ${ARGN})
endfunction()

# Without sound card, display, threads of the graphics driver (tests already run side by side) or a server:
# a test that wants one starts it. The leak check must not guess where the driver keeps its threads' variables:
# now and then it dies of a wrong guess.
set(TEST_ENVIRONMENT
    TZ=UTC
    SDL_AUDIODRIVER=dummy
    LP_NUM_THREADS=0
    VEXA_CONTENT=${CMAKE_BINARY_DIR}/content
    VEXA_SERVER=http://127.0.0.1:1/
    ASAN_OPTIONS=detect_stack_use_after_return=0:intercept_tls_get_addr=0
    "LSAN_OPTIONS=suppressions=\"${CMAKE_SOURCE_DIR}/tests/leaks.txt\":print_suppressions=0")

# The program runs each test in a process of its own (tests/support/main.cpp), so CTest knows one test a program.
function(vexa_tests name folder)
    vexa_program(${name} ${folder} PCH test_pch ${ARGN})
    if(TARGET ${name})
        target_link_libraries(${name} PRIVATE test_main gtest gmock)
        add_dependencies(${name} content)
        add_test(NAME ${name} COMMAND ${name})
        set_tests_properties(${name} PROPERTIES PROCESSORS 8 ENVIRONMENT "${TEST_ENVIRONMENT}")
    endif()
endfunction()
