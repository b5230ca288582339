#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <deque>
#include <string>
#include <vector>

namespace Corvalenta
{
class Button;
class Image;
class Text;
}

namespace Corvalenta::Legacy
{
class ChangeScene;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;
class Construction;
class NPC;

// Tells the player what to do next, and where: to finish a building, or to guard the crystal while monsters are after
// it. Pays gems for both, and in the end shows the way to the next yard.
class Goals final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    void ListenForMonsters();
    void WatchTheCrystal();
    // The living monster that is nearest to the crystal. Null if all are dead.
    const NPC* NearestMonster() const;
    void PointAt(Vector3 goal, const std::string& text);
    // Points at the crystal until it is walled in, then at the nearest monster.
    void PointAtTheWall();
    // Each piece of news waits until the one before it has been shown long enough.
    void Tell(std::string news);
    // Shows the warning at once, and the interrupted news after it once more.
    void Warn(std::string warning);
    void ShowNews();
    void Pay(int gems, const std::string& reason);

    std::vector<Ref<Construction>> _sites; // in the order in which the player is sent there
    Vector3 _outside{0};                   // a place before the monsters' gate. The alarm begins when they can go there
    Ref<Node> _next;                       // hidden if nothing is left to do
    Ref<Text> _nextText;
    Ref<Node> _arrow;
    Ref<Node> _crystalBar;
    Ref<Image> _crystalHealth;
    Template<Node> _news; // has a text, and disappears by itself after a while
    Ref<Text> _gemText;
    Ref<Node> _finish; // shown as soon as all is built and the fight is over
    Ref<Button> _nextYardButton;
    Ref<ChangeScene> _changeScene; // whose first scene is the next yard

    Ref<Block> _crystal;
    float _wholeHealth = 0;          // the crystal's health at the start
    std::vector<Ref<NPC>> _monsters; // empty when the fight is over
    bool _isAlarm = false;
    std::deque<std::string> _waitingNews;
    Ref<Node> _shownNews;
};
}
