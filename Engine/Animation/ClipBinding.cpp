/*
 * Turns the tracks of a clip into direct links to what they change, once in the constructor, so
 * that playing only evaluates curves. Each track whose node is found is offered to the pose first,
 * as position, rotation or scale. What the pose does not take becomes a writer for the node's
 * active state or a component's field. `FadeIn` starts the fades of the pose channels, and `Apply`
 * then hands over the values of one moment, the pose before the other tracks.
 */
#include "Engine/Animation/ClipBinding.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <utility>

namespace Corvalenta
{
namespace
{
using TrackWriter = std::function<void(float time)>;

// The axis that the last letter of a property such as "PositionX" names, or -1 if there is none.
int AxisOf(std::string_view property, std::string_view name)
{
    // "PositionX" for the name "Position" gives 0. Another last letter, as in "PositionW", is not
    // found, and the cast of `npos` makes that -1 as well.
    const bool isMeant = property.size() == name.size() + 1 && property.starts_with(name);
    return isMeant ? static_cast<int>(std::string_view("XYZ").find(property.back())) : -1;
}

// Passed to a component's `Fields`, it keeps the field whose name matches with or without a
// leading underscore, so "fill" also finds `_fill`. If several match, the last one visited stays.
class FieldFinder final : public FieldVisitor
{
public:
    explicit FieldFinder(std::string_view name) : _name(name) {}

    std::optional<Field> Found;

private:
    void Visit(std::string_view name, Field field, FieldMark) override
    {
        if (name == _name || (name.starts_with('_') && name.substr(1) == _name))
        {
            Found = field;
        }
    }

