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

// What games without the shell share: the player's gems and supply, and the character that plays. It outlives changes
// of scene, with all that is below its node.
class Manager final : public SingletonBehaviour<Manager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;

    const Property<int>& Gems() const { return _gems; }
    void AddGems(int amount);
    // False, and the popup for getting gems opens, where there are fewer.
    bool SubtractGems(int amount);
    // They fly to the counter, which rises with each that arrives. A save does not wait for them.
    void AddGemsAnimated(int amount, double delay = 0);

    const Property<int>& Supply() const { return _supply; }
    void AddSupply(int amount);
    // Until the next scene.
    void ShowSupplyCounter();

    void OpenGetGemsPopup();
    void CloseGetGemsPopup();
    void GetGemsButton();

    // Draws by the chances of the rewards.
    const Asset<Node>& GetReward() const;
    // Empty if the reward that was drawn is no companion.
    Asset<NPC> GetPetReward() const;
    static int RandomItemIndex(const std::vector<GachaReward>& rewards);

    // Puts one beside the player, in this scene only.
    void AddPet(const Asset<NPC>& companion);
    // The player has it for good.
    void AddGachaRewardCompanion(const Asset<NPC>& newCompanion);

    // Empty before the first one.
    const std::string& LastGame() const { return _lastGame; }
    void SetLastGame(std::string gameName);
    void LoadLastGame();
    void LoadHome();
    // Until the next scene.
    void HideManagerCanvas();

    // The next game to start begins with its intro.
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
    int _gemsInFlight = 0;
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
