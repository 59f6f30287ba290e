using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Halvane;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.DeepLinking;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Interstitial;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Links into the game, as a player follows them. They come from anybody.</summary>
[Collection("one client")]
public sealed class DeepLinkTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheLastLinkBeforeTheGameIsFollowedOnArrival()
    {
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/settings");
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/settings/page?number=1");
        HalvanePlatform.Instance.HandleNativeOpenUrl("no link");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.GameSettings);
        _bench.Pass(1);
        Assert.Equal("Graphics", _bench.TextOf("header/title"));

        MessageBox.ShowIncompleteFeatureMessageBox("<link=drevan://link/home>HOME</link>", null);
        _bench.StepUntil(() => _bench.Shows("viewport/text"));
        _bench.Pass(1);
        var text = _bench.Find("viewport/text").GetComponent<Label>()!;
        var (start, size) = (((RectTransform)text.Transform).ScreenRect.Min, ((RectTransform)text.Transform).ScreenRect.Size);
        var points = Enumerable.Range(0, 1600).Select(i => start + size * new Vector2(i % 80 / 80f, i / 80 / 20f));
        _bench.Click(points.First(point => text.LinkAt(point) is not null));
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        Assert.False(Hub.DeepLinkingManager!.Processing);
    }

    /// <summary>A member of an alliance follows all of them, those with a parameter to something that exists.</summary>
    [Fact]
    public void EveryLinkLeadsToItsPlace()
    {
        var named = new Dictionary<string, object>
        {
            ["event"] = "hunt", ["items/tab"] = "materials", ["message"] = 101, ["news"] = 1, ["ship"] = 2, ["shop/offer"] = 1003, ["shop/group"] = 2,
            ["events/group"] = 101, ["embassy"] = 9001, ["takeover"] = 9001, ["faction"] = 1, ["settings/page"] = 1
        };
        _bench.ArriveAtHome();
        _bench.TolerateSecondScreens();
        foreach (var command in new[] { "give all", "give level 8", "alliance join IRON", "event hunt begin 0 9000", "event builders_lab begin 0 9000" })
            _bench.Control(command);
        _bench.RestartAll("MasterScene", away: 2 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => InterstitialManager.Instance.IsInterstitialIdValid("101"));
        named["star"] = OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System;
        var lost = new List<string>();
        GameClient.OpenedPages.Clear();
        foreach (var link in Hub.DeepLinkingManager!.DeepLinkData.DeepLinks.Where(static link => link.SectionID != SectionID.Interstitial || link is InterstitialDeepLink))
        {
            GoTo(link.SectionID == SectionID.Starbase_Exterior ? SectionID.Starbase_Interior : SectionID.Starbase_Exterior);
            Assert.True(Hub.App.OpenUrl(string.Format(CultureInfo.InvariantCulture, link.UriPath, named.GetValueOrDefault(link.BaseUri["drevan://link/".Length..]))));
            _bench.Pass(0.2f);
            _bench.StepUntil(static () => !Hub.DeepLinkingManager!.Processing && !Hub.SectionManager.IsSectionChangeInProgress);

            // Some places explain themselves first. Help is a page in the browser, and there is nothing to say about a refinery that stands.
            var isTold = link is ShowHelpDeepLink ? GameClient.OpenedPages.TryDequeue(out var page) && page.Contains("/customer-support/") : link is RefineryShopFallbackDeepLink;
            if (!isTold && link.SectionID != Hub.SectionManager.CurrentSection
                && (Hub.SectionManager.CurrentSection, Hub.SectionManager.PreviousSection) != (SectionID.SlideShowDialog, link.SectionID))
                lost.Add($"{link.UriPath} leads to {Hub.SectionManager.CurrentSection}");
            _bench.Pass(1);
            if (MessageBox.IsMessageBoxVisible)
                _bench.Press(Key.Escape);
        }

        Assert.True(lost.Count == 0, string.Join('\n', lost));

        // Whoever has everything finds something in each tab of the inventory. One that stays empty even then is of no use to anybody.
        var tabs = Enumerable.Range(0, InventoryTabOptions.Length).Select(InventoryTabOptions.IndexToKey);
        Assert.Equal("", string.Join(", ", tabs.Where(static tab => Hub.InventoryManager.GetContextForInventoryTab(tab).ListCount == 0)));

        void GoTo(SectionID section) => _bench.StepUntil(() =>
            !Hub.SectionManager.TriggerSectionChange(section, null) && Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress);
    }

    /// <summary>It comes before the game has asked for its offers and events.</summary>
    [Fact]
    public void ALinkThatStartsTheGameLeadsToWhatItNames()
    {
        _bench.ArriveAtHome();
        _bench.TolerateSecondScreens();
        foreach (var command in new[] { "give level 6", "event hunt begin 0 9000", "event builders_lab begin 0 9000" })
            _bench.Control(command);

        foreach (var link in new[] { "shop/offer?id=1003", "shop/group?id=2", "event?name=hunt", "events/group?id=101" })
        {
            var address = new Uri("drevan://link/" + link);
            _bench.Restart("MasterScene");
            HalvanePlatform.Instance.HandleNativeOpenUrl(address.ToString());
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == Hub.DeepLinkingManager!.DeepLinkData.Find(address)!.SectionID);
        }
    }

    [Fact]
    public void WhoIsThereAlreadyIsLedOnToWhatTheLinkNames()
    {
        _bench.ArriveAtHome();
        Follow("items/tab?name=loot_chests", "Supply Crate");
        Follow("items/tab?name=consumables", "Overtime");
        Follow("settings/page?number=1", "Graphics");
        Follow("settings/page?number=2", "Language");

        void Follow(string link, string shown)
        {
            Hub.App.OpenUrl($"drevan://link/{link}");
            _bench.StepUntil(() => !Hub.DeepLinkingManager!.Processing && !Hub.SectionManager.IsSectionChangeInProgress && _bench.Texts.Contains(shown));
        }
    }

    /// <summary>They would go on talking over its page.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALinkWaitsUntilPeopleHaveSaidWhatTheyWant(bool isSpeaking)
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5005");
        _bench.StepUntil(() => isSpeaking ? DialogueSystem.IsDialogueActive() : DialogueSystem.IsBusy, 90);
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior, 3);
        new Newcomer(_bench).Listen();
        _bench.Await(SectionID.GameSettings);
    }

    /// <summary>A name that is being written belongs to the page that the player leaves.</summary>
    [Theory]
    [InlineData(SectionID.Alliance_Create, "lines/name")]
    [InlineData(SectionID.ServerTransfer, "choice/search")]
    public void NothingToWriteStaysOverThePageOfALink(SectionID page, string button)
    {
        _bench.BeginWith("level 10");
        _bench.ArriveAtHome();
        Begin();
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.Await(SectionID.GameSettings);
        Assert.False(_bench.Shows("box/input"));
        Begin();

        void Begin()
        {
            _bench.Go(page);
            _bench.Click(button);
            _bench.StepUntil(() => _bench.Shows("box/input"), 3);
            _bench.Pass(1);
        }
    }

    [Theory]
    [InlineData("a thing")]
    [InlineData("things")]
    [InlineData("chances of a crate")]
    [InlineData("an alliance")]
    [InlineData("a treaty")]
    [InlineData("what is missing")]
    [InlineData("a key")]
    public void NothingToReadStaysOverThePageOfALink(string what)
    {
        _bench.ArriveAtHome();
        var thing = ThingGallery.All(OrvexApp.Service<SpecService>()).First();
        switch (what)
        {
            case "a thing":
                UIManager.Instance.ShowItemDetailView(thing);
                break;
            case "things":
                var things = SettingsAsset.Create<GenericRewardContext>();
                things.SetRewardItems([thing]);
                UIManager.Instance.ShowRewardsPreview(things);
                break;
            case "chances of a crate":
                _bench.Control("sale 9501 0 90000");
                Hub.App.OpenUrl("drevan://link/shop/offer?id=9501");
                _bench.Await(SectionID.Shop_Showcase);
                _bench.Pass(1);
                _bench.Click("panel/likely");
                break;
            case "an alliance":
                AllianceManager.Instance.ShowAllianceCard(12);
                break;
            case "what is missing":
                var owned = OrvexApp.Service<ResourcesService>().GetAllPlayerResources().Single(static owned => owned.Spec.Id == 412);
                InventoryManager.Instance.ShowNonConvertibleResourcePopup(new ResourceCostData(new ResourceData(owned.Spec, 500), owned), null, null, InventoryManager.ButtonLayoutMode.CancelStore);
                break;
            case "a key":
                ShortcutsManager.Instance.ShowBindingModificationPopup(ShortcutsManager.Instance.ActionSettings[0].InputAction!, 0);
                break;
            default:
                _bench.Control("alliance join AMBER");
                _bench.Control("alliance lead");
                _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
                AllianceManager.Instance.ShowDiplomacyStatusPopup(AllianceManager.Instance.GetAllianceProfile(12)!);
                break;
        }

        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.Await(SectionID.GameSettings);
        Assert.False(ScreenManager.IsDialogShowing);
    }

    /// <summary>The way back to the station and the way on follow each other at once.</summary>
    [Fact]
    public void ALinkFromAPrizeLeavesNothingOfTheStationOverThePage()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 0 2");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(2);
        OrvexApp.Follow("drevan://link/shop");
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Shop_List);
        _bench.Pass(2);
        Assert.Equal(0, _bench.Find("screen/map").GetComponentInParent<CanvasController>()!.GetComponent<CanvasGroup>()!.Alpha);
    }

    /// <summary>A player who is asked for an opinion gets there.</summary>
    [Fact]
    public void ALinkToAReviewOpensItsPage()
    {
        _bench.ArriveAtHome();
        GameClient.OpenedPages.Clear();
        Hub.App.OpenUrl("drevan://link/review/page?address=https://orvex.example/review");
        _bench.StepUntil(static () => !GameClient.OpenedPages.IsEmpty);
        Assert.Equal("https://orvex.example/review", Assert.Single(GameClient.OpenedPages));
    }

    /// <summary>A section that makes sense of any text needs no kind of its own.</summary>
    [Fact]
    public void ALinkHandsItsTextToTheSection()
    {
        var link = SettingsAsset.Create<StringParameterDeepLink>();
        foreach (var (field, value) in new (string, object)[] { ("_uriPath", "drevan://link/test?words={0}"), ("_parameterType", ParameterType.String), ("_sectionId", SectionID.InventoryList) })
            typeof(BaseDeepLink).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(link, value);
        Assert.Equal((ValidationResult.Ok, ValidationResult.SerializedDataInvalid, ValidationResult.SerializedDataInvalid), (link.Validate("materials"), link.Validate(5L), link.Validate(null)));

        _bench.ArriveAtHome();
        Assert.True(link.Trigger("consumables"));
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.InventoryList && _bench.Texts.Contains("Overtime"));
    }

    /// <summary>What it leads to is loaded only when the player is at home.</summary>
    [Fact]
    public void ALinkThatStartsTheGameWaitsForTheTerritories()
    {
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/embassy?territory=9010");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is not SectionID.Starbase_Exterior && Hub.SectionManager.PreviousSection == SectionID.Starbase_Exterior);
        Assert.Equal(SectionID.TerritoryCapture_Embassy, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void ALinkThatCannotBeFollowedLeadsNowhereAndSaysSoWhereItCan()
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        _bench.Pass(1);
        (string Link, string Error)[] links =
        [
            ("drevan://link/nowhere", ""), ("drevan://link/home/", ""),
            ("drevan://link/news", "requires a parameter but none was received"),
            ("drevan://link/news?id=4%0A2", "requires a long parameter but got some other type (4%0A2)"),
            ("drevan://link/home?utm=1", "failed to trigger (parameter: null, CurrentSection: Starbase_Exterior)")
        ];
        foreach (var (link, error) in links)
        {
            if (error != "")
                _bench.Expect(error);
            Assert.True(Hub.App.OpenUrl(link));
            _bench.Step(2);
            Assert.Equal((SectionID.Starbase_Exterior, false), (Hub.SectionManager.CurrentSection, Hub.DeepLinkingManager!.Processing));
        }

        Assert.True(Hub.App.OpenUrl("drevan://link/news/?x=42&id=seven"));
        _bench.StepUntil(() => _bench.Texts.Contains("This link leads nowhere"));
        Assert.DoesNotContain(new[] { "drevan://link", "drevan://link/", "drevan://other/x", "file:///etc/passwd", "home" }, Hub.DeepLinkingManager!.TryOpenUrl);
    }
}
