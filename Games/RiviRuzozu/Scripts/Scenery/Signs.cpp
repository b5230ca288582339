#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"

#include <optional>
#include <span>
#include <utility>

// Signs in the world that tell the player what to do. They have no effect on the rules.
namespace Corvalenta::RiviRuzozu
{
// A text on the water that teaches the player something. It shows while the player's raft is near, until the first
// battle begins.
class Lesson final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnCreated() override { GetNode().SetLocalScale(0); }

    void OnUpdate() override
    {
        const auto* const rafts = FindInSceneRoots<RaftEngine>(Search::Active);
        const IRaft* const raft = rafts ? rafts->FollowedRaft() : nullptr;
        _isOver |= raft && raft->IsInBattle();
        const bool isWanted = !_isOver && raft && IsInSightOf(*raft);
        if (std::exchange(_isShown, isWanted) != isWanted)
        {
            _growth = ScaleTo(*this, isWanted ? 1.0f : 0.0f, 0.25);
        }
    }

private:
    bool IsInSightOf(const IRaft& raft) const
    {
        // Behind the raft the text would lie under the buttons at the lower edge of the screen.
        const Vector2 way = ToSea(GetNode().Position()) - raft.Position();
        return glm::length(way) < _sight && way.y > -_sightBehind;
    }

    float _sight = 10;      // the greatest distance from the raft at which the text shows
    float _sightBehind = 3; // the greatest distance behind the raft at which it still shows

    bool _isOver = false;
    bool _isShown = false;
    TweenSlot _growth;
};

COMPONENT(Lesson, Component, _sight, _sightBehind)

// An arrow at the raft that points to the nearest scrap, or to the nearest log if no piece is free.
class ScrapArrow final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnUpdate() override
    {
        const auto* const rafts = FindInSceneRoots<RaftEngine>(Search::Active);
        const IRaft* const raft = rafts ? rafts->FollowedRaft() : nullptr;
        const ResourceType wanted = raft && raft->IsFull() ? ResourceType::Wood : ResourceType::Metal;
        const std::optional<Vector3> way = WayTo(wanted);
        _arrow->SetActive(way.has_value());
        _scrap->SetActive(wanted == ResourceType::Metal);
        if (way)
        {
            _arrow->SetRotation(LookRotation(*way));
        }
    }

private:
    std::optional<Vector3> WayTo(ResourceType wanted) const
    {
        std::optional<Vector3> shortest;
        const auto* const sea = FindInSceneRoots<ResourceEngine>(Search::Active);
        for (const Node* const child : sea ? sea->GetNode().Children() : std::span<Node* const>{})
        {
            const IResource* const thing = child->Get<IResource>();
            if (!thing || thing->GetResourceType() != wanted || thing->IsCollected())
            {
                continue;
            }
            const Vector3 way = WithY(thing->Position() - GetNode().Position(), 0);
            if (!shortest || glm::length(way) < glm::length(*shortest))
            {
                shortest = way;
            }
        }
        return shortest;
    }

    Ref<Node> _arrow; // points along its forward axis
    Ref<Node> _scrap; // a picture of scrap, hidden while the arrow leads to a log
};

COMPONENT(ScrapArrow, Component, _arrow, _scrap)
}
