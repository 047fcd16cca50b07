# The libraries that packages.txt installs, as targets.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(SDL2 REQUIRED IMPORTED_TARGET sdl2)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(PNG REQUIRED IMPORTED_TARGET libpng)
pkg_check_modules(JPEG REQUIRED IMPORTED_TARGET libjpeg)
pkg_check_modules(VORBIS REQUIRED IMPORTED_TARGET vorbisfile)
pkg_check_modules(VORBISENC REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
pkg_check_modules(CURL REQUIRED IMPORTED_TARGET libcurl)
pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)
pkg_check_modules(PUGIXML REQUIRED IMPORTED_TARGET pugixml)
pkg_check_modules(GUMBO REQUIRED IMPORTED_TARGET gumbo)
pkg_check_modules(MINIZIP REQUIRED IMPORTED_TARGET minizip)
pkg_check_modules(ZLIB REQUIRED IMPORTED_TARGET zlib)
pkg_check_modules(LUAJIT REQUIRED IMPORTED_TARGET luajit)
pkg_check_modules(FREETYPE REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(OPENSSL REQUIRED IMPORTED_TARGET libcrypto)

set(ENGINE_PACKAGES PkgConfig::SDL2 PkgConfig::GLES PkgConfig::PNG PkgConfig::JPEG PkgConfig::VORBIS
    PkgConfig::CURL PkgConfig::PUGIXML PkgConfig::GUMBO PkgConfig::MINIZIP PkgConfig::ZLIB Threads::Threads)
# Debian builds it for the plain interpreter, whose C interface is the same.
find_library(TOLUA tolua++5.1 REQUIRED)

set(GAME_PACKAGES ${TOLUA} PkgConfig::MINIZIP PkgConfig::ZLIB PkgConfig::LUAJIT Threads::Threads)
