#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Clone.h"

namespace Corvalenta
{
// Something to be copied: a template among the assets, or a node of a scene. `T` is a component of its outermost node,
// or `Node`. Two of these are equal if they copy the same original. An empty one, or one whose node has been destroyed,
// throws when it is used.
//
// A field of this type names an asset or a node of its own tree. An asset is loaded with the field's owner.
class TemplateBase
{
public:
    TemplateBase() = default;
    explicit TemplateBase(Node& original) : _original(original) {}
    explicit TemplateBase(const AssetHandle& asset);

    explicit operator bool() const { return static_cast<bool>(_original); }
    bool operator==(const TemplateBase& other) const { return _original == other._original; }

protected:
    Node& Original() const { return *_original; }

private:
    friend class TemplateType;

    Ref<Node> _original;
    AssetHandle _asset;
};

template <class T>
class Template final : public TemplateBase
{
public:
    Template() = default;
    explicit Template(T& original) : TemplateBase(NodeOf(original)) {}
    explicit Template(const Asset<T>& asset) : TemplateBase(asset) {}

    // If the copy is active, its `OnCreated` and `OnEnabled` have run when this returns; see `Clone`.
    T& Instantiate(Node* parent = nullptr) const { return Part(Clone(Original(), parent)); }
    T& Instantiate(Node* parent, const Pose& worldPose) const { return Part(Clone(Original(), parent, worldPose)); }
    T& Instantiate(Node& parent) const { return Instantiate(&parent); }
    T& Instantiate(Node& parent, const Pose& worldPose) const { return Instantiate(&parent, worldPose); }

    // The original, which has the values that a copy begins with.
    const T& operator*() const { return Part(Original()); }
    const T* operator->() const { return &**this; }

private:
    static Node& NodeOf(T& original)
    {
        if constexpr (std::is_same_v<T, Node>)
        {
            return original;
        }
        else
        {
            return original.GetNode();
        }
    }

    static T& Part(Node& node) { return *Detail::FindPart<T>(node); }
};

// The field type of every `Template`.
class TemplateType final : public ReferenceType
{
public:
    using Test = bool (*)(const Node& node);

    constexpr TemplateType(Test fits, const char* description)
        : ReferenceType(Asset::Loaded, Objects::Taken), _fits(fits), _description(description)
    {
    }

    void Copy(void* to, const void* from) const override;
    Object* Target(const void* reference) const override;
    bool SetTarget(void* reference, Object* target) const override;
    bool SetAsset(void* reference, const AssetHandle& asset) const override;
    const char* TargetDescription() const override { return _description; }

private:
    Test _fits;
    const char* _description;
};

template <class T>
const FieldType& FieldTypeOf(const Template<T>*)
{
    static constinit const TemplateType type{[](const Node& node) { return Detail::FindPart<T>(node) != nullptr; },
                                             DescribeType<T>()};
    return type;
}
}
