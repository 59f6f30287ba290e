namespace Vantro.Orvex.WaveDefense;

/// <summary>Why the chosen fleet can't join the wave defense on screen.</summary>
public enum WaveDefenseInaccessibleReason
{
    None, NotWaveDefenseOrInvalid, AlreadyInWaveDefense, NotFormingPartyPhase, FleetNotDockedOrInvalid, FleetUnavailable, NoEmptySlots
}
