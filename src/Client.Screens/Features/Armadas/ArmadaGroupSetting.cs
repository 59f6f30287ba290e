/*
 * Holds the stored order, ids and target types of one section, for ArmadaGroupSettings to search
 * and ArmadaGroup to read.
 */
namespace Vantro.Orvex.Armadas;

/// <summary>One section of the alliance's lists of armadas.</summary>
public class ArmadaGroupSetting
{
    [Stored] int _sortingOrder;
    [Stored] long _artId;
    [Stored] long _locaId;
    [Stored] ArmadaTargetType[] _armadaTargetTypes = [];

    public int SortingOrder => _sortingOrder;
    public long ArtId => _artId;
    public long LocaId => _locaId;
    public ArmadaTargetType[] ArmadaTargetTypes => _armadaTargetTypes;
}
