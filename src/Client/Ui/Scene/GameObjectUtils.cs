/*
 * Copies scene objects from resource ids or templates, looks them up by name, and switches,
 * relayers or destroys them. The InstantiatePrefab overloads with a parent lead to the one that
 * takes a template and a Transform, which creates the copy and resets it if asked. For a missing
 * template they log an error and return null, whereas the list versions throw. Lookups of a single
 * object return null when nothing matches.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Copies, finds and destroys scene objects. Where there is nothing to act on, nothing happens.</summary>
public static class GameObjectUtils
{
    /// <summary>The names from the root down, joined by slashes.</summary>
    public static string GetGameObjectPath(Transform transform) => transform.Parent == null
        ? transform.Name
        : $"{GetGameObjectPath(transform.Parent)}/{transform.Name}";

    /// <summary>
    /// Has no catch, unlike the overload with a parent, so a failure reaches the caller.
    /// </summary>
    public static SceneObject InstantiatePrefab(string resourceId) =>
        EngineObject.Instantiate(PackagedResources.Require<SceneObject>(resourceId));

    public static SceneObject? InstantiatePrefab(string resourceId, Transform? parent, bool resetTransform)
    {
        // Covers both loading and copying. A load that yields null doesn't end up in the catch:
        // the template overload logs it and returns null itself.
        try
        {
            return InstantiatePrefab(PackagedResources.Load<SceneObject>(resourceId), parent, resetTransform);
        }
        catch (Exception exception)
        {
            Debug.LogError($"GameObjectUtils Failed to InstantiatePrefab resourceId: {resourceId}\n{exception}");
            return null;
        }
    }

    /// <summary>
    /// The parent is tested before its Transform is read, so null is allowed and means a copy
    /// without a parent.
    /// </summary>
    public static SceneObject? InstantiatePrefab(string resourceId, SceneObject? parent, bool resetTransform) =>
        InstantiatePrefab(resourceId, parent == null ? null : parent.Transform, resetTransform);

    /// <summary>The copy keeps its place in the world, unless it is to sit at its parent's origin.</summary>
    public static SceneObject? InstantiatePrefab(SceneObject? template, Transform? parent, bool resetTransform)
    {
        if (template == null)
        {
            Debug.LogError("[INSTANTIATE PREFAB] Missing source prefab to instantiate.");
            return null;
        }

        var copy = EngineObject.Instantiate(template, parent, keepWorldPlace: true);
        // Has to come after the copy has its parent, because the reset writes local values, which
        // count from that parent.
        if (resetTransform)
            ResetTransform(copy.Transform);
        return copy;
    }

    public static SceneObject? InstantiatePrefab(SceneObject? template, SceneObject? parent, bool resetTransform) =>
        InstantiatePrefab(template, parent == null ? null : parent.Transform, resetTransform);

    /// <summary>The copy's component of the type; a copy without one is destroyed.</summary>
    public static T? InstantiatePrefab<T>(SceneObject? template, SceneObject? parent, bool resetTransform) where T : Component
    {
        var copy = InstantiatePrefab(template, parent, resetTransform);
        if (copy == null)
            return null;

        var component = copy.GetComponent<T>();
        if (component == null)
        {
            Debug.LogErrorFormat("[INSTANTIATE PREFAB] Missing Target Component type ({0}) on instantiated GameObject so will destroy it", typeof(T).Name);
            // The caller gets null and no hold on the copy, so it would otherwise stay in the
            // scene unnoticed.
            EngineObject.Destroy(copy);
        }

        return component;
    }

    /// <summary>
    /// An empty id becomes a null template, so it ends in the same ArgumentException as a missing
    /// one and no load is tried.
    /// </summary>
    public static List<SceneObject> InstantiatePrefabList(string resourceId, int count, Transform? parent, bool resetTransform) =>
        InstantiatePrefabList(string.IsNullOrEmpty(resourceId) ? null : PackagedResources.Load<SceneObject>(resourceId), count, parent, resetTransform);

    public static List<SceneObject> InstantiatePrefabList(SceneObject? template, int count, Transform? parent, bool resetTransform)
    {
        // A count of 0 is an error here and doesn't give an empty list.
        if (count < 1 || template == null)
            throw new ArgumentException("InstantiatePrefabList(): Invalid Arguments");
        // ToList makes the copies now, and once. A bare Select would make none until it was read,
        // and a new set at each reading.
        return Enumerable.Range(0, count).Select(_ => EngineObject.Instantiate(template, parent, keepWorldPlace: !resetTransform)).ToList();
    }

    public static void ResetTransform(Transform transform)
    {
        // All three are relative to the parent: under a parent at (5, 0, 0), a reset object stands
        // at (5, 0, 0) in the world.
        transform.LocalScale = Vector3.One;
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = Quaternion.Identity;
    }

    public static void DestroyChildren(Transform? transform)
    {
        if (transform == null)
            return;
        foreach (var child in transform.Children)
            EngineObject.Destroy(child.SceneObject);
    }

    public static void DestroyChildren(SceneObject sceneObject) => DestroyChildren(sceneObject.Transform);

    public static void DestroyChildrenAndGameObject(SceneObject sceneObject) => EngineObject.Destroy(sceneObject);

    /// <summary>Follows a path of names from a root. Where several roots bear the first name, the rest of the path decides.</summary>
    public static SceneObject? FindGameObject(string path)
    {
        var names = path.Split('/');
        // For "Map/Ships/Hull", each root named Map is followed through Ships to Hull, and a root
        // where a step fails drops out as null. Below the root there is no going back: of several
        // children named Ships only the first is tried. A path without a slash returns the first
        // root found.
        return FindGameObjectsWithName(names[0])
            .Select(root => names.Skip(1).Aggregate((SceneObject?)root, (at, name) => at == null ? null : FindChild(name, at)))
            .FirstOrDefault(found => found != null);
    }

    /// <summary>In all loaded scenes, inactive objects included.</summary>
    public static List<SceneObject> FindGameObjectsWithName(string rootName) =>
        Scenes.FindAll<Transform>(includeInactive: true).Where(transform => transform.Name == rootName).Select(transform => transform.SceneObject).ToList();

    /// <summary>
    /// Looks at direct children only; among equal names the first wins. FindRecursive goes deeper.
    /// </summary>
    public static SceneObject? FindChild(string childName, SceneObject root)
    {
        foreach (var child in root.Transform.Children)
            if (child.Name == childName)
                return child.SceneObject;
        return null;
    }

    /// <summary>The first below the object to bear the name, depth first.</summary>
    public static Transform? FindRecursive(Transform trm, string name)
    {
        foreach (var child in trm.Children)
        {
            // A child is tested before what lies below it, but its whole branch comes before its
            // next sibling, so a deep match under the first child beats the second child itself.
            // The object passed in at the start is never tested.
            var found = child.Name == name ? child : FindRecursive(child, name);
            if (found != null)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Being an extension method, it can be called on null.
    /// </summary>
    public static void SetActiveWithNullCheck(this SceneObject? sceneObject, bool active)
    {
        if (sceneObject != null)
            sceneObject.SetActive(active);
    }

    public static void SetGameObjectsActive(IList<SceneObject>? list, bool active)
    {
        // The null test stands in the loop condition, ahead of Count, so a null list ends the loop
        // at once. The entries themselves aren't tested.
        for (var i = 0; list != null && i < list.Count; i++)
            list[i].SetActive(active);
    }

    public static void SetLayerRecursive(SceneObject sceneObject, int layer)
    {
        // Sets the object first and then each child's branch in turn, inactive or not, as no state
        // is checked.
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Transform.Children)
            SetLayerRecursive(child.SceneObject, layer);
    }

    public static T GetOrAddComponent<T>(this SceneObject sceneObject) where T : Component, new()
    {
        var component = sceneObject.GetComponent<T>();
        // Adds one only where none is found, so repeated calls don't pile up components.
        return component == null ? sceneObject.AddComponent<T>() : component;
    }

    public static IList<T> FisherYatesCardDeckShuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            // Draws from the places not yet settled, i included, so an item may stay put; with 4
            // items and i = 2, j has to be 2 or 3. Drawing from the whole list each time would
            // favour some orders. The upper bound must be exclusive, since list.Count is no valid
            // index.
            var j = SharedDice.Range(i, list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }

        return list;
    }

    /// <summary>
    /// The shuffle works in place and returns the very list it was given, which is why the cast
    /// back to an array holds.
    /// </summary>
    public static T[] FisherYatesCardDeckShuffle<T>(T[] array) => (T[])FisherYatesCardDeckShuffle((IList<T>)array);
}
