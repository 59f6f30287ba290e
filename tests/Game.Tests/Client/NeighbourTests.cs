/*
 * Checks how server-run neighbours behave toward a single player: greeting, helping and answering
 * him in an alliance, growing while he is away, hunting near him and inviting him. Two tests enter
 * the game and act through client services, while the other two work on the host directly. What
 * the host knows is read through Ask, inside a database transaction. Time moves either in
 * half-second client steps, through Pass, Wait and Stay, or by the "clock" command.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using Job = Orvex.LocalServer.Messages.GameServer.Job;
using UserProfile = Orvex.LocalServer.Messages.GameServer.UserProfile;

namespace Orvex.Game.Tests.Client;

/// <summary>What a player who knows nobody else has of the neighbours.</summary>
public sealed class NeighbourTests : ClientBench
{
    private const long Amber = 11;
    private const long Harvest = 13;
    private const long Farrowgate = 1006;
    /// <summary>
    /// The last part equals Amber, so the two have to change together.
    /// </summary>
    private const string Channel = "aie_1_11";
    private const int Ironvar = 2;

    private AllianceServerService Alliances => Service<AllianceServerService>();

    /// <summary>
    /// Single throws unless exactly one account exists, so this also relies on neighbours not being
    /// listed among the people.
    /// </summary>
    private Player Own => Host.Get<AccountBook>().People().Single();

    [Fact]
    public void WhoIsAloneIsGreetedHelpedAnsweredAndSeesHisAllianceRise()
    {
        Enter();
        Alliances.StartSync();
        foreach (var gift in new[] { "module 0 8", "module 1 7", "resource 2 100000", "resource 3 100000" })
            Control("give " + gift).Wait();
        // The gifts were made by host commands, so a full sync comes before the client joins and
        // spends.
        StepUntil(Sync(SyncLevel.Full));
        Do<AllianceProfile>(done => Alliances.JoinAlliance(Alliances.GetAllianceProfile(Amber), done, isInvite: false));
        var name = Ask(() => Own.Name);
        Wait(() => Lines().Count(line => line.Text.Contains(name)) == 2, 60);
        // Two lines with his name could come from one talkative neighbour; distinct senders rule
        // that out.
        Assert.Equal(2, Lines().Where(line => line.Text.Contains(name)).Select(line => line.Sender).Distinct().Count());

        Do<int>(done => Service<StarbaseService>().UpgradeStarbaseModule(1, 8, instant: false, done));
        var job = Job();
        Do<string>(done => Alliances.RequestJobHelp(job.Uuid, done));
        // The floor of 60 applies up to a duration of 3000. A job of 6000 gives 120 per help, so
        // the wait ends at a reduction of 480.
        Wait(() => Job().ReductionInSeconds >= 4 * Math.Max(60, job.Duration / 50), 120);

        var before = Lines().Count;
        Ask(() => Host.Get<ChatRooms>().Join(Own, [Channel]));
        Ask(() => Host.Get<ChatRooms>().Say(Own, Channel, "Where can I mine?", 1));
        // The two new lines are the question itself and one answer. The minute that follows shows
        // that nobody adds a second answer.
        Wait(() => Lines().Count == before + 2, 20);
        Pass(60);
        Assert.Equal(before + 2, Lines().Count);

        // 600 of 610 points are there, and others give, too.
        Do<AllianceProfile>(done => Alliances.ContributeResource(Ironvar, 460, done));
        Wait(() => Alliances.TryGetLocalAllianceProfile(out var own) && own.Level == 5, 60);
        Assert.Empty(Errors);

        // Somebody else needs help, too, and thanks for it.
        Wait(() => Requests().Count > 0, 300);
        Do<AllianceProfile>(done => Alliances.SpeedupRequestedJob(Requests()[0], done));
        // Looks at the newest line alone, so older greetings with his name don't count.
        Wait(() => Lines()[^1].Text.Contains(name), 20);
    }

    [Fact]
    public void NeighboursGetOnWhileNobodyIsThereAndSayNothing()
    {
        var before = Levels();
        Assert.Equal(174, before.Count);
        Assert.Equal(70, Ask(() => Host.Get<AllianceBook>().Count(Harvest)));
        Control("clock 2592000").Wait();
        Control("status").Wait();
        var after = Levels();
        // Zip pairs by position, so both lists must name the neighbours in the same order.
        Assert.True(after.Zip(before).All(pair => pair.First.Level >= pair.Second.Level && pair.First.MilitaryMight >= pair.Second.MilitaryMight));
        // Spread over 174 neighbours, this is an average gain of about 0.9 to 8.6 levels.
        Assert.InRange(after.Sum(profile => profile.Level) - before.Sum(profile => profile.Level), 150, 1500);
        Assert.Empty(Ask(() => Host.Get<ChatRooms>().Since(DateTime.UnixEpoch)));
    }

    [Fact]
    public void WherePeopleLookOneAtATimeHunts()
    {
        var hunted = false;
        for (var tries = 0; tries < 700 && !hunted; tries++)
        {
            // Watching, waking and counting share one transaction. Fleets whose owner isn't in the
            // neighbour list are left out, and the loop ends with the first hunter found.
            var hunters = Ask(() =>
            {
                Host.Get<GamePush>().Watch(Own, "", Farrowgate);
                Host.Get<Camps>().Wake(Player.FirstInstance, Host.Get<StarMap>().Find(Farrowgate)!);
                return Host.Get<DeployedFleets>().In(Player.FirstInstance, Farrowgate).FindAll(fleet => Host.Get<NeighbourList>().Find(fleet.Owner) != null && fleet.IsFighting);
            });
            Assert.InRange(hunters.Count, 0, 1);
            hunted = hunters.Count == 1;
            Control("clock 5").Wait();
            Control("status").Wait();
        }

        Assert.True(hunted);
    }

    [Fact]
    public void WhoFliesAloneIsAskedOnce()
    {
        Enter();
        Control("give level 5").Wait();
        // Nothing may come in the first 600 seconds, but one invitation must be there by 800.
        Stay(600);
        Assert.Empty(Invitations());
        Stay(200);
        Assert.Equal(Amber, Assert.Single(Invitations()));
        Assert.Contains("Amber Company", Ask(() => Host.Get<ChatRooms>().Since(DateTime.UnixEpoch).Single(line => line.Channel == "usr_" + Own.Id).Text));

        // Removes the invitation, so that a second one would show up in the list.
        Ask(() => Host.Get<Invitations>().Forget(Own.Id));
        Stay(100);
        Assert.Empty(Invitations());
    }

    // Without a push line, only requests tell that the player is still here.
    private void Stay(int seconds)
    {
        // Goes in whole rounds of 100 with a sync after each: 600 makes six rounds, and 250 would
        // make three, thus 300 seconds.
        for (; seconds > 0; seconds -= 100)
        {
            Pass(100);
            StepUntil(Sync(SyncLevel.Regular));
        }
    }

    private List<long> Invitations() => Ask(() => Host.Get<Invitations>().Of(Own.Id));

    /// <summary>
    /// ToList runs the query before the transaction ends.
    /// </summary>
    private List<UserProfile> Levels() => Ask(() => Host.Get<NeighbourList>().On(Player.FirstInstance).Select(Host.Get<ProfileBook>().Of).ToList());

    private List<ChatMessage> Lines() => Ask(() => Host.Get<ChatRooms>().Since(DateTime.UnixEpoch).FindAll(line => line.Channel == Channel));

    /// <summary>
    /// Throws unless he has exactly one job, so the upgrade must have been started and still be
    /// listed.
    /// </summary>
    private Job Job() => Ask(() => Host.Get<JobBook>().Of(Own).Single());

    private new List<string> Requests() => Ask(() => Host.Get<HelpDesk>().Open(Amber).Where(job => job.UserId != Own.Id).Select(job => job.Uuid).ToList());

    private T Ask<T>(Func<T> question) => Host.Get<Database>().InTransaction(question);

    private void Ask(Action order) => Host.Get<Database>().InTransaction(order);

    private void Wait(Func<bool> condition, int seconds)
    {
        // Tests the condition before any time passes, and once more after the last second. These
        // are stepped seconds, not real ones.
        for (var left = seconds; !condition(); left--)
        {
            Assert.True(left > 0, $"It didn't happen within {seconds} seconds. They said: {string.Join(" / ", Lines().Select(line => $"{line.SenderName}: {line.Text}"))} {string.Join("\n", Errors)}");
            Pass(1);
        }
    }

    private void Pass(int seconds) => Step(0.5f, seconds * 2);
}
