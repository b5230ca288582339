#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IHapticsController;
class IPlayerCharacterVisualsController;
class ISoundsController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::TownMerge
{
class ITownMergeAnalyticsController;
class TownMergeBlock;
class TownMergeGameUIRoot;

// What a scene asks of the game's controller.
class ITownMergeUserInput
{
public:
    virtual void SaveGame(std::string prototypeSaveString) = 0;
    // Nothing where the game has no record; the text of one may be empty.
    virtual std::optional<std::string> LoadGame() = 0;
    // Keeps the text from the next save, and logs the error.
    virtual void SetUnreadableBoardAside(const std::string& text, const std::string& reason) = 0;
    // Books one, and raises the price. The coins are the scene's to take.
    virtual void PurchasePremiumContainer() = 0;
    virtual void IntroComplete() = 0;

protected:
    ~ITownMergeUserInput() = default;
};

// All of them outlive the scene.
struct TownMergeServices
{
    ITownMergeUserInput& UserInput;
    const ReadOnlyProperty<int>& PremiumGiftCost;
    // While it is off the board hears no fingers; a touch that is under way goes on afterwards.
    const ReadOnlyProperty<bool>& IsTouchEnabled;
    Property<bool>& IsInFocusMode;
    Property<bool>& IsWorkerAllowed;
    ITownMergeAnalyticsController& Analytics;
    Shared::IUniversalMetaController& Meta;
    Application::IPlayerCharacterVisualsController& Appearance;
    Application::IHapticsController& Haptics;
    Application::ISoundsController& Sounds;
};

// The intro scene or the main scene, as the controller and the screen see it.
class ITownMergeEngine
{
public:
    // The screen is no part of the scene, so it introduces itself, before `Initialize`.
    virtual void SetGameUIRoot(TownMergeGameUIRoot& root) = 0;
    // Once. Loads the board and starts the intro or the tutorial.
    virtual void Initialize(const TownMergeServices& services, bool firstTimeOpen) = 0;
    // Does nothing where the coins are short, and tells the player where there is no room.
    virtual void CreateContainer(bool premiumContainer) = 0;
    virtual void AddWorkerTime() = 0;
    // While the screen is still there.
    virtual void SaveForLeaving() = 0;

    // With whether the item has become a house.
    Event<bool> ItemLevelUpAfterMerge;
    // By the player.
    Event<> LandBlockRaised;
    // A block has landed on another.
    Event<> ItemMerged;
    // The copy of an item that is to be offered; whoever hears this puts it into its bubble.
    Event<Ref<TownMergeBlock>> AdBubbleCreated;

protected:
    ~ITownMergeEngine() = default;
};
}
