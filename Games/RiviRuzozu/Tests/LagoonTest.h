#pragma once

#include "Application/Testing/GameService.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Container.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceController.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"

#include <fmt/format.h>

namespace Corvalenta::RiviRuzozu
{
// Rafts of one piece, as members of a `RaftPreset`.
inline constexpr const char* BarePiece = R"("Size": 1)";
inline constexpr const char* LoneCannon = R"("Size": 1, "CannonIndexes": [0])";
inline constexpr const char* LoneRower = R"("Size": 1, "CharacterIndexes": [0])";

// A first level of the test's own: a bare sea of 60 by 60 with the island at (0, 8) and the player at (0, 30).
struct Lagoon
{
    // Members of a `RaftPreset`. The first character is the player's captain.
    std::string Player = R"("Size": 4, "CharacterIndexes": [0])";
    // Members of one `RaftPreset` for each enemy. The enemies lie along the far border, at (-20, 55), (0, 55) and so
    // on, and do not move or fire unless `EnemyFigures` say so.
    std::vector<std::string> Enemies{};
    std::string EnemyFigures = R"("raftSpeed": 0, "cannonChargeTime": 1000)";
    int Goal = 2; // people to bring home
    // Further nodes of the level, and further assets, each after a comma.
    std::string Nodes{};
    std::string Assets{};
    std::string Record = "{}"; // the game's saved state
    Application::ShellOptions Shell{};
};

// The game in the whole shell, at the start of the level that a `Lagoon` describes.
class LagoonTest : public Application::ShellTest, public Skipper
{
public:
    explicit LagoonTest(const Lagoon& lagoon = {}) : ShellTest(OptionsOf(lagoon)), Skipper(static_cast<Player&>(*this))
    {
        AwaitLevel();
        Advance(1); // until the camera shows the raft
    }

    static IResource& Spawn(ResourceType type, Vector2 position)
    {
        auto& resources = dynamic_cast<ResourceController&>(Application::GameService<IResourceController>());
        return *resources.SpawnResource(type, position, ResourceController::Entrance::OnWater);
    }

    // As if the player's raft had sailed over them.
    static void Give(ResourceType type, int count = 1)
    {
        for (int i = 0; i < count; ++i)
        {
            Raft()->CollectResource(Spawn(type, Raft()->Position()));
        }
    }

    // As if a ball had flown along x into `Pieces()[index]`. This destroys the piece's cannon, or else the piece.
    static void Hit(RaftBehaviour& raft, int index)
    {
        RaftPiece& piece = *raft.Pieces().at(index);
        piece.ProjectileCollision.Raise(&piece, Axis::Right);
    }

    static void Sink(Ref<RaftBehaviour> raft)
    {
        while (raft)
        {
            Hit(*raft, 0);
        }
    }

    static void Put(RaftBehaviour& raft, Vector2 position) { raft.Get<Body>()->Teleport(FromSea(position)); }
    static constexpr Vector2 AtHome{0, 13}; // in the zone from which people go ashore
    static constexpr Vector2 AtStart{0, 30};
    static constexpr Vector2 InReach{5, 30}; // a raft here and one at the start can fire at each other
    static constexpr Vector2 OutOfReach{20, 50};

    // Takes two people aboard, as many as `Lagoon::Goal` usually wants, and brings them home.
    void Win()
    {
        Give(ResourceType::Character, 2);
        Advance(0.6); // they leap aboard
        Put(*Raft(), AtHome);
        Await([&] { return IsShown(Victory); }, "the level is won");
    }

    RiviRuzozuSaveState SavedRecord() const { return Record<RiviRuzozuSaveState>("riviruzozu.json"); }

private:
    static Application::ShellOptions OptionsOf(const Lagoon& lagoon)
    {
        std::string nodes = lagoon.Nodes;
        std::string assets = lagoon.Assets;
        for (int i = 0; i < std::ssize(lagoon.Enemies); ++i)
        {
            assets += fmt::format(R"(, {{ "key": "Test/Enemy{}", "RaftPreset": {{ {} }} }})", i, lagoon.Enemies[i]);
            nodes += fmt::format(
                R"(, {{ "position": [{}, 0, 55], "EnemySpawner": {{ "raftPreset": "Test/Enemy{}", {} }} }})",
                20 * i - 20, i, lagoon.EnemyFigures);
        }

        Application::ShellOptions options = lagoon.Shell;
        options.RealGame = "RiviRuzozu";
        options.Files = {{"riviruzozu.json", lagoon.Record}};
        options.Assets = fmt::format(R"([ {{ "key": "Test/Player", "RaftPreset": {{ {} }} }},
            {{ "key": "RiviRuzozu/Level1", "template": {{
                "LevelBehaviour": {{ "LevelArea": {{ "min": [-30, 0], "size": [60, 60] }}, "CharacterDeliveryGoal": {} }},
                "children": [ {{ "base": "RiviRuzozu/Home", "position": [0, 0, 8] }},
                    {{ "name": "Start", "position": [0, 0, 30], "PlayerSpawnPoint": {{ "raftPreset": "Test/Player" }},
                       "children": [ {{ "name": "_startupCamera", "base": "RiviRuzozu/View" }} ] }} {} ] }} }} {} ])",
                                     lagoon.Player, lagoon.Goal, nodes, assets);
        return options;
    }
};

// Writes down the events of a raft in order, except those of collected wood and metal.
class Logbook
{
public:
    explicit Logbook(const IRaft& raft)
    {
        const RaftEvents& events = raft.Events();
        const auto note = [this](const auto& event, const char* name)
        { _listening.push_back(event.Subscribe([this, name] { _lines.emplace_back(name); })); };
        const auto noteWithPlace = [this](const Event<Vector2>& event, const char* name)
        {
            _listening.push_back(event.Subscribe(
                [this, name](Vector2 at) { _lines.push_back(fmt::format("{} at {:.0f} {:.0f}", name, at.x, at.y)); }));
        };
        note(events.RaftDestroyed, "sunk");
        note(events.RaftPieceConstructed, "piece built");
        note(events.CannonConstructed, "cannon built");
        note(events.CharacterRescued, "rescued");
        noteWithPlace(events.RaftPieceDestroyed, "piece lost");
        noteWithPlace(events.CannonDestroyed, "cannon lost");
        _listening.push_back(events.RaftPieceExpansionUpdated.Subscribe(
            [this](int x, int z) { _lines.push_back(fmt::format("spans {} {}", x, z)); }));
    }

    // Since the last call.
    std::vector<std::string> Take() { return std::exchange(_lines, {}); }

private:
    std::vector<std::string> _lines;
    std::vector<Subscription> _listening;
};
}
