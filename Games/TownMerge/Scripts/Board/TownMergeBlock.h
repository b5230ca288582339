#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class BoxCollider;
class ClipPlayer;
class Renderer;
class WorldText;
}

namespace Corvalenta::Application
{
class IAdsController;
class ITimeController;
}

namespace Corvalenta::TownMerge
{
class TownMergeAdBubble;
class TownMergeBlockHouse;
class TownMergeCharacter;
class TownMergeEngine;
class TownMergeItemInfoBar;

// Anything on the board: a land tile, an item, a house, a crate, or the place of a character. A block keeps and shows
// its own numbers; the engine's parts decide what blocks do to each other.
class TownMergeBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void SetEngine(TownMergeEngine& engine);
    TownMergeEngine& GetEngine() const { return *_engine; }
    // Sets the numbers from a saved `BlockData`, limited to what this kind of block can have.
    void Restore(int level, int stackCount);

    // False while the block is hidden, for example on sunken land.
    bool IsShown() const { return GetNode().IsActive(); }
    bool IsCrate() const { return ContainerContent.has_value(); }
    // Whether the block can be merged: it is no tile, crate, house or character, and in no bubble.
    bool IsItem() const { return !Ground && !IsCrate() && !House && !Character && !IsAdBubble; }
    // The middle of the visible model, which lies on the floor of its cell. For a tile, the middle of the arrow that
    // floats above it.
    Vector3 Middle() const;
    bool CanTakeBlock(const TownMergeBlock& block) const
    {
        return &block != this && block.ID == ID && block.Level == Level;
    }

    // The `StackCount` at which the item levels up.
    int GetLevelUpRequirement() const;
    int AmountToLevelUp() const { return GetLevelUpRequirement() - StackCount; }
    void IncreaseStack(int amount);

    int ItemsGiven() const { return _itemsGiven; }
    void TakeItemOut();
    void SetAsPremiumContainer();

    // Shows the model for the current level. The last level's model is a house, which turns the item into one. A tile
    // shows whether it can be raised.
    void UpdateVisuals();
    // The model for the current level, or null if the block has none. Levels beyond the last model show the last one.
    const Template<Node>* GetLevelVisual() const;
    // First completes the tweens that move the block already. That may land it in a merge and so destroy it.
    void Move(Vector3 position, bool jump = false);
    // Disables the collider until the next `Move`, so that a finger finds what is below the dragged block.
    void Dragged();
    void Flash();
    void MergeIntoAnimation();
    void CancelMergeIntoAnimation();
    // Puts up a flag on a tile that a settler wishes for.
    void ShowAsTargetBlock();
    void ShowUnlockLevelNumber(bool isShown);

    // Creates the bar on the first call. Until then `ExpandInfoBar` and `HideInfoBar` do nothing.
    void UpdateInfoBar();
    void ExpandInfoBar(bool expand);
    void HideInfoBar(bool hide);

    // Draws by chance, at the odds for this level, whether the block's level-up offers a bubble.
    bool HasAdBubbleSupport() const;
    // Puts the item into a bubble. It becomes a normal item once an advertisement was watched, and vanishes after a
    // minute without one.
    void SetUpAdBubble(Application::IAdsController& adsController, Application::ITimeController& timeController);
    void TryPopAdBubble();

    Vector3Int Coordinates{0};
    std::string ID;
    int Level = 0;
    int StackCount = 0; // units merged into this item; the item itself is not counted
    bool Ground = false;
    bool Sunken = false;
    bool IsAdBubble = false;
    int UnlockLevel = 0; // the player's level from which the tile may be raised
    Ref<TownMergeBlockHouse> House;
    std::optional<Template<TownMergeBlock>> ContainerContent;
    int ContainerContentCount = 0; // items that are left in the crate
    int ContainerContentLevel = 0;
    Ref<TownMergeCharacter> Character;
    Ref<Node> CloseUpCamera;      // shows the tile that a settler wishes for
    bool NonInteractable = false; // ignores fingers
    bool Unmoveable = false;      // can be neither dragged nor swapped
    bool IsBehindGlass = false;   // whether a house or settler hides this block, and so turns to glass
    // `IsFlying`: this block is on its way into a merge. `IncomingUnits`: units that are on their way into this block.
    bool IsFlying = false;
    int IncomingUnits = 0;

private:
    struct Solid
    {
        Ref<Renderer> Shown;
        Color Tint;
    };

    void LevelUp();
    int CappedLevel(int level) const;
    void ShowLevelVisual();
    void BecomeHouse(TownMergeBlockHouse& house);
    void ShowLandState();
    Tween ShadeTo(Color shade, double seconds);
    Task<> RestoreScale();
    Task<> Offer(Application::IAdsController& adsController, Application::ITimeController& timeController);

    std::vector<int> _levelUpRequirements; // by level; beyond the last entry the list starts again
    std::vector<int> _leveUpXPRewards;     // by the level that the item leaves
    std::vector<Template<Node>> _levelVisuals;
    std::optional<Template<TownMergeItemInfoBar>> _infoBarTemplate;
    Ref<BoxCollider> _collider;
    Ref<ClipPlayer> _animation;
    Ref<Animator> _animator;
    Ref<WorldText> _unlockLevelText;
    Ref<WorldText> _debugUnlockLevelText;
    Ref<Node> _premiumIndicator;
    Ref<TownMergeAdBubble> _adBubble;

    Ref<TownMergeEngine> _engine;
    Ref<Node> _visual;
    int _shownLevel = -1;
    std::vector<Solid> _solids;  // the visual's renderers, with the tints they were made with
    Color _shade = Color::White; // multiplied into the tints of `_solids`
    TweenSlot _shading;
    Ref<TownMergeItemInfoBar> _infoBar;
    int _itemsGiven = 0;
};

// A short swell that answers a touch or an event. The node always ends at scale 1, even if a swell was running already.
Tween Swell(Node& node, Vector3 strength = {0.2f, 0.2f, 0.15f}, double seconds = 0.2);
}
