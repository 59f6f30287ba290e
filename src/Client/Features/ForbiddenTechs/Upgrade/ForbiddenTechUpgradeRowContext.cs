/*
 * Gives a view of one chance type within chances that other rows share. Nothing is copied:
 * properties ask the chances anew at each read, so an update there shows here at once. Without
 * chances a row answers with no upgrade type, an unknown status and 0 percent.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What one thing contributes to the chance of the next step.</summary>
public class ForbiddenTechUpgradeRowContext : IReactiveObservable
{
    /// <summary>
    /// Shared by rows without chances, so that observers get an object and not null.
    /// </summary>
    static readonly DirtyFlagsObservable s_never = new(false);

    readonly ForbiddenTechChances? _forbiddenTechChances;

    ForbiddenTechUpgradeRowContext(ForbiddenTechChances? chances, ForbiddenTechUpgradeChanceType upgradeChanceType) => (_forbiddenTechChances, UpgradeChanceType) = (chances, upgradeChanceType);

    public ForbiddenTechUpgradeChanceType UpgradeChanceType { get; }
    public DirtyFlagsObservable DirtyFlagsObservable => _forbiddenTechChances?.DirtyFlagsObservable ?? s_never;
    public ForbiddenTechUpgradeType UpgradeType => _forbiddenTechChances?.Type ?? ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone;
    public DataStatus FetchStatus => _forbiddenTechChances?.FetchStatus ?? DataStatus.Unknown;

    /// <summary>The chance in percent.</summary>
    public float UpgradeChance => _forbiddenTechChances?.GetChancePercentage(UpgradeChanceType) ?? 0;

    public static ForbiddenTechUpgradeRowContext CreateContext(ForbiddenTechChances? chances, ForbiddenTechUpgradeChanceType upgradeChanceType) => new(chances, upgradeChanceType);
}
