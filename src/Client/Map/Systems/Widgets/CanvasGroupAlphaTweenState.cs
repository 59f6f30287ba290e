namespace Vantro.Client.Core.Systems;

public enum CanvasGroupAlphaTweenState
{
    None = 0,

    /// <summary>The label comes from its pool.</summary>
    Activation = 1,

    /// <summary>The label fades on the way to another level of detail.</summary>
    FadeOut = 2,

    FadeIn = 3
}
