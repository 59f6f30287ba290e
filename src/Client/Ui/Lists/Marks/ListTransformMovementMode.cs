namespace Vantro.Client.UI;

public enum ListTransformMovementMode
{
    MoveX, MoveY, MoveBoth, MoveNone,

    /// <summary>Follows the list's setting.</summary>
    IgnoreMovementOverride
}
