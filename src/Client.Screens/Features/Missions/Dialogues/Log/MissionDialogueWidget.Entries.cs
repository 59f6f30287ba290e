using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>What the log tells, in the order in which it happened.</summary>
public partial class MissionDialogueWidget
{
    static MissionManager Missions => MissionManager.Instance;

    static LocaleTextContext With(LocaleTextContext text, long id) => new(text) { IdentifierParameters = [id] };

    List<MissionDialogueContext> GetMissionDialogue(IMission mission)
    {
        var entries = new List<MissionDialogueContext>();
        if (!mission.IsActive && !mission.IsComplete || mission.Objectives is not { } objectives)
            return entries;

        var last = LastToShow(mission, objectives);
        for (var i = 0; i <= last && i < objectives.Count; i++)
        {
            // What comes behind words that still wait to be said would give them away.
            if (Missions.IsToBeSaid(objectives[i].ObjectiveStart))
                break;
            AddObjective(entries, objectives[i], objectives[i].IsDilemmaChoice && i < last ? objectives[i + 1] : null);
            if (Missions.IsToBeSaid(objectives[i].ObjectiveEnd))
                break;
        }

        return entries;
    }

    static int LastToShow(IMission mission, IList<IMissionObjective> objectives)
    {
        if (mission.ActiveObjective is not { } active)
            return objectives.Count - 1;
        var place = objectives.IndexOf(active);
        return place >= 0 ? place : mission.PreviousObjective is { } previous ? objectives.IndexOf(previous) + 1 : -1;
    }

    void AddObjective(List<MissionDialogueContext> entries, IMissionObjective objective, IMissionObjective? outcome)
    {
        if (objective.ObjectiveStart is not { } start)
            return;

        AddWords(entries, start.DialogueChunks);
        if (objective.DilemmaObj?.DialogueChunk is { } question)
            AddWords(entries, [question]);
        if (objective.State != ObjectiveState.Complete)
            return;

        if (outcome != null)
            AddChoice(entries, objective, outcome);
        else if (objective.Type == ObjectiveType.DonateResources)
            AddDonation(entries, start);
        if (objective.ObjectiveEnd is { } end && !Missions.IsToBeSaid(end))
            AddWords(entries, end.DialogueChunks);
    }

    void AddWords(List<MissionDialogueContext> entries, IList<DialogueChunk>? words)
    {
        foreach (var chunk in words ?? [])
        {
            var speaker = chunk.CharacterIdRefs is not { } who ? null : With(chunk.IsCharacterNPC ? _missionLocaleSettings.NpcCharacterName : _officerLocaleSettings.OfficerShortName, who.LocaId);
            entries.AddRange(chunk.TransIds.Select(line => new MissionDialogueContext(speaker, With(_missionLocaleSettings.MissionDialogue, line), chunk.CharacterPosition, false)));
        }
    }

    void AddChoice(List<MissionDialogueContext> entries, IMissionObjective question, IMissionObjective outcome)
    {
        if (question.DilemmaObj is { } dilemma && question.CompletionOptions?.Contains(outcome.Id) == true
            && Array.Find(dilemma.NextObjectives, answer => answer?.Objective.Id == outcome.Id) is { } chosen)
            entries.Add(new MissionDialogueContext(new LocaleTextContext(_missionLocaleSettings.MissionLogPlayerChoiceTitle),
                With(_missionLocaleSettings.MissionDilemmaDescription, chosen.Objective.IdRefs.LocaId), dilemma.CharacterPosition, true));
    }

    void AddDonation(List<MissionDialogueContext> entries, DialogueData start)
    {
        if (start.DialogueObjective?.Attributes?.DonateResourcesAttributes is not { } gift
            || !OrvexApp.Service<ResourcesService>().TryGetVolatileCost(gift.ResourceId, gift.ResourceAmount, out var cost))
            return;

        entries.Add(new MissionDialogueContext(new LocaleTextContext(_missionLocaleSettings.MissionLogPlayerTitle),
            new LocaleTextContext(_missionLocaleSettings.MissionLogDonated) { TextParameters = [LocaleUtilities.Amount(cost.Cost)] }, DialogueSide.Right, true));
    }
}
