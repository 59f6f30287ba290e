using System.Collections;

namespace Vantro.Orvex.Tools;

/// <summary>A figure that is painted in layers, in memory only while it is seen. All its layers wear another material for whom the player hasn't won yet.</summary>
public class PsbQualityReference : Behaviour
{
    public const string TAG_2D_OFFICER = "2D_Officer";

    [Stored] Transform _holder;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] AssetBundleResource _figure = new();
    [Stored] AssetBundleResource _lockedMaterial = new();

    /// <summary>How much of red, green and blue that material takes for light.</summary>
    [Stored] Color _lockedLight = new(0.24f, 0.46f, 0.09f);

    /// <summary>The objects for which both assets are loaded.</summary>
    SceneObject? _tracker;
    SceneObject? _instance;
    bool _officerIsLocked;

    public void SetOfficerIsLocked(bool isLocked)
    {
        if (isLocked == _officerIsLocked)
            return;

        _officerIsLocked = isLocked;
        if (_instance != null)
            StartRoutine(Dress(_instance));
    }

    protected override void OnEnabled()
    {
        _tracker = AssetBundleResource.CreateTrackerObject("PsbResourceTracker");
        StartRoutine(Place());
    }

    /// <summary>Routines end by themselves.</summary>
    protected override void OnDisabled()
    {
        if (_instance != null)
            Destroy(_instance);
        _instance = null;
        _tracker.DestroyWithAssets();
    }

    IEnumerator Place()
    {
        yield return WaitForLoadedResource.LoadAndWait(_figure, _tracker, bootStrapLoad: true);
        if (_figure.LoadedResource is not SceneObject figure)
        {
            Debug.LogErrorFormat("Failed to load PSB resource {0} - Error {1}", _figure.ResourcePath, _figure.Error);
            yield break;
        }

        _instance = Instantiate(figure, _holder);
        _instance.Name = figure.Name;
        if (_animator != null)
            _animator.Rebind();
        yield return Dress(_instance);
    }

    /// <summary>Dresses the figure before its own colours are seen.</summary>
    IEnumerator Dress(SceneObject figure)
    {
        if (_officerIsLocked && !_lockedMaterial.IsEmpty)
        {
            figure.SetActive(false);
            yield return WaitForLoadedResource.LoadAndWait(_lockedMaterial, _tracker, bootStrapLoad: true);
            figure.SetActive(true);
            if (!_lockedMaterial.IsLoaded)
                Debug.LogErrorFormat("Failed to load material resource {0} - Error {1}", _lockedMaterial.ResourcePath, _lockedMaterial.Error);
        }

        // The officer may have been won meanwhile.
        var material = _officerIsLocked ? _lockedMaterial.LoadedResource as Material : null;
        foreach (var layer in figure.GetComponentsInChildren<Image>(includeInactive: true))
            (layer.Material, layer.Color) = (material, material == null ? Color.White : _lockedLight);
    }
}
