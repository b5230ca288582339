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
    return fmt::format(R"({{ "base": "DodorEvovuv/{}", "position": [{}, 0, {}]{}{} }})", key, x, z,
                       members.empty() ? "" : ", ", members);
}

std::string OnlyLevel(const std::vector<std::string>& things, int length, int health, int walls)
{
    return fmt::format(R"([
        {{ "key": "DodorEvovuv/LevelsConfig", "DodorEvovuv::LevelConfig": {{ "EndLevelPool": ["Staged/Level"] }} }},
        {{ "key": "Staged/Level", "DodorEvovuv::LevelLayout": {{ "CharactersRequiredAtEnd": {}, "Segments": [
            {{ "Segment": "Staged/Segment", "Health": {} }}, {{ "Segment": "DodorEvovuv/S/End" }} ] }} }},
        {{ "key": "Staged/Segment", "template": {{ "DodorEvovuv::LevelSegment": {{ "length": {} }}, "children": [{}] }} }} ])",
                       walls, health, length, fmt::join(things, ", "));
}

PlayersFiles RecordWith(std::string_view members)
{
    return {{"dodorevovuv.json", fmt::format(R"({{ "DodorEvovuvData": {{ {} }} }})", members)}};
}

RunnerCharacter& Recruit(Player& player, float x, int power)
{
    // The scene uses this template too, so it is loaded already.
    const Template<RunnerCharacter> prefab{Assets::Current().Load<RunnerCharacter>("DodorEvovuv/Runner")};
    RunnerCharacter& runner =
        prefab.Instantiate(nullptr, {{x, 0, Driver::Runners().front()->GetNode().Position().z + 1.2f}});
    player.Await([&] { return Driver::SquadEngine().Squad().Contains(runner); }, "the runner has joined", 1);
    runner.SetPower(power);
    return runner;
}
}
