# Debian's packages that the code stands on; Scripts/packages lists them for installing.

find_package(PkgConfig REQUIRED)
pkg_check_modules(PACKAGES REQUIRED IMPORTED_TARGET bullet sdl2 epoxy)

add_library(Libraries INTERFACE)
target_link_libraries(Libraries INTERFACE PkgConfig::PACKAGES Recast DetourCrowd Detour fmt)

add_library(TestLibraries INTERFACE)
target_link_libraries(TestLibraries INTERFACE gmock gtest)
