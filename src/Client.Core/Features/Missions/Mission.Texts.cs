using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>The texts that must be there before the mission is shown.</summary>
public partial class Mission : ICompositedData<long>
{
    const long NoText = -1;

    static readonly string[] _locaCategories = ["entity"];

    List<List<long>>? _contentIds;

    public IList<string> LocalizationCategories => _locaCategories;
    public List<List<long>> ContentIdentifiers => _contentIds ??= [GatherTexts()];

    List<long> GatherTexts()
    {
        var texts = new List<long>();
        if (Metadata is { } metadata)
        {
            if (metadata.MissionIdRefs is { LocaId: not NoText and var title })
                texts.Add(title);
            AddDialogueKeys(metadata.DialogueStart);
            AddDialogueKeys(metadata.DialogueEndFailure);
            AddDialogueKeys(metadata.DialogueEndSuccess);
        }

        foreach (var requirement in acceptanceRequirements_)
            if (requirement is { Type: MissionRequirementType.SPreviouslyCompletedMission, PreviouslyCompletedMissionParams.Value: var mission })
                texts.Add(mission);

        foreach (var objective in objectives_)
        {
            if (objective.Metadata is not { } step)
                continue;
            AddText(step.TransId);
            AddDialogueKeys(step.DialogueStart);
            AddDialogueKeys(step.DialogueEnd);
            AddDialogueKeys(step.DialogueDilemma);
            foreach (var action in step.ActionFlow)
                AddText(action.TransId);
        }

        return texts;

        void AddText(long id)
        {
            if (id > 0)
                texts.Add(id);
        }

        void AddDialogueKeys(IList<DialogueChunk> chunks)
        {
            foreach (var chunk in chunks)
            {
                texts.AddRange(chunk.TransIds);
                if (chunk.IsCharacterNPC)
                    AddText(chunk.CharacterIdRefs?.LocaId ?? NoText);
            }
        }
    }
}
