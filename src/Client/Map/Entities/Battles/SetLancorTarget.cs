namespace Vantro.Orvex.Navigation;

/// <summary>Fires a beam at a chosen object, to look at it.</summary>
public class SetLancorTarget : Behaviour
{
    [Stored] public SceneObject Target;
    [Stored] public LancorTracker LancorTracker;
    [Stored] WeaponTier.LancorSettings testSettings = new();

    protected override void OnEnabled()
    {
        LancorTracker.Initialize(new LancorTrackerTarget(Target), testSettings);
        LancorTracker.SetSettings(null);
    }
}
