using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Orvex.Notifications;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class BadgeTests : HubTest
{
    static readonly List<string> Heard = [];
    static string? fault;

    [Theory]
    [InlineData("made", "while it was made")]
    [InlineData("signed in", "when a player signed in")]
    [InlineData("left", "when the player left")]
    public void OneThatFailsCostsItselfOnlyAndIsNamed(string step, string when)
    {
        Heard.Clear();
        fault = step;
        var badges = new PipManager([typeof(Broken), typeof(Whole)]);
        UserPrefs.ChangeCurrentAccount("somebody");
        badges.OnApplicationReload();

        Assert.Equal(["made", "signed in", "left"], Heard);
        Assert.StartsWith($"Broken failed {when}: System.InvalidOperationException: {step}", Log.Lines.Single(static line => line.StartsWith("Broken", StringComparison.Ordinal)));
    }

    sealed class Broken : IPipTypeManager
    {
        public Broken() => FailAt("made");

        public void Initialize() => FailAt("signed in");

        public void Clear() => FailAt("left");

        static void FailAt(string step)
        {
            if (step == fault)
                throw new InvalidOperationException(step);
        }
    }

    sealed class Whole : IPipTypeManager
    {
        public Whole() => Heard.Add("made");

        public void Initialize() => Heard.Add("signed in");

        public void Clear() => Heard.Add("left");
    }
}
