/*
 * Covers the badges' manager and the widget that shows their counts. The first test gives a
 * PipManager one type manager that throws at a chosen step and one that notes its calls, and
 * compares the notes with the log. The other two set counts on pip types and read the sum, icon
 * and colour from a widget registered with the hub.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Tests.Ui;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Notifications;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class BadgeTests : HubTest
{
    /// <summary>
    /// Static, because the manager is given types and makes the instances itself. The test clears
    /// the list first, since it outlives each case.
    /// </summary>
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
        // Broken stands before Whole, so Whole's notes prove that a failure doesn't stop those
        // behind it.
        var badges = new PipManager([typeof(Broken), typeof(Whole)]);
        UserPrefs.ChangeCurrentAccount("somebody");
        badges.Forget();

        Assert.Equal(["made", "signed in", "left"], Heard);
        // Single also demands that one failure is logged once and that the other steps add no
        // line.
        Assert.StartsWith($"Broken failed {when}: System.InvalidOperationException: {step}", Log.Lines.Single(static line => line.StartsWith("Broken", StringComparison.Ordinal)));
    }

    /// <summary>Else the menu says 2 where one button in it has a mark, or the one or the other by what was counted last.</summary>
    [Fact]
    public void AMenuCountsWhatItsButtonsShow()
    {
        var menu = new SceneObject("menu").AddComponent<NotificationPipWidget>();
        menu.PipType = new PipTypeFilter([PipType.LoyaltyChests, PipType.InGameNews]);
        Hub.PipManager.RegisterPip(menu);
        PipType.LoyaltyChests.SetCount(2, PipNotificationIconType.ExclamationMark);
        // Two chests under an exclamation mark show as one mark, so they add 1 and not 2.
        Assert.Equal((1, PipNotificationIconType.ExclamationMark), (menu.Count, menu.IconType));
        PipType.InGameNews.SetCount(2);
        // The mark is set again after the number, to show that the order doesn't matter: 1 for the
        // mark and 2 for the news make 3, and a number wins over a mark.
        PipType.LoyaltyChests.SetCount(2, PipNotificationIconType.ExclamationMark);
        Assert.Equal((3, PipNotificationIconType.Number), (menu.Count, menu.IconType));
    }

    /// <summary>Three offers that become three gifts don't change the number.</summary>
    [Fact]
    public void OnlyWhatWaitsIsRed()
    {
        var red = Color.FromRgba(0xFF0000FF);
        var badge = AuthoredScreen.Make("""
            <Object><NotificationPipWidget ground="#ground" waits="#FF0000" rests="#000000" pipTypeFilter="FactionsAmaryn FactionsAmarynFree" /><Object name="ground"><Box /></Object></Object>
            """).GetComponent<NotificationPipWidget>()!;
        var ground = badge.SceneObject.Find("ground")!.GetComponent<Box>()!;
        Hub.PipManager.RegisterPip(badge);
        PipType.FactionsAmaryn.SetCount(3);
        // Three that rest give a black ground; the same three under the Free type give a red one.
        // So the colour follows the type and not the count.
        Assert.Equal((3, Color.Black), (badge.Count, ground.Color));
        PipType.FactionsAmarynFree.SetCount(3);
        PipType.FactionsAmaryn.SetCount(0);
        Assert.Equal((3, red), (badge.Count, ground.Color));
    }

    sealed class Broken : IPipTypeManager
    {
        public Broken() => FailAt("made");

        public void Initialize() => FailAt("signed in");

        public void Clear() => FailAt("left");

        static void FailAt(string step)
        {
            // Throws only at the step of the current case; at the other steps Broken does nothing.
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
