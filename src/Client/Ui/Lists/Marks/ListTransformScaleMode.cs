namespace Vantro.Client.UI;

public enum ListTransformScaleMode
{
    ScaleX, ScaleY, ScaleBoth, ScaleNone,

    /// <summary>As the list says.</summary>
    IgnoreScaleOverride
}
