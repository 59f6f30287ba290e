/*
 * Keeps the mission specs by their ID and makes each one ready for use before it is stored.
 * HandleMissionSpecUpdate takes new specs from the data container, and Prepare joins them with
 * definitions, factions, speakers, rewards and dilemmas. GetMissionSpecs answers from this store
 * and asks the server only for what is missing. Begin takes its spec from the same store, and
 * RemoveMission deletes from it. When factions change, FactionsUpdated renews just the parts that
 * depend on them.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>The descriptions of missions: fetches them, and joins each with all that it names.</summary>
public partial class MissionsService
{
    /// <summary>Shown for an answer that no faction stands behind, when there is one behind another.</summary>
    const long IndependentFactionArtId = 99;
    const long NoArt = -1;

    readonly Dictionary<long, Mission> _rawMissionSpecs = new();

    public bool TryGetCachedMissionSpec(long missionSpecId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Mission? missionSpec) =>
        _rawMissionSpecs.TryGetValue(missionSpecId, out missionSpec);

    public void GetMissionSpecs(long missionID, CallbackContainer<List<IMission>> callback) => GetMissionSpecs([missionID], callback);

    /// <summary>Missions that the server doesn't know are missing in the answer.</summary>
    public void GetMissionSpecs(List<long> missionIDs, CallbackContainer<List<IMission>> callback)
    {
        // Specs already known come first in the answer and the fetched ones after them, so the
        // order may differ from that of the IDs. With 5 and 7 asked for and only 7 known, the
        // answer is 7, 5.
        var missions = Known(missionIDs);
        var missing = missionIDs.Where(id => !_rawMissionSpecs.ContainsKey(id)).Distinct().ToList();
        // With nothing to fetch, the callback runs before this method returns.
        if (missing.Count == 0)
        {
            callback?.OnSuccess?.Invoke(missions);
            return;
        }

        Ask(GameServerEndpoints.GET_MISSION_SPECS, new Dictionary<string, List<long>> { ["mission_ids"] = missing }, callback!, () =>
        {
            HandleMissionAssignmentsUpdate();
            // Looks the missing ones up again in the store, which the reply has filled by way of
            // HandleMissionSpecUpdate.
            return [.. missions, .. Known(missing)];
        });
    }

    /// <summary>The player's standing with factions has changed: some missions may be known only now.</summary>
    public void FactionsUpdated()
    {
        // All objectives get their faction before any dilemma is touched, because ShowFactions
        // reads the factions of the objectives that the answers lead to.
        foreach (var objective in _rawMissionSpecs.Values.SelectMany(static spec => spec.WireObjectives))
            objective.Faction = FactionOf(objective);
        foreach (var dilemma in _rawMissionSpecs.Values.SelectMany(static spec => spec.WireObjectives).Select(static objective => objective.DilemmaObj))
            if (dilemma != null)
                ShowFactions(dilemma);
    }

    List<IMission> Known(List<long> missionIDs) => missionIDs.Where(_rawMissionSpecs.ContainsKey).Select(id => (IMission)_rawMissionSpecs[id]).ToList();

    /// <returns>Whether there was a new one.</returns>
    bool HandleMissionSpecUpdate()
    {
        var hasNew = false;
        foreach (var spec in _dataContainer.VolatileMissionSpecs ?? [])
        {
            // The first spec for an ID stays, so objects that active missions already refer to
            // aren't swapped. This also skips a duplicate within one reply.
            if (_rawMissionSpecs.ContainsKey(spec.Id))
                continue;
            // Prepared before it is stored: if this throws, no half-made spec is left in the
            // cache.
            Prepare(spec);
            _rawMissionSpecs.Add(spec.Id, spec);
            hasNew = true;
        }

        return hasNew;
    }

    /// <summary>
    /// The order counts. Factions and dialogues have to be there before SetupDilemmas, which reads
    /// the first and redirects the second, and rewards are built before the answers ask for theirs.
    /// </summary>
    void Prepare(Mission spec)
    {
        spec.Metadata ??= new MissionMetaData();
        foreach (var objective in spec.WireObjectives)
        {
            objective.Metadata ??= new MissionObjectiveMetaData();
            objective.Definition = SpecService.GetObjectiveDefinitionSpec((int)objective.ObjectiveSpecId);
            objective.Metadata.ActionSpec = SpecService.GetActionSpec(objective.Metadata.ActionSpecId);
            objective.Faction = FactionOf(objective);
            objective.InitializeRequirements(Services);
            PostProcessMetaData(spec, objective, objective.Id == spec.FirstObjectiveId);
        }

        // Who speaks decides which texts it needs.
        DataCompositor?.DataRequired(spec);
        spec.BuildRewards(InventoryService);
        if (spec.WireObjectives.Any(static objective => objective.IsDilemmaChoice))
            SetupDilemmas(spec);
    }

    void PostProcessMetaData(Mission mission, MissionObjective objective, bool isFirstDialogue)
    {
        // The type of the objective decides the opening, but only IsDilemmaChoice decides the end.
        // A DonateResources objective opens as Donate and closes as Standard, unless it is a
        // dilemma choice.
        objective.ObjectiveStart = DialogueOf(objective.Metadata.DialogueStart, objective.Type switch
        {
            ObjectiveType.DilemmaObjective => DialogueDataType.Dilemma,
            ObjectiveType.DonateResources => DialogueDataType.Donate,
            _ => DialogueDataType.Standard
        });
        objective.ObjectiveEnd = DialogueOf(objective.Metadata.DialogueEnd, objective.IsDilemmaChoice ? DialogueDataType.Dilemma : DialogueDataType.Standard);
        // The questions belong to neither the start nor the end dialogue, so their speakers are
        // looked up here.
        foreach (var question in objective.Metadata.DialogueDilemma)
            DialogueChunkProcessor(question);
        if (isFirstDialogue && objective.Metadata.DialogueStart is [var first, ..])
            first.IsFirstInMission = true;

        DialogueData DialogueOf(IList<DialogueChunk> chunks, DialogueDataType type)
        {
            foreach (var chunk in chunks)
                DialogueChunkProcessor(chunk);
            return new DialogueData(type, chunks) { Mission = mission, DialogueObjective = objective, ButtonAction = objective };
        }
    }

    /// <summary>Finds out who speaks.</summary>
    void DialogueChunkProcessor(DialogueChunk chunk)
    {
        // A negative ID, or one without an officer spec, means an NPC. An NPC keeps the references
        // that came with the chunk and gets NoArt only when there are none; an officer's own
        // references replace whatever was there.
        var officer = chunk.CharacterId >= 0 ? SpecService.GetOfficerSpec(chunk.CharacterId) : null;
        chunk.IsCharacterNPC = officer == null;
        if (officer != null)
            chunk.CharacterIdRefs = officer.IdRefs;
        else
            chunk.CharacterIdRefs ??= new IdRefs { ArtId = NoArt, LocaId = NoArt };
    }

    /// <summary>Looks for the first decision on the way, and lets the words before it lead there.</summary>
    static void SetupDilemmas(Mission spec)
    {
        // Ends the walk when objectives lead back in a circle: the second visit to an ID makes Add
        // return false.
        var visited = new HashSet<long>();
        MissionObjective? previous = null;
        var current = spec.GetObjective(spec.FirstObjectiveId) as MissionObjective;
        // Follows only the first completion option of each objective. For 1 to 2 to 3, with 3 the
        // choice, it stops with previous at 2 and current at 3. A dilemma off this path isn't set
        // up.
        while (current != null && !current.IsDilemmaChoice && visited.Add(current.Id))
            (previous, current) = (current, current.CompletionOptions is [var next, ..] ? spec.GetObjective(next) as MissionObjective : null);
        if (current is not { IsDilemmaChoice: true })
            return;

        // The first question needs at least one text. Otherwise DilemmaObj stays null, which
        // FactionsUpdated allows for.
        if (current.Metadata.DialogueDilemma is not [{ TransIds: [var text, ..] } question, ..])
        {
            Debug.LogErrorFormat(LogGroup, "Mission {0} has a dilemma objective ID: {1} with no questions", spec.Id, current.Id);
            return;
        }

        current.DilemmaObj = new DilemmaData
        {
            QuestionTranslationID = text,
            CurrentMissionID = spec.Id,
            CharacterPosition = question.CharacterPosition,
            DialogueChunk = question,
            NextObjectives = current.CompletionOptions.Select(option => AnswerOf(spec, option)).ToArray()
        };
        ShowFactions(current.DilemmaObj);
        // The closing words of the objective before now open the dilemma. Without such an
        // objective only the error is logged; DilemmaObj stays set.
        if (previous?.ObjectiveEnd is { } words)
            (words.DialogueObjective, words.Type) = (current, DialogueDataType.Dilemma);
        else
            Debug.LogErrorFormat(LogGroup, "Mission::{0} - starts with a dilemma objective node! Dilemma objectives should follow other objectives. Contact game design and complain.", spec.Id);
    }

    /// <summary>
    /// An option without a mission objective gives null rather than being left out, so the answers
    /// keep the positions of CompletionOptions. The art is a placeholder until ShowFactions sets
    /// it.
    /// </summary>
    static DilemmaData.DilemmaContext? AnswerOf(Mission spec, long option)
    {
        if (spec.GetObjective(option) is not MissionObjective outcome)
            return null;
        outcome.IsDilemmaOutcome = true;
        return new DilemmaData.DilemmaContext(outcome, spec.GetRewardsForChoice(option), NoArt);
    }

    static void ShowFactions(DilemmaData dilemma)
    {
        // With a faction of art 7 behind one answer and none behind the other, they show 7 and 99.
        // With no faction behind either, both show -1.
        var others = dilemma.NextObjectives.Any(static answer => answer?.Objective.Faction != null) ? IndependentFactionArtId : NoArt;
        foreach (var answer in dilemma.NextObjectives)
            if (answer != null)
                answer.FactionArtId = answer.Objective.Faction?.RefId?.ArtId ?? others;
    }

    /// <summary>
    /// Null when the service doesn't find the faction; FactionsUpdated asks again later.
    /// </summary>
    FactionsData? FactionOf(MissionObjective objective) => FactionsService.TryGetFaction(objective.ObjectiveFaction, out var faction) ? faction : null;
}
