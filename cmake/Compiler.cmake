# One set of compiler rules for the whole tree.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# GCC 12's stable_sort calls what its own headers deprecate.
add_compile_options(-Wno-deprecated-declarations)
# Contracted multiply-adds round differently from one machine to the next; races must repeat to the last digit.
add_compile_options(-Wall -Wextra -Wpedantic -Werror -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
                    -Wno-missing-field-initializers -ffp-contract=off -g1 -fno-omit-frame-pointer -pthread)
set(CMAKE_CXX_FLAGS_RELEASE "-O2")
add_link_options(-fuse-ld=lld -Wl,--gc-sections)

# The standard library, parsed once. What a precompiled header was made with must be the same for those who use it.
set(PRECOMPILED ${CMAKE_BINARY_DIR}/Precompiled.pch)
string(TOUPPER "${CMAKE_BUILD_TYPE}" build_type)
separate_arguments(precompiled_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}}")
add_custom_command(
    OUTPUT ${PRECOMPILED}
    COMMAND ${CMAKE_CXX_COMPILER} ${precompiled_flags} -std=c++20 -pthread -ffp-contract=off -g1 -fno-omit-frame-pointer
            -Xclang -fno-pch-timestamp -x c++-header ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h -o ${PRECOMPILED}
    DEPENDS ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h
    COMMENT "Precompiling the standard library")
add_custom_target(precompiled DEPENDS ${PRECOMPILED})
add_compile_options(-include-pch ${PRECOMPILED})

# What one working copy has compiled, the next one takes from the cache: paths inside of it count from its root, and the
# precompiled header counts by its text.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
        CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1 ${CCACHE})
    file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h PRECOMPILED_SUM)
    file(WRITE ${PRECOMPILED}.sum ${PRECOMPILED_SUM})
endif()
