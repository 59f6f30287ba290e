using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet's last battle.</summary>
public class BattleData
{
    public long? OtherID { get; set; }
    public DateTime? StartTime { get; set; }
    public bool? BattleWon { get; set; }
}
