using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>Buffs, by where they come from, and what holds for the fleet for a time.</summary>
public abstract partial class BaseFleet
{
    protected Dictionary<int, StatusEffect> _statusEffects = new();

    public List<IBuffData> ActiveBuffs { get; } = [];
    public List<IBuffData> ActiveCaptainBuffs { get; } = [];
    public List<IBuffData> ActiveOfficerBuffs { get; } = [];
    public List<IBuffData> ActiveBelowDeckBuffs { get; } = [];
    public List<IBuffData> ActiveNonOfficerBuffs { get; } = [];
    public virtual List<IBuffData?>? NonGlobalBuffs => null;

    /// <summary>The key is a <see cref="StatusEffectType"/>.</summary>
    public Dictionary<int, StatusEffect> StatusEffects => _statusEffects;

    public bool HasActiveStatusEffect(StatusEffectType type) => TryGetStatusEffectData(type, out var effect) && effect.IsStatusActive;

    public bool TryGetStatusEffectData(StatusEffectType type, [NotNullWhen(true)] out StatusEffect? effect) => _statusEffects.TryGetValue((int)type, out effect);

    /// <summary>False for a fleet without effects; true also when none of them is active.</summary>
    public bool TryGetActiveStatusEffects(out List<StatusEffect> effects)
    {
        effects = [];
        foreach (var (_, effect) in _statusEffects)
        {
            if (effect.IsStatusActive)
                effects.Add(effect);
        }

        return _statusEffects.Count > 0;
    }

    public abstract bool TryGetStatusCounter(long id, out long counterValue);

    protected void ClearBuffs()
    {
        ActiveBuffs.Clear();
        ActiveCaptainBuffs.Clear();
        ActiveOfficerBuffs.Clear();
        ActiveBelowDeckBuffs.Clear();
        ActiveNonOfficerBuffs.Clear();
    }
}
