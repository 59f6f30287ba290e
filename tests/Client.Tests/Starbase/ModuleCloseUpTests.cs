using System;
using System.Numerics;
using Vantro.Orvex.Starbase;
using Xunit;

namespace Orvex.Client.Tests.Starbase;

public class ModuleCloseUpTests
{
    /// <summary>From its top to the edge of its foot, whatever its shape.</summary>
    [Theory]
    [InlineData(314, 125, 24)]
    [InlineData(160, 89, 24)]
    [InlineData(25, 110, 48)]
    [InlineData(60, 89, 40)]
    [InlineData(6, 84, 48)]
    public void AModuleIsInViewWithRoomAboveAndBelow(float high, float reach, float elevation)
    {
        const float fieldOfView = 38;
        var (height, distance) = ModuleCloseUp.Frame(0, high, reach, elevation, fieldOfView);
        var (sin, cos) = MathF.SinCos(elevation * MathF.PI / 180);
        var (top, foot) = (Math.Max(OnScreen(new Vector2(0, high)), OnScreen(new Vector2(-reach, 0))), OnScreen(new Vector2(reach, 0)));
        Assert.InRange(top, 0, 0.85f);
        Assert.InRange(foot, -0.85f, 0);
        Assert.Equal(top, -foot, 0.16f);

        // From -1 at the lower edge to 1 at the upper one; x leads towards the camera.
        float OnScreen(Vector2 place) => ((place.Y - height) * cos - place.X * sin) / (distance - (place.Y - height) * sin - place.X * cos) / MathF.Tan(fieldOfView * MathF.PI / 360);
    }
}
