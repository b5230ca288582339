/*
 * Turns the program's arguments into a CommandLine, and describes the options for the help text.
 * Both work from one table, in which each option has a name, a description and a function that
 * stores its value. The parsers throw a CommandLineError that tells only what was expected, and
 * ParseCommandLine puts the option's name in front. Parsing stops at the first error, so a caller
 * gets either a complete result or an exception.
 */
#include "Main/CommandLine.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <string_view>

namespace Corvalenta::Main
{
namespace
{
struct Option
{
    std::string_view Name;
    std::string_view Value; // describes the value after the option's name; empty for a switch
    std::string_view Help;
    // A plain function pointer, so the functions in the table must not capture anything. Switches
    // get an empty value and ignore it.
    void (*Apply)(CommandLine&, std::string_view value);
};

template <class Number>
Number ParseNumber(std::string_view text, std::string_view expected)
{
    Number number{};
    // std::from_chars stops at the first character that does not fit and still reports success.
    // For "12s" it yields 12, and only the comparison of `end` with the end of the text rejects
    // it. Numbers too large for the type are reported through `error`.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
    {
        throw CommandLineError(fmt::format("needs {}, not \"{}\"", expected, text));
    }
    return number;
}

double ParseSeconds(std::string_view text)
{
    constexpr std::string_view expected = "a number above 0";
    const auto seconds = ParseNumber<double>(text, expected);
    // "inf" and "nan" are valid input for std::from_chars. A NaN would also pass the comparison
    // with 0, hence the check for finite numbers.
    if (!std::isfinite(seconds) || seconds <= 0)
    {
        throw CommandLineError(fmt::format("needs {}, not \"{}\"", expected, text));
    }
    return seconds;
}

Vector2Int ParseSize(std::string_view text)
{
    constexpr int largest = 16384; // graphics processors may not support larger pictures
    // "1080x2400" is split into "1080" and "2400". Without an x the width takes the whole text;
    // the minimum below then keeps substr within its range and the height is empty.
    const std::string_view width = text.substr(0, text.find('x'));
    const std::string_view height = text.substr(std::min(width.size() + 1, text.size()));
    Vector2Int size(0);
    // The results are not looked at: a number that cannot be read leaves its 0, which is refused
    // below. Writing the size out again and comparing refuses what was only read in part, such as
    // "1080x2400px", and leading zeros.
    std::from_chars(width.data(), width.data() + width.size(), size.x);
    std::from_chars(height.data(), height.data() + height.size(), size.y);
    if (std::min(size.x, size.y) < 1 || std::max(size.x, size.y) > largest ||
        text != fmt::format("{}x{}", size.x, size.y))
    {
        throw CommandLineError(fmt::format("needs a width and a height such as 1080x2400, not \"{}\"", text));
    }
    return size;
}

// The folder need not exist yet. It is an error if `text` names a file.
std::filesystem::path ParseFolder(std::string_view text)
{
    const std::filesystem::path folder(text);
    std::error_code error;
    // The overloads with an error code do not throw. If the file system cannot tell whether the
    // folder exists, the path is accepted.
    if (text.empty() || (std::filesystem::exists(folder, error) && !std::filesystem::is_directory(folder, error)))
    {
        throw CommandLineError(fmt::format("needs a folder, not \"{}\"", text));
    }
    // Made absolute at once, so that a later change of the working directory does not move the
    // folder.
    return std::filesystem::absolute(folder);
}

// A new option needs only an entry here to be both parsed and listed in the help, in this order.
constexpr Option Options[] = {
    {"--offscreen", "", "play without a window, by the scripted player, and leave pictures",
     [](CommandLine& line, std::string_view) { line.IsOffscreen = true; }},
    {"--data", "DIR", "keep the player's files there",
     [](CommandLine& line, std::string_view value) { line.DataFolder = ParseFolder(value); }},
    {"--pictures", "DIR", "leave pictures there",
     [](CommandLine& line, std::string_view value) { line.PicturesFolder = ParseFolder(value); }},
    {"--seconds", "N", "end after that much game time",
     [](CommandLine& line, std::string_view value) { line.Seconds = ParseSeconds(value); }},
    {"--seed", "N", "draw the same random numbers in every run", [](CommandLine& line, std::string_view value)
     { line.Seed = ParseNumber<std::uint64_t>(value, "a whole number from 0 on"); }},
    {"--size", "WxH", "show a screen of that shape, such as 1080x2400",
     [](CommandLine& line, std::string_view value) { line.ScreenSize = ParseSize(value); }},
    {"--watch", "", "let the scripted player play in the window, with new files of his own",
     [](CommandLine& line, std::string_view) { line.IsWatched = true; }},
    {"--developer", "", "switch on developer keys and cheat pages",
     [](CommandLine& line, std::string_view) { line.HasDeveloperTools = true; }},
    {"--help", "", "explain all this", [](CommandLine& line, std::string_view) { line.WantsHelp = true; }},
};
}

CommandLine ParseCommandLine(std::span<const char* const> arguments)
{
    CommandLine line;
    for (std::size_t i = 0; i < arguments.size(); ++i)
    {
        const std::string_view argument = arguments[i];
        if (!argument.starts_with('-'))
        {
            if (!line.Name.empty())
            {
                throw CommandLineError(fmt::format("Only one name can be started, not \"{}\" too.", argument));
            }
            line.Name = argument;
            continue;
        }
        // Only the exact name matches, so a value has to be an argument of its own: "--size
        // 1080x2400", not "--size=1080x2400".
        const auto* option = std::ranges::find(Options, argument, &Option::Name);
        if (option == std::end(Options))
        {
            throw CommandLineError(fmt::format("There is no option {}; --help lists them.", argument));
        }
        if (!option->Value.empty() && i + 1 == arguments.size())
        {
            throw CommandLineError(fmt::format("{0} needs a value: {0} {1}.", option->Name, option->Value));
        }
        try
        {
            // Takes the next argument as the value even if it begins with a dash, and steps over
            // it. The check above guarantees that there is one. If an option is repeated, its last
            // value counts.
            option->Apply(line, option->Value.empty() ? "" : arguments[++i]);
        }
        catch (const CommandLineError& error)
        {
            // Completes the sentence, for instance: --seconds needs a number above 0, not "x".
            throw CommandLineError(fmt::format("{} {}.", option->Name, error.what()));
        }
    }
    return line;
}

std::string DescribeOptions()
{
    std::string text;
    for (const Option& option : Options)
    {
        // Name and value are joined first and then padded together to 16 characters, which lines
        // up the help texts.
        text += fmt::format("  {:<16} {}\n", fmt::format("{} {}", option.Name, option.Value), option.Help);
    }
    return text;
}
}
