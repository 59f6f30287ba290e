using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Place, turn and size of a scene object, and its place in the tree. Left-handed, y up, z forward.</summary>
public class Transform : Component
{
    private readonly List<Transform> children = [];
    [Stored] private Vector3 localPosition;
    [Stored] private Quaternion localRotation = Quaternion.Identity;
    [Stored] private Vector3 localScale = Vector3.One;
    private Matrix4x4 localToWorld;
    private bool dirty = true;

    /// <summary>The child that has been placed since this one moved. The others still wait for that, and needn't hear of another move.</summary>
    private Transform? placedChild;

    /// <summary>More children than that one have been placed.</summary>
    private bool hasPlacedMore;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    /// <summary>Counts the changes of this placement and of those above it; compare it to see whether a cached value still holds.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set => Set(ref localPosition, value);
    }

    /// <summary>Where it is shown: its place, unless something moves it aside for a moment.</summary>
    private protected virtual Vector3 ShownPosition => localPosition;

    public Quaternion LocalRotation
    {
        get => localRotation;
        set => Set(ref localRotation, value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set => Set(ref localScale, value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (dirty)
            {
                localToWorld = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation)
                    * Matrix4x4.CreateTranslation(ShownPosition);
                if (Parent is not null)
                {
                    localToWorld *= Parent.LocalToWorld;
                    Parent.hasPlacedMore |= Parent.placedChild is { } other && !ReferenceEquals(other, this);
                    Parent.placedChild = this;
                }

                dirty = false;
            }

            return localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.InversePoint(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>Scale in the world; exact only while no turned parent is scaled unevenly.</summary>
    public Vector3 WorldScale => Parent is null ? localScale : Parent.WorldScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public int SiblingIndex
    {
        get => Parent is null ? SceneObject.Scene?.IndexOf(SceneObject) ?? 0 : Parent.children.PlaceOf(this);
        set
        {
            if (Parent is null)
            {
                SceneObject.Scene?.MoveRoot(SceneObject, value);
                return;
            }

            var to = Math.Clamp(value, 0, Parent.children.Count - 1);
            if (ReferenceEquals(Parent.children[to], this))
            {
                return;
            }

            Parent.children.TakeOut(this);
            Parent.children.Insert(to, this);
            OnReordered();
            Parent.Tell(Behaviour.Hooks.ChildrenChanged);
        }
    }

    public Vector3 Point(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InversePoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        // A destroyed parent is none.
        parent = parent == null ? null : parent;
        if (ReferenceEquals(parent, Parent))
        {
            return;
        }

        if (parent is not null && parent.IsChildOf(this))
        {
            throw new ArgumentException($"\"{Name}\" can't stand below itself.", nameof(parent));
        }

        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        TellAll(Behaviour.Hooks.ParentChanging);
        var old = Parent;
        if (old is null)
        {
            SceneObject.Scene?.RemoveRoot(SceneObject);
        }

        old?.Lose(this);
        Parent = parent;
        if (parent is null)
        {
            SceneObject.Scene?.AddRoot(SceneObject);
        }
        else
        {
            parent.children.Add(this);
            if (parent.SceneObject.Scene is not null && !ReferenceEquals(parent.SceneObject.Scene, SceneObject.Scene))
            {
                SceneObject.BecomeInstance(parent.SceneObject.Scene);
            }
        }

        if (keepWorldPlace && this is not RectTransform)
        {
            Position = position;
            Rotation = rotation;
            var around = parent?.WorldScale ?? Vector3.One;
            // Below a flat parent no scale brings the old size back.
            localScale = around is { X: not 0, Y: not 0, Z: not 0 } ? scale / around : localScale;
        }

        MarkMoved();
        OnReordered();
        SceneObject.RefreshActive();
        TellAll(Behaviour.Hooks.ParentChanged);
        old?.Tell(Behaviour.Hooks.ChildrenChanged);
        parent?.Tell(Behaviour.Hooks.ChildrenChanged);
    }

    public bool IsChildOf(Transform other)
    {
        for (Transform? t = this; t is not null; t = t.Parent)
        {
            if (ReferenceEquals(t, other))
            {
                return true;
            }
        }

        return false;
    }

    internal void Detach()
    {
        if (Parent is null)
        {
            return;
        }

        Parent.Lose(this);
        if (!Parent.SceneObject.IsEnding)
        {
            Parent.Tell(Behaviour.Hooks.ChildrenChanged);
        }

        Parent = null;
    }

    /// <summary>Joins a copied child without telling anybody: nothing of the copy runs yet.</summary>
    internal void AdoptQuietly(Transform child)
    {
        child.Parent = this;
        children.Add(child);
    }

    internal void Reserve(int count) => children.Capacity = count;

    protected internal void MarkMoved()
    {
        Version++;
        // Nobody has looked since the last time, so all below still waits to be placed anew. What hangs on a rectangle also follows its size.
        if (dirty && this is not RectTransform)
        {
            return;
        }

        dirty = true;
        OnMoved();
        var (placed, isOnly) = (placedChild, !hasPlacedMore && this is not RectTransform);
        (placedChild, hasPlacedMore) = (null, false);
        if (isOnly)
        {
            placed?.MarkMoved();
            return;
        }

        foreach (var child in children)
        {
            child.MarkMoved();
        }
    }

    private protected virtual void OnMoved() { }

    /// <summary>The object has another parent, or another place among its siblings.</summary>
    private protected virtual void OnReordered() { }

    /// <summary>The object's own switch was turned.</summary>
    internal virtual void OnShownOrHidden() { }

    internal void Tell(Action<Behaviour> hook) => Pass.Over(SceneObject.Components, hook, static (component, hook) =>
    {
        if (component is Behaviour { IsCreated: true } b)
        {
            Guard.Run(b, hook);
        }
    });

    internal void TellAll(Action<Behaviour> hook)
    {
        Tell(hook);
        // A copy, since who is told may change places, and none should hear it twice.
        foreach (var child in children.ToArray())
        {
            child.TellAll(hook);
        }
    }

    private void Lose(Transform child)
    {
        children.TakeOut(child);
        placedChild = ReferenceEquals(placedChild, child) ? null : placedChild;
    }

    /// <summary>What stays as it is needn't be placed anew, nor all that hangs on it.</summary>
    private void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (!field.Equals(value))
        {
            field = value;
            MarkMoved();
        }
    }
}
