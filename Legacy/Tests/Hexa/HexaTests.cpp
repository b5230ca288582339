/*
 * Drives the real "Hexa" scene through simulated time to check how land is offered, paid for,
 * raised and saved, how things are harvested, and how the player leaves the island or dies on it.
 * Most tests start from an `Island`, which clears the entities out of the scene except the player,
 * and put back just what they need. They then place the hero, let time advance, and compare the
 * state of cells, entities, gems or log messages. Cells are reached through the scene's own
 * `GridManager`, so an index given to `Shore` depends on the order in which offers were made. A
 * `Ref` that turns empty tells that its object, or the whole scene, is gone.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Files/Files.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Hexa/Harvestable.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Legacy/Scripts/Units/Entity.h"
#include "Legacy/Scripts/Units/NPC.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <algorithm>
#include <set>

namespace Corvalenta::Legacy::Hexa
{
namespace
{
constexpr Vector3 Middle{0, 0, 0}; // of the island where the player starts, away from all arrows
constexpr float Radius = 11;       // around `Middle`, with all land of that island and none of another
constexpr Vector3Int InlandCell{0, 0, 0};
constexpr double SecondsToRise = 0.6; // a little longer than land takes to rise once its price has been paid

// The islands without anything on them.
class Island : public PrototypeTest
{
public:
    Island() : PrototypeTest("Hexa")
    {
        for (Entity* entity : FindAllInScenes<Entity>(Search::All))
        {
            // The player is an entity too and has to stay, because the tests move him and let him
            // strike and be struck.
            if (entity != Hexa::Player::Instance())
            {
                Destroy(entity->GetNode());
            }
        }
    }

    // Loading takes time, so the template is made only after the asset has arrived. The returned
    // `Ref` turns empty when the entity is destroyed, so tests that outlive it check the `Ref`
    // before using it.
    Ref<Entity> Put(const char* key, Vector3 position)
    {
        const Asset<Entity> asset = Assets::Current().Load<Entity>(key);
        Await([&] { return asset.IsDone(); }, "it is loaded");
        return Template<Entity>(asset).Instantiate(nullptr, {position});
    }

    // A cell at the shore of the player's island, which offers to fill water. Cells with a small index made their
    // offers first.
    Cell& Shore(std::size_t index) const
    {
        // Works on its own list, so that erasing the cells of other islands leaves the map alone.
        // The index counts the remaining cells and is looked up afresh at each call; a test that
        // needs the same cell later keeps the reference. `at` throws if there are too few offers.
        std::vector<Ref<Cell>> offers = Map.CellsWithFillableNeighbor();
        std::erase_if(offers, [](const Ref<Cell>& cell) { return glm::length(cell->GetNode().Position()) > Radius; });
        return *offers.at(index);
    }
    // As if the price had been paid.
    void RaiseLand(const Cell& shore)
    {
        Map.EndOffer(shore);
        Map.FillCell(shore);
    }
    // The coordinates must belong to a cell of the map, water or land, because the result of
    // `GetCell` is used unchecked.
    bool IsLand(Vector3Int coordinates) const { return static_cast<bool>(Map.GetCell(coordinates)->Land); }
    auto CountLands() const
    {
        return std::ranges::count_if(Map.Cells(), [](const Ref<Cell>& cell) { return static_cast<bool>(cell->Land); });
    }
    void StepOnto(const Cell& cell) { PutHero(cell.Arrow().Position()); }

    // Initialised after the base class, whose constructor has opened the scene by then. The
    // reference does not follow a change of scene, so a test that leaves the island must hold a
    // `Ref` instead.
    GridManager& Map = *GridManager::Instance();
};
}

TEST(HexaPlay, ThePlayThroughComesToItsEnd)
{
    // A plain `GameTest` and not an `Island`, because the play needs the trees, crystals and
    // monsters that `Island` removes.
    GameTest game{"Hexa"};
    PlayThrough::Find("Hexa")->Play(game);
}

TEST(HexaLand, OnlyTheShoreOffersAndNoTwoOffersShareTheirWater)
{
    constexpr float cellWidth = 4;
    Island island;
    // A set holds each water cell once, so two offers for the same water would make it smaller
    // than the list of offers.
    std::set<const Cell*> targets;
    for (const Ref<Cell>& cell : island.Map.CellsWithFillableNeighbor())
    {
        const Cell* water = island.Map.GetCell(cell->CellToFillCoodinates);
        EXPECT_FALSE(water->Land);
        // The centres of adjoining cells lie one cell width apart, so this shows that the water is
        // a direct neighbour of the cell that offers it.
        EXPECT_NEAR(glm::distance(water->GetNode().Position(), cell->GetNode().Position()), cellWidth, 1e-3f);
        targets.insert(water);
    }
    EXPECT_EQ(targets.size(), island.Map.CellsWithFillableNeighbor().size());

    for (const Ref<Cell>& cell : island.Map.Cells())
    {
        const std::vector<Cell*> neighbours = island.Map.GetNeighbours(*cell);
        const bool hasFreeWater = std::ranges::any_of(neighbours, [&](const Cell* neighbour)
                                                      { return !neighbour->Land && !targets.contains(neighbour); });
        // Holds in one direction only: land beside water that no offer has claimed must show its
        // indicator. Nothing is asked of land whose water neighbours are all claimed by others.
        const bool mustOffer = cell->Land && hasFreeWater;
        EXPECT_TRUE(!mustOffer || cell->DepositIndicator().IsActive()) << cell->Describe();
    }
    EXPECT_FALSE(island.Map.GetCell(InlandCell)->DepositIndicator().IsActive());
    // In a grid of shifted rows, the steps to the neighbours differ between odd and even rows, so
    // an odd row is checked on its own.
    constexpr Vector3Int inOddRow{0, 1, 0};
    EXPECT_EQ(island.Map.GetNeighbours(*island.Map.GetCell(inOddRow)).size(), 6u);
}

TEST(HexaLand, APlayerWhoRunsAtTheShoreStaysOnLand)
{
    for (const Vector2& way : {Vector2(1, 0), Vector2(0.5f, 1), Vector2(-1, -1), Vector2(0, 1)})
    {
        SCOPED_TRACE(fmt::format("to {}, {}", way.x, way.y));
        Island island;
        island.PutHero(Middle);
        island.Steer(way.x, way.y);
        float deepest = 0;
        for (int step = 0; step < 80; ++step)
        {
            island.Advance(0.1);
            // The height is taken after each tenth of a second, over 8 seconds in all, and not
            // just at the end. A fall is thus noticed even if he comes up again.
            deepest = std::min(deepest, island.Hero().Position().y);
        }
        EXPECT_GT(deepest, -0.2f);
    }
}

TEST(HexaLand, WhoTouchesAnArrowPaysAndWhoStandsBesideItDoesNot)
{
    // The places enclose the edge of the contact from both sides. Along x, 1.2 still pays and 1.7
    // does not; towards negative z, 1.6 pays and 2.1 does not; towards positive z, 0.95 pays and
    // 1.5 does not.
    const struct
    {
        Vector3 Place; // counted from the middle of the arrow
        bool Pays;
    } cases[] = {
        {{0, 0, 0}, true},     {{1.2f, 0, 0}, true},  {{-0.7f, 0, 0.95f}, true}, // at the tip of the land
        {{0, 0, -1.6f}, true},                                                   // his head covers the arrow
        {{1.7f, 0, 0}, false}, {{0, 0, 1.5f}, false}, {{0, 0, -2.1f}, false},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("at {}, {}", c.Place.x, c.Place.z));
        // A new island for each case, because what has been paid stays with the cell and would
        // spoil the next case.
        Island island;
        Cell& shore = island.Shore(3);
        const Vector3 arrow = shore.Arrow().Position();
        island.PutHero(arrow + c.Place);
        Island::Configure(*island.Hero().Get<Body>(), R"({"_isKinematic": true})"); // so that he stays exactly there
        island.Advance(0.5);
        EXPECT_EQ(shore.Price().filled > 0, c.Pays);
    }
}

TEST(HexaLand, WhoWalksUpToAnArrowPaysWhereverHeStopsAtIt)
{
    for (const float lastDistance : {1.35f, 1.2f, 0.9f})
    {
        SCOPED_TRACE(lastDistance);
        Island island;
        Cell& shore = island.Shore(3);
        Island::Configure(*island.Hero().Get<Body>(), R"({"_isKinematic": true})");
        constexpr float alongTheShore = 300; // degrees
        constexpr float step = 0.03f;
        // Comes nearer by 0.03 every 0.016 seconds, a little under 1.9 per second. The loop ends
        // before it reaches `lastDistance`: for 1.35 the last place is 2.6 - 41 * 0.03 = 1.37.
        for (float distance = 2.6f; distance > lastDistance; distance -= step)
        {
            island.Hero().SetPosition(shore.Arrow().Position() + DirectionOfYaw(alongTheShore) * distance);
            island.Advance(0.016);
        }
        // What he paid on the way does not count. The payment must go on while he stands still, so
        // it cannot depend on his moving or on the moment of first contact.
        const int paid = shore.Price().filled;
        island.Advance(0.3);
        EXPECT_GT(shore.Price().filled, paid);
    }
}

TEST(HexaLand, WhoStandsWhereAnArrowAppearsPaysWithoutAStep)
{
    Island island;
    Cell& shore = island.Shore(0);
    // The arrow's place mirrored through the middle of the cell. With the cell at x = 4 and its
    // arrow at x = 6, this gives 2 * 4 - 6 = 2.
    const Vector3 opposite = 2.0f * shore.GetNode().Position() - shore.Arrow().Position();
    island.PutHero(opposite);
    island.Advance(0.5);
    EXPECT_EQ(shore.Price().filled, 0);

    auto direction = CellDirection::UpperRight;
    // Turns clockwise until the direction points at the water on offer. This ends because that
    // water is one of the cell's neighbours.
    while (HexagonGrid::Neighbour(shore.Coordinates, direction) != shore.CellToFillCoodinates)
    {
        direction = CellDirections::GetNextClockwise(direction);
    }
    // The old panel has to go before the cell makes a new offer on its other side, where he
    // already stands. He is not moved again, so the payment below starts without a step.
    shore.GetCellUI()->Remove();
    shore.Offer(CellDirections::GetOpposite(direction));
    EXPECT_LT(glm::distance(shore.Arrow().Position(), opposite), 0.1f);
    island.Advance(0.5);
    EXPECT_GT(shore.Price().filled, 0);
}

TEST(HexaLand, ACompanionOnAnotherArrowDoesNotEndThePayment)
{
    Island island;
    Cell& shore = island.Shore(0);
    const Vector3Int target = shore.CellToFillCoodinates;
    island.StepOnto(shore);
    // The dog stands on an arrow of its own while he pays at his. It must neither interrupt him
    // nor pay there itself.
    island.Put("Legacy/Companions/Dog", island.Shore(5).Arrow().Position());
    EXPECT_TRUE(island.AdvanceUntil([&] { return island.IsLand(target); }, 3));
    EXPECT_EQ(island.Shore(5).Price().filled, 0);
}

TEST(HexaLand, NoPriceIsCutByTheEdgeOfTheWindow)
{
    Island island;
    const Rect window = island.Map.GetCanvas().Get<UIElement>()->ScreenRect();
    int shown = 0;
    for (const Vector3& place : {Vector3(0), Vector3(7, 0, 0), Vector3(-7, 0, 0), Vector3(3, 0, 6)})
    {
        island.PutHero(place);
        island.Advance(1);
        for (const CellUI* panel : FindAllInScenes<CellUI>(Search::Active))
        {
            const Rect price = panel->Get<UIElement>()->ScreenRect();
            const bool isInside = window.Contains(price.Min) && window.Contains(price.Max());
            const bool isShown = panel->Get<UIGroup>()->Opacity() > 0;
            // A panel may reach beyond the window as long as it is wholly transparent. As soon as
            // its opacity is above 0, both corners must lie inside.
            EXPECT_TRUE(isInside || !isShown);
            shown += isShown;
        }
    }
    // Without this the test would also pass if no panel were visible anywhere.
    EXPECT_GT(shown, 10) << "in all places together";
}

TEST(HexaLand, NewLandsAreAllDifferentUntilEachHasComeOnce)
{
    Island island;
    std::vector<std::string> seen;
    const auto raise = [&]
    {
        // Takes offers from the whole map and not just from the first island, since two full
        // rounds need a lot of water.
        const Cell& shore = *island.Map.CellsWithFillableNeighbor().front();
        // Noted before the fill, so that the test looks at the water just filled, whatever the
        // shore cell offers next. The other tests keep their `target` for the same reason.
        const Vector3Int target = shore.CellToFillCoodinates;
        island.RaiseLand(shore);
        const Ground& land = *island.Map.GetCell(target)->Land;
        seen.push_back(land.GetNode().FindBelow("_content")->Children().front()->Name());
        return land.Variations().size();
    };
    const std::size_t kinds = raise();
    EXPECT_GT(kinds, 10u);
    while (seen.size() < 2 * kinds)
    {
        raise();
    }
    // Taken after the last `push_back`, which could have made an earlier iterator invalid. With 12
    // kinds there are 24 names: the first 12 must all differ, and so must the last 12, in whatever
    // order they come.
    const auto secondRound = seen.begin() + static_cast<std::ptrdiff_t>(kinds);
    EXPECT_EQ(std::set(seen.begin(), secondRound).size(), kinds);
    EXPECT_EQ(std::set(secondRound, seen.end()).size(), kinds);
}

TEST(HexaLand, APaymentRestsWhileThePlayerIsAwayAndTheNextOneCostsMore)
{
    constexpr int firstPrice = 60;
    constexpr int rise = 20;
    Island island;
    Cell& shore = island.Shore(0);
    const Vector3Int target = shore.CellToFillCoodinates;
    island.StepOnto(shore);
    island.Advance(0.2);
    island.PutHero(Middle);
    const int paid = shore.Price().filled;
    island.Advance(2);
    // Makes sure that he has paid something, or the comparison with the amount two seconds later
    // would prove nothing.
    EXPECT_GT(paid, 0);
    EXPECT_EQ(shore.Price().filled, paid);
    EXPECT_EQ(shore.GetCellUI()->GetNode().GetBelow<Text>(Search::All)->Value(),
              fmt::format("{}/{}", paid, firstPrice));

    island.GetEngine().GetClock().SetFrameTime(0.1); // a slow machine takes no longer
    island.StepOnto(shore);
    EXPECT_TRUE(island.AdvanceUntil([&] { return island.IsLand(target); }, 3));
    // The fill makes the next land dearer for this same cell: 60 + 20 = 80.
    EXPECT_EQ(shore.Price().amount, firstPrice + rise);
}

TEST(HexaLand, APaidFillIsNotCancelledByAnotherDepositPoint)
{
    Island island;
    Cell& shore = island.Shore(0);
    const Vector3Int target = shore.CellToFillCoodinates;
    island.StepOnto(shore);
    // The panel goes once the price is paid, but the land has yet to rise. The steps below fall
    // into that gap, where a new check of the cells must not give this one a fresh offer.
    island.Await([&] { return !shore.GetCellUI(); }, "it is paid");
    island.StepOnto(island.Shore(5));
    island.Map.CheckFillableCells();
    EXPECT_FALSE(shore.GetCellUI());
    EXPECT_TRUE(island.AdvanceUntil([&] { return island.IsLand(target); }, SecondsToRise));
}

TEST(HexaLand, ACellWhoseLastSparksCameTooLateIsFilledAtTheNextVisit)
{
    Island island;
    Cell& shore = island.Shore(0);
    const Vector3Int target = shore.CellToFillCoodinates;
    // Sets up a cell that is fully paid but whose fill has not begun. Stepping on the arrow must
    // then start it, and the short limit leaves time for little more than the rising itself.
    shore.Price().filled = shore.Price().amount;
    island.StepOnto(shore);
    EXPECT_TRUE(island.AdvanceUntil([&] { return island.IsLand(target); }, SecondsToRise));
}

TEST(HexaLand, WaysAreBuiltFourSecondsAfterAFillAndNotForOneThatFollowsTooSoon)
{
    Island island;
    const auto fill = [&](std::size_t shore)
    {
        // Worked out before the fill, because the same index may mean another cell afterwards. The
        // returned check holds its own copy, so it stays valid once `fill` has returned.
        const Vector3 middle = island.Map.CenterOf(island.Shore(shore).CellToFillCoodinates);
        island.Map.FillCell(island.Shore(shore));
        // The search reaches 1.2 from the middle of the cell, less than the 2 to its edge, so that
        // walkable land next door does not count.
        return [middle] { return NearestWalkablePoint(middle, 1.2f).has_value(); };
    };
    const auto isFirstWalkable = fill(0);
    island.Advance(3.9);
    EXPECT_FALSE(isFirstWalkable());
    island.Advance(1.1);
    EXPECT_TRUE(isFirstWalkable());

    // This fill comes 5 seconds after the first and so about one second after the ways were built.
    // Even 8 seconds later its land has none.
    const auto isSecondWalkable = fill(5);
    island.Advance(8);
    EXPECT_FALSE(isSecondWalkable());
}

TEST(HexaLand, AMonsterOnNewLandWaitsQuietlyUntilThereAreWays)
{
    Island island;
    island.PutHero(Middle);
    const Vector3 newLand = island.Map.CenterOf(island.Shore(0).CellToFillCoodinates);
    island.Map.FillCell(island.Shore(0));
    const Ref<Entity> monster = island.Put("Hexa/Monster", newLand);
    island.Advance(3.5);
    // Compared exactly, since it must not stir at all before the ways are built, about 4 seconds
    // after the fill. Afterwards it has to move more than 2 away, which shows that it was merely
    // waiting.
    EXPECT_EQ(monster->GetNode().Position(), newLand);
    EXPECT_TRUE(island.AdvanceUntil([&] { return glm::distance(monster->GetNode().Position(), newLand) > 2; }, 10));
    EXPECT_EQ(island.TimesLogged("no navigation surface"), 0);
}

TEST(HexaLand, SavedWaterComesBackAsLandFromProgressAndFromALayout)
{
    for (const bool progress : {true, false})
    {
        SCOPED_TRACE(progress ? "progress" : "layout");
        Island island;
        const TemporaryFolder folder;
        // Layouts go to a temporary folder, so that the test does not write among the game's own.
        SaveSystem::Layouts() = Files(folder.Path());
        // Nothing has been saved under this name yet, so loading must leave the map without a
        // loaded level.
        island.Map.CreateLevelFromData("Isle", progress);
        EXPECT_FALSE(island.Map.HasLoadedLevel());

        island.Map.SaveLevel("Isle", progress);
        // Counts all cells, water included, because each saved cell is to come back as land: 50
        // saved cells would have to give 50 lands.
        const auto saved = std::ssize(island.Map.Cells());
        EXPECT_EQ(island.SavedFiles().contains("Isle.json"), progress);
        EXPECT_EQ(Files(folder.Path()).Exists("Isle.json"), !progress);

        // Replaces the map by a bare grid of 63 cells, so that the lands counted at the end must
        // come from the file.
        island.Map.CreateGrid();
        EXPECT_EQ(island.Map.Cells().size(), 7u * 9u) << "the default `_gridSize`";
        island.Map.CreateLevelFromData("Isle", progress);
        island.Map.PlayNeighborTween(*island.Map.GetCell(InlandCell));
        island.Advance(0.2);
        EXPECT_EQ(island.CountLands(), saved);
    }
}

TEST(HexaHarvest, EachBlowThrowsAPieceOfWhichOnlyGemsCountAndOnce)
{
    constexpr float reach = 2;
    // Four blows of 1 leave a fifth of the health, and the model shrinks with it to 0.4 + 0.6 / 5
    // = 0.52 of its size, not to nothing.
    constexpr float scaleWithAFifthOfHealth = 0.4f + 0.6f / 5;
    constexpr Vector3 farFromPlayer{0, 0, 9};
    Island island;
    island.PutHero(Middle);
    const Ref<Entity> outOfReach = island.Put("Hexa/Rock", {reach + 0.05f, 0, 0});
    // Gems add up over the three cases, so the crystal comes last. Placed first, its six gems
    // would still be counted after the tree and the rock.
    for (const auto& [key, gems] : {std::pair("Hexa/Tree", 0), {"Hexa/Rock", 0}, {"Hexa/Crystal", 6}})
    {
        SCOPED_TRACE(key);
        // Far enough away that he does not strike it himself, so the number of blows is exactly
        // that of the calls below.
        const Ref<Entity> thing = island.Put(key, farFromPlayer);
        const auto strike = [&] { thing->TakeDamage(1, &island.Hero()); };
        for (int blow = 0; blow < 4; ++blow)
        {
            strike();
        }
        island.Advance(0.4);
        EXPECT_NEAR(thing->GetNode().FindBelow("Model")->LocalScale().x, scaleWithAFifthOfHealth, 1e-3f);
        strike();
        strike(); // also throws out a piece while the thing falls
        island.Advance(1);
        EXPECT_FALSE(thing);

        for (const WorldResource* piece : FindAllInScenes<WorldResource>(Search::Active))
        {
            // The pieces have fallen far from him, so they are brought near enough for him to
            // collect them.
            piece->GetNode().SetPosition({-1, 0, 0}); // beside the player
        }
        island.Advance(0.5);
        EXPECT_FALSE(FindInScenes<WorldResource>(Search::Active));
        EXPECT_EQ(island.Gems(), gems) << "a crystal gives one for each of the six blows";
    }
    // It stood 0.05 beyond his reach during all three cases and must not have lost any health.
    EXPECT_EQ(outOfReach->Health(), outOfReach->OriginalHealth());
}

TEST(HexaHarvest, GemsStayWhenTheProgramEndsOnTheIsland)
{
    Island island;
    island.PutHero(Middle);
    const Ref<Entity> crystal = island.Put("Hexa/Crystal", {1, 0, 0});
    crystal->TakeDamage(1, &island.Hero());
    island.Await([&] { return island.Gems() > 0; }, "the gem is his");
    const int gems = island.Gems();
    // He has not left the island, so the gems must have been stored without his going home first.
    island.Restart();
    EXPECT_EQ(island.Gems(), gems);
}

TEST(HexaHarvest, ACompanionIsSparedAndHarvestsByItself)
{
    Island island;
    island.PutHero(Middle);
    const Ref<Entity> dog = island.Put("Legacy/Companions/Dog", {1, 0, 0});
    // The trees stand 3 and 5 away from him, beyond his reach of 2, so it takes the dog to fell
    // them. The dog itself is within his reach and must not be hurt.
    const Ref<Entity> near = island.Put("Hexa/Tree", {-3, 0, 0});
    const Ref<Entity> far = island.Put("Hexa/Tree", {5, 0, 0});
    // The tree may already be destroyed when the condition is next checked, and the `Ref` is then
    // empty, so it is tested before `IsDead`.
    ASSERT_TRUE(island.AdvanceUntil([&] { return !far || far->IsDead(); }));
    EXPECT_TRUE(near && near->Health() == near->OriginalHealth()) << "the farthest is harvested first";
    EXPECT_EQ(dog->Health(), dog->OriginalHealth());
}

TEST(HexaHarvest, ACompanionIsNotCalledBackFromATree)
{
    Island island;
    island.PutHero({-4, 0, 0});
    island.Put("Legacy/Companions/Dog", {-3, 0, 0});
    // Stands 6 away from the player, so the dog has to leave him and stay away until the tree has
    // fallen.
    const Ref<Entity> tree = island.Put("Hexa/Tree", {2, 0, 0});
    EXPECT_TRUE(island.AdvanceUntil([&] { return !tree || tree->IsDead(); }, 10));
}

TEST(HexaHarvest, ACompanionLeavesAloneWhatStandsBeyondTheWater)
{
    constexpr Vector3Int isle{0, 4, 0};
    Island island;
    island.PutHero(Middle);
    // If there were no land here, the tree would stand in the water and the test would show
    // nothing.
    ASSERT_TRUE(island.IsLand(isle));
    NPC& dog = *island.Put("Legacy/Companions/Dog", {1, 0, 0})->Get<NPC>();
    Island::Configure(dog, R"({"_harvestableDiscoverDistance": 15})"); // as far as the isle
    const Ref<Entity> beyond = island.Put("Hexa/Tree", island.Map.CenterOf(isle));
    const Ref<Entity> near = island.Put("Hexa/Tree", {-3, 0, 0});
    // The dog would otherwise take the farthest tree first. That it fells the near one shows that
    // it was at work and passed over the one on the isle.
    EXPECT_TRUE(island.AdvanceUntil([&] { return !near || near->IsDead(); }));
    EXPECT_EQ(beyond->Health(), beyond->OriginalHealth());
}

TEST(HexaHarvest, CompanionsThatComeAtTheShoreComeOntoLand)
{
    constexpr Vector3 atShore{9.7f, 0, 0};
    constexpr std::size_t companions = 12;
    Island island;
    // So close to the edge that places around him lie in the water. The companions must still
    // appear where there is a navigation surface.
    island.PutHero(atShore);
    for (std::size_t i = 0; i < companions; ++i)
    {
        Manager::Instance()->AddPet(Manager::Instance()->GetPetReward());
    }
    island.Advance(0.1);
    EXPECT_EQ(FindAllInScenes<NPC>(Search::Active).size(), companions);
    EXPECT_EQ(island.TimesLogged("no navigation surface"), 0);
}

TEST(HexaPlay, OneStrayTapDoesNotEndTheIsland)
{
    Island island;
    // Turns empty when the scene is left, which is how the test notices that the island has ended.
    const Ref<GridManager> map = island.Map;
    for (const char* button : {"Prototype/_homeButton", "Prototype/_resetButton"})
    {
        // On the second round this tap follows one on the other button, and must not pass for the
        // answer to that one's question.
        island.Tap(button);
        EXPECT_TRUE(island.IsShown("Question/AgainHint"));
        island.Advance(1);
        EXPECT_TRUE(map);
    }
    island.Advance(5);
    EXPECT_FALSE(island.IsShown("Question/AgainHint"));

    island.Tap("Prototype/_resetButton");
    island.Tap("Prototype/_resetButton"); // before he can have read the question
    island.Advance(0.5);
    EXPECT_TRUE(map);

    // By now the question has been open for half a second, so this tap counts as the answer and
    // the island ends.
    island.Tap("Prototype/_resetButton");
    island.Advance(0.5);
    EXPECT_FALSE(map);
}

TEST(HexaPlay, OfTwoChangesOfSceneAtOnceTheLaterOneWins)
{
    PrototypeTest game{"Hexa"};
    // No time passes between the two requests, so the second arrives before the first has been
    // carried out.
    for (const char* scene : {"Hexa", "Slide"})
    {
        Manager::Instance()->SetLastGame(scene);
        Manager::Instance()->LoadLastGame();
    }
    game.Advance(0.5);
    EXPECT_EQ(Scene::Active().Name(), "Slide");
    EXPECT_FALSE(GridManager::Instance());
}

TEST(HexaHarvest, AKilledPlayerStaysDeadUntilHeRestarts)
{
    Island island;
    // Leaves him 1 health, so that a single blow of the monster is enough.
    Hexa::Player::Instance()->TakeDamage(Hexa::Player::Instance()->Health() - 1, /*attacker=*/nullptr);
    // Otherwise he might kill the monster first.
    Island::Configure(*Hexa::Player::Instance(), R"({"_attackPower": 0})");
    island.Put("Hexa/Monster", {0, 0, 1});
    island.Await([] { return Hexa::Player::Instance()->IsDead(); }, "the monster has killed him");

    const Vector3 place = island.Hero().Position();
    island.Steer(1, 0);
    island.Advance(1);
    // Let go before the restart, or he would be running and not "Idle" at the end.
    island.Steer(0, 0);
    EXPECT_LT(glm::distance(island.Hero().Position(), place), 0.05f);
    // Used again after the restart, so it relies on the character belonging to the `Manager` and
    // outliving the scene.
    CharacterVisuals& character = Manager::Instance()->GetCharacterVisuals();
    EXPECT_EQ(character.GetAnimator().State(), "Dead");
    EXPECT_TRUE(island.IsShown("Defeat/AgainHint"));

    island.Tap("Prototype/_resetButton"); // no question: he has nothing to lose any more
    island.Advance(0.5);
    EXPECT_EQ(Hexa::Player::Instance()->Health(), Hexa::Player::Instance()->OriginalHealth());
    EXPECT_EQ(character.GetAnimator().State(), "Idle");
}
}
