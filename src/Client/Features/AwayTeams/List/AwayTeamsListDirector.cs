/*
 * Builds a new list context each time the local context is initialised, then on entry asks the
 * manager for the assignments and shows the progress of that request through the context's fetch
 * status. Leaving disposes the context, which ends its listening to the away team events.
 */
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Leads to the list of tasks, which is fetched anew each time: others may have come meanwhile.</summary>
public class AwayTeamsListDirector : SectionDirectorLoadAndShow
{
    AssignmentListDataContext? _listContext;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        // The old context stays hooked to static events until it is disposed, so dropping it
        // without this would leave it reacting unseen.
        _listContext?.Dispose();
        return _listContext = AwayTeamsManager.Instance.CreateAssignmentListDataContext();
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionEnterActivate(status, storage, ref answer);
        if (_listContext is not { IsAwayTeamsUnlocked: true } context)
            return isDone;

        // Loading is set before the request goes out, so that it can't overwrite the status set by
        // a quick answer.
        context.SetFetchStatus(DataStatus.Loading);
        AwayTeamsManager.Instance.RequestAssignmentsList(new CallbackContainer<ReactiveList<AwayAssignmentInstance>>(_ =>
        {
            (AwayTeamsManager.Instance.IsShuttleBayJustBuilt, AwayTeamsManager.Instance.IsNewSlotJustAdded) = (false, false);
            context.SetFetchStatus(DataStatus.Done);
        }, _ => context.SetFetchStatus(DataStatus.Error), CallbackErrorHandling.HandleError));
        return isDone;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _listContext?.Dispose();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
