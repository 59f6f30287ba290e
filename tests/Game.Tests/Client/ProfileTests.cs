using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class ProfileTests : ClientBench
{
    private UserProfileService Profiles => Service<UserProfileService>();

    [Fact]
    public void TheOwnProfileComesWithTheSync()
    {
        Enter();
        var own = Profiles.GetLocalUserProfile();

        Assert.Equal(Service<GameService>().GetUserId(), own!.UserId);
        Assert.True(own is { IsLocalPlayer: true, IsFetched: true, Level: > 0 });
        Assert.NotNull(own.AvatarItem);
        Assert.NotNull(own.FrameItem);
        Assert.Empty(Errors);
    }

    [Fact]
    public async Task OthersAreThereAtOnceAndNamedByOneRequest()
    {
        Enter();
        var ids = new[] { await NewAccount(), await NewAccount() }.Select(account => (string)account["instance_account"]!["account_id"]!).ToList();
        // Whoever asks first may not know the name.
        ids.ForEach(id => Profiles.GetUserProfile(id));
        var others = ids.Select(id => Profiles.GetUserProfile(id, "somebody")).ToList();
        var unknown = Profiles.GetUserProfile("nobody");
        Assert.All(others, profile => Assert.True(profile is { Name: "somebody", FetchStatus: DataStatus.Loading }));

        StepUntil(() => others.All(profile => profile!.IsFetched));
        Assert.DoesNotContain(others, profile => profile!.Name == "somebody");
        Assert.Same(others[0], Profiles.GetUserProfile(ids[0]));
        Assert.Equal(DataStatus.Error, unknown!.FetchStatus);
        Assert.Single(Requests(), "user_profile/profiles");

        // After some minutes names are asked for again, and one may have gone.
        Time.Advance(360);
        Profiles.GetUserProfile("nobody");
        StepUntil(() => unknown.FetchStatus == DataStatus.Loading);
        StepUntil(() => unknown.FetchStatus == DataStatus.Error);
    }

    [Fact]
    public async Task AListWaitsForThoseOfWhomOnlyTheNameIsKnown()
    {
        Enter();
        var id = (string)(await NewAccount())["instance_account"]!["account_id"]!;
        Profiles.GetUserProfile(id, "somebody");

        var levels = new List<long>();
        Profiles.FetchUserProfilesData([id],
            new CallbackContainer<List<UserProfile>>(found => levels.AddRange(found.Select(static profile => (long)profile.Level)), error => Errors.Enqueue($"{error}")));
        StepUntil(() => levels.Count > 0);

        Assert.Equal([1], levels);
        Assert.Empty(Errors);
    }

    /// <summary>Each answer is a copy that hears of its alliance: without an end, an evening of them would make each change of a treaty slow.</summary>
    [Fact]
    public void OnlyTheLivingProfilesHearOfTheirAlliance()
    {
        Enter();
        Control("alliance join AMBER").Wait();
        StepUntil(Sync(SyncLevel.Full));
        StepUntil(() => Profiles.GetLocalUserProfile() is { Alliance: not null });
        var member = Host.Get<AccountBook>().All().Find(static player => player.Name == "Wilma Orchard")!.Id;
        var known = Fetch();
        Assert.Same(Profiles.GetUserProfile(member), known);
        Assert.Same(Profiles.GetLocalUserProfile()!.Alliance, known.Alliance);
        var before = Listeners(known.Alliance!);
        for (var times = 0; times < 3; times++)
        {
            Assert.Same(known, Fetch());
            StepUntil(Sync(SyncLevel.Full));
        }

        Assert.Equal(before, Listeners(known.Alliance!));

        UserProfile Fetch()
        {
            UserProfile? found = null;
            Profiles.FetchUserProfiles([member], true, new CallbackContainer<IList<UserProfile>>(profiles => found = profiles.Single(), error => Errors.Enqueue($"{error}")));
            StepUntil(() => found != null);
            return found!;
        }

        static int Listeners(PlayerAllianceInfo alliance) =>
            ((ICollection)typeof(DirtyFlagsObservable).GetField("_listeners", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(alliance.DirtyFlagsObservable)!).Count;
    }

    [Fact]
    public void TheServerHearsWhatThePlayerChanges()
    {
        Enter();
        var own = Profiles.GetLocalUserProfile();
        var stage = own!.FtueStage;
        long worn = 0, reached = 0;

        Profiles.EquipCosmetic(own.FrameItem!, new CallbackContainer<long>(id => worn = id, error => Errors.Enqueue($"{error}")));
        Profiles.MoveToNextFTUEStage(new CallbackContainer<int>(next => reached = next, error => Errors.Enqueue($"{error}")));
        StepUntil(() => worn != 0 && reached != 0);

        Assert.Equal((own.FrameItem!.Id, stage + 1), (worn, reached));
        Assert.Equal(stage + 1, own.FtueStage);
        Assert.Empty(Errors);
    }
}
