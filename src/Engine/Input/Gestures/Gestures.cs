using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>The recognisers at work. They see the touches of a frame right after the input, before the user interface does.</summary>
public static class Gestures
{
    private static readonly Vector2 DesignSize = new(1920, 1080);
    private static readonly List<GestureRecognizer> Members = [];
    private static bool isBlocked;

    /// <summary>Keeps all touches from the recognisers, as while a loading screen shows. Gestures under way end.</summary>
    public static bool IsBlocked
    {
        get => isBlocked;
        set
        {
            isBlocked = value;
            if (value)
            {
                for (var i = 0; i < Members.Count; i++)
                {
                    Members[i].Reset();
                }
            }
        }
    }

    /// <summary>Set by whoever moves the scene by a pan, for those that must not act meanwhile.</summary>
    public static bool IsPanning { get; set; }

    /// <summary>Pixels of the screen for a unit of the size that gestures are designed for.</summary>
    public static Vector2 Scale => Screen.Size / DesignSize;

    /// <summary>The scale as one number, for distances.</summary>
    public static float DistanceFactor => (Scale.X + Scale.Y) / 2;

    /// <summary>Does nothing for one that is there already.</summary>
    public static void Add(GestureRecognizer recognizer)
    {
        if (!Members.Contains(recognizer))
        {
            Members.Add(recognizer);
        }
    }

    public static void Remove(GestureRecognizer recognizer)
    {
        if (Members.Remove(recognizer))
        {
            recognizer.Reset();
        }
    }

    public static void RemoveAll()
    {
        while (Members.Count > 0)
        {
            Remove(Members[^1]);
        }
    }

    internal static void Step()
    {
        if (IsBlocked || Touches.Count == 0)
        {
            return;
        }

        // A listener may remove recognisers, its own included.
        Pass.Over(Members, static member =>
        {
            try
            {
                member.Step(Touches.All);
            }
            catch (Exception e)
            {
                Log.Exception(e);
                member.Reset();
            }
        });
    }
}
