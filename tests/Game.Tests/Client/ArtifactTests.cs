/*
 * Plays the artifact hall through a PlayBench: control commands give modules, chests and
 * resources, clicks do what the player would do, and the asserts compare the screen with the
 * client's managers and the server's tables. One test follows a single artifact from the crates to
 * level ten and its effect on a fleet, the other reads what the cards of the hall say. Both begin
 * with ArriveAtHome and let some time pass after a command before they look at its result. xUnit
 * builds a new instance for each test, so each has its own bench, which Dispose ends.
 */
using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Fleets;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.ArtifactHall;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>
/// The client is reached through statics such as Hub and ArtifactHallManager.Instance, so two of
/// these tests at once would act on the same state. xUnit doesn't run the tests of one collection
/// in parallel.
/// </summary>
[Collection("one client")]
public sealed class ArtifactTests : IDisposable
{
    /// <summary>
    /// Ids of the pieces, as they stand in ArtifactResourceId and in the command "give resource",
    /// not ids of the artifacts themselves.
    /// </summary>
    private const long Bench = 431, Whistle = 437;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>From the crate to the last level, by clicks.</summary>
    [Fact]
    public void AnArtifactIsFoundRaisedToItsLastLevelAndFelt()
    {
        _bench.ArriveAtHome();
        // The level of this module limits the levels of the artifacts: with 4 the Whistle gets as
        // far as level 9, and with 5, given further down, to level 10.
        _bench.Control("give module 73 4");
        _bench.Control("give chest 2");
        _bench.Control("give chest 2");
        _bench.Pass(2);
        Assert.All(ArtifactHallManager.Instance.GetAllArtifacts(), static artifact => Assert.True(artifact.IsLocked));
        // Which artifact a crate has pieces for is left open, so the loop opens crates until the
        // player owns a piece of at least one. Each round has to collect before the amounts are
        // looked at again.
        while (!ArtifactHallManager.Instance.GetAllArtifacts().Any(static artifact => PlayerResourcesManager.Instance.GetOwnedResourceAmount(artifact.ArtifactResourceId) > 0))
        {
            Await(SectionID.InventoryList);
            _bench.Click("picked/content/use/button");
            _bench.StepUntil(() => _bench.Shows("stage/collect"));
            _bench.Pass(1);
            Assert.Equal("CONTINUE", _bench.TextOf("stage/collect"));
            _bench.Click("stage/collect");
            _bench.Pass(2);
        }

        // The hall tells once what it is for, and lets go whoever doesn't want to hear it now.
        _bench.LeaveFor(SectionID.ArtifactHall_Inventory);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.SlideShowDialog);
        _bench.Pass(1);

