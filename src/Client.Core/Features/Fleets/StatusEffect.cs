/*
 * Ties an effect type to the countdown it inherits from EntityTimer. TimerData and ProgressData
 * both hand out that same Timer, so whoever reads either one follows a single countdown.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>Something that holds for a fleet until its time is over.</summary>
public class StatusEffect(StatusEffectType type, long entityId, EntityType entityType, DateTime endTime) : EntityTimer(entityId, entityType, endTime)
{
    public StatusEffectType EffectType { get; set; } = type;
    public ITimerData TimerData => Timer;
    public IProgressData ProgressData => Timer;
    public bool IsStatusActive => IsCounting;

    public TimeSpan GetRemainingTimespan() => Timer.RemainingTime;

    public override string ToString() => $"[StatusEffectData: IsStatusActive={IsStatusActive}, TimerData.RemainingTime={Timer.RemainingTime}]";
}
