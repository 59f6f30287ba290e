using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>What a player sees of the fleets in a system, counted from the scene as it stands.</summary>
/// <param name="InView">Fleets on the screen.</param>
/// <param name="OnCourse">Those under way to somewhere.</param>
/// <param name="Ships">Those that have the models of their ships.</param>
/// <param name="Labels">Names that can be read.</param>
public readonly record struct Crowd(int InView, int OnCourse, int Ships, int Labels)
{
    /// <summary>Around the star, in units of its system.</summary>
    public const int Radius = 560;

    public static Crowd Count()
    {
        var camera = NavigationSectionManager.Instance.NavigationManager.ViewData.Camera.MainCamera;
        var screen = new Rect(Vector2.Zero, Screen.Size);
        var seen = Scenes.FindAll<NavigationFleetEntity>().Where(fleet => fleet.Data != null && IsSeen(fleet.Transform.Position)).ToList();
        return new(seen.Count, seen.Count(static fleet => fleet.Data.ActiveCourse != null), seen.Count(static fleet => fleet.MeshSelector.LoadedObject != null),
            Scenes.FindAll<NavigationFleetWidget>().Count(static label => label.GetComponent<CanvasGroup>() is { Alpha: > 0 }));

        bool IsSeen(Vector3 place) => camera.WorldToScreen(place) is var at && at.Z > 0 && screen.Contains(new Vector2(at.X, at.Y));
    }

    /// <summary>How many fleets are elsewhere than they were a second ago.</summary>
    public static int CountMoving(PlayedMap map)
    {
        var places = Scenes.FindAll<NavigationFleetEntity>().ToDictionary(static fleet => fleet, static fleet => fleet.Transform.Position);
        map.Run(30);
        return places.Count(static fleet => fleet.Key != null && Vector3.Distance(fleet.Key.Transform.Position, fleet.Value) > 0.1f);
    }
}
