/*
 * Makes copies of one fleet and moves them in two ways. The first belongs to the Warp routine,
 * which sends triggers to its animator without end, while OnUpdate carries all others round their
 * circles. OnStarted fills the array and then starts the routine, so count has to be at least 1.
 */
using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Fleets under way on circles, one of which warps and leaps away and comes back, again and again.</summary>
public sealed class MotionStage : Behaviour
{
    [Stored] SceneObject fleet;
    [Stored] int count = 12;
    [Stored] float speed = 16;

    /// <summary>What runs over a hull that leaps.</summary>
    [Stored] AssetBundleResource leap = new();

    Transform[] fleets = [];

    protected override void OnStarted()
    {
        fleets = new Transform[count];
        for (var i = 0; i < count; i++)
        {
            fleets[i] = Instantiate(fleet, Transform).Transform;
            fleets[i].SceneObject.SetActive(true);
        }

        StartRoutine(Warp(fleets[0].GetComponent<Animator>()!));
    }

    protected override void OnUpdate()
    {
        // Starts at 1 because the fleet at 0 is left to its animator.
        for (var i = 1; i < count; i++)
        {
            // Gives four circles, of 40, 62, 84 and 106: fleet 4 takes the first and fleet 1 the
            // second.
            var radius = 40 + i % 4 * 22;
            // Divided by the radius, so fleets on wide and narrow circles cover the same distance
            // in a second. At speed 16 and radius 40 that is 0.4 radians.
            var turn = i * 2.4f + Clock.Time * speed / radius;
            fleets[i].LocalPosition = new Vector3(MathF.Cos((float)turn), 0, MathF.Sin((float)turn)) * radius;
            // The direction in which the position changes, so a fleet looks where it is going.
            fleets[i].LocalRotation = Turns.Look(new Vector3(-MathF.Sin((float)turn), 0, MathF.Cos((float)turn)));
        }
    }

    IEnumerator Warp(Animator animator)
    {
        yield return WaitForLoadedResource.LoadAndWait(leap, SceneObject, bootStrapLoad: true);
        var hull = fleets[0].GetComponentInChildren<HullView>()!.Transform;
        // Begins with a warp and then takes turns with the leap.
        for (var isLeap = false; ; isLeap = !isLeap)
        {
            yield return 0.5f;
            ShowLeap();
            animator.SetTrigger(isLeap ? "InstantWarpStartTrigger" : "WarpStartTrigger");
            yield return 3f;
            ShowLeap();
            animator.SetTrigger(isLeap ? "InstantWarpEndTrigger" : "WarpEndTrigger");
            yield return 1.5f;

            void ShowLeap()
            {
                // Does nothing in a warp, and without the loaded effect the leap goes on with its
                // triggers alone.
                if (isLeap && leap.LoadedResource is SceneObject effect)
                    Instantiate(effect, hull).SetActive(true);
            }
        }
    }
}
