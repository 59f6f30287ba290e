using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>All stages of the duel, in the order in which they are played, and the one that is being played.</summary>
public class StageLoader : Behaviour
{
    [Stored(Optional = true)] List<StageSettings> _stageSettings = [];

    Routine? _start;

    public StageSettings? CurrentLoadedStage { get; set; }

    public int GetNumberOfStages() => _stageSettings.Count;
    public IReadOnlyList<StageSettings> GetAllStages() => _stageSettings;

    /// <summary>-1 while none is loaded.</summary>
    public int GetStageNumber() => CurrentLoadedStage != null ? _stageSettings.IndexOf(CurrentLoadedStage) : -1;

    /// <summary>Empty when there is none.</summary>
    public string GetStageIdByIndex(int index) => index >= 0 && index < _stageSettings.Count ? _stageSettings[index].Id : "";

    /// <summary>Finds a stage, which is the loaded one from now on.</summary>
    public StageSettings? GetStageData(string id)
    {
        if (_stageSettings.Find(stage => string.Equals(stage.Id, id, StringComparison.Ordinal)) is { } found)
            return CurrentLoadedStage = found;
        Debug.LogErrorFormat("No stage settings with Id {0}", id);
        return null;
    }

    /// <summary>Begins the duel. Its scene is there, with both ships.</summary>
    public void BuildStage()
    {
        StopRoutine(_start);
        if (CurrentLoadedStage == null)
            Debug.LogError("No stage loaded at the moment.");
        else
            _start = StartRoutine(GameManager.Instance.SetupStageData(CurrentLoadedStage, GetStageNumber()));
    }

    public void ResetCurrentStage()
    {
        StopRoutine(_start);
        (_start, CurrentLoadedStage) = (null, null);
    }
}
