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

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
    # A time stamp inside the precompiled header would make every build a new one for ccache.
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()
