#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
// Thrown when a file cannot be used. The message names the file and the reason.
class FileError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// The files below one folder, by names relative to it ("levels/one.json"). A name that would lead out of the folder
// throws a `FileError`, and so does whatever the system refuses.
class ReadOnlyFiles
{
public:
    explicit ReadOnlyFiles(std::filesystem::path folder);

    // Without a folder there are no files, and no name is allowed.
    bool HasFolder() const { return !_folder.empty(); }
    bool Exists(std::string_view name) const;
    // The whole text, or nothing if there is no such file. What is neither a plain file nor a link to one is a
    // `FileError`.
    std::optional<std::string> Read(std::string_view name) const;
    // The names of the files directly in that folder, sorted; "" is the folder of all.
    std::vector<std::string> List(std::string_view folder = "") const;
    std::filesystem::path PathOf(std::string_view name) const;

private:
    std::filesystem::path _folder;
};

// How safe a written text is when `Write` returns.
enum class Flush : uint8_t
{
    ToSystem, // a power cut may bring back an earlier text
    ToDisk    // also outlasts a power cut; takes milliseconds, too long for every frame
};

class Files : public ReadOnlyFiles
{
public:
    using ReadOnlyFiles::ReadOnlyFiles;

    // Replaces the file as a whole: if the program or the machine stops meanwhile, either an old text or the new one is
    // there. Folders are created as needed. If the name is a link, the file that it leads to is replaced.
    void Write(std::string_view name, std::string_view text, Flush flush = Flush::ToDisk);
    // Adds to the end of a file that people read, such as a log; the last text may be incomplete if the machine stops.
    void Append(std::string_view name, std::string_view text);
    // Renames a file that could not be understood to a name that nobody uses yet ("home.json.bad"), and returns that
    // name.
    std::string SetAside(std::string_view name);
    // As `SetAside`, but the file also stays where it is until it is replaced, unless the disk allows no second name
    // for a file. Returns an empty name if there is no such file.
    std::string KeepCopy(std::string_view name);
    // Does nothing if there is no such file.
    void Remove(std::string_view name);

private:
    std::string UnusedNameBeside(std::string_view name) const;
};
}
