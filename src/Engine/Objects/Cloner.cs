/*
 * Copies scene trees, settings assets and plain records by making bare counterparts first and then
 * filling in the fields marked as stored. For a tree, Copy calls CopyTemplate, which has CopyTree
 * create the objects and components and note each pair in a Copies map; field values follow only
 * then, so references inside the tree can be led to the new objects. Copy then brings the result
 * into a scene and runs its hooks. Assets and records pass no map, so engine objects they refer to
 * stay shared with the original.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>Copies scene objects, components' stored fields and settings assets.</summary>
internal static class Cloner
{
    /// <summary>
    /// CodeAhead fills this from its own thread too, which the table allows. It holds types weakly,
    /// so an entry doesn't keep its type loaded.
    /// </summary>
    private static readonly ConditionalWeakTable<Type, FieldCopier> Copiers = [];

    public static T Instantiate<T>(T original, Transform? parent, bool keepWorldPlace) where T : EngineObject
    {
        // This is the engine's own ==, which is also true for a destroyed object; a pattern such
        // as "is null" would let that through.
        if (original == null)
        {
            throw new ArgumentNullException(nameof(original), "The object to copy is null or destroyed.");
        }

        switch (original)
        {
            case SceneObject o:
                return (T)(EngineObject)Copy(o, parent, keepWorldPlace).Root;
            // The component's whole object is copied with its children, then the map gives the
            // counterpart of this one component.
            case Component c:
                return (T)(EngineObject)Copy(c.SceneObject, parent, keepWorldPlace).Copies.Of(c);
            case SettingsAsset asset:
                var copy = SettingsAsset.Create(asset.GetType());
                copy.Name = asset.Name;
                CopyFields(asset, copy, null);
                return (T)(EngineObject)copy;
            default:
                throw new NotSupportedException($"Objects of the type {original.GetType()} can't be copied.");
        }
    }

    /// <summary>A copy of a plain record with stored fields.</summary>
    public static T CopyRecord<T>(T record) where T : class
    {
        // Goes by the runtime type, not T, so a record handed over as its base class keeps its
        // derived fields. The type needs a parameterless constructor, which may be private.
        var copy = (T)Activator.CreateInstance(record.GetType(), nonPublic: true)!;
        CopyFields(record, copy, null);
        return copy;
    }

    /// <summary>The stored fields of a type, those of its bases first.</summary>
    public static FieldInfo[] StoredFields(Type type) => CopierOf(type).Fields;

    /// <inheritdoc cref="FieldCopier.Find"/>
    public static FieldInfo? StoredField(Type type, string name) => CopierOf(type).Find(name);

    /// <summary>Does it before anybody waits for a copy.</summary>
    public static void CompileCopier(Type type) => CopierOf(type).CompileAhead();

    private static FieldCopier CopierOf(Type type) => Copiers.GetValue(type, static t =>
    {
        // The stack turns the walk around: for C derived from B derived from A it yields A, B, C.
        var chain = new Stack<Type>();
        for (var at = t; at is not null && at != typeof(object); at = at.BaseType)
        {
            chain.Push(at);
        }

        // Reflection leaves out the private fields of base classes, so each type is asked for its
        // own. DeclaredOnly keeps inherited ones from coming twice.
        return new([.. chain.SelectMany(static at => at.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static f => f.IsDefined(typeof(StoredAttribute), false))]);
    });

    /// <summary>A copy that is a template too, and what became of each object and component.</summary>
    public static (SceneObject Root, Copies Copies) CopyTemplate(SceneObject original)
    {
        var copies = new Copies(Count(original));
        var root = CopyTree(original, copies);
        // Waits until the whole tree exists: the first component may refer to one in the last
        // child, and Follow would leave that reference on the original if its copy weren't noted
        // yet.
        foreach (var (from, to) in copies.Components)
        {
            CopyFields(from, to, copies);
        }

        return (root, copies);
    }

    /// <summary>
    /// Counts the map's entries ahead: one per object and one per component, the transform
    /// included. An object with 3 components and a child with 2 gives 4 + 3 = 7.
    /// </summary>
    private static int Count(SceneObject top)
    {
        var count = 1 + top.Components.Count;
        for (var i = 0; i < top.Transform.Children.Count; i++)
        {
            count += Count(top.Transform.Children[i].SceneObject);
        }

        return count;
    }

    private static (SceneObject Root, Copies Copies) Copy(
        SceneObject original, Transform? parent, bool keepWorldPlace)
    {
        // A destroyed parent is none.
        parent = parent == null ? null : parent;
        var (root, copies) = CopyTemplate(original);
        root.BecomeInstance(parent is null ? Scenes.Active : parent.SceneObject.Scene);
        // By now all stored fields are filled in, but the root isn't yet under its parent or among
        // the scene's roots.
        foreach (var (_, copy) in copies.Components)
        {
            if (copy is Behaviour b)
            {
                Guard.Run(b, Behaviour.Hooks.Loaded);
            }
        }

        if (parent is null)
        {
            root.Scene?.AddRoot(root);
        }
        else
        {
            var (place, turn) = (original.Transform.Position, original.Transform.Rotation);
            parent.AdoptQuietly(root.Transform);
            // Without a parent keepWorldPlace has no effect, nor has it for a RectTransform.
            if (keepWorldPlace && root.Transform is not RectTransform)
            {
                root.Transform.Position = place;
                root.Transform.Rotation = turn;
            }
        }

        root.Transform.MarkMoved();
        root.RefreshActive();
        parent?.Tell(Behaviour.Hooks.ChildrenChanged);
        return (root, copies);
    }

    /// <summary>
    /// Notes an object's own components before going down to its children, which gives
    /// Copies.Components its order.
    /// </summary>
    private static SceneObject CopyTree(SceneObject from, Copies copies)
    {
        var to = SceneObject.NewTemplate(from.Name, from.Transform is RectTransform);
        to.Layer = from.Layer;
        to.Tag = from.Tag;
        to.SetActiveQuietly(from.ActiveSelf);
        to.Reserve(from.Components.Count, from.Transform.Children.Count);
        copies.Add(from, to);
        copies.Add(from.Transform, to.Transform);
        // Starts at 1 because the transform came with NewTemplate and is noted above; noting it
        // twice would throw on the duplicate key.
        for (var i = 1; i < from.Components.Count; i++)
        {
            var copy = (Component)Activator.CreateInstance(from.Components[i].GetType(), nonPublic: true)!;
            to.AttachQuietly(copy);
            copies.Add(from.Components[i], copy);
        }

        for (var i = 0; i < from.Transform.Children.Count; i++)
        {
            to.Transform.AdoptQuietly(CopyTree(from.Transform.Children[i].SceneObject, copies).Transform);
        }

        return to;
    }

    private static void CopyFields(object from, object to, Copies? copies) =>
        CopierOf(from.GetType()).Copy(from, to, copies);

    internal static object? CopyValue(object? value, Copies? copies)
    {
        switch (value)
        {
            case null or string or Delegate or Type:
                return value;
            case EngineObject o:
                return Copies.Follow(o, copies);
            case Array { Length: 0 }:
                return value;
            case Array array:
                // Clone copies only the references, so each item is then replaced by its own copy.
                var items = (Array)array.Clone();
                for (var i = 0; i < items.Length; i++)
                {
                    items.SetValue(CopyValue(items.GetValue(i), copies), i);
                }

                return items;
            case IList list when value.GetType().IsGenericType:
                var entries = (IList)Activator.CreateInstance(value.GetType())!;
                // With a map, a list of A inside the tree and B outside it becomes the copy of A
                // and B itself.
                foreach (var item in list)
                {
                    entries.Add(CopyValue(item, copies));
                }

                return entries;
            default:
                var type = value.GetType();
                // An instance of a class without stored fields is shared, not copied.
                if (type.IsPrimitive || type.IsEnum || StoredFields(type).Length == 0)
                {
                    return value;
                }

                // A boxed struct serves as its own target and so keeps its other fields; a class
                // starts from what its constructor sets.
                var record = type.IsValueType ? value : Activator.CreateInstance(type, nonPublic: true)!;
                CopyFields(value, record, copies);
                return record;
        }
    }
}
