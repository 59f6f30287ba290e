using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's tasks for officers, in the server's order, and how the teams that were tried out would fare.</summary>
public class AwayTeamsDataContainer(AwayTeamsEventsContainer events, INewFlagsHandler<NewFlagType>? newFlagsHandler, InventoryService inventoryService, JobService jobService,
    ResourcesService resourcesService, SpecService specService) : IBinaryDataContainer<EntityGroup, Type>
{
    /// <summary>What a reply has changed. Officers and jobs may come behind it.</summary>
    readonly List<AwayAssignmentInstance> _unresolved = [];

    /// <summary>Teams whose return was told.</summary>
    readonly HashSet<long> _back = [];

    public ReactiveList<AwayAssignmentInstance> Assignments { get; } = [];

    /// <summary>The last answer for each task and team.</summary>
    public List<AwayAssignmentParameters> ParsedParameters { get; } = [];

    public AwayAssignmentInstance? GetAssignment(long assignmentId) => Assignments.FirstOrDefault(assignment => assignment.Id == assignmentId);

    public AwayAssignmentParameters? GetParsedParameters(long assignmentId, string team) => ParsedParameters.Find(figures => figures.Id == assignmentId && figures.Team == team);

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        try
        {
            switch (entityGroup.Type)
            {
                case Type.AwayAssignmentsList: TakeList(AwayAssignmentUserListResponse.Parser.ParseFrom(entityGroup.Group).Instances); break;
                case Type.AwayAssignmentsInstance: TakeOne(AwayAssignmentInstance.Parser.ParseFrom(entityGroup.Group)); break;
                default: Debug.LogErrorFormat("AwayTeamsDataContainer::ParseBinaryObject() - unsupported type ({0}) received.", entityGroup.Type); break;
            }
        }
        catch (InvalidProtocolBufferException exception)
        {
            Debug.LogErrorFormat("AwayTeamsDataContainer::ParseBinaryObject() - exception occurred parsing {0} ({1})", entityGroup.Type, exception.Message);
        }
    }

    public void HandleResponseData(Type type) => ResolveReferences();

    /// <summary>Runs once a second.</summary>
    public void Tick()
    {
        foreach (var assignment in Assignments)
        {
            assignment.TickTimer();
            if (assignment.State == AwayAssignmentState.InProgress && assignment.Job != null && assignment.TimeRemaining.IsAboutToExpire)
                assignment.State = AwayAssignmentState.ReadyForCollection;
            if (assignment.State == AwayAssignmentState.ReadyForCollection && _back.Add(assignment.Id))
                events.AssignmentReadyForCollection(assignment);
        }
    }

    public void TellChanges()
    {
        Assignments.DirtyFlagsObservable.TriggerReactiveEvent();
        foreach (var assignment in Assignments.ToArray())
        {
            assignment.DirtyFlagsObservable.TriggerReactiveEvent();
            assignment.Parameters?.DirtyFlagsObservable.TriggerReactiveEvent();
        }
    }

    public void ResetAllAssignmentParameters()
    {
        ParsedParameters.Clear();
        foreach (var assignment in Assignments)
            assignment.ResetParameters();
    }

    public void RemoveCollectedAssignment(AwayAssignmentInstance? assignment)
    {
        if (assignment == null || Assignments.LastOrDefault(held => held.Id == assignment.Id) is not { } held)
            return;
        Assignments.RemoveAt(Assignments.Items.FindLastIndex(other => ReferenceEquals(other, held)));
        _back.Remove(held.Id);
        events.RemoveAwayAssignment(assignment);
    }

    void TakeList(IList<AwayAssignmentInstance> instances)
    {
        var before = Assignments.ToList();
        Assignments.Clear();
        foreach (var news in instances)
        {
            if (before.Find(held => held.Id == news.Id) is { } held)
            {
                before.Remove(held);
                Merge(held, news);
                Assignments.Add(held);
            }
            else
            {
                Welcome(news);
            }
        }

        var listed = instances.Select(static instance => instance.Id).ToHashSet();
        newFlagsHandler?.PurgeAllExcept(NewFlagType.AwayTeamsAssignment, listed, []);
        newFlagsHandler?.PurgeAllExcept(NewFlagType.AwayTeamsAddedAssignment, listed, []);
        before.ForEach(events.RemoveAwayAssignment);
        _back.IntersectWith(listed);
    }

    void TakeOne(AwayAssignmentInstance news)
    {
        if (news.PrepareInstance)
            TakePrepared(news);
        else if (GetAssignment(news.Id) is { } held)
            Merge(held, news);
        else if (Welcome(news))
            newFlagsHandler?.ReserialiseCacheIndex();
    }

    void TakePrepared(AwayAssignmentInstance news)
    {
        if (news.Parameters == null)
            return;

        var team = new long[news.OfficerIds.Keys.DefaultIfEmpty(-1).Max() + 1];
        foreach (var (place, officer) in news.OfficerIds)
            team[place] = officer;
        var figures = news.Parameters.Clone();
        (figures.Id, figures.Team, figures.RequestPayloadHash) = (news.Id, AwayAssignmentParameters.TeamOf(team), AwayAssignmentParameters.CalculatePayloadHash(team));
        ParsedParameters.RemoveAll(older => older.Id == figures.Id && older.Team == figures.Team);
        ParsedParameters.Add(figures);
    }

    void Merge(AwayAssignmentInstance held, AwayAssignmentInstance news)
    {
        held.DoPreMerge();
        held.MergeFrom(news);
        _unresolved.Add(held);
    }

    /// <returns>Whether nobody has ever seen it.</returns>
    bool Welcome(AwayAssignmentInstance news)
    {
        var isNew = newFlagsHandler?.IsKnown(NewFlagType.AwayTeamsAssignment, news.Id, out _) == false;
        if (isNew)
            newFlagsHandler!.SetNew(NewFlagType.AwayTeamsAssignment, news.Id, true);
        if (news.State == AwayAssignmentState.ReadyToStart && newFlagsHandler?.IsKnown(NewFlagType.AwayTeamsAddedAssignment, news.Id, out _) == false)
            newFlagsHandler.SetNew(NewFlagType.AwayTeamsAddedAssignment, news.Id, true);
        Assignments.Add(news);
        _unresolved.Add(news);
        events.AddAwayAssignment(news);
        return isNew;
    }

    void ResolveReferences()
    {
        foreach (var assignment in _unresolved)
            assignment.ResolveReferences(inventoryService, jobService, resourcesService, specService);
        _unresolved.Clear();
    }
}
