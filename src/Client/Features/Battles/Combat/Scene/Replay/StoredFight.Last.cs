using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>The last fight whose report was read, so that it can be watched from close by.</summary>
public partial class StoredFight
{
    static string LastFight => Path.Combine(AppInfo.DataFolder, "last_fight.txt");

    /// <summary>Keeps a fight between ships. A station has no model here.</summary>
    public static void Keep(BattleResultData report)
    {
        if (report.IsPlayerStarbase || report.IsEnemyStarbase || report.BattleResult.BattleLog is not { } log)
            return;

        var ships = Describe(report.PlayerFleetData, 0).Concat(Describe(report.TargetFleetData, 1));
        var weapons = report.BattleResult.GetBattleLog().BattleRounds.SelectMany(static round => round.SubRounds).SelectMany(static turn => turn.RoundEvents).OfType<BattleAttack>()
            .Select(static attack => attack.WeaponID).Distinct().Where(static id => SpecManager.Instance.SearchForSpec(id)?.Subtype == ComponentSubType.WeaponKinetic);
        try
        {
            File.WriteAllLines(LastFight, [string.Join(' ', log), string.Join(' ', weapons), .. ships]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogErrorFormat("No replay of this fight: {0}", exception.Message);
        }
    }

    /// <summary>Null before the first report, and for a file that tells no fight.</summary>
    public static StoredFight? ReadLast()
    {
        try
        {
            return File.Exists(LastFight) ? Read(File.ReadAllLines(LastFight)) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            Debug.LogErrorFormat("No replay of the last fight: {0}", exception.Message);
            return null;
        }
    }

    static StoredFight? Read(string[] lines)
    {
        if (lines is not [var log, var weapons, .. var ships])
            return null;

        var fight = Create<StoredFight>();
        (fight._log, fight._kineticWeapons) = (log, Array.ConvertAll(Numbers(weapons), static id => (int)id));
        fight._ships = Array.ConvertAll(ships, static line => Numbers(line) is [var id, var art, var hull, var shield, var side]
            ? new StoredShip { Id = id, Art = (int)art, Hull = (int)hull, Shield = (int)shield, IsEnemy = side == 1 } : throw new FormatException($"\"{line}\" tells no ship."));
        return fight;
    }

    static long[] Numbers(string line) => Array.ConvertAll(line.Split(' ', StringSplitOptions.RemoveEmptyEntries), static word => long.Parse(word, CultureInfo.InvariantCulture));

    static string[] Describe(FleetData fleet, int side) => [.. fleet.ShipIds.Select((id, i) =>
        FormattableString.Invariant($"{id} {SpecManager.Instance.GetArtId(fleet.HullIds[i])} {fleet.InitialShipHps[i]} {fleet.InitialShipShps[i]} {side}"))];
}
