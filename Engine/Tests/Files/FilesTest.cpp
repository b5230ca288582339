/*
 * Checks reading, writing, listing and keeping of files in a temporary folder, above all that a
 * file is either old or new but never half written. Failures are brought about by a limit on file
 * sizes, by pipes and links, and by functions that replace `fsync` and `sync_file_range` for the
 * whole program. These leave their notes in the variables below, which outlive a test, so a test
 * resets them before it relies on them.
 */
#include "Engine/Files/Files.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <csignal>
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace
{
int folderSyncs = 0;
int folderSyncError = 0;
std::string nameWhenWritten;

void NoteName(int descriptor)
{
    // The link in /proc leads to the current path of the open file. The name is therefore the one
    // at the moment of the call, before any later renaming.
    nameWhenWritten = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor)).filename();
}
}

// Called in place of the system's `fsync`, whose effect only a power cut would show. Notes a file's name. Counts the
// calls for folders, and lets them fail with `folderSyncError`.
extern "C" int fsync(int descriptor)
{
    struct stat status{};
    if (fstat(descriptor, &status) == 0 && S_ISDIR(status.st_mode))
    {
        // Folders are not really synchronized. The caller gets the result the test has chosen.
        ++folderSyncs;
        errno = folderSyncError;
        return folderSyncError ? -1 : 0;
    }
    NoteName(descriptor);
    // Goes to the kernel directly, because calling `fsync` by name would call this function again
    // without end.
    return static_cast<int>(syscall(SYS_fsync, descriptor));
}

// Called in place of the system's function, which waits until the disk has a file's text. Notes the file's name.
extern "C" int sync_file_range(int descriptor, off64_t offset, off64_t length, unsigned flags)
{
    NoteName(descriptor);
    return static_cast<int>(syscall(SYS_sync_file_range, descriptor, offset, length, flags));
}

