/*
 * Yields two medians from one map: a system filled with fleets, then the galaxy with the camera
 * moving before each picture.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>What pictures of the map cost at 1920 by 1080, in processor time: other programs hardly change it.</summary>
public sealed class DrawnPictures : IGoals
{
    const int System = 1001;
    const int Fleets = 200;
    const int Pictures = 90;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var map = extent.Play(isDrawn: true, width: 1920, height: 1080);
        map.Fill(System, extent.Of(Fleets), 10);
        map.Run(60);
        yield return new($"A picture of a system with {Fleets} fleets, all cores together", Median(map, extent.Of(Pictures), static _ => { }), "ms");

        map.Leave(System);
        map.Run(60);
        var camera = NavigationSectionManager.Instance.NavigationManager.NavigationCamera;
        // The focus moves on by one along x before each picture, so no two of them are taken from
        // the same place.
        yield return new("A picture of the galaxy that moves, all cores together", Median(map, extent.Of(Pictures), picture => camera.SetFocusPositionNow(new Vector3(picture, 0, 0))), "ms");
    }

    /// <summary>
    /// Order reads the whole sequence first, yet prepare and DrawAlone still take turns, picture by
    /// picture. The upper middle counts: of 90 pictures the one at index 45 after sorting, of two
    /// the dearer.
    /// </summary>
    static double Median(PlayedMap map, int pictures, Action<int> prepare) => Enumerable.Range(0, pictures).Select(picture =>
    {
        prepare(picture);
        return map.DrawAlone();
    }).Order().ElementAt(pictures / 2);
}
