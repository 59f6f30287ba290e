/*
 * Passes the life of its scene object on to a system group: OnCreated builds the group from the
 * stored list, and the update, late update and destroy callbacks are forwarded to it.
 */
namespace Vantro.Client.Core;

/// <summary>Runs a list of systems for as long as its scene object lives.</summary>
public class RuntimeSystemManager : Behaviour
{
    [Stored] RuntimeSystemList _runtimeSystemList = new();

    RuntimeSystemGroup _internalGroup = null!;

    protected override void OnCreated()
    {
        _internalGroup = SettingsAsset.Create<RuntimeSystemGroup>();
        _internalGroup.Name = Name;
        // The list must be in the group before Initialize is called on it.
        _internalGroup.OverrideSystems(_runtimeSystemList);
        _internalGroup.Initialize();
    }

    protected override void OnUpdate() => _internalGroup.Update();

    protected override void OnLateUpdate() => _internalGroup.LateUpdate();

    protected override void OnDestroyed() => _internalGroup.Destroy();
}
