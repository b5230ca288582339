/*
 * Plays the town as a person would: it reads blocks, stores and panels straight from the scene,
 * but acts through the touches and waits of `_player`. Before a block is touched, `LookAt` brings
 * it into view, and only then is its pixel worked out, because dragging the camera makes earlier
 * pixels wrong. `EarnUntil` alternates small earnings with short waits until the town has what a
 * test needs. If a block is covered, no ground is free or the work is in vain, a `PlayerError`
 * ends the attempt.
 */
#include "Games/ZiviVevuzer/Testing/Mayor.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownTouch.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// The smallest store that he collects: a person wouldn't tap the bubble for every batch.
constexpr int WorthCollecting = 6;

Vector2 ScreenSize()
{
    return Vector2(Screen::Current().Size.Get());
}

const ZiviVevuzerBlock* BlockAt(Vector2 pixel)
{
    return Mayor::Town().Get<TownTouch>()->GetBlockAt(pixel);
}

std::optional<Vector2> FindPixelOf(const ZiviVevuzerBlock& block)
{
    // If the middle is covered, other places of the block may still be in sight.
    for (const Vector3& offset : {Vector3(0), Vector3(0, -0.35f, 0), Vector3(0, 0.5f, 0), Vector3(0.3f, -0.3f, -0.3f),
                                  Vector3(-0.3f, 0.2f, -0.3f), Vector3(0.3f, 0.2f, 0.3f)})
    {
        // The way to the pixel must be free, and the touch must land on this very block: another
        // block in front of it would take the tap instead.
        const Spot::Sight sight = Spot(block.GetNode().Position() + offset).Look();
        if (sight.Obstacle.empty() && BlockAt(sight.Pixel) == &block)
        {
            return sight.Pixel;
        }
    }
    return std::nullopt;
}

// A pixel where a finger can drag the ground without tapping anything.
Vector2 FreePixel()
{
    // These shares leave room for the longest drag in `LookAt`: 0.3 - 0.28 is still 0.02 of the
    // width, and 0.74 + 0.18 is 0.92 of the height, so the finger stays on the screen.
    for (const float height : {0.42f, 0.46f, 0.5f, 0.54f, 0.58f, 0.62f, 0.66f, 0.7f, 0.74f, 0.38f, 0.34f, 0.3f, 0.26f})
    {
        for (const float share : {0.5f, 0.4f, 0.6f, 0.3f, 0.7f, 0.45f, 0.55f, 0.35f, 0.65f})
        {
            const Vector2 pixel = ScreenSize() * Vector2(share, height);
            if (!BlockAt(pixel) && !UISystem::Current().HitTest(pixel))
            {
                return pixel;
            }
        }
    }
    throw PlayerError{"no free ground is in sight"};
}
}

ZiviVevuzerEngine& Mayor::Town()
{
    return *Ref<ZiviVevuzerEngine>(FindInSceneRoots<ZiviVevuzerEngine>(Search::Active));
}

const ZiviVevuzerBlock& Mayor::Kind(const std::string& name)
{
    return *Town().Settings().FindPrefab(name);
}

ZiviVevuzerBlock& Mayor::First(const std::string& kind)
{
    return *Town().Blocks().CopiesOf(Kind(kind)).at(0);
}

const Asset<ResourceType>& Mayor::Resource(const std::string& name)
{
    const auto& types = Town().Settings().ResourceTypes;
    // For an unknown name, `find` gives the end, so the index equals the size and `at` throws.
    return types.at(std::ranges::find(types, name, [](const auto& type) { return type->Name(); }) - types.begin());
}

int Mayor::OpenSpaces()
{
    return static_cast<int>(
        std::ranges::count_if(Town().Ground().Spaces(), [](const auto& space) { return !space->Locked(); }));
}

Node& Mayor::PanelPart(const ZiviVevuzerBlock& block, const char* name)
{
    return *Ref<ZiviVevuzerBuildingUI>(block.BuildingUI())->GetNode().FindBelow(name);
}

Vector2 Mayor::PixelOf(const ZiviVevuzerBlock& block)
{
    const std::optional<Vector2> pixel = FindPixelOf(block);
    if (!pixel)
    {
        throw PlayerError{fmt::format("the {} cannot be touched", block.BlockName())};
    }
    return *pixel;
}

void Mayor::AwaitTown()
{
    _player.AwaitShown(BuildButton, 20);
    _player.Await([this] { return !_player.TextOf("ZiviVevuzerUI/_villagerCount").empty(); }, "the bar is filled");
    // The button can be shown while the cover still lies over it, so this waits until a touch
    // would reach it.
    _player.Await([] { return Spot(BuildButton).Look().Obstacle.empty(); }, "the cover has gone");
}

// Each pan drags the ground by what `place` lacks to the middle, cut to `longestDrag`. A place at
// 0.9 of the width is 0.4 away, more than 0.36, so it is dragged by 0.28 to about 0.62, which is
// well in view. After eight pans this returns without an error, and the caller notices when it
// looks for a pixel.
void Mayor::LookAt(Vector3 place)
{
    // In shares of the screen's width and height.
    const Vector2 middle{0.5f, 0.54f};
    const Vector2 wellInView{0.36f, 0.17f};
    const Vector2 longestDrag{0.28f, 0.18f};
    for (int pans = 0; pans < 8; ++pans)
    {
        const Vector2 way = middle - Vector2(Camera::Main()->WorldToViewport(place));
        if (std::abs(way.x) < wellInView.x && std::abs(way.y) < wellInView.y)
        {
            return;
        }
        // The grip is sought again for each pan, since the last one has moved other blocks under
        // the old pixel.
        const Vector2 grip = FreePixel();
        _player.Drag(grip, grip + glm::clamp(way, -longestDrag, longestDrag) * ScreenSize(), 0.4);
    }
}

