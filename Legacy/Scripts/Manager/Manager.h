#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class Button;
class Canvas;
class Text;
class UIElement;
}

namespace Corvalenta::Legacy
{
class CharacterVisuals;
struct GachaReward;
struct GachaRewards;
class NPC;

// What games without the shell have in common: the player's gems, supply and companions, and the player's character.
// The manager's node, with everything below it, stays when the scene changes.
class Manager final : public SingletonBehaviour<Manager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;

    // Destroys the manager, if there is one, so that a later scene begins with its own.
    static void End();

    const Property<int>& Gems() const { return _gems; }
    void AddGems(int amount);
    // If there are fewer gems than `amount`, opens the popup for getting gems and returns false.
    bool SubtractGems(int amount);
    // Lets the gems fly to the counter, which goes up as each of them arrives. Saving counts gems that are still
    // flying.
    void AddGemsAnimated(int amount, double delay = 0);

    // How many resources the player has ever gathered. They cannot be spent.
    const Property<int>& Supply() const { return _supply; }
    void AddSupply(int amount);
    // The counter is hidden again when the next scene is loaded.
    void ShowSupplyCounter();

    void OpenGetGemsPopup();
    void CloseGetGemsPopup();
    void GetGemsButton();

    // Chooses a random reward, weighted by the rewards' chances.
    const Asset<Node>& GetReward() const;
    // Like `GetReward`, but empty if the chosen reward is not a companion.
    Asset<NPC> GetPetReward() const;
    static int RandomItemIndex(const std::vector<GachaReward>& rewards);

    // Puts a companion beside the player, in the current scene only. Does nothing if `companion` is empty or the scene
    // has no `PlayerController`.
    void AddPet(const Asset<NPC>& companion);
    // Gives the player the companion for good: calls `AddPet` now and in all later scenes.
    void AddGachaRewardCompanion(const Asset<NPC>& newCompanion);

    // Empty until a game has been started.
    const std::string& LastGame() const { return _lastGame; }
    void SetLastGame(std::string gameName);
    void LoadLastGame();
    void LoadHome();
    // Hides the counters and the popup until the next scene is loaded.
    void HideManagerCanvas();

    // Whether the game that is starting has to play its intro.
    bool IsIntroDue() const { return _firstRun || _alwaysPlayIntro; }
    void SetFirstRun(bool isFirstRun) { _firstRun = isFirstRun; }

    CharacterVisuals& GetCharacterVisuals() const { return *_characterVisuals; }

    void SaveGameData() const;

private:
    void LoadGameData();
    void OnSceneLoaded();
    Task<> SpawnCompanions(CancellationToken ct);
    Task<> LoadGame(std::string scene);
    Task<> FlyGems(int amount, double delay);
    void FlyGem();
    static void AnimateCounter(UIElement& icon);

    Property<int> _gems;
    Property<int> _supply;
    int _uncountedGems = 0;
    bool _isFast = false;
    std::vector<Asset<NPC>> _companions;
    Routine _spawning;
    std::string _lastGame;

    Ref<UIElement> _gemIcon;
    Ref<Text> _gemText;
    Ref<UIElement> _supplyIcon;
    Ref<Text> _supplyText;
    Template<Node> _gemTemplate;
    Ref<Canvas> _canvas;
    Ref<Node> _gemStartPoint;
    Ref<Animator> _getGemsAnimator;
    Ref<Button> _getGemsButton;
    Ref<Button> _closeGetGemsButton;
    Asset<GachaRewards> _gachaRewards;
    bool _firstRun = true;
    bool _alwaysPlayIntro = false;
    Ref<CharacterVisuals> _characterVisuals;
};
}
