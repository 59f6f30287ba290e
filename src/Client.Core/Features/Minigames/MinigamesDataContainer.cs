using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>
/// The games within the game. Names, prizes and dates of them are events, how they are played ships with the game, and how far the player is comes
/// in a list of its own: a stage is there once all three are.
/// </summary>
public sealed class MinigamesDataContainer(TournamentService tournamentService) : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    readonly List<EventModel> _minigames = [];
    readonly Dictionary<string, StageSettings> _stageSettingDictionary = [];
    bool _dataUpdated;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // What the last session asked for may come before the next one has begun.
        if (entityGroup.Type != EntityGroup.Types.Type.MinigamesList || _stageSettingDictionary.Count == 0)
            return;

        foreach (var game in MinigameHolder.Parser.ParseFrom(entityGroup.Group).Games)
        {
            if (!tournamentService.TryGetEvent(TwoLaneHash.Of(game.ConfigId), out var minigame))
            {
                Debug.LogError("Minigame event fetch with Id " + game.ConfigId + " failed");
                continue;
            }

            Keep(_minigames, minigame);
            foreach (var stage in game.Stages)
                Take(minigame, stage);
            minigame.Stages.Sort(PlatformSortingPredicates.SortTournamentByPriorityInverse);
        }

        _minigames.Sort(PlatformSortingPredicates.SortTournamentByPriority);
        _dataUpdated = true;
    }

    /// <summary>All of them, anew with each session.</summary>
    public void SetStageSettings(IEnumerable<StageSettings> stageSettings)
    {
        _stageSettingDictionary.Clear();
        foreach (var stage in stageSettings)
        {
            if (!_stageSettingDictionary.TryAdd(stage.Id, stage))
                Debug.LogError("Minigame StageSettings with ID " + stage.Id + " is already present in the Dictionary");
        }
    }

    public List<EventModel> GetAllMinigames() => _minigames;

    public bool TryGetMinigame(long id, [NotNullWhen(true)] out EventModel? eventModel) => (eventModel = _minigames.Find(game => game.Id == id)) != null;

    public bool TryGetMinigameStage(long id, [NotNullWhen(true)] out EventModel? eventModel) =>
        (eventModel = _minigames.SelectMany(static game => game.Stages).FirstOrDefault(stage => stage.EventId == id) as EventModel) != null;

    /// <summary>Tells once of all that has come since the last time.</summary>
    public void FireEvents()
    {
        if (!_dataUpdated)
            return;
        _dataUpdated = false;
        MinigameEvents.TriggerMinigameDataUpdated();
    }

    public void Clear()
    {
        _minigames.Clear();
        _stageSettingDictionary.Clear();
        _dataUpdated = false;
    }

    void Take(EventModel minigame, MinigameStage said)
    {
        if (!tournamentService.TryGetEvent(TwoLaneHash.Of(said.ConfigId), out var stage))
        {
            Debug.LogError("MinigameStage event fetch with Id " + said.ConfigId + " failed");
            return;
        }

        if (!_stageSettingDictionary.TryGetValue(stage.ConfigId, out var settings))
        {
            Debug.LogError("Couldn't retrieve Stage Setting with Id " + stage.ConfigId);
            return;
        }

        stage.BuildMinigameStage(said, settings);
        Keep(minigame.Stages, stage);
    }

    /// <summary>The tournament service has one object for each event, and a new one when it has come back.</summary>
    static void Keep<T>(List<T> list, EventModel model) where T : class, ITournament
    {
        var kept = (T)(object)model;
        if (list.FindIndex(known => known.EventId == model.Id) is >= 0 and var place)
            list[place] = kept;
        else
            list.Add(kept);
    }
}
