namespace Vantro.Client.Tools;

/// <summary>When a tool is of use; its button is there only then.</summary>
public enum ToolTime
{
    Always,

    /// <summary>While the login asks who plays.</summary>
    Login,

    /// <summary>While the player is in the game.</summary>
    Session
}
