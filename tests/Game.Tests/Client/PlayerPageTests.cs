/*
 * Opens the pages of the player and of others in a running client and checks names, figures,
 * levels and looks, together with the badges for new portraits and frames. A test changes the
 * state on the server, directly through its services or by a control command, and then steps the
 * client until the change shows. WinLooks and News serve the two badge tests: the one wins two new
 * looks, the other reads their badge counts. Each test has a bench of its own, and the collection
 * keeps them from running side by side.
 */
using System;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Profiles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Input;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The pages of players, opened by clicks.</summary>
[Collection("one client")]
public sealed class PlayerPageTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EachPlayerHasAPage()
    {
        _bench.ArriveAtHome();
        // Makes sure that the panel is there at first; otherwise its absence after the click would
        // prove nothing.
        Assert.True(Hub.HudManager.IsPanelVisible(HUDElements.Missions));
        _bench.Click("menu");
        _bench.Pass(1);
        // A mission's notice would lie on the player's name.
        Assert.False(Hub.HudManager.IsPanelVisible(HUDElements.Missions));
        _bench.Click("who/page");
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(() => _bench.Texts.Contains("Fights won"));
        Assert.Equal((UserProfileManager.Instance.GetLocalUserProfile()!.Name, true), (_bench.TextOf("who/name"), _bench.Shows("actions/settings")));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);

        var neighbour = _bench.Server.Get<AccountBook>().All().First(static player => player.IsPlayedByServer);
        // 1234 is shown as "1,234". The wait below takes five characters beginning with "1,2",
        // thus 1,200 to 1,299, so a few more victories don't upset it.
        _bench.Server.Get<Deeds>().Count(neighbour.Id, Deeds.HostilesBeaten, 1234);
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(neighbour.Id));
        _bench.Await(SectionID.PlayerProfile);
        // The neighbour may have beaten some hostiles meanwhile.
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Length == 5 && text.StartsWith("1,2", StringComparison.Ordinal)));
        Assert.Contains(neighbour.Name, _bench.TextOf("who/name"));
        // The settings belong to one's own page, where the same check gave true.
        Assert.False(_bench.Shows("actions/settings"));
    }

    [Fact]
    public void NewsOfANewLevelLeadFromAnotherPlayersPageToOnesOwn()
    {
        _bench.ArriveAtHome();
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(_bench.Server.Get<AccountBook>().All().First(static player => player.IsPlayedByServer).Id));
        _bench.Await(SectionID.PlayerProfile);
        _bench.Control("give level 7");
        _bench.StepUntil(() => _bench.Texts.Contains("You have reached level 7"));
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        // The neighbour's page has a who/name too, so the wait ends by the text and not by the
        // element being there.
        _bench.StepUntil(() => _bench.Shows("who/name") && _bench.TextOf("who/name") == UserProfileManager.Instance.GetLocalUserProfile()!.Name);
    }

    [Fact]
    public void ANewLevelStandsOnOnesOwnPageAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Click("who/page");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Control("give level 7");
        _bench.StepUntil(() => _bench.Texts.Contains("You have reached level 7"));
        // Read without a further wait: the number must have changed by the time the banner is up.
        Assert.Equal("7", _bench.TextOf("who/level/number"));
    }

    [Fact]
    public void APageThatIsOpenedTwiceGetsItsFiguresAllTheSame()
    {
        _bench.ArriveAtHome();
        var neighbour = _bench.Server.Get<AccountBook>().All().First(static player => player.IsPlayedByServer);
        _bench.Server.Get<Deeds>().Count(neighbour.Id, Deeds.HostilesBeaten, 1234);
        // The figures come late, so the first visit is over before they arrive, and the second
        // begins while the first request may still be open.
        _bench.Control("delay player-stats 4");
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(neighbour.Id));
            _bench.Await(SectionID.PlayerProfile);
            _bench.Pass(0.5f);
            // The page is closed after the first visit alone; the second stays open for the
            // figures.
            if (visit == 0)
                _bench.Press(Key.Escape);
            _bench.Settle();
        }

        _bench.StepUntil(() =>
        {
            // Asserted within the condition, so that a notice of failure ends the test even if it
            // would go away before the figures come.
            Assert.False(_bench.Shows("failed"));
            return _bench.Texts.Any(static text => text.Length == 5 && text.StartsWith("1,2", StringComparison.Ordinal));
        });
    }

    /// <summary>Whoever closes the page at the portraits hasn't seen the frames, and is led to them the next time.</summary>
    [Fact]
    public void ANewFrameStaysNewUntilItWasOnView()
    {
        WinLooks();
        LookAtLooks();
        // The portraits count as seen after the first visit, the frames after the second: (1, 1)
        // becomes (0, 1), then (0, 0).
        Assert.Equal((0, 1), News);
        LookAtLooks();
        Assert.Equal((0, 0), News);

        void LookAtLooks()
        {
            // News reads the live counts, so the value is kept for comparison. It must not fall
            // while the page is open; the drop is checked by the caller once the page is closed.
            var before = News;
            _bench.Go(SectionID.AvatarSelection);
            _bench.Pass(1);
            Assert.Equal(before, News);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Starbase_Exterior);
        }
    }

    /// <summary>It stayed, as there was nothing left to look at.</summary>
    [Fact]
    public void ABadgeGoesWhenThePlayerHasLookedAtItAllOnAnotherDevice()
    {
        WinLooks();
        _bench.Pass(35);
        // Plays the other device: the stored flags are read, those of the cosmetics are set to 0
        // and the whole is saved again. The keys are copied first because the map is written to
        // inside the loop.
        _bench.SaveElsewhere(CloudSectionType.NewFlags, static flags =>
        {
            var seen = NewFlagDataCache.Parser.ParseFrom(flags);
            var looks = seen.Categories[(int)NewFlagType.InventoryItemCosmetics].ItemFlags;
            foreach (var look in looks.Keys.ToList())
                looks[look] = 0;
            return seen;
        });
        _bench.StepUntil(static () => News == (0, 0), 5);
    }

    /// <summary>A portrait and a frame.</summary>
    private void WinLooks()
    {
        _bench.ArriveAtHome();
        // Single throws unless the server knows exactly one person, the one who has just arrived.
        var player = _bench.Server.Get<AccountBook>().People().Single();
        foreach (var type in new[] { CosmeticType.Avatar, CosmeticType.Frame })
            _bench.Server.Get<Wardrobe>().Give(player, OrvexApp.Service<InventoryService>().GetAllCosmeticsOfType(type, ownedOnly: false).First(static item => !item.IsOwned).Cosmetic.Id);
        // The looks went straight into the server's wardrobe, past the client; the wait ends when
        // the client counts one new look of each type.
        _bench.Control("give resource 2 1");
        _bench.StepUntil(static () => News == (1, 1));
    }

    /// <summary>Of portraits and of frames.</summary>
    private static (long, long) News => (Hub.PipManager.GetPipCount(PipType.PlayerAvatars), Hub.PipManager.GetPipCount(PipType.AvatarFrames));

    [Fact]
    public void NewPlayersStandThereAtOnceAndComeTogether()
    {
        _bench.ArriveAtHome();
        var neighbours = _bench.Server.Get<AccountBook>().All().Where(static player => player.IsPlayedByServer).Take(10).ToList();
        _bench.StepUntil(static () => !UserProfileManager.Instance.IsLoadingUserProfiles);
        // Counted once earlier loads are over, as one of them would otherwise spoil the difference
        // of one request below.
        var asked = _bench.Asked("user_profile/profiles");
        // The profiles are handed out at once under the name given here. Later the same objects
        // carry the real names, so they are filled in place, and ten lookups share one request.
        var profiles = neighbours.ConvertAll(static player => UserProfileManager.Instance.GetUserProfile(player.Id, "Somebody", true));
        Assert.All(profiles, static profile => Assert.Equal("Somebody", profile!.Name));
        _bench.StepUntil(() => profiles.TrueForAll(static profile => profile!.IsFetched));
        Assert.Equal(neighbours.ConvertAll(static player => player.Name), profiles.ConvertAll(static profile => profile!.Name));
        Assert.Equal(asked + 1, _bench.Asked("user_profile/profiles"));

        // Opening somebody's page shows their present look.
        _bench.Server.Get<ProfileBook>().Wear(neighbours[0], 33);
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(neighbours[0].Id));
        _bench.Await(SectionID.PlayerProfile);
        // What the server books as 33 arrives at the client as frame 1003, on the profile object
        // that was fetched earlier.
        _bench.StepUntil(() => profiles[0]!.FrameId == 1003);
    }

    [Fact]
    public void AForeignFleetShowsItsOwnerAndHowHeLooksNow()
    {
        const long meeting = 1101;
        _bench.ArriveAtHome();
        // Taken before the restart, as Single would fail once a second person has signed in.
        var owner = _bench.Server.Get<AccountBook>().People().Single();
        _bench.Control($"send {meeting}");
        // Without its folder the client has forgotten who it was, so the next arrival is a new
        // player, while the server still has the first one and his fleet.
        _bench.Restart("MasterScene", static folder => Directory.Delete(Path.Combine(folder, "client"), recursive: true));
        _bench.ArriveAtHome();
        _bench.Control($"send {meeting}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData()!.CurrentState == FleetState.IdleInSpace, 200);
        _bench.OpenMap(new NodeAddress(meeting));
        FleetDeployedData? stranger = null;
        // The fleet is stored from within the condition; the wait ends when the first player's
        // fleet is seen idle among those of others.
        _bench.StepUntil(() => (stranger = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .FirstOrDefault(fleet => fleet.UserId == owner.Id && fleet.CurrentState == DeployedFleetState.Idle)) != null);

        var poi = POI.GetOfType(stranger!.ID, InteractableType.Fleet)!;
        _bench.BringIntoView(poi);
        _bench.Tap(poi);
        _bench.StepUntil(() => _bench.Shows("title/portrait") && _bench.TextOf("PreScanTargetWidget/title/name") == owner.Name);

        _bench.Server.Get<ProfileBook>().Wear(owner, 33);
        Assert.True(PlayerProfileManager.Instance.ShowPlayerProfile(owner.Id));
        _bench.Await(SectionID.PlayerProfile);
        _bench.StepUntil(() => UserProfileManager.Instance.GetUserProfile(owner.Id, null, false)!.FrameId == 1003);
    }
}
