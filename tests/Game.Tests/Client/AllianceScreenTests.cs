using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerAvatars;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Alliance = Orvex.LocalServer.Alliances.Alliance;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class AllianceScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void APlayerFindsOthersFoundsAnAllianceAndChangesIt()
    {
        _bench.ArriveAtHome();
        FindTheNinthWatch();

        _bench.LeaveFor(SectionID.Alliance_Create);
        Write("lines/name", "Owls-of Weir 2", "Owlsof Weir 2");
        Write("lines/tag", "o-w1 ls", "OWLS");

        // The form keeps it while the player looks at something else.
        _bench.Go(SectionID.InventoryList);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Create);
        _bench.Pass(0.5f);
        Assert.Equal("Owlsof Weir 2", _bench.TextOf("lines/name/value"));
        _bench.Click("form/create");
        _bench.StepUntil(() => _bench.Texts.Contains("You can create an alliance from level 3."));
        Assert.Equal(0, _bench.Asked("create_alliance"));
        _bench.Control("give level 5");
        var found = _bench.Find("form/create").GetComponent<GenericButtonWidget>()!;
        _bench.StepUntil(() => found.Interactable);
        _bench.Click(found);
        _bench.Click("form/create");
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("[OWLS]"));

        _bench.Click("who/edit");
        _bench.Await(SectionID.Alliance_EditProfile);
        Write("lines/slogan", "<b>Hoo.</b>\nHoo.", "<b>Hoo.</b>\nHoo.");
        Assert.Equal("", AllianceManager.Instance.GetLocalAllianceProfile()!.Slogan);
        _bench.Click("form/create");
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Hoo.") && text.Contains("b>")));

        // Members find others, too, and come back to where they were.
        _bench.LeaveFor(SectionID.Alliance_Diplomacy_List);
        _bench.StepUntil(() => _bench.Shows("box/find"));
        _bench.Click("box/find");
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        Assert.False(_bench.Shows("alliance/join"));
        _bench.ClickText("Amber Company");
        _bench.Await(SectionID.Alliance_Main);
        foreach (var room in new[] { SectionID.Alliance_Join, SectionID.Alliance_Diplomacy_List, SectionID.Alliance_Main })
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(room);
        }

        _bench.StepUntil(() => _bench.Texts.Contains("[OWLS]"));

        // The way back leads past the forms.
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !SectionSceneChangeController.IsAllianceSection(Hub.SectionManager.CurrentSection));
    }

    /// <summary>What reads as a number lost its sign and its zeros.</summary>
    [Fact]
    public void AnAllianceShowsItsWordsAsTheyWereWritten()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        _bench.LeaveFor(SectionID.Alliance_Create);
        Write("lines/slogan", "+1", "+1");
        _bench.GoHome();
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls", Tag = "OWLS", Slogan = "+1", Public = true }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        AllianceManager.Instance.UpdateAllianceProfile(static changed => changed.Announcement = "5.0", new CallbackContainer<AllianceProfile>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.Announcement == "5.0", 10);
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("+1") && _bench.Texts.Contains("5.0"), 5);
    }

    /// <summary>With the wide space of a Japanese keyboard CREATE refused the name, and Thai lost its vowels while it was typed.</summary>
    [Theory]
    [InlineData("銀河\u3000連合", "銀河 連合", "銀河")]
    [InlineData("ดาวดี", "ดาวดี", "ดีดี")]
    public void AnAllianceIsCalledWhatItsFounderWrites(string typed, string name, string tag)
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        _bench.LeaveFor(SectionID.Alliance_Create);
        Write("lines/name", typed, name);
        Write("lines/tag", tag, tag);
        _bench.Click("form/create");
        _bench.Await(SectionID.Alliance_Main);
        Assert.Equal((name, tag), AllianceManager.Instance.GetLocalAllianceProfile() is { } own ? (own.Name, own.Tag) : default);

        // The form for the next one is empty.
        AllianceManager.Instance.LeaveAlliance(null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null);
        _bench.Pass(0.5f);
        _bench.Go(SectionID.Alliance_Create);
        _bench.StepUntil(() => _bench.Shows("lines/name/value"));
        Assert.NotEqual(name, _bench.TextOf("lines/name/value"));
    }

    /// <summary>They read that they might be in one already, or couldn't afford it.</summary>
    [Fact]
    public void WhoLacksThePriceOfAnAllianceCanBuyTheRest()
    {
        const long Ironvar = 2;
        _bench.ArriveAtHome();
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var (player, stock) = (server.Get<AccountBook>().People().Single(), server.Get<ResourceStock>());
            stock.Pay(player, new Dictionary<long, long> { [Ironvar] = stock.Of(player)[Ironvar] });
        });
        _bench.Control("give resource 1 1000");
        _bench.Control("give level 5");
        _bench.StepUntil(static () => PlayerResourcesManager.Instance.GetOwnedResourceAmount(Ironvar) == 0);
        _bench.LeaveFor(SectionID.Alliance_Create);
        Write("lines/name", "Owls of Weir", "Owls of Weir");
        Write("lines/tag", "OWLS", "OWLS");
        _bench.Tolerate("You can't pay for a foundation.");
        foreach (var answer in new[] { "CANCEL", "BUY" })
        {
            _bench.Click("form/create");
            _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"), 5);
            _bench.Pass(1);
            _bench.ClickText(answer);
            _bench.Pass(1);
        }

        _bench.Await(SectionID.Alliance_Main);
    }

    /// <summary>The server counts the letters, not their signs.</summary>
    [Fact]
    public void ATagOfOneLetterIsTooShortAlsoWithItsVowel()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Alliance_Create);
        _bench.StepUntil(() => _bench.Shows("lines/tag"));
        _bench.Click("lines/tag");
        _bench.StepUntil(() => _bench.Shows("box/input"));
        _bench.Pass(0.3f);
        var confirm = _bench.Find("box/confirm").GetComponent<GenericButtonWidget>()!;
        foreach (var isLongEnough in new[] { false, true })
        {
            _bench.Type("ดี");
            _bench.Pass(0.3f);
            Assert.Equal(isLongEnough, confirm.Interactable);
        }
    }

    [Fact]
    public void ASearchThatFindsNobodyIsNoFailure()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        _bench.Click("find/words");
        _bench.Type("Nobody at all");
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Texts.Contains("No alliance fits your search."));
        _bench.Pass(1);
        Assert.False(_bench.Shows("box/answers"));
    }

    [Fact]
    public void WhoComesBackToTheListBeforeItIsThereStillGetsIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay alliances/orvex 10");
        foreach (var tab in new[] { SectionID.Alliance_Join, SectionID.Alliance_Create, SectionID.Alliance_Join })
        {
            _bench.LeaveFor(tab);
            _bench.Await(tab);
        }

        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
    }

    [Fact]
    public void FromAFriendAndItsLeaderThePlayerComesBackToEachAlliance()
    {
        const long amber = 11;
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        AllianceManager.Instance.SetDiplomacyStatus(amber, (int)AllianceDiplomacyStatus.Friendly, null);
        _bench.Go(SectionID.Alliance_Main);
        LookAtFriend();
        GoBackTo(SectionID.Alliance_Diplomacy_List);
        GoBackTo(SectionID.Alliance_Main);
        Assert.Equal("Owls of Weir", _bench.TextOf("who/name"));

        LookAtFriend();
        _bench.Click("facts/leader");
        _bench.Await(SectionID.PlayerProfile);
        GoBackTo(SectionID.Alliance_Main);
        Assert.Equal("Amber Company", _bench.TextOf("who/name"));

        // Whoever no longer waits for one stays where he is.
        _bench.Control("delay alliance 5");
        AllianceManager.Instance.ShowAllianceProfile(amber + 1);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(6);
        Assert.Equal("Amber Company", _bench.TextOf("who/name"));

        // Nor does the answer that he no longer wants come in place of the next one.
        AllianceManager.Instance.ShowAllianceProfile(amber + 1);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(0.5f);
        AllianceManager.Instance.ShowAllianceProfile(amber + 2);
        _bench.StepUntil(() => _bench.TextOf("who/name") != "Amber Company");
        Assert.Equal("Quiet Harvest", _bench.TextOf("who/name"));

        void LookAtFriend()
        {
            _bench.Go(SectionID.Alliance_Diplomacy_List);
            _bench.StepUntil(() => _bench.Shows("orders/look"));
            _bench.Click("orders/look");
            _bench.Await(SectionID.Alliance_Main);
            _bench.StepUntil(() => _bench.TextOf("who/name") == "Amber Company");
        }

        void GoBackTo(SectionID page)
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(page);
            _bench.Pass(0.5f);
        }
    }

    [Fact]
    public void WhatWasTypedIsFoundThoughTheFirstListIsStillOnItsWay()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay alliances/orvex 5");
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.Await(SectionID.Alliance_Join);
        _bench.Click("find/words");
        _bench.Type("ninth");
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Texts.Contains("Ninth Watch"));
        Assert.DoesNotContain("Amber Company", _bench.Texts);
    }

    [Fact]
    public void WhoHasLookedAtAnAllianceComesBackToItInTheList()
    {
        _bench.ArriveAtHome();
        var book = _bench.Server.Get<AllianceBook>();
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            foreach (var number in Enumerable.Range(10, 20))
                book.Add(new Alliance(0, 1, $"Choir {number}", $"CH{number}", "", "", 1, true, 1));
        });
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        Assert.DoesNotContain("Iron Orchard", _bench.Texts);
        _bench.PointAt("find/list");
        for (var i = 0; i < 12; i++)
            _bench.Scroll(-3);
        _bench.StepUntil(() => _bench.Texts.Contains("Iron Orchard"));
        _bench.Pass(1);
        _bench.ClickText("Iron Orchard");
        _bench.Await(SectionID.Alliance_Main);
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("Iron Orchard"));
        Assert.DoesNotContain("Amber Company", _bench.Texts);
    }

    /// <summary>An error that the client logs fails it.</summary>
    [Fact]
    public void WhoHasLookedAtHisInvitationsGoesBackThroughTheOtherPages()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Invite);
        _bench.Go(SectionID.Alliance_Join);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void WhoAcceptsAnInvitationIsNotToldThatNobodyInvitesHim()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance invite AMBER");
        _bench.Go(SectionID.Alliance_Invite);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        _bench.Pass(1);
        _bench.Control("delay alliances/orvex 3");
        _bench.ClickText("JOIN");
        _bench.StepUntil(() =>
        {
            Assert.DoesNotContain("Nobody has invited you yet", _bench.Texts);
            return Hub.SectionManager.CurrentSection == SectionID.Alliance_Main;
        });
    }

    /// <summary>Its rows and its page offer to join as soon as the invitation is there.</summary>
    [Fact]
    public void WhoIsInvitedJoinsAClosedAllianceFromItsPage()
    {
        const long watch = 12;
        _bench.ArriveAtHome();
        AllianceManager.Instance.ShowAllianceProfile(watch);
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("You can only join by invitation."));
        _bench.Control("alliance invite NINE");
        _bench.StepUntil(() => _bench.Shows("ways/join"));
        Assert.False(_bench.Shows("ways/closed"));
        _bench.Pass(1);
        _bench.Click("ways/join");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfileId() == watch);
    }

    [Fact]
    public void AMemberReadsWhyTheyNameNoFriends()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
        AllianceManager.Instance.ShowAllianceProfile(12);
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Shows("ways/relation"));
        _bench.Pass(1);
        _bench.Click("ways/relation");
        _bench.StepUntil(() => _bench.Texts.Contains("Your rank can’t name friends and enemies."));
    }

    /// <summary>It lies over whatever named the alliance.</summary>
    [Fact]
    public void TheCardOfAnAllianceSaysWhyNobodyCanJoin()
    {
        const long watch = 12, harvest = 13;
        _bench.ArriveAtHome();
        _bench.Control("alliance invite QH");
        _bench.StepUntil(static () => AllianceManager.Instance.TryGetInvites(out var invites) && invites.Count > 0);
        foreach (var (alliance, words) in new[] { (watch, "You can only join by invitation."), (harvest, "This alliance is full.") })
        {
            ShowCard(alliance);
            _bench.Click("box/join");
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            for (var press = 0; press < 2; press++)
            {
                _bench.Pass(1);
                _bench.Press(Key.Escape);
            }

            _bench.StepUntil(static () => !ScreenManager.IsDialogShowing);
        }

        // Members are only told about it.
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
        ShowCard(watch);
        Assert.False(_bench.Shows("box/join"));

        void ShowCard(long alliance)
        {
            AllianceManager.Instance.ShowAllianceCard(alliance);
            _bench.StepUntil(() => _bench.Shows("box/emblem"));
            _bench.Pass(1);
        }
    }

    [Fact]
    public void WhoIsInvitedFindsTheClosedAllianceOpenInTheList()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance invite NINE");
        _bench.StepUntil(static () => AllianceManager.Instance.TryGetInvites(out var invites) && invites.Count > 0);
        FindTheNinthWatch();
        _bench.Pass(1);
        _bench.ClickText("JOIN");
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("[NINE]"));
    }

    /// <summary>It could be pressed, and the server refused.</summary>
    [Fact]
    public void SomebodyWithALongNameCanBeInvitedOnceSheHasLeftHerAlliance()
    {
        const string name = "Rosalind Fairweather";
        FoundOwls();
        _bench.Go(SectionID.Alliance_SendInvite);
        _bench.Click("window/words");
        _bench.Type(name);
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Shows("player/name") && _bench.TextOf("player/name") == name);
        _bench.Pass(1);
        _bench.Click("window/send");
        _bench.StepUntil(() => _bench.Texts.Contains("Already in an alliance."), 5);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);

        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<Membership>().Vanish(server.Get<AccountBook>().All().Find(static player => player.Name == name)!));
        _bench.Click("window/search");
        _bench.StepUntil(() => _bench.Find("window/send").GetComponent<GenericButtonWidget>()!.Interactable);
        _bench.Pass(1);
        _bench.Click("window/send");
        _bench.StepUntil(() => _bench.Texts.Contains("Invitation sent"), 5);
        Assert.Equal(1, _bench.Asked("invite_to_alliance"));
    }

    /// <summary>The invitation went out, and nobody could follow it.</summary>
    [Fact]
    public void WhoseAllianceIsFullInvitesNobody()
    {
        const string full = "Your alliance is full.";
        FoundOwls();
        var server = _bench.Server;
        var (accounts, alliances, rules) = (server.Get<AccountBook>(), server.Get<AllianceBook>(), server.Get<AllianceRules>());
        var loner = accounts.All().First(player => player is { IsPlayedByServer: true, Home: 1 } && alliances.MemberAt(player.Id) == null);
        _bench.ActElsewhere(player =>
        {
            var own = alliances.Of(player.Id)!;
            foreach (var other in accounts.All().Where(other => other is { IsPlayedByServer: true, Home: 1 } && other.Id != loner.Id).Take(rules.Level(own.Level).MemberCap - 1))
            {
                server.Get<Membership>().Vanish(other);
                alliances.Enter(other, own, rules.Newcomer);
            }
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_SendInvite);
        _bench.Click("window/words");
        _bench.Type(loner.Name);
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Shows("player/name") && _bench.TextOf("player/name") == loner.Name);
        _bench.Pass(1);
        _bench.Click("window/send");
        _bench.StepUntil(() => _bench.Texts.Contains(full), 5);
    }

    [Fact]
    public void WhoMistypesANameReadsSoAtOnce()
    {
        FoundOwls();
        _bench.Go(SectionID.Alliance_SendInvite);
        _bench.Click("window/words");
        _bench.Type("Nobody at all");
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Texts.Contains("There’s no commander by that name."), 2);
        Assert.Equal(1, _bench.Asked("lookup_name"));
    }

    [Fact]
    public void AFriendBecomesAnEnemyAlsoWhenAllPlacesAreTaken()
    {
        FoundOwls();
        for (var other = 11L; other < 16; other++)
            AllianceManager.Instance.SetDiplomacyStatus(other, (int)AllianceDiplomacyStatus.Friendly, null);
        _bench.StepUntil(static () => !AllianceManager.Instance.IsBelowDiplomaticAlliancesLimit());
        AllianceManager.Instance.ShowAllianceProfile(11);
        _bench.Await(SectionID.Alliance_Main);
        _bench.Click("ways/relation");
        _bench.StepUntil(() => _bench.Shows("box/choices"));
        _bench.Pass(1);
        _bench.Click($"choices/c{(int)AllianceDiplomacyStatus.Enemy}");
        _bench.Click("box/set");
        _bench.StepUntil(static () => AllianceManager.Instance.GetAllianceProfile(11)!.DiplomacyStatus == AllianceDiplomacyStatus.Enemy);

        // A sixth one has no place.
        AllianceManager.Instance.ShowAllianceProfile(16);
        _bench.StepUntil(static () => AllianceManager.Instance.GetSharedContext<AllianceSectionContext>()!.Profile!.Id == 16);
        _bench.Pass(1);
        _bench.Click("ways/relation");
        _bench.StepUntil(() => _bench.Shows("box/choices"));
        _bench.Pass(1);
        _bench.Click($"choices/c{(int)AllianceDiplomacyStatus.Enemy}");
        _bench.Click("box/set");
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        Assert.Equal(6, _bench.Asked("set_alliance_diplomacy_status"));
    }

    [Fact]
    public void WhoeverNeedsHelpIsFoundFromAnotherAlliancesPageToo()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { Tag: "AMBER", LocalPlayer: not null }, 10);
        AllianceManager.Instance.ShowAllianceProfile(12);
        _bench.Await(SectionID.Alliance_Main);
        _bench.Control("alliance ask");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()!.GetRequestHelpJobCount() > 0);
        SectionID.Alliance_Help.Enter();
        _bench.Await(SectionID.Alliance_Help);
        _bench.StepUntil(static () => Scenes.FindAll<AllianceHelpListWidget>().Exists(static row => row.IsActiveAndEnabled && row.Context != null));
    }

    /// <summary>Neither a page that he opens from there nor news of a treaty lets him in.</summary>
    [Fact]
    public void WhoLooksAtHisAllianceAsOthersSeeItGoesOnDoingSo()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { Tag: "AMBER", LocalPlayer: not null }, 10);
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Shows("inside/doors"));
        _bench.Go(SectionID.Alliance_Management);
        AllianceManager.Instance.ShowAlliancePublicProfile();
        _bench.Await(SectionID.Alliance_Main);
        Assert.False(_bench.Shows("inside/doors"));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Management);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Main);
        Assert.True(_bench.Shows("inside/doors"));

        _bench.Go(SectionID.Alliance_Management);
        AllianceManager.Instance.ShowAlliancePublicProfile();
        _bench.Await(SectionID.Alliance_Main);
        AllianceEvents.AllianceDiplomacyUpdatedEvent.Raise([], false);
        _bench.Pass(1);
        Assert.False(_bench.Shows("inside/doors"));
        _bench.Click("facts/leader");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Main);
        Assert.False(_bench.Shows("inside/doors"));

        // His alliance's sign leads into it.
        AllianceManager.Instance.OnClickAlliance();
        _bench.StepUntil(() => _bench.Shows("inside/doors"));
    }

    [Fact]
    public void ANameKeepsItsTagWhileTheProfileIsAskedForAnew()
    {
        const long amber = 11;
        _bench.ArriveAtHome();
        AllianceManager.Instance.ShowAllianceProfile(amber);
        _bench.Await(SectionID.Alliance_Main);
        _bench.Pass(1);
        _bench.Click("facts/leader");
        _bench.StepUntil(HasTag);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Main);
        _bench.Control("delay user_profile/profiles 8");
        OrvexApp.Service<UserProfileService>().GetUserProfile(_bench.Server.Get<AccountBook>().All().Find(static player => player.Name == "Old Barnaby")!.Id, forceFetch: true);
        _bench.Pass(1);
        _bench.Click("facts/leader");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Pass(1);
        Assert.True(HasTag());

        bool HasTag() => SectionID.PlayerProfile.IsCurrent && _bench.Texts.Any(static text => text.StartsWith("[AMBER] Old Barnaby", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoIsTakenInWhileFoundingOneIsAtHisAlliance()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.LeaveFor(SectionID.Alliance_Create);
        _bench.Pass(1);
        _bench.Control("alliance join AMBER");
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));

        // What can be done about a member is drawn as it opens, so the log says nothing of it.
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<LeaderboardRankingWidget>().First(static row => row.SceneObject.ActiveInHierarchy && PlayBench.TakesClicks(row.SceneObject)));
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        _bench.Pass(2);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void WhoIsTakenInElsewhereDoesNotComeBackToTheForm()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Alliance_Create);
        _bench.Go(SectionID.InventoryList);
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { Tag: "AMBER", LocalPlayer: not null }, 10);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>The player leaves on another device.</summary>
    [Fact]
    public void WhoLeavesAndComesBackElsewhereIsAMemberHereToo()
    {
        _bench.ArriveAtHome();
        for (var times = 0; times < 2; times++)
        {
            _bench.Control("alliance join AMBER");
            _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { Tag: "AMBER", LocalPlayer: not null }, 10);
            _bench.Pass(2);
            AllianceManager.Instance.LeaveAlliance(null);
            _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null);
            _bench.Pass(1);
            Assert.Null(AllianceManager.Instance.GetLocalAllianceProfile());
        }
    }

    /// <summary>The lists of the alliance have copies of its members.</summary>
    [Fact]
    public void TheAllianceSeesANewPortraitAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
        var (player, isWorn) = (UserProfileManager.Instance.GetLocalUserProfile()!, false);
        var portrait = SpecManager.Instance.GetCosmetics()!.First(cosmetic => cosmetic.Type == CosmeticType.Avatar && cosmetic.Id != player.AvatarItem!.Id);
        Hub.InventoryManager.ChangeUserProfileAvatar(new FrameAndAvatarContext(true, player.FrameItem, portrait, CosmeticType.Avatar), CosmeticType.Avatar, new(_ => isWorn = true, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => isWorn);
        Assert.Equal(portrait.Id, AllianceManager.Instance.GetLocalAllianceProfile()!.Members[player.UserId].AvatarItem?.Id);
    }

    private void FindTheNinthWatch()
    {
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("Amber Company"));
        _bench.Click("find/words");
        _bench.Type("ninth");
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Texts.Contains("Ninth Watch") && !_bench.Texts.Contains("Amber Company"));
    }

    private void FoundOwls()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() is { LocalPlayer: not null });
    }

    private void Write(string line, string typed, string shown)
    {
        _bench.StepUntil(() => _bench.Shows(line));
        _bench.Click(line);
        _bench.StepUntil(() => _bench.Shows("box/input"));
        _bench.Pass(0.3f);
        _bench.Type(typed);
        _bench.ClickText("CONFIRM");
        _bench.StepUntil(() => !_bench.Shows("box/input"));
        Assert.Equal(shown, _bench.TextOf(line + "/value"));
    }
}
