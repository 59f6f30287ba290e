using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Galaxy;

public sealed class RealmMapTests
{
    private static readonly Color s_red = new(1, 0, 0, 1);
    private static readonly Color s_blue = new(0, 0, 1, 1);

    [Fact]
    public void ASpaceHasTheColourOfWhoRulesItAndEndsBetweenTheStars()
    {
        var galaxy = new OptimisedGalaxy { XCoords = { -1000, -700, 0, 1000 }, YCoords = { 0, 0, 0, 600 }, Factions = { 1, 1, -1, 2 } };
        var picture = RealmMap.Draw(galaxy, 2000, new Dictionary<long, Color?> { [1] = s_red, [2] = s_blue, [-1] = null });

        Color At(int x, int y) => picture.GetPixel((x + 2000) * picture.Width / 4000, (y + 2000) * picture.Height / 4000);
        Assert.Equal((s_red, s_blue), (At(-1000, 0), At(1000, 600)));
        Assert.Equal((0, 0, 0), (At(0, 0).A, At(1000, -600).A, At(-1900, 1900).A));
        Assert.InRange(At(-420, 0).A, 0.05f, 0.95f);
    }
}
