using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>One ship of a fleet on the map. Its parts stay those that it was built with; the rest follows the fleet's record.</summary>
public class DeployedShipData : ShipStatData
{
    DeployedShip _deployedShip;
    int _requiredXpCalculatedLevel = -1;
    long _requiredXpCalculated = -1;

    public DeployedShipData(long id, HullSpec hull, List<ComponentSpec?> components, DeployedShip deployedShip)
    {
        (Id, Hull, _deployedShip) = (id, hull, deployedShip);
        Parts = new ShipParts(hull, components);
    }

    public override long Id { get; }
    public override HullSpec? Hull { get; set; }
    public override List<BaseShipTierSpec>? AllBaseShipTierSpecs => null;
    public override int Tier { get => _deployedShip.Tier; set { } }
    public override int Level { get => _deployedShip.Level; set { } }
    public override long HullId { get => Hull?.Id ?? 0; set { } }

    /// <summary>A fleet that lists none has those that its hull comes with.</summary>
    public override IList<long> ComponentIds { get => _deployedShip.ComponentIds is { Count: > 0 } ids ? ids : Hull?.ComponentDefaults ?? []; set { } }

    public long RequiredTotalXpForNextLevel
    {
        get
        {
            if (_requiredXpCalculatedLevel != Level)
                (_requiredXpCalculatedLevel, _requiredXpCalculated) = (Level, Ship.GetRequiredTotalXPForLevel(Level + 1, Hull?.Grade ?? 0));
            return _requiredXpCalculated;
        }
    }

    public void UpdateData(HullSpec? hull, DeployedShip deployedShip) => (Hull, _deployedShip) = (hull, deployedShip);

    public float GetAttribute(ClientModifierType attributeType) => ValueOf(_deployedShip.Attributes, attributeType);
    public float GetStatValue(ClientModifierType statType) => ValueOf(_deployedShip.Stats, statType);

    public override IProgressData GetStat(StatType type, int level) => GetStat(type, level, -1);

    public override IProgressData GetStat(StatType type, int level, int tier)
    {
        switch (type.Value)
        {
            case StatType.Values.Level:
                return Fill(type, level, tier, level, GetStat(StatType.MaxLevel).CurrentValue);
            case StatType.Values.XP:
                var experience = StatOf(type, level, tier);
                experience.MaxValue = RequiredTotalXpForNextLevel;
                experience.NormalizedValue = _deployedShip.LevelPercentage;
                return experience;
            default:
                return base.GetStat(type, level, tier);
        }
    }

    public override bool IsHighlighted(StatType type, int level) => false;
    public override StatType[] GetSupportedStats() => [];

    static float ValueOf(IDictionary<int, float>? values, ClientModifierType type) => values?.TryGetValue((int)type, out var value) == true ? value : 0;
}
