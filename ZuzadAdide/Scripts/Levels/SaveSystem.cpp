/*
 * Keeps levels as JSON files and the player's coins in a small binary file. A level passes from
 * text through JSON to `LevelData` and is returned only if its cells fill the grid exactly. The
 * load functions turn errors into a log entry and an empty result, while the save functions catch
 * nothing, so whatever writing throws reaches the caller.
 */
#include "ZuzadAdide/Scripts/Levels/SaveSystem.h"

#include "Engine/Engine.h"
#include "Engine/Json/Records.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

namespace Corvalenta::ZuzadAdide::SaveSystem
{
namespace
{
// "player.data" consists of `PlayerFormat` and the currency, in four bytes with the lowest first.
constexpr std::string_view PlayerFile = "player.data";
constexpr std::string_view PlayerFormat = "ZAP1";

std::string FileOf(const std::string& levelName)
{
    return levelName + ".json";
}

// Whether the number of cells matches the grid's size. Written so that huge numbers in a damaged file cannot overflow.
bool IsWhole(const LevelData& level)
{
    const auto [columns, rows] = std::pair(level.gridSize.x, level.gridSize.y);
    // For 6 x 8, 48 cells pass. 50 cells also give the quotient 8, but fail by the remainder 2.
    // Testing `columns` first prevents a division by zero.
    return columns > 0 && rows > 0 && level.gridData.size() / columns == static_cast<std::size_t>(rows) &&
           level.gridData.size() % columns == 0;
}
}

std::optional<LevelData> LoadLevel(const std::string& levelName, const Files& files)
{
    try
    {
        const std::string path = files.PathOf(FileOf(levelName)).string();
        const std::optional<std::string> text = files.Read(FileOf(levelName));
        if (!text)
        {
            LogError("No such file in {}", path);
            return std::nullopt;
        }
        LevelData level = FromJson<LevelData>(Json::Parse(*text, path), path);
        if (!IsWhole(level))
        {
            LogError("{}: {} cells do not fill {} x {}.", path, level.gridData.size(), level.gridSize.x,
                     level.gridSize.y);
            return std::nullopt;
        }
        return level;
    }
    catch (const std::exception& error) // a damaged file, or a name that cannot be a file's
    {
        LogError("{}", error.what());
        return std::nullopt;
    }
}

void SaveLevel(const CellGrid& grid, Files files)
{
    files.Write(FileOf(grid.LevelName()), ToJson(LevelData(grid), PlainJson).ToText());
}

std::optional<PlayerData> LoadPlayerData()
{
    try
    {
        const std::optional<std::string> text = Engine::Current().GetFiles().Read(PlayerFile);
        if (!text)
        {
            return std::nullopt;
        }
        // The exact size guarantees that the loop below finds its four bytes.
        if (text->size() == PlayerFormat.size() + 4 && text->starts_with(PlayerFormat))
        {
            std::uint32_t currency = 0;
            for (int i = 0; i < 4; ++i)
            {
                // The bytes 44, 1, 0, 0 give 44 + 256 = 300. Without the step through `uint8_t`, a
                // byte above 127 could be negative as a `char` and set all higher bits.
                currency |= static_cast<std::uint32_t>(static_cast<std::uint8_t>((*text)[PlayerFormat.size() + i]))
                            << (8 * i);
            }
            PlayerData player;
            player.currency = static_cast<int>(currency);
            return player;
        }
        LogError("{} is damaged.", PlayerFile);
    }
    catch (const FileError& error)
    {
        LogError("{}", error.what());
    }
    return std::nullopt;
}

void SavePlayerData(const GameManager& gm)
{
    std::string text(PlayerFormat);
    for (int i = 0; i < 4; ++i)
    {
        // The cast to `char` keeps the lowest eight bits of the shifted value, so 300 becomes 44,
        // 1, 0, 0.
        text += static_cast<char>(static_cast<std::uint32_t>(PlayerData(gm).currency) >> (8 * i));
    }
    Engine::Current().GetFiles().Write(PlayerFile, text);
}
}
