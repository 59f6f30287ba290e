namespace Vantro.Client.Core.Systems;

/// <summary>Counts down the last seconds before an armada attacks, in its circle and on its sign.</summary>
public class VisibleArmadaEntitySystem : RuntimeSystem
{
    [Stored] NavigationArmadaSettings _sharedSettings = null!;
    [Stored][RuntimePropertyRead] NavigationAbstractEntityRuntimeSet _entityVisibleSet = null!;
    [Stored] UIEntityMappingSystem _mappingSystem = null!;

    public override void Update()
    {
        foreach (var entity in _entityVisibleSet.Span)
        {
            if (entity is not NavigationArmadaEntity { Data.TimerDataContext: { } timer } armada || timer.RemainingTime.TotalSeconds > _sharedSettings.CountdownDuration)
                continue;

            armada.TriggerCountdownAnimation();
            if (_mappingSystem.GetWidget(entity) is NavigationArmadaWidget sign)
                sign.TriggerCountdownAnimation();
        }
    }
}
