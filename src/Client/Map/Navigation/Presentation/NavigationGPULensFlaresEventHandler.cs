#nullable disable
using System.Linq;
using Vantro.Engine;
using Vantro.Orvex.Universe;

namespace Vantro.Orvex.Navigation;

/// <summary>The light of a place glares in the lens only while the place is seen.</summary>
public class NavigationGPULensFlaresEventHandler : BaseNavigationEventHandler
{
    (GPULensFlares Flare, Renderer Renderer, bool IsEnabled)[] _flares;

    protected override void OnCreated()
    {
        _flares = GetComponentsInChildren<GPULensFlares>(includeInactive: true)
            .Select(static flare => (flare, flare.GetComponent<Renderer>(), flare.Enabled)).ToArray();
        foreach (var (flare, renderer, _) in _flares)
            Enable(flare, renderer, false);
    }

    public override void Evaluate() => Toggle(AreAllHandlersVisible);

    /// <summary>What somebody else has switched off meanwhile stays off.</summary>
    public void Toggle(bool isVisible)
    {
        if (IsVisible == isVisible)
            return;

        for (var i = 0; i < _flares.Length; i++)
        {
            var (flare, renderer, isEnabled) = _flares[i];
            if (!isVisible)
                _flares[i].IsEnabled = flare.Enabled;
            Enable(flare, renderer, isVisible && isEnabled);
        }

        IsVisible = isVisible;
    }

    static void Enable(GPULensFlares flare, Renderer renderer, bool isEnabled)
    {
        flare.Enabled = isEnabled;
        if (renderer != null)
            renderer.Enabled = isEnabled;
    }
}