void Mayor::TapBlock(const ZiviVevuzerBlock& block)
{
    LookAt(block.GetNode().Position());
    _player.Tap(PixelOf(block));
}

bool Mayor::TryTapBlock(const ZiviVevuzerBlock& block)
{
    LookAt(block.GetNode().Position());
    const std::optional<Vector2> pixel = FindPixelOf(block);
    if (pixel)
    {
        _player.Tap(*pixel);
    }
    return pixel.has_value();
}

void Mayor::EarnUntil(const Player::Condition& condition, std::string_view what, double limit)
{
    // Each round waits for a second at most, so a limit of 240 allows 241 rounds. If the condition
    // is true from the start, nothing is touched.
    for (double waited = 0; !condition(); ++waited)
    {
        if (waited > limit)
        {
            throw PlayerError{fmt::format("worked in vain until {}", what)};
        }
        EarnSomething();
        _player.AdvanceUntil(condition, 1);
    }
}

// Does one thing at most in each call: a worthwhile store comes first, then a palm. It returns
// right after the touch, so that no loop goes on over blocks that may have changed while time
// passed.
void Mayor::EarnSomething()
{
    for (const Ref<ZiviVevuzerBlock>& block : Town().Blocks().All())
    {
        if (block->Production() && block->Production()->StoredResources() >= WorthCollecting &&
            PanelPart(*block, "_resourceIndicator").IsActive())
        {
            Collect(*block);
            return;
        }
    }
    // While the last palm stands, or no villager is idle to fell one, another tap would gain
    // nothing.
    if (_lastPalm || Town().Villagers().IdleCount() == 0)
    {
        return;
    }
    for (ZiviVevuzerBlock* palm : Town().Blocks().CopiesOf(Kind("Palm")))
    {
        if (palm->GetNode().IsActive() && !palm->IsUsedUp)
        {
            // A palm that could not be tapped is not remembered, so the next call may try again.
            _lastPalm = TryTapBlock(*palm) ? palm : nullptr;
            return;
        }
    }
}

void Mayor::Collect(const ZiviVevuzerBlock& generator)
{
    LookAt(generator.GetNode().Position());
    _player.Tap(PanelPart(generator, "_resourceIndicator"));
}

void Mayor::TapCard(const std::string& kind, const char* button)
{
    const Spot spot{fmt::format("_buildMenu/{}/{}", kind, button)};
    _player.Advance(0.5);
    const UIElement& list = *UISystem::Find("_buildMenu/Cards");
    const Vector2 grip = list.ScreenCenter();
    // Just under half of the list's width keeps the drag inside the list: if it is 400 wide, the
    // finger goes from 200 to 20 or to 380. A button to the right of the middle needs a pull to
    // the left.
    const float reach = list.ScreenRect().Size.x * 0.45f;
    for (int pulls = 0; pulls < 6 && !spot.Look().Obstacle.empty(); ++pulls)
    {
        _player.Drag(grip, grip + Vector2(spot.Look().Pixel.x > grip.x ? -reach : reach, 0), 0.6);
        _player.Advance(0.8);
    }
    _player.Tap(spot);
}

// Only x and z of the cell count, because `FloorOf` replaces its height by that of the floor.
ZiviVevuzerBlock& Mayor::Build(const std::string& kind, Vector3Int cell)
{
    const int before = Count(kind);
    LookAt(FloorOf(cell));
    TapCard(kind);
    _player.Hold(FloorOf(cell), 0.4);
    _player.Await([&] { return Count(kind) == before + 1; }, fmt::format("the {} stands", kind), 1);
    // This relies on `CopiesOf` listing the newest copy last.
    return *Town().Blocks().CopiesOf(Kind(kind)).back();
}

void Mayor::Stack(const ZiviVevuzerBlock& block, const ZiviVevuzerBlock& onto)
{
    LookAt(onto.GetNode().Position());
    // Both blocks must be in sight at once: the camera turns to `onto` only, and `PixelOf` throws
    // if either is covered.
    _player.Drag(PixelOf(block), PixelOf(onto), 0.8);
    _player.Await([&] { return block.Coordinates == onto.Coordinates + Vector3Int(0, 1, 0); }, "it is on top", 1);
}

// Only pauses here, and does not wait for a result. A caller who needs the upgrade must check that
// it has begun.
void Mayor::Upgrade()
{
    _player.Tap(OpenUpgradeButton);
    _player.Advance(1.2);
    _player.Tap(UpgradeButton);
    _player.Advance(0.6);
}

void Mayor::SkipTimer(const ZiviVevuzerBlock& block)
{
    _player.Advance(0.5);
    _player.Tap(PanelPart(block, "_skipTimerButton"));
    _player.Await([&] { return block.Ready(); }, "the skipped timer has ended", 2.5);
}
}