    std::string_view _name;
};

template <class T>
bool Is(const FieldType& type)
{
    // Types are told apart by the address of their descriptor, so each type must have a single
    // one.
    return &type == &TypeOf<T>();
}

// Looks through holders, nested ones too, to the type inside. The types accepted here must match
// the branches of `WriteField`: one that is added only here would be bound, but nothing would be
// written.
bool TakesTrack(const FieldType& type)
{
    return type.GetShape() == FieldType::Shape::Holder
               ? TakesTrack(static_cast<const HolderType&>(type).Element())
               : Is<float>(type) || Is<double>(type) || Is<int>(type) || Is<bool>(type) || Is<Color>(type);
}

void WriteField(const Field& field, const ClipTrack& track, float time)
{
    const FieldType& type = field.Type();
    void* address = field.Address();
    if (type.GetShape() == FieldType::Shape::Holder)
    {
        const auto& holder = static_cast<const HolderType&>(type);
        // The element is reachable only within the callback, so the write recurses there with the
        // element's own type.
        holder.Set(address, [&](void* element) { WriteField({element, holder.Element()}, track, time); });
    }
    else if (Is<Color>(type))
    {
        *static_cast<Color*>(address) = ColorAt(track.Colors, time);
    }
    else if (Is<float>(type))
    {
        *static_cast<float*>(address) = track.Values(time);
    }
    else if (Is<double>(type))
    {
        *static_cast<double*>(address) = track.Values(time);
    }
    else if (Is<int>(type))
    {
        *static_cast<int*>(address) = RoundToInt(track.Values(time));
    }
    else if (Is<bool>(type))
    {
        *static_cast<bool*>(address) = track.Values(time) > 0;
    }
}

// Binds a track to the field of a component, which its property names like "Image.fill".
TrackWriter BindField(const ClipTrack& track, Node& node)
{
    // "Image.fill" is split into the class "Image" and the field "fill". The class is compared
    // without its namespace; for a name without a colon, `npos + 1` wraps to 0 and the whole name
    // is taken.
    const std::string_view property = track.Property;
    const std::size_t dot = property.find('.');
    for (Component* component : node.Components())
    {
        const std::string_view fullName = component->Type().Name;
        const std::string_view className = fullName.substr(fullName.rfind(':') + 1);
        if (dot != property.npos && className == property.substr(0, dot))
        {
            FieldFinder finder(property.substr(dot + 1));
            component->Fields(finder);
            // A component of the right class without a suitable field does not end the search, as
            // a later one may still have it. The first suitable one wins.
            if (finder.Found && TakesTrack(finder.Found->Type()))
            {
                // The field holds an address inside the component, so `target` has to be checked
                // before each write. The track is captured by reference and belongs to the clip,
                // which must therefore outlive the binding.
                return [&track, target = Ref(*component), field = *finder.Found](float time)
                {
                    if (target)
                    {
                        WriteField(field, track, time);
                    }
                };
            }
        }
    }
    LogError("A clip changes {} of {}, where there is no such number or color.", property, node.Path());
    return nullptr;
}

TrackWriter BindOther(const ClipTrack& track, Node& node)
{
    if (track.Property == "Active")
    {
        // The node is captured as a plain reference. This relies on `Apply`, which checks the
        // track's `Target` before it calls the writer.
        return [&track, &node](float time) { node.SetActive(track.Values(time) > 0); };
    }
    return BindField(track, node);
}
}

ClipBinding::ClipBinding(const AnimationClip& clip, Node& root, AnimatedPose& pose, int layer)
    : _pose(pose), _layer(layer)
{
    for (const ClipTrack& track : clip.Tracks)
    {
        Node* node = track.Path.empty() || track.Path == "." ? &root : root.FindBelow(track.Path);
        // `BindPose` does its binding within this condition, and only a track that it refuses goes
        // on to `BindOther`. A missing node or a null writer leaves the track out.
        if (TrackWriter write = node && !BindPose(track, *node) ? BindOther(track, *node) : nullptr)
        {
            _otherTracks.push_back({Ref(*node), std::move(write)});
        }
    }
}

bool ClipBinding::BindPose(const ClipTrack& track, Node& node)
{
    constexpr std::pair<std::string_view, PosedNode::Part> parts[] = {
        {"Position", PosedNode::Position}, {"Rotation", PosedNode::Rotation}, {"Scale", PosedNode::Scale}};
    const std::size_t countBefore = _poseTracks.size();
    for (const auto& [name, part] : parts)
    {
        for (int axis = 0; axis < 3; ++axis)
        {
            // "PositionY" adds one entry, for axis 1. A plain "Scale" matches on every pass of the
            // inner loop and adds three entries that share one curve.
            if (AxisOf(track.Property, name) == axis || (part == PosedNode::Scale && track.Property == name))
            {
                _poseTracks.push_back({_pose.Find(node), part, axis, &track.Values});
            }
        }
    }
    return _poseTracks.size() > countBefore;
}

void ClipBinding::FadeIn(double now, float seconds) const
{
    for (const PoseTrack& track : _poseTracks)
    {
        // A position or scale that is at rest begins right where this clip says: the node may drop in, or grow
        // from nothing, and must not be seen at its place before.
        const Node* node = track.Target->GetNode();
        const bool isSeen = node && node->IsActive();
        // With 0.12 seconds asked for, an active node whose position is not taken yet gets 0 for
        // its position but 0.12 for its rotation. An inactive node gets 0 for everything.
        const bool fades = isSeen && (track.Part == PosedNode::Rotation || track.Target->IsTaken(track.Part));
        track.Channel().BeginFade(now, fades ? seconds : 0);
    }
}

void ClipBinding::Apply(float time, double now) const
{
    for (const PoseTrack& track : _poseTracks)
    {
        // All channels get their values before the single `Show`, so the pose is shown with the
        // whole moment and not track by track.
        track.Channel().Want((*track.Values)(time), _layer);
    }
    _pose.Show(now);
    for (const OtherTrack& track : _otherTracks)
    {
        // Checked at every call, because the node may have vanished since the tracks were bound.
        if (track.Target)
        {
            track.Write(time);
        }
    }
}
}