        // Whoever is led elsewhere from here would see it there.
        Assert.False(_bench.Shows("ArtifactHallInventoryViewController"));
        // Escape must lead on to the hall. The section is checked again after some time, because
        // being there for a moment would already satisfy StepUntil.
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.ArtifactHall_Inventory);
        _bench.Pass(2);
        Assert.Equal(SectionID.ArtifactHall_Inventory, Hub.SectionManager.CurrentSection);
        _bench.Click("head/right/help");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.SlideShowDialog);
        _bench.Pass(1);
        _bench.Click("box/next");
        _bench.Click("box/next");
        _bench.Click("box/close");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.ArtifactHall_Inventory);
        _bench.Pass(2);
        Assert.Equal(SectionID.ArtifactHall_Inventory, Hub.SectionManager.CurrentSection);

        var whistle = ArtifactHallManager.Instance.GetAllArtifacts().Single(static artifact => artifact.ArtifactResourceId == Whistle);
        var fleet = OrvexApp.Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var ship = _bench.Server.Get<Ships>().In(fleet.ID)[0];
        // Both values have to be taken before the first level is ordered, as the end of the test
        // compares with them.
        var (firepower, attack) = (Firepower(), fleet.GetStat(StatType.Attack).CurrentValue);
        _bench.ClickText("Pilot’s Whistle");
        _bench.StepUntil(() => _bench.Shows("about/next/order"));
        _bench.Pass(1);

        // Without pieces nobody asks the server.
        _bench.Click("about/next/order");
        _bench.Pass(1);
        // Zero can be expected because nothing was ordered on this bench before.
        Assert.Equal(0, _bench.Asked("research/research_project"));
        _bench.ClickText("CLOSE");
        _bench.Pass(1);

        _bench.Control($"give resource {Whistle} 1000");
        _bench.Control("give resource 3166971098 1000");
        _bench.Pass(2);

        // The crates may have brought enough for others, too.
        Assert.True(whistle.CanUpgrade);
        // While the Whistle can still take pieces, the inventory offers no use for them; the
        // opposite is checked after level 9.
        Assert.False(Hub.InventoryManager.HasUse(Pieces()));
        Assert.Equal(ArtifactHallManager.Instance.GetAllArtifacts().Count(static artifact => artifact.CanUpgrade), Hub.PipManager.GetPipCount(PipType.ArtifactHallItems));
        for (var level = 1; level <= 9; level++)
        {
            // A new level may show more of the artifacts; the one on the screen goes on.
            if (level == 3)
                _bench.Control("give level 9");
            RaiseTo(level);
        }

        // The artifact needs no more pieces, so that the rest can become dust.
        Assert.True(Hub.InventoryManager.HasUse(Pieces()));

        // The last level needs a larger hall.
        Assert.False(whistle.CanUpgrade);
        _bench.Control("give module 73 5");
        _bench.Pass(2);
        RaiseTo(10);
        Assert.True(whistle.IsMaxLevel);
        Assert.False(_bench.Shows("about/next/order"));
        // The ten levels add 20 percent. The third argument is a tolerance of one percent of the
        // starting value: from 500 the expected result is 600, and 595 to 605 would pass.
        // Firepower comes from the server and attack from the client, so both have to count the
        // artifact.
        Assert.Equal(firepower * 1.2, Firepower(), firepower / 100);
        Assert.Equal(attack * 1.2, fleet.GetStat(StatType.Attack).CurrentValue, attack / 100);

        // Looks the item up anew on each call, so that both checks see the inventory of their
        // moment.
        static InventoryItem Pieces() => Hub.InventoryManager.FindInventoryItemByRefId(InventoryId.Resources, Whistle)!;

        double Firepower() => _bench.Server.Get<ShipSpecs>().Of(ship).Firepower;

        // One click orders one level, so the argument has to be the current level plus one; with a
        // larger number the wait would not be met. The level is read from the same artifact object
        // throughout.
        void RaiseTo(int level)
        {
            _bench.Click("about/next/order");
            _bench.StepUntil(() => whistle.CurrentLevel == level);
            _bench.Pass(1);
        }
    }

    [Fact]
    public void EachCardOfTheHallSaysWhatItsArtifactLacksOrCallsToIt()
    {
        _bench.ArriveAtHome();
        // A hall of level 1 lets an artifact reach level 3, which the second half of this test
        // relies on.
        _bench.Control("give module 73 1");
        // 12 pieces are too few for the first level of the Whistle, 15 are enough for the Bench,
        // so that one card of each kind is on the screen.
        _bench.Control($"give resource {Whistle} 12");
        _bench.Control($"give resource {Bench} 15");
        _bench.Pass(2);
        OpenHall();
        // The number missing is worked out from the cost of the next level: if that were 20, the
        // card would have to say 8.
        Assert.Equal(($"Pieces missing: {Get(Whistle).UpgradeResourceData!.Amount - 12}", false), Told("Pilot’s Whistle"));
        Assert.Equal(("All pieces are here", true), Told("Waiting Bench"));
        Assert.Equal(1, _bench.Texts.Count(static text => text == "RESTORE"));
        _bench.ClickText("Waiting Bench");
        _bench.StepUntil(() => _bench.Shows("about/next/order"));
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Texts, static text => text is "In pieces" or "For the next level");

        // Its fourth level needs a larger hall.
        _bench.Control($"give resource {Bench} 100");
        _bench.Control($"give resource {ArtifactHallManager.ArtifactDustResourceId} 1000");
        _bench.Pass(2);
        var bench = Get(Bench);
        for (var level = 1; level <= 3; level++)
        {
            // The order goes to the manager directly, without the page. Each one has to arrive
            // before the next is given, hence the wait for the level.
            ArtifactHallManager.Instance.UpgradeArtifact(bench);
            _bench.StepUntil(() => bench.CurrentLevel == level);
            _bench.Pass(0.5f);
        }

        _bench.GoHome();
        OpenHall();
        Assert.Contains("Requires Artifact Hall level 2.", _bench.Texts);
        // Neither card may call to its artifact now: the Whistle still lacks pieces, and the Bench
        // lacks a larger hall.
        Assert.DoesNotContain("RESTORE", _bench.Texts);
        Assert.DoesNotContain("UPGRADE", _bench.Texts);

        // On its page the button says so, too, until the hall is larger.
        _bench.ClickText("Waiting Bench");
        _bench.StepUntil(() => _bench.Shows("about/next/order"));
        _bench.Pass(1);
        // The three levels above have asked the server already, so the count is compared with this
        // one and not with zero.
        var asked = _bench.Asked("research/research_project");
        _bench.Click("about/next/order");
        _bench.StepUntil(() => _bench.Texts.Contains("Requires Artifact Hall level 2."));
        Assert.Equal(asked, _bench.Asked("research/research_project"));
        _bench.Control("give module 73 2");
        // The page stays open while the module grows, so the button has to come alive without
        // being opened anew.
        _bench.StepUntil(() => _bench.Find("about/next/order").GetComponent<GenericButtonWidget>()!.Interactable);

        static Artifact Get(long pieces) => ArtifactHallManager.Instance.GetAllArtifacts().Single(artifact => artifact.ArtifactResourceId == pieces);

        // Finds the card by the name it shows, and fails if no card or more than one has it.
        // IsReady is ActiveInHierarchy, so the mark also counts as off when something above it is
        // hidden.
        static (string Pieces, bool IsReady) Told(string name)
        {
            var card = Scenes.FindAll<ArtifactHallInventoryItemWidget>().Single(card => card.SceneObject.Find("name")!.GetComponent<Label>()!.Layout.Text == name).SceneObject;
            return (card.Find("pieces")!.GetComponent<Label>()!.Layout.Text, card.Find("ready")!.ActiveInHierarchy);
        }
    }

    /// <summary>
    /// Works whether or not the slide show comes up: time passes first so that it can appear, and
    /// Escape is pressed only if it is the current section.
    /// </summary>
    private void OpenHall()
    {
        _bench.LeaveFor(SectionID.ArtifactHall_Inventory);
        _bench.Pass(3);
        if (SectionID.SlideShowDialog.IsCurrent)
            _bench.Press(Key.Escape);
        _bench.Await(SectionID.ArtifactHall_Inventory);
        _bench.Pass(1);
    }

    private void Await(SectionID section)
    {
        _bench.Go(section);
        _bench.Pass(1);
    }
}
