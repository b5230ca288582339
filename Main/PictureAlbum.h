#pragma once

#include <filesystem>

namespace Corvalenta::Main
{
// Pictures of a run, numbered from 001 on: one every few seconds, and those somebody asks for.
class PictureAlbum
{
public:
    explicit PictureAlbum(std::filesystem::path folder) : _folder(std::move(folder)) {}

    // Takes one if the last is at least this old, in seconds of game time.
    void TakeAfter(double seconds);

    int Count() const { return _count; }
    const std::filesystem::path& Folder() const { return _folder; }

private:
    std::filesystem::path _folder;
    int _count = 0;
    double _lastTime = 0;
};
}
