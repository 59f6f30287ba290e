using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>The loaded scenes, and the ways to change them.</summary>
public static class Scenes
{
    private static readonly List<Scene> LoadedScenes = [];

    /// <summary>Holds the objects that outlive scene changes.</summary>
    public static Scene Kept { get; private set; } = new("");

    /// <summary>New objects go here.</summary>
    public static Scene Active { get; set; } = new("");

    public static IReadOnlyList<Scene> Loaded => LoadedScenes;

    /// <summary>
    /// Reads a packaged scene, or throws, and answers the step that brings its objects to life; set by the content loader.
    /// </summary>
    public static Func<string, Action<Scene>>? Builder { get; set; }

    /// <summary>A scene has all its objects; the flag tells whether it was added beside the others.</summary>
    public static event Action<Scene, bool>? SceneLoaded;

    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Loads a scene at once, in place of all others or beside them.</summary>
    public static Scene Load(string name, bool additive = false)
    {
        if (Builder is null)
        {
            throw new InvalidOperationException("No content is open, so no scene can be loaded.");
        }

        // A scene that can't be read leaves the others standing.
        var bringToLife = Builder(name);
        var old = additive ? [] : LoadedScenes.ToArray();
        var scene = new Scene(name);
        LoadedScenes.Add(scene);
        if (!additive || LoadedScenes.Count == 1)
        {
            Active = scene;
        }

        foreach (var s in old)
        {
            Unload(s);
        }

        bringToLife(scene);
        scene.IsLoaded = true;
        Clock.NoteSceneLoaded();
        SceneLoaded?.Raise(scene, additive);
        return scene;
    }

    /// <summary>Loads a scene over the next frame or more; poll <see cref="SceneLoad.IsDone"/> or wait for it in a routine.</summary>
    public static SceneLoad LoadAsync(string name, bool additive = false)
    {
        var load = new SceneLoad();
        Routines.Start(null, Steps());
        return load;

        IEnumerator Steps()
        {
            yield return null;
            try
            {
                load.Scene = Load(name, additive);
            }
            catch (Exception e)
            {
                load.Error = e.Message;
                Log.Exception(e);
            }

            load.Progress = 1;
            load.IsDone = true;
        }
    }

    public static Scene? Find(string name) => LoadedScenes.Find(s => s.Name == name);

    /// <summary>Does nothing for a scene that isn't loaded any more.</summary>
    public static void Unload(Scene scene)
    {
        if (LoadedScenes.Contains(scene))
        {
            End(scene);
            SceneUnloaded?.Raise(scene);
        }
    }

    private static void End(Scene scene)
    {
        // An object that is ending already asked for this itself, and leaves when its last hook is over.
        while (scene.Roots.LastOrDefault(static o => !o.IsEnding) is { } root)
        {
            EngineObject.DestroyNow(root);
        }

        LoadedScenes.Remove(scene);
        scene.IsLoaded = false;
        if (ReferenceEquals(Active, scene))
        {
            Active = LoadedScenes.Count > 0 ? LoadedScenes[^1] : new Scene("");
        }
    }

    /// <summary>All live objects with a component of the type, in scene order.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in Everywhere())
        {
            foreach (var root in scene.Roots)
            {
                root.GetComponentsInChildren(found, includeInactive);
            }
        }

        return found;
    }

    public static T? FindAny<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in Everywhere())
        {
            foreach (var root in scene.Roots)
            {
                if (root.GetComponentInChildren<T>(includeInactive) is { } found)
                {
                    return found;
                }
            }
        }

        return null;
    }

    /// <summary>Calls every created component in the loaded scenes; for the rare messages that all may want.</summary>
    internal static void TellAll(Action<Behaviour> hook)
    {
        foreach (var b in FindAll<Behaviour>(includeInactive: false))
        {
            // A component that was told before may have ended this one.
            if (b is { IsCreated: true, IsDestroyed: false })
            {
                Guard.Run(b, hook);
            }
        }
    }

    /// <summary>The first active object with the tag.</summary>
    public static SceneObject? FindWithTag(string tag)
    {
        foreach (var scene in Everywhere())
        {
            foreach (var root in scene.Roots)
            {
                if (FindWithTag(root, tag) is { } found)
                {
                    return found;
                }
            }
        }

        return null;
    }

    /// <summary>Puts an object, as a root, into another scene.</summary>
    public static void Move(SceneObject root, Scene to)
    {
        if (root.Transform.Parent is not null)
        {
            root.Transform.SetParent(null);
        }

        root.Scene?.RemoveRoot(root);
        root.BecomeInstance(to);
        to.AddRoot(root);
    }

    /// <summary>Ends every object, for tests and for the end of the program.</summary>
    internal static void Clear()
    {
        // Whoever leaves may still ask for somebody and so bring them back, also into a scene that has ended.
        while (Everywhere().FirstOrDefault(static s => LoadedScenes.Contains(s) || s.Roots.Any(static o => !o.IsEnding)) is { } scene)
        {
            End(scene);
        }

        SceneLoaded = null;
        SceneUnloaded = null;
        Kept = new Scene("");
        Active = new Scene("");
    }

    private static SceneObject? FindWithTag(SceneObject o, string tag)
    {
        if (!o.ActiveInHierarchy || o.Tag == tag)
        {
            return o.ActiveInHierarchy ? o : null;
        }

        foreach (var child in o.Transform.Children)
        {
            if (FindWithTag(child.SceneObject, tag) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static IEnumerable<Scene> Everywhere()
    {
        yield return Kept;
        if (!LoadedScenes.Contains(Active))
        {
            yield return Active;
        }

        for (var i = 0; i < LoadedScenes.Count; i++)
        {
            yield return LoadedScenes[i];
        }
    }
}
