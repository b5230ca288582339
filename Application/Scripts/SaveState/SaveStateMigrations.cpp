/*
 * Checks the version in a parsed save file, then moves hats from their old place to where avatars
 * keep their extensions. The version check comes first, because a file that fails it is replaced
 * as a whole and has nothing left to move.
 */
#include "Application/Scripts/SaveState/SaveStateMigrations.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Engine/Core/Log.h"
#include "Engine/Json/Records.h"

#include <charconv>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
using Version = std::vector<int>;
// Versions are compared number by number from the left: 1.0 passes, 0.24.9 does not.
const Version MinVersion{0, 25, 0};

// Returns the numbers of a version, or nothing if the text is not two to four numbers between dots.
std::optional<Version> ParseVersion(std::string_view text)
{
    Version version;
    for (const auto part : text | std::views::split('.'))
    {
        const char* const end = part.data() + part.size();
        int number = -1;
        const auto [next, error] = std::from_chars(part.data(), end, number);
        // `from_chars` stops at the first character that is no digit, so "3b" fails at `next !=
        // end`. An empty part, as in "1..2", and a number too large for an int are errors. "-1" is
        // read without an error, hence the check of the sign.
        if (error != std::errc{} || next != end || number < 0)
        {
            return std::nullopt;
        }
        version.push_back(number);
    }
    return version.size() >= 2 && version.size() <= 4 ? std::optional{version} : std::nullopt;
}

// How hats were saved before there were other things to wear.
struct HatsSaveState
{
    Lazy<std::vector<std::string>> UnlockedHats;
    std::optional<std::string> CurrentHat;
    Lazy<std::vector<std::string>> NewHatItems;

    void Fields(FieldVisitor& visit);
};
FIELDS(HatsSaveState, UnlockedHats, CurrentHat, NewHatItems)

void MoveHatsToExtensions(Json& file)
{
    const Json* const hats = file.Find("HatsSaveState");
    Json* const avatars = file.Find("AvatarsSaveState");
    // Hats are moved only into an avatars record that has no extensions yet. Otherwise old hats
    // could replace newer ones.
    if (!hats || !avatars || avatars->Find("UnlockedAvatarExtensions"))
    {
        return;
    }
    auto old = FromJson<HatsSaveState>(*hats, "HatsSaveState");
    // Values are matched by position, and the new items come before the current hat here. The two
    // lists have the same type, so the compiler would not notice if they were swapped.
    const AvatarExtensionSaveState extensions{std::move(old.UnlockedHats), std::move(old.NewHatItems),
                                              std::move(old.CurrentHat)};
    (*avatars)["UnlockedAvatarExtensions"]["Hats"] = ToJson(extensions);
    // Comes last, so that the old hats stay in the file if a step above throws.
    file.Remove("HatsSaveState");
}
}

bool IsSupportedVersion(std::string_view version)
{
    // A missing number ranks below any other: 0.25 is older than 0.25.0.
    const auto parsed = ParseVersion(version);
    return parsed && *parsed >= MinVersion;
}

bool MigrateSaveState(Json& file)
{
    const Json* const version = file.Find("LastSavedVersion");
    // A version that is stored as a JSON number instead of text counts as unsupported too.
    if (!version || !version->IsText() || !IsSupportedVersion(version->AsText()))
    {
        // The result false makes `StoredRecord` keep a copy of the old file before it is replaced.
        file = Json::Object{{"IsPendingResetConsolidation", true}};
        return false;
    }
    // Unreadable hats must not cost the player everything else: the error ends here and the file
    // still counts as used.
    try
    {
        MoveHatsToExtensions(file);
    }
    catch (const JsonError& error)
    {
        LogError("The hats of an earlier version cannot be read: {}", error.what());
    }
    return true;
}
}
