using System;
using System.Collections;
using System.Globalization;

namespace Vantro.Client.VFX;

/// <summary>
/// Asks something of the sound tree, at a place of the battle. While the graph only rehearses, it tells what it would have played. It ends at once;
/// what is delayed still comes.
/// </summary>
public abstract class AudioTask : ActionTask
{
    const string BattleGroup = "FabricEventManager_BattleGroupComponent";

    [Stored] protected AudioAction _eventAction;
    [Stored] ParentForPlayLocation3D _parentForPlayLocation3DMode;
    [Stored] bool _useBlackboardValue;
    [Stored] protected float _parameterValue;

    /// <summary>Replaces the value above when that is asked for.</summary>
    [Stored(Optional = true)] BlackboardParameter<object>? _blackBoardParam;
    [Stored(Optional = true)] SceneObject? _parentGameObject;

    /// <summary>Seconds from the task's start until the sound begins.</summary>
    [Stored] protected float _eventTriggerDelay;

    protected static BattleAudioDefinition[]? Definitions => Hub.AssetBundles.AssetLookup.OrNull()?.GetAssetIndexEntries<BattleAudioDefinition>();

    protected bool IsRehearsal => Blackboard.GetValue<bool>(BattleBehaviourTreeConsts.PoolModeActive);

    protected void TakeBlackboardValue()
    {
        if (_useBlackboardValue && _blackBoardParam?.Value is IConvertible value)
            _parameterValue = value.ToSingle(CultureInfo.InvariantCulture);
    }

    protected SceneObject? FindPlace()
    {
        var attack = Blackboard.GetValue<AttackData>(BattleBehaviourTreeConsts.LastAttackData);
        return _parentForPlayLocation3DMode switch
        {
            ParentForPlayLocation3D.BattleAttackTransformPosition => ObjectOf(attack?.AttackTransform),
            ParentForPlayLocation3D.BattleHitTransformPosition => ObjectOf(attack?.HitTransform),
            ParentForPlayLocation3D.MissilePosition => ObjectOf(attack?.MissileTransform),
            ParentForPlayLocation3D.ShipEffectDataShip => Blackboard.GetValue<ShipEffectsData>(BattleBehaviourTreeConsts.ShipEffectsData)?.CombatShip?.ShipObject,
            _ => _parentGameObject
        };
    }

    /// <summary>Posts it, and once more when its sounds had to be loaded first.</summary>
    protected void PostWhenLoaded(BattleAudioDefinition[] definitions, string fabricEvent, SceneObject? place)
    {
        var resource = Array.Find(definitions, entry => entry.StringKey == fabricEvent)?.Resource;
        if (resource is { IsLoaded: false })
            Load(resource, fabricEvent, place).RunApart();
        After(_eventTriggerDelay, () => Post(fabricEvent, _eventAction, null, place));
    }

    protected static void Post(string fabricEvent, AudioAction action, object? parameter, SceneObject? place, AudioValues? values = null) =>
        AudioManager.Instance.OrNull()?.Post(fabricEvent, action, parameter, place, values);

    /// <summary>Does it after a while, even if the graph has moved on.</summary>
    protected static void After(float seconds, Action act)
    {
        if (seconds <= 0)
            act();
        else
            Wait().RunApart();

        IEnumerator Wait()
        {
            yield return seconds;
            act();
        }
    }

    IEnumerator Load(AssetBundleResource resource, string fabricEvent, SceneObject? place)
    {
        yield return WaitForLoadedResource.LoadAndWait(resource, _parentGameObject, bootStrapLoad: true);
        if (resource.LoadedResource is not SceneObject template || template == null || AudioManager.Instance.OrNull() is not { } manager ||
            manager.Find($"{BattleGroup}/{template.Name}") != null)
            yield break;

        var sound = EngineObject.Instantiate(template);
        sound.Name = template.Name;
        if (manager.LoadAsset(sound, BattleGroup))
            Post(fabricEvent, _eventAction, null, place);
    }

    static SceneObject? ObjectOf(Transform? place) => place == null ? null : place.SceneObject;
}
