#pragma once

#include <filesystem>

namespace Corvalenta
{
// Keeps other programs that ask for the same lock out of a folder. The operating system holds the lock, so that it ends
// with the program, even if that crashes.
class FolderLock
{
public:
    // Creates the folder if there is none.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // False also where the folder cannot be locked at all.
    bool IsHeldByAnother() const { return _isHeldByAnother; }

private:
    int _descriptor = -1; // of the folder
    bool _isHeldByAnother = false;
};
}
