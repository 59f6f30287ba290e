/*
 * Checks the order of the phases in a section change, who may hold or refuse one, what cancelling
 * does, and how the history leads back. The constructor hooks Leave and Enter to the manager, and
 * both pass through Answer, which notes the phase and returns what the test has put into answers,
 * or Ok. A change runs inside the trigger call as far as the answers let it; a held one goes on as
 * Step passes frames.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Xunit;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Client.Tests.App;

public class SectionManagerTests : HubTest
{
    readonly List<string> phases = new();
    /// <summary>
    /// The keys are boxed enums, which are equal only when type and value are, so a leave phase and
    /// an enter phase with the same number don't clash.
    /// </summary>
    readonly Dictionary<Enum, Func<CheckFeedback>> answers = new();

    public SectionManagerTests()
    {
        Manager.OnLeaveSection += Leave;
        Manager.OnEnterSection += Enter;
    }

    static SectionManager Manager => Hub.SectionManager;

    CheckFeedback Leave(SectionStatus status, SectionLeavePhases phase, SectionStorage storage) => Answer(status, phase);
    CheckFeedback Enter(SectionStatus status, SectionEnterPhases phase, SectionStorage storage) => Answer(status, phase);

    CheckFeedback Answer(SectionStatus status, Enum phase)
    {
        // Phase names start with an underscore, so _01_CheckingIfOkToLeave splits into an empty
        // part, 01 and the rest, and index 1 is the number. The note is made before the answer, so
        // a held phase appears once for each time it is asked.
        phases.Add($"{(phase is SectionLeavePhases ? "leave" : "enter")}{phase.ToString().Split('_')[1]} {status.CurrentSection}>{status.NextSection}");
        return answers.GetValueOrDefault(phase)?.Invoke() ?? CheckFeedback.Ok;
    }

    [Fact]
    public void AChangeThatNobodyHoldsIsOverWhenTheCallReturns()
    {
        Assert.True(Manager.TriggerSectionChange(SectionID.Shop, "args"));

        // The first leave phase is asked twice. The current section switches between enter02 and
        // enter03, which is why the last two entries name Shop on both sides.
        Assert.Equal(
        [
            "leave01 AppInit>Shop", "leave01 AppInit>Shop", "leave02 AppInit>Shop", "leave03 AppInit>Shop", "leave04 AppInit>Shop",
            "enter01 AppInit>Shop", "enter02 AppInit>Shop", "enter03 Shop>Shop", "enter04 Shop>Shop"
        ], phases);
        Assert.False(Manager.IsSectionChangeInProgress);
        Assert.Equal("args", Manager.Storage.LastTriggerArgs);
        Assert.False(Manager.TriggerSectionChange(SectionID.Shop, null));
        Assert.True(Manager.TriggerSectionChange(SectionID.Shop, null, allowSameSection: true));
    }

    [Fact]
    public void AListenerHoldsAPhaseUntilItIsReady()
    {
        var isReady = false;
        // This phase comes before the switch, so the current section is still AppInit while the
        // change is held.
        answers[SectionEnterPhases._02_CheckIfAllReadyForActivation] = () => isReady ? CheckFeedback.Ok : CheckFeedback.NotOk;

        Manager.TriggerSectionChange(SectionID.Shop, null);
        Step(5);
        Assert.Equal(SectionID.AppInit, Manager.CurrentSection);
        Assert.False(Manager.TriggerSectionChange(SectionID.Login, null));

        isReady = true;
        Step(2);
        Assert.Equal(SectionID.Shop, Manager.CurrentSection);
    }

    [Theory]
    [InlineData(false, SectionID.AppInit)]
    [InlineData(true, SectionID.Shop)]
    public void OnlyAForcedChangeGoesOnAgainstARefusal(bool forced, SectionID expected)
    {
        answers[SectionLeavePhases._01_CheckingIfOkToLeave] = () => CheckFeedback.NotOk;

        // True means only that the request was taken: the refused change returns it as well, yet
        // stays in AppInit with Shop left as NextSection.
        Assert.True(Manager.TriggerSectionChange(SectionID.Shop, null, forced));

        Assert.Equal(expected, Manager.CurrentSection);
        Assert.Equal(SectionID.Shop, Manager.Activation.NextSection);
        Assert.False(Manager.IsSectionChangeInProgress);
        Assert.Single(Log.Lines);
    }

    [Fact]
    public void AFailingListenerNeverStopsAChange()
    {
        foreach (var phase in Enum.GetValues<SectionLeavePhases>().Cast<Enum>().Concat(Enum.GetValues<SectionEnterPhases>().Cast<Enum>()))
            answers[phase] = () => throw new InvalidOperationException(phase.ToString());

        Manager.TriggerSectionChange(SectionID.Shop, null);

        Assert.Equal(SectionID.Shop, Manager.CurrentSection);
        // An exception counts as neither a refusal nor a hold. There is one line for each of the
        // nine questions, the first leave phase being asked twice.
        Assert.Equal(9, Log.Lines.Count);
    }

    /// <summary>What a reload does: it cancels the change whose listener it is, and asks for the next.</summary>
    [Fact]
    public void AChangeAskedForByAListenerOfTheCancelledOneRunsAfterIt()
    {
        var completed = new List<SectionID>();
        Manager.OnSectionChangeCompleted += status => completed.Add(status.CurrentSection);
        answers[SectionEnterPhases._03_ActivateSection] = () =>
        {
            // Cleared first so that this listener runs once; otherwise the change to Login would
            // reach the same phase and cancel itself too.
            answers.Clear();
            // Holds the change to Login until 20 phases are noted, so that it is still open when
            // the trigger call returns. Being asked again adds a note each time, which ends the
            // hold during Step.
            answers[SectionLeavePhases._03_CheckIfDeactivationIsCompleted] = () => phases.Count < 20 ? CheckFeedback.NotOk : CheckFeedback.Ok;
            Manager.CancelAllSectionChanges();
            Assert.True(Manager.TriggerSectionChange(SectionID.Login, null, forcedSectionChange: true));
            Assert.False(Manager.TriggerSectionChange(SectionID.Shop, null));
            return CheckFeedback.Ok;
        };

        Manager.TriggerSectionChange(SectionID.Reentry, null);

        // Seven entries come before enter03. The cancelled change still plays its last phase
        // before Login starts to leave, but it isn't reported as completed.
        Assert.Equal(["enter03 Reentry>Reentry", "enter04 Reentry>Reentry", "leave01 Reentry>Login"], phases.Skip(7).Take(3));
        Assert.True(Manager.IsSectionChangeInProgress);
        Assert.False(Manager.TriggerSectionChange(SectionID.Shop, null));

        Step(20);
        Assert.Equal([SectionID.Login], completed);
    }

    [Fact]
    public void ACancelledChangeThatWaitsNeverGoesOn()
    {
        answers[SectionLeavePhases._03_CheckIfDeactivationIsCompleted] = () => CheckFeedback.NotOk;
        Manager.TriggerSectionChange(SectionID.Shop, null);
        Manager.CancelAllSectionChanges();
        // Nothing would hold the change any longer, so only the cancelling keeps it from going on.
        answers.Clear();
        Step(5);

        Assert.Equal(SectionID.AppInit, Manager.CurrentSection);
        Assert.True(Manager.TriggerSectionChange(SectionID.Login, null));
        Assert.Equal(SectionID.Login, Manager.CurrentSection);
    }

    [Fact]
    public void TheWayBackFollowsTheHistory()
    {
        // The handler chooses the target by taking the newest entry off the history, so each step
        // back shortens it.
        Manager.OnDefineGoBackTarget += (_, history) => history.PopLast();
        foreach (var section in new[] { SectionID.Starbase_Exterior, SectionID.Navigation_System, SectionID.Shop })
            Manager.TriggerSectionChange(section, null);

        Assert.False(Manager.TriggerGoBackToLastValidSection(false)); // too soon after the change
        Step(3);
        Assert.True(Manager.TriggerGoBackToLastValidSection(false));
        Assert.Equal(SectionID.Navigation_System, Manager.CurrentSection);
        // With true the way back is open at once, though no frame has passed since the last
        // change.
        Assert.True(Manager.TriggerGoBackToLastValidSection(true));
        Assert.Equal(SectionID.Starbase_Exterior, Manager.CurrentSection);
        Assert.Equal(SectionID.AppInit, Manager.History.Last);
    }

    [Fact]
    public void TheHistoryHoldsEachSectionOnceAndNoMoreThanForty()
    {
        var history = new SectionNavHistory();
        foreach (var id in Enum.GetValues<SectionID>().Take(50))
            history.Add(id);
        Assert.Equal(40, history.Count);

        history.Clear();
        SectionID[] way = [SectionID.Shop, SectionID.Login, SectionID.Treasury, SectionID.Login];
        Array.ForEach(way, id => history.Add(id));
        // The second Login cuts the history back to the first one and drops Treasury, which leaves
        // Shop and Login.
        Assert.Equal((2, SectionID.Login), (history.Count, history.Last));
        Assert.Equal(SectionID.Shop, history.FindToLastThatIsNot([SectionID.Login]));
        Assert.Equal(SectionID.Shop, history.PopToLastThatIsNot([SectionID.Login]));
        // The call before took Shop off as well, and an empty history answers AppInit.
        Assert.Equal(SectionID.AppInit, history.PopLast());

        // From another place a page is a new step. Whoever is home again is at the beginning.
        way = [SectionID.Starbase_Exterior, SectionID.Shop, SectionID.Navigation_Galaxy, SectionID.Shop, SectionID.Treasury, SectionID.Shop];
        // Shop after Navigation_Galaxy moves to the end instead of cutting back, which gives
        // Starbase_Exterior, Navigation_Galaxy, Shop. Shop after Treasury does cut back, so three
        // entries remain. The count is read before PopLast takes one off.
        Array.ForEach(way, id => history.Add(id));
        Assert.Equal((3, SectionID.Shop), (history.Count, history.PopLast()));
        Assert.Equal(SectionID.Navigation_Galaxy, history.Last);
        history.Add(SectionID.Starbase_Exterior);
        Assert.Equal((1, SectionID.Starbase_Exterior), (history.Count, history.Last));
    }

    [Fact]
    public void ASectionStaysReachableWhenItComesBackInTime()
    {
        var told = new List<(SectionID, bool)>();
        Manager.OnSetReachable += (id, isReachable, _, _) => told.Add((id, isReachable));

        Manager.SetUnreachable(SectionID.Shop);
        Manager.SetUnreachable(SectionID.Treasury);
        // Being unreachable is told only after a delay. Shop returns after 100 frames, within it,
        // so its loss is never told; Treasury stays away, and its loss is told at some point in
        // the 60 frames that follow.
        Step(100);
        Manager.SetReachable(SectionID.Shop);
        Step(60);

        Assert.Equal([(SectionID.Shop, true), (SectionID.Treasury, false)], told);
    }
}