namespace Corvalenta
{
namespace
{
using testing::ElementsAre;

class FilesTest : public testing::Test
{
protected:
    // Must stay before `_files`, which is built from its path.
    TemporaryFolder _folder;
    Files _files{_folder.Path() / "player"};
};

void LimitFileSize(rlim_t bytes)
{
    // Lowers the soft limit alone. The hard one stays unlimited, so a later call can raise the
    // limit again. It holds for the whole process.
    const rlimit limit{bytes, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &limit);
}

TEST_F(FilesTest, TextComesBackAsItWasWritten)
{
    // The length of 5 is needed because the text would otherwise end at its zero byte. Zero bytes
    // and carriage returns must come back unchanged.
    const std::string text = std::string("a\0b\r\n", 5) + std::string(100'000, 'x');

    EXPECT_EQ(_files.Read("home.json"), std::nullopt);
    _files.Write("home.json", "old");
    _files.Write("home.json", text);
    _files.Write("levels/2.json", "");

    EXPECT_EQ(_files.Read("home.json"), text);
    EXPECT_EQ(_files.Read("levels/2.json"), "");
    _files.Append("levels/2.json", "one\n");
    _files.Append("levels/2.json", "two\n");
    EXPECT_EQ(_files.Read("levels/2.json"), "one\ntwo\n");
    // A list holds the files of one folder without those of its subfolders, with names that `Read`
    // accepts as they are. A missing folder gives an empty list.
    EXPECT_THAT(_files.List(), ElementsAre("home.json"));
    EXPECT_THAT(_files.List("levels"), ElementsAre("levels/2.json"));
    EXPECT_THAT(_files.List("nowhere"), ElementsAre());

    _files.Remove("home.json");
    EXPECT_FALSE(_files.Exists("home.json"));
}

TEST_F(FilesTest, OldFileIsCompleteWhenTheProgramEndsWhileWriting)
{
    _files.Write("home.json", "old");

    // The statement runs in a child process, so neither the limit nor its end affects this one,
    // but the files it leaves are seen here. The text has 14 bytes. Going beyond the limit of 10
    // raises SIGXFSZ, which ends the child in the middle of writing.
    EXPECT_EXIT((LimitFileSize(10), _files.Write("home.json", "new and longer")), testing::KilledBySignal(SIGXFSZ), "");

    EXPECT_EQ(_files.Read("home.json"), "old");
    // Whatever the child left behind is not listed, and it does not hinder the next write.
    EXPECT_THAT(_files.List(), ElementsAre("home.json"));
    _files.Write("home.json", "new");
    EXPECT_EQ(_files.Read("home.json"), "new");
}

TEST_F(FilesTest, OldFileIsCompleteWhenTheDiskIsFull)
{
    _files.Write("home.json", "old");
    // With the signal ignored, writing beyond the limit returns an error, much like a full disk.
    // This happens in the test's own process, so limit and handler have to be restored for what
    // follows.
    const auto previousHandler = std::signal(SIGXFSZ, SIG_IGN);
    LimitFileSize(10);
    EXPECT_THROW(_files.Write("home.json", "new and longer"), FileError);
    LimitFileSize(RLIM_INFINITY);
    std::signal(SIGXFSZ, previousHandler);

    EXPECT_EQ(_files.Read("home.json"), "old");
}

TEST_F(FilesTest, APowerCutLeavesNoEmptyFile)
{
    _files.Write("home.json", "old");
    // Forgets the name from the first write, so that the check sees the second one alone.
    nameWhenWritten.clear();
    _files.Write("home.json", "new", Flush::ToSystem);
    EXPECT_EQ(nameWhenWritten, "home.json.unfinished") << "the disk has the text before it hears of the new name";
}

TEST_F(FilesTest, APowerCutBringsNoOldFileBackWhereTheNewOneWasWrittenToTheDisk)
{
    // A new name is stored in the folder, not in the file, so it lasts through a power cut only
    // once the folder is synchronized too. `ToSystem` does without that, and `ToDisk` does it
    // once. EINVAL is tolerated, while EIO must reach the caller.
    const struct
    {
        Flush How;
        int Error;
        int Syncs;
        bool Fails;
    } cases[] = {
        {Flush::ToSystem, 0, 0, false},
        {Flush::ToDisk, 0, 1, false},
        {Flush::ToDisk, EINVAL, 1, false}, // the file system syncs no folders
        {Flush::ToDisk, EIO, 1, true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Error);
        folderSyncs = 0;
        folderSyncError = c.Error;
        bool hasFailed = false;
        try
        {
            _files.Write("home.json", "new", c.How);
        }
        catch (const FileError&)
        {
            hasFailed = true;
        }
        EXPECT_EQ(hasFailed, c.Fails);
        EXPECT_EQ(folderSyncs, c.Syncs);
    }
    // The last case leaves EIO here, which would let later writes to the disk fail in the same
    // process.
    folderSyncError = 0;
}

TEST_F(FilesTest, DamagedFilesAreAllKept)
{
    _files.Write("home.json", "first");
    // A copy leaves the file in place, while `SetAside` below takes it away. Both choose a name
    // that is still free: ".bad" is taken by then, so the second becomes ".bad2".
    EXPECT_EQ(_files.KeepCopy("home.json"), "home.json.bad");
    EXPECT_EQ(_files.Read("home.json"), "first");
    _files.Write("home.json", "second");
    EXPECT_EQ(_files.SetAside("home.json"), "home.json.bad2");

    EXPECT_FALSE(_files.Exists("home.json"));
    EXPECT_EQ(_files.Read("home.json.bad"), "first");
    EXPECT_EQ(_files.Read("home.json.bad2"), "second");
}

TEST_F(FilesTest, ALinkStaysAndItsTargetIsReplacedWhole)
{
    const auto elsewhere = _folder.Path() / "synchronized";
    std::filesystem::create_directory(elsewhere);
    // After this write the folder `player` exists, which the link in it needs.
    _files.Write("other.json", "");
    // Makes a chain: home.json leads to first.json, and that to second.json, which does not exist
    // until the first write. Relative targets count from the folder of the link. Replacing
    // home.json or first.json itself would break the chain.
    std::filesystem::create_symlink("../synchronized/first.json", _files.PathOf("home.json"));
    std::filesystem::create_symlink("second.json", elsewhere / "first.json");

    _files.Write("home.json", "old");
    // The copy holds the text and is no second link, or it would read "new" in the end.
    EXPECT_EQ(_files.KeepCopy("home.json"), "home.json.bad");
    _files.Write("home.json", "new");

    EXPECT_TRUE(std::filesystem::is_symlink(_files.PathOf("home.json")));
    EXPECT_EQ(_files.Read("home.json"), "new");
    EXPECT_EQ(Files(elsewhere).Read("second.json"), "new");
    EXPECT_EQ(_files.Read("home.json.bad"), "old");

    // A link to itself has no end to write to. This must give an error instead of following it
    // forever.
    std::filesystem::create_symlink("circle.json", _files.PathOf("circle.json"));
    EXPECT_THROW(_files.Write("circle.json", "x"), FileError);
}

TEST_F(FilesTest, OnlyPlainFilesAreRead)
{
    _files.Write("home.json", "x");
    // `Write` first writes into a file with the ending "unfinished". A pipe of that name must not stop it.
    for (const std::string name : {"pipe.json", "home.json.unfinished"})
    {
        ASSERT_EQ(mkfifo((_folder.Path() / "player" / name).c_str(), 0600), 0);
    }
    // Opening a pipe usually waits for someone at its other end, so a mistake here would show as a
    // test that hangs.
    EXPECT_THROW(_files.Read("pipe.json"), FileError);
    _files.Write("home.json", "written");
    EXPECT_EQ(_files.Read("home.json"), "written");
}

TEST_F(FilesTest, NamesCannotLeaveTheFolder)
{
    // These names climb out directly, climb out after entering a folder, start at the root, mean
    // the parent folder or are empty.
    for (const std::string name : {"../other.json", "a/../../other.json", "/tmp/other.json", "..", ""})
    {
        EXPECT_THROW(_files.Write(name, "x"), FileError) << name;
        EXPECT_THROW(_files.Read(name), FileError) << name;
    }
    // Two dots are allowed as long as the path ends inside: this one is the same as inside.json.
    _files.Write("a/../inside.json", "x");
    EXPECT_TRUE(_files.Exists("inside.json"));
}
}
}
