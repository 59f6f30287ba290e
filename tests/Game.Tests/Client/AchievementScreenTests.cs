using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What players do once in their lives, by clicks.</summary>
[Collection("one client")]
public sealed class AchievementScreenTests : IDisposable
{
    private const string Waits = "After the one above";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void InOneCategoryTheyComeOneAfterTheOther()
    {
        _bench.ArriveAtHome();
        Open("Out There");
        _bench.Pass(2);
        Assert.Equal(4, _bench.Texts.Count(static text => text == Waits));

        _bench.Control("event deeds_pilot_1 points 25");
        _bench.StepUntil(() => _bench.Texts.Contains("COLLECT"), 60);
        Assert.Equal(4, _bench.Texts.Count(static text => text == Waits));
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => _bench.Texts.Count(static text => text == Waits) == 3, 60);

        Open("At Home");
        _bench.StepUntil(() => _bench.Texts.Contains("More Chalk"));
        Assert.DoesNotContain(Waits, _bench.Texts);
    }

    /// <summary>And not to the hall from which one would have to look for the door.</summary>
    [Fact]
    public void GoLeadsToWhereADeedIsDone()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 12");
        _bench.Pass(1);
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);

        Do("Out There", "deeds_pilot_1 points 25");
        _bench.ClickText("GO");
        _bench.Await(SectionID.Navigation_Galaxy);
        _bench.StepUntil(() => _bench.Shows("orders/visit"));

        Do("Among Others", "deeds_company_1 points 20", "deeds_company_2 points 15");
        _bench.ClickText("GO");
        _bench.Await(SectionID.Alliance_Help);
        Do("Among Others", "deeds_company_3 points 25");
        _bench.ClickText("GO");
        _bench.Await(SectionID.Alliance_Contribution);

        void Do(string category, params string[] deeds)
        {
            Open(category);
            foreach (var deed in deeds)
            {
                _bench.Control($"event {deed}");
                _bench.StepUntil(() => _bench.Texts.Contains("COLLECT"), 60);
                // The category has prizes, too.
                for (; _bench.Texts.Contains("COLLECT"); _bench.Pass(2))
                    _bench.ClickText("COLLECT");
                if (SectionID.RewardScreen.IsCurrent)
                    _bench.Click("collect");
                _bench.Await(SectionID.Achievement_List_Events);
            }
        }
    }

    [Fact]
    public void WhoGoesBackFromTheNewsOfAnAchievementIsNotLedThereAgain()
    {
        _bench.ArriveAtHome();
        Open("Out There");
        _bench.Go(SectionID.Starbase_Exterior);
        Assert.True(TournamentManager.Instance.TryGetDailies(EventCategories.FieldTraining, out var achievements, false));
        TournamentManager.Instance.GoToAchievementCategory(((ITournament)achievements[0]).EventId);
        _bench.StepUntil(static () => SectionID.Achievement_List_Buckets.IsCurrent && !Hub.SectionManager.IsSectionChangeInProgress);
        SectionManager.GoBack(force: true);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.PassWithout(static () => !SectionID.Starbase_Exterior.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }

    private void Open(string category)
    {
        _bench.Go(SectionID.Achievement_List_Buckets);
        _bench.StepUntil(() => _bench.Texts.Contains(category));
        _bench.ClickText(category);
        _bench.Await(SectionID.Achievement_List_Events);
    }
}
