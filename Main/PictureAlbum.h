#pragma once

#include <filesystem>

namespace Corvalenta::Main
{
// Saves pictures of a run into a folder, numbered from 001.
class PictureAlbum
{
public:
    explicit PictureAlbum(std::filesystem::path folder) : _folder(std::move(folder)) {}

    // Takes a picture if the last one is at least this many seconds of game time old.
    void TakeAfter(double seconds);

    int Count() const { return _count; }
    const std::filesystem::path& Folder() const { return _folder; }

private:
    std::filesystem::path _folder;
    int _count = 0;
    double _lastTime = 0;
};
}
