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

// Anything on the board: a land tile, an item, a house, a crate, or the place of a character. It keeps its own numbers
// and shows them; what blocks do to each other is up to the engine's parts.
class TownMergeBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void SetEngine(TownMergeEngine& engine);
    TownMergeEngine& GetEngine() const { return *_engine; }
    // Takes the numbers of its record, as far as it can have them.
    void Restore(int level, int stackCount);

    // Not hidden on sunken land.
    bool IsShown() const { return GetNode().IsActive(); }
    bool IsCrate() const { return ContainerContent.has_value(); }
    // What can be merged: no tile, crate, house, character or bubble.
    bool IsItem() const { return !Ground && !IsCrate() && !House && !Character && !IsAdBubble; }
    // Of what is seen of it, where it is no house: an item lies on the floor of its cell, a tile's arrow floats above
    // it.
    Vector3 Middle() const;
    bool CanTakeBlock(const TownMergeBlock& block) const
    {
        return &block != this && block.ID == ID && block.Level == Level;
    }

    // The `StackCount` at which it levels up.
    int GetLevelUpRequirement() const;
    int AmountToLevelUp() const { return GetLevelUpRequirement() - StackCount; }
    void IncreaseStack(int amount);

    int ItemsGiven() const { return _itemsGiven; }
    void TakeItemOut();
    void SetAsPremiumContainer();

    // Shows its level, by which it may become a house, and as a tile whether it can be raised.
    void UpdateVisuals();
    // Null for a block without any; a level beyond the visuals has the last one.
    const Template<Node>* GetLevelVisual() const;
    // Ends what moves it first, which may land it in a merge and so be its end.
    void Move(Vector3 position, bool jump);
    // Rays pass through it until it is moved again.
    void Dragged();
    void Flash();
    void MergeIntoAnimation();
    void CancelMergeIntoAnimation();
    void ShowAsTargetBlock();
    void ShowUnlockLevelNumber(bool isShown);

    // Makes the bar, before which the other two do nothing.
    void UpdateInfoBar();
    void ExpandInfoBar(bool expand);
    void HideInfoBar(bool hide);

    // By chance, for its level.
    bool HasAdBubbleSupport() const;
    // It becomes an offer: an item once an advertisement was watched, and gone after a minute without.
    void SetUpAdBubble(Application::IAdsController& adsController, Application::ITimeController& timeController);
    void TryPopAdBubble();

    Vector3Int Coordinates{0};
    std::string ID;
    int Level = 0;
    int StackCount = 0; // units besides itself
    bool Ground = false;
    bool Sunken = false;
    bool IsAdBubble = false;
    int UnlockLevel = 0; // the player's level from which it may be raised
    Ref<TownMergeBlockHouse> House;
    std::optional<Template<TownMergeBlock>> ContainerContent;
    int ContainerContentCount = 0;
    int ContainerContentLevel = 0;
    Ref<TownMergeCharacter> Character;
    Ref<Node> CloseUpCamera;
    bool NonInteractable = false;
    bool Unmoveable = false;
    bool IsBehindGlass = false; // seen through a house
    // Into a merge: itself, and the units of others towards it.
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

    std::vector<int> _levelUpRequirements; // by level, round and round
    std::vector<int> _leveUpXPRewards;     // for leaving that level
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
    std::vector<Solid> _solids;  // of the visual, with their own tints
    Color _shade = Color::White; // multiplied into these
    TweenSlot _shading;
    Ref<TownMergeItemInfoBar> _infoBar;
    int _itemsGiven = 0;
};

// The short swell with which things answer. It always ends at the normal size, also where another one is under way.
Tween Swell(Node& node, Vector3 strength = {0.2f, 0.2f, 0.15f}, double seconds = 0.2);
}
