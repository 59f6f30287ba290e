namespace Vantro.Client.UI;

public enum ListTransformMovementMode
{
    MoveX, MoveY, MoveBoth, MoveNone,

    /// <summary>As the list says.</summary>
    IgnoreMovementOverride
}
