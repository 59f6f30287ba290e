using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the client knows of alliances, while others act in them.</summary>
public sealed class AllianceServiceTests : ClientBench
{
    private const long Amber = 11;
    private const long Watch = 12;
    private const long Nobodys = 999;
    private const long Founded = Amber + 6;

    private AllianceServerService Alliances => Service<AllianceServerService>();

    private AllianceProfile Own => Alliances.TryGetLocalAllianceProfile(out var own) ? own : throw new InvalidOperationException("The player is in no alliance.");

    [Fact]
    public void TwoPlayersFoundFindJoinRisePartAndEnd()
    {
        var friend = EnterWithFriend();
        var heard = new List<string>();
        AllianceEvents.AllianceJoinedEvent += alliance => heard.Add($"joined {alliance.Name} as {alliance.LocalPlayer!.Rank}");
        AllianceEvents.AllianceMemberRankChangedEvent += member => heard.Add($"{(member.UserId == friend ? "friend" : "founder")} {member.Rank}");
        AllianceEvents.AllianceLeftEvent += () => heard.Add("left");

        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Slogan = "Hoot", Public = true, Emblem = 3 }, done));
        StepUntil(() => heard.Count > 0);
        var own = Own;
        Assert.True(own.IsLeader);
        Assert.Equal((Founded, "OWLS", "Hoot", 3, 1), (own.Id, own.Tag, own.Slogan, own.Emblem, own.MemberCount));

        // Nobody tells the founder, whose client looks every half a minute.
        Assert.Null(AskAsOther("POST alliance/join_alliance", Body("alliance_id", Founded)).Result.Error);
        StepUntil(() => own.MemberCount == 2 && heard.Count == 2, 0.5f);
        var member = own.Members[friend];
        StepUntil(() => Service<UserProfileService>().GetUserProfile(friend)!.AllianceId == Founded);
        Do<AllianceProfile>(done => Alliances.PromoteMember(friend, member.RankId, done));
        Do<AllianceProfile>(done => Alliances.KickMember(friend, done));
        Assert.Same(own, Own);
        Assert.Equal(1, own.MemberCount);
        StepUntil(() => Service<UserProfileService>().GetUserProfile(friend)!.AllianceId == 0);

        var answers = 0;
        Alliances.LeaveAlliance(new CallbackContainer<AllianceProfile>(_ => answers++, static _ => { }));
        StepUntil(() => answers > 0);
        Step(0.5f, 80);
        Assert.Equal((1, 0L), (answers, Alliances.GetLocalAllianceProfileId()));
        Assert.Equal(["joined Owls of Weir as 0", "friend 4", "friend 3", "friend 3", "left"], heard);
        Assert.NotNull(AskAsOther("POST alliance/get_alliance", Body("alliance_id", Founded)).Result.Error);
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheGalaxyMarksWhereMembersLiveAsTheyComeAndGo()
    {
        var friend = EnterWithFriend();
        var home = Service<StarbaseService>().GetStarbaseAddress().System;
        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Public = true }, done));
        Step(0.5f, 10);
        Assert.False(Service<AllianceMemberService>().IsAllianceInSystem(home));

        Assert.Null(AskAsOther("POST alliance/join_alliance", Body("alliance_id", Founded)).Result.Error);
        StepUntil(() => Own.MemberCount == 2, 0.5f);
        StepUntil(() => Service<AllianceMemberService>().IsAllianceInSystem(home));
        Do<AllianceProfile>(done => Alliances.KickMember(friend, done));
        StepUntil(() => !Service<AllianceMemberService>().IsAllianceInSystem(home));
    }

    [Fact]
    public void WhoChangesOneThingLeavesWhatSomebodyElseHasChangedAMomentAgo()
    {
        var friend = EnterWithFriend();
        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Public = true }, done));
        Assert.Null(AskAsOther("POST alliance/join_alliance", Body("alliance_id", Founded)).Result.Error);
        StepUntil(() => Own.MemberCount == 2, 0.5f);
        for (var level = 3; level > 0; level--)
            Do<AllianceProfile>(done => Alliances.PromoteMember(friend, Own.Members[friend].RankId, done));

        var renamed = new JsonObject { ["name"] = "Owls at Noon", ["tag"] = "OWLS", ["slogan"] = "Hoot", ["public"] = true, ["emblem"] = 2 };
        Assert.Null(AskAsOther("POST alliance/update_alliance", Body("alliance_params", renamed)).Result.Error);
        Do<AllianceProfile>(done => Alliances.UpdateAllianceProfile(static changed => changed.Announcement = "Meet at dusk.", done));
        Assert.Equal(("Owls at Noon", "Hoot", 2, "Meet at dusk."), (Own.Name, Own.Slogan, Own.Emblem, Own.Announcement));
    }

    [Fact]
    public void ThePlayerBearsTheNewTagAtOnce()
    {
        EnterWithFriend();
        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Public = true, Emblem = 3 }, done));
        StepUntil(() => Service<UserProfileService>().GetLocalUserProfile() is { Tag: "OWLS" });
        Do<AllianceProfile>(done => Alliances.UpdateAllianceProfile(static changed => (changed.Tag, changed.Emblem) = ("HOOT", 5), done));
        var shown = Service<UserProfileService>().GetLocalUserProfile()!.Alliance!;
        Assert.Equal(("HOOT", 5), (shown.Tag, shown.Icon));
    }

    [Fact]
    public void AMemberIsListedAsHeIsNow()
    {
        var friend = EnterWithFriend();
        Assert.Null(AskAsOther("POST alliance/join_alliance", Body("alliance_id", Amber)).Result.Error);
        Do<AllianceProfile>(done => Alliances.JoinAlliance(Alliances.GetAllianceProfile(Amber), done, isInvite: false));
        Assert.NotEqual(20, Own.Members[friend].Level);
        Control("give level 20").Wait();
        Step(0.5f, 80);
        Assert.Equal(20, Own.Members[friend].Level);
    }

    [Fact]
    public void AWholeListOfStrangersIsOneQuestionThatIsAskedUntilItIsAnswered()
    {
        Enter();
        Control("refuse public_info 9 alliance").Wait();
        var (amber, nobodys) = (Alliances.GetAllianceProfile(Amber), Alliances.GetAllianceProfile(Nobodys, "Gone"));
        Assert.Same(amber, Alliances.GetAllianceProfile(Amber));
        Alliances.GetAllianceProfile(Watch);
        StepUntil(() => Requests().Contains("alliance/get_alliances_public_info"));
        Step(0.5f, 4);
        Assert.False(amber.IsFetched);

        Control("heal").Wait();
        StepUntil(() => amber.IsFetched && nobodys.IsFetched, 0.5f);
        Assert.Equal(("Amber Company", "Gone"), (amber.Name, nobodys.Name));
        var asked = Requests().Count(static path => path == "alliance/get_alliances_public_info");
        Step(0.5f, 20);
        Assert.Equal(asked, Requests().Count(static path => path == "alliance/get_alliances_public_info"));
    }

    [Fact]
    public void AnInvitationComesAndGoes()
    {
        EnterWithFriend();
        Control("alliance invite NINE").Wait();
        StepUntil(Sync(SyncLevel.Regular));
        StepUntil(() => Invites().Count > 0);
        Assert.Equal("Ninth Watch", Invites().Single().Name);

        var isTold = false;
        AllianceEvents.AllianceInviteUpdatedEvent += () => isTold |= Invites().Count == 0;
        Control("alliance withdraw NINE").Wait();
        StepUntil(Sync(SyncLevel.Regular));
        StepUntil(() => isTold);
    }

    [Fact]
    public void WhoWasPutOutFindsOutEvenIfNobodyTellsHim()
    {
        EnterWithFriend();
        Do<AllianceProfile>(done => Alliances.JoinAlliance(Alliances.GetAllianceProfile(Amber), done, isInvite: false));
        Do<AllianceProfile>(done => Alliances.ContributeResource(2, 460, done));
        Assert.True(Own.TotalMemberContributions > 0);
        Assert.Equal(Own.TotalMemberContributions, Own.ContributionProgressData.CurrentValue);
        Do<List<InventoryItem>>(Alliances.RequestAllianceInventory);
        Assert.Equal((2L, 460L), (Alliances.AllianceInventory!.Single().ID, Alliances.AllianceInventory!.Single().Count));

        var isOut = false;
        AllianceEvents.AllianceKickedEvent += () => isOut = true;
        Control("alliance kick").Wait();
        StepUntil(() => isOut, 0.5f);
        Assert.Equal(0, Alliances.GetLocalAllianceProfileId());
        Assert.Empty(Alliances.AllianceInventory!);
        Assert.False(Service<UserProfileService>().GetLocalUserProfile()!.HasAlliance);

        // Whoever comes into another one finds its bank.
        Do<AllianceProfile>(done => Alliances.JoinAlliance(Alliances.GetAllianceProfile(Amber), done, isInvite: false));
        StepUntil(() => Alliances.AllianceInventory!.Count > 0);
    }

    [Fact]
    public void AnEnemyIsKnownAsOneUntilThePeace()
    {
        EnterWithFriend();
        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Public = true }, done));
        var told = new List<string>();
        AllianceEvents.AllianceDiplomacyUpdatedEvent += (alliances, isUserAction) => told.AddRange(alliances.Select(alliance => $"{alliance.Id} {alliance.DiplomacyStatus} {isUserAction}"));
        foreach (var status in new[] { AllianceDiplomacyStatus.Enemy, AllianceDiplomacyStatus.Neutral })
        {
            Do<AllianceProfile>(done => Alliances.ChangeDiplomacyStatus(Amber, (int)status, done));
            Step(0.5f, 70);
            Assert.Equal(status, Alliances.GetAllianceProfile(Amber).DiplomacyStatus);
            Assert.Equal(status == AllianceDiplomacyStatus.Enemy, Own.AlliancesWithDiplomacy.Contains(Alliances.GetAllianceProfile(Amber)));
        }

        Assert.Equal([$"{Amber} Enemy True", $"{Amber} Neutral True"], told);
    }

    /// <returns>The other's id.</returns>
    private string EnterWithFriend()
    {
        SignIn().Wait();
        Control("give level 5").Wait();
        Enter();
        StepUntil(() => Service<UserProfileService>().GetLocalUserProfile() != null);
        Alliances.StartSync();
        return (string)Account["instance_account"]!["account_id"]!;
    }

    private List<AllianceProfile> Invites() => Alliances.TryGetInvites(out var invites) ? invites : [];

    private static string Body(string name, JsonNode value) => new JsonObject { [name] = value }.ToJsonString();
}
