using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A starbase's protection from attacks, while its timer runs.</summary>
public class StarbaseShieldData(DateTime startDate, DateTime endDate, long shieldResourceID)
{
    public TimerDataContext TimerData { get; } = new(startDate, endDate);

    /// <summary>What was spent to raise it.</summary>
    public long ShieldResourceID { get; } = shieldResourceID;

    public bool IsShieldActive => TimerData.TimerState == TimerStates.Counting;

    public TimeSpan GetRemainingTimespan() => TimerData.RemainingTime;

    public override string ToString() => $"[StarbaseShieldData: IsShieldActive={IsShieldActive}, TimerData.RemainingTime={TimerData.RemainingTime}]";
}
