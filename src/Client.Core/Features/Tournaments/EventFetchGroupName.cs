#nullable enable
using Vantro.Client.Core;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Which events are fetched together.</summary>
[NotBuilt]
public enum EventFetchGroupName
{
    BattlePass, Dailies, Standard, Treasury, ServerClash, FieldTraining, FieldTrainingCategory, PlayerLifeCycle, Cutscenes, Minigames, MinigameStages, Max
}
