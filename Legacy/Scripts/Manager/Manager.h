#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Property.h"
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

// What games without the shell share: the player's gems and supply, and the character that plays. It outlives changes
// of scene, with all that is below its node.
class Manager final : public SingletonBehaviour<Manager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    const Property<int>& Gems() const { return _gems; }
    void AddGems(int amount);
    // False, and the popup for getting gems opens, where there are fewer.
    bool SubtractGems(int amount);
    // They fly to the counter, which rises with each that arrives. A save does not wait for them.
    void AddGemsAnimated(int amount, double delay = 0);

    const Property<int>& Supply() const { return _supply; }
    void AddSupply(int amount);

    void OpenGetGemsPopup();
    void CloseGetGemsPopup();
    void GetGemsButton();

    // The next game to start begins with its intro.
    bool IsIntroDue() const { return _firstRun || _alwaysPlayIntro; }
    void SetFirstRun(bool isFirstRun) { _firstRun = isFirstRun; }

    CharacterVisuals& GetCharacterVisuals() const { return *_characterVisuals; }

    void SaveGameData() const;

private:
    void LoadGameData();
    Task<> FlyGems(int amount, double delay);
    void FlyGem();
    static void AnimateCounter(UIElement& icon);

    Property<int> _gems;
    Property<int> _supply;
    int _gemsInFlight = 0;
    std::vector<std::string> _companions;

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
    bool _firstRun = true;
    bool _alwaysPlayIntro = false;
    Ref<CharacterVisuals> _characterVisuals;
};
}
