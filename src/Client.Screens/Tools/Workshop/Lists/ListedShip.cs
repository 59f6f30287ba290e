/*
 * Holds what a row shows of a ship, and makes ships up from a number by remainders alone, without
 * chance.
 */
namespace Vantro.Client.Tools;

/// <summary>A row of the workshop's lists.</summary>
public sealed record ListedShip(string Name, string Class, string Place, int Strength)
{
    /// <summary>
    /// Number walks through these in steps of 7, which reaches all 11; a length divisible by 7
    /// would leave some out. For 2 it gives "Halcyon 3", Interceptors, Docked and 15,838.
    /// </summary>
    static readonly string[] Names = ["Nightingale", "Corona", "Meridian", "Halcyon", "Argosy", "Vesper", "Tempest", "Solace", "Zenith", "Ember", "Quill"];
    static readonly string[] Classes = ["Corvettes", "Cruisers", "Destroyers", "Frigates", "Haulers", "Interceptors", "Scouts"];
    static readonly string[] Places = ["Docked", "On its way to Kepler", "Mining crystal", "Needs repair", "On guard at Orion’s Gate"];

    /// <summary>Gives the same ship for the same number.</summary>
    public static ListedShip Number(int i) => new(
        $"{Names[i * 7 % Names.Length]} {i + 1:N0}", Classes[i * 13 % 97 % Classes.Length], Places[i * 5 % 31 % Places.Length], i * 7919 % 104_729);
}
