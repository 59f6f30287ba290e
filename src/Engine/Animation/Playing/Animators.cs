using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Steps the animators that have something to do.</summary>
internal static class Animators
{
    private static readonly List<Animator> Awake = [];
    private static readonly List<SceneObject> Touched = [];
    private static readonly HashSet<int> TouchedIds = [];

    public static void Add(Animator animator) => Awake.Add(animator);

    /// <summary>The object has new values, of which its components hear once all animators are done.</summary>
    public static void Touch(SceneObject o)
    {
        if (TouchedIds.Add(o.InstanceId))
        {
            Touched.Add(o);
        }
    }

    public static void Step()
    {
        // What wakes during the step waits for the next frame.
        var count = Awake.Count;
        for (var i = 0; i < count; i++)
        {
            Guard.Run(Awake[i], static a => a.Step());
        }

        Awake.RemoveAll(static a => a.TrySleep());
        TellTouched();
    }

    public static void TellTouched()
    {
        for (var i = 0; i < Touched.Count; i++)
        {
            var components = Touched[i].Components;
            for (var c = 0; c < components.Count; c++)
            {
                if (components[c] is Behaviour { IsCreated: true } b)
                {
                    Guard.Run(b, Behaviour.Hooks.Animated);
                }
            }
        }

        Touched.Clear();
        TouchedIds.Clear();
    }

    public static void Clear()
    {
        Awake.Clear();
        Touched.Clear();
        TouchedIds.Clear();
    }
}
