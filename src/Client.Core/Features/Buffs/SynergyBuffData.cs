using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A captain's maneuver: it grows with each bridge officer who goes with the captain.</summary>
public class SynergyBuffData : BuffDataBase
{
    const int SynergyChanged = 2;
    const int FriendsAtMost = 2;

    public static readonly SynergyLevel[] NoSynergies = [SynergyLevel.None, SynergyLevel.None];

    readonly ProgressData _stat = new();
    SynergyLevel[] _synergies;
    double _value;
    float _chance;

    public SynergyBuffData(SynergyLevel[] currentSyngergies, BuffSpec spec) : base(spec, null)
    {
        _synergies = currentSyngergies;
        Evaluate();
    }

    /// <summary>Copies a buff, whose value waits for the next update of the synergy.</summary>
    public SynergyBuffData(SynergyBuffData other) : base(other.Spec, other.ExpiresAt) => _synergies = other._synergies;

    public override double Value => _value;
    public override float Chance => _chance;

    /// <summary>The value with two friends of the best kind at the captain's side.</summary>
    public double BestValue => BaseValue + FriendsAtMost * ValueAt((int)SynergyLevel.Major);

    /// <inheritdoc cref="BestValue"/>
    public float BestChance => BaseChance + FriendsAtMost * ChanceAt((int)SynergyLevel.Major);

    /// <summary>Listeners hear of it when the owner says so.</summary>
    public void UpdateSynergy(SynergyLevel[] syngergies)
    {
        _synergies = syngergies;
        Evaluate();
        DirtyFlagsObservable.SetFlag(SynergyChanged);
    }

    public float GetValueAtSynergy(SynergyLevel level) => (float)ValueAt((int)level);
    public float GetChanceAtSynergy(SynergyLevel level) => ChanceAt((int)level);

    public override IProgressData GetStat(StatType type, int level) => IsBonus(type) ? _stat : ProgressData.Null;

    public override string ToString() => base.ToString() + "]";

    void Evaluate()
    {
        var gained = _synergies.Where(static synergy => synergy != SynergyLevel.None).Select(static synergy => (int)synergy).ToList();
        _value = BaseValue + gained.Sum(ValueAt);
        _chance = BaseChance + gained.Sum(ChanceAt);
        _stat.CurrentValue = _stat.MaxValue = _value;
    }
}
