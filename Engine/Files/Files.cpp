#include "Engine/Files/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <fmt/format.h>
#include <linux/btrfs.h>
#include <linux/magic.h>
#include <memory>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <sys/vfs.h>
#include <system_error>
#include <unistd.h>

namespace Corvalenta
{
namespace fs = std::filesystem;

namespace
{
// The ending of files that are being written. No other file may have it.
constexpr std::string_view UnfinishedSuffix = ".unfinished";
constexpr int MostLinks = 40; // the operating system follows no more either

struct FileCloser
{
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using FilePointer = std::unique_ptr<std::FILE, FileCloser>;

[[noreturn]] void Fail(const fs::path& path, std::error_code error)
{
    throw FileError(fmt::format("{}: {}", path.native(), error.message()));
}

bool IsThere(const fs::path& path)
{
    std::error_code error;
    const bool exists = fs::exists(path, error);
    if (error)
    {
        Fail(path, error);
    }
    return exists;
}

[[noreturn]] void FailWithErrno(const fs::path& path)
{
    Fail(path, std::error_code(errno, std::generic_category()));
}

// Null if there is no such file. Opening a pipe without O_NONBLOCK would keep the program waiting for somebody to write
// into it.
FilePointer OpenPlainFile(const fs::path& path)
{
    const int descriptor = open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    if (descriptor < 0)
    {
        if (errno == ENOENT)
        {
            return nullptr;
        }
        FailWithErrno(path);
    }
    FilePointer file(fdopen(descriptor, "rb"));
    if (!file)
    {
        const int reason = errno;
        close(descriptor);
        Fail(path, std::error_code(reason, std::generic_category()));
    }
    struct stat status{};
    if (fstat(descriptor, &status) != 0)
    {
        FailWithErrno(path);
    }
    if (!S_ISREG(status.st_mode))
    {
        throw FileError(fmt::format("{}: Not a plain file", path.native()));
    }
    return file;
}

// The path of the file itself, because the player may have put a link in its place. The file need not exist.
fs::path FollowLinks(fs::path path)
{
    std::error_code error;
    for (int links = 0; fs::is_symlink(path, error); ++links)
    {
        if (links == MostLinks)
        {
            Fail(path, std::make_error_code(std::errc::too_many_symbolic_link_levels));
        }
        path = path.parent_path() / fs::read_symlink(path, error);
    }
    return path;
}

// Some file systems cannot sync everything: that is no error, but a disk that fails is one.
bool IsDiskFailure(int reason)
{
    return reason == EIO || reason == ENOSPC || reason == EDQUOT;
}

// Whether waiting for a file's text is enough for `Flush::ToSystem`. Elsewhere `sync_file_range` may do nothing at all.
bool KeepsOrder(int file)
{
    struct statfs system{};
    return fstatfs(file, &system) == 0 && (system.f_type == EXT4_SUPER_MAGIC || system.f_type == XFS_SUPER_MAGIC ||
                                           system.f_type == BTRFS_SUPER_MAGIC);
}

bool TryFlush(int file, Flush flush)
{
    if (flush == Flush::ToDisk || !KeepsOrder(file))
    {
        return fsync(file) == 0;
    }
    // The disk must have the text before it hears of the file's new name. After a power cut, the name could otherwise
    // lead to an empty file.
    constexpr unsigned untilWritten = SYNC_FILE_RANGE_WAIT_BEFORE | SYNC_FILE_RANGE_WRITE | SYNC_FILE_RANGE_WAIT_AFTER;
    return sync_file_range(file, 0, 0, untilWritten) == 0 || !IsDiskFailure(errno);
}

// Without `flush`, the text is on the disk whenever the system likes.
void WriteText(const fs::path& path, const char* mode, std::string_view text, std::optional<Flush> flush)
{
    FilePointer file(std::fopen(path.c_str(), mode));
    if (!file || std::fwrite(text.data(), 1, text.size(), file.get()) != text.size() || std::fflush(file.get()) != 0 ||
        (flush && !TryFlush(fileno(file.get()), *flush)) || std::fclose(file.release()) != 0)
    {
        FailWithErrno(path);
    }
}

// After `fsync` for a folder, btrfs writes later names in it without their texts whenever any program flushes a file: a
// power cut then leaves empty files. Its own request writes all names and texts together. Other file systems refuse it.
bool TryFlushFolder(int folder)
{
    std::uint64_t transaction = 0;
    return ioctl(folder, BTRFS_IOC_START_SYNC, &transaction) == 0
               ? ioctl(folder, BTRFS_IOC_WAIT_SYNC, &transaction) == 0
               : fsync(folder) == 0;
}

// Until the folder is on the disk too, a power cut can bring back the file that a renamed one has replaced.
void FlushFolderOf(const fs::path& path)
{
    const int folder = open(path.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0)
    {
        return;
    }
    const int reason = TryFlushFolder(folder) ? 0 : errno;
    close(folder);
    if (IsDiskFailure(reason))
    {
        Fail(path.parent_path(), std::error_code(reason, std::generic_category()));
    }
}

void CreateFolderOf(const fs::path& path)
{
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    if (error)
    {
        Fail(path.parent_path(), error);
    }
}

void Rename(const fs::path& from, const fs::path& to)
{
    std::error_code error;
    fs::rename(from, to, error);
    if (error)
    {
        Fail(from, error);
    }
}
}

ReadOnlyFiles::ReadOnlyFiles(fs::path folder) : _folder(std::move(folder)) {}

fs::path ReadOnlyFiles::PathOf(std::string_view name) const
{
    if (_folder.empty())
    {
        throw FileError(fmt::format("There is no folder for {}", name));
    }
    const fs::path relative = fs::path(name).lexically_normal();
    if (relative.is_absolute() || (!relative.empty() && *relative.begin() == "..") || name.contains('\0') ||
        name.ends_with(UnfinishedSuffix))
    {
        throw FileError(fmt::format("\"{}\" is no name of a file below {}", name, _folder.native()));
    }
    return _folder / relative;
}

bool ReadOnlyFiles::Exists(std::string_view name) const
{
    std::error_code error;
    return fs::is_regular_file(PathOf(name), error);
}

std::optional<std::string> ReadOnlyFiles::Read(std::string_view name) const
{
    const fs::path path = PathOf(name);
    const FilePointer file = OpenPlainFile(path);
    if (!file)
    {
        return std::nullopt;
    }

    std::string text;
    char block[16384];
    while (const size_t size = std::fread(block, 1, sizeof block, file.get()))
    {
        text.append(block, size);
    }
    if (std::ferror(file.get()))
    {
        FailWithErrno(path);
    }
    text.shrink_to_fit(); // the texts of all assets stay in memory
    return text;
}

std::vector<std::string> ReadOnlyFiles::List(std::string_view folder) const
{
    std::vector<std::string> names;
    const fs::path path = PathOf(folder);
    std::error_code error;
    for (fs::directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error))
    {
        const fs::path name = fs::path(folder) / entry->path().filename();
        if (entry->is_regular_file() && !name.native().ends_with(UnfinishedSuffix))
        {
            names.push_back(name);
        }
    }
    if (error && error != std::errc::no_such_file_or_directory)
    {
        Fail(path, error);
    }
    std::ranges::sort(names);
    return names;
}

void Files::Write(std::string_view name, std::string_view text, Flush flush)
{
    const fs::path path = FollowLinks(PathOf(name));
    CreateFolderOf(path);
    fs::path unfinished = path;
    unfinished += UnfinishedSuffix;
    std::error_code ignored;
    fs::remove(unfinished, ignored); // writing into a pipe of that name would keep the program waiting
    try
    {
        WriteText(unfinished, "wb", text, flush);
        Rename(unfinished, path);
        if (flush == Flush::ToDisk)
        {
            FlushFolderOf(path);
        }
    }
    catch (const FileError&)
    {
        fs::remove(unfinished, ignored);
        throw;
    }
}

void Files::Append(std::string_view name, std::string_view text)
{
    const fs::path path = PathOf(name);
    CreateFolderOf(path);
    WriteText(path, "ab", text, /*flush=*/{});
}

std::string Files::SetAside(std::string_view name)
{
    std::string badName = UnusedNameBeside(name);
    Rename(PathOf(name), PathOf(badName));
    return badName;
}

std::string Files::KeepCopy(std::string_view name)
{
    if (!IsThere(PathOf(name)))
    {
        return {};
    }
    // This gives the same content a second name. `Write` then makes a new file for the first name.
    std::string badName = UnusedNameBeside(name);
    std::error_code error;
    fs::create_hard_link(FollowLinks(PathOf(name)), PathOf(badName), error);
    return error ? SetAside(name) : badName;
}

std::string Files::UnusedNameBeside(std::string_view name) const
{
    std::string unused = fmt::format("{}.bad", name);
    for (int number = 2; IsThere(PathOf(unused)); ++number)
    {
        unused = fmt::format("{}.bad{}", name, number);
    }
    return unused;
}

void Files::Remove(std::string_view name)
{
    const fs::path path = PathOf(name);
    std::error_code error;
    fs::remove(path, error);
    if (error)
    {
        Fail(path, error);
    }
}
}
