using System;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ComponentsTests
{
    [Fact]
    public void ClassesThatNeedEachOtherInACircleAreAllNamed()
    {
        using var components = new Components();
        Assert.Contains("Hen > Egg > Nest > Hen.", Assert.Throws<InvalidOperationException>(components.Get<Farm>).Message);
    }

#pragma warning disable CS9113 // They only ask for each other.
    private sealed class Farm(Hen hen);

    private sealed class Hen(Egg egg);

    private sealed class Egg(Nest nest);

    private sealed class Nest(Hen hen);
}
