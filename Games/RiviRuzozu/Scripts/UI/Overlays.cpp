/*
 * Connects the overlays to the running level through their handles. Each root reads its handle in
 * `Init` and subscribes there to what may change later, while the name tags and distance labels
 * are components that follow events of a raft or a compass marker. Nothing here runs once per
 * frame by itself.
 */
#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"

#include <fmt/format.h>

// The screens over the sea while a level is played: name tags, distances and the progress text.
namespace Corvalenta::RiviRuzozu
{
using Application::UIRoot;
using Shared::WaypointGuideCompassUITarget;

// Shows a captain's name and a flag over an enemy's raft.
class RiviRuzozuNameTag final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const IRaft& raft)
    {
        // Name and flag are picked independently of each other and of other tags, so two rafts can
        // get the same name.
        _nameText->Set(GetRandom().Pick(_nameList));
        Application::ShowPicture(*_flagImage, GetRandom().Pick(_flagList));
        Get<WorldAnchor>()->Follow(raft.Center(), _offset);
        // The tag removes its own node when its raft is destroyed, so `NameTagUIRoot` does not
        // have to keep track of its tags.
        raft.Events().RaftDestroyed.Subscribe(this, [this] { Destroy(GetNode()); });
    }

private:
    Ref<Text> _nameText;
    Ref<Node> _flagImage;
    std::vector<Template<Node>> _flagList;
    std::vector<std::string> _nameList;
    Vector3 _offset{0, 2, 0};
};

COMPONENT(RiviRuzozuNameTag, Component, _nameText, _flagImage, _flagList, _nameList, _offset)

class NameTagUIRoot final : public UIRoot<NameTagUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        // Passes the state on to the handle, where code outside this screen can read it.
        IsBlockedByHigherUI().Subscribe(this, [this](bool isBlocked) { Handle().IsBlockedByHigherUI.Set(isBlocked); });
        // Tags are made only here, so a raft that joins the list later gets none. Empty references
        // are skipped.
        for (const Ref<IRaft>& raft : Handle().Rafts)
        {
            if (raft)
            {
                _nameTagPrefab.Instantiate(*_nameTagContainer).Setup(*raft);
            }
        }
    }

    Template<RiviRuzozuNameTag> _nameTagPrefab;
    Ref<Node> _nameTagContainer;
};

COMPONENT(NameTagUIRoot, UIRoot, _nameTagPrefab, _nameTagContainer)

// Belongs on a compass marker, and shows the distance from the water in the middle of the picture to the marker's
// target.
class RiviRuzozuDistanceIndicatorBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnCreated() override
    {
        // The marker decides when to measure: the label changes only when its `Update` event
        // fires.
        Get<WaypointGuideCompassUITarget>()->Update.Subscribe(this, &RiviRuzozuDistanceIndicatorBehaviour::Measure);
    }

private:
    void Measure(const WaypointGuideCompassUITarget::UpdateEventData& marker)
    {
        const Ray sight = marker.WorldCamera->ViewportToRay({0.5f, 0.5f});
        // `Plane{}` is the water at height 0. If the line of sight does not meet it, the distance
        // 0 stands in, and the measurement starts where the ray does.
        const Vector3 middle = sight.At(Plane{}.Hit(sight).value_or(0));
        // Rounded up, so 12.1 shows as "13m", and "0m" appears only exactly at the target. Height
        // counts too, as the distance is taken in space.
        _distanceLabel->Set(fmt::format("{}m", CeilToInt(glm::distance(middle, marker.Target->Position()))));
    }

    Ref<Text> _distanceLabel;
};

COMPONENT(RiviRuzozuDistanceIndicatorBehaviour, Component, _distanceLabel)

class LevelProgressBarUIRoot final : public UIRoot<LevelProgressBarUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        _levelLabel->Set(fmt::format("Level {}", Handle().LevelNumber));
        // Called directly and not through `OnProgress`, so that the first text appears without a
        // punch.
        WriteText();
        // `WriteText` depends on all three of these values, so a change in any of them must write
        // the text again.
        Handle().LevelProgress.OnChange(this, &LevelProgressBarUIRoot::OnProgress);
        Handle().PeopleDelivered.OnChange(this, &LevelProgressBarUIRoot::OnProgress);
        Handle().MustArriveAgain.OnChange(this, &LevelProgressBarUIRoot::OnProgress);
    }

    void OnProgress()
    {
        WriteText();
        // Finishes a punch that is still running, so that quick changes in a row do not start the
        // next one from a half-scaled box.
        _punch.Complete();
        // Unscaled time lets the punch play even while the game's time is slowed or stopped.
        _punch = PunchScale(*_textBoxTransform, Vector3{0.1f}, 0.3, 2, 0.3f).On(TimeBase::Unscaled);
    }

    void WriteText()
    {
        const int aboard = Handle().LevelProgress;
        const int goal = Handle().LevelObjective;
        // People at home and aboard count together. With a goal of 10, 4 at home and 5 aboard make
        // 9, so the text is "5/10 people rescued."; one more aboard makes 10 and switches to the
        // call to go home.
        if (aboard + Handle().PeopleDelivered.Get() >= goal)
        {
            _objectiveText->Set(Handle().MustArriveAgain ? "Sail out and in again!" : "Bring everyone Home!");
        }
        else
        {
            // Only the people aboard are shown, although those who are home already count too.
            _objectiveText->Set(fmt::format("{}/{} people rescued.", aboard, goal));
        }
    }

    Ref<Text> _levelLabel;
    Ref<Text> _objectiveText;
    Ref<UIElement> _textBoxTransform; // sized by its own layout to fit the text
    TweenSlot _punch;
};

COMPONENT(LevelProgressBarUIRoot, UIRoot, _levelLabel, _objectiveText, _textBoxTransform)
}
