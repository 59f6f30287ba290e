namespace Vantro.Client.UI;

public enum ListTransformScaleMode
{
    ScaleX, ScaleY, ScaleBoth, ScaleNone,

    /// <summary>Follows the list's setting.</summary>
    IgnoreScaleOverride
}
