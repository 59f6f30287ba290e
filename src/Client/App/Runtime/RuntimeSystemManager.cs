namespace Vantro.Client.Core;

/// <summary>Runs a list of systems for as long as its scene object lives.</summary>
public class RuntimeSystemManager : Behaviour
{
    [Stored] RuntimeSystemList _runtimeSystemList = new();

    /// <summary>Whether the records are a session's, so that the systems rest from a reload on until their scene goes.</summary>
    [Stored] bool _endsWithSession;

    RuntimeSystemGroup _internalGroup = null!;
    int _session;

    bool Rests => _endsWithSession && _session != Hub.App.SessionCount;

    protected override void OnCreated()
    {
        _session = Hub.Initialized ? Hub.App.SessionCount : 0;
        _internalGroup = SettingsAsset.Create<RuntimeSystemGroup>();
        _internalGroup.Name = Name;
        _internalGroup.OverrideSystems(_runtimeSystemList);
        _internalGroup.Initialize();
    }

    protected override void OnUpdate()
    {
        if (!Rests)
            _internalGroup.Update();
    }

    protected override void OnLateUpdate()
    {
        if (!Rests)
            _internalGroup.LateUpdate();
    }

    protected override void OnDestroyed() => _internalGroup.Destroy();
}
