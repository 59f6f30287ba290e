namespace Vantro.OrvexServer.Models;

/// <summary>What the player can ask of a job.</summary>
public enum JobActionType
{
    None, Speedup, Complete, Cancel, AskHelp
}
