namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the sign of an armada beside its circle, and counts down the last seconds before the attack on both.</summary>
public class VisibleArmadaEntitySystem : RuntimeSystem
{
    [Stored] NavigationArmadaSettings _sharedSettings = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored] UIEntityMappingSystem _mappingSystem = null!;

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.Span)
        {
            if (entity is not NavigationArmadaEntity armada)
                continue;

            var sign = _mappingSystem.GetWidget(entity) as NavigationArmadaWidget;
            if (sign != null)
                sign.Stand(armada.SignPlace);
            if (armada.Data.TimerDataContext is not { } timer || timer.RemainingTime.TotalSeconds > _sharedSettings.CountdownDuration)
                continue;

            armada.TriggerCountdownAnimation();
            if (sign != null)
                sign.TriggerCountdownAnimation();
        }
    }
}
