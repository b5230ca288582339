/*
 * Writes the JSON with which a test starts the game, and adds runners to a squad in play. Text
 * from `Thing` goes into `StagedLevel::Things`, which `OnlyLevel` joins into the children of one
 * segment with the finish line behind it. `Recruit` needs a run that is under way.
 */
#include "Games/DodorEvovuv/Testing/Staging.h"

#include "Engine/Content/Assets.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Games/DodorEvovuv/Testing/Driver.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace Corvalenta::DodorEvovuv
{
std::string Thing(std::string_view key, float x, float z, std::string_view members)
{
    // The comma belongs to `members`, because JSON allows none before a closing brace. Height is
    // fixed at 0.
    return fmt::format(R"({{ "base": "DodorEvovuv/{}", "position": [{}, 0, {}]{}{} }})", key, x, z,
                       members.empty() ? "" : ", ", members);
}

std::string OnlyLevel(const StagedLevel& level)
{
    // There is no `LevelSequence`, so every level comes from the pool, which holds only this one.
    return fmt::format(R"([
        {{ "key": "DodorEvovuv/LevelsConfig", "DodorEvovuv::LevelConfig": {{ "EndLevelPool": ["Staged/Level"] }} }},
        {{ "key": "Staged/Level", "DodorEvovuv::LevelLayout": {{ "CharactersRequiredAtEnd": {}, "Segments": [
            {{ "Segment": "Staged/Segment", "Health": {} }}, {{ "Segment": "DodorEvovuv/S/End" }} ] }} }},
        {{ "key": "Staged/Segment", "template": {{ "DodorEvovuv::LevelSegment": {{ "length": {} }}, "children": [{}] }} }} ])",
                       level.WallsHealth, level.BlockHealth, level.Length, fmt::join(level.Things, ", "));
}

PlayersFiles RecordWith(std::string_view members)
{
    return {{"dodorevovuv.json", fmt::format(R"({{ "DodorEvovuvData": {{ {} }} }})", members)}};
}

RunnerCharacter& Recruit(Player& player, float x, int power)
{
    // The scene uses this template too, so it is loaded already.
    const Template<RunnerCharacter> prefab{Assets::Current().Load<RunnerCharacter>("DodorEvovuv/Runner")};
    constexpr float ahead = 1.2f; // so near that the squad reaches him at once
    // `front` needs at least one runner left in the squad. It gives the leftmost, so the distance
    // counts from him, not from whoever runs foremost.
    const float z = Driver::Runners().front()->GetNode().Position().z + ahead;
    RunnerCharacter& runner = prefab.Instantiate(nullptr, {{x, 0, z}});
    // The power is set after he has joined, so joining happens with the power of the template.
    player.Await([&] { return Driver::SquadEngine().Squad().Contains(runner); }, "the runner has joined", 1);
    runner.SetPower(power);
    return runner;
}
}
