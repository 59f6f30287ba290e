using System.Collections.Generic;

namespace Vantro.Orvex.Minigames;

/// <summary>The stages to choose from, filled perhaps while they are on view.</summary>
public class MinigameStagesContext : IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int DATA_READY = 1;
        public const int Everything = -1;
    }

    public MinigameStagesContext(IMinigame? minigame)
    {
        if (minigame is not { Stages.Count: > 0 })
            return;
        PrepareStages(minigame);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Everything);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>Null while none is known.</summary>
    public IMinigame? Minigame { get; private set; }

    /// <summary>The first one first.</summary>
    public List<IMinigameStage> Stages { get; } = [];

    /// <summary>The stage that the player looked at last, and whether it was still to be won then.</summary>
    public (long Event, bool IsOpen)? Picked { get; set; }

    /// <summary>The server is still to tell of them.</summary>
    public bool IsPreparingData { get; set; }

    public bool IsContextValid() => Minigame != null && Stages.Count > 0;

    public void UpdateContext(IMinigame minigame)
    {
        PrepareStages(minigame);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DATA_READY);
    }

    void PrepareStages(IMinigame minigame)
    {
        Minigame = minigame;
        Stages.Clear();
        Stages.AddRange(minigame.Stages);
    }
}
