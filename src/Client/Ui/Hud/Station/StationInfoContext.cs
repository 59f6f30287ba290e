namespace Vantro.Orvex.HUD;

/// <summary>How the player's station is, as the HUD shows it.</summary>
public class StationInfoContext
{
    public enum ShieldStates
    {
        Inactive, Active, IncomingAttack,

        /// <summary>Nobody can attack the station yet, or the player looks at something else.</summary>
        Unavailable,

        /// <summary>The attackers are there.</summary>
        Fight
    }

    public enum RepairStates
    {
        /// <summary>The player isn't at home.</summary>
        Off, On, Home
    }

    public ShieldStates ShieldState { get; set; } = ShieldStates.Unavailable;
    public RepairStates RepairState { get; set; }

    /// <summary>Nobody may attack anybody now.</summary>
    public bool CeaseFire { get; set; }
    public StarbaseShieldData? Shield { get; set; }
    public TimerDataContext CeaseFireTimer { get; } = new(0);
    public TimerDataContext IncomingAttackTimer { get; } = new(0);

    public override string ToString() => $"[StationInfoContext ShieldState={ShieldState}, RepairState={RepairState} - Shield={Shield} CeaseFire={CeaseFire}]";
}
