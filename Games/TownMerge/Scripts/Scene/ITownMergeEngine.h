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
    // Saves the board, which is one text.
    virtual void SaveGame(std::string prototypeSaveString) = 0;
    // The saved board. Nothing if the game has no saved state, and an empty text if that holds no board yet.
    virtual std::optional<std::string> LoadGame() = 0;
    // Copies the text to a file of its own, because the next save would overwrite it, and logs the reason as an error.
    virtual void SetUnreadableBoardAside(const std::string& text, const std::string& reason) = 0;
    // Counts one more premium crate, which raises the price. The scene itself takes the coins.
    virtual void PurchasePremiumContainer() = 0;
    virtual void IntroComplete() = 0;

protected:
    ~ITownMergeUserInput() = default;
};

// What the controller hands on to its scene. All of it outlives the scene.
struct TownMergeServices
{
    ITownMergeUserInput& UserInput;
    const ReadOnlyProperty<int>& PremiumGiftCost;
    // While this is false the board ignores fingers, except that a lifted one still drops its block. A touch that had
    // begun before goes on afterwards.
    const ReadOnlyProperty<bool>& IsTouchEnabled;
    // The scene sets these two. `IsInFocusMode` hides the buttons of the meta screen; `IsWorkerAllowed` becomes true
    // when the tutorial is over.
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
    // Must be called before `Initialize`. The screen is not part of the scene, so the engine can't find it by itself.
    virtual void SetGameUIRoot(TownMergeGameUIRoot& root) = 0;
    // Called once. Loads the board and starts the intro or the tutorial. `firstTimeOpen` is true for the intro.
    virtual void Initialize(const TownMergeServices& services, bool firstTimeOpen) = 0;
    // Orders a crate. Does nothing if the coins don't suffice for a premium one, and shows a message if there is no
    // room.
    virtual void CreateContainer(bool premiumContainer) = 0;
    // Lets the player's avatar play for one more minute. Does nothing in the intro.
    virtual void AddWorkerTime() = 0;
    // Saves the board. Call it while the game's screen still exists, because the screen counts the coins.
    virtual void SaveForLeaving() = 0;

    // An item has levelled up; true if that made it a house.
    Event<bool> ItemLevelUpAfterMerge;
    // The player has raised a tile.
    Event<> LandBlockRaised;
    // An item has landed in another one.
    Event<> ItemMerged;
    // A copy of an item was made that the player may get for an advertisement. The listener must put it into its bubble
    // by `SetUpAdBubble`.
    Event<Ref<TownMergeBlock>> AdBubbleCreated;

protected:
    ~ITownMergeEngine() = default;
};
}
