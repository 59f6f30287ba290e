namespace Vantro.Engine.Login.Core;

public enum LoginType
{
    /// <summary>The silent one at the start.</summary>
    Automatic,

    /// <summary>A second one that the player drives, to link another way of signing in or to change the account.</summary>
    Manual
}
