namespace Vantro.Client.Effects;

/// <summary>How far a model has come in.</summary>
public enum TransitionState
{
    Idle = 0,

    /// <summary>Shows its coarse mesh only.</summary>
    EnterPlaceholder = 1,

    /// <summary>The fine mesh takes its place.</summary>
    Transition = 2,
    Finished = 3
}
