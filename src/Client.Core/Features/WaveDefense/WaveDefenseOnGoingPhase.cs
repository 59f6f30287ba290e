namespace Vantro.OrvexServer.Models;

/// <summary>Whether the hostiles of a wave are in the system, or the last of them has gone.</summary>
public enum WaveDefenseOnGoingPhase
{
    None, Incoming, Complete
}
